/*
 * Drives a monster's attack from the progress of its clip. Between attacks `UpdateAttack` calls
 * `wait`, which turns a ranged monster to the hero and starts its next attack; during an attack it
 * strikes or shoots at most once and then goes back to idle. `startAttack` and `attacked` carry
 * this state from frame to frame. A weapon part plays its own clips alongside and freezes them
 * when the run isn't going. The receiver offers functions for clips to call.
 */
#include "game/spare/enemies/MonsterAttack.h"

#include "engine/motion/ClipPlayer.h"
#include "game/combat/shots/Bullet.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/log/VelkarLog.h"
#include "game/enemies/monster/MonsterControl.h"
#include "game/enemies/monster/MonsterEvents.h"
#include "game/enemies/monster/MonsterManager.h"
#include "game/run/movement/Master.h"
#include "game/run/player/PlayerControl.h"

namespace game {

REGISTER(MonsterAttack)
REGISTER(MonsterWeaponPart)
REGISTER(MonsterAnimReceiver)

// ---- Attacks ----------------------------------------------------------------------------------------
void MonsterAttack::onEnable() { monsterCtrl = get<MonsterControl>(); }

// Returns null if the player or the clip is missing, which makes `UpdateAttack` do nothing.
Ref<ClipState> MonsterAttack::attackClipState() {
  return monsterAnim && attackAnim ? monsterAnim->state(attackAnim->name) : nullptr;
}

void MonsterAttack::UpdateAttack() {
  auto state = attackClipState();
  if (!state) return;
  if (!startAttack) return wait();
  // A clip that is no longer playing counts as finished, so the strike still happens and the round
  // ends.
  float reached = state->isPlaying() ? state->normalizedTime() : 1;
  // With an `attackFrame` of 0.3 and a clip of 2 s, this happens in the first frame after 0.6 s. A
  // close-range attack without damage is left out, while a shot is fired regardless of damage.
  if (reached > attackFrame && !attacked && (attackType == MonsterAttakType::远程 || damage > 0)) {
    attacked = true;
    attackType == MonsterAttakType::远程 ? CreateBullet() : DoAttack();
  }
  // Keep `attackFrame` below 0.9, since the round ends here and a later strike would normally be
  // missed.
  if (reached > 0.9f) endRound(*state);
}
// Runs only after `attackClipState` has succeeded, so `monsterAnim` needs no check here.
void MonsterAttack::wait() {
  shootTimer += Time::delta;
  // Close-range attacks start only if other code sets `startAttack`.
  if (attackType != MonsterAttakType::远程) return;
  auto hero = PlayerControl::Instance();
  auto& model = monsterAnim->object();
  if (hero) {
    Quat facing = Quat::looking(hero->object().position() - model.position());
    // Turns by a share of the remaining angle, 6% at 0.02 s per frame. The clamp stops frames
    // longer than a third of a second from overshooting.
    model.setRotation(slerp(model.rotation(), facing, clamp01(Time::delta * 3)));
  }
  if (shootTimer <= attackCDTime) return;
  startAttack = true;
  attacked = false;
  shootTimer = 0;
  PlayAttackAnim();
}
void MonsterAttack::endRound(ClipState& state) {
  startAttack = attacked = false;
  // Rewinds the clip so that the progress of the next attack is measured from its beginning.
  state.time = 0;
  if (idleAnim) monsterAnim->play(idleAnim->name);
  if (attackType == MonsterAttakType::远程 && mWeaponPart) mWeaponPart->PlayIdleAni();
}

// Cancels an attack in progress and restarts the cooldown, so a ranged monster waits the full
// `attackCDTime` again.
void MonsterAttack::Reset() {
  if (auto state = attackClipState(); state && startAttack && state->isPlaying()) state->time = 0;
  startAttack = attacked = false;
  shootTimer = 0;
}
void MonsterAttack::PlayAttackAnim() {
  if (monsterAnim && attackAnim) monsterAnim->play(attackAnim->name);
  if (mWeaponPart) mWeaponPart->PlayAttackAni();
}
void MonsterAttack::DoAttack() {
  if (monsterCtrl) damageTarget(*this, monsterCtrl->targetTrans, damage, Need::None);
}

void MonsterAttack::CreateBullet() {
  auto hero = PlayerControl::Instance();
  if (!hero || !monsterAnim) return;
  MonsterShot::flash(fireParticle, &monsterAnim->object());
  MonsterShot shot{bulletPrefab, firePoint, &hero->object(), bulletType, bulletSpeed, damage, hitRate, bulletOffset};
  // Aims at the hero's position adjusted to the muzzle height. The bullet must exist before the
  // miss offset is added, and `Init` comes last.
  Vec3 aim = shot.atMuzzleHeight(hero->object().position());
  auto bullet = shot.create(aim);
  if (!bullet) return;
  shot.addMissOffset(*bullet, aim, shot.chooseMissOffset());
  bullet->Init(aim, 0, nullptr);
}

void MonsterAttack::RecycleMonster() {
  GameEventDispatcher::dispatcherEvent(this, MonsterDieEvent(monsterCtrl));
  if (monsterCtrl) monsterCtrl->isBornInWave = false;  // prevents `AddDieCount` from counting the monster again
  if (MonsterManager::Instance) MonsterManager::Instance->RemoveMonsterOutGround(&object(), 1);
}

// ---- Weapons with clips of their own ----------------------------------------------------------------
void MonsterWeaponPart::onFrame() {
  curAnimClipName = MonsterControl::GetCurrentPlayingAnimationClip(weaponAnim);
  auto state = curAnimClipName.empty() ? nullptr : weaponAnim->state(curAnimClipName);
  if (!state) return;
  if (!Master::IsGameRun()) {
    // Saves the speed only while the clip still moves. Otherwise the second paused frame would
    // replace a saved 1.5 with 0 and the clip could never resume.
    if (state->speed > 0.01f) preAnimSpeed = std::exchange(state->speed, 0.f);
  } else if (state->speed < 0.01f && preAnimSpeed > 0.01f) {
    // Needs a saved speed, so a clip that was already still before the pause stays still. Clearing
    // the saved value makes this happen once per pause.
    state->speed = std::exchange(preAnimSpeed, 0.f);
  }
}
void MonsterWeaponPart::play(Ref<Clip> clip) {
  if (weaponAnim && clip) weaponAnim->play(clip->name);
}
void MonsterWeaponPart::SetMoveAniTime(float time) {
  if (auto state = weaponAnim && moveAni ? weaponAnim->state(moveAni->name) : nullptr) state->time = time;
}

// ---- Functions called by clips ----------------------------------------------------------------------
void MonsterAnimReceiver::DoAttack(int attackId) { VelkarLog::Log("DoAttack : ", attackId); }
void MonsterAnimReceiver::EndAttack() { VelkarLog::Log("EndAttack "); }
void MonsterAnimReceiver::CreateMonster() {
  // The message goes to the direct parent, so this component must sit one level below the monster.
  if (auto monster = object().parent()) monster->send("ThrowLittlrMonster", Need::None);
}

}  // namespace game
