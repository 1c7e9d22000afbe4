#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class SpriteLabel;
}

namespace game {

// A digit of a counter. It rolls upwards until it is the wanted one: from 7 to 3 by way of 8, 9, 0, 1, 2. To show one at
// once, set `curNum` too before MoveToNum.
class RotateNumAniV2 final : public Component {
 public:
  COMPONENT(RotateNumAniV2, Component, (topSprite, "needed"), (midSprite, "needed"), (btoSprite, "needed"), topPos,
            midPos, btoPos, targetNum, curNum, speed, MoveToNum)
  Ref<SpriteLabel> topSprite, midSprite, btoSprite;  // above, in and below the window
  Vec3 topPos, midPos, btoPos;                       // where they rest
  int targetNum = 0, curNum = 0;                     // 0 to 9
  float speed = 1;                                   // digits a second, for each that is missing

  void onFrame() override;
  void MoveToNum(int target);

 private:
  void rest();
  void turn();
  bool isPositionRight = false;  // they rest
  float startTime = 0;           // the share of the way to the next digit
};

}  // namespace game
