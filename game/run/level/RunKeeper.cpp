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

static bool isLiving(Ref<Object> holder) {
  if (auto component = as<Component>(holder)) return component->isLive();
  if (auto object = as<SceneObject>(holder)) return object->isActive();
  return bool(holder);
}
static std::string nameOfHolder(Ref<Object> holder) {
  auto component = as<Component>(holder);
  auto object = component ? Ref<SceneObject>(&component->object()) : as<SceneObject>(holder);
  std::string name = object ? object->path() : "";
  if (component) name += ":" + std::string(component->classType()->name);
  return name;
}
template <class List> static auto entryOf(List& list, Ref<Object> holder) {
  return std::find_if(list.begin(), list.end(), [&](auto& entry) { return entry.holder == holder; });
}

// ---- Holds and wishes ----------------------------------------------------------------------------
void RunKeeper::hold(Ref<Object> holder, unsigned what) {
  if (!holder) return;
  auto entry = entryOf(holds_, holder);
  if (entry == holds_.end()) entry = holds_.insert(entry, {holder, 0, nameOfHolder(holder)});
  entry->what |= what;
  settle();
}
void RunKeeper::release(Ref<Object> holder, unsigned what) {
  auto entry = entryOf(holds_, holder);
  if (!holder || entry == holds_.end()) return;
  entry->what &= ~what;
  if (!entry->what) holds_.erase(entry);
  settle();
}
void RunKeeper::slowTime(Ref<Object> holder, float scale) {
  if (!holder || !std::isfinite(scale)) return;
  auto entry = entryOf(wishes_, holder);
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
  bool hasGone = std::erase_if(wishes_, [](Wish& wish) { return !isLiving(wish.holder); }) > 0;
  hasGone |= std::erase_if(holds_, [](Hold& hold) {
               if (isLiving(hold.holder)) return false;
               Log::info("RunKeeper: " + hold.name + " has gone and holds the run no more");
               return true;
             }) > 0;
  if (isNamed_ && !isLiving(screen_)) return resume();
  if (hasGone) settle();
}

void RunKeeper::settle() {
  held_ = byHand_;
  for (auto& hold : holds_) held_ |= hold.what;
  shown_ = held_ & (Play | Saved) ? GameState::Pause : course_;
  keepClock(root_, "Root", held_ & Root);
  keepClock(monster_, "Monster", held_ & Monster);
  Time::scale = wishes_.empty() ? 1 : std::max(wishes_.back().scale, 0.f);
}
void RunKeeper::keepClock(Ref<GlobalClock>& held, const char* key, bool isHeld) {
  if (isHeld && !held) held = GlobalClock::of(key);
  if (held) held->paused = isHeld;
  if (!isHeld) held = nullptr;
}

// ---- The screens ---------------------------------------------------------------------------------
bool RunKeeper::pause() {
  if (shown_ != GameState::Running || !canPause()) return false;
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
                                                               {Monster, " the clock Monster"},
                                                               {PauseButton, " the pause button"}};
  std::vector<std::string> all;
  auto tell = [&](std::string name, unsigned what) {
    name += " holds";
    for (auto& [part, text] : parts)
      if (what & part) name += (name.ends_with("holds") ? "" : ",") + std::string(text);
    all.push_back(std::move(name));
  };
  if (byHand_) tell(isNamed_ ? nameOfHolder(screen_) : "a screen", byHand_);
  for (auto& hold : holds_) tell(hold.name, hold.what);
  for (auto& wish : wishes_) all.push_back(nameOfHolder(wish.holder) + " lets time go at " + writeText(wish.scale));
  return all;
}

}  // namespace game
