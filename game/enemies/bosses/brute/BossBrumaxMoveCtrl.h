#pragma once
#include "game/run/movement/CommonMoveCtrl.h"

namespace game {

// Moves the brute smoothly to the distance from the hero that BossBrumaxCtrl sets.
class BossBrumaxMoveCtrl final : public CommonMoveCtrl {
 public:
  COMPONENT(BossBrumaxMoveCtrl, CommonMoveCtrl, curDistance, targetDistance, distanceChangeSpeed, SetDistance)
  void OnUpdate() override;
  void onTriggerEnter(Ref<Collider>) override {}  // the brute ignores obstacles and its own stones
  void SetDistance(float dis, bool isInit);       // changes the distance immediately if `isInit` is true

  float curDistance = 0, targetDistance = 0;
  float distanceChangeSpeed = 0.5f;  // fraction of the remaining difference by which `curDistance` changes per second
};

}  // namespace game
