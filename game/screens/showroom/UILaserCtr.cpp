/*
 * Stretches a beam along its z axis until it reaches the target, and strikes the target after a
 * delay of its own. The beam's lifetime runs from its creation, even if init is never called.
 */
#include "game/screens/showroom/UILaserCtr.h"

#include "game/progression/pets/SkillShow.h"

namespace game {

REGISTER(UILaserCtr)

void UILaserCtr::onCreate() {
  self = &object();
  Timer = 0;
  grow(0);
  destroy(self, DestroyTime);
}
void UILaserCtr::grow(float share) {
  targetscale = {1, 1, share * targetscalez};
  self->setLocalScale(targetscale);
}
void UILaserCtr::init(float dis, Vec3 effectPos) {
  effctPos = effectPos;
  showFlag = true;
  // A target 25 away with a length of 10 needs a scale of 2.5.
  targetscalez = oriLength > 0 ? dis / oriLength : 1;
  startRoutine(hit());
}
void UILaserCtr::onFrame() {
  if (!showFlag) return;
  // At speed 2 and a DestroyTime of 2, full length is reached after 1 second.
  Timer += speed * Time::delta;
  if (Timer >= DestroyTime) {
    Timer = DestroyTime;
    showFlag = false;
  }
  grow(DestroyTime > 0 ? Timer / DestroyTime : 1);
}
Routine UILaserCtr::hit() {
  co_await seconds(HitCreateTime);
  if (!targetObstacle) co_return;
  if (auto dummy = targetObstacle->getInChildren<UIObstacleCtr>()) dummy->OnDie();
  constexpr double effectDuration = 2;
  if (HitEffect) destroy(copyIntoStage(object(), HitEffect, effctPos), effectDuration);
}

}  // namespace game
