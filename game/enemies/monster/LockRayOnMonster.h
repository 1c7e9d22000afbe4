#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class LineRenderer;
}

namespace game {

// Controls a monster's aiming ray. At first, the ray points at a random position beside the hero. Its end then moves
// towards him. When it reaches him, the ray flashes.
class LockRayOnMonster final : public Component {
 public:
  COMPONENT(LockRayOnMonster, Component, lineRender, scanSpeed, size, lockOnEffect, target, oriColor, lockOnColor,
            flashinterval, lockOnDistance, checksize, LockOnTarget)
  void onEnable() override;
  void onFrame() override;
  bool LockOnTarget();  // returns true if the ray's end has reached the target

  Ref<LineRenderer> lineRender;  // its second point is the end of the ray
  float scanSpeed = 3;
  float size = 10;                // maximum sideways distance between the ray's end and the target at the start
  Ref<SceneObject> lockOnEffect;  // shown at the end of the ray
  Ref<SceneObject> target;        // by default the hero's model
  Colour oriColor{255, 255, 255, 125}, lockOnColor{255, 0, 0, 125};
  int flashinterval = 20;    // number of frames between flashes
  float lockOnDistance = 3;  // after locking on, the ray ends this far in front of the target
  float checksize = 1;

 private:
  void point(Vec3 end, Vec3 effect);
  void tint(Colour) const;
  Vec3 curTargetPos, TargetPos, lockOnPos;
  Colour curColor;
  int flashCount = 0;
};

}  // namespace game
