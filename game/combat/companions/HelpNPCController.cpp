/*
 * Drives a helper through its states: after its opening it waits, searches for a monster, chases
 * it, attacks and waits again. Each frame, onFrame ages the helper, updates the expiry warning,
 * and lets step run the current state. All changes of state go through enter, which also sets the
 * animation triggers. An attack does its damage in DoAttack, which the animation calls, while
 * fight only watches for the end of the clip. Many methods use attackTarget without a check, so
 * hasTarget has to come first.
 */
#include "game/combat/companions/HelpNPCController.h"

#include "engine/core/Random.h"
#include "engine/motion/Animator.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Renderer.h"
#include "engine/sound/AudioSource.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/run/movement/Master.h"
#include "game/run/skills/PlayerAnimationEventReceiver.h"

namespace game {

REGISTER(HelpNPCController)
REGISTER(HelpNPCAnimReceiver)

static constexpr float finishedFraction = 0.95f;  // fraction of a clip after which it counts as finished

static Vec3 horizontal(Vec3 v) { return {v.x, 0, v.z}; }

// ---- Lifetime ---------------------------------------------------------------------------------------
void HelpNPCController::onCreate() {
  instance = this;
  if (leftTimeAnim) leftTimeAnim->object().setActive(false);
  HideAttackEffect();
  if (renders.empty()) renders = object().getAllInChildren<Renderer>(true);
}

void HelpNPCController::Init(int role) {
  roleIndex = role;
  CheckWeapon();
  // enter sets no trigger for 开场, so the helper just waits until the clip that the animator is
  // already playing has finished.
  enter(MechNpcStats::开场);
  lifeTimer = 0;
}

void HelpNPCController::CheckWeapon() {
  auto items = ItemManager::instance;
  if (!items) return;
  if (helpNpcType == HELPNPCType::助战芬洛) {
    // The item depends on the role: role 2 looks up item 852 here, and a mech with that role looks
    // up 1102 below.
    bool hasWeapon = items->GetItem(850 + roleIndex)->Count() > 0;
    for (auto& part : weaponParts)
      if (part) part->setActive(hasWeapon);
    useWeaponId = hasWeapon;
    return;
  }
  int level = items->GetItem(1100 + roleIndex)->Level();
  // Below level 1, or with a model missing, the models and the animator stay as they are.
  if (level < 1 || !normalMechModel || !advanceMechModel) return;
  auto shown = level == 1 ? normalMechModel : advanceMechModel;
  normalMechModel->setActive(shown == normalMechModel);
  advanceMechModel->setActive(shown == advanceMechModel);
  // The triggers must reach the model that is shown, so its animator replaces the earlier one.
  anim = shown->getInChildren<Animator>(true);
  if (anim) anim->object().getOrAdd<PlayerAnimationEventReceiver>();
}

void HelpNPCController::onFrame() {
  // This comes before freeze, so PauseUpdate stops the behaviour and the ageing but not the
  // animations.
  if (PauseUpdate) return;
  bool isRunning = Master::IsGameRun();
  // Called before the return, since otherwise the animations would go on while the run is paused.
  freeze(!isRunning);
  if (!isRunning) return;
  lifeTimer += Time::delta;
  if (lifeTimer >= lifeTime) return vanish();
  updateExpiryWarning();
  step();
  blink();
  faceCamera();
}

void HelpNPCController::freeze(bool isFrozen) {
  // A speed other than 0 is left alone while running; after a freeze it comes back as 1.
  if (anim) anim->speed = isFrozen ? 0.f : anim->speed == 0 ? 1.f : anim->speed;
  if (!leftTimeAnim || !leftTimeAnim->isPlaying()) return;
  for (auto& state : leftTimeAnim->states()) state->speed = isFrozen ? 0.f : 1.f;
}

void HelpNPCController::vanish() {
  if (dieEffect) destroy(world.copy(dieEffect, object().position(), Quat()), 2);
  destroy(Ref(&object()));
}

// ---- Behaviour --------------------------------------------------------------------------------------
void HelpNPCController::step() {
  switch (stat) {
    case MechNpcStats::停止: return;
    case MechNpcStats::待机: return idle();
    case MechNpcStats::移动: return move();
    case MechNpcStats::攻击: return fight();
    case MechNpcStats::开场:
      if (isClipFinished()) enter(MechNpcStats::待机);
      return;
    case MechNpcStats::死亡:
      if (isClipFinished()) vanish();
      return;
  }
}

void HelpNPCController::enter(MechNpcStats next) {
  stat = next;
  // The target may have gone in the meantime. Both variables change, so that the animation below
  // fits the state.
  if (next == MechNpcStats::攻击 && !hasTarget()) stat = next = MechNpcStats::待机;
  if (next == MechNpcStats::待机) waitTime = 0;
  // Takes the first step at once. It needs a target, so whoever enters 移动 must have one.
  if (next == MechNpcStats::移动) chase();
  if (next == MechNpcStats::攻击) {
    object().lookAlong(horizontal(attackTarget->position() - object().position()));
    // Subtracting keeps the overshoot: with an AttackCDTime of 1, a timer of 0.01 becomes -0.99.
    // Only idle and move count it up again, so the wait begins when the attack is over.
    timer -= AttackCDTime;
    hasAttackStarted_ = false;
    if (attackEffect) {
      attackEffect->setActive(true);
      // A call left over from the previous attack would hide the effect of this one too early.
      cancelCalls("HideAttackEffect");
      callLater("HideAttackEffect", 1);
    }
  }
  if (!anim) return;
  switch (next) {
    case MechNpcStats::待机: anim->setInt("Idle_Ani_Id", useWeaponId); return anim->setTrigger("IdleTrigger");
    case MechNpcStats::移动: anim->setInt("Run_Ani_Id", 1); return anim->setTrigger("RunTrigger");
    // Attack animations count from 1: 1 without a weapon, 2 with one.
    case MechNpcStats::攻击: anim->setInt("Atk_Ani_Id", useWeaponId + 1); return anim->setTrigger("AttackTrigger");
    case MechNpcStats::死亡: return anim->setTrigger("DeadTrigger");
    default: return;
  }
}

void HelpNPCController::idle() {
  if (!hasTarget()) {
    waitTime += Time::delta;
    // waitTime isn't reset when nothing is found, so the search then repeats every frame until a
    // target turns up.
    if (waitTime > WaitTime) search();
  } else if (timer < 0) {
    timer += Time::delta;
  } else {
    enter(isInAttackRange() ? MechNpcStats::攻击 : MechNpcStats::移动);
  }
}

void HelpNPCController::move() {
  if (timer < 0) timer += Time::delta;
  if (!hasTarget()) {
    attackTarget = nullptr;
    return enter(MechNpcStats::待机);
  }
  if (timer >= 0 && isInAttackRange()) return enter(MechNpcStats::攻击);
  chase();
}

void HelpNPCController::fight() {
  bool isStriking = anim && anim->current().hasTag("Attack");
  hasAttackStarted_ = hasAttackStarted_ || isStriking;
  // The animator may still show the previous clip just after the trigger. The attack therefore
  // ends either late in the clip tagged Attack, or when that clip has been seen and is gone.
  // Without an animator it ends at once.
  bool hasAttackEnded = !anim || (isStriking ? anim->current().normalizedTime > finishedFraction : hasAttackStarted_);
  if (!hasAttackEnded) return;
  if (!hasTarget()) attackTarget = nullptr;
  enter(hasTarget() && !isInAttackRange() ? MechNpcStats::移动 : MechNpcStats::待机);
}

// Moves straight towards the target and follows the height of the ground.
void HelpNPCController::chase() {
  Vec3 place = object().position(), way = horizontal(attackTarget->position() - place);
  float left = way.length() - AttackRange;
  if (left <= 0) return;
  object().lookAlong(way);
  // Never goes closer than AttackRange. With the target 5 m away and a range of 1.5, 3.5 m are
  // left; at speed 12, a frame of 0.1 seconds covers 1.2 of them.
  place += way.normalized() * std::min(left, oriMoveSpeed * Time::delta);
  // The ray starts 3 above the feet and is 10 long, so it finds ground up to 3 higher or 7 lower.
  // If it finds none, the height stays.
  if (auto ground = Physics::ray(place + Vec3::up * 3, Vec3::down, 10, 1u << Layer::Ground)) place.y = ground->point.y;
  object().setPosition(place);
}

static bool isOnScreen(const Camera& camera, Vec3 place) {
  Vec3 at = camera.worldToViewport(place);
  // A positive z means in front of the camera. There is no lower limit for y, so monsters below
  // the bottom edge count as well.
  return at.z > 0 && at.x > 0.15f && at.x < 0.85f && at.y < 0.85f;
}

void HelpNPCController::search() {
  auto camera = Camera::main();
  if (!camera) return;
  auto found = Physics::overlapSphere(object().position(), searchRange, 1u << Layer::Monster);
  std::erase_if(found, [&](auto& monster) { return !isOnScreen(*camera, monster->object().position()); });
  if (found.empty()) return;
  attackTarget = &found[size_t(Random::range(0, int(found.size())))]->object();
  enter(MechNpcStats::移动);
}

bool HelpNPCController::hasTarget() const { return attackTarget && attackTarget->isActive(); }
bool HelpNPCController::isInAttackRange() const {
  // The extra metre keeps a target in range when it moves a little after chase has stopped: with
  // 1.5, attacks start at up to 2.5 m.
  return horizontal(attackTarget->position() - object().position()).length() <= AttackRange + 1;
}
bool HelpNPCController::isClipFinished() const { return !anim || anim->current().normalizedTime > finishedFraction; }

void HelpNPCController::DoAttack() {
  // The target can disappear between the start of the clip and the blow.
  if (!hasTarget()) return;
  auto source = get<AudioSource>();
  if (source && !atkAudios.empty()) source->playOneShot(atkAudios[size_t(Random::range(0, int(atkAudios.size())))]);
  attackTarget->sendUp("OnHurt", damage, Need::None);
}
void HelpNPCController::HideAttackEffect() {
  if (attackEffect) attackEffect->setActive(false);
}
void HelpNPCController::playSucessAni() {
  if (anim) anim->setTrigger("WinTrigger");
}

// ---- The last seconds -------------------------------------------------------------------------------
void HelpNPCController::updateExpiryWarning() {
  constexpr float countdown = 5, blinking = 4;  // start times, in seconds before the helper vanishes
  float left = lifeTime - lifeTimer;
  if (disabletype == DISABLETYPE::闪烁) {
    // With a lifeTime of 20, the blinking starts at second 16; while flashtime is positive it
    // isn't started again.
    if (left <= blinking && flashtime <= 0) flashtime = blinking;
  } else if (left <= countdown && leftTimeAnim && !leftTimeAnim->isPlaying()) {
    leftTimeAnim->object().setActive(true);
    leftTimeAnim->play();
  }
}

void HelpNPCController::blink() {
  if (flashtime <= 0) return;
  flashtime -= Time::delta;
  // pingPong rises to 0.2 and falls back within 0.4 seconds, so the helper is visible from 0.1 to
  // 0.3, half of each cycle. When flashtime runs out, the renderers are left on.
  bool isShown = flashtime <= 0 || pingPong(float(std::fmod(Time::now, 0.4)), 0.2f) > 0.1f;
  for (auto& part : renders)
    if (part) part->setEnabled(isShown);
}

void HelpNPCController::faceCamera() {
  auto camera = Camera::main();
  if (!camera || !leftTimeAnim || !leftTimeAnim->object().isActive()) return;
  leftTimeAnim->object().setRotation(camera->object().rotation());
  // Taking over the camera's rotation alone would make the countdown face the same way as the
  // camera, so it is turned by half a circle.
  leftTimeAnim->object().rotate({0, 180, 0});
}

}  // namespace game
