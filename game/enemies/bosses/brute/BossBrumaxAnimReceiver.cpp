/*
 * Forwards animation events to the boss, which decides what they mean for the fight. Events that
 * could still arrive from a clip after the boss's death are dropped for the end of a hurt
 * animation and for hits on the hero. `bossCtrl` is used without a check, so it must be assigned.
 */
#include "game/enemies/bosses/brute/BossBrumaxAnimReceiver.h"

#include "game/camera/CameraFollow.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/log/VelkarLog.h"
#include "game/enemies/bosses/brute/BrumaxBoss.h"
#include "game/run/movement/CharacterEvents.h"
#include "game/ui/bridge/KVUIInterface.h"

namespace game {

REGISTER(BossBrumaxAnimReceiver)

void BossBrumaxAnimReceiver::DoAttack(int attackId) {
  VelkarLog::Log("DoAttack : ", attackId);
  bossCtrl->OnAttackAnimStart(attackId);
}
// Uses the attack that the boss has currently chosen, whereas `DoAttack` gets the number from the
// clip.
void BossBrumaxAnimReceiver::StartAttack() { bossCtrl->OnAttackAnimStart(bossCtrl->AttackID); }
void BossBrumaxAnimReceiver::EndAttack() { bossCtrl->OnAttackAnimEnd(); }
void BossBrumaxAnimReceiver::EndHurt() {
  if (bossCtrl->stats != BossBrumaxStats::死亡) bossCtrl->OnHurtAnimEnd();
}
void BossBrumaxAnimReceiver::CreateLaser() { bossCtrl->CreateLaser(); }

void BossBrumaxAnimReceiver::DoHurt(int damage) {
  if (bossCtrl->stats == BossBrumaxStats::死亡) return;
  if (CameraFollow::Instance) CameraFollow::Instance->MediumCameraShake();
  GameEventDispatcher::dispatcherEvent(this, CharacterGetHurtEvent(float(damage), false));
  // Only the blow has this extra effect on the screen.
  if (bossCtrl->AttackID == BrumaxBoss::Blow && KVUIInterface::instance) KVUIInterface::instance->PlayBossAttact();
}

}  // namespace game
