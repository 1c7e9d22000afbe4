#include "game/obstacles/ObstacleGroup.h"

#include "game/leveldata/records/ObstacleGroupData.h"
#include "game/run/movement/Master.h"
#include "game/run/player/PlayerControl.h"
#include "game/spawn/pool/SpawnManager.h"

namespace game {

REGISTER(ObstacleAnimClip)
REGISTER(ObstacleComponentFieldInfo)
REGISTER(ObstacleGroup)

void ObstacleGroup::CreateObstacleGroup(const ObstacleGroupData& data, bool /*isPlaying*/) {
  ShowDistance = data.ShowDistance;
  obstacleInfoList.clear();
  for (auto& info : data.obstacleInfoList)
    if (info)
      obstacleInfoList.push_back({info->obstacleID, info->localPosition, info->localRotation, info->localScale});
}

void ObstacleGroup::ShowObstacles() {
  obstacleObjs.assign(obstacleInfoList.size(), nullptr);
  startShow = !obstacleInfoList.empty();
}

void ObstacleGroup::onFrame() {
  if (!startShow || !Master::IsGameRun() || !PlayerControl::instance) return;
  auto& hero = PlayerControl::instance->object();
  Vec3 at = hero.position(), ahead = hero.forward();
  for (size_t i = 0; i < obstacleInfoList.size(); ++i) {
    auto& info = obstacleInfoList[i];
    Vec3 way = object().toWorld(info.localPosition) - at;
    if (!info.isSpawned) {
      if (way.lengthSquared() < ShowDistance * ShowDistance) show(i);
    } else if (!info.isHide && dot(way, ahead) < 0 && way.lengthSquared() > HideDistance * HideDistance) {
      info.isHide = true;
      if (SpawnManager::instance) SpawnManager::instance->AddObjectToPool(std::exchange(obstacleObjs[i], nullptr));
    }
  }
}

void ObstacleGroup::show(size_t i) {
  auto& info = obstacleInfoList[i];
  info.isSpawned = true;
  info.isHide = false;
  auto obstacle = SpawnManager::instance ? SpawnManager::instance->GetObjectFromPool(info.obstacleID) : nullptr;
  if (!obstacle) return;
  obstacle->setParent(&object());
  obstacle->setLocalPosition(info.localPosition);
  obstacle->setLocalRotation(info.localRotation);
  obstacle->setLocalScale(info.localScale);
  obstacle->setActive(true);
  obstacleObjs[i] = obstacle;
}

void ObstacleGroup::PutbackObstacles() {
  startShow = false;
  for (auto& info : obstacleInfoList) info.isSpawned = false;
  for (auto& obstacle : std::exchange(obstacleObjs, {}))
    if (obstacle && SpawnManager::instance) SpawnManager::instance->PutbackSpawnObject(obstacle);
  callLater("tellPutback", 0);
}

void ObstacleGroup::tellPutback() {
  if (auto piece = object().parent()) piece->sendUp("OnPutbackObstaclesObstacleOver");
}

}  // namespace game
