#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class SpriteLabel;
}

namespace game {

// One digit of a counter. It rolls upwards until it reaches the target digit. For example, it shows 8, 9, 0, 1 and 2 on
// the way from 7 to 3. To show a digit at once, set `curNum` to the same digit before calling MoveToNum.
class RotateNumAniV2 final : public Component {
 public:
  COMPONENT(RotateNumAniV2, Component, (topSprite, "needed"), (midSprite, "needed"), (btoSprite, "needed"), topPos,
            midPos, btoPos, targetNum, curNum, speed, MoveToNum)
  Ref<SpriteLabel> topSprite, midSprite, btoSprite;  // the digits above, in and below the visible window
  Vec3 topPos, midPos, btoPos;                       // their positions when the counter isn't rolling
  int targetNum = 0;                                 // digit to roll to
  int curNum = 0;                                    // digit that is shown now
  // Rolling speed in digits per second. It is multiplied by the difference between `targetNum` and `curNum`.
  float speed = 1;

  void onFrame() override;
  void MoveToNum(int target);

 private:
  void stop();
  void showNextDigit();
  bool isPositionRight = false;  // true if the labels are at `topPos`, `midPos` and `btoPos`
  float startTime = 0;           // progress towards the next digit, from 0 to 1
};

}  // namespace game
