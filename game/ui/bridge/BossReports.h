// What fights tell the screens of a run.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"

namespace game {

ENUM(BossType, Boss1, Boss2, Boss3)  // places of the boss bar
ENUM(AttackBossType, 加速攻击, 小球攻击)

struct BossHurtInfo {  // a number to float away from where a boss was hit
  RECORD(BossHurtInfo, AttackType, ShowWorldPos, HurtNum)
  AttackBossType AttackType{};
  Vec3 ShowWorldPos;
  int HurtNum = 0;
};

struct KillMosterEvent : GameEvent {  // a monster has died, or an obstacle that counts as one
  static constexpr const char* Evt_Tag = "";
  KillMosterEvent(Vec3 position, bool isShoot) : GameEvent(Evt_Tag), position(position), isShoot(isShoot) {}
  Vec3 position;
  bool isShoot;  // by fighting
};

}  // namespace game
