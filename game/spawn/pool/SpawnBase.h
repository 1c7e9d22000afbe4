// What all collectibles that come from the spawn registry's pools have in common.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

ENUM(SpawnType, 障碍物, 收集物, 道具, 怪物, Num)  // the registry's tables; Num counts them

class SpawnBase : public Component {
 public:
  COMPONENT(SpawnBase, Component, type, spawnID, duration, showRate)
  SpawnType type{};
  int spawnID = 1;     // its place in the table of its kind, from 1
  float duration = 0;  // of its effect
  float showRate = 1;  // the chance that it shows
};

}  // namespace game
