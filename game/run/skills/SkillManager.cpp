#include "game/run/skills/SkillManager.h"

#include "engine/core/Log.h"
#include "engine/physics/Physics.h"
#include "game/combat/companions/PetModelController.h"
#include "game/common/config/FileUtil.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/enemies/bosses/brute/BrumaxBoss.h"
#include "game/enemies/monster/MonsterControl.h"
#include "game/enemies/monster/MonsterManager.h"
#include "game/obstacles/contact/ObstacleComponent.h"
#include "game/run/level/RunKeeper.h"
#include "game/run/movement/Character.h"
#include "game/run/movement/Master.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/player/PlayerModelController.h"
#include "game/run/player/ShipsControl.h"
#include "game/run/skills/PlayerSkillCGCtrl.h"
#include "game/run/skills/SkillControl.h"
#include "game/run/skills/SkillHits.h"
#include "game/ui/bridge/AdditionManager.h"
#include "game/ui/bridge/UIInterface.h"
#include "game/ui/framework/MusicManager.h"

namespace game {

REGISTER(SkillManager)

template <class T> static T at(const std::vector<T>& list, int i) {  // returns 0 or null if `i` is out of range
  return i >= 0 && i < int(list.size()) ? list[size_t(i)] : T{};
}
static Ref<PlayerModelController> heroModel() {
  auto player = PlayerControl::Instance();
  return player ? player->playerModelCtrl : nullptr;
}

Ref<PlayerModelController> SkillManager::idleHeroModel() const {
  auto model = heroModel();
  bool isBusy = isWeaponSkilling || isPlayerSkilling ||
                (model && (model->isPlaySkilling || model->isWeaponSkilling || model->isPlayNewSkilling));
  return isBusy ? nullptr : model;
}

void SkillManager::onCreate() {
  instance = this;
  canUseSkill = false;
}

void SkillManager::Initialize() {
  InitData();
  if (auto player = PlayerControl::Instance()) skillControl = player->object().get<SkillControl>();
}
void SkillManager::InitData() {
  try {
    FileUtil::loadConfig("skillConfig", skillList);
  } catch (const std::exception& e) { Log::error(std::string("loading skillConfig: ") + e.what()); }
}

// ---- Holding the run -----------------------------------------------------------------------------------
void SkillManager::holdRun(unsigned what) {
  runHolder_ = heroModel();
  RunKeeper::hold(runHolder_, what);
  auto player = PlayerControl::Instance();
  player->isInCutScene.hold(runHolder_);
  player->character->isInvicinble.hold(runHolder_);
}
void SkillManager::releaseRun() {
  auto show = std::exchange(runHolder_, nullptr);
  RunKeeper::release(show, RunKeeper::Play | RunKeeper::Root);
  auto player = PlayerControl::Instance();
  if (!player) return;
  player->isInCutScene.release(show);
  player->character->isInvicinble.release(show);
}
void SkillManager::hitBosses() {
  auto registry = MonsterManager::Instance;
  // This is a copy, because the hits may remove monsters from the list.
  auto monsters = registry ? registry->monsters : std::vector<Ref<MonsterControl>>();
  for (auto& monster : monsters)
    if (monster && monster->isBoss && monster->isShowWeakPoint) monster->DestroyAllWeakPoint();
  for (auto& brute : world.findAll<BrumaxBoss>()) brute->OnSkillHit();
}

void SkillManager::ClearHeroAround() {
  constexpr uint32_t layers = 1u << Layer::Monster | 1u << Layer::Obstacle;
  for (auto& collider : Physics::overlapSphere(PlayerControl::Instance()->object().position(), 10, layers)) {
    // The object may already have been destroyed through another of its colliders.
    if (!collider || !collider->object().isActive()) continue;
    if (collider->object().tag == "Obstacle") {
      auto obstacle = obstacleOf(*collider);
      if (obstacle && obstacle->CanBeHitFly()) obstacle->OnHitBySkill();
    } else if (collider->object().layer == Layer::Monster) {
      hitMonsterWithSkill(*collider);
    }
  }
}

// ---- The weapon's skill --------------------------------------------------------------------------------
void SkillManager::UseWeaponSkill() {
  auto model = idleHeroModel();
  if (!model) return;
  isWeaponSkilling = true;
  ClearHeroAround();
  ShowPlayerWeaponSkillCG();
  model->HideFireRayLine();
  callLater("PlayWeaponSkillVoice", double(at(roleWeaponSkillVoiceDelayTime, model->roleIndex)));
}
void SkillManager::ShowPlayerWeaponSkillCG() {
  holdRun(RunKeeper::Play | RunKeeper::Root);
  if (std::exchange(needShowWeapon, false)) heroModel()->ShowWeapon();
  heroModel()->PlayPlayerWeaponSkillAni(whileAlive(this, &SkillManager::OnWeaponSkillCGEnd));
}
void SkillManager::OnWeaponSkillCGEnd() {
  isWeaponSkilling = false;
  releaseRun();
  if (auto model = heroModel()) model->CheckWeapon();
  if (skillControl) skillControl->OnWeaponSkillOver();
  hitBosses();
}

// ---- The role's skill ----------------------------------------------------------------------------------
void SkillManager::UsePlayerNewSkill() {
  auto model = idleHeroModel();
  if (!model) return;
  isPlayerSkilling = true;
  holdRun(RunKeeper::Play | RunKeeper::Root);
  ClearHeroAround();
  model->PlayPlayerNewSkillAni(whileAlive(this, &SkillManager::OnPlayerNewSkillCGEnd));
  model->HideFireRayLine();
  callLater("PlayDeviceSkillVoice", double(at(roleSkillVoiceDelayTime, model->roleIndex)));
}
void SkillManager::OnPlayerNewSkillCGEnd() {
  isPlayerSkilling = false;
  releaseRun();
  hitBosses();
}

void SkillManager::UsePlayerSkill() {
  if (!idleHeroModel()) return;
  isPlayerSkilling = true;
  ShowPlayerSkillCG();
}
void SkillManager::ClearObstacle() {
  if (idleHeroModel()) ShowPlayerSkillCG();
}
void SkillManager::ShowPlayerSkillCG() {
  holdRun(RunKeeper::Play);
  heroModel()->PlayPlayerSkillAni(whileAlive(this, &SkillManager::OnSkillCGEnd));
}
void SkillManager::OnSkillCGEnd() {
  isPlayerSkilling = false;
  releaseRun();
  if (skillControl) skillControl->OnSkillOver();
}

void SkillManager::CreateSkillCG() {
  if (!idleHeroModel()) return;
  auto prefab = at(skillCGPrefabs, GameDataManager::getCurrentRoleIndex());
  if (!prefab) return Log::warning("SkillManager: the selected role has no skill cutscene");
  auto scene = copy(prefab)->get<PlayerSkillCGCtrl>();
  if (!scene) return Log::error("SkillManager: " + prefab->name + " has no PlayerSkillCGCtrl");
  RunKeeper::hold(runHolder_ = scene);
  scene->Play(whileAlive(this, &SkillManager::OnSkillCGEnd));
}

// ---- The pet's skill -----------------------------------------------------------------------------------
void SkillManager::UsePetSkill(int count, float interval, float duration) {
  auto pet = ShipsControl::instance ? ShipsControl::instance->petModelCtrl : nullptr;
  if (!pet) return;
  isPetSkilling = true;
  pet->PlayPetSkillAni(count, interval, duration, whileAlive(this, &SkillManager::OnPetSkillCGEnd));
  callLater("PlayPetSkillVoice", double(at(petSkillVoiceDelayTime, GameDataManager::getCurrentPetIndex())));
}
void SkillManager::OnPetSkillCGEnd() { isPetSkilling = false; }

void SkillManager::sendPetSkillEvent(SkillType type) {
  float duration = skill ? skill->Duration() : Skill().duration;
  GameEventDispatcher::dispatcherEvent(this, UsePetSkillEvent(type, duration));
}

// ---- Voices --------------------------------------------------------------------------------------------
void SkillManager::PlayWeaponSkillVoice() {
  if (auto model = heroModel(); model && MusicManager::instance)
    MusicManager::instance->PlayWeaponSkill(model->roleIndex);
}
void SkillManager::PlayDeviceSkillVoice() {
  if (auto model = heroModel(); model && MusicManager::instance)
    MusicManager::instance->PlayDeviceSkill(model->roleIndex);
}
void SkillManager::PlayPetSkillVoice() {
  if (MusicManager::instance) MusicManager::instance->PlayPetSkill(GameDataManager::getCurrentPetIndex());
}

// ---- Props ---------------------------------------------------------------------------------------------
float SkillManager::UseProp(int type, float duration) {
  if (!skillControl) return duration;
  auto& additions = AdditionManager::instance();
  float longer = 1 + additions.GetPropTimeAddition();
  switch (PropType(type)) {
    case PropType::Shield: skillControl->EquipShield(duration *= longer + additions.GetShieldTimeAddition()); break;
    case PropType::Magnet:
      duration *= longer + additions.GetMagnetTimeAddition();
      skillControl->UseMagnet(duration, SkillLauncher::PLAYER);
      break;
    case PropType::DoubleCoin: skillControl->startDoubleCoins(duration *= longer); break;
    case PropType::StartRideShark: skillControl->StartRideDriver(RidePropTime * longer); return 30;
    default: break;
  }
  return duration;
}
void SkillManager::EndProp(int type) {
  if (PropType(type) == PropType::Shield && skillControl) skillControl->DestroyShield();
}

}  // namespace game
