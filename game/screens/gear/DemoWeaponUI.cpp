#include "game/screens/gear/DemoWeaponUI.h"

#include <algorithm>

#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/progression/equipment/EquipManagerV2.h"
#include "game/progression/purchase/PayTools.h"
#include "game/progression/purchase/PriceItem.h"
#include "game/screens/gear/CharacterWidgets.h"
#include "game/screens/gear/StarFlight.h"
#include "game/screens/levels/GameLevelsPanel.h"
#include "game/screens/shop/UnLockItemUI.h"
#include "game/screens/showroom/DemoSceneManager.h"
#include "game/screens/showroom/PreviewBox.h"
#include "game/screens/showroom/PreviewPanel.h"
#include "game/services/logs/LogPageManager.h"
#include "game/services/logs/LogSender.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/framework/AccidentalTaps.h"
#include "game/ui/framework/ImageUtil.h"
#include "game/ui/framework/MusicManager.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIExtension.h"
#include "game/ui/framework/motion/SimpleTweenAni.h"

namespace game {

REGISTER(DemoWeaponUI)

constexpr int first = EquipManagerV2::EquipStartId;
constexpr int starsPerStage = 5;

static EquipManagerV2& weapons() { return *EquipManagerV2::instance; }
static int levelOf(int weapon) { return ItemManager::instance->GetItem(weapon)->Level(); }
static void log(const char* button, const std::string& detail = "") { LogSender::Press("武器界面", button, detail); }
static std::string formatSeconds(float time) { return formatNumber(time) + "秒"; }

// ---- Opening -------------------------------------------------------------------------------------
void DemoWeaponUI::onCreate() {
  instance = this;
  GearScreen::onCreate();
  GameEventDispatcher::addListener(EquipUpgradeEvent::Tag, {this, &DemoWeaponUI::OnEquipUpCountChange});
  GameEventDispatcher::addListener(EquipImbueUpEvent::Tag, {this, &DemoWeaponUI::OnEquipImbueUp});
}
void DemoWeaponUI::Show(int weaponId, OpenUIFrom from, int depth, CallBack_Void callback) {
  auto screen = showScreen<DemoWeaponUI>(PanelNames::DemoWeaponPanel(), depth);
  if (!screen) return;
  screen->weaponId = weaponId;
  screen->enterFrom = from;
  screen->closeCallback = std::move(callback);
  screen->initPage();
}
void DemoWeaponUI::HidePanel() { hidePanel(PanelNames::DemoWeaponPanel()); }

void DemoWeaponUI::initPage() {
  isShowImbueInfo = isOneKeyImbue = isFirstUpToMax = isFirstImbueMax = false;
  stopStars();
  setVisible(startBtn, enterFrom != OpenUIFrom::GameRun);
  preWeaonId = -1;
  bool has = pages().has(weaponId) && isOwned(weaponId);
  moveAttrPart(attrType::buy, !has, false);
  moveAttrPart(attrType::upgrade, has, false);
  moveAttrPart(attrType::imbue, false, false);
  moveAttrPart(attrType::skill, true, false);
  RefreshPage();
  RefreshCurrency();
  requestInterstitial(9);
}

// ---- The page ------------------------------------------------------------------------------------
GearScreen::Pages DemoWeaponUI::pages() const { return {first, weapons().GetEquipCount()}; }
std::shared_ptr<EquipAttribute> DemoWeaponUI::equipAttr() const {
  return pages().has(weaponId) ? weapons().GetEquipAttribute(weaponId) : nullptr;
}
int DemoWeaponUI::unlockPriceId() const { return equipAttr() ? equipAttr()->m_Config->payConfigId : 0; }
void DemoWeaponUI::showPage(int weapon) {
  weaponId = weapon;
  stopStars();  // any star still in flight belongs to the previous weapon
  changeLayout();
  RefreshPage();
}
void DemoWeaponUI::RefreshPage() {
  RefreshNodels();
  bool isGift = pages().isJustOutside(weaponId);
  RefreshGift(isGift);
  setVisible(freeDiamondBtn, equipAttr() && DataController::IsIos && !isOwned(weaponId));
  if (!equipAttr()) return;
  if (auto& music = MusicManager::instance) music->PlayEquipSelect(weaponId - first);
  RefreshWeaponInfo();
  RefreshModel();
  showOnStage();
}
void DemoWeaponUI::RefreshModel() {
  auto& stage = DemoSceneManager::instance;
  bool isMaxLevel = isShowImbueInfo ? weapons().IsImbueMax(weaponId) : weapons().IsEquipMaxLevel(weaponId);
  if (stage && stage->PrevBox) stage->PrevBox->CreateWeapon(weaponId, isShowImbueInfo, isMaxLevel);
  preWeaonId = weaponId;
}
void DemoWeaponUI::showOnStage() {
  enum { Glows, Plain, Blinks };
  bool isFullyImbued = weapons().IsImbueMax(weaponId);
  int effect = isFullyImbued ? Glows : isShowImbueInfo ? Blinks : isOwned(weaponId) ? Plain : Glows;
  if (auto& stage = DemoSceneManager::instance) stage->SetChoiceWeapon(weaponId, effect);
}

void DemoWeaponUI::RefreshWeaponInfo() {
  auto& row = *equipAttr()->m_Config;
  bool has = isOwned(weaponId);
  showInfo(weaponId, row.m_EquipDescriptipn, row.targetRoleId,
           has ? qualitySprite(equipAttr()->m_EvoLevel) : row.QualityImg);
  RefreshCommonPart();
  setVisible(buyBtn, !has);
  setGrey(openImbueBtn, !has);
  if (!has) return updateBuyButton();
  isShowImbueInfo ? showImbue() : showUpgrade();
}
void DemoWeaponUI::RefreshCommonPart() {
  int stage = equipAttr()->m_EvoLevel;
  ImageUtil::SetSprite(curQuality, qualitySprite(stage));
  ImageUtil::SetSprite(nextQuality, nextQualitySprite(stage));
  for (auto& image : imbueQualities) ImageUtil::SetSprite(image, qualitySprite(stage));
  setVisible(topIcon, stage == 3);
  setVisible(evolveHint, stage < 3);
  setVisible(topAttr, false);
  setVisible(topImbueAttr, false);
  if (auto& skill = equipAttr()->m_Skill) {
    skillName->text = skill->m_Name;
    ImageUtil::SetSprite(skillIcon, skill->skillSpriteName);
  }
}
void DemoWeaponUI::updateBuyButton() {
  buyBtn->caption = DataController::GetButtonWord(false);
  buyPrice->Refresh([screen = Ref(this)] { return screen->unlockPriceId(); }, weaponId, "");
}
void DemoWeaponUI::showUpgrade() {
  int level = equipAttr()->ELevel();
  bool isMaxLevel = weapons().IsEquipMaxLevel(weaponId),
       canEvolve = !isMaxLevel && weapons().IsEquipEvolvable(weaponId), canUpgrade = !isMaxLevel && !canEvolve;
  setVisible(modelUp, !isMaxLevel);
  setVisible(topInfo, isMaxLevel);
  setVisible(evolveInfo, canEvolve);
  setVisible(evolveBtn, canEvolve);
  setVisible(upgradeInfo, canUpgrade);
  setVisible(upgradeBtn, canUpgrade);
  auto find = [screen = Ref(this)] { return screen->equipAttr(); };
  auto oneKeyPrice = priceFrom(find, &Growth::GetOneKeyEvoPrice);
  setSecondButtonVisible(upgradeBtns, oneKeyEvoBtn, oneKeyPrice() > 0);
  upgradeHearts->UpdateHearts(canUpgrade ? level % starsPerStage : starsPerStage);
  if (oneKeyPrice() > 0)
    oneKeyEvoPrice->Refresh(oneKeyPrice, weaponId, DataController::AddButtonWord(false), ChargeType::ONEKEY_UPGRADE);
  if (isMaxLevel) {
    setVisible(topAttr, std::exchange(isFirstUpToMax, false));
    topCD->text = formatSeconds(equipAttr()->GetSkillCD(level));
  } else if (canEvolve) {
    evolvePrice->Refresh(priceFrom(find, &Growth::GetEvoPriceId), weaponId, "", ChargeType::UPGRADE);
  } else {
    upgradePrice->Refresh([price = priceFrom(find, &Growth::stepPrice)] { return PayPrice::of(price()); }, "");
    curCD->text = formatSeconds(equipAttr()->GetSkillCD(level));
    nextCD->text = formatSeconds(equipAttr()->GetSkillCD(level + 1));
  }
}
void DemoWeaponUI::showImbue() {
  bool isMaxLevel = weapons().IsImbueMax(weaponId);
  setVisible(modelImbue, !isMaxLevel);
  setVisible(imbueUpInfo, !isMaxLevel);
  setVisible(imbueTopInfo, isMaxLevel);
  setSecondButtonVisible(imbueBtn->get<Box>(), oneKeyImbueBtn, !isMaxLevel);
  setVisible(imbuePrice, !isMaxLevel);
  imbueHearts->UpdateHearts(isMaxLevel ? starsPerStage : weapons().GetImbueLevel(weaponId) % starsPerStage);
  setUpgradeCaption(imbueBtn, isMaxLevel, "附 魔");
  std::string damage = std::to_string(weapons().GetCurBuffDamage(weaponId));
  if (isMaxLevel) {
    setVisible(topImbueAttr, std::exchange(isFirstImbueMax, false));
    topDamage->text = damage;
    return;
  }
  curDamage->text = damage;
  nextDamage->text = std::to_string(weapons().GetNextBuffDamage(weaponId));
  imbuePrice->Refresh([weapon = weaponId] { return weapons().GetImbueUpPrice(weapon); }, 0, "", ChargeType::NONE);
  oneKeyImbuePrice->Refresh([weapon = weaponId] { return weapons().GetOneKeyImbuePrice(weapon); }, 0,
                            DataController::AddButtonWord(false), ChargeType::NONE);
}

// ---- Sliding parts -------------------------------------------------------------------------------
void DemoWeaponUI::moveAttrPart(attrType part, bool isShow, bool useAni) {
  if (useAni) AccidentalTaps::noteChange();  // buttons pass the places where the player expects others
  switch (part) {
    case attrType::buy: return slide(buyAni, !isShow, useAni);
    case attrType::skill: return slide(skillAni, !isShow, useAni);
    case attrType::upgrade:
      for (auto& ani : upgradeAnis) slide(ani, isShow, useAni);
      return;
    case attrType::imbue:
      for (auto& ani : imbueAnis) slide(ani, isShow, useAni);
  }
}
void DemoWeaponUI::changeLayout() {
  bool has = isOwned(weaponId), had = pages().has(preWeaonId) && isOwned(preWeaonId);
  bool wasImbueShown = std::exchange(isShowImbueInfo, false);
  if (wasImbueShown) {
    moveAttrPart(attrType::imbue, false, true);
    moveAttrPart(attrType::skill, true, true);
  }
  if (has != had) moveAttrPart(attrType::buy, !has, true);
  if (has != (had && !wasImbueShown)) moveAttrPart(attrType::upgrade, has, true);
}
void DemoWeaponUI::OnOpenImbueUI() {
  if (isShowImbueInfo || !equipAttr()) return;
  log("打开附魔界面按钮");
  if (!isOwned(weaponId)) return refuse("尚未拥有" + ItemManager::instance->GetItem(weaponId)->name, showSingleTip);
  isShowImbueInfo = true;
  moveAttrPart(attrType::skill, false, true);
  moveAttrPart(attrType::upgrade, false, true);
  moveAttrPart(attrType::imbue, true, true);
  RefreshPage();
}
void DemoWeaponUI::closeImbueView() {
  isShowImbueInfo = false;
  moveAttrPart(attrType::skill, true, true);
  moveAttrPart(attrType::upgrade, true, true);
  moveAttrPart(attrType::imbue, false, true);
  RefreshPage();
}

// ---- Buying and upgrading. Results arrive as events, also for purchases in other screens ---------
void DemoWeaponUI::OnBuyClick() {
  playClickSound();
  if (!equipAttr()) return;
  log("购买按钮", "武器ID" + std::to_string(weaponId));
  PayTools::BuyItem(weaponId, unlockPriceId(), 1, PayPos::武器界面, nullptr);
}
void DemoWeaponUI::OnUpgradeClick() {
  playClickSound();
  log("升级按钮", "武器ID" + std::to_string(weaponId));
  if (isStarAni || !equipAttr() || !isOwned(weaponId)) return;
  int level = levelOf(weaponId);
  auto page = PayPos(LogPageManager::Instance()->TopPageId());
  LogSender::SaveIntentPayInfo(PayReason::Upgrade_Role, weaponId, level + 1, level, page);
  equipAttr()->OnBuyUpgradeCount();
}
void DemoWeaponUI::OnEvoEquip() {
  if (!isStarAni && equipAttr() && isOwned(weaponId)) equipAttr()->AddEvoLevel(PayPos::武器界面);
}
void DemoWeaponUI::OneKeyUpgrade(std::string pos) {
  log("一键满级按钮", "位置：" + pos + "武器ID" + std::to_string(weaponId));
  if (isStarAni || !equipAttr() || !isOwned(weaponId)) return;
  DataController::SaveUpgradeItemId(DealReason::OnKeyEvolution, weaponId);
  LogSender::SaveIntentPayInfo(PayReason::Upgrade_Role, weaponId, levelOf(weaponId),
                               equipAttr()->GetEvoTargetLevel(equipAttr()->m_EvoLevel), PayPos::武器界面);
  equipAttr()->OneKeyUpgradeEquip(PayPos::武器界面);
}
void DemoWeaponUI::OnImbueClick() {
  log("附魔按钮");
  if (isStarAni || !isShowImbueInfo) return;
  if (weapons().IsImbueMax(weaponId)) return refuse("已附魔至满级", showSingleTip);
  isOneKeyImbue = false;
  weapons().BuyImbueLevel(weaponId);
}
void DemoWeaponUI::OneKeyImbue(std::string pos) {
  log("一键附魔按钮", "位置：" + pos + "武器ID" + std::to_string(weaponId));
  if (isStarAni || !isShowImbueInfo) return;
  isOneKeyImbue = true;
  weapons().OneKeyImbue(weaponId);
}

void DemoWeaponUI::OnItemCountChange(int itemId) {
  GearScreen::OnItemCountChange(itemId);
  if (!object().isActive() || itemId != weaponId) return;
  bool has = isOwned(itemId);  // false if the server has taken the weapon back
  if (has) showTip("恭喜你获得" + ItemManager::instance->GetItem(itemId)->name);
  if (!has && isShowImbueInfo) closeImbueView();
  RefreshPage();
  if (auto& music = MusicManager::instance; music && has) music->PlayBuyWeapon(weaponId);
  moveAttrPart(attrType::buy, !has, true);
  moveAttrPart(attrType::upgrade, has, true);
}
// Updates the page if the upgrade was a gift. If it was bought, OnEquipUpCountChange cancels this update and shows the
// new level instead.
void DemoWeaponUI::OnItemUpgrade(int itemId) {
  if (itemId == weaponId && object().isActive()) callLater("showRaised", 0);
}
void DemoWeaponUI::showRaised() {
  if (equipAttr() && !isStarAni) RefreshWeaponInfo();
}
void DemoWeaponUI::OnEquipUpCountChange(Ref<Object>, const GameEvent& event) {
  int weapon = static_cast<const EquipUpgradeEvent&>(event).equipId;
  if (!object().isActive() || weapon != weaponId || !equipAttr()) return;
  cancelCalls("showRaised");
  isFirstUpToMax = weapons().IsEquipMaxLevel(weapon);
  if (!isOnTop(*this)) return RefreshWeaponInfo();
  if (auto& music = MusicManager::instance) music->PlayWeaponUpgrade(weapon);
  showTip("升级成功");
  playStarFlight(upgradeFlight, equipAttr()->ELevel());
}
void DemoWeaponUI::OnEquipImbueUp(Ref<Object>, const GameEvent& event) {
  int weapon = static_cast<const EquipImbueUpEvent&>(event).equipId;
  if (!object().isActive() || weapon != weaponId || !equipAttr()) return;
  isFirstImbueMax = weapons().IsImbueMax(weapon);
  showTip("附魔成功");
  if (std::exchange(isOneKeyImbue, false)) return RefreshPage();
  playStarFlight(imbueFlight, weapons().GetImbueLevel(weapon));
}
void DemoWeaponUI::playStarFlight(const Ref<StarFlight>& flight, int level) {
  if (isStarAni) return;
  isStarAni = flight->Play(level);
  if (!isStarAni) RefreshPage();
}
void DemoWeaponUI::stopStars() {
  isStarAni = false;
  upgradeFlight->Stop();
  imbueFlight->Stop();
}
void DemoWeaponUI::OnStarMoveEnd() {
  isStarAni = false;
  RefreshPage();
}

// ---- Opening other screens -----------------------------------------------------------------------
void DemoWeaponUI::OnClickSkill() {
  log("技能按钮");
  PreviewPanel::Show(weaponId, PreviewType::预览武器, 500, enterFrom, closeCallback);
}
void DemoWeaponUI::UnlockArmorResult(bool isUnlocked) {
  if (isUnlocked || !instance || !instance->object().isActive()) return;
  HidePanel();
  instance->enterFrom = OpenUIFrom::UISelectRole;
  instance->goBack(isOwned(instance->roleId) ? instance->roleId : 100);
}
void DemoWeaponUI::StartGame() {
  playClickSound();
  roleId = weaponId - 750;  // the weapon's hero
  int missing = !isOwned(weaponId) ? weaponId : !isOwned(roleId) ? roleId : 0;
  if (missing) return UnLockItemUI::Show(missing, UnlockArmorResult, PayPos::武器界面);
  HidePanel();
  GameDataManager::setVal(G_DataType::Role_Id, roleId);
  GameLevelsPanel::Show();
}
void DemoWeaponUI::OnClose() {
  if (!object().isActive()) return;
  playClickSound();
  if (isShowImbueInfo) return closeImbueView();
  HidePanel();
  if (auto place = gift().place) UI_TransformExtension::DeleteAllChild(place);
  goBack(pages().has(weaponId) ? weaponId - 750 : 100);
}
void DemoWeaponUI::OnRole() {
  playClickSound();
  HidePanel();
}
void DemoWeaponUI::OnEquipClick() {
  playClickSound();
  refuse("装备正在制造中，后期开启。");
}
void DemoWeaponUI::ShowPropGifPanel() {
  playClickSound();
  showPanel(PanelNames::WeaponGiftPanel, 500);
}
void DemoWeaponUI::ShowRoleGiftPanel() { playClickSound(); }
void DemoWeaponUI::ShowArmorGiftPanel() {
  playClickSound();
  showPanel(PanelNames::ArmorGiftPanel, 500);
}

GearScreen::Gift DemoWeaponUI::gift() const {
  auto& stage = DemoSceneManager::instance;
  return {.itemId = 1016,
          .pos = PayPos::武器界面,
          .tip = "恭喜你获得武器大礼包",
          .place = stage ? stage->weaponPos : nullptr,
          .reopen = [] { Show(first, OpenUIFrom::UISelectRole, 0, nullptr); }};
}

}  // namespace game
