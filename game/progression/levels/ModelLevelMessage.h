// A campaign level, as its row of the table "ModelLevelData" has it, and what the row's texts mean.
#pragma once
#include "game/common/config/ConfigAnalyse.h"
#include "game/progression/levels/LevelType.h"

namespace game {

struct ModelLevelMessage {
  RECORD(ModelLevelMessage, levelID, levelType, levelTargetID, UILevelType, iconSpriteName, targetDescription,
         physicalConsumption, description, degree, open_need_starNum, Unit, callIds, ShootMode, Star_Condition_Str,
         Star_Reward_Str, Gift_Package_Reward_Str, level_reward_items_Str, level_reward_probability_Str, VIP_Reward_Str,
         frag_Reward_Str, limitTime, minNumber, gameTweenIconSprite)
  int levelID = 0;                // from 1
  int levelType = 0;              // the kind of goal: a LevelType
  std::string levelTargetID;      // what counts towards it: "3,4"; -1: anything
  int UILevelType = 0;            // a UIModeType
  std::string iconSpriteName;     // the goal's
  std::string targetDescription;  // "X" in it stands for a star's threshold
  int physicalConsumption = 0;
  std::string description;  // the level's name
  int degree = 0, open_need_starNum = 0;
  std::string Unit, callIds;
  int ShootMode = 0;                                                 // not 0: the hero starts shooting
  std::string Star_Condition_Str;                                    // what each star takes: "10#20#30"
  std::string Star_Reward_Str;                                       // a list of items a star
  std::string Gift_Package_Reward_Str;                               // shown in the list of levels
  std::string level_reward_items_Str, level_reward_probability_Str;  // may drop at a win, and in how many of 100
  std::string VIP_Reward_Str;                                        // a list of items a VIP level
  std::string frag_Reward_Str;
  int limitTime = 0;  // seconds
  int minNumber = 0;  // finishes a TimeLimit level
  std::string gameTweenIconSprite;

  void analyzeData();  // reads the texts; throws if one is damaged

  // ---- What the texts say ----
  struct Drop {
    std::shared_ptr<Item> item;
    int percent;
  };
  const std::vector<int>& getStarCondition() const { return _Star_Condition; }
  const std::vector<ItemList>& getStarReward() const { return _Star_Reward; }
  const ItemList& getGiftPackageReward() const { return _Gift_Package_Reward; }
  const std::vector<Drop>& getLevelReward() const { return _Level_Reward; }
  const std::vector<ItemList>& getVIPReward() const { return _VIP_Reward; }
  const ItemList& GetFragArray() const { return frag_Gif; }
  const std::vector<int>& GetTargetIdArry() const { return targetIdArry; }
  const std::vector<int>& GetCallIdArry() const { return callIdArry; }
  int getFinishGameNumber() const { return numberOfCoundGameOver; }
  int getLimitTime() const { return limitTime; }
  bool isTimeLimit() const { return UIModeType(UILevelType) == UIModeType::TimeLimit; }

  // ---- Results ----
  int getResultStarNum(int score) const;
  ItemList getLevelCompleteReward() const;  // what drops this time
  ItemList GetLevelRewardItems() const;     // all that may
  std::vector<std::string> getLevelRewardSpriteNames() const;
  ItemList getVIPRewardByVIPLevel(int level) const;  // the last group's from there on

  // ---- Texts of the goal ----
  std::vector<std::string> getTargetsDescription() const;  // "10秒" for each star
  std::string getTargetDescription(int starNum) const;     // for the star after so many
  std::string getTargetSimpleMode(int target) const { return std::to_string(target) + Unit; }

 private:
  std::vector<int> _Star_Condition, targetIdArry, callIdArry;
  std::vector<ItemList> _Star_Reward, _VIP_Reward;
  ItemList _Gift_Package_Reward, frag_Gif;
  std::vector<Drop> _Level_Reward;
  int numberOfCoundGameOver = 0;
};

}  // namespace game
