// The part of GameRunUI that shows the level's goal.
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/interface/Slider.h"
#include "engine/motion/Tween.h"
#include "game/common/text/LanguageManager.h"
#include "game/progression/levels/ModelLevelManager.h"
#include "game/run/level/ActivityManager.h"
#include "game/run/level/GameControl.h"
#include "game/run/level/LevelModelManager.h"
#include "game/screens/run/GameRunUI.h"
#include "game/screens/run/RunWidgets.h"
#include "game/ui/bridge/BossReports.h"
#include "game/ui/framework/motion/SimpleTweenAni.h"

namespace game {

void GameRunUI::initGoal() {
  ResetTargetAnim();
  TaskTarget->setActive(false);
  TargetProgress->setActive(false);
  TargetProgressSlider->value = targetSliderValue = 0;
  nowStar = 0;
  for (auto& star : stars) star->sprite = darkStarSprite_;
  auto levels = ModelLevelManager::instance();
  auto run = GameControl::Instance();
  bool isCampaign = (!run || run->isLevelMode) && levels && levels->getModelLevelMessage();
  message = isCampaign ? levels->getModelLevelGameMessage(false) : nullptr;
  race_ = ActivityManager::race();
  if (race_) {
    message = std::make_shared<ModelLevelGameMessage>();
    message->iconSpriteName = ActivityManager::goalIcon;
    message->targetDescriptions = {race_->goal()};
    int score = race_->scoreToBeat();
    message->starConditions = {score / 3, score * 2 / 3, score};
  }
}

// ---- The announcement ----------------------------------------------------------------------------
static std::string describeGoal(const ModelLevelGameMessage& goal) {
  if (goal.targetDescriptions.empty()) return "";
  std::string forAllStars = std::to_string(goal.starConditions.back()) + LanguageManager::GetString("个");
  return ModelLevelMessage::insertCount(goal.targetDescriptions[0], 'x', forAllStars);
}
void GameRunUI::showLevelTargetAni() {
  // If the widgets are still hidden, `InitPage` announces the goal later.
  if (!message || !mainContent->isSelfActive()) return;
  TaskTarget->setActive(true);
  CenterPart->setActive(true);
  TargetIcon->sprite = message->iconSpriteName;
  TaskDescription->text = breakAfterComma(describeGoal(*message));
  for (auto& part : {RightTween, LeftTween, DownTween, UpTween, CenterTween, CenterBgTween, TargetIconTween})
    part->PlayForward();
  cancelCalls("ShowTargetProgress");
  if (hasProgressBar()) callLater("ShowTargetProgress", targetProgressWaitTimeShow);
  refreshSkillBtns();
}

void GameRunUI::PlayTargetAnim2() {
  cancelCalls("FoldSides");
  callLater("FoldSides", targetShowTime);
}
void GameRunUI::FoldSides() {
  if (!TaskTarget->isSelfActive()) return;
  LeftTween->PlayReverse();
  RightTween->PlayReverse();
  CenterPart->setActive(false);
  callLater("FoldEdges", 0.3);
}
void GameRunUI::FoldEdges() {
  UpTween->PlayReverse();
  DownTween->PlayReverse();
  callLater("ResetTargetAnim", 0.6);
}
void GameRunUI::ResetTargetAnim() {
  for (const char* step : {"FoldSides", "FoldEdges", "ResetTargetAnim"}) cancelCalls(step);
  if (!TaskTarget->isSelfActive()) return;
  for (auto& part : {RightTween, LeftTween, DownTween, UpTween, CenterTween, CenterBgTween, TargetIconTween})
    part->StopAni();
  TaskTarget->setActive(false);
}

static void setPaused(std::initializer_list<Ref<SimpleTweenAni>> parts, bool isPaused) {
  for (auto& part : parts)
    if (part->tween) isPaused ? part->tween->pause() : part->tween->resume();
}
void GameRunUI::PauseTargetAnim() {
  if (!TaskTarget->isSelfActive()) return;
  setPaused({LeftTween, RightTween, UpTween, DownTween, TargetIconTween, CenterBgTween, CenterTween}, true);
  for (const char* step : {"FoldSides", "FoldEdges", "ResetTargetAnim"}) cancelCalls(step);
}
void GameRunUI::PlayTargetAgain() {
  if (!TaskTarget->isSelfActive()) return;
  if (!CenterPart->isSelfActive()) return ResetTargetAnim();  // the announcement was already disappearing
  setPaused({LeftTween, RightTween, UpTween, DownTween, TargetIconTween, CenterBgTween, CenterTween}, false);
  PlayTargetAnim2();
}

// ---- The progress bar ----------------------------------------------------------------------------
bool GameRunUI::hasProgressBar() const {
  if (!message) return false;
  return race_ || message->levelType == LevelType::GetPickup || message->levelType == LevelType::KillSpecialEnemy;
}
void GameRunUI::ShowTargetProgress() {
  // The boss's health bar is shown in the same place. Wait until it is gone.
  if (BossHealthObj->isSelfActive()) return callLater("ShowTargetProgress", 1);
  TargetProgress->setActive(true);
  TargetProgressIcon->sprite = message->iconSpriteName;
}
float GameRunUI::goalProgress(int counted, const std::vector<int>& starConditions, int starsLit) {
  constexpr float part = 0.33f;  // fraction of the bar for each star
  if (starConditions.empty()) return 0;
  if (counted >= starConditions.back()) return 1;
  size_t next = std::min(size_t(starsLit), starConditions.size() - 1);
  int from = next > 0 ? starConditions[next - 1] : 0, way = starConditions[next] - from;
  return ((way > 0 ? float(counted - from) / float(way) : 1) + float(next)) * part;
}
void GameRunUI::updateGoalProgress(int counted) {
  currentKillOrCoinNum = counted;
  collectionCoinNumOrKillNum->text = std::to_string(counted);
  const auto& conditions = message->starConditions;
  targetSliderValue = goalProgress(counted, conditions, nowStar);
  size_t next = size_t(nowStar);
  if (next >= std::min(stars.size(), conditions.size()) || counted < conditions[next]) return;
  stars[next]->sprite = liangStar;
  ++nowStar;
}

void GameRunUI::onCoinCollected(Ref<Object>, const GameEvent&) { ShowCollectCoinAni(); }
void GameRunUI::onKill(Ref<Object>, const GameEvent& event) {
  showKillCount();
  if (!static_cast<const KillMosterEvent&>(event).isShoot) return;
  ++comboCount;
  comboStartTime = Time::now;
  comboObject->setActive(true);
  comboSpriteLabel->text = "x" + std::to_string(comboCount);
}

}  // namespace game
