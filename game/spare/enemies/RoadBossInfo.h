/*
 * A plain data record whose fields are both 0 unless set.
 */
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

struct RoadBossInfo {
  RECORD(RoadBossInfo, petId, createDis)
  int petId = 0;
  float createDis = 0;
};

}  // namespace game
