#pragma once
#include "engine/core/Curve.h"
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class BossBomb final : public Component {  // a mine that bobs on the road
 public:
  COMPONENT(BossBomb, Component, WaterClip, explosion, GetCurve)
  void onStart() override { TempPos = object().position(); }
  void onFrame() override;
  void onTriggerEnter(Ref<Collider>) override;
  void GetCurve();  // a wave for those that have none

  Curve WaterClip;
  Ref<SceneObject> explosion;
  Vec3 TempPos;  // where it was laid
};

}  // namespace game
