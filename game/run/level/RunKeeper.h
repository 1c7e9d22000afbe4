// May the run go on, and how fast? Whoever wants it to rest says so here:
//
//   RunKeeper::hold(this);                                      // the run stands: state `Pause`, the clock "Monster"
//   RunKeeper::hold(this, RunKeeper::Play | RunKeeper::Root);   // and all that moves by clocks
//   RunKeeper::release(this);
//   RunKeeper::slowTime(this, 0.2f);                            // for everything; 1 ends it
//
// The rules:
// - The run stands while anyone holds it. Who lets go frees only what he held himself.
// - Whatever fights goes by the clock "Monster", which stands with the run: clips that strike need a Timeline on it.
// - When the player pauses or leaves, the whole scene rests (`World::letSceneRest`): nobody in it need ask whether he has.
// - A hold or a wish ends by itself when its holder dies, is disabled or hidden.
// - Time goes as the newest living wish says, and at 1 without any. While shows hold the run, only theirs count, and while
//   the player has paused none: it is the screens' time then.
// - What the screens pause (`Master::SetState`, too, which names nobody) goes on when they resume. That wakes neither
//   a dead hero, whom only his revival wakes, nor a run that is still being made ready.
// - A level's end (`LevelComplete`) is final: nothing sets `Running` or `Die` again until the next run's `Start`, which
//   begins with no holds and no wishes.
//
// `call RunKeeper.holders` tells in the console who holds the run now.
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
  enum What : unsigned {  // to be combined
    Play = 1,             // the state, and the clock "Monster": enemies and level scripts
    Root = 2,             // the clock "Root": all that moves by clocks
    PauseButton = 4,      // the player may not pause
    Scene = 16,           // all that goes with the scene, as while the player has paused
    Everything = 23
  };

  // ---- For whatever plays in a run: a component or scene object that lives while it wants this ----
  static void hold(Ref<Object> holder, unsigned what = Play);  // beside what he holds already
  static void release(Ref<Object> holder, unsigned what = Everything);
  static void slowTime(Ref<Object> holder, float scale);  // above 1 it rushes

  // ---- For the screens. One that names itself needn't fear to be closed without resuming ----
  static bool pause();                         // with the clock "Root": whether this call did it
  static bool interrupt();                     // as `pause`, also where the player may not: somebody phones him
  static void nameScreen(Ref<Object> screen);  // the one that has just paused
  static void resume();
  static void saveAndPause();  // and back: to what the state would be by now
  static void reverse();

  // ---- The run's course ----
  static GameState state() { return shown_; }
  static void setState(GameState);  // `Pause`: in nobody's name
  static bool canPause() { return !(held_ & PauseButton); }
  static void setCanPause(bool can);  // in nobody's name
  static bool hasEnded() { return hasEnded_; }
  static bool isPaused() { return byHand_ & Root; }  // by the player, not by a show or a death
  static bool isInterrupted();  // the hero is dead, or the player has paused: a level's end waits for that
  static void leave();          // the game scene goes: its clocks and its time are free, the state stays

  static std::vector<std::string> holders();

 private:
  struct Wish {
    Ref<Object> holder;
    float scale;
  };
  static void check();   // first in every frame: whose holder has gone?
  static void settle();  // brings state, clocks and time in line
  static void keepClock(Ref<GlobalClock>& held, const char* key, bool isHeld);

  static constexpr unsigned Saved = 8, handPlay = Play | Root | Saved;
  static inline GameState course_{}, shown_{};  // beneath the holds, and as everyone sees it
  static inline bool hasEnded_ = false;
  static inline unsigned byHand_ = 0, held_ = 0;  // in nobody's name; by anyone
  static inline Ref<Object> screen_;              // who has `byHand_`, if it told
  static inline bool isNamed_ = false;
  static inline Holds holds_;
  static inline std::vector<Wish> wishes_;         // the newest last
  static inline Ref<GlobalClock> root_, monster_;  // while they are held
  static const bool isCalled;
};

}  // namespace game
