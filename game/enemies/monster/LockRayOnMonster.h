#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class LineRenderer;
}

namespace game {

// The ray of a monster that takes aim: it scans in from a random point and flashes once it has found the hero.
class LockRayOnMonster final : public Component {
 public:
  COMPONENT(LockRayOnMonster, Component, lineRender, scanSpeed, size, lockOnEffect, target, oriColor, lockOnColor,
            flashinterval, lockOnDistance, checksize, LockOnTarget)
  void onEnable() override;
  void onFrame() override;
  bool LockOnTarget();  // has it found him?

  Ref<LineRenderer> lineRender;  // its second point is the far end
  float scanSpeed = 3;
  float size = 10;                // how far off it begins
  Ref<SceneObject> lockOnEffect;  // at the far end
  Ref<SceneObject> target;        // the hero's model, unless another is set
  Colour oriColor{255, 255, 255, 125}, lockOnColor{255, 0, 0, 125};
  int flashinterval = 20;    // frames
  float lockOnDistance = 3;  // by which the end stays short of him
  float checksize = 1;

 private:
  void point(Vec3 end, Vec3 effect);
  void tint(Colour) const;
  Vec3 curTargetPos, TargetPos, lockOnPos;
  Colour curColor;
  int flashCount = 0;
};

}  // namespace game
