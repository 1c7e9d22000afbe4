// Manages the campaign: its levels, the level that is being played, and the rewards for that level. The manager isn't
// destroyed when the scene changes.
//
//   levels->curLevelID = 3;
//   if (levels->enterGame() == EnterGameResult::Success) …         // start the run, which ends by calling `GameFinish`
//   GameOverMessage result = levels->gameOverAndGetReward(value);  // call this once: it grants the rewards
#pragma once
#include <map>

#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"
#include "game/progression/levels/LevelMessages.h"
#include "game/progression/levels/SpecialLevelConfig.h"

namespace game {

class ModelLevelManager final : public Component {
 public:
  COMPONENT(ModelLevelManager, Component, curLevelID, uiShowLevelId, defenceLevels, isDebug, isLevelNew, isLevelListNew,
            OPEN_MORE_LEVEL, m_SetUnlockLevel, Initialize, GameFinish, GameDead, getLevelNumber, getLevelIds,
            getLevelStarNumer, getAllStarNumbers, lastLevelIndex, enterGame, gameOverAndGetReward, challengeFailed,
            getAllLevelMessage, getModelLevelSimpleMessage, getLevelShowMessage, getModelLevelGameMessage,
            GetStarReward, BuyCurLvelDegree, GetCurLevelDegree, GetSpecialMessage, SetSpeLvCompCount, SpecialLvChCount,
            SetSpecialLvChCount, getPhysicalNumber, getRemainTimeForRecoverPhysicalString, buyPhysical, buyPermanent,
            isPermanent, Test, ShowAllLevel, UnlockTheLevel, UnLockAllLevel)
  static constexpr const char *FILE_NAME = "ModelLevelData", *SPECIAL_FILE_NAME = "SpecialLevelConfig";
  static Ref<ModelLevelManager> instance();  // null if there is no active manager
  int curLevelID = 0;                        // selected campaign level; 0 if there is none
  int uiShowLevelId = -1;                    // highest level that the map shows as unlocked
  static inline bool isLevelListNew = false;
  bool isLevelNew = false;

  void onEnable() override;
  void onDisable() override;

  // ---- Tables ----
  void Initialize();
  void LoadConfig();
  void LoadSpecialLevelConfig();
  void OnCfgUpdateResult(const std::string& name);
  void OnSpecialCfgUpdateResult(const std::string& name);

  // ---- Levels ----
  std::shared_ptr<ModelLevelMessage> getModelLevelMessage() const { return getModelLevelMessage(curLevelID); }
  std::shared_ptr<ModelLevelMessage> getModelLevelMessage(int level) const;  // null if there is no such level
  int getLevelNumber() const { return int(levelMessages.size()); }
  int getLevelLength() const { return getLevelNumber(); }
  std::vector<int> getLevelIds() const;
  int getLevelStarNumer(int level) const;  // most stars earned so far; throws if there is no such level
  int getAllStarNumbers() const;
  int lastLevelIndex() const;  // highest unlocked level; may be missing from an updated table
  // Returns the highest unlocked level that the table contains.
  int getNextChanllegeLevel() const { return std::min(lastLevelIndex(), getLevelNumber()); }
  bool isOpen(int level) const;
  int getPlayerVipLevel() const;
  EnterGameResult enterGame() const;  // selects `curLevelID` for the next run; fails if the level is locked
  void enterNextLevel();              // moves on to the next level, if there is one
  void leaveCampaign();               // call this if the next run isn't part of the campaign
  std::vector<int> defenceLevels;     // levels that are played in the scene "Defence"
  // Position of the current level in `defenceLevels`, counted from 1; 0 if it isn't in the list.
  int defenceLevelNumber() const;

  // ---- For the screens ----
  // Returns all unlocked levels and the next few locked ones.
  std::vector<ModelLevelSimpleMessage> getAllLevelMessage() const;
  ModelLevelSimpleMessage getModelLevelSimpleMessage(int level) const;
  ModelLevelShowMessage getLevelShowMessage() const;  // for the current level
  // If there is no current level, returns null if `other` is false, and throws an exception if it is true.
  std::shared_ptr<ModelLevelGameMessage> getModelLevelGameMessage(bool other) const;

  // ---- End of a run ----
  void GameFinish(float value);  // reports the result to the screens; a value below 0 means that the level was lost
  // After most wins, a celebration is played before the result is reported. `storePendingResult` stores the result.
  // `reportPendingResult` reports it at the end of the celebration, or earlier if the player leaves the game. If
  // `celebration`, the component that plays it, has been destroyed by then, nothing is reported.
  void storePendingResult(Ref<Component> celebration, float value);
  void reportPendingResult();  // reports the stored result, but only once
  bool hasPendingResult() const { return bool(celebration_); }
  int pendingResult() const { return int(pendingResult_); }
  void onProgramPause(bool) override { reportPendingResult(); }
  void onProgramQuit() override { reportPendingResult(); }
  void GameDead(float /*value*/) {}
  void GameTimeOver(float /*value*/) {}
  void UpdateGameUI(float /*value*/) {}
  void UpdateBossBlood(float /*current*/, float /*maximum*/) {}
  // Call this only once per run, because every call grants the items that drop.
  GameOverMessage gameOverAndGetReward(int resultNum);
  void getRewardByItems(const ItemList& items);
  void getVIPModelLevelReward();
  // Grants the reward for one star of the current level, but only once. The game uses `gameOverAndGetReward` instead.
  void GetStarReward(int starNum);
  void SetUILvelShowStar(int level, int starNum);
  int GetUILvelShowStar(int level) const;
  void UpdateVIPFromResultPanle() {}
  ChallengeFailedResultMessage challengeFailed(int resultNum) const;
  bool isChallegeFail(int resultNum) const;  // despite its name, true if the result is enough for all stars

  // ---- Chapters, counted from 1 ----
  int chapterLevelNums = 5;
  int GetBigLevelCount() const { return getLevelNumber() / chapterLevelNums + 1; }
  std::string GetBigLvelName(int i) const { return "第" + std::to_string(i) + "关"; }
  int GetNowChapter() const { return curLevelID / chapterLevelNums + 1; }  // chapter of the level after the current one
  int GetChapterLevelNumber(int i) const;
  int FirstLevelInChapter(int i) const { return chapterLevelNums * (i - 1) + 1; }
  int GetLastLevelInChapter(int i) const { return GetChapterLevelNumber(i) + chapterLevelNums * (i - 1); }
  int GetChapterSoecialNum(int /*i*/) const { return 5; }

  // ---- Purchased difficulty ----
  bool IsCurLevelDegreeBuyed(int level = -1) const;  // -1 for the current level
  int GetCurLevelDegree() const;
  void BuyCurLvelDegree(int degree);

  // ---- Challenges; the number of wins per day is limited ----
  const std::vector<SpecialLevelConfig>& specialLevels() const { return specialLevelMessage; }
  std::shared_ptr<SpecialLevelConfig> GetSpecialMessage(int id) const;  // null if there is no such challenge
  int SpecialLvChCount() const;                                         // how many more challenges can be won today
  void SetSpecialLvChCount(int count);
  DateTime SpeLvChTime() const;
  void SetSpeLvChTime(DateTime);
  int GetSpeLvCompCount(int chId) const;  // how many times the challenge has been won
  void SetSpeLvCompCount(int chId, int count);
  bool GetSpeLvState(int chId) const;  // true if the reward has been claimed
  void SetSpeLvState(int chId);
  void CreateSpecialLevelConfig();  // developer tool: writes a sample table

  // ---- The level map ----
  static constexpr const char *levelCloseBac = "gq_tuopan_blue", *levelOpenBac = "gq_tuopan_yellow",
                              *levelSpecialBac = "gq_tuopan_blue", *levelOpenLine = "gq_jiantou",
                              *levelCloseLine = "gq_jiantou", *levelNowLine = "gq_jiantou";
  std::string GetTypeNmae(int type) const;
  Ref<SceneObject> GetCardPrefab() const;          // null if the template doesn't exist
  Ref<SceneObject> GetRolePropertyEffect() const;  // null if the template doesn't exist
  bool IsFirstEnterGameLevelPanel() const;
  // Makes `IsFirstEnterGameLevelPanel` return false, whatever the argument is.
  void SetIsFirstEnterGameLevelPanel(bool);
  int LastSpecialIndex() const;
  void SetLastSpecialIndex(int);
  int RolePropertyTouchCount() const;
  void SetRolePropertyTouchCount(int);

  // ---- Stamina ----
  int getPhysicalNumber() const;
  int getMaxPhysicalNumber() const;
  std::string getRemainTimeForRecoverPhysicalString() const;  // time until the next stamina point, such as "4:59"
  int getRemainTimeForRecoverPhysicalInt() const;             // the same in seconds
  bool buyPhysical(int point);
  bool buyPermanent();
  bool isPermanent() const;

  // ---- Limits, and functions for testing ----
  static constexpr int m_SetLevelCount = 30;  // the item "GameLevel" unlocks at most this many levels
  int m_SetUnlockLevel = 0;
  int OPEN_MORE_LEVEL = 3;  // maximum number of locked levels that `getAllLevelMessage` returns
  bool isDebug = false;     // makes `isOpen` return true for every level
  void Test() { isDebug = true; }
  void ShowAllLevel() { OPEN_MORE_LEVEL = getLevelNumber(); }
  void UnlockTheLevel();
  void UnLockAllLevel();

 private:
  std::shared_ptr<ModelLevelMessage> currentLevel() const { return levelMessages.at(curLevelID); }
  Ref<Component> celebration_;
  float pendingResult_ = 0;
  std::map<int, std::shared_ptr<ModelLevelMessage>> levelMessages;
  std::vector<SpecialLevelConfig> specialLevelMessage;
};

struct UI_LevelDegreeBuyEvent : GameEvent {
  static constexpr const char* Tag = "UI_LevelDegreeBuyEvent";
  explicit UI_LevelDegreeBuyEvent(int levelId) : GameEvent(Tag), levelId(levelId) {}
  int levelId;
};

}  // namespace game
