#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

struct ObstacleComponentFieldInfo;

class MonsterObstacleControl final : public Component {  // a small monster that is an obstacle of the road
 public:
  COMPONENT(MonsterObstacleControl, Component, monsterTrans, health, curHealth, flyToPlayer, flySpeed, StayPosID)
  Ref<SceneObject> monsterTrans;  // its model
  float health = 3, curHealth = 0;
  bool flyToPlayer = false;
  float flySpeed = 5;
  int StayPosID = 0;  // beside the hero, from 1

  void Init() { curHealth = health; }
  void Serialized(ObstacleComponentFieldInfo&) const;
  void Deserialize(const ObstacleComponentFieldInfo&);
};

}  // namespace game
