#include "game/run/skills/CleanObstacleItem.h"

#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "game/common/log/VelkarLog.h"
#include "game/obstacles/contact/ObstacleComponent.h"
#include "game/progression/pets/SkillShow.h"
#include "game/run/movement/Character.h"
#include "game/run/movement/CharacterState.h"
#include "game/run/movement/Master.h"
#include "game/run/movement/PathPosition.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/player/PlayerModelController.h"
#include "game/run/skills/PlayerAttackCtrl.h"
#include "game/run/skills/SkillHits.h"
#include "game/spawn/ground/Ground.h"
#include "game/spawn/ground/GroundManager.h"
#include "game/spawn/ground/RoadPosition.h"

namespace game {

REGISTER(CleanObstacleItem)

// ---- Start and movement --------------------------------------------------------------------------------
// Returns the position on the road that is nearest to `position`. Used above pits, where there is no floor. If
// `position` isn't above the road, the result has no `piece`.
static RoadPosition nearestOnRoad(Vec3 position) {
  auto road = GroundManager::Instance();
  auto nearest = road ? RoadPosition::nearestOnRoad(road->curGround, position, 1) : RoadPosition();
  return nearest.isBeyond || !nearest.isOnRoad() ? RoadPosition() : nearest;
}

// Returns the position on the road below the hero or, if he flies, his own position. If the cleaner started at the height
// of a jump, it would pass above the obstacles.
static Vec3 startPosition(const PlayerControl& hero) {
  Vec3 position = hero.object().position(), up = hero.object().up();
  if (hero.character->isFly) return position;
  auto floor = Physics::ray(position + up, -up, 20, 1u << Layer::Ground);
  return floor ? floor->point : position - Vec3::up * nearestOnRoad(position).offset.y;
}
void CleanObstacleItem::Send(Ref<SceneObject> prefab, int index, float duration) {
  auto player = PlayerControl::Instance();
  if (!prefab || !player) return;
  auto& model = player->playerModelCtrl ? player->playerModelCtrl->object() : player->object();
  auto sent = world.copy(prefab, startPosition(*player), model.rotation());
  if (auto showroomMover = sent->get<ShowSkillMoveCtr>()) destroyNow(showroomMover);
  if (auto runner = sent->get<CleanObstacleItem>()) runner->Init(index, duration);
}

float CleanObstacleItem::startDistanceAt(int& index) const {
  if (trackStartDistances.empty()) return trackStartDistance;
  index %= int(trackStartDistances.size());
  return trackStartDistances[size_t(index)];
}

void CleanObstacleItem::Init(int index, float duration) {
  time = 0;
  lifeTime = duration;
  index = std::max(index, 0);
  InitTrackInfo();
  auto player = PlayerControl::Instance();
  Vec3 ahead = player->playerModelCtrl ? player->playerModelCtrl->object().forward() : player->object().forward();
  isDirect = !enemyTrackInfo || angle(player->object().forward(), ahead) > 35;
  if (!enemyTrackInfo) VelkarLog::Log(object().name + ":没有获取到道路信息！检查追赶起始点位置！");
  float start = enemyTrackInfo ? startDistanceAt(index) : trackStartDistance;
  if (isDirect) {
    moveDir = ahead;
    object().translate(moveDir * start, true);
  } else {
    object().translate(MoveForward(*enemyTrackInfo, start, true), true);
    object().setRotation(GetQuaternionLerp(*enemyTrackInfo));
  }
  if (!skillObjs.empty()) ShowSkillObjs(index % int(skillObjs.size()));
  if (useCameraFollow && followCamera) holdHero();
}

void CleanObstacleItem::ShowSkillObjs(int index) {
  for (int i = 0; i < int(skillObjs.size()); ++i)
    if (auto& look = skillObjs[size_t(i)]) look->setActive(i == index);
}

void CleanObstacleItem::onFrame() {
  if (RunKeeper::hasEnded()) return destroy(refTo(&object()));
  if (Master::GameState != GameState::Running) return;
  time += Time::delta;
  if (cameraStopTime > 0 && time > cameraStopTime) endCameraView();
  if (time > lifeTime) {
    endCameraView();
    return destroy(refTo(&object()));
  }
  if (!dnotMove) run();
}

void CleanObstacleItem::run() {
  if (isDirect) return object().translate(moveDir * (Time::delta * speed), true);
  if (!enemyTrackInfo) return;
  MoveForward(*enemyTrackInfo, (speed + PlayerControl::Instance()->currentSpeed) * Time::delta, true);
  Vec3 position = GetEnemyTrackPosition();
  object().setPosition(position);
  moveDir = position - preTrackPosition;
  targetRot = Quat::looking(moveDir);
  object().setRotation(lerp(object().rotation(), targetRot, Time::delta * 5));
  preTrackPosition = position;
}

void CleanObstacleItem::onTriggerEnter(Ref<Collider> other) {
  if (other->object().tag != "Obstacle") {
    if (other->object().layer == Layer::Monster) hitMonsterWithSkill(*other);
    return;
  }
  auto obstacle = obstacleOf(*other);
  auto player = PlayerControl::Instance();
  if (!obstacle || (player && player->isShootMode)) return;
  obstacle->CreateAward();
  obstacle->PlayTriggerAudio();
  if (!obstacle->CanBeHitFly()) return;
  if (hitEffect) destroy(world.copy(hitEffect, obstacle->centre().position(), Quat()), 1);
  obstacle->OnHitBySkill();
}

// ---- The camera that follows the cleaner while the hero waits ------------------------------------------
void CleanObstacleItem::holdHero() {
  followCamera->setEnabled(true);
  auto player = PlayerControl::Instance();
  if (holdingCleanerCount_++ == 0) prePlayerSpeed = player->currentSpeed;
  isHoldingHero_ = true;
  player->currentSpeed = 0;
  if (player->characterState) player->characterState->speed = 0;
  player->character->isInvicinble.hold(this);
}
void CleanObstacleItem::endCameraView() {
  if (!isHoldingHero_) return;
  if (followCamera) followCamera->setEnabled(false);
  releaseHero();
  if (auto player = PlayerControl::Instance(); player && player->attackCtrl) player->attackCtrl->ClearAroundMonster();
}
void CleanObstacleItem::releaseHero() {
  if (!std::exchange(isHoldingHero_, false)) return;
  auto player = PlayerControl::Instance();
  if (player) player->character->isInvicinble.release(this);
  if (--holdingCleanerCount_ == 0 && player) player->currentSpeed = prePlayerSpeed;
}
void CleanObstacleItem::onDestroy() { releaseHero(); }

void CleanObstacleItem::DisableScript() {
  if (followCamera) followCamera->object().setActive(false);
  setEnabled(false);
}

// ---- Position on the road ------------------------------------------------------------------------------
constexpr int mainPathId = 1;

void CleanObstacleItem::InitTrackInfo() {
  enemyTrackInfo = GetEnemyTrackInfo();
  preTrackPosition = object().position();
}

static std::optional<PathPosition> positionAbovePit(Vec3 position) {
  auto nearest = nearestOnRoad(position);
  if (!nearest.piece) return std::nullopt;
  PathPosition place;
  place.pathId = nearest.piece->curRoadID;
  place.height = nearest.offset.y;
  place.track.curGround = nearest.piece;
  place.track.curGroundNodes = nearest.piece->trackNode;
  Vec3 start = place.track.curGroundNodes[size_t(nearest.segment)]->position();
  place.track.trackPoint = {nearest.segment, distance(start, position - nearest.offset)};
  return place;
}

std::shared_ptr<EnemyTrackInfo> CleanObstacleItem::GetEnemyTrackInfo() {
  auto place = PathPosition::below(object(), 1u << Layer::Ground, defalutCheckWidth, mainPathId);
  if (!place) place = positionAbovePit(object().position());
  if (!place) return nullptr;
  pathId = place->pathId;
  trackHeight = place->height;
  RefreshGroundNode(place->track);
  return std::make_shared<EnemyTrackInfo>(place->track);
}

Vec3 CleanObstacleItem::GetEnemyTrackPosition() const {
  return enemyTrackInfo->GetCurrentPosition() + object().up() * trackHeight;
}

int CleanObstacleItem::GetPathId(Ref<Collider> ground, Vec3) const {
  return PathPosition::findPathId(*ground, mainPathId);
}
int CleanObstacleItem::GetWaypointIndex(const std::vector<Ref<SceneObject>>& nodes, Vec3 position) const {
  return PathPosition::segmentAt(nodes, position, defalutCheckWidth);
}

}  // namespace game
