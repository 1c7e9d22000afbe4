// How far the player has come: which levels are open, and the best result in each. It is stored as a whole after every
// change. Levels open one after another as they are won; the item "GameLevel" opens the first so many too.
#pragma once
#include <optional>

#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"

namespace game {

class ModelLevelCompleteMessage {  // one level's progress
 public:
  ModelLevelCompleteMessage() = default;
  ModelLevelCompleteMessage(int level, bool isOpen) : _levelID(level), _canChallenge(isOpen) {}
  int _levelID = 0;  // from 1
  bool _canChallenge = false;
  int _starNum = 0;
  int _bestScore = 0;               // 0: none
  std::string showMessage() const;  // for logs

  std::string write() const;  // "1,1,3,42"
  static std::optional<ModelLevelCompleteMessage> read(const std::string&);
};

class ModelLevelCompleteManager {
 public:
  static constexpr const char* COMPLETE_MESSAGE = "complete_message";
  static ModelLevelCompleteManager& instance();

  void Init(int levelNumber);  // reads what is stored, for a table of so many levels
  void Read(int levelNumber);
  void Save() const;

  int NextChallengeLevel() const;   // the highest open level; 0 before Init
  int GetStarNum(int level) const;  // the best so far; throws if there is no such level
  int GetAllStarNumber() const;
  // The current level's result. Below 0 it was lost, and can't be the best. In a time limit's level the lowest is.
  void UpdateMessage(int score, int starNum, bool isTimeLimit, bool isOpenNext);
  void UpdateMessageStar(int starNum);
  void openLevel();  // the first ones, as the item says
  void OnItemCountChangeEvent(Ref<Object> sender, const GameEvent&);

 private:
  ModelLevelCompleteMessage& current();
  std::vector<ModelLevelCompleteMessage> completeMessages;  // level 1 first
};

}  // namespace game
