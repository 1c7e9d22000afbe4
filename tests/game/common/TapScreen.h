#pragma once
#include "engine/input/Input.h"
#include "game/common/Common.h"

namespace game {

// Taps the screen. Until the next frame, calling a button's function counts as a press (see AccidentalTaps.h).
inline void tapScreen() {
  for (auto phase : {TouchPhase::Began, TouchPhase::Ended}) {
    Input::touch(1, phase, {});
    world.frame(0.001);
  }
}

}  // namespace game
