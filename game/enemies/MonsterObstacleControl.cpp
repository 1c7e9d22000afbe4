#include "game/enemies/MonsterObstacleControl.h"

#include "game/enemies/BossHurtBomb.h"
#include "game/obstacles/layout/LayoutRecords.h"

namespace game {

REGISTER(BossHurtBomb)
REGISTER(MonsterObstacleControl)

void MonsterObstacleControl::Serialized(ObstacleComponentFieldInfo& info) const {
  info.MO_health = health;
  info.MO_flyToPlayer = flyToPlayer;
  info.MO_flySpeed = flySpeed;
  info.MO_StayPosID = StayPosID;
}
void MonsterObstacleControl::Deserialize(const ObstacleComponentFieldInfo& info) {
  health = info.MO_health;
  flyToPlayer = info.MO_flyToPlayer;
  flySpeed = info.MO_flySpeed;
  StayPosID = info.MO_StayPosID;
}

}  // namespace game
