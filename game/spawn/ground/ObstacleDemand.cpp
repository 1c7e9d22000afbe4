#include "game/spawn/ground/ObstacleDemand.h"

#include "engine/data/Templates.h"
#include "game/common/log/VelkarLog.h"
#include "game/obstacles/layout/ObstacleGroup.h"
#include "game/road/maps/MapRandom.h"
#include "game/spawn/pieces/Obstacles.h"
#include "game/spawn/pool/SpawnManager.h"

namespace game {

// Counts the obstacles on the road piece that an entry of the map plan specifies. The keys of `counts` are
// obstacle numbers (see SpawnManager.h). Returns false if the piece has no template or lacks the components that
// contain its layouts.
static bool countObstacles(int scene, const MapContent& entry, std::map<int, int>& counts) {
  std::string theme = std::to_string(scene),
              path = "Scene" + theme + "/Road_" + theme + "_" + std::to_string(entry.mapID);
  auto piece = findTemplate(path);
  auto schemes = piece ? piece->get<Obstacles>() : nullptr;
  if (!schemes) return false;
  if (entry.obstacleID < 1 || entry.obstacleID > int(schemes->obstacle.size())) return true;
  auto scheme = schemes->obstacle[size_t(entry.obstacleID) - 1];
  if (!scheme) return true;
  auto group = scheme->get<ObstacleGroup>();
  if (!group) return false;
  for (auto& obstacle : group->obstacleInfoList)
    if (obstacle) ++counts[obstacle->obstacleID];
  return true;
}

std::map<int, int> maxObstacleCounts(const MapRandom& plan) {
  std::map<int, int> most;
  auto number = [](int n) { return std::to_string(n); };
  for (auto& list : plan.mapContentArrList) {
    for (auto& entry : list.mapContents) {
      std::map<int, int> counts;
      if (entry.type == MapType::指定 && !countObstacles(list.SceneID, entry, counts)) continue;
      VelkarLog::Log("Road_" + number(list.SceneID) + "_" + number(entry.mapID) + " 障碍方案：" +
                     number(entry.obstacleID));
      for (auto [id, count] : counts) {
        VelkarLog::Log("Obstacle ID : " + number(id) + " Num : " + number(count));
        most[id] = std::max(most[id], count);
      }
    }
  }
  VelkarLog::Log("-------------------障碍最大数量-----------------------------");
  return most;
}

std::vector<int> listObstacleCounts(const std::map<int, int>& most) {
  auto registry = SpawnManager::Instance();
  std::vector<int> numbers(registry ? registry->prefabs.size() : 0);
  for (auto [id, count] : most) {
    auto known = id >= 1 && size_t(id) <= numbers.size() ? registry->prefabs[size_t(id) - 1] : nullptr;
    if (known) numbers[size_t(id) - 1] = count;
    VelkarLog::Log("Obstacle ID : " + std::to_string(id) + " 名称：" + (known ? known->name : "未知") +
                   " Num : " + std::to_string(count));
  }
  return numbers;
}

}  // namespace game
