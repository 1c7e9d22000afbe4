#pragma once
#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"

namespace game {

class MonsterControl;
class ObstacleComponent;

struct MonsterDieEvent : GameEvent {  // carries one of the two
  static constexpr const char* name = "MONSTER_DIE_EVENT";
  explicit MonsterDieEvent(Ref<MonsterControl> monster) : GameEvent(name), monsterCtrl(monster) {}
  explicit MonsterDieEvent(Ref<ObstacleComponent> obstacle) : GameEvent(name), obstacleComp(obstacle) {}
  Ref<MonsterControl> monsterCtrl;
  Ref<ObstacleComponent> obstacleComp;  // one that counts as a monster
};

struct MonsterAwakeEvent : GameEvent {  // wakes those that sleep around the sender, a scene object
  static constexpr const char* name = "MONSTER_AWAKE_EVENT";
  MonsterAwakeEvent() : GameEvent(name) {}
};
Ref<SceneObject> shooterOf(Ref<Object> sender);

struct DecreaseNPCDistanceEvent : GameEvent {  // the chasing runner closes in
  static constexpr const char* name = "DECREASE_NPC_DISTANCE_EVT";
  explicit DecreaseNPCDistanceEvent(float descreaseDis) : GameEvent(name), descreaseDis(descreaseDis) {}
  float descreaseDis;
};

}  // namespace game
