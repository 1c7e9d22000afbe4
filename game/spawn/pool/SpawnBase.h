// Base class of collectibles that are taken from SpawnManager's pools.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// The tables that `SpawnManager::GetSpawnObject` uses: obstacles, pickups, props and monsters. `Num` is the number of
// tables.
ENUM(SpawnType, 障碍物, 收集物, 道具, 怪物, Num)

class SpawnBase : public Component {
 public:
  COMPONENT(SpawnBase, Component, type, spawnID, duration, showRate)
  SpawnType type{};
  int spawnID = 1;  // number in SpawnManager's table for this type, counted from 1
  // Duration of a prop's effect in seconds; 0 means 10 s. If the prop gives the hero a pet, this is the pet's number,
  // counted from 1.
  float duration = 0;
  float showRate = 1;  // probability that a prop appears, from 0 to 1; not used for other types
};

}  // namespace game
