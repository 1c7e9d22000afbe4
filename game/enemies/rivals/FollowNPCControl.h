// Controls a runner that chases the hero. The runner comes closer at certain points of the road (`DecreaseNPCDistance`).
// Whenever it touches the hero, it hurts him and falls back. While the hero rushes, a negative `accDistance` makes it
// fall back too. The runner disappears at the end of `distanceCurve`, when the hero dies and at the end of the level.
#pragma once
#include "game/common/gamedata/GameEvent.h"
#include "game/run/movement/CommonMoveCtrl.h"

namespace game {

class FollowNPCControl final : public CommonMoveCtrl {
 public:
  COMPONENT(FollowNPCControl, CommonMoveCtrl, accDistance, curDistance, targetDistance, distanceChangeSpeed)
  void onDestroy() override;
  void onTriggerEnter(Ref<Collider>) override;
  void Init() override;
  void OnUpdate() override;
  void OnDecreaseNPCDistanceEvent(Ref<Object>, const GameEvent&);
  void OnCharacterAcc(Ref<Object>, const GameEvent&);

  // `curDistance` is added to the value of `distanceCurve`, and slowly approaches `targetDistance`.
  float curDistance = 0, targetDistance = 0;
  float accDistance = 0;  // `targetDistance` is set to this when the hero starts to rush, and to 0 when the rush ends
  float distanceChangeSpeed = 0.5f;

 private:
  bool isChaseOver() const;
};

// A trigger on the road. When the hero enters it, the runners that chase him come closer.
class DecreaseNPCDistance final : public Component {
 public:
  COMPONENT(DecreaseNPCDistance, Component, distance, isTrigger)
  float distance = 10;
  bool isTrigger = false;  // true once the hero has entered the trigger; reset when the component is enabled
  void onEnable() override { isTrigger = false; }
  void onTriggerEnter(Ref<Collider>) override;
};

}  // namespace game
