#pragma once
#include "game/run/movement/CommonMoveCtrl.h"

namespace game {

class BossBrumaxMoveCtrl final : public CommonMoveCtrl {  // eases towards the distance that the boss asks for
 public:
  COMPONENT(BossBrumaxMoveCtrl, CommonMoveCtrl, curDistance, targetDistance, distanceChangeSpeed, SetDistance)
  void OnUpdate() override;
  void onTriggerEnter(Ref<Collider>) override {}  // it tramples on everything, and its stones are its own
  void SetDistance(float dis, bool isInit);       // isInit: at once

  float curDistance = 0, targetDistance = 0;
  float distanceChangeSpeed = 0.5f;  // the share of the way in a second, roughly
};

}  // namespace game
