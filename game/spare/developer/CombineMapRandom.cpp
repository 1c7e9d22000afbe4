/*
 * Joins the scenes, libraries and packages of several sources into one plan, shifting the indices
 * in the scenes so that they still point at the right entries in the joined lists.
 */
#include "game/spare/developer/CombineMapRandom.h"

#include "game/common/log/VelkarLog.h"
#include "game/road/maps/MapRandom.h"

namespace game {

REGISTER(CombineMapRandom)

static void append(std::vector<MapLib>& to, const std::vector<MapLib>& from) {
  for (auto& lib : from) to.emplace_back(lib.maps, lib.info);
}

void CombineMapRandom::Combine() {
  mapContentArrOffset = randomOffset = packageOffset = 0;
  if (mapRandoms.empty()) return VelkarLog::Error("待合并的地图配置为空！");
  // The result is collected here first, because the target may be one of the sources.
  std::vector<MapContentArr> scenes;
  std::vector<MapLib> libraries, packages;
  for (auto& source : mapRandoms) {
    if (!source) continue;
    for (auto& scene : source->mapContentArrList) {
      auto& merged = scenes.emplace_back();
      merged.SceneID = scene.SceneID;
      for (auto& c : scene.mapContents) {
        // A source's indices start at 0, so they move past the entries merged before it: after 3
        // libraries, library 0 of the next source becomes 3. Other types keep their mapID.
        int offset = c.type == MapType::随机 ? randomOffset : c.type == MapType::打组 ? packageOffset : 0;
        merged.mapContents.emplace_back(c.type, c.mapID + offset, c.obstacleID, c.speed, 1, 1);
      }
    }
    append(libraries, source->mapLib);
    append(packages, source->mapPackage);
    // The offsets change after the whole source is done, because its scenes share one numbering.
    mapContentArrOffset = int(scenes.size());
    randomOffset = int(libraries.size());
    packageOffset = int(packages.size());
  }
  auto target = object().getOrAdd<MapRandom>();
  target->mapContentArrList = std::move(scenes);
  target->mapLib = std::move(libraries);
  target->mapPackage = std::move(packages);
}

}  // namespace game
