// Carries the hero who enters it along a curve beside the lanes. He may jump on the way.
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
  static constexpr int order = 1;  // after his own step: the curve has the last word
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
  float Duration = 10;   // of the curve, in its own time
  float speed = 1;       // of that time, a second
  int trackId = 0;       // the lane on which he leaves it
  float updateTime = 0;  // where he is
  bool isCarrying = false;

 private:
  void begin();
  void letGo(PlayerControl& hero);
  float jumpHeight(PlayerControl& hero);
  float side_ = 0;  // how far to the right of the curve he entered it
  float jumpTime_ = 0;
};

}  // namespace game
