// The campaign: its levels, the one being played, and what a run's end earns. It outlives the scenes.
//
//   levels->curLevelID = 3;
//   if (levels->enterGame() == EnterGameResult::Success) …        the run reads the level, and ends with GameFinish
//   GameOverMessage result = levels->gameOverAndGetReward(value);  once a run: it grants and stores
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
  static Ref<ModelLevelManager> instance();  // none where no services are loaded
  int curLevelID = 0;                        // being entered or played; 0: none yet
  int uiShowLevelId = -1;                    // where the map of levels stands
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

  // ---- Levels; what takes a level throws if the table lacks it ----
  std::shared_ptr<ModelLevelMessage> getModelLevelMessage() const { return getModelLevelMessage(curLevelID); }
  std::shared_ptr<ModelLevelMessage> getModelLevelMessage(int level) const;  // none if the table lacks it
  int getLevelNumber() const { return int(levelMessages.size()); }
  int getLevelLength() const { return getLevelNumber(); }
  std::vector<int> getLevelIds() const;
  int getLevelStarNumer(int level) const;  // the best so far
  int getAllStarNumbers() const;
  int lastLevelIndex() const;  // the highest open level, which an updated table may lack
  int getNextChanllegeLevel() const { return std::min(lastLevelIndex(), getLevelNumber()); }
  bool isOpen(int level) const;
  int getPlayerVipLevel() const;
  EnterGameResult enterGame() const;  // may the current level be played? Then the run will play it
  void enterNext();                   // if there is one
  void enterNone();                   // the run is none of the campaign
  std::vector<int> defenceLevels;     // played on the stage of the scene "Defence"
  int defenceNumber() const;          // the current one's among these, from 1; 0: it is played on the road

  // ---- For the screens ----
  std::vector<ModelLevelSimpleMessage> getAllLevelMessage() const;  // also some that are closed yet
  ModelLevelSimpleMessage getModelLevelSimpleMessage(int level) const;
  ModelLevelShowMessage getLevelShowMessage() const;                                  // of the current level
  std::shared_ptr<ModelLevelGameMessage> getModelLevelGameMessage(bool other) const;  // none without a current level

  // ---- A run's end ----
  void GameFinish(float value);  // the run's result; below 0 it was lost
  // A win is celebrated first. Who leaves the game meanwhile has won as well, while the feast's holder lives.
  void Celebrate(Ref<Component> feast, float value);
  void EndFeast();  // tells the result, once
  void onProgramPause(bool) override { EndFeast(); }
  void onProgramQuit() override { EndFeast(); }
  void GameDead(float /*value*/) {}
  void GameTimeOver(float /*value*/) {}
  void UpdateGameUI(float /*value*/) {}
  void UpdateBossBlood(float /*current*/, float /*maximum*/) {}
  GameOverMessage gameOverAndGetReward(int resultNum);  // each call grants rewards
  void getRewardByItems(const ItemList& items);
  void getVIPModelLevelReward();
  void GetStarReward(int starNum);  // of one star, once a level; beside what the result grants
  void SetUILvelShowStar(int level, int starNum);
  int GetUILvelShowStar(int level) const;
  void UpdateVIPFromResultPanle() {}
  ChallengeFailedResultMessage challengeFailed(int resultNum) const;
  bool isChallegeFail(int resultNum) const;  // did it earn every star?

  // ---- Chapters, from 1 ----
  int chapterLevelNums = 5;
  int GetBigLevelCount() const { return getLevelNumber() / chapterLevelNums + 1; }
  std::string GetBigLvelName(int i) const { return "第" + std::to_string(i) + "关"; }
  int GetNowChapter() const { return curLevelID / chapterLevelNums + 1; }  // of the level after the current one
  int GetChapterLevelNumber(int i) const;
  int FirstLevelInChapter(int i) const { return chapterLevelNums * (i - 1) + 1; }
  int GetLastLevelInChapter(int i) const { return GetChapterLevelNumber(i) + chapterLevelNums * (i - 1); }
  int GetChapterSoecialNum(int /*i*/) const { return 5; }

  // ---- A bought difficulty ----
  bool IsCurLevelDegreeBuyed(int level = -1) const;  // -1: the current level
  int GetCurLevelDegree() const;
  void BuyCurLvelDegree(int degree);

  // ---- Challenges: some tries a day ----
  const std::vector<SpecialLevelConfig>& specialLevels() const { return specialLevelMessage; }
  std::shared_ptr<SpecialLevelConfig> GetSpecialMessage(int id) const;  // or none
  int SpecialLvChCount() const;                                         // left today
  void SetSpecialLvChCount(int count);
  DateTime SpeLvChTime() const;
  void SetSpeLvChTime(DateTime);
  int GetSpeLvCompCount(int chId) const;  // how often it was won
  void SetSpeLvCompCount(int chId, int count);
  bool GetSpeLvState(int chId) const;  // has its reward been taken?
  void SetSpeLvState(int chId);
  void CreateSpecialLevelConfig();  // for authors

  // ---- What the map of levels shows ----
  static constexpr const char *levelCloseBac = "gq_tuopan_blue", *levelOpenBac = "gq_tuopan_yellow",
                              *levelSpecialBac = "gq_tuopan_blue", *levelOpenLine = "gq_jiantou",
                              *levelCloseLine = "gq_jiantou", *levelNowLine = "gq_jiantou";
  std::string GetTypeNmae(int type) const;
  Ref<SceneObject> GetCardPrefab() const;  // templates, or none
  Ref<SceneObject> GetRolePropertyEffect() const;
  bool IsFirstEnterGameLevelPanel() const;
  void SetIsFirstEnterGameLevelPanel(bool);  // from now on it isn't
  int LastSpecialIndex() const;
  void SetLastSpecialIndex(int);
  int RolePropertyTouchCount() const;
  void SetRolePropertyTouchCount(int);

  // ---- Stamina ----
  int getPhysicalNumber() const;
  int getMaxPhysicalNumber() const;
  std::string getRemainTimeForRecoverPhysicalString() const;  // "4:59" to the next point
  int getRemainTimeForRecoverPhysicalInt() const;
  bool buyPhysical(int point);
  bool buyPermanent();
  bool isPermanent() const;

  // ---- For trying things out ----
  static constexpr int m_SetLevelCount = 30;  // so many levels at most are opened by the item "GameLevel"
  int m_SetUnlockLevel = 0;
  int OPEN_MORE_LEVEL = 3;  // levels in the list beyond the highest open one
  bool isDebug = false;     // all levels may be entered
  void Test() { isDebug = true; }
  void ShowAllLevel() { OPEN_MORE_LEVEL = getLevelNumber(); }
  void UnlockTheLevel();
  void UnLockAllLevel();

 private:
  std::shared_ptr<ModelLevelMessage> present() const { return levelMessages.at(curLevelID); }
  Ref<Component> feast_;
  float won_ = 0;
  std::map<int, std::shared_ptr<ModelLevelMessage>> levelMessages;
  std::vector<SpecialLevelConfig> specialLevelMessage;
};

struct UI_LevelDegreeBuyEvent : GameEvent {
  static constexpr const char* Tag = "UI_LevelDegreeBuyEvent";
  explicit UI_LevelDegreeBuyEvent(int levelId) : GameEvent(Tag), levelId(levelId) {}
  int levelId;
};

}  // namespace game
