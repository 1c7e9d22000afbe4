#include "game/run/level/StartEffects.h"

#include "engine/motion/Animator.h"
#include "game/camera/CameraEffects.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/progression/RoleManager.h"

namespace game {

REGISTER(StartFalloff)
REGISTER(ThroughSpaceTimeTunnel)

void StartFalloff::onTriggerEnter(Ref<Collider>) {
  if (isFalloff) {
    startRoutine(fall());
    return;
  }
  Time::scale = 1;
  if (CameraEffects::Instance) CameraEffects::Instance->StopSpeedEffect();
}
Routine StartFalloff::fall() {
  for (upTime = 0; upTime < 1;) {
    upTime += 0.05f;
    Time::scale = std::max(Time::scale - 0.025f, 0.f);
    co_await seconds(0.01);
  }
  co_await seconds(0.3);
  for (upTime = 0; upTime < 1;) {
    upTime += 0.02f;
    Time::scale += 0.05f;
    co_await seconds(0.015);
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
