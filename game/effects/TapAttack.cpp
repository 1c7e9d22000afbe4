/*
 * Lets the player knock away enemies, with `TapTarget` supplying the tap test and the flight and
 * `TapAttack` the order of events. An enemy holds the first pose of its jump until the hero is
 * within `gap`, then jumps, and only after that can it be hit. Enabling resets the flags and the
 * flight time, while disabling puts the child back in its place.
 */
#include "game/effects/TapAttack.h"

#include "engine/motion/ClipPlayer.h"
#include "game/camera/CameraFollow.h"
#include "game/common/gamedata/DynamicData.h"
#include "game/common/utility/Taps.h"
#include "game/effects/Poses.h"
#include "game/run/player/PlayerControl.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/bridge/TvArrows.h"

namespace game {

REGISTER(TapTarget)
REGISTER(TapAttack)

// ---- Common to all tap targets ----------------------------------------------------------------------
void TapTarget::onEnable() {
  fly = false;
  flyTime = 0;
}
void TapTarget::onDisable() {
  if (child) child->setLocalPosition(childStartPosition());
}

TapTarget::Tap TapTarget::detectTap(float reach) const {
  // An arrow key has no position, so it counts as a hit on whichever target asks, and it works
  // even without a camera.
  if (TvArrows::wasAnyPressed()) return Tap::Hit;
  if (!Cam || !Taps::wasTapped()) return Tap::None;
  auto hit = Taps::hitUnderPointer(Cam, reach);
  return !hit ? Tap::Missed : &hit->object() == &object() ? Tap::Hit : Tap::Elsewhere;
}
void TapTarget::knockAway() {
  fly = true;
  if (ani) ani->play("DeadFly");
}
void TapTarget::continueFlight() {
  constexpr float longest = 2;
  // After about 2 seconds the child stops moving, but `fly` stays true, so the enemy can't be hit
  // again until it is re-enabled.
  if (!child || flyTime > longest) return;
  float middle = flyTime + Time::delta / 2;  // makes the arc independent of the frame rate
  flyTime += Time::delta;
  Vec3 back = child->directionToLocal(-object().forward()).normalized();
  // With the default values, a `middle` of 0.1 gives a rise of 0.4 - 0.1 = 0.3, and from 0.4
  // onwards the child no longer rises but falls.
  child->translate((back + Vec3::up * (upSpeed - gravity * middle)) * (Time::delta * flySpeed));
}

// ---- Jumping out of the water -----------------------------------------------------------------------
void TapAttack::onEnable() {
  TapTarget::onEnable();
  isJump = false;
  if (sign) sign->setActive(!DataController::IsIPTV);
  if (ani && JumpFromWater) showFirstPose(*ani, *JumpFromWater);
}
void TapAttack::findHeroAndCamera() {
  if (auto hero = boat ? nullptr : PlayerControl::Instance()) boat = &hero->object();
  if (!Cam && CameraFollow::Instance) Cam = CameraFollow::Instance->cam;
}
void TapAttack::onFrame() {
  // Comes first, so that an enemy in flight is neither tapped nor scored a second time.
  if (fly) return continueFlight();
  findHeroAndCamera();
  if (!isJump) {
    // The tap test is in the other branch, so a tap in the frame of the jump doesn't count.
    if (boat && (boat->position() - object().position()).lengthSquared() < gap * gap) jump();
  } else if (detectTap(100) == Tap::Hit) {
    knockAway();
    DynamicData::SetRunScore(DynamicData::RunScore() + 50);
  }
}
void TapAttack::jump() {
  isJump = true;
  if (!ani) return;
  ani->play("JumpFromWater");
  if (auto waiting = ani->state("AwaitLocal")) waiting->wrap = WrapMode::Loop;
  ani->queue("AwaitLocal");
}

}  // namespace game
