#include "game/run/level/LevelModelManager.h"

#include "engine/picture/Camera.h"
#include "game/common/gamedata/DynamicData.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/log/VelkarLog.h"
#include "game/common/utility/VelkarInstance.h"
#include "game/enemies/waves/MonsterGeneratorManager.h"
#include "game/progression/levels/ModelLevelManager.h"
#include "game/run/level/LevelEnding.h"
#include "game/run/level/LevelRewardBoxControl.h"
#include "game/run/movement/AnimatorEvent.h"
#include "game/run/movement/Character.h"
#include "game/run/movement/Master.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/player/PlayerModelController.h"
#include "game/run/skills/PlayerAttackCtrl.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"

namespace game {

REGISTER(LevelModelManager)
REGISTER(LevelInfo)

Ref<LevelModelManager> LevelModelManager::Instance() { return sceneInstance<LevelModelManager>(); }

// ---- The run's start -----------------------------------------------------------------------------
void LevelModelManager::Initialize() {
  showFinishCGAnim = true;
  isWaitBigRewardState = false;
  storedVictory.reset();
  auto levels = ModelLevelManager::instance();
  curlevelData = levels ? levels->getModelLevelMessage() : nullptr;
  if (!curlevelData) {
    targetNum = 1;
    return;
  }
  type = LevelType(curlevelData->levelType);
  targetIDDic.clear();
  for (int id : curlevelData->GetTargetIdArry()) targetIDDic[id] = true;
  targetNum = float(curlevelData->getFinishGameNumber());
  auto stars = curlevelData->getStarCondition();
  minStartNum = stars.empty() ? 0 : float(stars[0]);
  timeLimit = float(curlevelData->getLimitTime());
  isComplete = false;
  levelID = curlevelData->levelID;
  VelkarLog::Log("LevelModelManager Initialize:", type, "  num:", targetNum, "  minStartNum:", minStartNum,
                 "  timeLimit:", timeLimit, "   levelID:", levelID);
}
bool LevelModelManager::GetStartShootMode() const { return curlevelData && curlevelData->ShootMode != 0; }
void LevelModelManager::StartLevelAfterTutorial() {
  GameDataManager::setVal(G_DataType::Collect_Item, 0);
  DynamicData::SetUsePropTime(0);
  DynamicData::SetRunDistance(0);
  DynamicData::SetRunTime(0);
  auto panel = UIManager::instance ? UIManager::instance->GetPanel(PanelNames::GameRun()) : nullptr;
  if (panel) panel->send("showLevelTargetAni", Need::None);
}

// ---- Counting ------------------------------------------------------------------------------------
void LevelModelManager::onFrame() {
  if (isLevelEndPending_ && !RunKeeper::isInterrupted()) OnLevelEnd(!showFinishCGAnim);
  if (Master::IsGameRun()) count();
}
void LevelModelManager::count() {
  if (!isComplete && !isWaitBigRewardState) showNum = curNum = progress();
}
int LevelModelManager::reached() {
  auto level = Instance();
  return level ? int(level->showNum) : 0;
}
float LevelModelManager::progress() const {
  switch (type) {
    case LevelType::KillEnemy:
    case LevelType::Protect: return float(GameDataManager::getVali(G_DataType::Kill_NPC));
    // The kill count shown on screen, which includes obstacles that count as monsters.
    case LevelType::KillSpecialEnemy: return float(GameDataManager::getVali(G_DataType::Tmp_Data1));
    case LevelType::KillBoss: return float(GameDataManager::getVali(G_DataType::Kill_NPC_Batter));
    case LevelType::HoldTime: return DynamicData::RunTime();
    case LevelType::GetPickup: return float(GameDataManager::getVali(G_DataType::Collect_Item));
    case LevelType::ChallengLv: break;  // can't occur, because a challenge uses the type of its campaign level
  }
  return 0;
}
void LevelModelManager::SetTargetNum(float num) { targetNum = type == LevelType::KillBoss ? 1 : num; }
bool LevelModelManager::CompareTarget(LevelType levelType, int id, int num) {
  if (levelType != type || !(targetIDDic.count(id) || targetIDDic.count(-1))) return false;
  GameDataManager::addVal(G_DataType::Collect_Item, num);
  return true;
}
bool LevelModelManager::IsComplete(float num) {
  if (type == LevelType::HoldTime) return num >= timeLimit;
  if (type != LevelType::KillSpecialEnemy) return num >= targetNum;
  tempCollectNum = float(GameDataManager::getVali(G_DataType::Collect_Item));
  return num >= targetNum && minStartNum <= tempCollectNum;
}
bool LevelModelManager::IsFailed() const {
  return type == LevelType::KillSpecialEnemy && curNum >= targetNum && minStartNum > tempCollectNum;
}
void LevelModelManager::AddTargetNum(int num) {
  auto player = PlayerControl::Instance();
  auto waves = player && player->attackCtrl ? player->attackCtrl->monsterGenManager : nullptr;
  if (waves) waves->AddMonsterTotalNum(num);
  if (hasAdjustableTarget()) targetNum += float(num);
}
void LevelModelManager::ReduceTargetNum(int num) {
  if (hasAdjustableTarget()) targetNum -= float(num);
}
void LevelModelManager::OnPlayerDie() {
  if (auto levels = ModelLevelManager::instance()) levels->GameDead(showNum);
}
float LevelModelManager::GetGameFinishValue(float num) const {
  if (type == LevelType::KillSpecialEnemy) return num;
  auto player = PlayerControl::Instance();
  return player ? player->GetHPPercent() * 100 : 0;
}

// ---- The end -------------------------------------------------------------------------------------
// The hero keeps running for a while after the end and may reach another end trigger. Only the first one has an effect,
// because the rewards must be granted only once.
void LevelModelManager::OnLevelEnd(bool DontShowFinishCG) {
  if (RunKeeper::hasEnded()) return;
  showFinishCGAnim = !DontShowFinishCG;
  isLevelEndPending_ = RunKeeper::isInterrupted();
  if (isLevelEndPending_) return;
  count();  // the progress may have changed since the last frame
  if (curNum >= minStartNum) return OnLevelComplete();
  startRoutine(fail());
}
void LevelModelManager::OnLevelComplete() {
  if (RunKeeper::hasEnded()) return;
  isComplete = true;
  if (showFinishCGAnim) {
    startRoutine(succeed());
    return;
  }
  Master::SetState(GameState::LevelComplete);
  if (auto levels = ModelLevelManager::instance()) levels->storePendingResult(this, showNum);
  celebrate();
  startRoutine(reportResult());
}
void LevelModelManager::DoLevelComplete() {
  isWaitBigRewardState = false;
  if (RunKeeper::hasEnded()) return;
  GameDataManager::setVal(G_DataType::Kill_NPC_Batter, 0);
  OnLevelComplete();
}
void LevelModelManager::GotoSucessResult() { DoLevelComplete(); }

void LevelModelManager::offerReward() {
  constexpr int tutorialLevel = 1;
  auto camera = Camera::main();
  if (!rewardBox || !camera || !curlevelData || levelID == tutorialLevel) return;
  if (curlevelData->GetFragArray().empty() || KVUIInterface::HasGetLevelFrag()) return;
  auto screens = KVUIInterface::instance;
  if (screens && screens->CurLevelType == LevelType::ChallengLv) return;
  // If the player has left the game for a moment since the victory, the result is already shown.
  if (!ModelLevelManager::instance()->hasPendingResult()) return;
  isWaitBigRewardState = true;
  // Hide the buttons of the run, so that the player doesn't press them instead of the box.
  if (UIManager::instance) UIManager::instance->HidePanel(PanelNames::GameRun(), false);
  storeVictory();
  world.copy(rewardBox, &camera->object())->get<LevelRewardBoxControl>()->Init(this);
}
// The player can leave the gift open for as long as they like. If the device loses power in the meantime, the victory
// must not be lost.
void LevelModelManager::storeVictory() {
  auto levels = ModelLevelManager::instance();
  auto screens = KVUIInterface::instance;
  if (!levels || !screens) return;
  storedVictory = levels->gameOverAndGetReward(levels->pendingResult());
  screens->PayRunCoins(screens->GetPlayerSingleRoundCurrencyWithAdd());
}
Routine LevelModelManager::reportResult() {
  while (isWaitBigRewardState) co_await nextFrame();
  if (auto levels = ModelLevelManager::instance()) levels->reportPendingResult();
}

static void putWeaponAway() {
  auto player = PlayerControl::Instance();
  if (player && player->playerModelCtrl) player->playerModelCtrl->UnloadWeapon();
}

void LevelModelManager::celebrate() {
  ending::landHero();
  ending::moveCameraToEndView();
  Master::SetState(GameState::Pause);
  ending::playResultSound(true);
  ending::playHeroAnimation(AnimatorEventType::Mission_Success, 1);
  putWeaponAway();
  offerReward();
}
Routine LevelModelManager::succeed() {
  auto levels = ModelLevelManager::instance();
  if (levels) levels->storePendingResult(this, showNum);
  Master::SetState(GameState::LevelComplete);
  ending::makeHeroInvincible();
  ending::killMonsters();
  if (UIManager::instance) UIManager::instance->HidePanel(PanelNames::GameRun(), false);
  co_await seconds(1);
  celebrate();
  co_await seconds(2);
  co_await seconds(2.2);
  Routine report = reportResult();
  co_await std::move(report);
}
Routine LevelModelManager::fail() {
  ending::makeHeroInvincible();
  Master::SetState(GameState::LevelComplete);
  ending::landHero();
  ending::moveCameraToEndView();
  Master::SetState(GameState::Pause);
  ending::playHeroAnimation(AnimatorEventType::Mission_Failed);
  putWeaponAway();
  ending::playResultSound(false);
  co_await seconds(2);
  if (auto levels = ModelLevelManager::instance()) levels->GameFinish(-1);  // -1 marks a defeat
}

}  // namespace game
