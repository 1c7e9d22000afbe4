/*
 * Advances an angle every frame and applies it as a rotation around `Axis`. `angle` is what is
 * displayed, while `rotatedAngle` counts the turn since the last request and decides when to stop.
 */
#include "game/spare/ui/KVRotateGUI.h"

namespace game {

REGISTER(KVRotateGUI)

void KVRotateGUI::onEnable() {
  angle = toAngle = 0;
  RotateFree();
}
void KVRotateGUI::RotateFree() {
  freeRot = true;
  // Reaching a target sets `Speed` to 0, so the speed saved at creation is restored.
  Speed = origSpeed;
  maxAngle = 360;
}
void KVRotateGUI::RotateTo(float a) {
  freeRot = false;
  toAngle = a;
  rotatedAngle = 0;
  maxAngle = 360;
  greater |= (Speed > 0 && a < angle) || (Speed < 0 && a > angle);
}
void KVRotateGUI::RotateTo(float a, float newSpeed) {
  Speed = newSpeed;
  RotateTo(a);
}
float KVRotateGUI::RotateToAtLeastRound(float _angle, float newSpeed) {
  freeRot = greater = false;
  Speed = newSpeed;
  rotatedAngle = 0;
  // For 90 the target is 450. The higher limit keeps onFrame from resetting that final angle to 0.
  if (_angle < 180) _angle += 360, maxAngle = 720;
  return toAngle = _angle;
}

void KVRotateGUI::stopAtTargetAngle() {
  bool isPast = Speed > 0 ? rotatedAngle >= toAngle : rotatedAngle <= toAngle;
  if (Speed == 0) return;
  if (greater) {
    greater = isPast;
  } else if (isPast) {
    Speed = 0;
    angle = toAngle;
  }
}
void KVRotateGUI::onFrame() {
  float by = Speed * Time::delta;
  angle += by;
  if (angle < 0) angle = 360;
  if (angle > maxAngle) angle = 0;
  if (!freeRot) stopAtTargetAngle();
  rotatedAngle += by;
  object().setLocalRotation(Quat::around(Axis, angle));
}

}  // namespace game
