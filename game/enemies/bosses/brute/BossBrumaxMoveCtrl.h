#pragma once
#include "game/run/movement/CommonMoveCtrl.h"

namespace game {

// Smoothly brings the boss to the distance from the hero that BossBrumaxCtrl has set.
class BossBrumaxMoveCtrl final : public CommonMoveCtrl {
 public:
  COMPONENT(BossBrumaxMoveCtrl, CommonMoveCtrl, curDistance, targetDistance, distanceChangeSpeed, SetDistance)
  void OnUpdate() override;
  void onTriggerEnter(Ref<Collider>) override {}  // the boss ignores obstacles and its own stones
  void SetDistance(float dis, bool isInit);       // changes the distance immediately if `isInit` is true

  float curDistance = 0, targetDistance = 0;
  float distanceChangeSpeed = 0.5f;  // how quickly `curDistance` approaches `targetDistance`
};

}  // namespace game
