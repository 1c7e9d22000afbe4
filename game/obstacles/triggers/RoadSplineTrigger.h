// A box on the road. When the hero enters it, he is carried along a curve instead of the lanes. He can jump on the way.
#pragma once
#include "engine/core/Names.h"
#include "game/obstacles/movement/PathNodes.h"

namespace game {

class PlayerControl;
class SplineObstacleInterpolator;
struct RoadSplineData;

class RoadSplineTrigger final : public Component {
 public:
  COMPONENT(RoadSplineTrigger, Component, mTransforms, Duration, speed, trackId, updateTime, isCarrying)
  static constexpr int order = 1;  // runs after the hero's own movement to override it
  void onEnable() override;
  void onDisable() override;
  void onFrame() override;
  void onTriggerEnter(Ref<Collider>) override;

  std::shared_ptr<RoadSplineData> Serialize() const;
  void Deserialize(const RoadSplineData&, Ref<SceneObject> parent);
  void SetupSplineInterpolator(SplineObstacleInterpolator&, const PathNodes&) const;
  Vec3 getPointAtTime(float time) const;
  void OnDrawGizmos();

  Ref<SplineObstacleInterpolator> mSplineInterp;
  PathNodes mTransforms;
  float Duration = 10;   // length of the curve in curve time
  float speed = 1;       // curve time per second
  int trackId = 0;       // the lane on which the hero leaves the curve
  float updateTime = 0;  // the hero's current position in curve time
  bool isCarrying = false;

 private:
  void begin();
  void release(PlayerControl& hero);
  float jumpHeight(PlayerControl& hero);
  float side_ = 0;  // how far to the right of the curve the hero entered it
  float jumpTime_ = 0;
};

}  // namespace game
