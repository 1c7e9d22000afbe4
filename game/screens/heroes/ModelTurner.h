#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class ModelTurner final : public Component {  // two buttons that turn the hero on the showroom's stage
 public:
  COMPONENT(ModelTurner, Component, OnLeftRotate, OnRightRotate, OnRotateBtnDown, OnRotateBtnUp)
  void OnLeftRotate() { step(false); }  // by a tenth of a circle
  void OnRightRotate() { step(true); }
  void OnRotateBtnDown(bool isRight);  // until it is let go
  void OnRotateBtnUp();

 private:
  void step(bool isRight);
};

}  // namespace game
