// A laser beam that either grows to a given length or moves from target to target. It removes itself afterwards.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Camera;
}

namespace game {

class LaserControl final : public Component {
 public:
  COMPONENT(LaserControl, Component, oriLength, DestroyTime, speed, waitTime, scanTime, Timer, targetscalez, curIndex)
  void onCreate() override;
  void onFrame() override;

  // Makes the beam grow to this length. The caller must aim it.
  void init(float dis);
  // Moves the beam over all targets and returns how many seconds this takes.
  float init(const std::vector<Ref<SceneObject>>& targets);

  // Returns a point to aim at, so that a beam from `gunMuzzle` appears to hit what is visible at `screen`. The point
  // is 10 m farther from the camera than `gunMuzzle`.
  static Vec3 screenAimPoint(const Camera&, const SceneObject& gunMuzzle, Vec3 screen);

  float oriLength = 10;   // length of the beam's model at scale 1
  float DestroyTime = 2;  // the beam is removed after at most this many seconds, even if it hasn't reached all targets
  float speed = 2;        // the beam reaches its full length after DestroyTime / speed seconds
  float waitTime = 0.2f;  // seconds spent at each target
  float scanTime = 0.2f;  // seconds to reach the next target
  Ref<SceneObject> self;
  Ref<Camera> mainCamera;
  float Timer = 0;
  float targetscalez = 0;
  Vec3 targetscale{1, 1, 0};
  std::vector<Ref<SceneObject>> targets;
  int curIndex = 0;  // index of the next target
  Vec3 targetPos, nexttargetPos;
  float moveSpeed = 0;

 private:
  Routine ScanTarget();
  Vec3 aimPoint(Ref<SceneObject> target) const;
  void aim();
  void prepareNextTarget();
};

}  // namespace game
