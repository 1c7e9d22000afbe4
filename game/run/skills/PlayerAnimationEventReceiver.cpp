#include "game/run/skills/PlayerAnimationEventReceiver.h"

#include "game/run/level/QualityManager.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/skills/PlayerAttackCtrl.h"

namespace game {

REGISTER(PlayerAnimationEventReceiver)

// Returns the attack component of the player's hero, even if the event comes from another model.
static Ref<PlayerAttackCtrl> attacks() {
  auto player = PlayerControl::Instance();
  return player ? player->attackCtrl : nullptr;
}

void PlayerAnimationEventReceiver::HideCloak() {
  if (auto cloak = object().find("pifeng")) destroy(cloak);
}
void PlayerAnimationEventReceiver::StartBattle() {
  if (auto attack = attacks()) attack->StartSingleManBattle();
}
void PlayerAnimationEventReceiver::CreateBeatParticle() {
  if (auto attack = attacks(); attack && !QualityManager::isLow) attack->CreateBeatParticle();
}

}  // namespace game
