#include "game/run/level/RunKeeper.h"

#include <cmath>

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/motion/Clocks.h"
#include "game/run/movement/Master.h"

namespace game {

REGISTER(RunKeeper)

const bool RunKeeper::isRegistered = [] {
  world.addStageCallback(World::Begin, removeStaleEntries, -1);  // runs before the clocks advance
  // While the run is in progress, the player can't react to what happens during a stall.
  Time::areStallsSkipped = [] {
    using enum GameState;
    return state_ == Running || state_ == Die || state_ == LevelComplete;
  };
  return true;
}();

// ---- Holds and time scales -----------------------------------------------------------------------
void RunKeeper::hold(Ref<Object> holder, unsigned what) {
  holds_.hold(holder, what);
  apply();
}
void RunKeeper::release(Ref<Object> holder, unsigned what) {
  holds_.release(holder, what);
  apply();
}
void RunKeeper::slowTime(Ref<Object> holder, float scale) {
  if (!holder || !std::isfinite(scale)) return;
  auto entry = Holds::findEntry(timeScales_, holder);
  if (scale == 1) {
    if (entry != timeScales_.end()) timeScales_.erase(entry);
  } else if (entry == timeScales_.end()) {
    timeScales_.push_back({holder, scale});
  } else {
    entry->scale = scale;
  }
  apply();
}

void RunKeeper::removeStaleEntries() {
  bool hasChanged = std::erase_if(timeScales_, [](TimeScale& entry) { return !Holds::isActive(entry.holder); }) > 0;
  for (auto& hold : holds_.removeInactive()) {
    Log::info("RunKeeper: " + hold.name + " is gone or inactive; its hold on the run has ended");
    hasChanged = true;
  }
  if (hasPausingScreen_ && !Holds::isActive(pausingScreen_)) return resume();
  if (hasChanged) apply();
}

void RunKeeper::apply() {
  unsigned objectHolds = 0;
  for (auto& hold : holds_.all()) objectHolds |= hold.what;
  allHolds_ = manualHolds_ | objectHolds;
  state_ = allHolds_ & (Play | Saved) ? GameState::Pause : baseState_;
  setClockPaused(root_, "Root", allHolds_ & Root);
  // `setState(Pause)` doesn't stop any clock.
  setClockPaused(monster_, "Monster", objectHolds & Play || manualHolds_ & Saved);
  world.setScenePaused(isPaused() || objectHolds & Scene);

  // While objects pause the run with `hold`, time scales set by others are ignored. For example, a tutorial that slows
  // time down until the player reacts must not slow down a cutscene.
  auto counts = [&](const TimeScale& entry) {
    if (!(objectHolds & Play)) return true;
    auto hold = Holds::findEntry(holds_.all(), entry.holder);
    return hold != holds_.all().end() && hold->what & Play;
  };
  auto newest = std::find_if(timeScales_.rbegin(), timeScales_.rend(), counts);
  Time::scale = isPaused() || newest == timeScales_.rend() ? 1 : std::max(newest->scale, 0.f);
}
void RunKeeper::setClockPaused(Ref<GlobalClock>& held, const char* key, bool isHeld) {
  if (isHeld && !held) held = GlobalClock::of(key);
  if (held) held->paused = isHeld;
  if (!isHeld) held = nullptr;
}

// ---- The screens ---------------------------------------------------------------------------------
bool RunKeeper::pause() { return state_ == GameState::Running && canPause() && interrupt(); }
bool RunKeeper::interrupt() {
  if (baseState_ != GameState::Running || manualHolds_ & manualPauseMask) return false;
  manualHolds_ |= Play | Root;
  apply();
  return true;
}
void RunKeeper::setPausingScreen(Ref<Object> screen) {
  if (!(manualHolds_ & manualPauseMask) || !screen) return;
  pausingScreen_ = screen;
  hasPausingScreen_ = true;
}
void RunKeeper::resume() {
  if (!hasEnded_ && baseState_ != GameState::Die && baseState_ != GameState::Start) baseState_ = GameState::Running;
  manualHolds_ &= ~manualPauseMask;
  hasPausingScreen_ = false;
  apply();
}
void RunKeeper::saveAndPause() {
  Master::PreGameState(state_);
  manualHolds_ |= Saved;
  apply();
}
void RunKeeper::restoreState() {
  GameState saved = Master::PreGameState();
  if (!(manualHolds_ & Saved)) return saved == GameState::Running ? resume() : setState(saved);
  manualHolds_ &= ~Saved;
  apply();
}

// ---- The state of the run ------------------------------------------------------------------------
void RunKeeper::setState(GameState state) {
  using enum GameState;
  if (state == Start || state == None) {
    holds_.clear();
    timeScales_.clear();
    manualHolds_ = 0;
    hasEnded_ = hasPausingScreen_ = false;
    baseState_ = state;
  } else if (hasEnded_) {
    if (state == Pause) baseState_ = Pause;
  } else if (state == Pause) {
    manualHolds_ |= Play;
  } else {
    if (state != Die) manualHolds_ &= ~manualPauseMask;  // if the hero dies during a pause, the pause continues
    if (state == LevelComplete) timeScales_.clear();
    hasEnded_ = state == LevelComplete;
    baseState_ = state;
  }
  apply();
}
void RunKeeper::setCanPause(bool can) {
  manualHolds_ = can ? manualHolds_ & ~PauseButton : manualHolds_ | PauseButton;
  apply();
}
bool RunKeeper::isInterrupted() { return baseState_ == GameState::Die || isPaused(); }
void RunKeeper::onSceneUnload() {
  baseState_ = state_;
  holds_.clear();
  timeScales_.clear();
  manualHolds_ = 0;
  hasPausingScreen_ = false;
  apply();
}

std::vector<std::string> RunKeeper::holders() {
  static constexpr std::pair<unsigned, const char*> parts[] = {{Play, " the run"},
                                                               {Saved, " the run (saved state)"},
                                                               {Root, " the clock Root"},
                                                               {PauseButton, " the pause button"},
                                                               {Scene, " the scene"}};
  std::vector<std::string> all;
  auto add = [&](std::string name, unsigned what) {
    name += " holds";
    for (auto& [part, text] : parts)
      if (what & part) name += (name.ends_with("holds") ? "" : ",") + std::string(text);
    all.push_back(std::move(name));
  };
  if (manualHolds_) add(hasPausingScreen_ ? Holds::nameOf(pausingScreen_) : "a screen", manualHolds_);
  for (auto& hold : holds_.all()) add(hold.name, hold.what);
  for (auto& entry : timeScales_)
    all.push_back(Holds::nameOf(entry.holder) + " sets the time scale to " + toString(entry.scale));
  return all;
}

}  // namespace game
