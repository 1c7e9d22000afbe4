// Clocks that parts of the game go by: each has its own scale and pause, and passes its parents' on.
//
// They count the unscaled frame time. Global clocks are found by key and belong to the scene: put them on its
// objects with their parents (<GlobalClock key="Monster" parent="Root"/>). A Timeline, or without one a
// LocalClock, also sets the pace of the clip players and animators on its own object.
#pragma once
#include <functional>

#include "engine/core/Component.h"

namespace engine {

class Clock : public Component {
 public:
  COMPONENT(Clock, Component, scale, paused)
  float scale = 1;  // its own
  bool paused = false;

  float timeScale() const;                    // with all parents; 0 while it or one of them is paused
  float deltaTime() const { return delta_; }  // of this frame
  double time() const { return time_; }       // while it was enabled
  void moveScale(float to, float seconds);    // evenly, in the parents' time

  void onEnable() override;
  virtual Ref<Clock> parentClock() const { return nullptr; }
  virtual void advance(float seconds);  // called first in every frame, with the unscaled frame time

 private:
  template <class> friend class Roster;
  float delta_ = 0, scaleTo_ = 1, scaleLeft_ = 0;  // seconds until the scale has arrived
  double time_ = 0;
  bool isListed_ = false;
};

class GlobalClock final : public Clock {
 public:
  COMPONENT(GlobalClock, Clock, key, parent)
  std::string key, parent;  // parent: another one's key
  // The scene's clock of that key. One that the scene lacks is made, without a parent, and goes with the scene.
  static Ref<GlobalClock> of(std::string_view key);
  Ref<Clock> parentClock() const override;

 private:
  mutable Ref<Clock> parent_;
};

class LocalClock final : public Clock {
 public:
  COMPONENT(LocalClock, Clock, parent)
  std::string parent;  // a global clock's key, or empty
  Ref<Clock> parentClock() const override;

 private:
  mutable Ref<Clock> parent_;
};

class Timeline final : public Clock {
 public:
  COMPONENT(Timeline, Clock, clock)
  std::string clock;  // a global clock's key; empty: the object's own LocalClock
  Ref<Clock> parentClock() const override;

  Wait wait(float seconds);  // co_await timeline->wait(2): in this timeline's time
  // Calls it after that many seconds of this timeline, if `on` is still there.
  template <class T> void plan(float seconds, Ref<T> on, void (T::*operation)()) {
    planned_.push_back({time() + double(seconds), whileAlive(on, operation)});
  }
  void advance(float seconds) override;

 private:
  struct Plan {
    double at;
    std::function<void()> call;
  };
  std::vector<Plan> planned_;
  mutable Ref<Clock> parent_;
};

}  // namespace engine
