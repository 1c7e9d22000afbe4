#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class ParticleSystem;
}

namespace game {

// Shows claw marks on the screen when a monster hits the hero. The effect returns itself to its pool.
class ClawEffect final : public Component {
 public:
  COMPONENT(ClawEffect, Component, hideTime, child, oriScaleValue, FollowScale, isInited)
  void onCreate() override;
  void onLateFrame() override;

  // Shows the effect template `claw` where `place` appears on the screen. Does nothing if `place` is off the screen or
  // `claw` is null.
  static void show(Ref<SceneObject> claw, Vec3 place, float size, float angle);
  void Init(Vec3 sPos, float ang);  // `sPos`: x and y are in pixels, z is the distance from the camera
  void FixScale(float rate);

  float hideTime = 2;
  Ref<SceneObject> child;        // the claw marks, which `Init` rotates by `ang` degrees
  float oriScaleValue = 1;       // scale of `FollowScale` at which the particles have their original size
  Ref<SceneObject> FollowScale;  // `Init` scales the particles in proportion to this object; may be null
  bool isInited = false;

 private:
  std::vector<Ref<ParticleSystem>> pSList;
  std::vector<Vec2> psStartSizeList;
  float timer = 0;
};

}  // namespace game
