// Data about fights that is sent to the user interface during a run.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"

namespace game {

ENUM(BossType, Boss1, Boss2, Boss3)  // which boss a health bar belongs to; ignored
ENUM(AttackBossType, 加速攻击, 小球攻击)

// The damage dealt by a hit, shown as a number that floats away from the boss.
struct BossHurtInfo {
  RECORD(BossHurtInfo, AttackType, ShowWorldPos, HurtNum)
  AttackBossType AttackType{};
  Vec3 ShowWorldPos;
  int HurtNum = 0;
};

// Published when a monster dies, or when an obstacle that counts as a monster is destroyed or touched by the hero.
struct KillMosterEvent : GameEvent {
  static constexpr const char* Evt_Tag = "";
  KillMosterEvent(Vec3 position, bool isShoot) : GameEvent(Evt_Tag), position(position), isShoot(isShoot) {}
  Vec3 position;
  bool isShoot;  // true for a monster, false for an obstacle
};

}  // namespace game
