#include "game/run/player/Healthy.h"

#include "engine/picture/Renderer.h"
#include "game/camera/CameraFollow.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/log/VelkarLog.h"
#include "game/progression/heroes/RoleManager.h"
#include "game/run/movement/CharacterControl.h"
#include "game/run/movement/CharacterEvents.h"
#include "game/run/player/PlayerModelController.h"
#include "game/run/player/ShipsControl.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"

namespace game {

REGISTER(Healthy)

void Healthy::Init() {
  ResetHealth();
  auto container = object().getInParents<ShipsControl>();
  objWingsEffect.clear();
  if (container && container->playerModelCtrl) objWingsEffect = container->playerModelCtrl->objWingsEffect;
}

int Healthy::maxHealth() {
  if (!KVUIInterface::instance) return 100;
  int role = GameDataManager::getCurrentRoleId();
  currlAttr = RoleManager::instance().getRoleLevelAttr(role, KVUIInterface::instance->GetRoleLevel(role));
  return currlAttr ? hpScale * int(currlAttr->blood) : 100;
}
void Healthy::ResetHealth() { healthyValue = maxHealth(); }

bool Healthy::OnHurt(float damage, float t, Ref<CharacterControl> characterCtrl) {
  if (time != 0 || healthyValue <= 0) return false;
  time = t;
  healthyValue -= int(damage);
  if (KVUIInterface::instance) KVUIInterface::instance->OnPlayerHurt(healthyValue);
  if (healthyValue <= 0) {
    healthyValue = 0;
    if (!std::exchange(isDie, true)) {
      VelkarLog::Log("死亡!");
      GameEventDispatcher::dispatcherEvent(characterCtrl, CharacterDieEvent());
    }
  } else if (characterCtrl) {
    characterCtrl->OnHurt();
  }
  if (characterCtrl && characterCtrl->IsPlayer() && CameraFollow::Instance) CameraFollow::Instance->ShakeCamera();
  return true;
}

void Healthy::OnResurrection() {
  isDie = false;
  ResetHealth();
  time = resurrectTime;
  if (!KVUIInterface::instance || !UIManager::instance) return;
  if (auto panel = UIManager::instance->GetPanel(PanelNames::GameRun())) panel->send("Flush", Need::None);
}

// ---- Blinking ------------------------------------------------------------------------------------------
void Healthy::onFrame() {
  if (time <= 0) return;
  time -= Time::delta;
  if (healthyValue > 0) {
    ss = pingPong(float(Time::now), 0.2f);
    show(ss > 0.1f);
  }
  if (time > 0) return;
  time = 0;
  show(true);
}

void Healthy::show(bool isShown) {
  if (renders.empty()) return;
  for (auto& r : renders)
    if (r) r->setEnabled(isShown);
  for (auto& wing : objWingsEffect)
    if (wing) wing->setActive(isShown);
}

}  // namespace game
