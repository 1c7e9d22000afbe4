// Decides whether the run is paused and how fast time passes.
//
// Code that needs the run to pause, for example for a cutscene, holds it:
//
//   RunKeeper::hold(this);                                      // pauses the hero, enemies and level scripts
//   RunKeeper::hold(this, RunKeeper::Play | RunKeeper::Root);   // also stops the "Root" clock and its child clocks
//   RunKeeper::release(this);
//   RunKeeper::slowTime(this, 0.2f);                            // slow motion; 1 ends it
//
// - The run is paused while at least one object holds `Play`. `release` only ends the holds of the given object.
// - A hold or time scale ends by itself when its object is destroyed, disabled or deactivated.
// - If several objects change the time scale, the one that began last decides it. While objects hold the run, only
//   their own time scales count. While the player has paused the run, the time scale is 1.
// - `resume` ends the pauses that screens and `Master::SetState(Pause)` have started, but not those of `hold`. It
//   neither revives a dead hero nor starts a run that is still being prepared.
// - While the player has paused the run or is leaving it, the whole scene is frozen (`World::setScenePaused`), so its
//   components don't have to check for a pause.
// - Attacks must follow the "Monster" clock, which stops while `hold` pauses the run. Attack animations need a
//   `Timeline` with this clock.
// - After `LevelComplete`, the state can't become `Running` or `Die` until `Start` begins the next run. `Start` also
//   cancels everything requested with `hold` and `slowTime`.
//
// The console command `call RunKeeper.holders` lists what is holding the run.
#pragma once
#include "engine/core/Names.h"
#include "game/common/utility/Holds.h"

namespace engine {
class GlobalClock;
}

namespace game {

enum class GameState : int;

class RunKeeper {
 public:
  RECORD(RunKeeper, holders, hasEnded)
  enum What : unsigned {  // what `hold` stops or blocks; the values can be combined
    Play = 1,             // sets the state to `Pause` and stops the "Monster" clock
    Root = 2,             // stops the "Root" clock, the parent of the other clocks
    PauseButton = 4,      // prevents the player from pausing
    Scene = 16,           // stops the whole scene, as if the player had paused
    Everything = 23
  };

  // ---- For components and scene objects in a run ----
  // Stops `what` until `release` is called. If `holder` has already stopped something, `what` is added to it.
  static void hold(Ref<Object> holder, unsigned what = Play);
  static void release(Ref<Object> holder, unsigned what = Everything);
  static void slowTime(Ref<Object> holder, float scale);  // values above 1 make time run faster

  // ---- For the screens ----
  static bool pause();      // returns false if the run isn't in progress or the player may not pause
  static bool interrupt();  // pauses even if the player may not; used for events such as phone calls
  // Call this after pausing the run. The run then resumes by itself if the screen closes without calling `resume`.
  static void setPausingScreen(Ref<Object> screen);
  static void resume();
  static void saveAndPause();
  // Ends the pause that `saveAndPause` started. If it has already ended, restores the saved state instead.
  static void restoreState();

  // ---- The state of the run ----
  static GameState state() { return state_; }
  static void setState(GameState);  // `Pause` lasts until `resume` is called or a state other than `Die` is set
  static bool canPause() { return !(allHolds_ & PauseButton); }
  static void setCanPause(bool can);
  static bool hasEnded() { return hasEnded_; }
  static bool isPaused() { return manualHolds_ & Root; }  // whether `pause` or `interrupt` has paused the run
  // Returns whether the hero is dead or `isPaused` returns true. `LevelModelManager::OnLevelEnd` waits until
  // neither is the case.
  static bool isInterrupted();
  static void onSceneUnload();  // called when the player leaves the run; undoes every `hold`, but keeps the state

  static std::vector<std::string> holders();

 private:
  struct TimeScale {
    Ref<Object> holder;
    float scale;
  };
  // Called at the start of each frame; removes the `hold` requests of destroyed and inactive objects.
  static void removeStaleEntries();
  static void apply();  // updates the state, the clocks and the time scale
  static void setClockPaused(Ref<GlobalClock>& held, const char* key, bool isHeld);

  static constexpr unsigned Saved = 8;  // another value of `What`, set only by `saveAndPause`
  static constexpr unsigned manualPauseMask = Play | Root | Saved;
  static inline GameState baseState_{};  // what the state would be if nothing paused the run
  static inline GameState state_{};      // `Pause` while anything pauses the run, otherwise `baseState_`
  static inline bool hasEnded_ = false;
  static inline unsigned manualHolds_ = 0;  // `What` values set by screens, `setState` and `setCanPause`
  static inline unsigned allHolds_ = 0;     // `manualHolds_` and the values passed to `hold`
  // The screen that paused the run; valid only while `hasPausingScreen_` is true.
  static inline Ref<Object> pausingScreen_;
  static inline bool hasPausingScreen_ = false;
  static inline Holds holds_;
  static inline std::vector<TimeScale> timeScales_;  // oldest first
  static inline Ref<GlobalClock> root_, monster_;    // the clocks while they are stopped; otherwise null
  static const bool isRegistered;
};

}  // namespace game
