// The base class of components that animate their object: ClipPlayer and Animator.
#pragma once
#include "engine/core/Component.h"

namespace engine {

class Clock;

class Motion : public Component {
 public:
  COMPONENT(Motion, Component, isUnscaled)
  bool isUnscaled = false;  // uses real time, so that the animation also runs while the scene is paused

  void onEnable() override;
  // Advances the animation and poses the object. The engine calls this after `onFrame` and before `onLateFrame`.
  virtual void update(float /*seconds*/) {}
  static void updateAll();

 private:
  template <class> friend class UpdateList;
  friend class Clock;
  void findClock();
  Ref<Clock> clock_;  // the Timeline or LocalClock on the same object, if any
  bool isListed_ = false;
};

}  // namespace engine
