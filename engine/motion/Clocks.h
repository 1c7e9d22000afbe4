// Clocks make parts of the game run slower or faster, or pause them. Each clock has its own time scale, which is
// multiplied by the scales of its parents. The global time scale (`Time::scale`) doesn't affect clocks.
//
// - GlobalClock: shared by many objects, which find it by its key. Global clocks are components of objects in the
//   scene: <GlobalClock key="Monster" parent="Root"/>
// - LocalClock: belongs to one object.
// - Timeline: belongs to one object, and lets code wait and schedule calls.
//
// A Timeline also slows down or speeds up the clip players and animators on its object. If the object has no Timeline,
// its LocalClock does.
#pragma once
#include <functional>

#include "engine/core/Component.h"

namespace engine {

class Clock : public Component {
 public:
  COMPONENT(Clock, Component, scale, paused)
  float scale = 1;  // the clock's own scale; `timeScale` includes its parents
  bool paused = false;

  float timeScale() const;                    // includes all parents; 0 while this clock or a parent is paused
  float deltaTime() const { return delta_; }  // seconds that passed on this clock in its last update
  double time() const { return time_; }       // seconds that have passed on this clock
  // Changes `scale` gradually. `seconds` is measured by the parent clock or, if there is none, in real time.
  void changeScale(float to, float seconds);

  void onEnable() override;
  virtual Ref<Clock> parentClock() const { return nullptr; }
  // Called at the beginning of every frame while the clock is enabled and its object is active. `seconds` is
  // `Time::unscaledDelta`, or 0 if the clock belongs to a paused scene (see `World::setScenePaused`).
  virtual void advance(float seconds);

 private:
  template <class> friend class UpdateList;
  float delta_ = 0;
  float targetScale_ = 1, scaleTimeLeft_ = 0;  // target of `changeScale`, and seconds until it is reached
  double time_ = 0;
  bool isListed_ = false;
};

class GlobalClock final : public Clock {
 public:
  COMPONENT(GlobalClock, Clock, key, parent)
  std::string key;
  std::string parent;  // key of another global clock, or empty
  // Returns the global clock with this key. If the scene has none, creates one that has no parent and is destroyed with
  // the scene.
  static Ref<GlobalClock> of(std::string_view key);
  Ref<Clock> parentClock() const override;

 private:
  mutable Ref<Clock> parent_;
};

class LocalClock final : public Clock {
 public:
  COMPONENT(LocalClock, Clock, parent)
  std::string parent;  // key of a global clock, or empty
  Ref<Clock> parentClock() const override;

 private:
  mutable Ref<Clock> parent_;
};

class Timeline final : public Clock {
 public:
  COMPONENT(Timeline, Clock, clock)
  std::string clock;  // key of the parent GlobalClock; if empty, the parent is the object's LocalClock, if it has one
  Ref<Clock> parentClock() const override;

  // Waits for `seconds` on this timeline: co_await timeline->wait(2)
  Wait wait(float seconds);
  // Calls a method of `on` after `seconds` on this timeline. Nothing happens if `on` has been destroyed by then.
  template <class T> void callAfter(float seconds, Ref<T> on, void (T::*operation)()) {
    scheduledCalls_.push_back({time() + double(seconds), whileAlive(on, operation)});
  }
  void advance(float seconds) override;

 private:
  struct ScheduledCall {
    double at;
    std::function<void()> call;
  };
  std::vector<ScheduledCall> scheduledCalls_;
  mutable Ref<Clock> parent_;
};

}  // namespace engine
