// The objects that a level needs in its pools before the run starts (content/PreloadingData/Level<id>.xml).
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

struct PreloadingBuildData {
  RECORD(PreloadingBuildData, buildName, count)
  std::string buildName;
  int count = 0;
};

struct PreloadingObstacleData {
  RECORD(PreloadingObstacleData, obstacleID, count)
  int obstacleID = 0;  // number in the spawn registry (SpawnManager), counted from 1
  int count = 0;
};

struct PreloadingData {
  RECORD(PreloadingData, buildDataList, obstacleDataList, monsterDataList)
  std::vector<PreloadingBuildData> buildDataList;
  std::vector<PreloadingObstacleData> obstacleDataList;
  std::vector<int> monsterDataList;  // numbers in the spawn registry (SpawnManager), counted from 1
};

}  // namespace game
