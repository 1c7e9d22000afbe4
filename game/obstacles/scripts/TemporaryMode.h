// Temporarily sets a game mode, for example during a fight or a cutscene, and then restores the previous one. `Master`
// remembers only one previous mode. If another `TemporaryMode` begins before this one ends, the original mode is lost.
#pragma once
#include "game/run/movement/Master.h"

namespace game {

class TemporaryMode {
 public:
  void begin(GameMode mode) {
    Master::preGameMode = Master::gameMode;
    Master::SetGameMode(mode);
    mode_ = mode;
  }
  bool end() {  // returns false if no temporary mode was active
    if (std::exchange(mode_, GameMode::None) == GameMode::None) return false;
    Master::SetGameMode(Master::preGameMode);
    return true;
  }
  // Like `end`, but if other code has changed the mode, keeps that mode. Call this when the owner is destroyed.
  void drop() {
    if (Master::gameMode == mode_) end();
    mode_ = GameMode::None;
  }

 private:
  GameMode mode_ = GameMode::None;
};

}  // namespace game
