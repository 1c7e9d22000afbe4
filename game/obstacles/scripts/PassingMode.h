// A game mode for a while, as a stop, a fight or a show needs it. The mode before it waits in the one slot of `Master`:
// whoever begins another one in between overwrites it.
#pragma once
#include "game/run/movement/Master.h"

namespace game {

class PassingMode {
 public:
  void begin(GameMode mode) {
    Master::preGameMode = Master::gameMode;
    Master::SetGameMode(mode);
    mode_ = mode;
  }
  bool end() {  // false: it had ended before
    if (std::exchange(mode_, GameMode::None) == GameMode::None) return false;
    Master::SetGameMode(Master::preGameMode);
    return true;
  }
  void drop() {  // its owner goes: what others have set since stays
    if (Master::gameMode == mode_) end();
    mode_ = GameMode::None;
  }

 private:
  GameMode mode_ = GameMode::None;
};

}  // namespace game
