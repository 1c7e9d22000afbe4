// The state of the run that everything in play goes by. It outlives scene loads.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

ENUM(GameState,
     None,   // no run yet
     Start,  // the scene loads and prepares the run
     Pause,  // held: a screen, a cut-scene, a skill's show, the end
     Running,
     Die,  // the count-down before a revive is offered
     Resume,
     LevelComplete)  // over, while the hero still runs on
ENUM(GameMode, None, NormalRun, SplineRun, RunAndScroll, Defense, Fly, HighJump, MonkeyJump, Acc, Titan, BossFly, Guide,
     DriveTiger, PassCGing)

// No change is checked: whoever changes the state knows the run.
class Master {
 public:
  RECORD(Master, gameMode, preGameMode, GameState, preGameState, canPause, IsGameRun, SetState, SetGameMode,
         SetPreState)
  static inline GameMode gameMode = GameMode::NormalRun;
  static inline GameMode preGameMode = GameMode::None;  // put back by whoever sets a temporary one
  static inline game::GameState GameState = game::GameState::None;
  static inline bool canPause = true;  // whether the pause button may hold the run

  static bool IsGameRun() { return GameState == game::GameState::Running; }
  static void SetState(game::GameState state) { GameState = state; }
  static void SetGameMode(GameMode mode) { gameMode = mode; }
  static game::GameState PreGameState();  // the state put aside; each read and write is logged
  static void PreGameState(game::GameState);
  static void SetPreState(game::GameState state) { preGameState = state; }

 private:
  static inline game::GameState preGameState = game::GameState::Pause;
};

}  // namespace game
