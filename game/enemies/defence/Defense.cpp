#include "game/enemies/defence/Defense.h"

#include "engine/motion/Animator.h"
#include "engine/picture/Renderer.h"
#include "game/camera/CameraFollow.h"
#include "game/common/utility/VelkarInstance.h"
#include "game/enemies/defence/DefenseProtectObj.h"
#include "game/enemies/monster/MonsterControl.h"
#include "game/enemies/monster/MonsterManager.h"
#include "game/enemies/waves/MonsterGeneratorManager.h"
#include "game/run/level/GameControl.h"
#include "game/run/movement/Character.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/skills/PlayerAttackCtrl.h"
#include "game/run/skills/SkillManager.h"
#include "game/run/skills/Sweep.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/framework/MusicManager.h"

namespace game {

REGISTER(DefenseTowerCtrl)
REGISTER(DefenseTrigger)
REGISTER(DefenseMissile)
REGISTER(DefenseLevelConfig)
REGISTER(DefenseLevelConfigManager)

static constexpr double effectDuration = 3;  // seconds until an explosion effect is removed

// ---- The tower --------------------------------------------------------------------------------------
void DefenseTowerCtrl::Init() {
  isActive = true;
  health = Health;
  targetScale = curScale = 1;
  if (crown) crown->setActive(true);
  updateFillAmount();
}
void DefenseTowerCtrl::onFrame() {
  if (!render || curScale == targetScale) return;
  curScale = lerp(curScale, targetScale, clamp01(2 * Time::delta));
  updateFillAmount();
}
void DefenseTowerCtrl::updateFillAmount() {
  if (render) render->ownMaterial()->setFloat("_FillAmount", curScale);
}
void DefenseTowerCtrl::OnHurt(float damage) {
  if (health <= 0) return;
  health -= damage;
  if (health > 0) {
    targetScale = health / Health;
    return;
  }
  fall();
  redirectAttackers();
  if (crown) {
    if (blast) destroy(world.copy(blast, crown->position(), Quat()), effectDuration);
    crown->setActive(false);
  }
  if (MusicManager::instance) MusicManager::instance->PlayMissileBoom();
  if (CameraFollow::Instance) CameraFollow::Instance->ShakeCamera();
}
void DefenseTowerCtrl::fall() {
  targetScale = 0;
  isActive = false;
}
void DefenseTowerCtrl::redirectAttackers() {
  if (!MonsterManager::Instance) return;
  auto ally = DefenseProtectObj::instance;
  if (ally) ally->CryForHelp();
  for (auto& monster : std::vector(MonsterManager::Instance->monsters))
    if (monster && monster->targetTrans == &object()) monster->SetTarget(ally ? &ally->object() : nullptr);
}
void DefenseTowerCtrl::onDestroy() { fall(); }

// ---- Start ------------------------------------------------------------------------------------------
void DefenseTrigger::InitDefense() {
  auto hero = PlayerControl::Instance();
  if (!hero || !hero->attackCtrl) return;
  hero->EnableInput = false;
  if (hero->character) hero->character->trackId = 0;
  auto& attacks = *hero->attackCtrl;
  attacks.driverId = driverID;
  if (auto skills = SkillManager::Instance()) skills->canUseSkill = false;
  if (KVUIInterface::instance) KVUIInterface::instance->HideSkillBtn();
  attacks.defenseTowerCtrl = defenseTower;
  if (defenseTower) defenseTower->Health = towerHealth;
  attacks.monsterGenManager = get<MonsterGeneratorManager>();
  attacks.StartSingleManBattle();
  hero->isShootMode = true;
  hero->EnableBulletEmitter(true);
  auto run = GameControl::Instance();
  if (run && run->isLevelMode && KVUIInterface::instance) KVUIInterface::instance->ChangeTarget();
}

// ---- The missile ------------------------------------------------------------------------------------
void DefenseMissile::onFrame() {
  if (isBomb) return;
  float way = std::min(speed * Time::delta, height - moveDis);  // stops at the ground, even in a long frame
  object().translate(Vec3::down * way);
  moveDis += way;
  if (moveDis < height) return;
  isBomb = true;
  startRoutine(explode());
}

Routine DefenseMissile::explode() {
  for (auto& part : object().getAllInChildren<MeshRenderer>()) part->setEnabled(false);
  Vec3 place = object().position();
  if (bombParticle) destroy(world.copy(bombParticle, place, Quat()), effectDuration);
  if (MusicManager::instance) MusicManager::instance->PlayMissileBoom();
  if (CameraFollow::Instance) CameraFollow::Instance->ShakeCamera();
  Routine hits = sweep(place, range, Layer::mask({"Obstacle", "Monster"}), "OnHurt", 100000);
  co_await std::move(hits);
  destroy(Ref<SceneObject>(&object()));
}

// ---- Defence level selection ------------------------------------------------------------------------
Ref<DefenseLevelConfigManager> DefenseLevelConfigManager::Instance() {
  return sceneInstance<DefenseLevelConfigManager>();
}
void DefenseLevelConfigManager::InitLevelConfig(int levelID) {
  if (levelID >= 1 && levelID <= int(levelConfigs.size())) levelConfig = levelConfigs[size_t(levelID) - 1];
}

}  // namespace game
