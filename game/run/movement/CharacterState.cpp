#include "game/run/movement/CharacterState.h"

#include "engine/physics/CapsuleMover.h"
#include "game/camera/CameraFollow.h"
#include "game/camera/CameraParameterRecorder.h"
#include "game/common/log/VelkarLog.h"
#include "game/run/movement/Character.h"
#include "game/run/movement/PathPosition.h"
#include "game/run/player/PlayerControl.h"
#include "game/spawn/ground/GroundManager.h"
#include "game/spawn/pieces/BuildPathSelect.h"
#include "game/ui/framework/MusicManager.h"

namespace game {

REGISTER(CharacterState)

void CharacterState::onCreate() {
  character = get<Character>();
  characterController = get<CapsuleMover>();
  groundLayer = Layer::find("Ground");
}

void CharacterState::Init() { Self = &object(); }

void CharacterState::UpdateLate() {
  if (!character->isRoll) return;
  character->rollTime -= Time::delta;
  if (character->rollTime < 0) character->isRoll = false;
}

void CharacterState::UpdateSpeedMultiper(float target) {
  speedMultiplier = lerp(speedMultiplier, character->isFly ? character->flySpeedMultiplier : target, Time::delta);
}

float CharacterState::facing() {
  auto road = GroundManager::Instance();
  return road && road->isReverse ? -1.f : 1.f;
}

// ---- Paths -------------------------------------------------------------------------------------------
void CharacterState::CheckGroundPath(Ref<CharacterControl> playerCtrl, bool ignoreShift) {
  if (!isPlayer()) return;  // only the hero's position determines the current path
  auto road = GroundManager::Instance();
  Ref<Ground> ground = road ? road->curGround : nullptr;
  if (!ground) return;
  if (ground->trackNodes.size() == 1) playerCtrl->curCollider = nullptr;
  if (ground->trackNodes.size() < 2 || character->isBounce || character->isFall || character->isFly) return;
  if (!ignoreShift && character->isShiftMove) return;

  Vec3 up = object().up();
  temptarget = object().position() + up;
  auto hit = Physics::ray(temptarget, -up, 10, groundMask());
  if (!hit) return;
  temphit = *hit;
  if (hit->collider == playerCtrl->curCollider || hit->object().getInParents<Ground>() != ground) return;
  pathId = GetPathId(playerCtrl, hit->collider);
  if (pathId == -1 || pathId == ground->curRoadID) return;
  VelkarLog::Log("change road");
  if (ground->isSpline) return;
  ground->Reset(pathId);
  ResetTrackId(temptarget);
  road->ChangeCharaterState(ground->GetWaypointIndex(hit->point));
}

int CharacterState::GetPathId(Ref<CharacterControl> playerCtrl, Ref<Collider> ground) {
  playerCtrl->curCollider = ground;
  SceneObject& floor = ground->object();
  if (auto select = floor.get<BuildPathSelect>())
    return select->pathId ? select->pathId : GroundManager::Instance()->curGround->roadID;
  auto chunk = floor.parent();
  return PathPosition::pathIdFromName(chunk ? chunk->parent() : nullptr);
}

void CharacterState::ResetTrackId(Vec3 position) {
  auto info = character->GetMoveDirection(position);
  auto road = GroundManager::Instance();
  if (info && road->curGround) road->curGround->ResetTrackID(position, *info);
}

int CharacterState::GetTurnChangePathState(Ref<CharacterControl> playerCtrl, bool isLeft) {
  if (!as<PlayerControl>(playerCtrl)) return 1;
  Vec3 position = object().position(), up = object().up();
  theight = 0;
  if (!character->isFall && !character->isFly && !character->isJump)
    if (auto hit = Physics::ray(position + up, -up, 10, groundMask())) theight = dot(position - hit->point, up);
  temptarget = position + object().right() * (playerCtrl->roadWidth * (isLeft ? -1.f : 1.f)) + up * (1 - theight);
  auto hit = Physics::ray(temptarget, -up, 3, groundMask());
  if (!hit) return -1;
  if (hit->collider == playerCtrl->curCollider) return 1;
  pathId = GetPathId(playerCtrl, hit->collider);
  return pathId == -1 ? 1 : -1;
}

// ---- Accelerations ------------------------------------------------------------------------------------
void CharacterState::beginAcceleration(float accTime, Ref<CameraParameterRecorder> cameraRecorder, bool speedUp) {
  startSpeedEffect();
  character->MaxAccTime = accTime;
  character->acceleratorTime = 0;
  character->isRoll = false;
  character->isAcc = true;
  character->isAccUp = speedUp;
  recorder = cameraRecorder;
}

void CharacterState::updateAcceleration() {
  character->acceleratorTime += Time::delta;
  if (character->acceleratorTime > character->MaxAccTime) endAcceleration();
}

void CharacterState::endAcceleration() {
  character->isAcc = false;
  character->acceleratorTime = 0;
  restoreCamera();
}

// ---- Effects ------------------------------------------------------------------------------------------
bool CharacterState::isPlayer() const { return object().tag == "Player"; }

void CharacterState::startSpeedEffect() {
  if (auto effects = CameraEffects::Instance; effects && isPlayer()) effects->StartSpeedEffect(1);
}
void CharacterState::stopSpeedEffect() {
  if (auto effects = CameraEffects::Instance; effects && isPlayer()) effects->StopSpeedEffect();
}

void CharacterState::restoreCamera() {
  if (recorder && isPlayer()) recorder->RestoreCameraParam();
}

void CharacterState::startSlopeCamera() {
  auto rig = CameraFollow::Instance;
  if (!rig || !isPlayer()) return;
  if (rig->target) character->jump_y = rig->target->position().y;
  rig->SetSlopeCamera();
}

void CharacterState::playJumpSound() {
  if (isPlayer()) MusicManager::PlayOneShotGame("上跳音效", false, 0);
}

}  // namespace game
