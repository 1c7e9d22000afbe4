// Volumes on the road that steer the hero who enters them.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/run/movement/SwipeDir.h"

namespace game {

// Is it the hero himself? His model and weapons are tagged like him.
bool isHero(const Collider&);

class RoadChangeTrigger final : public Component {  // makes him change lanes, as a swipe would
 public:
  COMPONENT(RoadChangeTrigger, Component, swipeDir)
  SwipeDir swipeDir{};
  void onTriggerEnter(Ref<Collider>) override;
};

}  // namespace game
