// A campaign level: its row in the table "ModelLevelData", and the values that are parsed from it.
#pragma once
#include "game/common/config/ConfigAnalyse.h"
#include "game/progression/levels/LevelType.h"

namespace game {

struct ModelLevelMessage {
  RECORD(ModelLevelMessage, levelID, levelType, levelTargetID, UILevelType, iconSpriteName, targetDescription,
         physicalConsumption, description, degree, open_need_starNum, Unit, callIds, ShootMode, Star_Condition_Str,
         Star_Reward_Str, Gift_Package_Reward_Str, level_reward_items_Str, level_reward_probability_Str, VIP_Reward_Str,
         frag_Reward_Str, limitTime, minNumber, gameTweenIconSprite)
  int levelID = 0;             // IDs start at 1
  int levelType = 0;           // type of the goal: a LevelType
  std::string levelTargetID;   // in `GetPickup` levels, IDs of the pickups that count: "3,4"; "-1" for any
  int UILevelType = 0;         // a UIModeType
  std::string iconSpriteName;  // icon of the goal
  // Text of the goal. "X" is replaced with the result needed for a given star. The screens replace "x" with another
  // number, such as the result needed for all stars (see `insertCount`).
  std::string targetDescription;
  int physicalConsumption = 0;
  std::string description;  // name of the level
  int degree = 0, open_need_starNum = 0;
  std::string Unit, callIds;
  int ShootMode = 0;  // if this isn't 0, the hero starts the run in shooting mode
  // Result needed for each star, such as "10#20#30". In `KillEnemy` and `KillBoss` levels, every win earns three stars.
  std::string Star_Condition_Str;
  std::string Star_Reward_Str;               // a list of items for each star
  std::string Gift_Package_Reward_Str;       // a list of items; not used by the game
  std::string level_reward_items_Str;        // items that may drop after a win
  std::string level_reward_probability_Str;  // chance of each item in percent, minus 1: "25,8" means 26% and 9%
  std::string VIP_Reward_Str;                // a list of items for each VIP level
  std::string frag_Reward_Str;
  int limitTime = 0;  // seconds; has no effect
  int minNumber = 0;  // see `getFinishGameNumber`
  std::string gameTweenIconSprite;

  void analyzeData();  // parses the lists; throws if one of them is invalid

  // ---- Parsed values ----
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
  // Returns the last number in `Star_Condition_Str`, or `minNumber` for `TimeLimit` levels and if there is none.
  int getFinishGameNumber() const { return numberOfCoundGameOver; }
  int getLimitTime() const { return limitTime; }
  bool isTimeLimit() const { return UIModeType(UILevelType) == UIModeType::TimeLimit; }

  // ---- Results ----
  int getResultStarNum(int score) const;
  ItemList getLevelCompleteReward() const;  // chooses at random which items drop after a win
  ItemList GetLevelRewardItems() const;     // all items that may drop
  std::vector<std::string> getLevelRewardSpriteNames() const;
  ItemList getVIPRewardByVIPLevel(int level) const;  // `level` is capped at the last one in `VIP_Reward_Str`

  // ---- Descriptions of the goal ----
  std::vector<std::string> getTargetsDescription() const;  // goal for each star, such as "10秒" ("10 seconds")
  std::string getTargetDescription(int starNum) const;     // goal for the next star if the player has `starNum` stars
  std::string getTargetSimpleMode(int target) const { return std::to_string(target) + Unit; }
  // Replaces the placeholder, "X" or "x", in the text of a goal.
  static std::string insertCount(const std::string& goal, char placeholder, const std::string& count);

 private:
  std::vector<int> _Star_Condition, targetIdArry, callIdArry;
  std::vector<ItemList> _Star_Reward, _VIP_Reward;
  ItemList _Gift_Package_Reward, frag_Gif;
  std::vector<Drop> _Level_Reward;
  int numberOfCoundGameOver = 0;
};

}  // namespace game
