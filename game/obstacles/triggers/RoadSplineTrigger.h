// A box on the road. When the hero enters it, he follows a curve instead of his lane. He can still jump.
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
  float Duration = 10;   // seconds it takes to follow the whole curve if `speed` is 1
  float speed = 1;       // a factor; 2 is twice as fast
  int trackId = 0;       // the lane on which the hero leaves the curve
  float updateTime = 0;  // the hero's position on the curve, from 0 to `Duration`
  bool isCarrying = false;

 private:
  void begin();
  void release(PlayerControl& hero);
  float updateJumpHeight(PlayerControl& hero);
  // How far the hero was to the right of the curve when he entered it; negative if he was to its left.
  float sideOffset_ = 0;
  float jumpTime_ = 0;
};

}  // namespace game
