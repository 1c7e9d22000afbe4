// A laser's beam. It grows to a length, or sweeps from target to target, and goes by itself.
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

  // After aiming it:
  void init(float dis);
  // Aims by itself; gives the seconds that the sweep takes.
  float init(const std::vector<Ref<SceneObject>>& targets);

  // Where to shoot from `launchport` in order to hit what is seen at `screen`: a little behind the port's own depth.
  static Vec3 aimAt(const Camera&, const SceneObject& launchport, Vec3 screen);

  float oriLength = 10;                    // of the model at scale 1
  float DestroyTime = 2;                   // seconds of life
  float speed = 2;                         // full length after DestroyTime / speed seconds
  float waitTime = 0.2f, scanTime = 0.2f;  // at each target, and on the way to the next
  Ref<SceneObject> self;
  Ref<Camera> mainCamera;
  float Timer = 0;
  float targetscalez = 0;
  Vec3 targetscale{1, 1, 0};
  std::vector<Ref<SceneObject>> targets;
  int curIndex = 0;  // of the next target
  Vec3 targetPos, nexttargetPos;
  float moveSpeed = 0;

 private:
  Routine ScanTarget();
  Vec3 aimPoint(Ref<SceneObject> target) const;
  void aim();
  void takeNext();
};

}  // namespace game
