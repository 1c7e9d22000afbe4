#pragma once
#include "engine/core/Curve.h"
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// Moves a parent but keeps its child in place, like a window that moves across a picture.
class ParentMoveAni final : public Component {
 public:
  COMPONENT(ParentMoveAni, Component, parentTran, childTran, from, to, duration, dely, curve)
  Ref<SceneObject> parentTran, childTran;
  Vec3 from, to;
  float duration = 1, dely = 0;
  Curve curve;  // linear if empty

  void onEnable() override { lastAniTime = 0; }
  void onFrame() override;

 private:
  float lastAniTime = 0;  // seconds since the component was enabled
};

}  // namespace game
