#include "game/screens/heroes/UIFightValuePanel.h"

#include "engine/core/Random.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "game/common/config/TablesEvent.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/progression/equipment/DeviceManager.h"
#include "game/progression/equipment/EquipManagerV2.h"
#include "game/progression/equipment/ShowroomModels.h"
#include "game/progression/equipment/WingsManager.h"
#include "game/progression/heroes/RoleManager.h"
#include "game/progression/heroes/RolePropertyManager.h"
#include "game/progression/pets/PetAnimsCtrl.h"
#include "game/progression/pets/PetManager.h"
#include "game/progression/pets/PetModelManager.h"
#include "game/progression/purchase/PayTools.h"
#include "game/progression/purchase/PriceItem.h"
#include "game/screens/gear/DemoDevicePanel.h"
#include "game/screens/gear/DemoWeaponUI.h"
#include "game/screens/gear/PetChooseUI.h"
#include "game/screens/heroes/HeroLevels.h"
#include "game/screens/heroes/RolesPanel.h"
#include "game/screens/levels/GameLevelsPanel.h"
#include "game/screens/shop/GiftPacks.h"
#include "game/screens/shop/RobotGiftPanel.h"
#include "game/screens/shop/StoreUI.h"
#include "game/screens/shop/SuitGift.h"
#include "game/screens/showroom/DemoSceneManager.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/framework/ImageUtil.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIExtension.h"
#include "game/ui/framework/motion/SimpleTweenAni.h"

namespace game {

REGISTER(UIFightValuePanel)

constexpr PayPos payPos{58};
static void logPress(const char* button) { LogSender::Press("战力界面", button); }

// ---- Opening -------------------------------------------------------------------------------------
void UIFightValuePanel::Show(int roleId, bool) {
  auto screen = showScreen<UIFightValuePanel>(PanelNames::UIFightValuePanel(), priorityAbove(200));
  if (!screen) return;
  if (auto& stage = DemoSceneManager::instance) stage->ToggleCameraAni(true, true);
  screen->roleId = roleId;
  screen->initPage();
}
void UIFightValuePanel::onStart() {
  if (roleId != 0) return;
  roleId = GameDataManager::getCurrentRoleId();  // the panel was opened by name, without calling `Show`
  initPage();
}
void UIFightValuePanel::Hide() { hidePanel(PanelNames::UIFightValuePanel(), true); }
void UIFightValuePanel::initPage() {
  Is_CanClick = false;
  for (auto& ani : BtnAnis) ani->PlayForward();
  CirclePercent->fill = curFightValue = 0;
  showCount();
  MoveTrans->setLocalEulerAngles(Vec3::zero);
  MoveTrans->child(0)->setLocalEulerAngles(Vec3::zero);
  showBalance(CoinCount, DiamondCount);
  RefreshPage();
  stopRoutine("showButtonsLater");
  startRoutine(showButtonsLater());
  setVisible(BtnRotate, isOwned(WingsManager::GetWingsIdByRole(roleId)));  // the hero can be rotated to show his wings
  setVisible(objIosPromotion, DataController::IsIos);
  requestInterstitial(6);
}
Routine UIFightValuePanel::showButtonsLater() {
  setVisible(MidBtns, false);
  co_await realSeconds(BtnAppearDelay);
  setVisible(MidBtns, true);
  Is_CanClick = true;
}

// ---- The items and what they add to the fight value ----------------------------------------------
int UIFightValuePanel::weaponId() const { return EquipManagerV2::GetEquipidByRole(roleId); }
int UIFightValuePanel::deviceId() const { return DeviceManager::GetDeviceIdByRole(roleId); }

static void updateMaxUpgradeButton(const Ref<SceneObject>& button, const Ref<PriceItem>& price, bool isShown,
                                   std::function<int()> priceId, int itemId) {
  setVisible(button, isShown);
  if (isShown)
    price->Refresh(std::move(priceId), itemId, DataController::AddButtonWord(false), ChargeType::ONEKEY_UPGRADE);
}
static void showQualityIcon(const Ref<Image>& quality, int stage) {
  setVisible(quality, true);
  ImageUtil::SetSprite(quality, qualitySprite(stage));
}
// Makes room for the item's model. Returns false if the model is already there.
static bool clearIfItemChanged(const Ref<SceneObject>& place, int& shown, int item) {
  setVisible(place, true);
  if (std::exchange(shown, item) == item) return false;
  UI_TransformExtension::DeleteAllChild(place);
  return true;
}

void UIFightValuePanel::RefreshPage() {
  FConfig = RolePropertyManager::instance->GetFightValueConfig(roleId);
  if (!FConfig) return;
  targetFightValue =
      FConfig->GetBaseValue(HeroLevels{roleId}.level()) + refreshPet() + refreshWeapon() + refreshDevice();
  float highest = FConfig->GetTotalValue();
  targetPercentValue = highest > 0 ? targetFightValue / highest : 0;
  refreshHero();
}
float UIFightValuePanel::refreshPet() {
  auto pets = PetManager::SharedPetManager();
  int pet = pets ? pets->GetSelectedPetId() : -1;
  auto attribute = pet == -1 ? nullptr : pets->GetPetAttribute(pet);
  setVisible(LackPet, !attribute);
  if (!attribute) {
    bool hasAny = pets && pets->IsAnyPetGot();
    setVisible(PetLock, !hasAny);
    PetRemark->text = hasAny ? "未出战" : "未拥有";
    for (auto& part : {PetPos, BtnOneKeyEvoPet, MaxIconPet}) setVisible(part, false);
    for (auto& picture : {PetImg, QIconPet}) setVisible(picture, false);
    return 0;
  }
  int stage = attribute->m_EvoLevel, last = attribute->GetMaxEvoLevel();
  bool hasModel = PetModelManager::SharedPetModelManager()->IsLoadPetModel(pet);
  setVisible(PetPos, hasModel);
  setVisible(PetImg, !hasModel);
  ImageUtil::SetSprite(PetImg, PetManager::GetPetItem(pet)->spriteName);
  if (hasModel && clearIfItemChanged(PetPos, shownPet_, pet)) {
    auto model = PetModelManager::SharedPetModelManager()->GetPetModel(pet, ModelType::UI);
    UI_TransformExtension::SetParentAndInit(model, PetPos);
    petAniCtr = model->get<PetAnimsCtrl>();
    if (petAniCtr) petAniCtr->PlayUISelect(pet, false);
  }
  if (petAniCtr) petAniCtr->ShowEvoPart(PetEvoQuality(std::clamp(stage, 1, 3) - 1));
  auto find = [pet] { return PetManager::SharedPetManager()->GetPetAttribute(pet); };
  updateMaxUpgradeButton(BtnOneKeyEvoPet, EvoPetPrice, stage < last, priceFrom(find, &Growth::GetOneKeyEvoPrice), pet);
  setVisible(MaxIconPet, stage == last);
  showQualityIcon(QIconPet, stage);
  return FConfig->GetPetAddition(stage);
}
float UIFightValuePanel::refreshWeapon() {
  auto& weapons = EquipManagerV2::instance;
  auto attribute = isOwned(weaponId()) ? weapons->GetEquipAttribute(weaponId()) : nullptr;
  setVisible(LackWeapon, !attribute);
  if (!attribute) {
    for (auto& part : {WeaponPos, BtnOneKeyEvoWeapon, MaxIconWeapon}) setVisible(part, false);
    setVisible(QIconWeapon, false);
    return 0;
  }
  int stage = attribute->m_EvoLevel, last = attribute->GetMaxEvoLevel();
  if (clearIfItemChanged(WeaponPos, shownWeapon_, weaponId())) {
    auto model = weapons->GetEquipModel(weaponId(), WeaponPos);
    if (model) UI_TransformExtension::SetRecursivelyLayer(model, Layer::UI);
    weaponAniCtr = model ? model->get<UIWeaponModelController>() : nullptr;
    if (weaponAniCtr) weaponAniCtr->SetPars(false);
  }
  if (weaponAniCtr) weaponAniCtr->ShowEvoState(stage == 1 ? WeaponEvoQuality::B : WeaponEvoQuality::S);
  auto find = [weapon = weaponId()] { return EquipManagerV2::instance->GetEquipAttribute(weapon); };
  updateMaxUpgradeButton(BtnOneKeyEvoWeapon, EvoWeaponPrice, stage < last, priceFrom(find, &Growth::GetOneKeyEvoPrice),
                         weaponId());
  setVisible(MaxIconWeapon, stage == last);
  showQualityIcon(QIconWeapon, stage);
  return FConfig->GetWeaponAddition(stage);
}
float UIFightValuePanel::refreshDevice() {
  auto& devices = DeviceManager::instance;
  auto row = isOwned(deviceId()) ? devices->GetDeviceConfig(deviceId()) : nullptr;
  setVisible(LackDevice, !row);
  if (!row) {
    for (auto& part : {DevicePos, BtnOneKeyMaxDevice, MaxIconDevice}) setVisible(part, false);
    return 0;
  }
  if (clearIfItemChanged(DevicePos, shownDevice_, deviceId())) {
    auto model = devices->GetDeviceModel(deviceId(), DevicePos);
    if (model) UI_TransformExtension::SetRecursivelyLayer(model, Layer::UI);
    if (auto look = model ? model->get<UIDeviceModelCtrl>() : nullptr) look->ShowPartis(false);
  }
  bool isMaxLevel = devices->IsDeviceMaxLevel(deviceId());
  auto find = [device = deviceId()] { return DeviceManager::instance->GetDeviceConfig(device); };
  updateMaxUpgradeButton(BtnOneKeyMaxDevice, MaxDevicePrice, !isMaxLevel, priceFrom(find, &DeviceConfig::OneKeyPriceID),
                         deviceId());
  setVisible(MaxIconDevice, isMaxLevel);
  return FConfig->GetDeviceAddition(DeviceManager::GetDeviceItem(deviceId())->Level());
}
void UIFightValuePanel::refreshHero() {
  HeroLevels hero{roleId};
  updateMaxUpgradeButton(BtnOneKeyMax, MaxPrice, hero.canUpgrade(), [hero] { return hero.maxLevelPriceId(); }, roleId);
  if (packs().empty()) setVisible(BtnGift, false);
}

// ---- The animated fight value --------------------------------------------------------------------
void UIFightValuePanel::onFrame() {
  float &fill = CirclePercent->fill, share = std::min(Time::delta * AniSpeed, 1.f);
  if (fill == targetPercentValue && curFightValue == targetFightValue) return;
  auto approach = [share](float& value, float target, float near) {
    value += (target - value) * share;
    if (std::fabs(target - value) < near) value = target;
  };
  approach(fill, targetPercentValue, 0.03f);
  approach(curFightValue, targetFightValue, 100);
  showCount();
  setPointAngle(fill);
}
void UIFightValuePanel::showCount() {
  PercentLbl->text = std::to_string(int(CirclePercent->fill * 100)) + "%";
  FightValueLbl->text = std::to_string(int(curFightValue));
}
void UIFightValuePanel::setPointAngle(float fillAmount) {
  MoveTrans->setLocalEulerAngles({0, 0, -360 * fillAmount});
  MoveTrans->child(0)->setLocalEulerAngles({0, 0, 360 * fillAmount - 360});
}

// ---- Buttons -------------------------------------------------------------------------------------
void UIFightValuePanel::StartGame() {
  playClickSound();
  Hide();
  if (auto& stage = DemoSceneManager::instance) stage->HideScCamera();
  GameLevelsPanel::Show();
  KVUIInterface::instance->UIOpenPageId(4);
}
void UIFightValuePanel::OnClose() {
  if (!object().isActive()) return;
  playClickSound();
  Hide();
  if (auto& stage = DemoSceneManager::instance) stage->ToggleCameraAni(false, true);
  RolesPanel::Show(GameDataManager::getCurrentRoleId(), true);
  if (auto& heroes = RolesPanel::instance) heroes->ShowMidBtnDelay();
}
static void resetStage(bool clears) {
  auto& stage = DemoSceneManager::instance;
  if (!stage) return;
  if (clears) stage->ClearPos();
  stage->ToggleCameraAni(false, false);
}
void UIFightValuePanel::ShowPetUI() {
  if (!Is_CanClick) return;
  playClickSound();
  Hide();
  resetStage(true);
  PetChooseUI::Show(PetManager::firstPetId, OpenUIFrom::UIFight, 0, nullptr);
}
void UIFightValuePanel::ShowWeaponUI() {
  if (!Is_CanClick) return;
  playClickSound();
  Hide();
  resetStage(false);
  DemoWeaponUI::Show(weaponId(), OpenUIFrom::UIFight, 0, nullptr);
}
void UIFightValuePanel::ShowDeviceUI() {
  if (!Is_CanClick) return;
  playClickSound();
  Hide();
  resetStage(true);
  DemoDevicePanel::Show(deviceId(), OpenUIFrom::UIFight, 0, nullptr);
}
void UIFightValuePanel::OpenStore() {
  playClickSound();
  StoreUI::Show(priorityAbove(200));
}

// ---- Gift packs ----------------------------------------------------------------------------------
std::vector<UIFightValuePanel::OpenPack> UIFightValuePanel::packs() {
  std::vector<OpenPack> open;
  auto offer = [&](bool isOffered, OpenPack pack) {
    if (isOffered) open.push_back(pack);
  };
  auto pets = PetManager::SharedPetManager();
  offer(!RoleManager::instance().IsAllRoleUnlock(), [](int depth) { jueselibao::Show(depth); });
  offer(pets && !pets->IsAllPetGot(), [](int depth) { chongwulibao::Show(depth); });
  offer(!isOwned(int(ItemID::RideShard)), [](int depth) { RobotGiftPanel::Show(nullptr, depth); });
  offer(!DataController::IsBoughtZhuanshuGift(), zhuanshulibao::Show);
  return open;
}
void UIFightValuePanel::OpenGift() {
  playClickSound();
  logPress("Vort武装按钮");
  auto open = packs();
  if (!open.empty()) open[size_t(Random::range(0, int(open.size())))](priorityAbove(500));
}

// ---- Buying several upgrades in one payment ------------------------------------------------------
void UIFightValuePanel::OnMaxUpgrade() {
  playClickSound();
  logPress("人物一键满级");
  HeroLevels hero{roleId};
  if (hero.canUpgrade()) PayTools::UpgradeMaxLevel(roleId, hero.maxLevel, hero.maxLevelPriceId(), payPos, nullptr);
}
void UIFightValuePanel::OnEvoPet() {
  logPress("宠物一键进化");
  auto pets = PetManager::SharedPetManager();
  if (auto pet = pets ? pets->GetCurPetAttribute() : nullptr) pet->OneKeyUpgradePet(payPos);
}
void UIFightValuePanel::OnEvoWeapon() {
  logPress("武器一键进化");
  if (auto weapon = EquipManagerV2::instance->GetEquipAttribute(weaponId())) weapon->OneKeyUpgradeEquip(payPos);
}
void UIFightValuePanel::OnMaxDevice() {
  logPress("耀晶杖一键满级");
  auto& devices = DeviceManager::instance;
  auto row = devices->GetDeviceConfig(deviceId());
  if (row && !devices->IsDeviceMaxLevel(deviceId()))
    PayTools::UpgradeMaxItem(deviceId(), row->OneKeyPriceID, DeviceManager::DeviceMaxLevel, payPos, nullptr);
}

// ---- Events, ignored while the screen is hidden --------------------------------------------------
void UIFightValuePanel::onEnable() {
  IptvPanel::onEnable();
  GameEventDispatcher::addListener(ItemUpgradeEvent::ITEM_UPGRADE_EVENT_TAG, {this, &UIFightValuePanel::OnItemUpgrade});
  GameEventDispatcher::addListener(PetUpgradeChangeEvent::Evt_Tag, {this, &UIFightValuePanel::OnPetUpgrade});
  GameEventDispatcher::addListener(EquipUpgradeEvent::Tag, {this, &UIFightValuePanel::OnEquipUpgrade});
  TablesEvent::listen(this, &UIFightValuePanel::onTablesChanged);
}
void UIFightValuePanel::onDisable() {
  IptvPanel::onDisable();
  GameEventDispatcher::removeListener(ItemUpgradeEvent::ITEM_UPGRADE_EVENT_TAG,
                                      {this, &UIFightValuePanel::OnItemUpgrade});
  GameEventDispatcher::removeListener(PetUpgradeChangeEvent::Evt_Tag, {this, &UIFightValuePanel::OnPetUpgrade});
  GameEventDispatcher::removeListener(EquipUpgradeEvent::Tag, {this, &UIFightValuePanel::OnEquipUpgrade});
}
void UIFightValuePanel::onTablesChanged(Ref<Object>, const GameEvent&) {
  if (object().isActive()) RefreshPage();
}
void UIFightValuePanel::onInventoryChange(int) {
  RefreshPage();
  showBalance(CoinCount, DiamondCount);
}
void UIFightValuePanel::OnItemUpgrade(Ref<Object>, const GameEvent& event) {
  auto item = ItemManager::instance->GetItem(static_cast<const ItemUpgradeEvent&>(event).itemId);
  bool isHero = item->tag == "role", isMaxLevel = item->Level() >= ItemManager::HighestLevel(*item);
  if (!isHero && item->tag != "device") return;
  if (auto& stage = DemoSceneManager::instance; stage && isHero) stage->ShowRoleUpgrade(roleId);
  showSingleTip(!isMaxLevel ? "升级成功" : isHero ? "人物已满级！" : "已满级！");
}
void UIFightValuePanel::OnPetUpgrade(Ref<Object>, const GameEvent&) {
  RefreshPage();
  if (!petAniCtr) return;
  showTip("宠物已进化！");
  petAniCtr->PlayEvo(shownPet_);
}
void UIFightValuePanel::OnEquipUpgrade(Ref<Object>, const GameEvent&) {
  RefreshPage();
  if (!weaponAniCtr) return;
  showTip("武器已进化！");
  weaponAniCtr->PlayEvo(weaponId());
}

}  // namespace game
