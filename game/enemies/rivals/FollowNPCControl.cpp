#include "game/enemies/rivals/FollowNPCControl.h"

#include "engine/physics/Collider.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/enemies/monster/MonsterEvents.h"
#include "game/run/movement/CharacterEvents.h"
#include "game/run/player/PlayerControl.h"

namespace game {

REGISTER(FollowNPCControl)
REGISTER(DecreaseNPCDistance)

void FollowNPCControl::Init() {
  CommonMoveCtrl::Init();
  GameEventDispatcher::addListener(DecreaseNPCDistanceEvent::name,
                                   {this, &FollowNPCControl::OnDecreaseNPCDistanceEvent});
  GameEventDispatcher::addListener(CharacterAccEvent::Name, {this, &FollowNPCControl::OnCharacterAcc});
}
void FollowNPCControl::onDestroy() {
  GameEventDispatcher::removeListener(DecreaseNPCDistanceEvent::name,
                                      {this, &FollowNPCControl::OnDecreaseNPCDistanceEvent});
  GameEventDispatcher::removeListener(CharacterAccEvent::Name, {this, &FollowNPCControl::OnCharacterAcc});
}

void FollowNPCControl::OnUpdate() {
  if (!updateNormalDistance()) return;
  curDistance = lerp(curDistance, targetDistance, Time::delta * distanceChangeSpeed);
  UpdateMove(curDistance + normalDistance, 1);
}

void FollowNPCControl::OnCharacterAcc(Ref<Object>, const GameEvent& event) {
  auto& acc = static_cast<const CharacterAccEvent&>(event);
  if (acc.characterCtrl && acc.characterCtrl->IsPlayer()) targetDistance = acc.isAcc ? accDistance : 0;
}
void FollowNPCControl::OnDecreaseNPCDistanceEvent(Ref<Object>, const GameEvent& event) {
  targetDistance += static_cast<const DecreaseNPCDistanceEvent&>(event).descreaseDis;
}

void FollowNPCControl::onTriggerEnter(Ref<Collider> other) {
  if (other->object().tag == "Player")
    onTriggerStay(other);
  else
    CharacterControl::onTriggerEnter(other);
}
void FollowNPCControl::onTriggerStay(Ref<Collider> other) {
  if (other->object().tag == "Player") GameEventDispatcher::dispatcherEvent(this, CharacterGetHurtEvent(10, true));
}

void DecreaseNPCDistance::onTriggerEnter(Ref<Collider> other) {
  if (isTrigger || other->object().tag != "Player") return;
  isTrigger = true;
  GameEventDispatcher::dispatcherEvent(PlayerControl::Instance(), DecreaseNPCDistanceEvent(distance));
}

}  // namespace game
