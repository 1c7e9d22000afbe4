// A trigger on the road that steers the hero when he enters it.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/run/movement/SwipeDir.h"

namespace game {

// Returns true if the collider belongs to the hero himself, not to another object with his tag.
bool isHero(const Collider&);

class RoadChangeTrigger final : public Component {  // makes the hero react as if the player had swiped
 public:
  COMPONENT(RoadChangeTrigger, Component, swipeDir)
  SwipeDir swipeDir{};
  void onTriggerEnter(Ref<Collider>) override;
};

}  // namespace game
