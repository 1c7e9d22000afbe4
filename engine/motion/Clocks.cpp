/*
 * Gives every listed clock its own time. At the beginning of a frame each clock receives the
 * unscaled frame time, or 0 in a paused scene, and multiplies it by the scales found along its
 * chain of parents. Parents are looked up by key and cached until the key no longer matches. A
 * Timeline then runs the scheduled calls that its new time has reached.
 */
#include "engine/motion/Clocks.h"

#include <algorithm>

#include "engine/core/World.h"
#include "engine/motion/Motion.h"
#include "engine/motion/UpdateList.h"

namespace engine {

REGISTER(Clock)
REGISTER(GlobalClock)
REGISTER(LocalClock)
REGISTER(Timeline)

static UpdateList<Clock> live;
static const bool isRegistered = [] {
  world.addStageCallback(World::Begin,
                         [] { live.each([](Clock& c) { c.advance(world.isPaused(c) ? 0 : Time::unscaledDelta); }); });
  return true;
}();

void Clock::onEnable() {
  live.add(*this);
  // Motions that were enabled before this clock haven't found it, so they search again.
  for (auto& m : object().getAll<Motion>()) m->findClock();
}

float Clock::timeScale() const {
  float all = 1;
  int steps = 0;  // limits the loop in case the parents form a cycle
  Ref<Clock> up;
  for (const Clock* c = this; c && steps < 16; ++steps) {
    if (c->paused) return 0;
    all *= c->scale;
    up = c->parentClock();
    c = up.get();
  }
  return all;
}

void Clock::changeScale(float to, float seconds) {
  targetScale_ = to;
  scaleTimeLeft_ = seconds;
  if (seconds <= 0) scale = to;
}

void Clock::advance(float seconds) {
  if (scaleTimeLeft_ > 0) {
    auto up = parentClock();
    // The clock's own scale is left out, so a clock at scale 0 can still change back to 1.
    float passed = paused ? 0 : seconds * (up ? up->timeScale() : 1);
    // Dividing by the time left keeps the change linear: from 1 to 0 in one second, steps of 0.25
    // give 0.75, then 0.75 - 0.75 * 0.25 / 0.75 = 0.5.
    scale = passed >= scaleTimeLeft_ ? targetScale_ : scale + (targetScale_ - scale) * passed / scaleTimeLeft_;
    scaleTimeLeft_ -= passed;
  }
  delta_ = seconds * timeScale();
  time_ += double(delta_);
}

// ---- Parents -------------------------------------------------------------------------------------
static Ref<Clock> globalClock(Ref<Clock>& found, const std::string& key) {
  auto* known = cast<GlobalClock>(found.get());
  if (!known || known->key != key) found = key.empty() ? nullptr : GlobalClock::of(key);
  return found;
}
Ref<Clock> GlobalClock::parentClock() const { return globalClock(parent_, parent); }
Ref<Clock> LocalClock::parentClock() const { return globalClock(parent_, parent); }
Ref<Clock> Timeline::parentClock() const {
  if (!clock.empty()) return globalClock(parent_, clock);
  // Also replaces a global clock cached while `clock` was set.
  if (!cast<LocalClock>(parent_.get())) parent_ = get<LocalClock>();
  return parent_;
}

Ref<GlobalClock> GlobalClock::of(std::string_view key) {
  static std::vector<Ref<GlobalClock>> known;
  for (auto& c : known)
    if (c && c->key == key) return c;
  std::erase_if(known, [](auto& c) { return !c; });
  for (auto& c : world.findAll<GlobalClock>(true))
    if (c->key == key) return known.emplace_back(c);
  auto made = SceneObject::create("Clock " + std::string(key))->add<GlobalClock>();
  made->key = key;
  return known.emplace_back(made);
}

// ---- Timeline ------------------------------------------------------------------------------------
Wait Timeline::wait(float seconds) {
  Ref<Timeline> self = this;
  double end = time() + double(seconds);
  return until([self, end] { return !self || self->time() >= end; });
}

void Timeline::advance(float seconds) {
  Clock::advance(seconds);
  size_t planned = scheduledCalls_.size();  // calls scheduled during the loop wait until the next frame
  for (size_t i = 0; i < planned; ++i) {
    if (scheduledCalls_[i].at > time()) continue;
    // The function is moved out before it runs, because it may schedule another call and so
    // reallocate the vector. The null left behind marks the entry for removal.
    if (auto call = std::exchange(scheduledCalls_[i].call, nullptr)) call();
  }
  std::erase_if(scheduledCalls_, [](ScheduledCall& p) { return !p.call; });
}

}  // namespace engine
