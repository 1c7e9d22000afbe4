#include "game/enemies/bosses/brute/BossBrumaxMoveCtrl.h"

#include "game/run/movement/Master.h"

namespace game {

REGISTER(BossBrumaxMoveCtrl)

void BossBrumaxMoveCtrl::OnUpdate() {
  if (!Master::IsGameRun()) return;
  curDistance = lerp(curDistance, targetDistance, Time::delta * distanceChangeSpeed);
  UpdateMove(curDistance, 1);
}
void BossBrumaxMoveCtrl::SetDistance(float dis, bool isInit) {
  targetDistance = dis;
  if (isInit) curDistance = dis;
}

}  // namespace game
