#pragma once
#include "game/run/movement/CommonMoveCtrl.h"

namespace game {

// Smoothly changes the brute's distance from the hero to the one that BossBrumaxCtrl sets.
class BossBrumaxMoveCtrl final : public CommonMoveCtrl {
 public:
  COMPONENT(BossBrumaxMoveCtrl, CommonMoveCtrl, curDistance, targetDistance, distanceChangeSpeed, SetDistance)
  void OnUpdate() override;
  void onTriggerEnter(Ref<Collider>) override {}  // the brute ignores obstacles and its own stones
  void SetDistance(float dis, bool isInit);       // changes the distance immediately if `isInit` is true

  float curDistance = 0, targetDistance = 0;
  float distanceChangeSpeed = 0.5f;  // how quickly `curDistance` approaches `targetDistance`
};

}  // namespace game
