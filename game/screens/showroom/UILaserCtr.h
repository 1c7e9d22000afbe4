#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class UILaserCtr final : public Component {  // a laser beam that grows towards its target
 public:
  COMPONENT(UILaserCtr, Component, speed, oriLength, DestroyTime, HitEffect, HitCreateTime, targetscalez, self,
            targetscale, Timer, showFlag, effctPos, targetObstacle)
  void onCreate() override;
  void onFrame() override;
  void init(float dis, Vec3 effectPos);  // starts the beam; `dis` is the distance to the target

  float speed = 2;
  float oriLength = 10;   // length of the beam at a scale of 1
  float DestroyTime = 2;  // seconds until the beam disappears
  Ref<SceneObject> HitEffect;
  float HitCreateTime = 1;  // seconds until the beam hits the target
  float targetscalez = 0;
  Ref<SceneObject> self;
  Vec3 targetscale;
  float Timer = 0;
  bool showFlag = false;
  Vec3 effctPos;
  Ref<SceneObject> targetObstacle;  // the target dummy that the beam destroys; may be null

 private:
  void grow(float share);
  Routine hit();
};

}  // namespace game
