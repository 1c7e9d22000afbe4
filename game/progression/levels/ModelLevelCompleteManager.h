// Stores the player's progress in the campaign: which levels are unlocked, and the best result in each. Results are
// saved immediately. Winning a level unlocks the next one. The item "GameLevel" also unlocks levels: if the player owns
// N of these items, the first N levels are unlocked, up to level 30.
#pragma once
#include <optional>

#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"

namespace game {

class ModelLevelCompleteMessage {  // the player's progress in one campaign level
 public:
  ModelLevelCompleteMessage() = default;
  ModelLevelCompleteMessage(int level, bool isOpen) : _levelID(level), _canChallenge(isOpen) {}
  int _levelID = 0;  // IDs start at 1
  bool _canChallenge = false;
  int _starNum = 0;
  int _bestScore = 0;               // 0 if the player has no result yet
  std::string showMessage() const;  // not used

  std::string write() const;  // returns level, isOpen, stars and score: "1,1,3,42"
  // Returns nullopt if the string can't be parsed.
  static std::optional<ModelLevelCompleteMessage> read(const std::string&);
};

class ModelLevelCompleteManager {
 public:
  static constexpr const char* COMPLETE_MESSAGE = "complete_message";
  static ModelLevelCompleteManager& instance();

  void Init(int levelNumber);  // loads the stored progress; `levelNumber` is the number of campaign levels
  void Read(int levelNumber);
  void Save() const;

  int NextChallengeLevel() const;   // the highest unlocked level; 0 before `Init`
  int GetStarNum(int level) const;  // most stars earned so far; throws if there is no such level
  int GetAllStarNumber() const;
  // Stores a result for the current level. A score below 0 means that the level was lost, and is never the best score.
  // If `isTimeLimit` is true, the lowest score is the best one.
  void UpdateMessage(int score, int starNum, bool isTimeLimit, bool isOpenNext);
  void UpdateMessageStar(int starNum);
  void openLevel();  // unlocks one level per "GameLevel" item that the player owns, up to level 30
  void OnItemCountChangeEvent(Ref<Object> sender, const GameEvent&);

 private:
  ModelLevelCompleteMessage& current();
  std::vector<ModelLevelCompleteMessage> completeMessages;  // starts with level 1
};

}  // namespace game
