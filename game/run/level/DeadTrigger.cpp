#include "game/run/level/DeadTrigger.h"

#include "engine/physics/Collider.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/run/level/RunKeeper.h"
#include "game/run/movement/Character.h"
#include "game/run/movement/CharacterEvents.h"
#include "game/run/player/Healthy.h"
#include "game/run/player/PlayerControl.h"
#include "game/spawn/ground/GroundManager.h"
#include "game/ui/bridge/KVUIInterface.h"

namespace game {

REGISTER(DeadTrigger)

Vec3 DeadTrigger::GetResurrectPosition() const {
  return rescurrectPoint ? rescurrectPoint->position() : object().position();
}

void DeadTrigger::onTriggerEnter(Ref<Collider> other) {
  if (other->object().tag == "Player") Kill(this);
}

void DeadTrigger::Kill(Ref<DeadTrigger> trigger) {
  auto player = PlayerControl::Instance();
  if (!player || player->character->isDieByTrigger || RunKeeper::hasEnded()) return;
  player->character->isDieByTrigger = true;
  auto road = GroundManager::Instance();
  if (trigger && trigger->rescurrectPoint)
    player->SetResurrectDistance(trigger);
  else if (road && road->curGround)
    player->SetResurrectDistance(road->curGround->EntryPoint());
  if (player->character->isDead) return;  // the hero was already dead when he fell
  if (Healthy::instance) Healthy::instance->isDie = true;
  if (KVUIInterface::instance) KVUIInterface::instance->OnPlayerHurt(0);
  GameEventDispatcher::dispatcherEvent(player, CharacterDieEvent());
}

}  // namespace game
