// Information about the campaign's levels for the screens. These records are copies, so later changes don't affect
// them.
#pragma once
#include "game/progression/levels/ModelLevelMessage.h"

namespace game {

// A row of the table of campaign levels; stays valid after the table has been updated.
using LevelRecord = std::shared_ptr<const ModelLevelMessage>;

struct ModelLevelSimpleMessage {  // an entry in the list of campaign levels
  RECORD(ModelLevelSimpleMessage, id, iconSpriteName, starNumber, target, physicalConsumption, isOpen)
  ModelLevelSimpleMessage() = default;
  ModelLevelSimpleMessage(LevelRecord, int bestStars, bool isOpen);
  int id = 0;
  std::string iconSpriteName;
  int starNumber = 0;  // most stars earned so far
  std::string target;  // goal for the next star
  int physicalConsumption = 0;
  ItemList Gift_Package_Reward;
  bool isOpen = false;
  LevelRecord Full_Message;
};

struct ModelLevelShowMessage {  // the details of a campaign level
  RECORD(ModelLevelShowMessage, id, starTargets, starNumber, target, levelName, probablyRewardSpriteName, levelTargetId,
         callIdArry, showVIPLevel, physicalPoint, levelType, iconSprite)
  ModelLevelShowMessage() = default;
  // `vipLevel` is the player's VIP level plus 1. `vipName` is the name of that level or, if it doesn't exist, of the
  // current one.
  ModelLevelShowMessage(LevelRecord, int bestStars, int vipLevel, std::string vipName);
  int id = 0;
  std::vector<std::string> starTargets;
  int starNumber = 0;
  std::string target, levelName;
  std::vector<std::string> probablyRewardSpriteName;
  std::vector<ItemList> Star_Reward;
  std::vector<int> levelTargetId, callIdArry;
  ItemList vipReward;
  std::string showVIPLevel;
  int physicalPoint = 0;
  LevelType levelType{};
  std::string iconSprite;
  ItemList levelRewards;  // items that may drop
  LevelRecord Full_Message;
};

struct ModelLevelGameMessage {  // information about the campaign level that is shown during the run
  RECORD(ModelLevelGameMessage, iconSpriteName, targetDescriptions, starConditions, targetID, type, unit,
         gameRewardTweenIconSpriteName, levelType, ShootType)
  ModelLevelGameMessage() = default;
  explicit ModelLevelGameMessage(const ModelLevelMessage&);
  std::string iconSpriteName;
  std::vector<std::string> targetDescriptions;
  std::vector<int> starConditions, targetID;
  UIModeType type{};
  std::string unit, gameRewardTweenIconSpriteName;
  LevelType levelType{};
  int ShootType = 0;
};

struct GameOverMessage {  // the result of a campaign level
  RECORD(GameOverMessage, starNumber, vipLevel, bestStarNum, starTarget, rewardItems, VIP_Reward, showLevelName, target,
         iconSprite)
  int starNumber = 0;
  int vipLevel = 0;     // VIP level for `VIP_Reward`; at least 1, to show what a VIP would get
  int bestStarNum = 0;  // most stars earned before this run
  std::vector<std::string> starTarget;
  ItemList rewardItems;  // items that have dropped
  std::vector<ItemList> Star_Reward;
  ItemList VIP_Reward;
  std::string showLevelName;  // name of the VIP level
  std::string target, iconSprite;
  LevelRecord Full_Message;
};

struct ChallengeFailedResultMessage {  // a result, and how much more was needed for the next star
  RECORD(ChallengeFailedResultMessage, starNumber, remainNeedToComplete, targetPoint, spriteName, Unit, type, gameType,
         time)
  ChallengeFailedResultMessage() = default;
  ChallengeFailedResultMessage(const ModelLevelMessage&, int result);
  int starNumber = 0, remainNeedToComplete = 0, targetPoint = 0;
  std::string spriteName, Unit;
  UIModeType type{};
  int gameType = 0, time = 0;
};

}  // namespace game
