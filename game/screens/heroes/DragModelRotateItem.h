#pragma once
#include "engine/core/Names.h"
#include "engine/interface/Control.h"
#include "game/common/Common.h"

namespace game {

// Lets the player rotate the hero on the showroom's stage by dragging. A drag that starts on this element doesn't turn
// to another page.
class DragModelRotateItem final : public Control {
 public:
  COMPONENT(DragModelRotateItem, Control, rotateModel)
  Ref<SceneObject> rotateModel;  // what the player is rotating; null before and after a drag, and during animations
  bool acceptsDrag(Vec2) const override { return true; }
  void startDrag(const Pointer&) override;
  void drag(const Pointer&) override;
  void endDrag(const Pointer&) override;

 private:
  float orginPos = 0;  // horizontal position of the finger when the rotation began
  Vec3 orginEuler;     // rotation of the hero at that time
  double lastMove_ = 0;
};

}  // namespace game
