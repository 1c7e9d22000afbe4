#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class ModelTurner final : public Component {  // two buttons that rotate the hero on the showroom's stage
 public:
  COMPONENT(ModelTurner, Component, OnLeftRotate, OnRightRotate, OnRotateBtnDown, OnRotateBtnUp)
  void OnLeftRotate() { step(false); }  // rotates by 36 degrees; not used by the game
  void OnRightRotate() { step(true); }
  void OnRotateBtnDown(bool isRight);  // rotates until the button is released
  void OnRotateBtnUp();

 private:
  void step(bool isRight);
};

}  // namespace game
