#include "game/screens/run/GameResultUI.h"

#include "engine/interface/Button.h"
#include "engine/interface/Grid.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/motion/Tween.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/VelkarLog.h"
#include "game/common/text/LanguageManager.h"
#include "game/progression/levels/ModelLevelInterface.h"
#include "game/progression/levels/ModelLevelManager.h"
#include "game/progression/vip/VipManager.h"
#include "game/run/level/ActivityManager.h"
#include "game/run/level/LevelModelManager.h"
#include "game/screens/common/Screens.h"
#include "game/screens/levels/ChallengeRewardPanel.h"
#include "game/screens/offers/VipShowPanel.h"
#include "game/screens/run/HeroOnStage.h"
#include "game/screens/run/RunWidgets.h"
#include "game/screens/shop/CommonPushPanel.h"
#include "game/screens/showroom/DemoSceneManager.h"
#include "game/services/adverts/QBZSDKAssist.h"
#include "game/services/logs/LogSender.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/bridge/loading/LoadGameSceneUI.h"
#include "game/ui/bridge/loading/UIDemo1SceneMgr.h"
#include "game/ui/framework/AccidentalTaps.h"
#include "game/ui/framework/MusicManager.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIExtension.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/motion/SimpleTweenAni.h"

namespace game {

REGISTER(GameResultUI)

static constexpr const char* page = "游戏结算界面";

// ---- Collecting the result -------------------------------------------------------------------------
void GameResultUI::Show(int point) {
  bool isShown = instance && instance->object().isActive();
  if (isShown || !UIManager::instance) return;
  UIManager::instance->ShowPanel(PanelNames::GameResultPanel());
  if (!instance) return;
  instance->finalPoint = point;
  instance->AddCoin();
  instance->processResult();
  instance->RefreshPage();
  instance->CheckIosHandle();
  if (DataController::IsIos) return;
  // If a phone call interrupts the hero's celebration, this panel is opened while the game is in the background. The
  // advert then waits until the player returns, because no frames run before then.
  world.afterFrame([] { QBZSDKAssist::AndroidPlayVideo(4, 0, 0, nullptr); });
}
void GameResultUI::AddCoin() {
  runCoins_ = KVUIInterface::instance->GetPlayerSingleRoundCurrencyWithAdd();
  VelkarLog::Log("coin is" + std::to_string(runCoins_));
  KVUIInterface::instance->PayRunCoins(runCoins_);
}
void GameResultUI::CheckIosHandle() {
  if (DataController::IsIos && std::exchange(DataController::Is_ShowCommentView, false))
    DataController::ShowCommentView();
}
void GameResultUI::processResult() {
  auto levels = ModelLevelManager::instance();
  overMessage = {};
  isGetVipReward = isVipRewardGiven_ = false;
  auto run = LevelModelManager::Instance();
  if (run && run->storedVictory)
    overMessage = *run->storedVictory;
  else if (levels && levels->getModelLevelMessage())
    overMessage = levels->gameOverAndGetReward(finalPoint);
  else  // the run wasn't a level of the campaign
    overMessage.starNumber = finalPoint < 0 ? 0 : 3;
  if (auto race = ActivityManager::race()) {
    overMessage.target = race->goal();
    overMessage.iconSprite = ActivityManager::goalIcon;
  }
  giveVipReward();
  GameDataManager::setVal(G_DataType::Game_Star, overMessage.starNumber);
  KVUIInterface::instance->SendGameOverLog(isVictory());
}

// ---- The panel -----------------------------------------------------------------------------------
void GameResultUI::RefreshPage() {
  showHeroOrOffer();
  updateVipButtons();
  for (auto& star : stars) {
    star->object().setActive(false);
    // Opening the panel has started the animation, which would play the star's sound too early.
    if (auto fall = star->get<SimpleTweenAni>()) fall->StopAni();
  }
  showRewards();
  stopRoutines();
  startRoutine(ShowStarAni());
  sucessObj->setActive(isVictory());
  failObj->setActive(!isVictory());
  RenWuDaChen->sprite = isVictory() ? "js_dachen" : "js_weidachen";
  bool canContinue = isVictory() && overMessage.Full_Message &&
                     GameDataManager::getVali(G_DataType::Game_Level) < ModelLevelManager::instance()->getLevelNumber();
  restartText->text = LanguageManager::GetString(canContinue ? "下一关" : "再玩一局");
  TaskDescription->text = breakAfterComma(describeGoal());
  TargetIcon->sprite = overMessage.iconSprite;
}
void GameResultUI::updateVipButtons() {
  setVisible(vipGift, isVip());
  setVisible(vipOffer, !isVip());
  if (vipOffer) setVisible(vipOffer->parent(), bool(overMessage.Full_Message));
  setGrey(vipGift, !isVictory());
  if (vipGift) vipGift->isInteractable = !isGetVipReward;
}
void GameResultUI::showHeroOrOffer() {
  int position = isVictory() ? 1 : 2;
  auto& offers = ModelLevelUIController::ModelLevelImpl;
  bool hasOffer = pushPanel && offers && DataController::IsShowPushInResult() &&
                  offers->GetPushMessage(ModelLevelManager::instance()->curLevelID, position);
  setVisible(objPreView, hasOffer);
  setVisible(pushPanel, hasOffer);
  setVisible(RolePos->parent(), !hasOffer);
  if (!hasOffer) return putHeroOnStage(RolePos, Pose::Selected);
  UI_TransformExtension::DeleteAllChild(RolePos);
  UIDemo1SceneMgr::show(true);
  // Hide the rest of the showroom, so that only the offer appears in front of the run.
  if (auto& stage = DemoSceneManager::instance) stage->HideScCamera();
  pushPanel->Init(position);
}
// Returns the goal with the count that the player has reached: "收集130个金币" ("collect 130 coins").
std::string GameResultUI::describeGoal() const {
  int reached = finalPoint < 0 ? LevelModelManager::reached() : finalPoint;
  std::string count = std::to_string(reached) + LanguageManager::GetString("个");
  return ModelLevelMessage::insertCount(overMessage.target, 'x', count);
}
Routine GameResultUI::ShowStarAni() {
  for (int i = 0; i < std::min(overMessage.starNumber, int(stars.size())); ++i) {
    co_await realSeconds(0.7);
    starIndex = i;
    stars[size_t(i)]->object().setActive(true);
    AddCoin();  // updates the total, because the hero may still be collecting coins behind this panel
    showRewards();
  }
}
void GameResultUI::showRewards() {  // shows the coins and rewards, including those for the stars shown so far
  auto& items = *ItemManager::instance;
  ItemList gains{items.CloneItem(ItemID::Coin, runCoins_)};
  auto add = [&](const ItemList& more) {
    for (auto& item : more) {
      auto same = std::ranges::find(gains, item->itemId, &Item::itemId);
      if (same == gains.end())
        gains.push_back(item);
      else
        *same = items.CloneItem(item->itemId, (*same)->Count() + item->Count());
    }
  };
  add(overMessage.rewardItems);
  auto& starRewards = overMessage.Star_Reward;  // each star is rewarded only the first time it is earned
  for (size_t star = size_t(overMessage.bestStarNum); star < std::min(stars.size(), starRewards.size()); ++star)
    if (stars[star]->object().isSelfActive()) add(starRewards[star]);
  if (isGetVipReward) add(overMessage.VIP_Reward);
  coins->text = std::to_string(gains.front()->Count());
  gains.erase(gains.begin());
  ChItemPref::fill(things, thing, gains, true);
  constexpr int usual = 5;
  auto row = things->get<Grid>();
  // Always use a single row, and scale it down if there are more rewards than usual.
  row->columns = std::max(usual, int(gains.size()));
  things->setLocalScale(Vec3::one * (float(usual) / float(row->columns)));
}
void GameResultUI::ShakePanel() {
  if (MusicManager::instance) MusicManager::instance->PlayStarReward(starIndex);
  Ref<SceneObject> panel = &object();
  for (auto& running : Tweening::of(panel)) running->complete();  // puts the panel back in place
  // Don't shake it along the z axis, because the run's buttons are right behind the panel.
  tween::shake(panel, 0.4f, Vec3{3, 3, 0}, 10)->setUnscaled();
}
void GameResultUI::onInventoryChange(int itemId) {
  if (itemId == int(ItemID::VIP)) updateVipButtons();
}

// ---- Buttons -------------------------------------------------------------------------------------
bool GameResultUI::isVip() { return VipManager::instance && VipManager::instance->getVipLevel() > 0; }
void GameResultUI::giveVipReward() {  // called again later, in case the player has become a VIP in the meantime
  if (isVictory() && isVip() && !std::exchange(isVipRewardGiven_, true))
    ModelLevelManager::instance()->getRewardByItems(overMessage.VIP_Reward);
}
void GameResultUI::ShowVip() {
  playClickSound();
  if (!isVip()) {
    LogSender::Press(page, "显示vip界面按钮");
    return VipShowPanel::Show(page);
  }
  if (!isVictory()) return refuse("胜利后即可领取额外奖励！");
  if (!std::exchange(isGetVipReward, true)) LogSender::Press(page, "领取vip奖励按钮");
  giveVipReward();
  updateVipButtons();
  showRewards();
}
void GameResultUI::OnClose() {
  if (AccidentalTaps::reject()) return;  // the player may still have been steering the hero
  giveVipReward();
  OnMenu();
}
void GameResultUI::OnMenu() {
  if (!object().isActive()) return;  // this screen has already been closed
  AddCoin();
  playClickSound();
  if (auto levels = ModelLevelManager::instance(); levels && isVictory() && overMessage.Full_Message)
    levels->enterNextLevel();
  LoadGameSceneUI::Show(false, 1);
}

}  // namespace game
