// Moves monsters along the road or along their own paths.
#include "engine/motion/Clocks.h"
#include "game/common/log/VelkarLog.h"
#include "game/enemies/monster/BaseMonsterGenerator.h"
#include "game/enemies/monster/MonsterControl.h"
#include "game/enemies/monster/MonsterIdleMoveComponent.h"
#include "game/enemies/monster/MonsterManager.h"
#include "game/obstacles/movement/FreeMoves.h"
#include "game/obstacles/movement/LineMoveObstacleAttribute.h"
#include "game/obstacles/movement/MonsterMovePathConfig.h"
#include "game/obstacles/movement/MoveObstacleAttribute.h"
#include "game/obstacles/movement/SplineCameraAttribute.h"
#include "game/obstacles/movement/SplineObstacleAttribute.h"
#include "game/run/level/LevelModelManager.h"
#include "game/run/movement/CharacterState.h"
#include "game/run/movement/Master.h"
#include "game/run/movement/PathPosition.h"
#include "game/run/player/PlayerControl.h"
#include "game/spawn/ground/GroundManager.h"

namespace game {

// ---- Along the road ---------------------------------------------------------------------------------
void MonsterControl::InitTrackInfo(Ref<SceneObject> monsterTr) {
  auto& figure = monsterTr ? *monsterTr : model();
  enemyTrackInfo = nullptr;
  auto place = PathPosition::below(figure, 1u << Layer::Ground | 1u << Layer::Default, defalutCheckWidth);
  if (!place) return;
  trackShift = -place->side;
  trackHeight = place->height;
  RefreshGroundNode(place->track);
  enemyTrackInfo = std::make_shared<EnemyTrackInfo>(place->track);
  preTrackPosition = figure.position();
}

// Uses the road's direction for the sideways offset, because the model may turn around while it runs.
Vec3 MonsterControl::GetEnemyTrackPosition() const {
  Vec3 up = model().up(), left = cross(enemyTrackInfo->moveDir, up).normalized();
  return enemyTrackInfo->GetCurrentPosition() + left * trackShift + up * trackHeight;
}

bool MonsterControl::tryBeginRoadStep() {
  if (hadRunAfteredInCurFrame || !Master::IsGameRun() || Master::gameMode == GameMode::Defense) return false;
  if (!enemyTrackInfo) InitTrackInfo();
  if (!enemyTrackInfo) VelkarLog::Log(std::string(objectName()) + ":没有获取到道路信息！检查追赶起始点位置！");
  return hadRunAfteredInCurFrame = bool(enemyTrackInfo);
}

static float heroSpeed() {
  auto hero = PlayerControl::Instance();
  return hero ? hero->GetCurrentSpeed() : 0;
}
void MonsterControl::RunAfter(bool isRush) {
  if (!tryBeginRoadStep()) return;
  curRunAfterSpeed = heroSpeed() + (isRush ? towardSpeed : 0);
  UpdateAnimationSpeed(curRunAfterSpeed / normalRunAfterSpeed);
  MovementBehaviour::MoveBack(*enemyTrackInfo, curRunAfterSpeed * Time::delta, true);
  moveAlongRoad(model());
}
void MonsterControl::RunForward(bool runSelf) {
  if (!tryBeginRoadStep()) return;
  curRunAfterSpeed = heroSpeed();
  UpdateAnimationSpeed(curRunAfterSpeed / normalRunAfterSpeed);
  MoveForward(*enemyTrackInfo, curRunAfterSpeed * Time::delta, true);
  moveAlongRoad(runSelf ? object() : model());
}
void MonsterControl::moveAlongRoad(SceneObject& moved) {
  moved.setPosition(GetEnemyTrackPosition());
  moveDirect = moved.position() - preTrackPosition;
  preTrackPosition = moved.position();
  targetRot = moveDirect == Vec3::zero ? Quat() : Quat::looking(moveDirect);
  moved.setRotation(slerp(moved.rotation(), targetRot, clamp01(Time::delta * 5)));
}

float MonsterControl::GetRoadDistanceWithPlayer() {
  auto hero = PlayerControl::Instance();
  auto track = enemyTrackInfo;
  if (!track) {
    // Don't store the position in `enemyTrackInfo`, because nothing updates it while the monster isn't running along
    // the road.
    InitTrackInfo();
    track = std::exchange(enemyTrackInfo, nullptr);
  }
  if (!hero || !hero->playerTrackInfo || !track) return NAN;
  return std::abs(*hero->playerTrackInfo - *track);
}
void MonsterControl::OpenRoadLoop() {
  if (auto road = GroundManager::Instance()) road->RoadLoop = true;
}
void MonsterControl::CloseRoadLoop() {
  if (auto road = GroundManager::Instance()) road->RoadLoop = false;
}

// ---- Along the monster's own path -------------------------------------------------------------------
void MonsterControl::SetMoveConfig(const MonsterMovePathConfig& config, const BaseMonsterGenerator& generator) {
  auto path = SceneObject::create("Path", &object())->add<MonsterMovePathConfig>();
  path->copyPath(config);
  if (path->splineObstacleAttribute) path->splineObstacleAttribute->speed = generator.speed;
  if (path->moveObstacleAttribute) path->moveObstacleAttribute->Speed = generator.speed;
  if (auto attribute = path->attribute()) attribute->Self = attribute->child = &object();
  removePathCopy();
  pathCopy_ = path;
  SetFsmObject("移动路径", path);
}

void MonsterControl::removePathCopy() {
  if (auto path = std::exchange(pathCopy_, nullptr)) destroy(Ref<SceneObject>(&path->object()));
}

bool MonsterControl::UpdateMove(float speedPercent) {
  auto move = idleMoveComponent;
  if (!move) return true;
  move->UpdateMove(speedPercent, false);
  if (!move->isMoveEnd || !move->needDestroyWhenMoveEnd || move->isRetired) return move->isMoveEnd;
  move->isRetired = true;
  if (auto level = LevelModelManager::Instance()) level->ReduceTargetNum(1);
  if (MonsterManager::Instance) ++MonsterManager::Instance->monsterRemovedNum;
  isBornInWave = false;
  destroy(Ref<SceneObject>(&object()));
  return true;
}
bool MonsterControl::MoveBack(float backSpeedPercent) {
  if (!idleMoveComponent) return true;
  idleMoveComponent->UpdateMove(-backSpeedPercent, false);
  return idleMoveComponent->isMoveEnd;
}
bool MonsterControl::IsJump() const {
  auto& move = idleMoveComponent;
  return move && move->type == ObstacleMoveType::两点移动 && move->moveObstacleAttribute &&
         move->moveObstacleAttribute->useParaCurveMove;
}
float MonsterControl::GetPlayerCurSpeed() const {
  auto hero = PlayerControl::Instance();
  if (Master::gameMode == GameMode::Defense || !hero || !hero->characterState) return 0;
  return hero->characterState->speed;
}
float MonsterControl::GetMonsterCurSpeed() const {
  if (!idleMoveComponent || idleMoveComponent->isMoveEnd) return towardSpeed;
  switch (idleMoveComponent->type) {
    case ObstacleMoveType::两点移动:
    case ObstacleMoveType::曲线移动:
    case ObstacleMoveType::向目标移动:
    case ObstacleMoveType::折线移动: return idleMoveComponent->GetCurSpeed();
    default: return towardSpeed;
  }
}

}  // namespace game
