#include "game/screens/heroes/RolesPanel.h"

#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/motion/Animator.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/VelkarLog.h"
#include "game/progression/equipment/DeviceManager.h"
#include "game/progression/equipment/EquipManagerV2.h"
#include "game/progression/equipment/WingsManager.h"
#include "game/progression/heroes/RoleManager.h"
#include "game/progression/pets/PetManager.h"
#include "game/progression/purchase/PayTools.h"
#include "game/progression/purchase/PriceItem.h"
#include "game/screens/gear/CharacterWidgets.h"
#include "game/screens/gear/GearScreen.h"
#include "game/screens/heroes/HeroLevels.h"
#include "game/screens/shop/PushOneKeyPanel.h"
#include "game/screens/showroom/DemoSceneManager.h"
#include "game/screens/showroom/UIAnimatorControl.h"
#include "game/services/adverts/QBZSDKAssist.h"
#include "game/services/centre/ServerData.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/framework/AccidentalTaps.h"
#include "game/ui/framework/ImageUtil.h"
#include "game/ui/framework/MusicManager.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/motion/SimpleTweenAni.h"
#include "game/ui/framework/widgets/UIInputManager.h"

namespace game {

REGISTER(RolesPanel)

constexpr int firstHeroId = 100;
static void logPress(const std::string& button, const std::string& detail = "") {
  LogSender::Press("选人界面", button, detail);
}

// ---- Opening -------------------------------------------------------------------------------------
static void logLoadedPanels() {
  VelkarLog::Error("场景中没有RolesPanel脚本！");
  VelkarLog::Error("RolesPanel.instance为空");
  auto panels = UIManager::instance->GetPanelNames();
  VelkarLog::Error("已加载界面数量：" + std::to_string(panels.size()));
  for (auto& panel : panels) VelkarLog::Error("已加载界面： " + panel);
}
void RolesPanel::Show(int roleId, bool) {
  if (!showPanel(PanelNames::DemoRolesPanel(), 0)) return VelkarLog::Error("UIManager.instance为空");
  if (!UIManager::instance->get<UIInputManager>()) VelkarLog::Error("UIInputManager为空");
  if (!instance) return logLoadedPanels();
  instance->initPage(roleId);
  QBZSDKAssist::AndroidPlayVideo(3, 0, 0, nullptr);
}
void RolesPanel::onCreate() {
  BrowseScreen::onCreate();
  instance = this;
  GameEventDispatcher::addListener(RoleOnStageEvent::Tag, {this, &RolesPanel::onRoleOnStage});
  GameEventDispatcher::addListener(BottomAnimationEndEvent::Tag, {this, &RolesPanel::PlayBottBtnInitAni});
}
void RolesPanel::onEnable() {
  BrowseScreen::onEnable();
  showOffers();
}
void RolesPanel::initPage(int role) {
  isShowUpgrade = false;
  roleId = role;
  setVisible(UpgradeEffect, false);
  stopUpgrade = true;
  cancelCalls("allowUpgrade");
  callLater("allowUpgrade", entranceDuration);
  RefreshPage();
  CheckIsShowDailyAward();
  RefreshCurrency();
  showModel();
  hideUpgradeInfo();
  stopRoutine("restartParticles");
  showPetIcon();
}

// ---- Browsing ------------------------------------------------------------------------------------
RolesPanel::Pages RolesPanel::pages() const { return {firstHeroId, RoleManager::instance().GetRoleCount()}; }
void RolesPanel::browse(bool isNext) {
  logPress(isNext ? "选人右按钮" : "选人左按钮");
  auto& stage = DemoSceneManager::instance;
  if (stage && !isClick) stage->SetIsNextModel(isNext);
  isNext ? BrowseScreen::OnNextClick() : BrowseScreen::OnPreClick();
}
void RolesPanel::showPage(int role) {
  roleId = role;
  showModel();
  RefreshPage();
  if (isShowUpgrade) PayTools::notePriceShown(roleId);
}
void RolesPanel::showModel() {
  blockPageChanges();
  auto& stage = DemoSceneManager::instance;
  if (!stage) return;
  stage->ShowScCamera();
  stage->SetChoiceRole(roleId, false);
}

// ---- The hero's details --------------------------------------------------------------------------
void RolesPanel::RefreshPage() {
  bool canUpgrade = isOwned(roleId) && HeroLevels{roleId}.canUpgrade();
  if (isShowUpgrade && !canUpgrade) ShowRoleInfo();  // brings back the start button
  RefreshGiftBtn();
  setVisible(RolesGift, false);
  for (auto& part : {RolesInfo, UpObj, CenterPart, BottomPart}) setVisible(part, true);
  if (MusicManager::instance) MusicManager::instance->PlayerRoleSound(roleId);
  auto hero = ItemManager::instance->GetItem(roleId);
  auto row = RoleManager::instance().getRoleAttr(roleId);
  if (!row) return;
  NameLbl->text = hero->name;
  DesLbl->text = hero->description;
  ImageUtil::SetSprite(RoleQualityIcon, row->QualityImg);
  showLevel();
  showPrices();
  RefreshNodels();
  ImageUtil::SetSprite(DeviceImg, ItemManager::instance->GetItem(DeviceManager::GetDeviceIdByRole(roleId))->spriteName);
  ImageUtil::SetSprite(WeaponImg, ItemManager::instance->GetItem(EquipManagerV2::GetEquipidByRole(roleId))->spriteName);
}
void RolesPanel::showLevel() {
  HeroLevels hero{roleId};
  int level = hero.level();
  for (auto& pips : {CurHp, CurDamage, Lifes, Hurts}) pips->UpdateHearts(level);
  for (auto& pips : {NextHp, NextDamage}) pips->UpdateHearts(std::min(level + 1, hero.maxLevel));
  UpBtnLbl->text = translate(hero.canUpgrade() ? "升 级" : "已满级");
  setGrey(UpBtnLbl, !hero.canUpgrade());
  setVisible(NormalPart, hero.canUpgrade() && isOwned(roleId));  // only owned heroes can be upgraded
  setVisible(MaxLevelPart, !hero.canUpgrade());
}
void RolesPanel::showPrices() {
  HeroLevels hero{roleId};
  bool hasHero = isOwned(roleId);
  setVisible(BuyBtn, !hasHero);
  setVisible(BuyPrice, !hasHero);
  setVisible(UpBtn, hasHero);
  setVisible(UpPrice, isShowUpgrade);
  if (hero.canUpgrade())
    OneKeyUpPrice->Refresh([hero] { return hero.maxLevelPriceId(); }, roleId, DataController::AddButtonWord(false),
                           ChargeType::ONEKEY_UPGRADE);
  if (isShowUpgrade) UpPrice->Refresh([hero] { return hero.nextLevelPrice(); }, "");
  if (hasHero) return;
  BuyPrice->Refresh([hero] { return hero.unlockPriceId(); }, roleId, "");
  textBuyBtn->text = DataController::GetButtonWord(false);
}

// ---- Upgrade details -----------------------------------------------------------------------------
// Stops all the object's tweens and returns the one at index `which`.
static Ref<SimpleTweenAni> stopTweensAndGet(const SceneObject& part, size_t which) {
  auto tweens = part.getAll<SimpleTweenAni>();
  for (auto& other : tweens) other->StopAni();
  return which < tweens.size() ? tweens[which] : nullptr;
}
static void play(const SceneObject& part, size_t which) {
  if (auto ani = stopTweensAndGet(part, which)) ani->PlayForward();
}
void RolesPanel::ShowUpgradeInfo() {
  if (!HeroLevels{roleId}.canUpgrade()) return;
  if (isShowUpgrade) return OnUpgrade();
  isShowUpgrade = true;
  AccidentalTaps::noteChange();  // a second tap would pay a price that the player hasn't seen yet
  PayTools::notePriceShown(roleId);
  setVisible(UpObj, true);
  showLevel();
  showPrices();
  play(*UpObj, 0);
  play(*BottBtns, 0);
  isInfoComeOut = true;
}
void RolesPanel::ShowRoleInfo() {
  isShowUpgrade = false;
  setVisible(UpPrice, false);
  if (!std::exchange(isInfoComeOut, false)) return;
  play(*UpObj, 1);
  play(*BottBtns, 1);
}
// Hides the details of an upgrade. The start button slides in when `DemoSceneManager::BottAni` has ended.
void RolesPanel::hideUpgradeInfo() {
  slide(stopTweensAndGet(*BottBtns, 0), true, false);
  if (!isInfoComeOut) slide(stopTweensAndGet(*UpObj, 1), true, false);
  auto& stage = DemoSceneManager::instance;
  stage && stage->BottAni ? stage->BottAni->PlayForward() : PlayBottBtnInitAni(this, BottomAnimationEndEvent());
}
void RolesPanel::PlayBottBtnInitAni(Ref<Object>, const GameEvent&) {
  if (!object().isActive()) return;
  if (std::exchange(isInfoComeOut, false)) play(*UpObj, 1);
  play(*BottBtns, 1);
}
void RolesPanel::PlayUpBtnAni() { play(*NormalBtns, 0); }
void RolesPanel::ShowMidBtnDelay() {
  setVisible(MidBtns, false);
  cancelCalls("showMidButtons");
  callLater("showMidButtons", BtnsAppearDelay);
}

// ---- Buying and upgrading ------------------------------------------------------------------------
static void onBought(int role, bool isBought) {
  if (!isBought || ServerData::GetIntParam("PushOneKeyPanelFromBuyRole", 1) != 1) return;
  auto& screen = RolesPanel::instance;
  bool isScreenOpen = screen && screen->object().isActive();  // otherwise, the player may already be in a run
  if (isScreenOpen && !DataController::OperatorParamBool(false))
    PushOneKeyPanel::Show(role, priorityAbove(500));
  else
    showTip("恭喜获得" + ItemManager::instance->GetItem(role)->name);
  if (screen) screen->CheckIsShowRoleGift();
}
void RolesPanel::OnBuyRole() {
  playClickSound();
  if (stopUpgrade) return;
  if (isOwned(roleId)) return ShowUpgradeInfo();
  logPress("购买人物按钮", "角色ID" + std::to_string(roleId));
  PayTools::BuyItem(roleId, HeroLevels{roleId}.unlockPriceId(), 1, PayPos::选人界面,
                    [role = roleId](bool isBought) { onBought(role, isBought); });
}
void RolesPanel::OnUpgrade() {
  playClickSound();
  HeroLevels hero{roleId};
  int next = hero.level() + 1;
  logPress("升级人物按钮" + std::to_string(next));
  if (hero.canUpgrade()) PayTools::UpgradeItem(roleId, hero.nextLevelPriceId(), next, PayPos::选人界面, nullptr);
}
void RolesPanel::OnMaxUpgrade() {
  if (!isOwned(roleId)) return OnBuyRole();
  playClickSound();
  DataController::SaveUpgradeItemId(DealReason::OnKeyEvolution, roleId);
  logPress("购买人物一键满级按钮");
  LogSender::SaveIntentPayInfo(PayReason::Upgrade_Role, roleId, HeroLevels::maxLevel, 1, PayPos::选人界面);
  HeroLevels hero{roleId};
  if (!hero.canUpgrade()) return;
  PayTools::UpgradeMaxLevel(roleId, hero.maxLevel, hero.maxLevelPriceId(), PayPos::选人界面, nullptr);
}

// ---- Events --------------------------------------------------------------------------------------
void RolesPanel::OnItemCountChange(int itemId) {
  BrowseScreen::OnItemCountChange(itemId);
  if (!object().isActive()) return;
  auto top = UIManager::instance->GetTopPanel();
  if (top && UIManager::GetPanelPrefabName(top) == "PreviewPanel") return;
  if (itemId == roleId) return RefreshPage();
  auto item = ItemManager::instance->GetItem(itemId);
  if (item->tag == "pet") showPetIcon();  // the first pet that the player gets is selected automatically
  bool isCurrency = itemId == int(ItemID::Coin) || itemId == int(ItemID::Diamond);
  if (isCurrency || item->tag == "role" || item->tag == "pet") RefreshGiftBtn();
}
void RolesPanel::OnItemUpgrade(int itemId) {
  if (!object().isActive()) return;
  if (itemId == roleId) {
    showTip("升级成功");
    if (auto& stage = DemoSceneManager::instance) stage->ShowRoleUpgrade(roleId);
    RefreshPage();
    replay(UpgradeEffect);
    if (roleAnimCtl) roleAnimCtl->HideWeaponParticle();
  }
  if (auto& music = MusicManager::instance) {
    bool isMaxLevel = ItemManager::instance->GetItem(itemId)->Level() == HeroLevels::maxLevel;
    isMaxLevel ? music->PlayRoleMax(roleId) : music->PlayRoleUpgrade(roleId);
  }
  IsInUpgradeIdle = true;
  if (roleAnimCtl) tempPlayTime = roleAnimCtl->LoopSelectInterval;
}
void RolesPanel::onRoleOnStage(Ref<Object>, const GameEvent& event) {
  roleAnimCtl = static_cast<const RoleOnStageEvent&>(event).role;
  if (roleAnimCtl) tempPlayTime = roleAnimCtl->LoopSelectInterval;
  IsInUpgradeIdle = false;
}

// ---- Repeating the selection animation -----------------------------------------------------------
void RolesPanel::onFrame() {
  if (IsInUpgradeIdle || !roleAnimCtl || (tempPlayTime -= Time::delta) > 0) return;
  tempPlayTime = roleAnimCtl->LoopSelectInterval;
  replaySelectionAnimation();
}
void RolesPanel::replaySelectionAnimation() {
  int hero = roleId - firstHeroId;
  bool hasWeapon = isOwned(EquipManagerV2::GetEquipidByRole(roleId));
  if (!hasWeapon && isOwned(WingsManager::GetWingsIdByRole(roleId))) {
    VelkarLog::Error("翅膀: " + std::to_string(hero));
    return roleAnimCtl->PlayWingSelect(hero, true, true);
  }
  roleAnimCtl->PlaySelectNow(hero);
  stopRoutine("restartParticles");
  startRoutine(restartParticles(roleAnimCtl, hasWeapon));
}
Routine RolesPanel::restartParticles(Ref<UIAnimatorControl> role, bool isWeapons) {
  auto hasBegun = [role] { return !role || !role->animator || role->animator->current().hasTag("Select"); };
  co_await until(hasBegun);
  co_await seconds(0.2);
  if (!role) co_return;
  isWeapons ? role->HideWeaponParticle() : role->HideRoleParticle();
  isWeapons ? role->ShowWeaponParticle() : role->ShowRoleParticle();
}

// ---- Pet button ----------------------------------------------------------------------------------
static void showPet(const Ref<Image>& picture, int number) {
  ImageUtil::SetSprite(picture, "PET" + std::to_string(number));
}
void RolesPanel::showPetIcon() {
  stopRoutine("cyclePetIcons");
  startRoutine(cyclePetIcons());
}
Routine RolesPanel::cyclePetIcons() {
  PetImg->object().setLocalScale(Vec3::one);  // the screen may have been closed in the middle of an animation
  auto pets = PetManager::SharedPetManager();
  int chosen = pets ? pets->GetSelectedPetId() : -1;
  if (chosen > 0) {
    showPet(PetImg, chosen - 30);
    co_return;
  }
  for (;;) {
    co_await realSeconds(PetIconTime);
    play(PetImg->object(), 0);
  }
}
void RolesPanel::ChangePetIcon() {
  showPet(PetImg, iconIds.at(size_t(tIndex)));
  tIndex = (tIndex + 1) % 5;
  play(PetImg->object(), 1);
}

}  // namespace game
