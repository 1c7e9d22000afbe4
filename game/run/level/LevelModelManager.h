// The campaign level's goal: what counts, how far the hero is, and how the level ends. The bar, the stars and the result's
// text all have their number from here: the run's own counters go on after the end, which fells who is left.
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
  static Ref<LevelModelManager> Instance();  // the scene's, or none
  void onFrame() override;                   // counts

  // ---- The run's start ----
  void Initialize();
  bool GetStartShootMode() const;
  void StartLevelAfterTutorial();  // all counting begins anew
  void InitLevelModelUI() {}
  void InitLevelType() {}

  // ---- The end: the first call decides it, once the hero lives and the player hasn't paused ----
  void OnLevelEnd(bool DontShowFinishCG);
  void OnLevelComplete();
  void DoLevelComplete();
  void GotoSucessResult();

  // ---- Goals ----
  static int reached();  // so far, or at the end; 0 without a level
  void SetTargetNum(float num);
  bool CompareTarget(LevelType levelType, int id, int num);  // counts it if it is a target
  bool CompareTarget(LevelType levelType) const { return levelType == type; }
  bool IsComplete(float num);
  bool IsFailed() const;
  void AddTargetNum(int num);
  void ReduceTargetNum(int num);
  void OnPlayerDie();
  float GetGameFinishValue(float num) const;

  LevelType type{};
  int levelID = 0;
  float curNum = 0;   // compared with `minStartNum` at the end
  float showNum = 0;  // the result
  float targetNum = 0;
  float minStartNum = 0;  // for the first star
  float timeLimit = 0;
  bool isComplete = false;
  bool showFinishCGAnim = false;
  bool isWaitBigRewardState = false;  // nothing counts meanwhile
  std::shared_ptr<ModelLevelMessage> curlevelData;
  float tempCollectNum = 0;
  std::map<int, bool> targetIDDic;  // -1: any
  Vec3 lastDieMonsterPos;

 private:
  void count();
  float progress() const;
  bool countsTotals() const { return type != LevelType::KillBoss && type != LevelType::HoldTime; }
  Routine succeed();
  Routine fail();
  bool isEndWaiting_ = false;
};

struct LevelInfo {
  RECORD(LevelInfo, npcShowDistance, prefab)
  float npcShowDistance = 200;
  Ref<SceneObject> prefab;
};

}  // namespace game
