// What poses its object in every frame, after `onFrame` and before `onLateFrame`.
#pragma once
#include "engine/core/Component.h"

namespace engine {

class Clock;

class Motion : public Component {
 public:
  COMPONENT(Motion, Component, isUnscaled)
  bool isUnscaled = false;  // goes on by real time, also while the game stands: lessons, dialogs of a pause

  void onEnable() override;
  // Moves on and poses the object; called in every frame while it is active and this enabled.
  virtual void update(float /*seconds*/) {}
  static void updateAll();  // called in every frame

 private:
  template <class> friend class Roster;
  friend class Clock;
  void findPace();
  Ref<Clock> pace_;  // the timeline or local clock on the same object
  bool isListed_ = false;
};

}  // namespace engine
