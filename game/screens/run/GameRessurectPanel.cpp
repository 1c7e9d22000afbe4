#include "game/screens/run/GameRessurectPanel.h"

#include "engine/interface/Label.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/text/LanguageManager.h"
#include "game/common/utility/NewDay.h"
#include "game/progression/heroes/RoleManager.h"
#include "game/progression/levels/ModelLevelInterface.h"
#include "game/progression/levels/ModelLevelManager.h"
#include "game/progression/purchase/PayTools.h"
#include "game/progression/purchase/PriceItem.h"
#include "game/progression/vip/VipManager.h"
#include "game/run/level/RunKeeper.h"
#include "game/screens/common/Screens.h"
#include "game/screens/heroes/RoleUpgradePanel.h"
#include "game/screens/offers/AdvertGifts.h"
#include "game/screens/offers/VipShowPanel.h"
#include "game/screens/run/ChallengeResultPanel.h"
#include "game/screens/run/GameResultUI.h"
#include "game/screens/run/HeroOnStage.h"
#include "game/services/adverts/QBZSDKAssist.h"
#include "game/services/logs/LogSender.h"
#include "game/ui/bridge/CommonDefine.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"

namespace game {

REGISTER(GameRessurectPanel)

static bool hasVipRevive() { return VipManager::instance && VipManager::instance->CanVipResurrectToday(); }
static bool isFree() { return KVUIInterface::IsResurrectFree() || hasVipRevive() || isOwned(int(ItemID::Resurrect)); }
static void show(const Ref<SceneObject>& part, bool isShown) {
  if (part) part->setActive(isShown);
}
static void press(const char* button) {
  playClickSound();
  LogSender::Press("复活界面", button);
}

// ---- The panel -----------------------------------------------------------------------------------
void GameRessurectPanel::onEnable() {
  enum { VideoAd, Revive = 2 };
  defaultButtonIndex = isFree() ? Revive : VideoAd;  // pressing confirm by accident mustn't buy anything
  IptvPanel::onEnable();
  shownAt_ = Input::now();
  if (!DataController::IsIos) {
    QBZSDKAssist::AndroidPlayVideo(7, 0, 0, nullptr);
    show(vipBuyBtn, !DataController::OperatorParamBool(false));
  }
  putHeroOnStage(rolePos, Pose::Hurt);
  onNewDay(this, &GameRessurectPanel::refresh);
  pointAtUpgradeButton();
  show(AndroidFreereliveBtn, false);
  startRoutine(WaitShowFree());
}
void GameRessurectPanel::onFrame() {  // closes the panel if the hero was revived in another way or the run has ended
  bool shouldClose = KVUIInterface::instance->IsGameRunState() || RunKeeper::hasEnded();
  if (shouldClose) UIManager::instance->HidePanel(PanelNames::GameResurrectPanel());
}
void GameRessurectPanel::refresh() {
  currency->object().setActive(!isFree());
  auto price = [] { return ItemManager::instance->GetItem(ItemID::Resurrect)->price; };
  if (!isFree()) currency->Refresh(price, int(ItemID::Resurrect), DataController::AddButtonWord(false));
  btnText->text = LanguageManager::GetString(isFree() ? "免费复活" : "复活");
  show(vipRessurect, false);
}
bool GameRessurectPanel::rejectsArrowKey() const {
  constexpr double surprise = 1.5;
  return Input::now() - shownAt_ < surprise && AccidentalTaps::reject();
}
Routine GameRessurectPanel::WaitShowFree() {
  co_await realSeconds(0.25);
  // Wait a little longer if the revival isn't free, so that presses from the fight don't pay for it. On a TV, they could
  // also give up the run, because the close button is selected until the button for the video advert appears.
  if (!isFree()) AccidentalTaps::noteChange();
  co_await realSeconds(0.25);
  show(AndroidFreereliveBtn, !DataController::IsIos && QBZSDKAssist::isAdsOpen(-1));
}
void GameRessurectPanel::onInventoryChange(int itemId) {
  if (itemId == int(ItemID::VIP) || itemId == int(ItemID::Resurrect)) refresh();  // reviving may be free now
}

// ---- Help for new players --------------------------------------------------------------------------
static void bringToFront(SceneObject& o) { o.setSiblingIndex(o.parent()->childCount() - 1); }

void GameRessurectPanel::pointAtUpgradeButton() {
  show(BlackMask, false);
  show(fingerObj, false);
  bool hasParts = BlackMask && fingerObj && UpLevelBtn && UpLevelBtn->isSelfActive();
  auto& levels = ModelLevelUIController::ModelLevelImpl;
  if (!hasParts || !levels || !levels->shouldShowHelp()) return;
  show(BlackMask, true);
  bringToFront(*BlackMask);
  pointFingerAt(*UpLevelBtn, {94, -36, 0});
}
void GameRessurectPanel::pointFingerAt(SceneObject& button, Vec3 beside) {
  bringToFront(button);
  fingerObj->setActive(true);
  fingerObj->setParent(&button);
  fingerObj->setLocalPosition(beside);
}
void GameRessurectPanel::ResetMaskAndFinger() {
  if (!BlackMask || !BlackMask->isSelfActive()) return;
  show(BlackMask, false);
  pointFingerAt(*FuHuoBtn, {110, -36, 0});
  auto levels = ModelLevelManager::instance();
  show(fingerObj, currency->object().isSelfActive() && levels && levels->curLevelID > 3);
}

// ---- Buttons ---------------------------------------------------------------------------------------
void GameRessurectPanel::OnResurrection() {
  if (!object().isActive() || (!isFree() && AccidentalTaps::reject())) return;
  press("人物复活按钮");
  if (DataController::IsIPTV && BlackMask && BlackMask->isSelfActive()) return;
  if (KVUIInterface::IsResurrectFree() || !hasVipRevive()) return KVUIInterface::instance->PayResurrect();
  VipManager::instance->UseFreeResurrect();
  KVUIInterface::instance->PlayerResurrection();
}
void GameRessurectPanel::AndroidRessuect() {
  QBZSDKAssist::AndroidPlayVideo(-1, 0, 0, [](bool isSeen) {
    if (isSeen) reviveAfterAdvert();
  });
}
void GameRessurectPanel::reviveAfterAdvert() {
  LogSender::Press("复活界面", "播放广告免费复活");
  if (instance && instance->object().isActive()) return KVUIInterface::instance->PlayerResurrection();
  PayTools::AddItems({ItemManager::instance->CloneItem(ItemID::Resurrect, 1)});
}
void GameRessurectPanel::OnResurrectionByPlayAdVideo() {
  if (object().isActive()) reviveAfterAdvert();
}
void GameRessurectPanel::OnUpgradeRole() {
  bool canUpgrade = RoleManager::instance().IsCruRoleMaxLevel();
  canUpgrade ? press("人物升级按钮") : playClickSound();
  RoleUpgradePanel::Show(GameDataManager::getCurrentRoleId());
}
void GameRessurectPanel::OnVipResClick() {
  playClickSound();
  VipShowPanel::Show("");
}
void GameRessurectPanel::OnClose() {
  if (AccidentalTaps::reject()) return;  // the pause button is in the same place as the button that calls this function
  playClickSound();
  constexpr int maxPerDay = 5, maxPerRun = 1;
  bool isGiftLeft = CommonDefine::CurrentResurrectionGiftCount <= maxPerDay &&
                    CommonDefine::FreeResurrectionGiftInaGameCount <= maxPerRun;
  DataController::IsIos&& isGiftLeft ? ResurrenctionGiftPanel::Show() : ClosePanelLogic();
}
void GameRessurectPanel::ClosePanelLogic() {
  if (!object().isActive()) return;
  UIManager::instance->HidePanel(PanelNames::GameResurrectPanel());
  if (KVUIInterface::instance->CurLevelType == LevelType::ChallengLv)
    ChallengeResultPanel::Show(false, 0);
  else
    GameResultUI::Show(-1);
}

}  // namespace game
