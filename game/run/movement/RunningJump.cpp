// The part of Running that handles jumps, rolls and bounces.
#include "engine/physics/CapsuleMover.h"
#include "game/run/level/RunKeeper.h"
#include "game/run/movement/Character.h"
#include "game/run/movement/CharacterControl.h"
#include "game/run/movement/Running.h"
#include "game/spawn/ground/Ground.h"

namespace game {

// A jump lasts at least this many frames, even if the runner touches the ground earlier.
static constexpr int minJumpFrames = 6;

bool Running::canJump() const {
  return !character->isJump && !character->isFly && !character->isBounce && !character->isRollLoop &&
         !character->isDriverTiger && !character->isClimp && !character->isFall && !character->isShipEat &&
         !character->isShipFire;
}
bool Running::canRoll() const {
  return !character->isFly && !character->isBounce && !character->isRollLoop && !character->isDriverTiger &&
         !character->isClimp && !character->isFall;
}

void Running::Jump() {
  if (!canJump()) return;
  moveDir.y += playerCtrl->verticalSpeed;
  speedY = playerCtrl->verticalSpeed;
  startSlopeCamera();
  character->cur_y = object().position().y;
  character->isJump = true;
  character->jumpTime = 0;
  character->isRoll = false;
  playerCtrl->OnJump();
  jumpCount = 0;
  playJumpSound();
}

void Running::Roll() {
  if (!canRoll()) return;
  moveDir.y -= 2 * playerCtrl->verticalSpeed;
  speedY -= 2 * playerCtrl->verticalSpeed;
  character->isRoll = true;
  character->rollTime = character->MaxRollTime;
  playerCtrl->OnRoll();
}

void Running::UpdateLate() {
  if (skipLateUpdateOnce) {
    skipLateUpdateOnce = false;
    return;
  }
  if (character->isJump) ++jumpCount;
  bool isOnGround = characterController->isGrounded() && !character->isFly;
  leaveGroundT = isOnGround ? 0 : leaveGroundT + Time::delta;
  // Removes the upward speed that `hover` may have set.
  if (std::exchange(isHovering, false)) speedY = std::min(speedY, 0.f);
  if (leaveGroundT >= 1 || character->isInArir) isGrounded = false;
  if (isOnGround || character->isFly) {
    bool mayLand = !character->isJump || jumpCount >= minJumpFrames;
    bool hasFallen = isOnGround && !isGrounded && mayLand, hasBounced = character->isBounce;
    if (mayLand) character->isJump = false;
    if (hasBounced) EndBounce();
    if (hasFallen || hasBounced) land();
    character->isShot = false;
    if (!character->isJump) speedY = 0;
  } else {
    character->jumpTime += Time::delta;
    if (!character->isBounce) speedY -= playerCtrl->gravity * Time::delta;
    // The hero floats over gaps while he is on his scooter or an airship, and after the end of the level.
    bool canSink = !character->isRide && !RunKeeper::hasEnded();
    if (!canSink && !character->isBounce) hover();
  }
  CharacterState::UpdateLate();
}

void Running::FallToGround() {
  if (character->isBounce) return MoveForward();
  if (character->isFly || characterController->isGrounded()) return;
  characterController->move(Vec3::up * (speedY * Time::delta));
  bool isOnRoad = isPlayer() && !character->isDieByTrigger;
  if (isOnRoad && updateTrackInfo() && hasFallenOffRoad(*groundTrackInfo)) handleFallOffRoad(*groundTrackInfo);
}

// Keeps the runner from falling into a gap. The runner stays at the height of the road.
void Running::hover() {
  constexpr float sinkDepth = 0.1f;
  if (!groundTrackInfo) return;
  float minSpeedY = (groundTrackInfo->middle().y - sinkDepth - object().position().y) / std::max(Time::delta, 0.001f);
  isHovering = speedY <= minSpeedY;
  speedY = std::max(speedY, minSpeedY);
}

void Running::land() {
  isGrounded = true;
  character->isCanShift = true;
  playerCtrl->OnGround();
}

void Running::UpdateFlyHeight() {
  verticleDir = {};
  if (!character->isFly || !groundTrackInfo) return;
  float gap = groundTrackInfo->start.y - object().position().y + object().up().y * character->flyHeight;
  verticleDir.y = Time::delta * gap * 2;
}

// ---- Bounces -----------------------------------------------------------------------------------------
void Running::BounceToPosition(Vec3 start, Vec3 target, float withSpeed, float gravity,
                               Ref<CameraParameterRecorder> cameraRecorder) {
  object().setPosition(start);
  bounceSpeedY = GetBounceSpeedY(start, target, withSpeed, gravity);
  bounceSpeed = withSpeed;
  bounceGravity = gravity;
  bounceTime = 0;
  bounceStart = start;
  bounceTarget = target;
  bounceDiretion = Vec3{target.x - start.x, 0, target.z - start.z}.normalized();
  character->isBounce = true;
  recorder = cameraRecorder;
  character->isJump = false;
  character->jumpTime = 0;
  playerCtrl->OnBounceJump();
}

// Returns the initial vertical speed that the runner needs to reach the target. Returns 0 if `withSpeed` is 5 or less,
// or if the target is directly above or below the start.
float Running::GetBounceSpeedY(Vec3 start, Vec3 target, float withSpeed, float gravity) {
  if (withSpeed <= 5) return 0;
  float length = Vec3{target.x - start.x, 0, target.z - start.z}.length();
  if (length <= 0) return 0;
  bounceTotalTime = length / withSpeed;
  tempstartPos = start;
  tempSpt = target.y - start.y;
  return tempspeedY = bounceTotalTime * gravity * 0.5f + tempSpt / bounceTotalTime;
}

void Running::Bounce() {
  float fall = bounceGravity * deltaTime;
  moveDir = bounceDiretion * bounceSpeed + Vec3{0, bounceSpeedY - fall / 2, 0};  // the average speed during the frame
  bounceSpeedY -= fall;
  characterController->move(moveDir * deltaTime + (character->isCanShift ? shiftDir : Vec3()));
}

void Running::EndBounce() {
  character->isBounce = false;
  if (updateTrackInfo()) character->trackId = Ground::LaneAt(object().position(), *groundTrackInfo);
  restoreCamera();
  CheckGroundPath(playerCtrl, true);
}

}  // namespace game
