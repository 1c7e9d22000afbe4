#include "game/run/level/DravoUIGameInterface.h"

#include "game/combat/weapons/BulletEmitter.h"
#include "game/combat/weapons/FirePointUpdateEvent.h"
#include "game/combat/weapons/MechPreViewController.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/log/VelkarLog.h"
#include "game/enemies/bosses/floating/PetBossCtrl.h"
#include "game/enemies/defence/DefenseProtectObj.h"
#include "game/enemies/monster/MonsterControl.h"
#include "game/run/level/LevelEnding.h"
#include "game/run/level/LevelModelManager.h"
#include "game/run/level/TutorialManager.h"
#include "game/run/movement/AnimatorEvent.h"
#include "game/run/movement/Character.h"
#include "game/run/movement/Master.h"
#include "game/run/movement/PlayerInput.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/player/PlayerModelController.h"
#include "game/run/player/ShipsControl.h"
#include "game/run/skills/PlayerAttackCtrl.h"
#include "game/run/skills/SkillControl.h"
#include "game/run/skills/SkillManager.h"
#include "game/spawn/pieces/AssetManager.h"

namespace game {

// ---- The run's state -----------------------------------------------------------------------------
static bool isInTutorial() {
  auto tutorial = TutorialManager::Instance();
  return tutorial && tutorial->IsTutorialByStoredSetting();
}
bool DravoUIGameInterface::isTutorial() { return isInTutorial(); }
float DravoUIGameInterface::getLoadAssetPercent() {
  auto assets = AssetManager::Instance();
  return assets ? assets->loadPercent : 0;
}
void DravoUIGameInterface::ResetLoadPercent() {
  if (auto assets = AssetManager::Instance()) assets->loadPercent = 0;
}
bool DravoUIGameInterface::PauseGame() { return RunKeeper::pause(); }
void DravoUIGameInterface::ReverseGameState() { RunKeeper::restoreState(); }
void DravoUIGameInterface::SaveGameStateAndPause() { RunKeeper::saveAndPause(); }
bool DravoUIGameInterface::IsGameRunState() { return Master::IsGameRun(); }
void DravoUIGameInterface::ResumeGame() { RunKeeper::resume(); }
void DravoUIGameInterface::DoLevelComplete() {
  if (auto level = LevelModelManager::Instance()) level->DoLevelComplete();
}
void DravoUIGameInterface::overCg() {
  if (auto control = world.find("Control")) control->send("OverCG", Need::None);
}

// ---- Props and skills ----------------------------------------------------------------------------
bool DravoUIGameInterface::IsCanUseProp(PropType type, float&) {
  if (!Master::IsGameRun() || isTutorial()) return false;
  if (type != PropType::StartRideShark) return true;
  auto player = PlayerControl::Instance();
  return player && !player->isShootMode && !player->character->isInArir && !player->character->isFly;
}
static float defaultDuration(PropType type) { return type == PropType::DoubleCoin ? 30 : 10; }
bool DravoUIGameInterface::UseProp(PropType type, float& duration) {
  if (!IsCanUseProp(type, duration) || !SkillManager::instance) return false;
  duration = SkillManager::instance->UseProp(int(type), defaultDuration(type));
  return true;
}
bool DravoUIGameInterface::isDoubleCoin() { return SkillControl::instance && SkillControl::instance->hasDoubleCoins(); }
void DravoUIGameInterface::setDoubleCoin(bool bl) {
  if (SkillControl::instance) SkillControl::instance->startDoubleCoins(bl ? defaultDuration(PropType::DoubleCoin) : 0);
}
static const Skill* findSkill(int skillId) {  // `skillId` starts at 1
  if (!SkillManager::instance) return nullptr;
  auto& all = SkillManager::instance->skillList;
  return skillId >= 1 && size_t(skillId) <= all.size() ? &all[size_t(skillId) - 1] : nullptr;
}
bool DravoUIGameInterface::UseSkill(int skillId, int skillLevel, float& cdTime) {
  const Skill* skill = findSkill(skillId);
  if (!skill || !SkillManager::instance->canUseSkill || isTutorial() || !Master::IsGameRun()) return false;
  cdTime = skill->GetCDTime(skillLevel);
  return true;
}
int DravoUIGameInterface::getSkillItemId(int skillId) { return findSkill(skillId) ? findSkill(skillId)->itemID : -1; }
float DravoUIGameInterface::GetSkillCDTime(int skillId, int skillLevel) {
  return findSkill(skillId) ? findSkill(skillId)->GetCDTime(skillLevel) : 0;
}

static bool canStartSkill() {
  auto player = PlayerControl::Instance();
  if (!SkillManager::instance || !SkillManager::instance->canUseSkill || !Master::IsGameRun() || !player) return false;
  if (isInTutorial()) return false;
  const Character& hero = *player->character;
  return !hero.isInArir && !hero.isAutoMove && !hero.isDead;
}
static bool canUsePetSkill() {
  return canStartSkill() && !SkillManager::instance->isPlayerSkilling && !SkillManager::instance->isWeaponSkilling;
}
static bool canUseHeroSkill() {  // conditions shared by the hero and weapon skills
  bool isPetBossActive = PetBossCtrl::Instance && PetBossCtrl::Instance->object().isActive();
  return canStartSkill() && !isPetBossActive && !SkillManager::instance->isPetSkilling;
}
bool DravoUIGameInterface::IsCanUsePetSkill(int, float, float) { return canUsePetSkill(); }
bool DravoUIGameInterface::UsePetSkill(int count, float interval, float duration) {
  if (!canUsePetSkill()) return false;
  SkillManager::instance->UsePetSkill(count, interval, duration);
  return true;
}
bool DravoUIGameInterface::IsCanUseWeaponSkill() {
  return canUseHeroSkill() && !SkillManager::instance->isPlayerSkilling;
}
bool DravoUIGameInterface::UseWeaponSkill() {
  if (!IsCanUseWeaponSkill()) return false;
  SkillManager::instance->UseWeaponSkill();
  return true;
}
bool DravoUIGameInterface::IsCanUsePlayerSkill() {
  return canUseHeroSkill() && !SkillManager::instance->isWeaponSkilling;
}
bool DravoUIGameInterface::UsePlayerSkill() {
  if (!IsCanUsePlayerSkill()) return false;
  SkillManager::instance->UsePlayerNewSkill();
  return true;
}

// ---- Animations ----------------------------------------------------------------------------------
// Uses a null sender, so that the event reaches all models.
static void raise(AnimatorEventType what, int param) {
  GameEventDispatcher::dispatcherEvent(nullptr, AnimatorEvent(what, param, 0));
}
void DravoUIGameInterface::PlayChoiceAnima(int petId) {
  VelkarLog::Log("PlayChoiceAnima:", petId);
  raise(AnimatorEventType::Pet_Idle, petId + 1);
}
void DravoUIGameInterface::PlayRoleChoiceAnima(int aniId) {
  VelkarLog::Log("PlayRoleChoiceAnima:", aniId);
  raise(AnimatorEventType::Role_Idle, aniId);
}
void DravoUIGameInterface::PlayNeedPetAni() {
  VelkarLog::Log("PlayNeedPetAni:");
  raise(AnimatorEventType::Need_Pet, 0);
}
void DravoUIGameInterface::PlayRoleFailAnim() {
  VelkarLog::Log("PlayRoleFailAnim_");
  ending::playHeroAnimation(AnimatorEventType::Mission_Failed);
}

// ---- The hero ------------------------------------------------------------------------------------
static Ref<PlayerModelController> model() {
  auto player = PlayerControl::Instance();
  return player ? player->playerModelCtrl : nullptr;
}
void DravoUIGameInterface::createRoadAndRole(bool) {
  if (ShipsControl::instance) ShipsControl::instance->UpgradeRoleInGame();
}
void DravoUIGameInterface::Resurrection() {
  if (auto player = PlayerControl::Instance()) player->Resurrection();
}
bool DravoUIGameInterface::IsCanCallWeapon() {
  auto ships = ShipsControl::instance;
  return ships && !ships->hasCalledMech && IsShootMode() && IsCanUsePlayerSkill() && IsCanUseWeaponSkill();
}
void DravoUIGameInterface::CallWeapon() {
  if (ShipsControl::instance) ShipsControl::instance->startRoutine(ShipsControl::instance->CreateMech());
}
void DravoUIGameInterface::TakeWeapon() {
  if (model()) model()->CheckWeapon();
  // Updates the bullet damage after a weapon change or upgrade.
  GameEventDispatcher::dispatcherEvent(nullptr, FirePointUpdateEvent());
}
void DravoUIGameInterface::PutDownWeapon() {
  if (model()) model()->UnloadWeapon();
}
void DravoUIGameInterface::ReloadPet() {
  if (ShipsControl::instance) ShipsControl::instance->CreatePet();
}
bool DravoUIGameInterface::IsShootMode() { return PlayerControl::Instance() && PlayerControl::Instance()->isShootMode; }
void DravoUIGameInterface::HandleSwipe(int _swiperDir) {
  auto player = PlayerControl::Instance();
  if (player && player->playerInput) player->playerInput->HandleSwipe(SwipeDir(_swiperDir));
}
static void setDoubleDamage(bool on) {
  if (auto player = PlayerControl::Instance()) player->character->isShootDoubleDamage = on;
}
void DravoUIGameInterface::DoubleDamageHurt() { setDoubleDamage(true); }
void DravoUIGameInterface::CloseDoubleDamageHurt() { setDoubleDamage(false); }
static Ref<BulletEmitter> weapon() {
  return model() && !model()->BulletEmitters.empty() ? model()->BulletEmitters[0] : nullptr;
}
void DravoUIGameInterface::ChangeShootBulletTyoe(int bulletType) {
  if (weapon()) weapon()->ChangeShootBulletType(bulletType);
}
int DravoUIGameInterface::GetShootBulletType() {
  bool canChangeBulletType = IsShootMode() && weapon() && weapon()->type == BulletEmitterType::水平旋转弹幕;
  return canChangeBulletType ? weapon()->shootBulletType : -1;
}

// ---- Attacks -------------------------------------------------------------------------------------
static Ref<PlayerAttackCtrl> attacks() {
  auto player = PlayerControl::Instance();
  return player ? player->attackCtrl : nullptr;
}
void DravoUIGameInterface::UseSuperShield() {
  if (attacks()) attacks()->UseSuperShield();
}
void DravoUIGameInterface::UseMissile(Vec3 screenPosition) {
  if (attacks()) attacks()->UseMissile(screenPosition);
}
void DravoUIGameInterface::UseSuperBomp() {
  if (attacks()) attacks()->UseSuperBomb();
}
void DravoUIGameInterface::UseFrozenBomb() {
  if (attacks()) attacks()->UseFrozenBomb();
}
void DravoUIGameInterface::UseMechSkill(int damage) {
  if (attacks()) attacks()->UseMechSkill(float(damage));
}
void DravoUIGameInterface::UseRoleSkill(int damage) {
  if (attacks()) attacks()->UseRoleSkill(float(damage));
}
void DravoUIGameInterface::PreViewMechWeapon(int level, int mechIndex) {
  if (MechPreViewController::instance) MechPreViewController::instance->ShowMechPreView(level, mechIndex);
}
void DravoUIGameInterface::ShowDefenseObjHintArrow(bool isShow) {
  if (DefenseProtectObj::instance) DefenseProtectObj::instance->ShowHintArrow(isShow);
}
int DravoUIGameInterface::GetDefenseObjCurPlayerIndex() {
  return DefenseProtectObj::instance ? DefenseProtectObj::instance->curPlayerIndex : -1;
}

}  // namespace game
