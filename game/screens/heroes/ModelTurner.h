#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class ModelTurner final : public Component {  // lets two buttons rotate the hero on the showroom's stage
 public:
  COMPONENT(ModelTurner, Component, OnLeftRotate, OnRightRotate, OnRotateBtnDown, OnRotateBtnUp)
  // These two functions rotate the hero by 36 degrees. The game doesn't use them.
  void OnLeftRotate() { step(false); }
  void OnRightRotate() { step(true); }
  void OnRotateBtnDown(bool isRight);  // rotates until the button is released
  void OnRotateBtnUp();

 private:
  void step(bool isRight);
};

}  // namespace game
