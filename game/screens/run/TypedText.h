// Types text into a label, letter by letter.
#pragma once
#include <string>

#include "engine/core/Routine.h"

namespace engine {
class Label;
}

namespace game {
using namespace engine;

// Adds a letter to the label every `letterTime` seconds of real time, or every frame while the game's time is
// stopped. Set `isBreak` to true to show the rest at once. `isBreak` must be a field of the object that runs the
// routine.
Routine typeOut(Ref<Label>, std::string page, float letterTime, bool& isBreak);

}  // namespace game
