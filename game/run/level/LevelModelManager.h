// Tracks the player's progress in a campaign level and ends the level.
//
// To show the progress, use `reached` instead of the counters in GameDataManager. These also count the monsters that
// are killed automatically after the end of the level.
#pragma once
#include <map>
#include <optional>

#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/progression/levels/LevelMessages.h"
#include "game/progression/levels/LevelType.h"

namespace game {

struct ModelLevelMessage;

class LevelModelManager final : public Component {
 public:
  COMPONENT(LevelModelManager, Component, type, levelID, curNum, showNum, targetNum, minStartNum, timeLimit, isComplete,
            showFinishCGAnim, isWaitBigRewardState, tempCollectNum, lastDieMonsterPos, rewardBox, OnLevelEnd,
            OnLevelComplete, DoLevelComplete, GotoSucessResult, SetTargetNum)
  static Ref<LevelModelManager> Instance();  // null if the scene has none
  void onFrame() override;                   // updates the progress, and ends the level if `OnLevelEnd` had to wait

  // ---- Start of the run ----
  void Initialize();
  bool GetStartShootMode() const;
  void StartLevelAfterTutorial();  // resets the run's time, distance and collected items, and shows the goal
  void InitLevelModelUI() {}
  void InitLevelType() {}

  // ---- End of the level ----
  // A level ends only once; later calls do nothing. `OnLevelEnd` waits while the hero is dead or a screen has paused
  // the run.
  void OnLevelEnd(bool DontShowFinishCG);
  void OnLevelComplete();
  void DoLevelComplete();
  void GotoSucessResult();
  // Shows the box with the level's gift during the celebration, unless the player has already claimed the gift or has
  // won a challenge. Before reporting the result, wait until `isWaitBigRewardState` is false.
  void offerReward();

  // ---- Goals ----
  static int reached();  // current or final progress; 0 if there is no level
  void SetTargetNum(float num);
  // If the level is of this type and `id` is one of its targets, adds `num` to the collected targets and returns true.
  bool CompareTarget(LevelType levelType, int id, int num);
  bool CompareTarget(LevelType levelType) const { return levelType == type; }
  bool IsComplete(float num);
  bool IsFailed() const;
  void AddTargetNum(int num);
  void ReduceTargetNum(int num);
  void OnPlayerDie();
  float GetGameFinishValue(float num) const;

  LevelType type{};
  int levelID = 0;
  float curNum = 0;   // current progress
  float showNum = 0;  // progress to be displayed
  float targetNum = 0;
  float minStartNum = 0;  // `OnLevelEnd` counts the level as lost if `curNum` is below this
  float timeLimit = 0;
  bool isComplete = false;
  bool showFinishCGAnim = false;
  bool isWaitBigRewardState = false;  // true while the box or its contents are shown; pauses the progress count
  std::shared_ptr<ModelLevelMessage> curlevelData;
  float tempCollectNum = 0;
  std::map<int, bool> targetIDDic;  // IDs of the pickups or monsters that count; -1 matches all
  Vec3 lastDieMonsterPos;
  Ref<SceneObject> rewardBox;                    // template with a LevelRewardBoxControl; null if no level has a box
  std::optional<GameOverMessage> storedVictory;  // set if the rewards have been granted before the result is shown

 private:
  void count();
  float progress() const;
  bool hasAdjustableTarget() const { return type != LevelType::KillBoss && type != LevelType::HoldTime; }
  void celebrate();  // also offers the reward
  void storeVictory();
  Routine succeed();
  Routine reportResult();  // waits until the reward box is gone
  Routine fail();
  bool isLevelEndPending_ = false;  // whether `OnLevelEnd` is waiting for the run to continue
};

struct LevelInfo {  // a rival that appears during the run (see NPCManager.h); not used by the game
  RECORD(LevelInfo, npcShowDistance, prefab)
  float npcShowDistance = 200;
  Ref<SceneObject> prefab;
};

}  // namespace game
