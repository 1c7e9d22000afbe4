#pragma once
#include "engine/core/Names.h"
#include "engine/interface/Control.h"
#include "game/common/Common.h"

namespace game {

class DragModelRotateItem final : public Control {  // turns the hero on the showroom's stage
 public:
  COMPONENT(DragModelRotateItem, Control, rotateModel)
  Ref<SceneObject> rotateModel;
  bool takesDrag(Vec2) const override { return true; }
  void startDrag(const Pointer&) override;
  void drag(const Pointer&) override;
  void endDrag(const Pointer&) override;

 private:
  Vec2 orginPos;  // where the finger was, and how the model stood
  Vec3 orginEuler;
  float deltaEuler = 0;
  bool isDragged_ = false;  // a drag may begin while the hero shows himself
};

}  // namespace game
