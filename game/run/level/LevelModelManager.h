// Tracks the goal of a campaign level and ends the level.
//
// The progress bar, the stars and the result screen have to take their numbers from here (`reached`). The run's own
// counters are not suitable, because they also count the enemies that are removed after the end of the level.
#pragma once
#include <map>

#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/progression/levels/LevelType.h"

namespace game {

struct ModelLevelMessage;

class LevelModelManager final : public Component {
 public:
  COMPONENT(LevelModelManager, Component, type, levelID, curNum, showNum, targetNum, minStartNum, timeLimit, isComplete,
            showFinishCGAnim, isWaitBigRewardState, tempCollectNum, lastDieMonsterPos, OnLevelEnd, OnLevelComplete,
            DoLevelComplete, GotoSucessResult, SetTargetNum)
  static Ref<LevelModelManager> Instance();  // null if the scene has none
  void onFrame() override;                   // updates the progress

  // ---- Start of the run ----
  void Initialize();
  bool GetStartShootMode() const;
  void StartLevelAfterTutorial();  // resets the progress
  void InitLevelModelUI() {}
  void InitLevelType() {}

  // ---- End of the level ----
  // Only the first call counts. `OnLevelEnd` waits while the hero is dead or the player has paused the run.
  void OnLevelEnd(bool DontShowFinishCG);
  void OnLevelComplete();
  void DoLevelComplete();
  void GotoSucessResult();

  // ---- Goals ----
  static int reached();  // current progress, or the final result after the end; 0 if there is no level
  void SetTargetNum(float num);
  // Adds `num` to the progress if `id` is a target of this level.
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
  float curNum = 0;   // current progress; the level is lost if it ends below `minStartNum`
  float showNum = 0;  // progress to be displayed
  float targetNum = 0;
  float minStartNum = 0;  // progress required for the first star
  float timeLimit = 0;
  bool isComplete = false;
  bool showFinishCGAnim = false;
  bool isWaitBigRewardState = false;  // while true, the progress doesn't change
  std::shared_ptr<ModelLevelMessage> curlevelData;
  float tempCollectNum = 0;
  std::map<int, bool> targetIDDic;  // IDs of the targets; -1 matches every ID
  Vec3 lastDieMonsterPos;

 private:
  void count();
  float progress() const;
  bool countsTotals() const { return type != LevelType::KillBoss && type != LevelType::HoldTime; }
  Routine succeed();
  Routine fail();
  bool isEndWaiting_ = false;  // whether `OnLevelEnd` was called while the run was interrupted
};

struct LevelInfo {
  RECORD(LevelInfo, npcShowDistance, prefab)
  float npcShowDistance = 200;
  Ref<SceneObject> prefab;
};

}  // namespace game
