// A test gun that shoots at whatever the pointer touches.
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
  void onLateFrame() override;  // moves the bullets and deals their damage

  void SetTargetPos(Vec3 point, Ref<SceneObject> enemy);  // `enemy` may be null
  void Fire();
  Vec3 GetWorldTargetPos(Vec2 pointer) const;

  Vec3 TargetPos;
  Ref<SceneObject> fireTrans;  // by default this object
  Ref<SceneObject> BulletObj;
  float MaxDistance = 30;  // how far from the camera the gun aims if there is nothing under the pointer
  float FireRate = 0.2f;   // seconds between bullets
  float bulletSpeed = 20;
  Ref<SceneObject> self;
  std::vector<Ref<SceneObject>> bulletList;  // bullets in flight
  float firecdTime = 0;
  float laserLength = 0;
  Ref<SceneObject> enemyTrans;
};

}  // namespace game
