// A gun for trying things out: shoots at what the pointer touches.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class FireRayLine final : public Component {
 public:
  COMPONENT(FireRayLine, Component, TargetPos, fireTrans, BulletObj, MaxDistance, FireRate, bulletSpeed, bulletList,
            firecdTime, laserLength, enemyTrans, Fire)
  void onCreate() override;
  void onFrame() override;
  void onLateFrame() override;  // the bolts fly

  void SetTargetPos(Vec3 point, Ref<SceneObject> enemy);  // the enemy may be none
  void Fire();
  Vec3 GetWorldTargetPos(Vec2 pointer) const;

  Vec3 TargetPos;
  Ref<SceneObject> fireTrans;  // none: itself
  Ref<SceneObject> BulletObj;
  float MaxDistance = 30;  // aimed at where the pointer touches nothing
  float FireRate = 0.2f;   // seconds from bolt to bolt
  float bulletSpeed = 20;
  Ref<SceneObject> self;
  std::vector<Ref<SceneObject>> bulletList;  // in flight
  float firecdTime = 0;
  float laserLength = 0;
  Ref<SceneObject> enemyTrans;
};

}  // namespace game
