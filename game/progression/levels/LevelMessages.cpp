/*
 * Copies the parts of a level's table row that the screens need into small records for the level
 * list, the details, the run and the result. The first two also keep a shared pointer to the whole
 * row, while the others copy from a reference and don't hold on to it. Star goals are indexed from
 * 0, so the number of stars earned is also the index of the next goal.
 */
#include "game/progression/levels/LevelMessages.h"

#include "game/common/gamedata/Item.h"

namespace game {

REGISTER(ModelLevelSimpleMessage)
REGISTER(ModelLevelShowMessage)
REGISTER(ModelLevelGameMessage)
REGISTER(GameOverMessage)
REGISTER(ChallengeFailedResultMessage)

ModelLevelSimpleMessage::ModelLevelSimpleMessage(LevelRecord level, int bestStars, bool isOpen)
    : id(level->levelID),
      iconSpriteName(level->iconSpriteName),
      starNumber(bestStars),
      target(level->getTargetDescription(bestStars)),
      physicalConsumption(level->physicalConsumption),
      Gift_Package_Reward(level->getGiftPackageReward()),
      isOpen(isOpen),
      Full_Message(std::move(level)) {}

// `Full_Message` takes over `level` and must stay the last member in the struct: members are
// initialized in the order of declaration, and those after it would read a null pointer. `target`
// is the goal for the first star, whatever `bestStars` is.
ModelLevelShowMessage::ModelLevelShowMessage(LevelRecord level, int bestStars, int vipLevel, std::string vipName)
    : id(level->levelID),
      starTargets(level->getTargetsDescription()),
      starNumber(bestStars),
      target(level->getTargetDescription(0)),
      levelName(level->description),
      probablyRewardSpriteName(level->getLevelRewardSpriteNames()),
      Star_Reward(level->getStarReward()),
      levelTargetId(level->GetTargetIdArry()),
      callIdArry(level->GetCallIdArry()),
      vipReward(level->getVIPRewardByVIPLevel(vipLevel)),
      showVIPLevel(std::move(vipName)),
      physicalPoint(level->physicalConsumption),
      levelType(LevelType(level->levelType)),
      iconSprite(level->iconSpriteName),
      levelRewards(level->GetLevelRewardItems()),
      Full_Message(std::move(level)) {}

ModelLevelGameMessage::ModelLevelGameMessage(const ModelLevelMessage& level)
    : iconSpriteName(level.iconSpriteName),
      starConditions(level.getStarCondition()),
      targetID(level.GetTargetIdArry()),
      type(UIModeType(level.UILevelType)),
      unit(level.Unit),
      gameRewardTweenIconSpriteName(level.gameTweenIconSprite),
      levelType(LevelType(level.levelType)),
      ShootType(level.ShootMode) {
  // Keeps the descriptions parallel to `starConditions`, with one per star.
  for (int star = 0; star < int(starConditions.size()); ++star)
    targetDescriptions.push_back(level.getTargetDescription(star));
}

ChallengeFailedResultMessage::ChallengeFailedResultMessage(const ModelLevelMessage& level, int result)
    : starNumber(level.isTimeLimit() ? 0 : level.getResultStarNum(result)),
      targetPoint(result),
      spriteName(level.iconSpriteName),
      Unit(level.Unit),
      type(UIModeType(level.UILevelType)),
      gameType(level.levelType),
      time(level.limitTime) {
  auto& stars = level.getStarCondition();
  // With goals 100, 200 and 300, a result of 150 earns one star and leaves 200 - 150 = 50. Once
  // all stars are earned there is no next goal, and the value stays 0.
  if (size_t(starNumber) < stars.size()) remainNeedToComplete = stars[size_t(starNumber)] - result;
}

}  // namespace game
