// The state of the run that everything in play goes by. It outlives scene loads.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/run/level/RunKeeper.h"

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

// A plain name for what is asked and set by calls.
template <auto Get, auto Set> struct Asked {
  using Value = decltype(Get());
  operator Value() const { return Get(); }
  const Asked& operator=(Value value) const {
    Set(value);
    return *this;
  }
};

class Master {
 public:
  REFLECTED(Master)
  template <class D> static void reflect(D&& d);
  static Master& Instance();  // for the console: all is static
  static inline GameMode gameMode = GameMode::NormalRun;
  static inline GameMode preGameMode = GameMode::None;  // put back by whoever sets a temporary one
  // Their owner is the RunKeeper, which has the last word. What wants the run to rest holds it there, by its name.
  static constexpr Asked<&RunKeeper::state, &RunKeeper::setState> GameState{};
  static constexpr Asked<&RunKeeper::canPause, &RunKeeper::setCanPause> canPause{};  // whether the pause button works

  static bool IsGameRun() { return GameState == game::GameState::Running; }
  static bool isHeroHalted() { return gameMode == GameMode::Defense || gameMode == GameMode::PassCGing; }
  static void SetState(game::GameState state) { RunKeeper::setState(state); }
  static void SetGameMode(GameMode mode) { gameMode = mode; }
  static game::GameState PreGameState();  // the state put aside; each read and write is logged
  static void PreGameState(game::GameState);
  static void SetPreState(game::GameState state) { preGameState = state; }

 private:
  game::GameState state() const { return GameState; }
  void putState(game::GameState state) { SetState(state); }
  bool mayPause() const { return canPause; }
  void putMayPause(bool can) { canPause = can; }
  static inline game::GameState preGameState = game::GameState::Pause;
};

}  // namespace game
