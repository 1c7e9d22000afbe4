#include "game/run/skills/CleanObstacleItem.h"

#include <charconv>

#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "game/common/log/VelkarLog.h"
#include "game/obstacles/contact/ObstacleComponent.h"
#include "game/progression/Companions.h"
#include "game/run/movement/Character.h"
#include "game/run/movement/CharacterState.h"
#include "game/run/movement/Master.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/player/PlayerModelController.h"
#include "game/run/skills/PlayerAttackCtrl.h"
#include "game/run/skills/SkillHits.h"
#include "game/spawn/ground/Ground.h"
#include "game/spawn/ground/GroundUtil.h"
#include "game/spawn/ground/RoadPlace.h"
#include "game/spawn/pieces/BuildPathSelect.h"

namespace game {

REGISTER(CleanObstacleItem)

// ---- Its life ------------------------------------------------------------------------------------------
void CleanObstacleItem::Send(Ref<SceneObject> prefab, int index, float duration) {
  auto player = PlayerControl::Instance();
  if (!prefab || !player) return;
  auto& model = player->playerModelCtrl ? player->playerModelCtrl->object() : player->object();
  auto sent = world.copy(prefab, player->object().position(), model.rotation());
  if (auto showroomMover = sent->get<ShowSkillMoveCtr>()) destroyNow(showroomMover);
  if (auto runner = sent->get<CleanObstacleItem>()) runner->Init(index, duration);
}

float CleanObstacleItem::takeStartDistance(int& index) const {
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
  float start = enemyTrackInfo ? takeStartDistance(index) : trackStartDistance;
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
  if (Master::GameState == GameState::LevelComplete && followCamera) followCamera->setEnabled(false);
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
    if (other->object().layer == Layer::Monster) hitMonsterBySkill(*other);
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

// ---- The hero waits while its camera shows it ----------------------------------------------------------
void CleanObstacleItem::holdHero() {
  followCamera->setEnabled(true);
  auto player = PlayerControl::Instance();
  if (heldBy_++ == 0) prePlayerSpeed = player->currentSpeed;
  holdsHero_ = true;
  player->currentSpeed = 0;
  if (player->characterState) player->characterState->speed = 0;
  player->character->isInvicinble = true;
}
void CleanObstacleItem::endCameraView() {
  if (!holdsHero_) return;
  if (followCamera) followCamera->setEnabled(false);
  releaseHero();
  if (auto player = PlayerControl::Instance(); player && player->attackCtrl) player->attackCtrl->ClearAroundMonster();
}
void CleanObstacleItem::releaseHero() {
  if (!std::exchange(holdsHero_, false) || --heldBy_ > 0) return;
  auto player = PlayerControl::Instance();
  if (!player) return;
  player->currentSpeed = prePlayerSpeed;
  player->character->isInvicinble = false;
}
void CleanObstacleItem::onDestroy() { releaseHero(); }

void CleanObstacleItem::DisableScript() {
  if (followCamera) followCamera->object().setActive(false);
  setEnabled(false);
}

// ---- Where it is on the road ---------------------------------------------------------------------------
void CleanObstacleItem::InitTrackInfo() {
  enemyTrackInfo = GetEnemyTrackInfo();
  preTrackPosition = object().position();
}

std::shared_ptr<EnemyTrackInfo> CleanObstacleItem::GetEnemyTrackInfo() {
  Vec3 up = object().up();
  temptarget = object().position() + up * 3;
  auto hit = Physics::ray(temptarget, -up, 500, 1u << Layer::Ground);
  auto piece = hit ? hit->object().getInParents<Ground>() : nullptr;
  if (!piece) return nullptr;
  pathId = GetPathId(hit->collider, hit->point);
  if (pathId < 1 || pathId > int(piece->trackNodes.size())) return nullptr;
  auto& nodes = piece->trackNodes[size_t(pathId) - 1].nodes;
  int i = GetWaypointIndex(nodes, hit->point);
  if (i == -1) return nullptr;

  Vec3 from = nodes[size_t(i)]->position(), to = nodes[size_t(i) + 1]->position();
  SceneObject& frame = piece->object();
  Vec3 start = frame.toLocal(from);
  wayDir = (frame.toLocal(to) - start).normalized();
  wayDistance = distance(from, to);
  curWayDistance = dot(frame.toLocal(hit->point) - start, wayDir);
  trackHeight = frame.toLocal(object().position()).y - (start + wayDir * curWayDistance).y;

  auto info = std::make_shared<EnemyTrackInfo>();
  info->trackPoint = {i, curWayDistance};
  info->curGround = piece;
  info->curGroundNodes = nodes;
  RefreshGroundNode(*info);
  return info;
}

Vec3 CleanObstacleItem::GetEnemyTrackPosition() const {
  return enemyTrackInfo->GetCurrentPosition() + object().up() * trackHeight;
}

static int pathNumber(const Ref<SceneObject>& track) {  // "track2": 2
  std::string name = track ? track->name : "";
  if (auto at = name.find("track"); at != name.npos) name.erase(at, 5);
  int number = 1;
  std::from_chars(name.data(), name.data() + name.size(), number);
  return number;
}
int CleanObstacleItem::GetPathId(Ref<Collider> ground, Vec3) const {
  if (auto select = ground->get<BuildPathSelect>()) return select->pathId;
  auto parent = ground->object().parent(), grandparent = parent ? parent->parent() : nullptr;
  if (!grandparent) return 1;
  if (ground->object().name.find("RoadShoulder") != std::string::npos) return pathNumber(grandparent->parent());
  return grandparent->name.find("track") != std::string::npos ? pathNumber(grandparent) : 1;
}

int CleanObstacleItem::GetWaypointIndex(const std::vector<Ref<SceneObject>>& nodes, Vec3 position) const {
  int last = int(nodes.size()) - 2;
  float w = defalutCheckWidth;
  auto holds = [&](int i) {
    auto &a = nodes[size_t(i)], &b = nodes[size_t(i) + 1];
    if (i == 0) return GroundUtil::IsPointInQuad(position, *a, *b, w, w);
    if (i == last) return GroundUtil::IsPointInQuad(position, a->position(), *b, w, w);
    return GroundUtil::IsPointInQuad(position, a->position(), b->position(), nodes[size_t(i) + 2]->position(), w, w);
  };
  for (int i = 0; i <= last; ++i)
    if (holds(i)) return i;
  auto place = RoadPlace::nearest(nodes, position);  // a sharp corner's outer side lies in no area
  return !place.isBeyond && place.beside() <= w ? place.segment : -1;
}

}  // namespace game
