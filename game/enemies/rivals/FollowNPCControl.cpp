#include "game/enemies/rivals/FollowNPCControl.h"

#include "engine/physics/Collider.h"
#include "engine/sound/AudioSource.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/enemies/monster/MonsterEvents.h"
#include "game/run/movement/CharacterEvents.h"
#include "game/run/movement/Master.h"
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
  if (isChaseOver()) return destroy(Ref(&object()));
  if (!updateNormalDistance()) return;
  curDistance = lerp(curDistance, targetDistance, Time::delta * distanceChangeSpeed);
  // The hero has already moved in this frame. If this were ignored, the runner would come closer to him during long
  // frames, and could hurt him without a warning.
  auto hero = PlayerControl::Instance();
  float step = hero && hero->characterState ? hero->GetCurrentSpeed() * Time::delta : 0;
  UpdateMove(curDistance + normalDistance - step, 1);
}

// Returns whether the runner has to disappear. A curve with a single key never ends.
bool FollowNPCControl::isChaseOver() const {
  float end = distanceCurve.duration();
  return (end > 0 && disTime >= end) || Master::GameState == GameState::Die || RunKeeper::hasEnded();
}

void FollowNPCControl::OnCharacterAcc(Ref<Object>, const GameEvent& event) {
  auto& acc = static_cast<const CharacterAccEvent&>(event);
  if (acc.characterCtrl && acc.characterCtrl->IsPlayer()) targetDistance = acc.isAcc ? accDistance : 0;
}
void FollowNPCControl::OnDecreaseNPCDistanceEvent(Ref<Object>, const GameEvent& event) {
  targetDistance += static_cast<const DecreaseNPCDistanceEvent&>(event).descreaseDis;
  if (auto voice = get<AudioSource>()) voice->play();
}

void FollowNPCControl::onTriggerEnter(Ref<Collider> other) {
  if (other->object().tag != "Player") return CharacterControl::onTriggerEnter(other);
  GameEventDispatcher::dispatcherEvent(this, CharacterGetHurtEvent(10, true));
  curDistance = targetDistance = 0;  // falls back, because a second touch would usually kill the hero
}

void DecreaseNPCDistance::onTriggerEnter(Ref<Collider> other) {
  if (isTrigger || other->object().tag != "Player") return;
  isTrigger = true;
  GameEventDispatcher::dispatcherEvent(PlayerControl::Instance(), DecreaseNPCDistanceEvent(distance));
}

}  // namespace game
