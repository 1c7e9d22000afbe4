// The functions of ModelLevelManager that handle the end of a run and its rewards.
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/VelkarLog.h"
#include "game/common/settings/PlayerUtils.h"
#include "game/progression/levels/ModelLevelCompleteManager.h"
#include "game/progression/levels/ModelLevelInterface.h"
#include "game/progression/levels/ModelLevelManager.h"
#include "game/progression/vip/VipManager.h"

namespace game {

// The result is logged even when it can't be shown: `ModelLevelImpl` is null until the screens
// have been initialized, and the call then ends after the log line.
void ModelLevelManager::GameFinish(float value) {
  VelkarLog::Log("GameFinish", value);
  if (auto& screens = ModelLevelUIController::ModelLevelImpl) screens->GameFinish(value);
}

void ModelLevelManager::storePendingResult(Ref<Component> celebration, float value) {
  celebration_ = celebration;
  pendingResult_ = value;
}
void ModelLevelManager::reportPendingResult() {
  // `std::exchange` clears `celebration_` before `GameFinish` runs, so a second call, such as a
  // pause followed by quitting, finds null and reports nothing.
  if (std::exchange(celebration_, nullptr)) GameFinish(pendingResult_);
}

// A negative result is a loss and earns no stars. `KillEnemy` and `KillBoss` levels have no
// partial success, so a result of 0 or more earns all 3 there; other types take the number from
// the level's own conditions.
static int starsForResult(const ModelLevelMessage& level, int result) {
  if (result < 0) return 0;
  auto type = LevelType(level.levelType);
  bool isAllOrNothing = type == LevelType::KillEnemy || type == LevelType::KillBoss;
  return isAllOrNothing ? 3 : level.getResultStarNum(result);
}

// Needs a selected level that is in the table, because `currentLevel` throws otherwise. A loss
// still fills in the level's details and is still passed to the progress, but returns before any
// items are granted.
GameOverMessage ModelLevelManager::gameOverAndGetReward(int resultNum) {
  auto level = currentLevel();
  GameOverMessage result;
  result.starNumber = starsForResult(*level, resultNum);
  result.vipLevel = std::max(getPlayerVipLevel(), 1);
  // Must be read before `UpdateMessage`, which raises the stored stars. The loop at the end starts
  // from this old value to find out which stars are new.
  result.bestStarNum = getLevelStarNumer(curLevelID);
  result.starTarget = level->getTargetsDescription();
  result.Star_Reward = level->getStarReward();
  result.VIP_Reward = level->getVIPRewardByVIPLevel(result.vipLevel);
  if (VipManager::instance) result.showLevelName = VipManager::instance->getVIPNameByLevel(result.vipLevel);
  result.target = level->getTargetDescription(0);
  result.iconSprite = level->iconSpriteName;
  result.Full_Message = level;

  // Store the stars before granting the rewards, so that the same stars can't be rewarded twice.
  bool isVictory = result.starNumber > 0;
  ModelLevelCompleteManager::instance().UpdateMessage(resultNum, result.starNumber, level->isTimeLimit(),
                                                      isVictory && curLevelID < getLevelNumber());
  if (!isVictory) return result;
  result.rewardItems = level->getLevelCompleteReward();
  getRewardByItems(result.rewardItems);
  // Index 0 holds the reward for the first star. With 1 star stored, 3 earned now and 3 rewards in
  // the table, the loop grants indexes 1 and 2; with 3 stars already stored it grants nothing.
  for (int star = result.bestStarNum; star < std::min(result.starNumber, int(result.Star_Reward.size())); ++star)
    getRewardByItems(result.Star_Reward[size_t(star)]);
  return result;
}

void ModelLevelManager::getRewardByItems(const ItemList& items) {
  for (auto& item : items) ItemManager::instance->AddItem(item->itemId, item->Count());
}
void ModelLevelManager::getVIPModelLevelReward() {
  getRewardByItems(currentLevel()->getVIPRewardByVIPLevel(getPlayerVipLevel()));
}

static std::string shownStarKey(int level) { return "UILvelShowStar" + std::to_string(level); }
void ModelLevelManager::SetUILvelShowStar(int level, int starNum) { PlayerUtils::Save(shownStarKey(level), starNum); }
int ModelLevelManager::GetUILvelShowStar(int level) const { return PlayerUtils::GetInt(shownStarKey(level), 0); }
void ModelLevelManager::GetStarReward(int starNum) {
  auto level = currentLevel();
  auto& rewards = level->getStarReward();
  // One number per level records the highest star claimed here, so stars have to be claimed in
  // ascending order: after star 3, calls for 1 and 2 return without a reward. The upper limit
  // keeps the index below within `rewards`.
  if (starNum > std::min(3, int(rewards.size())) || starNum <= GetUILvelShowStar(curLevelID)) return;
  SetUILvelShowStar(curLevelID, starNum);
  getRewardByItems(rewards[size_t(starNum) - 1]);
}

ChallengeFailedResultMessage ModelLevelManager::challengeFailed(int resultNum) const {
  return {*currentLevel(), resultNum};
}
bool ModelLevelManager::isChallegeFail(int resultNum) const {
  auto level = currentLevel();
  return level->getResultStarNum(resultNum) == int(level->getStarCondition().size());
}

}  // namespace game
