#pragma once
#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"

namespace game {

class MonsterControl;
class ObstacleComponent;

// Sent when a monster dies. Either `monsterCtrl` or `obstacleComp` is set.
struct MonsterDieEvent : GameEvent {
  static constexpr const char* name = "MONSTER_DIE_EVENT";
  explicit MonsterDieEvent(Ref<MonsterControl> monster) : GameEvent(name), monsterCtrl(monster) {}
  explicit MonsterDieEvent(Ref<ObstacleComponent> obstacle) : GameEvent(name), obstacleComp(obstacle) {}
  Ref<MonsterControl> monsterCtrl;
  Ref<ObstacleComponent> obstacleComp;  // an obstacle that counts as a monster
};

// Wakes the sleeping monsters near the sender, which is a scene object or a component.
struct MonsterAwakeEvent : GameEvent {
  static constexpr const char* name = "MONSTER_AWAKE_EVENT";
  MonsterAwakeEvent() : GameEvent(name) {}
};
Ref<SceneObject> shooterOf(Ref<Object> sender);  // returns the scene object of a MonsterAwakeEvent's sender

// Makes the runners that chase the hero come closer.
struct DecreaseNPCDistanceEvent : GameEvent {
  static constexpr const char* name = "DECREASE_NPC_DISTANCE_EVT";
  explicit DecreaseNPCDistanceEvent(float descreaseDis) : GameEvent(name), descreaseDis(descreaseDis) {}
  float descreaseDis;
};

}  // namespace game
