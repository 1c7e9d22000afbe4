/*
 * Rolls a digit upwards by moving the middle and bottom labels each frame and swapping the labels'
 * roles whenever the next digit has arrived.
 */
#include "game/progression/beast/RotateNumAniV2.h"

#include "engine/interface/Image.h"

namespace game {

REGISTER(RotateNumAniV2)

static void write(const Ref<SpriteLabel>& label, int digit) { label->text.assign(1, char('0' + digit % 10)); }

void RotateNumAniV2::MoveToNum(int target) {
  targetNum = target;
  // Adding 9 gives the previous digit without going negative: 0 becomes 9.
  write(topSprite, curNum + 9);
  write(midSprite, curNum);
  write(btoSprite, curNum + 1);
}
void RotateNumAniV2::onFrame() {
  // The target must be from 0 to 9, because curNum wraps at 10 and would never reach another
  // value.
  if (targetNum == curNum) return stop();
  isPositionRight = false;
  startTime += Time::delta * float(std::abs(targetNum - curNum)) * speed;
  float progress = std::min(startTime, 1.f);
  midSprite->object().setLocalPosition(lerp(midPos, topPos, progress));
  btoSprite->object().setLocalPosition(lerp(btoPos, midPos, progress));
  if (progress >= 1) showNextDigit();
}
void RotateNumAniV2::stop() {
  if (isPositionRight) return;
  topSprite->object().setLocalPosition(topPos);
  midSprite->object().setLocalPosition(midPos);
  btoSprite->object().setLocalPosition(btoPos);
  isPositionRight = true;
  startTime = 0;
}
void RotateNumAniV2::showNextDigit() {
  // The label that left the window is reused below it for the digit after next.
  auto hidden = std::exchange(topSprite, midSprite);
  midSprite = std::exchange(btoSprite, hidden);
  startTime = 0;
  curNum = (curNum + 1) % 10;
  write(btoSprite, curNum + 1);
}

}  // namespace game
