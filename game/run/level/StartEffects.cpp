#include "game/run/level/StartEffects.h"

#include "engine/motion/Animator.h"
#include "game/camera/CameraEffects.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/progression/heroes/RoleManager.h"
#include "game/run/level/RunKeeper.h"

namespace game {

REGISTER(StartFalloff)
REGISTER(ThroughSpaceTimeTunnel)

void StartFalloff::onTriggerEnter(Ref<Collider>) {
  if (isFalloff && isEffectActive_) return;
  if (auto before = std::exchange(lastTrigger_, isFalloff ? this : nullptr)) before->stop();
  if (isFalloff) {
    isEffectActive_ = true;
    startRoutine(fall());
    return;
  }
  if (CameraEffects::Instance) CameraEffects::Instance->StopSpeedEffect();
}
void StartFalloff::stop() {
  stopRoutines();
  isEffectActive_ = false;
  RunKeeper::slowTime(this, 1);
}
Routine StartFalloff::fall() {
  float pace = 1;
  double due = Time::now;  // time of the next speed change; several may be due in one long frame
  for (upTime = 0; upTime < 1;) {
    upTime += 0.05f;
    RunKeeper::slowTime(this, pace -= 0.025f);
    if ((due += 0.01) > Time::now) co_await seconds(due - Time::now);
  }
  if ((due += 0.3) > Time::now) co_await seconds(due - Time::now);
  for (upTime = 0; upTime < 1;) {
    upTime += 0.02f;
    RunKeeper::slowTime(this, pace += 0.05f);
    if ((due += 0.015) > Time::now) co_await seconds(due - Time::now);
  }
}

void ThroughSpaceTimeTunnel::onEnable() {
  auto model = RoleManager::instance().GetPlayerModel(GameDataManager::getCurrentRoleIndex());
  if (model) {
    animator = model->getInChildren<Animator>(true);
    model->setParent(roleContainer, true);
    model->setLocalPosition({});
    model->setLocalRotation({});
    if (animator) animator->setTrigger("ThroughTunnelTrigger");
  }
  destroy(refTo(&object()), lifeTime);
}

}  // namespace game
