// A chaser: it comes closer as the road tells it, falls back while the hero rushes, and hurts him as long as it
// has him.
#pragma once
#include "game/common/gamedata/GameEvent.h"
#include "game/run/movement/CommonMoveCtrl.h"

namespace game {

class FollowNPCControl final : public CommonMoveCtrl {
 public:
  COMPONENT(FollowNPCControl, CommonMoveCtrl, accDistance, curDistance, targetDistance, distanceChangeSpeed)
  void onDestroy() override;
  void onTriggerEnter(Ref<Collider>) override;
  void onTriggerStay(Ref<Collider>) override;
  void Init() override;
  void OnUpdate() override;
  void OnDecreaseNPCDistanceEvent(Ref<Object>, const GameEvent&);
  void OnCharacterAcc(Ref<Object>, const GameEvent&);

  // Beside what the curve says: now, and what it eases to.
  float curDistance = 0, targetDistance = 0;
  float accDistance = 0;  // while the hero rushes
  float distanceChangeSpeed = 0.5f;
};

class DecreaseNPCDistance final : public Component {  // a volume on the road: the chasers come closer
 public:
  COMPONENT(DecreaseNPCDistance, Component, distance, isTrigger)
  float distance = 10;
  bool isTrigger = false;  // once each time it is enabled
  void onEnable() override { isTrigger = false; }
  void onTriggerEnter(Ref<Collider>) override;
};

}  // namespace game
