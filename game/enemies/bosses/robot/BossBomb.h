#pragma once
#include "engine/core/Curve.h"
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// A mine that moves up and down above the road and explodes when the hero touches it.
class BossBomb final : public Component {
 public:
  COMPONENT(BossBomb, Component, WaterClip, explosion, GetCurve)
  void onStart() override { TempPos = object().position(); }
  void onFrame() override;
  void onTriggerEnter(Ref<Collider>) override;
  void GetCurve();  // sets `WaterClip` to a default curve; not called by the game

  Curve WaterClip;  // the mine's up-and-down movement over time
  Ref<SceneObject> explosion;
  Vec3 TempPos;  // the position where the mine was laid
};

}  // namespace game
