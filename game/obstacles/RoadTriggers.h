// Volumes on the road that steer the runner who enters them.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/leveldata/records/BuildGroupData.h"
#include "game/run/movement/SwipeDir.h"

namespace game {

class RoadChangeTrigger final : public Component {  // makes the player change lanes, as a swipe would
 public:
  COMPONENT(RoadChangeTrigger, Component, swipeDir)
  SwipeDir swipeDir{};
  void onTriggerEnter(Ref<Collider>) override;
};

class RoadSplineTrigger final : public Component {  // where the road goes on along a spline
 public:
  COMPONENT(RoadSplineTrigger, Component)
  std::shared_ptr<RoadSplineData> Serialize() const;
  void Deserialize(const RoadSplineData&, Ref<SceneObject> parent);

 private:
  RoadSplineData data_;
};

}  // namespace game
