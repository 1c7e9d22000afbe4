// Handles damage to the floating boss, and its death.
#include "engine/core/Random.h"
#include "engine/motion/Animator.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Renderer.h"
#include "game/camera/CameraFollow.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/log/VelkarLog.h"
#include "game/enemies/bosses/BossKill.h"
#include "game/enemies/bosses/floating/BossHurtBomb.h"
#include "game/enemies/bosses/floating/PetBossAwardItem.h"
#include "game/enemies/bosses/floating/PetBossCtrl.h"
#include "game/run/level/RunKeeper.h"
#include "game/run/movement/CharacterEvents.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/player/PlayerModelController.h"
#include "game/run/skills/PlayerAttackCtrl.h"
#include "game/ui/bridge/BossReports.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/framework/MusicManager.h"

namespace game {

using enum PetBossStatus;

static void setSkillsAllowed(bool may) {
  if (KVUIInterface::instance) KVUIInterface::instance->SkillAvailable(may);
}
void PetBossCtrl::SetSkillValiable() { setSkillsAllowed(true); }

void PetBossCtrl::flash(bool isOn) {
  if (petMesh && petMesh->material) petMesh->material->setInt("_ShaderType", isOn);
}

// ---- Hits -------------------------------------------------------------------------------------------
void PetBossCtrl::OnHurt(float damage, AttackBossType type) {
  // Keeps die from running twice and later hits from counting.
  if (curHealth <= deadHealth || stats == 死亡) return;
  curHealth -= damage;
  // The sequence is chosen again after each hit; 300 of 400 health gives 0.75. The check avoids
  // dividing by zero.
  ChangeOrderConfig(health > 0 ? curHealth / health : 0);
  if (auto screens = KVUIInterface::instance)
    screens->ShowBossHurtInfo({type, object().position() + Vec3::up * 7, int(damage)});
  bossBar.update(curHealth, health, bossType);
  MusicManager::PlayOneShotGame("KrellBOSS受伤", false, 0);
  if (curHealth <= deadHealth) return die();
  auto playing = animator ? animator->current() : Animator::Playing();
  // Attacks aren't interrupted: only the normal and hurt clips give way to a new hurt clip.
  // Resetting statsTime restarts the current state's time, so a hit while the boss hovers delays
  // its next attack.
  if (playing.isNamed("Run") || playing.isNamed("Hurt")) {
    animator->setTrigger("HurtTrigger");
    statsTime = 0;
  }
  flash(true);
  // Restarts the time: hits at 0 and 0.2 seconds with hurtParTime 0.3 end the flash at 0.5, not
  // 0.3.
  cancelCalls("RecoverHurtMat");
  callLater("RecoverHurtMat", hurtParTime);
}

void PetBossCtrl::OnSkillHurt() {
  constexpr float protection = 5;
  if (skillHurtProtectedTime >= 0.1f) return;
  OnHurt(roleSkillDamage, AttackBossType::加速攻击);
  skillHurtProtectedTime = protection;
}
// Takes the health to 0, which kills as long as deadHealth isn't negative.
void PetBossCtrl::OnForceDead() { OnHurt(curHealth, AttackBossType::加速攻击); }
void PetBossCtrl::OnBallHurt(float damage) {
  // Must be tested before OnHurt lowers the health. With deadHealth 100 and a damage of 20, a boss
  // at 115 would drop to 95, so time slows down.
  if (stats != 死亡 && deadHealth >= curHealth - damage) startSlowMotion();
  OnHurt(damage, AttackBossType::小球攻击);
}
void PetBossCtrl::onTriggerEnter(Ref<Collider> other) {
  // BossHurtBomb::Kick sets this tag. Bomb then comes back to the boss through OnBallHurt.
  if (other->object().tag != "Bomb") return;
  if (auto ball = other->get<BossHurtBomb>()) ball->Bomb();
}

// ---- Charges ----------------------------------------------------------------------------------------
void PetBossCtrl::OnAccHit(Ref<Object>, const GameEvent& event) {
  auto& charge = static_cast<const CharacterAccHitEvent&>(event);
  if (!charge.isAcc || !hasStarted_) return;
  accHitDamage = charge.damage;
  setSkillsAllowed(false);
  TestPetDied(accHitDamage);
  // A charge of 1 second with hitParShowTime -0.2 hurts after 0.8 seconds; max keeps charges under
  // 0.2 seconds from giving a negative delay.
  callLater("AccHurtBoss", std::max(charge.accTime + hitParShowTime, 0.f));
}

void PetBossCtrl::AccHurtBoss() {
  // The boss may have died between the charge and this call.
  if (!isLive()) return;
  callLater("SetSkillValiable", 1);
  if (CameraFollow::Instance) CameraFollow::Instance->ShakeCamera(shakeInten, shakeLength);
  OnHurt(accHitDamage, AttackBossType::加速攻击);
  giveReward();
  auto attacks = PlayerAttackCtrl::Instance;
  if (attacks) GameEventDispatcher::dispatcherEvent(this, CharacterHitPetBossEvent(attacks->playerControl));
}

void PetBossCtrl::giveReward() {
  if (accHitReward.empty()) return;
  auto reward = accHitReward[size_t(Random::range(0, int(accHitReward.size())))];
  if (!reward) return;
  Vec3 place = object().position() + object().forward() * accHitRewardDis;
  auto item = world.copy(reward, place, object().rotation(), &object())->get<PetBossAwardItem>();
  auto hero = PlayerControl::Instance();
  auto model = hero ? hero->playerModelCtrl : nullptr;
  // Without a target the coins only spread out, but they are still credited.
  if (item) item->Init(model ? Ref<SceneObject>(&model->object()) : nullptr);
}

void PetBossCtrl::DoCameraChange() {
  auto rig = CameraFollow::Instance;
  if (!useAccCameraChange || !rig) return;
  // If the last change hasn't been undone yet, the original settings are already stored.
  if (!isCallPending("RestoreCamera")) preCameraAttri = rig->currentParameterSet();
  rig->ChanageCameraAttri(hitCameraAttri);
  // Must come after the isCallPending check above, which tells whether the original settings are
  // already stored. A repeated change then lasts a full second from now.
  cancelCalls("RestoreCamera");
  callLater("RestoreCamera", 1);
}
void PetBossCtrl::RestoreCamera() {
  if (auto rig = CameraFollow::Instance) rig->restoreParameterSet(preCameraAttri);
}

// ---- Slow motion ------------------------------------------------------------------------------------
void PetBossCtrl::TestPetDied(float damage) {
  if (isPlaySlow || stats == 死亡 || !hasStarted_ || deadHealth < curHealth - damage) return;
  isPlaySlow = true;
  // This state holds back the attacks until the hit lands or act gives up waiting.
  enter(受伤);
  if (auto hero = PlayerControl::Instance()) hero->EnableInput = false;
  setSkillsAllowed(false);
  startSlowMotion();
}

void PetBossCtrl::startSlowMotion() {
  // Otherwise two routines would lower the time scale side by side.
  stopRoutine("slowMotion");
  isInSlowMotion_ = true;
  startRoutine(slowMotion());
}
Routine PetBossCtrl::slowMotion() {
  constexpr float minTimeScale = 0.05f;  // must be above 0, because this loop runs on game time
  co_await seconds(slowTimeDelay);
  float scale = Time::scale;
  // The timer runs on slowed time, so the effect lasts longer than slowTimeDuration in real time.
  // With a speed of 1 and a limit of 0.3, the scale falls from 1 by Time::delta a frame until it
  // is below 0.3, then stays there.
  for (float timer = 0; timer <= slowTimeDuration;) {
    co_await endOfFrame();
    timer += Time::delta;
    if (scale < slowTimeScale) continue;
    scale = std::max(scale - Time::delta * slowTimeSpeed, minTimeScale);
    RunKeeper::slowTime(this, scale);
  }
  endSlowMotion();
}
void PetBossCtrl::endSlowMotion() {
  // Both the routine and onDisable get here; the flag lets only the first restore time, input and
  // skills.
  if (!std::exchange(isInSlowMotion_, false)) return;
  RunKeeper::slowTime(this, 1);
  if (auto hero = PlayerControl::Instance()) hero->EnableInput = true;
  setSkillsAllowed(true);
}

// ---- Death ------------------------------------------------------------------------------------------
void PetBossCtrl::die() {
  stats = 死亡;
  curHealth = deadHealth;
  if (animator) animator->setTrigger("DeadTrigger");
  MusicManager::PlayOneShotGame("BossKrell死亡音", false, 0);
  if (auto body = get<Collider>()) body->setEnabled(false);
  startRoutine(explode());
  callLater("OnBossDead", BossDeadDelyTime);
}

Routine PetBossCtrl::explode() {
  co_await seconds(DeadBombDelayTime);
  // Spreads the effects over DeadBombContinueTime: 4 in 2 seconds means one every 0.5. With a
  // count of 0 the loop is skipped, so the division below is never by zero.
  for (int i = 0; i < DeadBombEffectCount; ++i) {
    Vec3 centre = monsterCenterTrans ? monsterCenterTrans->position() : object().position();
    Vec3 way = Random::pointOnSphere(), place = centre + way * Random::range(0.f, DeadBombRange);
    if (DeadBombEffectPrefab) destroy(world.copy(DeadBombEffectPrefab, place, Quat(), &object()), 1);
    MusicManager::PlayOneShotGame("BossKrell死亡爆炸音", false, 0);
    co_await seconds(DeadBombContinueTime / float(DeadBombEffectCount));
  }
}

void PetBossCtrl::OnBossDead() {
  curHealth = 0;
  stats = 死亡;
  // Has no parent, so it stays when the boss is deactivated.
  if (deadRewardPre) world.copy(deadRewardPre, object().position(), object().rotation());
  CloseRoadLoop();
  VelkarLog::Log("send boss DeadEvent");
  object().setActive(false);
  countBossKill(object().position());
  destroy(Ref(&object()), 3);
}

}  // namespace game
