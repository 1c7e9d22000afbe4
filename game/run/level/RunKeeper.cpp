#include "game/run/level/RunKeeper.h"

#include <cmath>

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/motion/Clocks.h"
#include "game/run/movement/Master.h"

namespace game {

REGISTER(RunKeeper)

const bool RunKeeper::isCalled = [] {
  world.at(World::Begin, check, -1);  // before the clocks go on
  return true;
}();

// ---- Holds and wishes ----------------------------------------------------------------------------
void RunKeeper::hold(Ref<Object> holder, unsigned what) {
  holds_.hold(holder, what);
  settle();
}
void RunKeeper::release(Ref<Object> holder, unsigned what) {
  holds_.release(holder, what);
  settle();
}
void RunKeeper::slowTime(Ref<Object> holder, float scale) {
  if (!holder || !std::isfinite(scale)) return;
  auto entry = Holds::entryOf(wishes_, holder);
  if (scale == 1) {
    if (entry != wishes_.end()) wishes_.erase(entry);
  } else if (entry == wishes_.end()) {
    wishes_.push_back({holder, scale});
  } else {
    entry->scale = scale;
  }
  settle();
}

void RunKeeper::check() {
  bool hasGone = std::erase_if(wishes_, [](Wish& wish) { return !Holds::isLiving(wish.holder); }) > 0;
  for (auto& hold : holds_.takeGone()) {
    Log::info("RunKeeper: " + hold.name + " has gone and holds the run no more");
    hasGone = true;
  }
  if (isNamed_ && !Holds::isLiving(screen_)) return resume();
  if (hasGone) settle();
}

void RunKeeper::settle() {
  unsigned byName = 0;
  for (auto& hold : holds_.all()) byName |= hold.what;
  held_ = byHand_ | byName;
  shown_ = held_ & (Play | Saved) ? GameState::Pause : course_;
  keepClock(root_, "Root", held_ & Root);
  keepClock(monster_, "Monster", byName & Play || byHand_ & Saved);  // a bare state stops no clock
  world.letSceneRest(isPaused() || byName & Scene);

  // A show goes at its own pace: who lets time stand until the player answers waits for its end.
  auto counts = [&](const Wish& wish) {
    if (!(byName & Play)) return true;
    auto hold = Holds::entryOf(holds_.all(), wish.holder);
    return hold != holds_.all().end() && hold->what & Play;
  };
  auto newest = std::find_if(wishes_.rbegin(), wishes_.rend(), counts);
  Time::scale = isPaused() || newest == wishes_.rend() ? 1 : std::max(newest->scale, 0.f);
}
void RunKeeper::keepClock(Ref<GlobalClock>& held, const char* key, bool isHeld) {
  if (isHeld && !held) held = GlobalClock::of(key);
  if (held) held->paused = isHeld;
  if (!isHeld) held = nullptr;
}

// ---- The screens ---------------------------------------------------------------------------------
bool RunKeeper::pause() { return shown_ == GameState::Running && canPause() && interrupt(); }
bool RunKeeper::interrupt() {
  if (course_ != GameState::Running || byHand_ & handPlay) return false;
  byHand_ |= Play | Root;
  settle();
  return true;
}
void RunKeeper::nameScreen(Ref<Object> screen) {
  if (!(byHand_ & handPlay) || !screen) return;
  screen_ = screen;
  isNamed_ = true;
}
void RunKeeper::resume() {
  if (!hasEnded_ && course_ != GameState::Die && course_ != GameState::Start) course_ = GameState::Running;
  byHand_ &= ~handPlay;
  isNamed_ = false;
  settle();
}
void RunKeeper::saveAndPause() {
  Master::PreGameState(shown_);
  byHand_ |= Saved;
  settle();
}
void RunKeeper::reverse() {
  GameState saved = Master::PreGameState();
  if (!(byHand_ & Saved)) return saved == GameState::Running ? resume() : setState(saved);
  byHand_ &= ~Saved;
  settle();
}

// ---- The run's course ----------------------------------------------------------------------------
void RunKeeper::setState(GameState state) {
  using enum GameState;
  if (state == Start || state == None) {
    holds_.clear();
    wishes_.clear();
    byHand_ = 0;
    hasEnded_ = isNamed_ = false;
    course_ = state;
  } else if (hasEnded_) {
    if (state == Pause) course_ = Pause;
  } else if (state == Pause) {
    byHand_ |= Play;
  } else {
    if (state != Die) byHand_ &= ~handPlay;  // one who dies beneath a pause screen dies when it is closed
    if (state == LevelComplete) wishes_.clear();
    hasEnded_ = state == LevelComplete;
    course_ = state;
  }
  settle();
}
void RunKeeper::setCanPause(bool can) {
  byHand_ = can ? byHand_ & ~PauseButton : byHand_ | PauseButton;
  settle();
}
bool RunKeeper::isInterrupted() { return course_ == GameState::Die || isPaused(); }
void RunKeeper::leave() {
  course_ = shown_;
  holds_.clear();
  wishes_.clear();
  byHand_ = 0;
  isNamed_ = false;
  settle();
}

std::vector<std::string> RunKeeper::holders() {
  static constexpr std::pair<unsigned, const char*> parts[] = {{Play, " the run"},
                                                               {Saved, " the run, as a screen saved it"},
                                                               {Root, " the clock Root"},
                                                               {PauseButton, " the pause button"},
                                                               {Scene, " the scene"}};
  std::vector<std::string> all;
  auto tell = [&](std::string name, unsigned what) {
    name += " holds";
    for (auto& [part, text] : parts)
      if (what & part) name += (name.ends_with("holds") ? "" : ",") + std::string(text);
    all.push_back(std::move(name));
  };
  if (byHand_) tell(isNamed_ ? Holds::nameOf(screen_) : "a screen", byHand_);
  for (auto& hold : holds_.all()) tell(hold.name, hold.what);
  for (auto& wish : wishes_) all.push_back(Holds::nameOf(wish.holder) + " lets time go at " + writeText(wish.scale));
  return all;
}

}  // namespace game
