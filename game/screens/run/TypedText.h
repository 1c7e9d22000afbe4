// Tips appear letter by letter.
#pragma once
#include <string>

#include "engine/core/Routine.h"

namespace engine {
class Label;
}

namespace game {
using namespace engine;

// By real time, and while time stands still a letter a frame. `isBreak`, a field of the routine's owner, shows all the
// rest at once.
Routine typeOut(Ref<Label>, std::string page, float letterTime, bool& isBreak);

}  // namespace game
