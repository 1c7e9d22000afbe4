#include "game/obstacles/ObstacleGroup.h"

#include "game/leveldata/records/ObstacleGroupData.h"

namespace game {

REGISTER(ObstacleAnimClip)
REGISTER(ObstacleComponentFieldInfo)
REGISTER(ObstacleGroup)

void ObstacleGroup::CreateObstacleGroup(const ObstacleGroupData& data, bool /*isPlaying*/) {
  ShowDistance = data.ShowDistance;
  obstacleInfoList.clear();
  for (auto& info : data.obstacleInfoList)
    if (info) obstacleInfoList.push_back({info->obstacleID});
}

void ObstacleGroup::PutbackObstacles() { callLater("tellPutback", 0); }

void ObstacleGroup::tellPutback() {
  if (auto piece = object().parent()) piece->sendUp("OnPutbackObstaclesObstacleOver");
}

}  // namespace game
