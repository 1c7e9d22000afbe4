#include "game/spawn/ground/MapRandomManager.h"

#include "game/road/maps/MapRandom.h"

namespace game {

REGISTER(MapRandomManager)
REGISTER(MapRandomInfo)

std::map<int, Ref<MapRandom>> MapRandomManager::GetMapRandomDict() const {
  std::map<int, Ref<MapRandom>> plans;
  for (size_t i = 0; i < mapRandomList.size(); ++i) plans[int(i)] = mapRandomList[i];
  return plans;
}

}  // namespace game
