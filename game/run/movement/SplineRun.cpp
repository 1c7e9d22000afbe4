#include "game/run/movement/SplineRun.h"

#include "game/common/log/VelkarLog.h"
#include "game/run/movement/Character.h"
#include "game/run/movement/CharacterControl.h"
#include "game/spawn/ground/GroundManager.h"

namespace game {

REGISTER(SplineRun)

void SplineRun::Init() {
  CharacterState::Init();
  playerCtrl = get<CharacterControl>();
  character = get<Character>();
  playerTransform = &object();
}

void SplineRun::Reset(Ref<Spline> section) {
  VelkarLog::Log(" curDistance = 0;");
  isInAir = false;
  spline = section;
  auto road = GroundManager::Instance();
  splineStartIndex = road && road->spline == section ? road->splineStartIndex : 0;
  shift = float(character->trackId);
  spline->Init();
  curDistance = character->isRunBack ? spline->lengthTotal : 0;
  trackInfo = spline->GetPointAtDistance(curDistance);
  preSplinePosition = trackInfo.position;
  height = object().position().y - trackInfo.position.y;
  adjustStartDistance();
  if (character->isJump && character->jumpTime > 0)
    character->jumpTime = std::max(character->jumpTime - Time::delta, 0.f);
  MoveForward();
  VelkarLog::Log("height:", height, " jumpTime:", character->jumpTime);
}

// The runner has already moved this frame and may have passed the start of the spline. Sets `curDistance` so that
// the next call to `MoveForward` ends at the runner's current position.
void SplineRun::adjustStartDistance() {
  static constexpr float maxStep = 1;  // the runner is assumed to have passed the start by at most this distance
  float back = character->isRunBack ? -1.f : 1.f;
  Vec3 entry = trackInfo.position;
  Vec3 ahead = (spline->GetPointAtDistance(curDistance + back).position - entry).normalized();
  float ran = clamp(dot(object().position() - entry, ahead), 0, maxStep);
  curDistance += back * (ran - Time::delta * playerCtrl->currentSpeed * speedMultiplier);
}

void SplineRun::Move() {
  if (character->isAutoMove) return CheckGroundPath(playerCtrl, false);
  UpdateSpeed();
  UpdateSpeedMultiper(1);
  MoveForward();
}

void SplineRun::UpdateLate() {
  if (skipLateUpdateOnce)
    skipLateUpdateOnce = false;
  else
    CharacterState::UpdateLate();
}

void SplineRun::FallToGround() {
  if (character->isFly) return;
  character->isJump = false;
  float before = height;
  deltaTime = Time::delta;
  fall();
  object().translate(object().up() * (height - before), true);
}

Vec3 SplineRun::GetMoveDirect() { return spline ? spline->GetForward(curDistance, spline->lengthTotal) : Vec3(); }

// ---- Each frame --------------------------------------------------------------------------------------
void SplineRun::UpdateSpeed() {
  curSpeed = character->isRunBack ? -playerCtrl->currentSpeed : playerCtrl->currentSpeed;
}

// On a spline, the runner moves at `currentSpeed` times `speedMultiplier`, so accelerations change the multiplier.
void SplineRun::UpdateSpeedMultiper(float target) {
  float dt = Time::delta;
  float pace = std::abs(curSpeed);  // `curSpeed` is negative while the runner moves backwards
  auto share = [](float speed, float whole) { return whole == 0 ? 1 : speed / whole; };
  if (character->isFly) {
    speedMultiplier = share(character->flySpeed, playerCtrl->currentSpeed);
  } else if (character->isAcc && !character->isBounce) {
    updateAcceleration();
    if (character->isAccUp) speed = lerp(speed, MaxSpeed, dt * AccSpeedDamp);
    speedMultiplier = share(speed, pace);
  } else if (speed > pace) {
    speed = lerp(speed, pace, dt * DecSpeedDamp);
    speedMultiplier = share(speed, pace);
  } else {
    speedMultiplier = target;
  }
}

void SplineRun::MoveForward() {
  deltaTime = Time::delta;
  float step = deltaTime * playerCtrl->currentSpeed * speedMultiplier;
  curDistance += character->isRunBack ? -step : step;
  updateHeight();

  auto road = GroundManager::Instance();
  trackInfo = spline->GetPointAtDistance(curDistance);
  trackInfo.wayPointIndex += splineStartIndex;
  splinePosition = trackInfo.position;
  moveDirect = splinePosition - preSplinePosition;
  targetRot = object().rotation();
  if (!(moveDirect == Vec3::zero)) targetRot = Quat::looking(moveDirect * facing());

  float lane = float(character->trackId);
  shift = lerp(shift, lane, deltaTime * 6);
  if (character->isShiftMove && std::abs(shift - lane) < 0.01f) {
    character->isShiftMove = false;
    shift = lane;
  }
  shiftPoint = splinePosition + object().right() * (shift * playerCtrl->roadWidth);
  object().setPosition(shiftPoint + object().up() * height);
  if (height <= 0) {
    if (jumpCount > 1) character->isJump = false;
    character->isBounce = character->isFly = false;
  }

  if (character->isInArir || playerCtrl->NeedSplineRunRot) targetRot = spline->GetQuaternionAtDistance(curDistance);
  object().setRotation(lerp(object().rotation(), targetRot, rotSpeed * deltaTime));
  bool hasReachedEnd = character->isRunBack ? curDistance < 0 : curDistance >= spline->lengthTotal;
  preSplinePosition = splinePosition;
  if (hasReachedEnd && road) road->ChangeCurGroundFromSpline();
}

void SplineRun::updateHeight() {
  if (character->isRoll) {
    if (height <= 0) return;
    height -= playerCtrl->gravity * deltaTime;
    if (height >= 0) return;
    height = 0;
    character->isJump = false;
  } else if (character->isJump && !character->isInArir) {  // after a flight, the runner falls instead
    float t = character->jumpTime += deltaTime;
    height = playerCtrl->verticalSpeed * t - 0.5f * playerCtrl->gravity * t * t;
    ++jumpCount;
    if (height > 0) return;
    height = 0;  // the runner lands exactly on the road
    playerCtrl->OnGround();
  } else if (character->isFly) {
    height = character->flyHeight;
  } else {
    fall();
  }
}

void SplineRun::fall() {
  if (height > 0) height = std::max(height - playerCtrl->gravity * deltaTime, 0.f);
  if (height > 0 || !character->isInArir) return;
  character->isJump = false;
  playerCtrl->OnGround();  // the runner has landed after a flight
}

// ---- Accelerations ------------------------------------------------------------------------------------
void SplineRun::StartAcc(float accTime, Ref<CameraParameterRecorder> cameraRecorder, bool speedUp) {
  beginAcceleration(accTime, cameraRecorder, speedUp);
}

void SplineRun::StopAcc() {
  if (character->isAcc) endAcceleration();
}

// ---- Swipes ------------------------------------------------------------------------------------------
void SplineRun::HandleSwipe(SwipeDir swipeDir) {
  switch (swipeDir) {
    case SwipeDir::Up:
      if (!character->isInArir) Jump();
      break;
    case SwipeDir::Down:
      if (!character->isInArir) Roll();
      break;
    case SwipeDir::Left: return changeLane(-1);
    case SwipeDir::Right: return changeLane(1);
    default: break;
  }
}

void SplineRun::changeLane(int side) {
  bool isInOuterLane = character->trackId == side;
  side < 0 ? playerCtrl->OnTurnLeft(isInOuterLane) : playerCtrl->OnTurnRight(isInOuterLane);
  character->ChangeTrack(side);
  character->SetTurnInput(side < 0 ? TurnDir::Left : TurnDir::Right);
  character->isShiftMove = true;
}

bool SplineRun::canJump() const {
  return !character->isJump && !character->isFly && !character->isBounce && !character->isDriverTiger &&
         !character->isRide && !character->isClimp && !character->isFall && !character->isRollLoop;
}
bool SplineRun::canRoll() const {
  return !character->isRoll && !character->isFly && !character->isBounce && !character->isDriverTiger &&
         !character->isRide && !character->isClimp && !character->isFall && !character->isRollLoop;
}

void SplineRun::Jump() {
  if (!canJump()) return;
  character->isJump = true;
  character->isRoll = false;
  character->jumpTime = 0;
  jumpCount = 0;
  playerCtrl->OnJump();
  startSlopeCamera();
  character->cur_y = object().position().y;
  playJumpSound();
}

void SplineRun::Roll() {
  if (!canRoll()) return;
  character->rollTime = character->MaxRollTime;
  playerCtrl->OnRoll();
  character->isRoll = true;
}

}  // namespace game
