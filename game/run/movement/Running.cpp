#include "game/run/movement/Running.h"

#include "engine/physics/CapsuleMover.h"
#include "game/camera/CameraFollow.h"
#include "game/common/log/VelkarLog.h"
#include "game/run/level/DeadTrigger.h"
#include "game/run/level/RunKeeper.h"
#include "game/run/movement/Character.h"
#include "game/run/player/PlayerControl.h"
#include "game/spawn/ground/GroundManager.h"

namespace game {

REGISTER(Running)

void Running::Init() {
  CharacterState::Init();
  playerCtrl = get<CharacterControl>();
  sqrRoadWidth = playerCtrl->roadWidth * playerCtrl->roadWidth;
}

void Running::Reset() {
  speedY = 0;
  shiftDir = {};
  if (updateTrackInfo()) copyRoadPosition(curTrackInfo, *groundTrackInfo);
  hadCalculateGroundTrackInfo = false;
}

Vec3 Running::GetMoveDirect() { return groundTrackInfo ? groundTrackInfo->direct : Vec3(); }

void Running::copyRoadPosition(std::shared_ptr<TrackInfo>& in, const TrackInfo& info) {
  if (!in) in = std::make_shared<TrackInfo>();
  in->id = info.id;
  in->segment = info.segment;
  in->percent = info.percent;
}

bool Running::updateTrackInfo() {
  if (isSelfGround) {
    GetMoveDirection();
    return isFindGround;
  }
  groundTrackInfo = character->GetMoveDirection(object().position());
  return groundTrackInfo != nullptr;
}

// ---- Each frame --------------------------------------------------------------------------------------
void Running::Move() {
  if (character->isAutoMove) return CheckGroundPath(playerCtrl, false);
  if (hadCalculateGroundTrackInfo && isTrackInfoOverwritten()) updateTrackInfo();
  UpdateSpeed();
  UpdateSpeedMultiper(1);
  UpdateFlyHeight();
  initPos = object().position();
  MoveForward();
  if (isPlayer()) {
    CheckGroundPath(playerCtrl, false);
    if (curTrackInfo) copyRoadPosition(preTrackInfo, *curTrackInfo);
    if (!hadCalculateGroundTrackInfo) tempinfo = character->GetMoveDirection(object().position());
    if (auto& info = hadCalculateGroundTrackInfo ? groundTrackInfo : tempinfo) {
      copyRoadPosition(curTrackInfo, *info);
      if (hasFallenOffRoad(*info)) return handleFallOffRoad(*info);
    }
  }
  if (character->isCanShift)
    CheckTrack();
  else
    shiftDir = {};
}

// Whether the runner is too far below the road to land on it.
bool Running::hasFallenOffRoad(const TrackInfo& info) const {
  constexpr float maxDepth = 15;
  return !character->isFly && !character->isBounce && object().position().y < info.middle().y - maxDepth;
}

void Running::handleFallOffRoad(const TrackInfo& info) {
  if (!RunKeeper::hasEnded()) return DeadTrigger::Kill(nullptr);
  speedY = 0;  // after the end of the level, the hero can't be revived, so he is put back on the road
  object().setPosition(info.middle());
}

// Whether another runner has overwritten the shared `groundTrackInfo`.
bool Running::isTrackInfoOverwritten() const {
  auto road = GroundManager::Instance();
  return road && road->characterCtrl != playerCtrl;
}

void Running::UpdateSpeed() {
  float dt = Time::delta;
  if (character->isAcc && !character->isBounce) {
    updateAcceleration();
    speed = lerp(speed, character->isAccUp ? MaxSpeed : MinSpeed, dt * AccSpeedDamp);
  } else if (character->isBounce) {
    speed = bounceSpeed;
  } else if (character->isFly) {
    speed = lerp(speed, character->flySpeed, dt * 5);
  } else {
    curSpeed = playerCtrl->currentSpeed;
    if (showSpeedEffect && speed - curSpeed < 1) {
      stopSpeedEffect();
      showSpeedEffect = false;
    }
    speed = lerp(speed, curSpeed, dt * DecSpeedDamp);
  }
}

void Running::MoveForward() {
  deltaTime = Time::delta;
  selfGround = nullptr;
  auto road = GroundManager::Instance();
  if (character->isBounce) {
    Bounce();
    if (!(bounceDiretion == Vec3::zero))
      object().setRotation(lerp(object().rotation(), Quat::looking(bounceDiretion), deltaTime * 3));
    if (road && curTrackInfo && isPlayer()) road->CheckSplineState(curTrackInfo->segment);
    hadCalculateGroundTrackInfo = false;
    return;
  }

  Vec3 step;
  if (character->isShot) {
    moveDir = (bounceTarget - object().position()).normalized() * bounceSpeed;
    step = moveDir * deltaTime;
  } else {
    if ((isSelfGround || !hadCalculateGroundTrackInfo) && !updateTrackInfo()) return;
    if (!(groundTrackInfo->direct == Vec3::zero)) groundMoveDirection = groundTrackInfo->direct.normalized();
    moveDir = groundMoveDirection * (speed * speedMultiplier);
    tempang = moveDir == Vec3::zero ? 90 : angle(Vec3::up, moveDir);
    if (tempang >= 40) {  // gravity and jumps don't apply on a steep climb
      moveDir.y += speedY;
      // Uses the average speed during the frame, so that jumps are equally high at any frame rate.
      if (character->isJump) moveDir.y -= playerCtrl->gravity * deltaTime / 2;
    }
    step = moveDir * deltaTime + shiftDir + verticleDir;
  }
  characterController->move(step);
  turn();
  if (isSelfGround) return;
  hadCalculateGroundTrackInfo = updateTrackInfo();
  // Only for the hero, because `CheckSplineState` always moves the hero to the spline, even if a rival has reached it.
  if (road && groundTrackInfo && isPlayer()) road->CheckSplineState(groundTrackInfo->segment);
}

// Turns the runner gradually from the direction of the current segment to that of the next one.
void Running::turn() {
  if (!groundTrackInfo || groundTrackInfo->direct == Vec3::zero) return;
  targetRot = Quat::looking(groundTrackInfo->direct * facing());
  tempdir = lerp(groundTrackInfo->direct, groundTrackInfo->nextDirect, groundTrackInfo->percent) * facing();
  tempdir.y = 0;
  if (tempdir == Vec3::zero) return;
  object().setRotation(lerp(object().rotation(), Quat::looking(tempdir), deltaTime * rotSpeed));
}

void Running::CheckTrack() {
  if (!groundTrackInfo) return;
  tmoveDir = groundMoveDirection;
  tA = groundTrackInfo->start;
  tO = object().position();
  middlePoint = tA + tmoveDir * dot(tO - tA, tmoveDir);
  Vec3 side = cross(Vec3::up, tmoveDir * facing()).normalized();  // the runner's right
  shiftPoint = middlePoint + side * (float(character->trackId) * playerCtrl->roadWidth);
  tsp = {shiftPoint.x - tO.x, 0, shiftPoint.z - tO.z};
  float share = sqrRoadWidth > 0 ? shiftCurve.at(tsp.lengthSquared() / sqrRoadWidth) : 1;
  shiftDir = tsp.normalized() * (shiftSpeed * Time::delta * share);
  if (shiftDir.lengthSquared() > tsp.lengthSquared()) shiftDir = tsp;
  if (character->isShiftMove && shiftDir == tsp) character->isShiftMove = false;
}

// ---- Accelerations ------------------------------------------------------------------------------------
void Running::StartAcc(float accTime, Ref<CameraParameterRecorder> cameraRecorder, bool speedUp) {
  beginAcceleration(accTime, cameraRecorder, speedUp);
  showSpeedEffect = true;
}

void Running::StopAcc() {
  if (!character->isAcc) return;
  endAcceleration();
  MaxSpeed = lastMaxSpeed;
}

void Running::StartHitAcc(float accTime, float _maxSpeed) {
  startSpeedEffect();
  character->MaxAccTime = accTime;
  character->isAcc = character->isAccUp = true;
  if (std::exchange(character->isBounce, false)) isGrounded = false;  // makes sure that `land` is still called
  showSpeedEffect = true;
  lastMaxSpeed = MaxSpeed;
  MaxSpeed = _maxSpeed;
}

void Running::SetSpeedImmediate(float newSpeed) { speed = curSpeed = newSpeed; }

// ---- Swipes ------------------------------------------------------------------------------------------
void Running::HandleSwipe(SwipeDir swipeDir) {
  if (!canControl || !character->isCanControl) return;
  auto player = PlayerControl::Instance();
  bool isRiding = player && player->character && player->character->isRide;
  switch (swipeDir) {
    case SwipeDir::Up:
      if (!isRiding) Jump();
      break;
    case SwipeDir::Down:
      if (!isRiding) Roll();
      break;
    case SwipeDir::Left:
      TurnLeft();
      character->SetTurnInput(TurnDir::Left);
      break;
    case SwipeDir::Right:
      TurnRight();
      character->SetTurnInput(TurnDir::Right);
      break;
    default: break;
  }
}

void Running::TurnLeft() {
  if (CanTurnLeft()) changeLane(-1);
}
void Running::TurnRight() {
  if (CanTurnRight()) changeLane(1);
}

void Running::changeLane(int side) {
  shiftTime = 0;
  bool isInOuterLane = character->trackId == side;
  bool isBusy =
      character->isBounce || character->isDriverTiger || character->isRide || character->isClimp || character->isFly;
  if (!isInOuterLane || !isBusy)
    side < 0 ? playerCtrl->OnTurnLeft(isInOuterLane) : playerCtrl->OnTurnRight(isInOuterLane);
  character->ChangeTrack(side);
  character->isShiftMove = true;
}

bool Running::CanTurnLeft() const { return canChangeLane(-1, 1); }
bool Running::CanTurnRight() const { return canChangeLane(1, 0.5f); }

bool Running::canChangeLane(int side, float height) const {
  Vec3 from = object().position() + moveDir * changeTrackTime + object().up() * height;
  return !Physics::ray(from, object().right() * float(side), playerCtrl->roadWidth, groundMask());
}

// ---- Distances on the road ----------------------------------------------------------------------------
float Running::GetGroundDistance(const std::vector<Ref<SceneObject>>& trackNode, int id) const {
  auto road = GroundManager::Instance();
  int from = road && road->isReverse ? id - 1 : id;
  if (from < 0 || from + 1 >= int(trackNode.size())) return 0;
  return distance(trackNode[size_t(from)]->position(), trackNode[size_t(from) + 1]->position());
}

float Running::GetDeltaDistance() const {
  auto road = GroundManager::Instance();
  if (!preTrackInfo || !curTrackInfo || !road || !road->curGround) return 0;
  auto &now = *curTrackInfo, &before = *preTrackInfo;
  auto& nodes = road->curGround->trackNode;
  if (now.id == before.id) return GetGroundDistance(nodes, now.id) * (now.percent - before.percent);

  bool hasEnteredNextPiece = now.id < before.id;
  Ref<Ground> left = hasEnteredNextPiece ? road->curGround->preGround : road->curGround;
  float covered = GetGroundDistance(nodes, now.id) * now.percent;
  for (int i = hasEnteredNextPiece ? 0 : before.id + 1; i < now.id; ++i) covered += GetGroundDistance(nodes, i);
  if (!left) return covered;
  covered += GetGroundDistance(left->trackNode, before.id) * (1 - before.percent);
  if (hasEnteredNextPiece)
    for (int i = before.id + 1; i + 1 < int(left->trackNode.size()); ++i)
      covered += GetGroundDistance(left->trackNode, i);
  return covered;
}

// ---- Free space beside the runner ---------------------------------------------------------------------
bool Running::isForwardMove() const {
  float turned = angle(object().forward(), Vec3::forward);
  return turned < 45 || turned >= 135;
}
bool Running::canBalanceLeft() const { return hasRoomBeside(-1); }
bool Running::canBalanceRight() const { return hasRoomBeside(1); }
bool Running::hasRoomBeside(int side) const {
  return !Physics::ray(object().position() + object().up() * 3, object().right() * float(side), 1, groundMask());
}

void Running::Test() const { VelkarLog::Log(object().toLocal({0, 0, 235})); }

}  // namespace game
