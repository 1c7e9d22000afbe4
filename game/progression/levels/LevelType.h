// The types of campaign levels, and related enums.
#pragma once
#include "engine/core/Names.h"
#include "engine/core/Type.h"

namespace game {

ENUM(LevelType, KillEnemy = 1, Protect, KillSpecialEnemy, KillBoss, HoldTime, GetPickup, ChallengLv)
ENUM(UIModeType, NormalShow = 1, TimeAdd, TimeLimit)  // in `TimeLimit` levels, the lowest result is stored as the best
ENUM(ModeDegree, Easy, Normal, Hard)
ENUM(EnterGameResult, Success, Last_Level_Not_Complete, Lock_Physical, Lock_Star)

}  // namespace game
