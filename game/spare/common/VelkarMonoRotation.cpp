/*
 * Turns an object by adding to its own record of the angles each frame. Both Rest overloads update
 * that record, so rotation continues from the angles they set.
 */
#include "game/spare/common/VelkarMonoRotation.h"

namespace game {

REGISTER(VelkarMonoRotation)

void VelkarMonoRotation::onCreate() { rotCurr = object().localEulerAngles(); }
void VelkarMonoRotation::onFrame() { Rest(rotCurr + rotSpeed * Time::delta); }
void VelkarMonoRotation::Rest(Vec3 angles) {
  rotCurr = angles;
  object().setLocalEulerAngles(rotCurr);
}
void VelkarMonoRotation::Rest(Quat rotation) {
  rotCurr = rotation.toEuler();
  object().setLocalRotation(rotation);
}

}  // namespace game
