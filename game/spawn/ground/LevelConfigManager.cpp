#include "game/spawn/ground/LevelConfigManager.h"

#include "game/camera/CameraFollow.h"
#include "game/common/log/VelkarLog.h"
#include "game/road/maps/MapRandom.h"
#include "game/run/level/StartCGCtrl.h"
#include "game/spawn/ground/GroundManager.h"
#include "game/spawn/pieces/RoadAssetInfo.h"

namespace game {

REGISTER(LevelConfigManager::LevelConfig)
REGISTER(LevelConfigManager)

Ref<LevelConfigManager> LevelConfigManager::Instance() {
  if (!instance) instance = world.findFirst<LevelConfigManager>();
  return instance;
}

Ref<MapRandom> LevelConfigManager::InitLevelConfig(int levelID) {
  if (levelID < 1 || levelID > int(levelConfigs.size())) {
    VelkarLog::Log("关卡数据丢失！：" + std::to_string(levelID));
    return nullptr;
  }
  auto& config = levelConfigs[size_t(levelID) - 1];
  if (CameraFollow::Instance) CameraFollow::Instance->SetCameraAttribute(config.cameraAttriID, false);
  if (StartCGCtrl::Instance) StartCGCtrl::Instance->SetStartScene(config.startSceneID);
  return config.mapRandom;
}

void LevelConfigManager::AddLevelConfig() {
  levelConfigs.assign(size_t(object().childCount()), {});
  for (size_t i = 0; i < levelConfigs.size(); ++i)
    if (auto level = object().find("Level" + std::to_string(i + 1)))
      levelConfigs[i].mapRandom = level->get<MapRandom>();
}

void LevelConfigManager::InitRoadAssetInfo() {
  auto road = GroundManager::Instance();
  roadAssetInfos.assign(size_t(object().childCount()), nullptr);
  for (size_t i = 0; i < roadAssetInfos.size(); ++i) {
    auto level = object().find("Level" + std::to_string(i + 1));
    if (!level) continue;
    while (auto old = level->get<RoadAssetInfo>()) destroyNow(old);
    roadAssetInfos[i] = level->add<RoadAssetInfo>();
    if (auto plan = level->get<MapRandom>(); plan && road)
      road->GetMapAssetInfo(plan, roadAssetInfos[i]->spawnObstacleNum);
  }
}

}  // namespace game
