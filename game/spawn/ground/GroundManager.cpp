#include "game/spawn/ground/GroundManager.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/data/Templates.h"
#include "engine/physics/Physics.h"
#include "game/camera/CameraFollow.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/log/VelkarLog.h"
#include "game/obstacles/layout/ObstacleGroup.h"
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
#include "game/run/player/AnimatorControl.h"
#include "game/run/player/PlayerControl.h"
#include "game/spawn/ground/LevelConfigManager.h"
#include "game/spawn/ground/MapRandomManager.h"
#include "game/spawn/ground/RainbowManger.h"
#include "game/spawn/ground/RoadPlace.h"
#include "game/spawn/pieces/AssetManager.h"
#include "game/spawn/pieces/Obstacles.h"
#include "game/spawn/pieces/RoadModelGenerator.h"
#include "game/spawn/pool/SpawnManager.h"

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
  if (auto player = PlayerControl::Instance()) playerTrans = &player->object();
  mapRandom = get<MapRandom>();
  if (auto grounds = world.find("Grounds"))
    if (auto first = grounds->getInChildren<Ground>()) FirstGround = &first->object();
  groundLayer = 1u << (Layer::find("Ground") & 31);
  mapRandomManager = get<MapRandomManager>();
  for (auto& config : StartRoadConfigs) startRoadDict.try_emplace(config.levelID, config.startRoadId);
}

void GroundManager::onFrame() {
  if (!Program::isPlaying) {
    if (ShowTrackNodes)
      for (auto& ground : world.findAll<Ground>()) ground->DrawPaths();
  } else if (isEndNear() && lengthAhead() < 2 * RoadAddDistance) {
    AddNextRoad();
  }
}

bool GroundManager::isEndNear() {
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

// The end of a road that keeps turning one way comes back to the hero again and again: only its length tells
// that there is enough of it.
float GroundManager::lengthAhead() const {
  float length = 0;
  for (auto piece = curGround ? curGround->nextGround : nullptr; piece; piece = piece->nextGround)
    for (float step : piece->GetWayPointDistances()) length += step;
  return length;
}

// ---- The run's start --------------------------------------------------------------------------------
void GroundManager::InitLevelModel(int levelID) {
  if (levelID < 0) return;
  this->levelID = levelID;
  auto level = object().find("Level" + std::to_string(levelID));
  auto plan = level ? level->get<MapRandom>() : nullptr;
  if (!plan) return;
  mapRandom = plan;
  mapRandom->ResetMapRandom();  // under an inactive level it never starts by itself
}

void GroundManager::Initialize() {
  isTutorial = TutorialManager::Instance() && TutorialManager::Instance()->IsTutorialByStoredSetting();
  speedID = std::max(GameDataManager::getVali(G_DataType::游戏难度) - 1, 0);
  curGround = endGround = newMapGround = FirstGround ? FirstGround->get<Ground>() : nullptr;
  if (curGround) curGround->isInScene = true;
  if (mapRandom && StartCGCtrl::Instance) StartCGCtrl::Instance->CreateStartRoadModel(mapRandom->GetFirstSceneID());
  AddNextRoad();
  if (!curGround || newMapGround == curGround) return;
  curGround->sceneID = newMapGround->sceneID;  // the scene's own piece is of any theme
  CheckCameraState();
}

// ---- Adding pieces ----------------------------------------------------------------------------------
// Places the piece so that its node `own` comes to lie on `target`, facing the same way.
static void join(SceneObject& piece, const SceneObject& own, const SceneObject& target) {
  Vec3 position = target.position();
  Quat rotation = target.rotation();
  piece.setPosition(Vec3::zero);  // a pose within the piece, free of the rounding of far places
  piece.setRotation(Quat::identity);
  Vec3 ownPosition = own.position();
  Quat turn = (rotation * own.rotation().inverse()).normalized();
  piece.setRotation(turn);
  piece.setPosition(position - turn * ownPosition);
}

void GroundManager::AddNextRoad() {
  if (!endGround || !fetchPiece()) return;
  auto piece = newMap->get<Ground>();
  auto own = isReverse && !startChooseRoad ? piece->DefaultEndPoint() : piece->DefaultStartPoint();
  auto target = startChooseRoad ? nextRoadStartTrans
                : isReverse     ? endGround->DefaultStartPoint()
                                : endGround->DefaultEndPoint();
  if (!own || !target) {
    Log::error("road piece " + newMap->name + " cannot join " + endGround->object().name + ": an end is not marked");
    if (auto pools = AssetManager::Instance()) pools->addObject(newMap, true);
    return;
  }
  join(*newMap, *own, *target);
  startChooseRoad = false;
  clearWayBack();

  newMapGround = piece;
  piece->isStartPos = false;
  piece->preGround = endGround;
  piece->preRoadID = endGround->curRoadID;
  endGround->nextGround = piece;
  piece->Reset(pathOfNewPiece());
  endGround = piece;
}

int GroundManager::pathOfNewPiece() const {
  if (!endGround->keepRoadID) return mapConfig ? mapConfig->pathID : 1;
  int path = endGround->curRoadID;
  auto& leadsTo = endGround->keepRoadIDs;
  return path >= 1 && path <= int(leadsTo.size()) && leadsTo[size_t(path) - 1] > 0 ? leadsTo[size_t(path) - 1] : path;
}

bool GroundManager::fetchPiece() {
  switch (groundType) {
    case GroundType::Rainbow: {
      auto gold = RainbowManger::instance && mapConfig
                      ? RainbowManger::instance->GetGoldLevelMapConfig(mapConfig->sceneID)
                      : std::nullopt;
      if (!gold) return fetchPlanned();  // a road without gold is better than none
      MapConfig piece = *mapConfig;
      piece.sceneID = gold->sceneID;
      piece.mapID = gold->mapID;
      piece.obstacleID = gold->obstacleID;
      return fetch(piece);
    }
    case GroundType::Tutorial: return fetchTutorial();
    case GroundType::IsLoading: return false;
    default: return fetchPlanned();
  }
}

bool GroundManager::fetchTutorial() {
  auto pools = AssetManager::Instance();
  bool isOver = !pools || pools->IsTutorialEnd() || pools->tutorialId >= int(pools->TutorialRoads.size());
  newMap = isOver ? nullptr : pools->GetTutorialRoad();
  if (isOver) groundType = GroundType::Normal;
  auto piece = newMap ? newMap->get<Ground>() : nullptr;
  if (!piece) return false;
  InitMapData(newMap, piece->sceneID, piece->obstacleID, piece->buildID, piece->moveSpeed, piece->defaultRoadID,
              piece->key, piece->dontDestroy);
  return true;
}

bool GroundManager::fetchPlanned() {
  if ((RoadLoop || groundType == GroundType::Boss) && premapConfig) {
    mapConfig = premapConfig;
  } else {
    auto next = mapRandom ? mapRandom->GetNextMapContent() : std::nullopt;
    if (!next) return false;
    mapConfig = next;
  }
  if (mapConfig->type == MapType::特殊) return !AddSpecialRoad();
  if (mapConfig->type == MapType::分叉路) {
    curforkMapConfig = mapConfig;
    return false;
  }
  premapConfig = mapConfig;
  return fetch(*mapConfig);
}

bool GroundManager::AddSpecialRoad() {
  if (mapConfig->mapID != Special_Type_Tutorial) return true;
  if (isTutorial) {
    // A plan that starts over may hold nothing but such entries.
    constexpr int most = 100;
    if (++passedSpecials_ <= most) AddNextRoad();
    --passedSpecials_;
    isTutorial = false;
    return true;
  }
  auto next = mapRandom ? mapRandom->SkipMap(int(mapConfig->speed)) : std::nullopt;
  if (!next) return true;
  mapConfig = next;
  if (next->type == MapType::分叉路) curforkMapConfig = next;
  if (next->type != MapType::指定) return true;
  premapConfig = next;
  return !fetch(*next);
}

bool GroundManager::fetch(const MapConfig& entry) {
  auto pools = AssetManager::Instance();
  auto piece = pools ? pools->GetRoad(entry.sceneID, entry.mapID) : nullptr;
  if (!piece) return false;
  newMap = piece;
  InitMapData(piece, entry.sceneID, entry.obstacleID, entry.decorationID, entry.speed, entry.pathID, "",
              entry.dontDestroy);
  if (piece->get<Ground>()) return true;
  Log::error("road piece " + piece->name + " has no Ground");
  pools->addObject(piece, true);
  return false;
}

void GroundManager::InitMapData(Ref<SceneObject> map, int sceneId, int obstacleID, int buildId, float speed, int pathId,
                                const std::string& key, bool dontDestroy) {
  if (!map) return;
  if (!map->isActiveSelf()) map->setActive(true);
  if (auto generator = map->get<RoadModelGenerator>(); generator && !generator->isCreated) generator->CreateRoadModel();

  bool isEndless = !GameControl::Instance() || !GameControl::Instance()->isLevelMode;
  if (isEndless || GameDataManager::getVali(G_DataType::Game_Level) == -1) {
    maxSpeed = std::max(maxSpeed, speed);
    if (changeSpeedInEndlessLevel) speed = maxSpeed;
  }
  auto ground = map->get<Ground>();
  if (!ground) return;
  ground->moveSpeed = speed;
  ground->sceneID = sceneId;
  ground->obstacleID = obstacleID;
  ground->buildID = buildId;
  if (mapRandom) {
    ground->SceneID = mapRandom->SceneID;
    ground->SceneMapId = mapRandom->SceneMapId;
  }
  ground->SetDefaultTrackNode(pathId);
  ground->key = key;
  ground->dontDestroy = dontDestroy;
  if (auto schemes = map->get<Obstacles>()) schemes->SetObstacleID(obstacleID, buildId, ground->buildLoadType);
}

// ---- Changing the road ahead ------------------------------------------------------------------------
static void takeAway(Ref<Ground> piece) {
  piece->SetOldFlag(true);
  piece->isInScene = false;
  piece->object().setPosition(outOfSight);
}

void GroundManager::removeAfter(Ref<Ground> last) {
  if (!last) return;
  auto next = last->nextGround;
  last->nextGround = nullptr;
  while (next) {
    auto piece = next;
    next = piece->nextGround;
    piece->preGround = piece->nextGround = nullptr;  // pooled pieces must not lead back into the road
    takeAway(piece);
  }
  endGround = newMapGround = last;
}
void GroundManager::RemoveNextGround() { removeAfter(curGround); }

// After a reversal the pieces that the hero came over lie where new ones are built.
void GroundManager::clearWayBack() {
  for (auto piece = std::exchange(wayBack_, nullptr); piece; piece = piece->preGround) {
    if (piece->nextGround) piece->nextGround->preGround = nullptr;
    piece->nextGround = nullptr;
    takeAway(piece);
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
  if (this->isReverse == isReverse) return;  // the pieces ahead are the right ones
  // His last step may have taken him over a seam.
  if (auto player = PlayerControl::Instance(); player && !player->IsSplineRun())
    GetMoveDirection(player->object().position(), true, player);
  this->isReverse = isReverse;
  if (isReverse && StartCGCtrl::Instance) StartCGCtrl::Instance->hideStartRoads();
  endGround = newMapGround = curGround;
  if (!curGround) return;
  for (auto next = curGround->nextGround; next; next = next->nextGround) next->SetOldFlag(true);
  curGround->nextGround = nullptr;
  wayBack_ = curGround->preGround;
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
      takeAway(old);
      CheckCameraState();
    }
  }
  AddNextRoad();
}

Ref<MapRandom> GroundManager::planOfBranch(int roadid) const {
  if (!curforkMapConfig || !mapRandomManager) return nullptr;
  auto branches = splitText(curforkMapConfig->info, ',');
  int plan = -1;
  if (roadid < 0 || roadid >= int(branches.size()) || !readText(plan, branches[size_t(roadid)])) return nullptr;
  auto& plans = mapRandomManager->mapRandomList;
  return plan >= 0 && plan < int(plans.size()) ? plans[size_t(plan)] : nullptr;
}

void GroundManager::CreateTheChooseRoad(Ref<SceneObject> nextRoadStartTrans, Vec3 /*dir*/, int roadid) {
  if (auto branch = planOfBranch(roadid)) {
    mapRandom = branch;
    mapRandom->ResetMapRandom();  // a fork may be met again
  } else {
    Log::error("branch " + std::to_string(roadid) + " of the fork '" +
               (curforkMapConfig ? curforkMapConfig->info : "") +
               "' has no map plan: the road goes on by the present one");
  }
  // The plan may have gone on behind the fork before the choice.
  auto fork = nextRoadStartTrans ? nextRoadStartTrans->getInParents<Ground>() : nullptr;
  for (auto piece = curGround; piece; piece = piece->nextGround)
    if (piece == fork) removeAfter(fork);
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

// ---- Where runners are ------------------------------------------------------------------------------
std::shared_ptr<TrackInfo> GroundManager::GetMoveDirection(Vec3 position, bool /*changeCurGround*/,
                                                           Ref<CharacterControl> characterCtrl) {
  this->characterCtrl = characterCtrl;
  auto piece = pieceOf(characterCtrl);
  if (!piece || piece->MoveDirection(position, *trackInfo, characterCtrl)) return trackInfo;
  bool isNextDoor = GetMoveDirectionByGround(position, piece->nextGround, characterCtrl) ||
                    GetMoveDirectionByGround(position, piece->preGround, characterCtrl);
  if (!isNextDoor) findAgain(position, characterCtrl);
  return trackInfo;
}

Ref<Ground> GroundManager::pieceOf(Ref<CharacterControl> runner) const {
  bool isElsewhere = runner && !runner->changeCurGround && runner->lastGround && runner->lastGround->isInScene;
  return isElsewhere ? runner->lastGround : curGround;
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
  bool isShifting = runner->character && runner->character->isShiftMove;
  if (runner->IsPlayer() && (ground->isStartPos || !isShifting))
    ground->ResetTrackID(runner->object().position(), *trackInfo);
}

// After a jump, a long frame or a step off the road: the nearest segment, from the current piece on in both
// directions until there is road at that place.
void GroundManager::findAgain(Vec3 position, Ref<CharacterControl> runner) {
  if (!curGround) return;
  int step = isReverse ? -1 : 1;
  RoadPlace place;
  Ref<Ground> found;
  auto holds = [&](Ref<Ground> piece) {
    auto there = piece ? RoadPlace::nearest(piece->trackNode, position, step) : RoadPlace();
    if (there.segment < 0 || (found && there.distance() >= place.distance())) return false;
    place = there;
    found = piece;
    return there.isOnRoad() && !there.isBeyond;
  };
  for (auto ahead = curGround, behind = curGround->preGround; ahead || behind;) {
    if (holds(ahead) || holds(behind)) break;
    if (ahead) ahead = ahead->nextGround;
    if (behind) behind = behind->preGround;
  }
  if (!found) return;
  found->SetTrackInfo(place.node(step), position, *trackInfo, runner);
  if (found != curGround) arrive(found, runner);
}

bool GroundManager::InGround(Ref<Ground> /*ground*/, Vec3 position) const {
  return Physics::ray(position + Vec3::up * 10, Vec3::down, 100, groundLayer).has_value();
}

void GroundManager::ResetTrackID(Vec3 pos, const TrackInfo& trackInfo) {
  auto player = PlayerControl::Instance();
  if (player && player->character) player->character->trackId = Ground::LaneAt(pos, trackInfo);
}

static void runAtSpeedOf(const Ground& ground) {
  auto player = PlayerControl::Instance();
  if (!player) return;
  player->currentSpeed = ground.Speed();
  if (player->playerAnimCtrl && player->startSpeed > 0)
    player->playerAnimCtrl->SetRunSpeed(ground.Speed() / player->startSpeed);
}

static bool leadsTo(Ref<Ground> from, Ref<Ground> piece) {
  while (from && from != piece) from = from->nextGround;
  return bool(from);
}
bool GroundManager::IsAhead(Ref<Ground> piece) const { return leadsTo(curGround, piece); }

void GroundManager::leave(Ref<Ground> to) {
  if (IsAhead(to))
    for (auto left = curGround; left != to; left = left->nextGround) left->SetOldFlag(true);
  else if (curGround && !leadsTo(to, curGround))  // who was set back comes to it again
    curGround->SetOldFlag(true);
  curGround = to;
  CheckCameraState();
  runAtSpeedOf(*to);
}

static void checkPath(Ref<CharacterControl> runner) {
  if (runner && runner->characterState) runner->characterState->CheckGroundPath(runner, true);
}

void GroundManager::ChangeCurGround(Ref<Ground> ground, bool changeCurGround) {
  if (!changeCurGround) return;
  leave(ground);
  VelkarLog::Log("进入新路段：" + ground->object().name);
  checkPath(characterCtrl);
}

void GroundManager::EnterNewGround(Ref<Ground> ground, bool changeCurGround) {
  VelkarLog::Log("EnterNewGround");
  auto road = ground->get<Spline>();
  if (auto player = PlayerControl::Instance(); player && player->splineRun)
    player->splineRun->curDistance = isReverse && road ? road->lengthTotal : 0;
  if (!changeCurGround) return;
  leave(ground);
  VelkarLog::Log("reset distance");
  if (ground->isSpline) spline = road, splineStart = 0;
  runAsSpline(ground->isSpline);
}

// ---- Lanes or splines -------------------------------------------------------------------------------
void GroundManager::runAsSpline(bool isSpline) {
  CharacterStateChangeEvent event(isSpline ? CharacterStateType::SplineRun : CharacterStateType::Running,
                                  PlayerControl::Instance());
  GameEventDispatcher::dispatcherEvent(this, event);
}

void GroundManager::enterSection(const Ground::SplineSection& section) {
  spline = curGround->object().getOrAdd<Spline>();
  auto& nodes = curGround->trackNodes.at(size_t(curGround->roadID) - 1).nodes;
  auto from = std::min(size_t(std::max(section[0], 0)), nodes.size()),
       to = std::min(size_t(section[1]) + 1, nodes.size());
  spline->nodes.assign(nodes.begin() + long(from), nodes.begin() + long(to));
  splineStart = int(from);
  runAsSpline(true);
}

void GroundManager::CheckSplineState(int waypointIndex) {
  if (auto* section = curGround ? curGround->GetSplineNodesInfo(waypointIndex) : nullptr) enterSection(*section);
}

void GroundManager::ChangeCharaterState(int waypointIndex) {
  if (auto* section = curGround ? curGround->GetSplineNodesInfo(waypointIndex) : nullptr)
    enterSection(*section);
  else
    runAsSpline(false);
}

// Seen from above a loop's end lies on its beginning: who stands at the section's last node is at its end.
bool GroundManager::isAtNode(int node, Vec3 position) const {
  auto& nodes = curGround->trackNode;
  if (node < 0 || node >= int(nodes.size())) return false;
  Vec3 off = position - nodes[size_t(node)]->position();
  return std::hypot(off.x, off.z) < Ground::RoadWidth;
}

void GroundManager::ChangeCurGroundFromSpline() {
  VelkarLog::Log("reset distance");
  auto player = PlayerControl::Instance();
  if (!curGround || !player) return;
  Vec3 position = player->object().position();
  int sectionEnd = isReverse ? splineStart : splineStart + (spline ? int(spline->nodes.size()) : 0) - 1;
  int at = curGround->GetWaypointIndex(position);
  if (isAtNode(sectionEnd, position)) {
    at = isReverse ? sectionEnd : sectionEnd - 1;
    curGround->startNodeId = at;
  }
  if (isReverse && at == 0 && curGround->nextGround) {
    leave(curGround->nextGround);
    VelkarLog::Log("进入新路段：" + curGround->object().name);
    checkPath(player);
    at = int(curGround->trackNode.size());  // its sections count from its end
  }
  int next = isReverse ? at - 2 : at + 2;
  if (at >= 0 && next > 0 && next < int(curGround->trackNode.size()))
    ChangeCharaterState(next);
  else
    runAsSpline(false);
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

std::map<int, Ref<MapRandom>> GroundManager::GetMapRandomDict() const {
  if (mapRandomManager) return mapRandomManager->GetMapRandomDict();
  return {};
}

// ---- Obstacles needed -------------------------------------------------------------------------------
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

// The obstacles that a fixed entry's piece shows, by template; false if the piece lacks what it takes.
static bool countObstacles(int scene, const MapContent& entry, std::map<int, int>& counts) {
  std::string theme = std::to_string(scene),
              path = "Scene" + theme + "/Road_" + theme + "_" + std::to_string(entry.mapID);
  auto piece = findTemplate(path);
  auto schemes = piece ? piece->get<Obstacles>() : nullptr;
  if (!schemes) return false;
  if (entry.obstacleID < 1 || entry.obstacleID > int(schemes->obstacle.size())) return true;
  auto scheme = schemes->obstacle[size_t(entry.obstacleID) - 1];
  if (!scheme) return true;
  auto group = scheme->get<ObstacleGroup>();
  if (!group) return false;
  for (auto& obstacle : group->obstacleInfoList)
    if (obstacle) ++counts[obstacle->obstacleID];
  return true;
}

void GroundManager::GetMapAssetInfo(Ref<MapRandom> mapRandom, std::vector<int>& spawnObstacleNum) {
  MaxObstacleNum.clear();
  auto number = [](int n) { return std::to_string(n); };
  for (auto& list : mapRandom->mapContentArrList) {
    for (auto& entry : list.mapContents) {
      std::map<int, int> counts;
      if (entry.type == MapType::指定 && !countObstacles(list.SceneID, entry, counts)) continue;
      VelkarLog::Log("Road_" + number(list.SceneID) + "_" + number(entry.mapID) + " 障碍方案：" +
                     number(entry.obstacleID));
      for (auto [id, count] : counts) {
        VelkarLog::Log("Obstacle ID : " + number(id) + " Num : " + number(count));
        int& most = MaxObstacleNum[id];
        most = std::max(most, count);
      }
    }
  }
  VelkarLog::Log("-------------------障碍最大数量-----------------------------");
  auto registry = SpawnManager::Instance();
  size_t templates = registry ? registry->prefabs.size() : 0;
  spawnObstacleNum.assign(templates, 0);
  for (auto [id, most] : MaxObstacleNum) {
    auto known = id >= 1 && size_t(id) <= templates ? registry->prefabs[size_t(id) - 1] : nullptr;
    if (known) spawnObstacleNum[size_t(id) - 1] = most;
    VelkarLog::Log("Obstacle ID : " + number(id) + " 名称：" + (known ? known->name : "未知") +
                   " Num : " + number(most));
  }
}

}  // namespace game
