// The state and game mode of the current run. They survive scene changes.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/run/level/RunKeeper.h"

namespace game {

ENUM(GameState,
     None,   // no run yet
     Start,  // the run is being prepared or its opening cutscene is playing
     Pause,  // the run is paused (see RunKeeper.h), or the level has ended
     Running,
     Die,  // the hero is dead
     Resume,
     LevelComplete)  // the level is over, but the hero is still running
ENUM(GameMode, None, NormalRun, SplineRun, RunAndScroll, Defense, Fly, HighJump, MonkeyJump, Acc, Titan, BossFly, Guide,
     DriveTiger, PassCGing)

// A getter and a setter that can be used like a variable.
template <auto Get, auto Set> struct Property {
  using Value = decltype(Get());
  operator Value() const { return Get(); }
  const Property& operator=(Value value) const {
    Set(value);
    return *this;
  }
};

class Master {
 public:
  REFLECTED(Master)
  template <class D> static void reflect(D&& d);
  static Master& Instance();  // only for console commands; all other public members are static
  static inline GameMode gameMode = GameMode::NormalRun;
  static inline GameMode preGameMode = GameMode::None;  // the mode to restore after a temporary change of `gameMode`
  // RunKeeper stores these two values. To pause the run, use `RunKeeper::hold` instead of setting the state.
  static constexpr Property<&RunKeeper::state, &RunKeeper::setState> GameState{};
  static constexpr Property<&RunKeeper::canPause, &RunKeeper::setCanPause> canPause{};  // whether the player may pause

  static bool IsGameRun() { return GameState == game::GameState::Running; }
  static bool isHeroHalted() { return gameMode == GameMode::Defense || gameMode == GameMode::PassCGing; }
  static void SetState(game::GameState state) { RunKeeper::setState(state); }
  static void SetGameMode(GameMode mode) { gameMode = mode; }
  static game::GameState PreGameState();  // the state saved by `RunKeeper::saveAndPause`
  static void PreGameState(game::GameState);
  static void SetPreState(game::GameState state) { preGameState = state; }

 private:
  game::GameState state() const { return GameState; }
  void setGameState(game::GameState state) { SetState(state); }
  bool isPauseAllowed() const { return canPause; }
  void setPauseAllowed(bool can) { canPause = can; }
  static inline game::GameState preGameState = game::GameState::Pause;
};

}  // namespace game
