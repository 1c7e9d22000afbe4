#pragma once
#include "engine/core/Names.h"
#include "engine/interface/Control.h"
#include "game/common/Common.h"

namespace game {

// Lets the player turn the hero in the showroom by dragging.
class DragModelRotateItem final : public Control {
 public:
  COMPONENT(DragModelRotateItem, Control, rotateModel)
  Ref<SceneObject> rotateModel;
  bool acceptsDrag(Vec2) const override { return true; }
  void startDrag(const Pointer&) override;
  void drag(const Pointer&) override;
  void endDrag(const Pointer&) override;

 private:
  Vec2 orginPos;    // position of the finger at the start of the drag
  Vec3 orginEuler;  // rotation of the model at the start of the drag
  float deltaEuler = 0;
  bool isDragged_ = false;  // whether the player is dragging the model
};

}  // namespace game
