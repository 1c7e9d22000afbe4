// The part of GameRunUI that handles the skill buttons and the offers next to them.
#include "engine/core/Random.h"
#include "engine/interface/Image.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/progression/equipment/DeviceManager.h"
#include "game/progression/equipment/EquipManagerV2.h"
#include "game/progression/equipment/UIArmorManager.h"
#include "game/progression/pets/PetAnimsCtrl.h"
#include "game/progression/pets/PetManager.h"
#include "game/progression/pets/PetModelManager.h"
#include "game/run/level/RunKeeper.h"
#include "game/run/player/ShipsControl.h"
#include "game/screens/common/Screens.h"
#include "game/screens/gear/ArmorScreens.h"
#include "game/screens/gear/DemoDevicePanel.h"
#include "game/screens/gear/DemoWeaponUI.h"
#include "game/screens/gear/PetChooseUI.h"
#include "game/screens/offers/PlayFreeVideoButton.h"
#include "game/screens/run/ButtonKey.h"
#include "game/screens/run/GameRunUI.h"
#include "game/screens/run/GuidUI.h"
#include "game/screens/run/PropItem.h"
#include "game/screens/run/SkillCdItem.h"
#include "game/screens/shop/RobotGiftPanel.h"
#include "game/screens/showroom/DemoSceneManager.h"
#include "game/services/adverts/QBZSDKAssist.h"
#include "game/ui/bridge/CommonDefine.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/bridge/loading/UIDemo1SceneMgr.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIExtension.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/motion/SimpleTweenAni.h"

namespace game {

static UIInterface& run() { return *KVUIInterface::instance->mInf; }
namespace {
struct SelectedPet {  // the selected pet and its skill; both are null if there is no pet with a skill
  std::shared_ptr<PetAttribute> state;
  std::shared_ptr<PetSkill> skill;
  int shots() const { return skill->GetSkillPartisCount(state->m_EvoLevel); }
};
}  // namespace
static SelectedPet selectedPet() {
  auto pets = PetManager::SharedPetManager();
  auto state = pets ? pets->GetPetAttribute(GameDataManager::getCurrentPetId()) : nullptr;
  auto skill = state ? state->GetSkill(0) : nullptr;
  return skill ? SelectedPet{state, skill} : SelectedPet();
}

// ---- The buttons ---------------------------------------------------------------------------------
void GameRunUI::refreshSkillBtns() {
  updateMechButton();
  WeaponSkillBtn->setActive(true);
  if (auto weapon = EquipManagerV2::instance->GetEquipAttribute(weaponId); weapon && weapon->m_Skill)
    WeaponSkillIcon->sprite = weapon->m_Skill->skillSpriteName;
  DeviceSkillBtn->setActive(true);
  DeviceSkillIcon->sprite = ItemManager::instance->GetItem(DeviceManager::GetDeviceIdByRole(roleId))->spriteName;
  CallArmorIcon->sprite = ItemManager::instance->GetItem(UIArmorManager::GetCurWeaponId())->spriteName;
  refreshPetButton();
  offerDoubleDamage();
}
void GameRunUI::updateMechButton() {
  CallRobotBtn->setActive(isOwned(int(ItemID::RideShard)) || CommonDefine::FirstUseGetRobotGift > 0);
}
void GameRunUI::onInventoryChange(int itemId) {
  if (!mainContent->isSelfActive() || run().isTutorial()) return;  // the buttons aren't shown yet
  if (itemId == int(ItemID::RideShard)) updateMechButton();
  if (itemId == weaponId && isOwned(weaponId)) run().TakeWeapon();
  bool isFirstPet = itemId == GameDataManager::getCurrentPetId() && !PetSkillBtn->isSelfActive();
  if (isFirstPet) refreshPetButton();
}
void GameRunUI::refreshPetButton() {
  auto ships = ShipsControl::instance;
  // The player may have got a pet after the run had started. If its model isn't loaded, this deselects the pet.
  if (ships && !ships->isHavePet) run().ReloadPet();
  bool hasPet = GameDataManager::getCurrentPetId() >= 0;
  PetSkillBtn->setActive(hasPet);
  if (auto pet = selectedPet(); pet.skill) PetSkillIcon->sprite = pet.skill->skillSpriteName;
  hasPet ? endPetOffer() : offerPet();
}
void GameRunUI::onPetPickedUp(Ref<Object>, const GameEvent&) {
  if (mainContent->isSelfActive() && !run().isTutorial()) refreshPetButton();  // otherwise the buttons aren't shown yet
}
void GameRunUI::InitSkillCd() {
  for (auto& dial : {PetSCItem, WeaponSCItem, DeviceSCItem, CallRobotSCItem}) dial->Init();
}
void GameRunUI::InitPropManager() {
  PropManger::Clear();
  for (auto& button : object().getAllInChildren<PropButton>(true)) button->Register();
}

bool GameRunUI::isReady(const Ref<SkillCdItem>& dial) const { return curHealth > 0 && !dial->IsCd(); }
// If a guide is asking the player to use a skill, ends the guide and returns true. The player may then use the skill
// without owning the weapon or gadget.
static bool endSkillGuide() {
  auto guide = GuidUI::Instance;
  if (!guide || guide->tutorialType != UITutorialType::Skill) return false;
  guide->tutorialType = UITutorialType::None;
  guide->EndTowerTutorial();  // in case `GuidUI::onFrame` hasn't ended the guide yet
  return true;
}

// ---- Skills --------------------------------------------------------------------------------------
void GameRunUI::UsePetSkill() {
  auto pet = selectedPet();
  if (!isReady(PetSCItem) || !pet.skill) return;
  if (!run().UsePetSkill(pet.shots(), pet.skill->m_PartisInterval, pet.skill->m_Duration))
    return refuse("技能不可使用", showSingleTip);
  PetSCItem->StartSkill(pet.state->GetSkillCD(-1, 0), 0);
}

void GameRunUI::startWeaponCooldown() {
  auto weapon = EquipManagerV2::instance->GetEquipAttribute(weaponId);
  WeaponSCItem->StartSkill(weapon ? weapon->GetSkillCD(-1) : 0, 0);
}
void GameRunUI::UseWeaponSkill() {
  if (endSkillGuide()) {
    run().UseWeaponSkill();
    return startWeaponCooldown();
  }
  if (!isReady(WeaponSCItem)) return;
  if (!isOwned(weaponId)) return openPurchaseScreen(weaponId, DemoWeaponUI::Show);
  bool isUsed = run().UseWeaponSkill() && !run().UsePlayerSkill();
  isUsed ? startWeaponCooldown() : refuse("技能不可使用", showSingleTip);
}

void GameRunUI::startDeviceCooldown() { DeviceSCItem->StartSkill(float(DeviceManager::instance->GetCurDeviceCD()), 0); }
void GameRunUI::UseDeviceSkill() {
  if (curHealth <= 0) return;
  if (endSkillGuide()) {
    run().UsePlayerSkill();
    return startDeviceCooldown();
  }
  if (!isReady(DeviceSCItem)) return;
  if (!isOwned(DeviceManager::GetDeviceIdByRole(roleId)))
    return openPurchaseScreen(DeviceManager::GetDeviceIdByRole(roleId), DemoDevicePanel::Show);
  bool shouldTryWeaponSkill = roleId != 105 && roleId != 106;
  bool isUsed = run().UsePlayerSkill() && !(shouldTryWeaponSkill && run().UseWeaponSkill());
  isUsed ? startDeviceCooldown() : refuse("技能不可使用", showSingleTip);
}

void GameRunUI::UseCallRobotSkill() {
  if (!isReady(CallRobotSCItem)) return;
  bool isGift = !isOwned(int(ItemID::RideShard));
  if (isGift && CommonDefine::FirstUseGetRobotGift <= 0) {
    if (!KVUIInterface::instance->PauseGame()) return;
    PauseTargetAnim();
    return RobotGiftPanel::Show(whileAlive(this, &GameRunUI::buyRobotResult), 1000);
  }
  float duration = 0;
  if (!run().UseProp(PropType::StartRideShark, duration)) return refuse("机甲暂时不可使用", showSingleTip);
  if (isGift) CommonDefine::FirstUseGetRobotGift = 0;
  CallRobotSCItem->StartSkill(duration + 2, 0);
}
void GameRunUI::CallArmor() {
  if (curHealth > 0 && run().IsCanCallWeapon()) CallArmorPanel::showForCurrentArmour();
}
void GameRunUI::buyRobotResult(bool result) {
  KVUIInterface::instance->ResumeGame();
  PlayTargetAgain();
  if (result) UseCallRobotSkill();
}

void GameRunUI::UseRoleSkill() { run().UseRoleSkill(100); }
void GameRunUI::OnBuyRoleSkillResult(bool) { KVUIInterface::instance->ResumeGame(); }

bool GameRunUI::IsCanCallRobot() const {
  float duration = 0;
  return isReady(CallRobotSCItem) && isOwned(int(ItemID::RideShard)) &&
         run().IsCanUseProp(PropType::StartRideShark, duration);
}
bool GameRunUI::IsCanUsePetSkill() const {
  auto pet = selectedPet();
  return isReady(PetSCItem) && pet.skill &&
         run().IsCanUsePetSkill(pet.shots(), pet.skill->m_PartisInterval, pet.skill->m_Duration);
}
bool GameRunUI::IsCanUseDeviceSkill() const {
  return isReady(DeviceSCItem) && isOwned(DeviceManager::GetDeviceIdByRole(roleId)) && run().IsCanUsePlayerSkill();
}
bool GameRunUI::IsCanUseWeaponSkill() const {
  return isReady(WeaponSCItem) && isOwned(weaponId) && run().IsCanUseWeaponSkill();
}
int GameRunUI::GetRandomSkill() const {
  const bool usable[] = {IsCanCallRobot(), IsCanUsePetSkill(), IsCanUseDeviceSkill(), IsCanUseWeaponSkill()};
  int count = int(std::ranges::count(usable, true));
  int drawn = count > 0 ? Random::range(0, count) : 0;
  for (int i = 0; i < 4; ++i)
    if (usable[i] && drawn-- == 0) return i;
  return -1;
}

// ---- The shot type -------------------------------------------------------------------------------
void GameRunUI::selectShotType(int type) {
  playClickSound();
  run().ChangeShootBulletTyoe(type);
}
void GameRunUI::updateShotButtons() {
  int chosen = run().GetShootBulletType();
  if (std::exchange(shownShotType_, chosen) == chosen) return;
  ShootTypes->setActive(chosen >= 0);
  int count = ShootTypes->childCount();
  for (int i = 0; i < count; ++i) {
    auto button = ShootTypes->child(i);
    button->get<SkillCdItem>()->durIcon->fill = i == chosen;
    // All shot types share one key on the remote, which always selects the next type.
    button->get<ButtonKey>()->setEnabled(i == (chosen + 1) % count);
  }
}

// ---- Screens opened over the run -----------------------------------------------------------------
void GameRunUI::setCovered(bool isCovered) {
  if (CameraBoxObj) CameraBoxObj->setActive(!isCovered);
  UIDemo1SceneMgr::show(isCovered);
  if (auto& stage = DemoSceneManager::instance; stage && isCovered) {
    stage->ToggleCameraAni(false, false);
    stage->ShowScCamera();
  }
  object().setActive(!isCovered);
  // A tutorial may be waiting for the player. Make it invisible instead of closing it, so that it can continue later.
  auto lesson = UIManager::instance->GetPanel(PanelNames::TutorialPanel());
  if (lesson) lesson->get<Box>()->alpha = isCovered ? 0 : 1;
}
void GameRunUI::openPurchaseScreen(int itemId, void (*show)(int, OpenUIFrom, int, CallBack_Void)) {
  if (!KVUIInterface::instance->PauseGame()) return;
  PauseTargetAnim();
  setCovered(true);
  show(itemId, OpenUIFrom::GameRun, 100, whileAlive(this, &GameRunUI::closeBuyUI));
}
void GameRunUI::closeBuyUI() {
  setCovered(false);
  // Each of these screens also opens the store, where the player may have bought a weapon, a pet or the mech.
  if (isOwned(weaponId)) run().TakeWeapon();
  refreshSkillBtns();
  KVUIInterface::instance->ResumeGame();
  PlayTargetAgain();
}
void GameRunUI::ShowPetUI() {
  if (curHealth <= 0 || GameDataManager::getCurrentPetId() >= 0 || !KVUIInterface::instance->PauseGame()) return;
  PauseTargetAnim();
  setCovered(true);
  PetChooseUI::Show(pushPetId, OpenUIFrom::GameRun, 100, whileAlive(this, &GameRunUI::closeCallPetUI));
}

// ---- The offer of a pet --------------------------------------------------------------------------
void GameRunUI::offerPet() {
  auto pets = PetManager::SharedPetManager();
  auto missing = pets ? pets->GetLockedIds() : std::vector<int>();
  if (!missing.empty()) pushPetId = missing[size_t(Random::range(0, int(missing.size())))];
  endPetOffer();
  auto models = PetModelManager::SharedPetModelManager();
  auto model = models ? models->GetPetModel(pushPetId, ModelType::UI) : nullptr;
  if (!model) return;
  UI_TransformExtension::SetParentAndInit(model, PushPetPos);
  petAniCtr = model->get<PetAnimsCtrl>();
  PushPetObj->setActive(true);
  showPet();
}
void GameRunUI::endPetOffer() {
  for (const char* step : {"showPet", "greetPet", "hidePet"}) cancelCalls(step);
  UI_TransformExtension::DeleteAllChild(PushPetPos);
  PushPetObj->setActive(false);
}
void GameRunUI::showPet() {
  togglePushAni(true, true);
  callLater("greetPet", pushAni->duration);
  callLater("hidePet", pushAni->duration + pushShowTime);
}
void GameRunUI::greetPet() {
  if (petAniCtr) petAniCtr->PlayUISelect(pushPetId, false);
}
void GameRunUI::hidePet() {
  togglePushAni(false, true);
  callLater("showPet", pushHideTime);
}
void GameRunUI::togglePushAni(bool showPet, bool useAni) {
  if (useAni) return showPet ? pushAni->PlayForward() : pushAni->PlayReverse();
  Vec3 place = showPet ? pushAni->to : pushAni->from;
  PushPetObj->get<Box>()->setPosition({place.x, place.y});
}

// ---- Double damage for watching an advert --------------------------------------------------------
void GameRunUI::offerDoubleDamage() {
  constexpr int advertPosition = -10, dailyLimit = 3;
  bool canOffer = run().IsShootMode() && FirstCurlevel;
  if (canOffer) run().CloseDoubleDamageHurt();
  isDoubleDamageOffered_ =
      canOffer && CommonDefine::FreeDoubleShootGiftCount < dailyLimit && QBZSDKAssist::isAdsOpen(advertPosition);
}
void GameRunUI::OnClickDoubleShootGift() {
  playClickSound();
  if (!KVUIInterface::instance->PauseGame(this)) return;
  openPauseScreen();
  playRewardedAdvert(DataController::IsIos ? 0 : -10, whileAlive(this, &GameRunUI::onDoubleDamageAdvert));
}
void GameRunUI::onDoubleDamageAdvert(bool wasSeen) {
  if (!wasSeen || RunKeeper::hasEnded()) return;
  CommonDefine::FreeDoubleShootGiftCount = CommonDefine::FreeDoubleShootGiftCount + 1;
  congratulate("恭喜角色获得双倍攻击");
  StartShootDoubleDamage();
}
void GameRunUI::StartShootDoubleDamage() {
  FirstCurlevel = isDoubleDamageOffered_ = false;
  run().DoubleDamageHurt();
}

}  // namespace game
