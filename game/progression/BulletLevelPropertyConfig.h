/*
 * Plain data for a hero's shots at one level, without any logic. Numbers are 0 and the offsets are
 * empty until a record is filled in.
 */
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

struct BulletLevelPropertyConfig {  // a hero's shots at one level; chances in percent
  // This list names every member below, so a new member belongs in both places.
  RECORD(BulletLevelPropertyConfig, level, bulletDamage, bulletNumber, shootRate, bulletOffsets, cdTime, minCdTime,
         bulletBombDamage, bulletBombRange, stunChance, critChance, passChance, countChance, countDamage, slowTime,
         slowPercent, moveSpeed)
  int level = 0;
  float bulletDamage = 0;
  int bulletNumber = 0;
  float shootRate = 0;
  std::string bulletOffsets;  // "-0.5,0,0.5"
  float cdTime = 0, minCdTime = 0, bulletBombDamage = 0, bulletBombRange = 0, stunChance = 0, critChance = 0,
        passChance = 0, countChance = 0, countDamage = 0, slowTime = 0, slowPercent = 0, moveSpeed = 0;
};

}  // namespace game
