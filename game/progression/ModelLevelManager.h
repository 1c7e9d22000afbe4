// The campaign's levels, and the one being played.
#pragma once
#include <map>

#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

struct ModelLevelMessage {  // a row of the table "ModelLevelData"
  RECORD(ModelLevelMessage, levelID, levelType, levelTargetID, UILevelType, ShootMode, Star_Condition_Str, limitTime,
         minNumber)
  int levelID = 0;                 // from 1
  int levelType = 0;               // the kind of goal: a LevelType
  std::string levelTargetID;       // what counts towards it: "3,4"; -1: anything
  int UILevelType = 0;             // 3: `minNumber` finishes the level, not the last star
  int ShootMode = 0;               // not 0: the hero starts shooting
  std::string Star_Condition_Str;  // "10#20#30"
  int limitTime = 0;               // seconds
  int minNumber = 0;

  int getFinishGameNumber() const;
  std::vector<int> getStarCondition() const;
  int getLimitTime() const { return limitTime; }
  std::vector<int> GetTargetIdArry() const;
};

class ModelLevelManager final : public Component {
 public:
  COMPONENT(ModelLevelManager, Component, curLevelID, GameFinish, GameDead)
  static constexpr const char* FILE_NAME = "ModelLevelData";
  static Ref<ModelLevelManager> instance();  // the scene's, or none
  int curLevelID = 1;

  std::shared_ptr<ModelLevelMessage> getModelLevelMessage();  // the current one; none if the table lacks it
  void GameFinish(float value);                               // the run's result; below 0 it was lost
  void GameDead(float /*value*/) {}

 private:
  std::map<int, std::shared_ptr<ModelLevelMessage>> levelMessages;
};

}  // namespace game
