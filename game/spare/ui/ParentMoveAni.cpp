/*
 * Moves the parent along a curve once the delay has passed, then restores the child's position,
 * because moving a parent carries its child along.
 */
#include "game/spare/ui/ParentMoveAni.h"

namespace game {

REGISTER(ParentMoveAni)

void ParentMoveAni::onFrame() {
  if (curve.keys.empty()) curve = Curve::linear(0, 0, 1, 1);
  float aniTime = lastAniTime - dely;
  lastAniTime += Time::delta;
  if (aniTime < 0 || aniTime >= duration) return;
  Vec3 childPos = childTran->position();
  parentTran->setLocalPosition(from + (to - from) * curve.at(aniTime / duration));
  childTran->setPosition(childPos);
}

}  // namespace game
