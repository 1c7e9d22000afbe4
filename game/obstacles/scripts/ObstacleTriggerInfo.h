// The records of a level script: its trigger and its steps.
#pragma once
#include "game/leveldata/records/ObstacleTriggerInfoData.h"
#include "game/run/level/Gesture.h"
#include "game/run/movement/AnimatorEvent.h"

namespace game {

class ObstacleTrigger;

using ExecuteType = ObstacleExecuteType;
ENUM(ShootTutorialStep, 点击屏幕射击, 使用耀晶杖技能, 使用武器技能)

struct ExecuteConfig : ExecuteConfigInfoData {  // a step of a level script, with default values
  ExecuteConfig() {
    aniSecondParam = 5;
    timeScale = 1;
    timeScaleTime = 2;
  }
};

struct ObstacleTriggerInfo : ObstacleTriggerInfoData {
  static std::shared_ptr<ObstacleTriggerInfo> CreateObstacleTriggerFieldInfo(ObstacleTrigger&);  // for the level editor
  void GetData(const ObstacleTrigger&);
};

}  // namespace game
