// What the levels tell the screens: taken at the moment of asking, they don't follow later changes.
#pragma once
#include "game/progression/levels/ModelLevelMessage.h"

namespace game {

using LevelRecord = std::shared_ptr<const ModelLevelMessage>;  // of the table, as it was when asked for

struct ModelLevelSimpleMessage {  // an entry in the list of levels
  RECORD(ModelLevelSimpleMessage, id, iconSpriteName, starNumber, target, physicalConsumption, isOpen)
  ModelLevelSimpleMessage() = default;
  ModelLevelSimpleMessage(LevelRecord, int bestStars, bool isOpen);
  int id = 0;
  std::string iconSpriteName;
  int starNumber = 0;  // the best so far
  std::string target;  // what the next star takes
  int physicalConsumption = 0;
  ItemList Gift_Package_Reward;
  bool isOpen = false;
  LevelRecord Full_Message;
};

struct ModelLevelShowMessage {  // a level's details
  RECORD(ModelLevelShowMessage, id, starTargets, starNumber, target, levelName, probablyRewardSpriteName, levelTargetId,
         callIdArry, showVIPLevel, physicalPoint, levelType, iconSprite)
  ModelLevelShowMessage() = default;
  ModelLevelShowMessage(LevelRecord, int bestStars, int vipLevel, std::string vipName);  // of the next VIP level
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
  ItemList levelRewards;  // what may drop
  LevelRecord Full_Message;
};

struct ModelLevelGameMessage {  // what the run shows of its level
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

struct GameOverMessage {  // a level's result
  RECORD(GameOverMessage, starNumber, vipLevel, bestStarNum, starTarget, rewardItems, VIP_Reward, showLevelName, target,
         iconSprite)
  int starNumber = 0;
  int vipLevel = 0;     // at least 1: what a VIP would get
  int bestStarNum = 0;  // before this result
  std::vector<std::string> starTarget;
  ItemList rewardItems;  // what dropped
  std::vector<ItemList> Star_Reward;
  ItemList VIP_Reward;
  std::string showLevelName;  // the VIP level's
  std::string target, iconSprite;
  LevelRecord Full_Message;
};

struct ChallengeFailedResultMessage {  // what a result lacks for its next star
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
