#include "game/spawn/ground/GroundManager.h"

#include "engine/core/Log.h"
#include "engine/physics/Physics.h"
#include "game/camera/CameraFollow.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/log/VelkarLog.h"
#include "game/road/maps/MapRandom.h"
#include "game/road/splines/Spline.h"
#include "game/run/level/GameControl.h"
#include "game/run/level/StartCGCtrl.h"
#include "game/run/level/TutorialManager.h"
#include "game/run/movement/Character.h"
#include "game/run/movement/CharacterEvents.h"
#include "game/run/movement/CharacterState.h"
#include "game/run/movement/Master.h"
#include "game/run/movement/SplineRun.h"
#include "game/run/player/PlayerControl.h"
#include "game/spawn/ground/LevelConfigManager.h"
#include "game/spawn/ground/ObstacleDemand.h"
#include "game/spawn/ground/RoadPosition.h"
#include "game/spawn/ground/SplineStretch.h"
#include "game/spawn/pieces/AssetManager.h"

namespace game {

REGISTER(GroundManager)

static constexpr Vec3 outOfSight{0, 10000, 0};

GroundManager::GroundManager() = default;
GroundManager::~GroundManager() = default;

Ref<GroundManager> GroundManager::Instance() {
  if (!instance) instance = world.findFirst<GroundManager>();
  return instance;
}
bool GroundManager::isRoadReversed() {
  auto road = Instance();
  return road && road->isReverse;
}

void GroundManager::onCreate() {
  RoadSupply::onCreate();
  if (auto player = PlayerControl::Instance()) playerTrans = &player->object();
  if (auto grounds = world.find("Grounds"))
    if (auto first = grounds->getInChildren<Ground>()) FirstGround = &first->object();
  groundLayer = 1u << (Layer::find("Ground") & 31);
  for (auto& config : StartRoadConfigs) startRoadDict.try_emplace(config.levelID, config.startRoadId);
}

void GroundManager::onFrame() {
  if (!Program::isPlaying) {
    if (ShowTrackNodes)
      for (auto& ground : world.findAll<Ground>()) ground->DrawPaths();
  } else if (isRoadEndNear() && lengthAhead() < 2 * RoadAddDistance) {
    AddNextRoad();
  }
}

bool GroundManager::isRoadEndNear() {
  if (!newMapGround) return false;
  if (!playerTrans) {
    auto player = PlayerControl::Instance();
    if (!player) return false;
    playerTrans = &player->object();
  }
  auto end = isReverse ? newMapGround->StartPoint() : newMapGround->EndPoint();
  float near = isReverse ? 5000 : RoadAddDistance * RoadAddDistance;
  return end && (playerTrans->position() - end->position()).lengthSquared() < near;
}

// The distance to the road's end isn't enough to decide whether a new road piece is needed. If the road keeps turning
// in one direction, its end can be close to the hero even though the road ahead is long.
float GroundManager::lengthAhead() const {
  float length = 0;
  for (auto piece = curGround ? curGround->nextGround : nullptr; piece; piece = piece->nextGround)
    for (float step : piece->GetWayPointDistances()) length += step;
  return length;
}

// ---- Start of the run -------------------------------------------------------------------------------
void GroundManager::Initialize() {
  isTutorial = TutorialManager::Instance() && TutorialManager::Instance()->IsTutorialByStoredSetting();
  speedID = std::max(GameDataManager::getVali(G_DataType::游戏难度) - 1, 0);
  curGround = endGround = newMapGround = FirstGround ? FirstGround->get<Ground>() : nullptr;
  if (curGround) curGround->isInScene = true;
  if (mapRandom && StartCGCtrl::Instance) {
    auto own = startRoadDict.find(levelID);
    int start = own != startRoadDict.end() ? own->second : mapRandom->GetFirstSceneID();
    StartCGCtrl::Instance->CreateStartRoadModel(start);
  }
  AddNextRoad();
  if (!curGround || newMapGround == curGround) return;
  // The first road piece is part of the scene and adopts the theme of the next one.
  curGround->sceneID = newMapGround->sceneID;
  CheckCameraState();
}

// ---- Adding pieces ----------------------------------------------------------------------------------
// Moves the road piece so that its node `own` has the same position and rotation as `target`.
static void join(SceneObject& piece, const SceneObject& own, const SceneObject& target) {
  Vec3 position = target.position();
  Quat rotation = target.rotation();
  piece.setPosition(Vec3::zero);  // measure `own` at the origin, where rounding errors are small
  piece.setRotation(Quat::identity);
  Vec3 nodeOffset = own.position();
  Quat turn = (rotation * own.rotation().inverse()).normalized();
  piece.setRotation(turn);
  piece.setPosition(position - turn * nodeOffset);
}

void GroundManager::AddNextRoad() {
  if (!endGround || !fetchPiece()) return;
  auto piece = newMap->get<Ground>();
  auto own = isReverse && !startChooseRoad ? piece->DefaultEndPoint() : piece->DefaultStartPoint();
  auto target = startChooseRoad ? nextRoadStartTrans
                : isReverse     ? endGround->DefaultStartPoint()
                                : endGround->DefaultEndPoint();
  if (!own || !target) {
    Log::error("road piece " + newMap->name + " can't be joined to " + endGround->object().name +
               ": start or end marker missing");
    if (auto pools = AssetManager::Instance()) pools->addObject(newMap, true);
    return;
  }
  join(*newMap, *own, *target);
  startChooseRoad = false;
  removePiecesBeforeReversal();

  newMapGround = piece;
  piece->isStartPos = false;
  piece->preGround = endGround;
  piece->preRoadID = endGround->curRoadID;
  endGround->nextGround = piece;
  piece->Reset(pathForNewPiece());
  endGround = piece;
}

int GroundManager::pathForNewPiece() const {
  if (!endGround->keepRoadID) return mapConfig ? mapConfig->pathID : 1;
  int path = endGround->curRoadID;
  auto& leadsTo = endGround->keepRoadIDs;
  return path >= 1 && path <= int(leadsTo.size()) && leadsTo[size_t(path) - 1] > 0 ? leadsTo[size_t(path) - 1] : path;
}

// ---- Changing the road ahead ------------------------------------------------------------------------
static void retire(Ref<Ground> piece) {
  piece->SetOldFlag(true);
  piece->isInScene = false;
  piece->object().setPosition(outOfSight);
}

void GroundManager::removePiecesAfter(Ref<Ground> last) {
  if (!last) return;
  auto next = last->nextGround;
  last->nextGround = nullptr;
  while (next) {
    auto piece = next;
    next = piece->nextGround;
    piece->preGround = piece->nextGround = nullptr;  // pooled road pieces must not refer to others
    retire(piece);
  }
  endGround = newMapGround = last;
}
void GroundManager::RemoveNextGround() { removePiecesAfter(curGround); }

// After a reversal, new road pieces are built where the hero came from, so the old ones have to be removed.
void GroundManager::removePiecesBeforeReversal() {
  for (auto piece = std::exchange(pieceBeforeReversal_, nullptr); piece; piece = piece->preGround) {
    if (piece->nextGround) piece->nextGround->preGround = nullptr;
    piece->nextGround = nullptr;
    retire(piece);
  }
}

void GroundManager::ResetNextMapByChangeTrack() {
  for (auto piece = curGround; piece && piece->nextGround; piece = piece->nextGround) {
    auto next = piece->nextGround;
    auto own = isReverse ? next->EndPoint() : next->StartPoint(),
         target = isReverse ? piece->StartPoint() : piece->EndPoint();
    if (own && target) join(next->object(), *own, *target);
  }
}

void GroundManager::ReverseMoveDirection(bool isReverse) {
  if (this->isReverse == isReverse) return;  // the road pieces ahead are already the right ones
  // Update the current road piece, because the hero's last step may have taken him to the next one.
  if (auto player = PlayerControl::Instance(); player && !player->IsSplineRun())
    GetMoveDirection(player->object().position(), true, player);
  this->isReverse = isReverse;
  if (isReverse && StartCGCtrl::Instance) StartCGCtrl::Instance->hideStartRoads();
  endGround = newMapGround = curGround;
  if (!curGround) return;
  for (auto next = curGround->nextGround; next; next = next->nextGround) next->SetOldFlag(true);
  curGround->nextGround = nullptr;
  pieceBeforeReversal_ = curGround->preGround;
  for (auto piece = curGround; piece; piece = piece->preGround) piece->OnReverse();
}

void GroundManager::ChangeCurGroundByConfig(int sceneId, int mapId, bool changeCurGround) {
  auto entry = mapRandom ? mapRandom->GotoNewSceneAndMap(sceneId, mapId) : std::nullopt;
  if (!entry || !curGround) return;
  RemoveNextGround();
  if (changeCurGround && entry->type == MapType::指定) {
    if (mapConfig) entry->pathID = mapConfig->pathID;
    auto start = curGround->EntryPoint();
    if (start && fetch(*entry)) {
      auto piece = newMap->get<Ground>(), old = curGround;
      premapConfig = entry;
      piece->ResetRoad();
      if (auto own = piece->EntryPoint()) join(*newMap, *own, *start);
      piece->preGround = old->preGround;
      if (piece->preGround) piece->preGround->nextGround = piece;
      curGround = newMapGround = endGround = piece;
      retire(old);
      CheckCameraState();
    }
  }
  AddNextRoad();
}

void GroundManager::CreateTheChooseRoad(Ref<SceneObject> nextRoadStartTrans, Vec3 /*dir*/, int roadid) {
  takeBranch(roadid);
  // Pieces after the fork may have been added before the player made a choice.
  auto fork = nextRoadStartTrans ? nextRoadStartTrans->getInParents<Ground>() : nullptr;
  for (auto piece = curGround; piece; piece = piece->nextGround)
    if (piece == fork) removePiecesAfter(fork);
  startChooseRoad = bool(nextRoadStartTrans);
  this->nextRoadStartTrans = nextRoadStartTrans;
  AddNextRoad();
}

void GroundManager::EnterRainbowRoad(bool isEnter) {
  groundType = isEnter ? GroundType::Rainbow : GroundType::Normal;
  if (!isEnter && AssetManager::Instance()) SceneID = AssetManager::Instance()->SceneId;
  RemoveNextGround();
  AddNextRoad();
  if (!(newMapGround == curGround)) MoveToRoadStart();
}

void GroundManager::movePlayerTo(Ref<SceneObject> start) {
  auto player = PlayerControl::Instance();
  if (!player || !start) return;
  Vec3 to = start->position();
  player->ResetPosition({to.x, player->object().position().y, to.z});
}
void GroundManager::MoveToRoadStart() { movePlayerTo(newMapGround ? newMapGround->EntryPoint() : nullptr); }
void GroundManager::MoveToCurGroundStart() { movePlayerTo(curGround ? curGround->EntryPoint() : nullptr); }

// ---- Positions of runners ---------------------------------------------------------------------------
std::shared_ptr<TrackInfo> GroundManager::GetMoveDirection(Vec3 position, bool /*changeCurGround*/,
                                                           Ref<CharacterControl> characterCtrl) {
  this->characterCtrl = characterCtrl;
  auto piece = firstPieceToSearch(characterCtrl);
  if (!piece || piece->MoveDirection(position, *trackInfo, characterCtrl)) return trackInfo;
  bool isOnNeighbour = GetMoveDirectionByGround(position, piece->nextGround, characterCtrl) ||
                       GetMoveDirectionByGround(position, piece->preGround, characterCtrl);
  if (!isOnNeighbour) searchWholeRoad(position, characterCtrl);
  return trackInfo;
}

Ref<Ground> GroundManager::firstPieceToSearch(Ref<CharacterControl> runner) const {
  bool canUseLastGround = runner && !runner->changeCurGround && runner->lastGround && runner->lastGround->isInScene;
  return canUseLastGround ? runner->lastGround : curGround;
}

bool GroundManager::GetMoveDirectionByGround(Vec3 position, Ref<Ground> ground, Ref<CharacterControl> characterCtrl) {
  if (!ground || !InGround(ground, position) || !ground->MoveDirection(position, *trackInfo, characterCtrl))
    return false;
  arrive(ground, characterCtrl);
  return true;
}

void GroundManager::arrive(Ref<Ground> ground, Ref<CharacterControl> runner) {
  if (!runner) return;
  ChangeCurGround(ground, runner->changeCurGround);
  bool isChangingLanes = runner->character && runner->character->isShiftMove;
  if (runner->IsPlayer() && (ground->isStartPos || !isChangingLanes))
    ground->ResetTrackID(runner->object().position(), *trackInfo);
}

void GroundManager::searchWholeRoad(Vec3 position, Ref<CharacterControl> runner) {
  int step = isReverse ? -1 : 1;
  auto place = RoadPosition::nearestOnRoad(curGround, position, step);
  if (!place.piece) return;
  place.piece->SetTrackInfo(place.node(step), position, *trackInfo, runner);
  if (place.piece != curGround) arrive(place.piece, runner);
}

bool GroundManager::InGround(Ref<Ground> /*ground*/, Vec3 position) const {
  return Physics::ray(position + Vec3::up * 10, Vec3::down, 100, groundLayer).has_value();
}

void GroundManager::ResetTrackID(Vec3 pos, const TrackInfo& trackInfo) {
  auto player = PlayerControl::Instance();
  if (player && player->character) player->character->trackId = Ground::LaneAt(pos, trackInfo);
}

static void applyGroundSpeed(const Ground& ground) {
  if (auto player = PlayerControl::Instance()) player->currentSpeed = ground.Speed();
}

static bool leadsTo(Ref<Ground> from, Ref<Ground> piece) {
  while (from && from != piece) from = from->nextGround;
  return bool(from);
}
bool GroundManager::IsAhead(Ref<Ground> piece) const { return leadsTo(curGround, piece); }

Ref<Ground> GroundManager::pieceAfterLastNode(const Ground& piece) {
  auto road = Instance();
  if (!road || !road->isReverse) return piece.nextGround;
  // Where the hero changed direction, the pieces after the last node are no longer linked, and `preGround` lies before
  // the first node, so there is nothing to return.
  bool hasReversedHere = piece.preGround == road->pieceBeforeReversal_;
  return hasReversedHere ? nullptr : piece.preGround;
}

bool GroundManager::IsGapAhead(Vec3 from, float way) const {
  bool isGap = false;
  for (auto piece = curGround; piece && way > 0 && !isGap; piece = piece->nextGround)
    piece->ScanFloorAhead(from, [&](std::optional<Vec3> floor) {
      isGap = !floor;
      from = floor.value_or(from);
      return isGap || --way <= 0;
    });
  return isGap;
}

void GroundManager::leave(Ref<Ground> to) {
  if (IsAhead(to))
    for (auto left = curGround; left != to; left = left->nextGround) left->SetOldFlag(true);
  else if (curGround && !leadsTo(to, curGround))  // unless the hero was moved back and will reach the road piece again
    curGround->SetOldFlag(true);
  curGround = to;
  CheckCameraState();
  applyGroundSpeed(*to);
}

void GroundManager::enter(Ref<Ground> piece, Ref<CharacterControl> runner) {
  leave(piece);
  VelkarLog::Log("进入新路段：" + piece->object().name);
  if (runner && runner->characterState) runner->characterState->CheckGroundPath(runner, true);
}

void GroundManager::ChangeCurGround(Ref<Ground> ground, bool changeCurGround) {
  if (changeCurGround) enter(ground, characterCtrl);
}

void GroundManager::EnterNewGround(Ref<Ground> ground, bool changeCurGround) {
  VelkarLog::Log("EnterNewGround");
  auto road = ground->get<Spline>();
  if (auto player = PlayerControl::Instance(); player && player->splineRun)
    player->splineRun->curDistance = isReverse && road ? road->lengthTotal : 0;
  if (!changeCurGround) return;
  leave(ground);
  VelkarLog::Log("reset distance");
  run(ground->isSpline ? std::optional(SplineStretch{road}) : std::nullopt);
}

// ---- Lanes or splines -------------------------------------------------------------------------------
void GroundManager::run(const std::optional<SplineStretch>& section) {
  if (section) spline = section->spline, splineStartIndex = section->start;
  CharacterStateChangeEvent event(section ? CharacterStateType::SplineRun : CharacterStateType::Running,
                                  PlayerControl::Instance());
  GameEventDispatcher::dispatcherEvent(this, event);
}

void GroundManager::CheckSplineState(int waypointIndex) {
  if (auto section = SplineStretch::at(curGround, waypointIndex)) run(section);
}
void GroundManager::ChangeCharaterState(int waypointIndex) { run(SplineStretch::at(curGround, waypointIndex)); }

void GroundManager::ChangeCurGroundFromSpline() {
  VelkarLog::Log("reset distance");
  auto player = PlayerControl::Instance();
  if (!curGround || !player) return;
  int at = SplineStretch{spline, splineStartIndex}.segmentAtEnd(*curGround, player->object().position());
  if (isReverse && at == 0 && curGround->nextGround) {
    enter(curGround->nextGround, player);
    at = int(curGround->trackNode.size());  // makes `next` the last segment, which comes first on a reversed road
  }
  int next = isReverse ? at - 2 : at + 2;
  bool isOnPiece = at >= 0 && next > 0 && next < int(curGround->trackNode.size());
  run(isOnPiece ? SplineStretch::at(curGround, next) : std::nullopt);
}

// ---- Settings ---------------------------------------------------------------------------------------
void GroundManager::SetDifficultyLevel(int level) {
  speedID = level - 1;
  auto player = PlayerControl::Instance();
  if (player && curGround) player->currentSpeed = curGround->Speed();
}

void GroundManager::CheckCameraState() {
  if (!curGround || curGround->sceneID < 1 || curGround->sceneID == SceneID) return;
  SceneID = curGround->sceneID;
  if (CameraFollow::Instance) CameraFollow::Instance->SetCameraState(SceneID, Master::IsGameRun() ? 0 : 5);
}

bool GroundManager::IsBuildStatic() const {
  return isBuildStatic || !GameControl::Instance() || !GameControl::Instance()->isLevelMode;
}

// ---- Numbers of obstacles ---------------------------------------------------------------------------
void GroundManager::GetSceneAssetInfo() {
  if (GameControl::Instance() && GameControl::Instance()->isLevelMode) {
    if (auto levels = LevelConfigManager::Instance()) levels->InitRoadAssetInfo();
    return;
  }
  mapRandom = get<MapRandom>();
  if (!mapRandom) return;
  mapRandom->ResetMapRandom();
  GetMapAssetInfo(mapRandom, spawnObstacleNum);
}
void GroundManager::GetMapAssetInfo(Ref<MapRandom> mapRandom, std::vector<int>& spawnObstacleNum) {
  MaxObstacleNum = maxObstacleCounts(*mapRandom);
  spawnObstacleNum = listObstacleCounts(MaxObstacleNum);
}

}  // namespace game
