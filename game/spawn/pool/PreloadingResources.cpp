/*
 * Works out how many copies of each build and obstacle a level plan needs at once, and which
 * monsters, and exports the result as a table. Calculate first takes each entry with what can
 * follow it, then calculateRun goes through the whole plan as one road. Both lay pieces end to
 * end, put their contents into open lists and walk the paths; on the way contents are shown, and
 * later freed into the idle pools. A needed count rises only when no idle copy is left. Placement,
 * lists and pools are shared fields that carry over from step to step, so the order of calls
 * matters.
 */
#include "game/spawn/pool/PreloadingResources.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "game/leveldata/util/XMLReader.h"
#include "game/obstacles/ObstacleGroup.h"
#include "game/road/baking/TrackBuilder.h"
#include "game/road/maps/MapRandom.h"
#include "game/spawn/pieces/AssetManager.h"
#include "game/spawn/pool/PreloadingData.h"

namespace game {

REGISTER(PreloadingResources)

static std::string idsOf(const MapContent& entry) {
  return std::to_string(entry.mapID) + "_" + std::to_string(entry.obstacleID) + "_" +
         std::to_string(entry.decorationID);
}

// ---- Exporting --------------------------------------------------------------------------------------
void PreloadingResources::AddMapRandomInfoOneKey() {
  mapRandomList.clear();
  for (auto& child : object().children())
    if (auto plan = child->get<MapRandom>()) mapRandomList.push_back({plan, true});
}

void PreloadingResources::Clear() {
  segmentList.clear();
  buildList.clear();
  buildPoolList.clear();
  buildOpenList.clear();
  buildCloseList.clear();
  obstacleList.clear();
  obstaclePoolList.clear();
  obstacleOpenList.clear();
  obstacleCloseList.clear();
  monsterList.clear();
}

void PreloadingResources::Calculate(Ref<MapRandom> mapRandom, const std::string& fileName, bool isBuildStatic) {
  Clear();
  if (!mapRandom || mapRandom->mapContentArrList.empty()) return;
  plan_ = mapRandom;
  mapContentArrList = mapRandom->mapContentArrList;
  nextMapContent.reset();
  MonsterCount = 0;
  this->isBuildStatic = isBuildStatic;
  isFirstObstacle = true;
  curSegmentPos = nextSegmentPos = {};
  curSegmentRot = nextSegmentRot = {};
  curMapContent = GetMapContent(mapContentArrList, curSceneID, 0);
  if (!curMapContent) return;
  // While an entry is current, curMapIndex is already one past it, which is where calculatePairs
  // starts to look for the follower.
  for (curMapIndex = 1; curMapContent; ++curMapIndex) {
    if (curMapContent->type != MapType::特殊) calculatePairs();
    curMapContent = GetMapContent(mapContentArrList, curSceneID, curMapIndex);
  }
  float monsters = MonsterCount;  // the run meets them again
  calculateRun();
  MonsterCount = monsters;
  Log::info(std::string(mapRandom->objectName()) + ":怪物数量：" + writeText(MonsterCount));
  ExportXML(fileName);
  Clear();
}

void PreloadingResources::ExportXML(const std::string& name) {
  PreloadingData table;
  for (auto& [build, count] : buildList) table.buildDataList.push_back({build, count});
  for (auto& [obstacle, count] : obstacleList) table.obstacleDataList.push_back({obstacle, count});
  table.monsterDataList = monsterList;
  XMLReader<PreloadingData>(Files::contentFolder + "/PreloadingData", name + ".xml").ExportXMLDataInEditorMode(table);
}

// ---- The plan ---------------------------------------------------------------------------------------
std::optional<MapContent> PreloadingResources::GetMapContent(const std::vector<MapContentArr>& list, int& sceneID,
                                                             int index) {
  // Treats the scenes as one long list. With scenes of 3 and 2 entries, index 4 becomes 4 - 3 = 1,
  // the second entry of the second scene; index 5 finds nothing, and sceneID stays -1.
  sceneID = -1;
  if (index < 0) return std::nullopt;
  for (auto& scene : list) {
    int count = int(scene.mapContents.size());
    if (index < count) {
      sceneID = scene.SceneID;
      return scene.mapContents[size_t(index)];
    }
    index -= count;
  }
  return std::nullopt;
}

// Lists what an entry can turn out to be: itself, or for a random one the contents its map library
// gives for the speed. mapID counts libraries from 1, and an unknown one gives an empty list,
// which callers pass over.
std::vector<MapContent> PreloadingResources::expansionsOf(const MapContent& entry) {
  if (entry.type != MapType::随机) return {entry};
  if (!plan_ || entry.mapID < 1 || entry.mapID > int(plan_->mapLib.size())) {
    Log::error("there is no map library " + std::to_string(entry.mapID));
    return {};
  }
  return plan_->mapLib[size_t(entry.mapID) - 1].GetMapContentArray(entry.speed);
}

// Leaves the last pair in curMapContent and nextMapContent, and calculatePairs counts on that when
// it repeats the last pair. The lists are separate copies, so overwriting these fields doesn't
// disturb them.
void PreloadingResources::calculateEach(const std::vector<MapContent>& cur, const std::vector<MapContent>& next) {
  for (auto& entry : cur) {
    for (auto& follower : next) {
      curMapContent = entry;
      nextMapContent = follower;
      CalculateSegment();
    }
  }
}

// The entry that follows is the next specified or random one, from the plan's beginning once it has ended.
// Where either is drawn at random, all that it can be are gone through.
void PreloadingResources::calculatePairs() {
  auto cur = expansionsOf(*curMapContent);
  if (cur.empty()) return;
  bool isRandom = curMapContent->type == MapType::随机;
  nextMapIndex = curMapIndex;
  nextMapContent = GetMapContent(mapContentArrList, nextSceneID, nextMapIndex);
  if (nextMapContent && isRandom && nextMapContent->type == MapType::指定) return calculateEach(cur, {*nextMapContent});

  // Special entries are stepped over until a specified or random one turns up. For specified A,
  // special S and random R, A is paired with each form of R. A plan of specified A alone wraps to
  // index 0 and pairs A with itself.
  for (bool hasWrapped = false;;) {
    bool wraps = !nextMapContent;
    if (wraps) {
      if (std::exchange(hasWrapped, true)) return;  // nothing here can follow
      nextMapIndex = 0;
      nextMapContent = GetMapContent(mapContentArrList, nextSceneID, 0);
    }
    auto type = nextMapContent->type;
    if (type == MapType::随机 || (wraps && isRandom)) {
      auto next = expansionsOf(*nextMapContent);
      calculateEach(cur, next);
      if (type == MapType::随机 && !next.empty()) return CalculateSegment();  // the last two once more
    }
    if (type == MapType::指定) return isRandom && !wraps ? calculateEach(cur, {*nextMapContent}) : CalculateSegment();
    nextMapContent = GetMapContent(mapContentArrList, nextSceneID, ++nextMapIndex);
  }
}

// ---- Special entries: their speed says how many of the following ones they cover -----------------------
std::vector<int> PreloadingResources::GetNextMapIndexBySpecial(int start) const {
  int scene;
  return GetMapContent(mapContentArrList, scene, start) ? std::vector{start} : std::vector<int>{};
}

void PreloadingResources::CalculateBossSegmentLoop() { simulateSpecial(true); }

void PreloadingResources::CalculateSegmentSkip(Ref<MapRandom> mapRandom) {
  plan_ = mapRandom;
  simulateSpecial(false);
}

// Pairs the entries from curMapIndex on. With first 4 and count 3 the pairs are 4-5, 5-6 and then
// 6-4 in a loop or 6-7 otherwise, and curMapIndex ends at 7. The count must be read before the
// loop, since calculateEach overwrites curMapContent.
void PreloadingResources::simulateSpecial(bool isLoop) {
  if (!curMapContent) return;
  int first = curMapIndex, count = int(curMapContent->speed);
  for (int i = 0; i < count; ++i) {
    int follower = isLoop && i + 1 == count ? first : first + i + 1;
    auto cur = GetMapContent(mapContentArrList, curSceneID, first + i);
    auto next = GetMapContent(mapContentArrList, nextSceneID, follower);
    if (cur && next) calculateEach(expansionsOf(*cur), expansionsOf(*next));
  }
  curMapIndex = first + std::max(count, 0);
}

// ---- The road ---------------------------------------------------------------------------------------
std::shared_ptr<SegmentSequence> PreloadingResources::ReadSegment(int sceneID, int roadID) {
  std::string name = "Road_" + std::to_string(sceneID) + "_" + std::to_string(roadID);
  // A failed load stays in the map as null, so a road that can't be used is loaded and reported
  // only once until Clear.
  auto [known, isNew] = segmentList.try_emplace(name);
  if (!isNew) return known->second;
  auto segment = AssetManager::LoadRoadSystemSegment(name);
  known->second = std::dynamic_pointer_cast<SegmentSequence>(segment);
  if (!segment)
    Log::error(name + "不存在");
  else if (!known->second)
    Log::error(name + "类型与SegmentSequence类型不匹配");
  return known->second;
}

std::optional<Waypoints> PreloadingResources::GetSegmentWayPoints(const std::shared_ptr<Segment>& segment,
                                                                  int trackId) {
  Waypoints path;
  auto add = [&](const std::shared_ptr<TrackChunk>& chunk, Vec3 position, Quat rotation) {
    // Later chunks leave out their first waypoint so that the joint isn't entered twice: chunks of
    // 5 and 4 waypoints give a path of 8.
    for (size_t i = path.empty() ? 0 : 1; i < chunk->interpolatedWaypoints.size(); ++i) {
      auto& waypoint = path.emplace_back(chunk->interpolatedWaypoints[i]);
      waypoint.modelPosition = position;
      waypoint.modelRotation = rotation;
    }
  };
  if (!segment || !layTrack(segment, trackId, add) || path.empty()) return std::nullopt;
  return path;
}

void PreloadingResources::placeNext(const TrackWaypoint& end, const TrackWaypoint& start) {
  nextSegmentRot = TransformLocalRot(start).inverse() * TransformRot(end, curSegmentRot);
  // The start's offset, turned by the new rotation, is subtracted so that the start falls on the
  // end; therefore the rotation must be set first. Unrotated, with the end at z = 100 and the
  // start at local z = 2, the piece goes to z = 98.
  nextSegmentPos = TransformPos(end, curSegmentPos, curSegmentRot) - nextSegmentRot * TransformLocalPos(start);
}

// Calls look at each multiple of step along the line and at its end. The distance is computed from
// taken, so steps carry on across corners. At speed 10 the step is 0.2; with points at 0, 0.5 and
// 1, the looks are at 0.2, 0.4, 0.6, 0.8 and 1.
static void walk(const std::vector<Vec3>& points, float speed,
                 const std::function<void(Vec3 position, Vec3 forward)>& look) {
  if (points.size() < 2) return;
  float step = speed * 0.02f, passed = 0;  // the way of one frame
  int taken = 1;
  Vec3 forward;
  for (size_t i = 1; i < points.size(); ++i) {
    float length = distance(points[i - 1], points[i]);
    if (length <= 0) continue;
    forward = (points[i] - points[i - 1]) / length;
    // Without the test of step, a speed of 0 would never leave this loop.
    for (float at; step > 0 && (at = float(taken) * step - passed) < length; ++taken)
      look(points[i - 1] + forward * at, forward);
    passed += length;
  }
  look(points.back(), forward);
}

void PreloadingResources::Move(const Waypoints& wayPoints, Vec3 pos, Quat rot, float speed) {
  std::vector<Vec3> points;
  for (auto& waypoint : wayPoints) points.push_back(TransformPos(waypoint, pos, rot));
  walk(points, speed, [this](Vec3 position, Vec3 forward) {
    CalculateObstacles(position, forward);
    if (!isBuildStatic) CalculateBuilds(position, forward);
  });
}

// ---- A piece and the one behind it --------------------------------------------------------------------
template <class Scheme>
static std::shared_ptr<Scheme> schemeOf(const DataRecords<Scheme>& schemes, int id, const MapContent& entry) {
  // Layout numbers count from 1. Anything below means no layout and isn't an error; a number past
  // the end is logged and then treated the same.
  if (id < 1) return nullptr;
  if (id <= int(schemes.size())) return schemes[size_t(id) - 1];
  Log::error(idsOf(entry) + "不存在");
  return nullptr;
}

static const DataRecords<BuildInfoData>& buildsOf(const std::shared_ptr<BuildGroupData>& scheme) {
  static const DataRecords<BuildInfoData> none;
  return scheme ? scheme->buildList : none;
}

bool PreloadingResources::Piece::hasStaticBuilds() const {
  return builds && segment->buildLoadType == BuildLoadType::仅允许静态加载;
}

std::optional<PreloadingResources::Piece> PreloadingResources::pieceOf(const MapContent& entry, int sceneID) {
  auto segment = ReadSegment(sceneID, entry.mapID);
  if (!segment) return std::nullopt;
  return Piece{segment, schemeOf(segment->obstacles, entry.obstacleID, entry),
               schemeOf(segment->builds, entry.decorationID, entry), entry.obstacleID};
}

// Lays each track of the next piece behind each track of the current one and walks the current
// track each time, so two pieces with 3 usable tracks each give 9 walks. A road that can't be read
// skips the pair.
void PreloadingResources::CalculateSegment() {
  if (!curMapContent || !nextMapContent || curMapContent->type == MapType::特殊 ||
      nextMapContent->type == MapType::特殊)
    return;
  if (curMapContent->speed <= 0) return Log::error(idsOf(*curMapContent) + "速度不大于0");
  auto cur = pieceOf(*curMapContent, curSceneID), next = pieceOf(*nextMapContent, nextSceneID);
  if (!cur || !next) return;
  if (isBuildStatic) CalculateBuildsStatic(buildsOf(cur->builds), buildsOf(next->builds));
  for (int t = 0; t < cur->segment->GetTrackCount(); ++t) {
    auto path = GetSegmentWayPoints(cur->segment, t);
    if (!path) continue;
    // The current track begins where a next piece was last placed, possibly by the pair before.
    // Tracks are thus laid one behind the other, and contents shown earlier can fall back and
    // become idle.
    curSegmentPos = nextSegmentPos;
    curSegmentRot = nextSegmentRot;
    for (int t2 = 0; t2 < next->segment->GetTrackCount(); ++t2) {
      auto nextPath = GetSegmentWayPoints(next->segment, t2);
      if (!nextPath) continue;
      placeNext(path->back(), nextPath->front());
      // Contents are otherwise added when a piece is laid as the next one, which the very first
      // piece never was.
      if (std::exchange(isFirstObstacle, false)) addContent(*cur, curSegmentPos, curSegmentRot);
      addContent(*next, nextSegmentPos, nextSegmentRot);
      Move(*path, curSegmentPos, curSegmentRot, curMapContent->speed);
      if (!isBuildStatic && cur->hasStaticBuilds()) CalculateBuildRecycleStatic(cur->builds->buildList);
    }
  }
}

// ---- A run ------------------------------------------------------------------------------------------
// A pair of pieces shows less than a runner sees where they are short. So the plan is also run through as in
// play, with road as far ahead of the runner, and behind him, as there is then.
static constexpr float roadAhead = 350, roadBehind = 283;

void PreloadingResources::calculateRun() {
  buildOpenList.clear();
  buildCloseList.clear();
  obstacleOpenList.clear();
  obstacleCloseList.clear();
  // What the pairs needed starts out idle, so the run raises a count only where the pairs asked
  // for too little.
  DictionaryCopy(buildPoolList, buildList);
  DictionaryCopy(obstaclePoolList, obstacleList);
  nextSegmentPos = {};
  nextSegmentRot = {};

  std::vector<std::pair<MapContent, int>> entries;
  for (auto& scene : mapContentArrList)
    for (auto& entry : scene.mapContents)
      if (entry.type != MapType::特殊)
        for (auto& piece : expansionsOf(entry)) entries.emplace_back(piece, scene.SceneID);

  std::deque<Stretch> ahead, behind;
  // Walks the first piece ahead, then drops pieces behind whose ends are farther away than `far`,
  // which is 303 at speed 20. The loop stops at the latest at the piece just walked, whose
  // distance from itself is 0.
  auto runOn = [&] {
    auto& piece = behind.emplace_back(std::move(ahead.front()));
    ahead.pop_front();
    Move(piece.path, piece.position, piece.rotation, piece.speed);
    float far = roadBehind + piece.speed;  // a piece looks once a second whether it may go
    while (distance(behind.front().end, piece.end) > far) {
      auto& left = behind.front().piece;
      if (left.builds && (isBuildStatic || left.hasStaticBuilds())) CalculateBuildRecycleStatic(left.builds->buildList);
      behind.pop_front();
    }
  };
  float laid = 0, wanted = 0;
  for (size_t i = 0; i < entries.size() || laid < wanted; ++i) {
    auto& [entry, scene] = entries[i % entries.size()];
    if (layNext(entry, scene, ahead)) laid += ahead.back().length;
    // After one pass, a looping plan repeats until enough road is laid: 1000 of road gives 2 *
    // (1000 + 350 + 283) = 3266. If nothing could be laid, wanted stays 0 and the loop ends
    // instead of running forever.
    if (i + 1 == entries.size() && plan_->useLoop && laid > 0) wanted = 2 * (laid + roadAhead + roadBehind);
    while (!ahead.empty() && distance(ahead.front().end, ahead.back().end) >= roadAhead) runOn();
  }
  while (!ahead.empty()) runOn();
}

// Lays the entry's first track behind the last stretch. An entry that can't be used returns false
// and leaves the placement as it was, so the next entry closes the gap.
bool PreloadingResources::layNext(const MapContent& entry, int sceneID, std::deque<Stretch>& road) {
  auto piece = entry.speed > 0 ? pieceOf(entry, sceneID) : std::nullopt;
  auto path = piece ? GetSegmentWayPoints(piece->segment, 0) : std::nullopt;
  if (!path) return false;
  if (!road.empty()) {
    auto& last = road.back();
    curSegmentPos = last.position;
    curSegmentRot = last.rotation;
    placeNext(last.path.back(), path->front());
  }
  addContent(*piece, nextSegmentPos, nextSegmentRot);
  // addContent leaves out builds when isBuildStatic is set, so they are counted here.
  if (isBuildStatic && piece->builds) CalculateBuildStatic(piece->builds->buildList);
  auto& laid = road.emplace_back(Stretch{*piece, std::move(*path), nextSegmentPos, nextSegmentRot, {}, entry.speed, 0});
  // The path has been moved into the stretch, so end and length must come from `laid`. Local
  // positions are enough for the length, because placing the piece doesn't change it.
  laid.end = TransformPos(laid.path.back(), laid.position, laid.rotation);
  for (size_t i = 1; i < laid.path.size(); ++i)
    laid.length += distance(TransformLocalPos(laid.path[i - 1]), TransformLocalPos(laid.path[i]));
  return true;
}

// ---- What stands on it ------------------------------------------------------------------------------
template <class T> static void append(std::vector<T>& to, const std::vector<T>& more) {
  to.insert(to.end(), more.begin(), more.end());
}

// Obstacles and builds loaded by distance wait in the open lists until a walk comes near. Static
// builds are counted at once, as a whole. With isBuildStatic set, the callers count builds
// themselves.
void PreloadingResources::addContent(const Piece& piece, Vec3 pos, Quat rot) {
  if (auto& o = piece.obstacles)
    GetObstacleData(*piece.segment, o->obstacleInfoList, pos, rot, o->ShowDistance, o->obstacleTriggerInfoList,
                    piece.obstacleID);
  if (isBuildStatic || !piece.builds) return;
  if (piece.hasStaticBuilds())
    CalculateBuildStatic(piece.builds->buildList);
  else
    append(buildOpenList, GetBuildDataList(piece.builds->buildList, pos, rot, piece.builds->ShowDistance));
}

void PreloadingResources::addMonster(int id, int count) {
  MonsterCount += float(count);
  if (!CheckMonsterExist(id)) monsterList.push_back(id);
}

bool PreloadingResources::CheckMonsterExist(int id) const {
  return std::find(monsterList.begin(), monsterList.end(), id) != monsterList.end();
}

void PreloadingResources::GetObstacleData(const SegmentSequence& segment,
                                          const DataRecords<ObstacleComponentFieldInfoData>& obstacles, Vec3 pos,
                                          Quat rot, float showDistance,
                                          const DataRecords<ObstacleTriggerInfoData>& triggers, int obstacleID) {
  // openSchemes_ holds the layouts being worked through, outermost first. If layout 1 shows 2 and
  // 2 shows 1, addShownSchemes finds 1 in here and skips it, which stops endless recursion. Each
  // push needs its pop at the end.
  openSchemes_.push_back(obstacleID);
  append(obstacleOpenList, GetObstacleDataList(obstacles, pos, rot, showDistance));
  append(obstacleOpenList, GetObstacleTriggerDataList(triggers, pos, rot, showDistance));
  for (auto& trigger : triggers) {
    if (!trigger) continue;
    addShownSchemes(segment, *trigger, pos, rot, showDistance);
    addGenerated(*trigger, pos, rot, showDistance);
  }
  if (obstacleID >= 1 && obstacleID <= int(segment.obstacles.size()) && segment.obstacles[size_t(obstacleID) - 1])
    for (auto& monster : segment.obstacles[size_t(obstacleID) - 1]->monsterInfoList)
      if (monster) addMonster(monster->monsterID, 1);
  openSchemes_.pop_back();
}

void PreloadingResources::addShownSchemes(const SegmentSequence& segment, const ObstacleTriggerInfoData& trigger,
                                          Vec3 pos, Quat rot, float showDistance) {
  // A shown layout is added at the same place and with the showDistance of the layout that shows
  // it, not its own.
  for (auto* steps : {&trigger.ecfgs, &trigger.afterDefenseEcfgs, &trigger.afterWaveDefenseEcfgs}) {
    for (auto& step : *steps) {
      if (!step || step->executeType != int(ObstacleExecuteType::显示障碍方案) || step->obstacleID < 1) continue;
      int shown = step->obstacleID;
      if (shown > int(segment.obstacles.size())) {
        Log::error("有个显示障碍方案的Id超过了障碍方案数量");
        continue;
      }
      auto& scheme = segment.obstacles[size_t(shown) - 1];
      bool isOpen = std::find(openSchemes_.begin(), openSchemes_.end(), shown) != openSchemes_.end();
      if (scheme && !isOpen)
        GetObstacleData(segment, scheme->obstacleInfoList, pos, rot, showDistance, scheme->obstacleTriggerInfoList,
                        shown);
    }
  }
}

// Monsters count with their maxNum, while an obstacle generator adds a single obstacle at the
// trigger's place. A generator marked as both counts as a monster.
void PreloadingResources::addGenerated(const ObstacleTriggerInfoData& trigger, Vec3 pos, Quat rot, float showDistance) {
  for (auto& wave : trigger.mgCfgs) {
    if (!wave) continue;
    for (auto& generator : wave->generators)
      if (generator) addMonster(generator->MonsterID, generator->maxNum);
  }
  for (auto& generator : trigger.smgInfoDatas) {
    if (!generator) continue;
    if (generator->isMonster)
      addMonster(generator->MonsterID, generator->maxNum);
    else if (generator->isObstacle)
      obstacleOpenList.push_back(GetSmsInfoData(trigger, generator->ObstacleID, pos, rot, showDistance));
  }
}

std::vector<CalculateObstacleData> PreloadingResources::GetObstacleDataList(
    const DataRecords<ObstacleComponentFieldInfoData>& records, Vec3 pos, Quat rot, float showDistance) {
  std::vector<CalculateObstacleData> placed;
  for (auto& o : records)
    if (o) placed.push_back({o->obstacleID, rot * o->localPosition + pos, rot * o->localRotation, showDistance});
  return placed;
}

CalculateObstacleData PreloadingResources::GetSmsInfoData(const ObstacleTriggerInfoData& trigger, int obstacleID,
                                                          Vec3 pos, Quat rot, float showDistance) {
  return {obstacleID, rot * trigger.localPosition + pos, rot * trigger.localRotation, showDistance};
}

std::vector<CalculateObstacleData> PreloadingResources::GetObstacleTriggerDataList(
    const DataRecords<ObstacleTriggerInfoData>& records, Vec3 pos, Quat rot, float showDistance) {
  std::vector<CalculateObstacleData> placed;
  for (auto& trigger : records)
    if (trigger && trigger->ObstacleID >= 1)  // most have no template of their own
      placed.push_back(GetSmsInfoData(*trigger, trigger->ObstacleID, pos, rot, showDistance));
  return placed;
}

std::vector<CalculateBuildData> PreloadingResources::GetBuildDataList(const DataRecords<BuildInfoData>& records,
                                                                      Vec3 pos, Quat rot, float showDistance) {
  std::vector<CalculateBuildData> placed;
  for (auto& b : records)
    if (b)
      placed.push_back({b->buildName, rot * b->localPosition + pos, rot * Quat::euler(b->localRotation), showDistance});
  return placed;
}

// ---- Counting ---------------------------------------------------------------------------------------
template <class Placed, class Show, class Free>
static void look(std::vector<Placed>& open, std::vector<Placed>& shown, Vec3 position, Vec3 forward, Show show,
                 Free free) {
  // Shows what has come within reach, then frees what is behind and beyond HideDistance. Showing
  // comes first, so something freed in this step can't serve something shown in it. With a
  // showDistance of 100 the limit is the square root of 10010, about 100.05. The tests have
  // effects, which relies on std::erase_if calling them once for each item.
  std::erase_if(open, [&](const Placed& o) {
    if ((o.position - position).lengthSquared() >= o.showDistance * o.showDistance + 10) return false;
    shown.push_back(o);
    show(o);
    return true;
  });
  float hide = ObstacleGroup::HideDistance * ObstacleGroup::HideDistance;
  std::erase_if(shown, [&](const Placed& o) {
    // A negative product with the direction of travel means that the object lies behind. What lies
    // ahead stays shown at any distance.
    Vec3 away = o.position - position;
    if (dot(away, forward) >= 0 || away.lengthSquared() <= hide) return false;
    free(o);
    return true;
  });
}

void PreloadingResources::CalculateObstacles(Vec3 position, Vec3 forward) {
  look(
      obstacleOpenList, obstacleCloseList, position, forward, [this](auto& o) { CalculateObstacle(o.obstalceID); },
      [this](auto& o) { ++obstaclePoolList[o.obstalceID]; });
}

void PreloadingResources::CalculateBuilds(Vec3 position, Vec3 forward) {
  look(
      buildOpenList, buildCloseList, position, forward, [this](auto& b) { CalculateBuild(b.buildName); },
      [this](auto& b) { ++buildPoolList[b.buildName]; });
}

// Raises needed only if no idle copy is left, so it ends up as the largest number in use at once.
// Show two, free one and show another: needed goes to 1, then 2, and stays there, while idle goes
// to 1 and back to 0.
template <class Key> static void take(Counts<Key>& needed, Counts<Key>& idle, const Key& key) {
  int& free = idle[key];
  if (free > 0)
    --free;
  else
    ++needed[key];
}

void PreloadingResources::CalculateObstacle(int id) { take(obstacleList, obstaclePoolList, id); }
void PreloadingResources::CalculateBuild(const std::string& name) { take(buildList, buildPoolList, name); }

void PreloadingResources::CalculateBuildStatic(const DataRecords<BuildInfoData>& builds) {
  for (auto& build : builds)
    if (build) CalculateBuild(build->buildName);
}

void PreloadingResources::CalculateBuildsStatic(const DataRecords<BuildInfoData>& cur,
                                                const DataRecords<BuildInfoData>& next) {
  CalculateBuildStatic(cur);
  CalculateBuildStatic(next);
  // All become idle again, so each pair is measured by itself and the larger one counts: 5 copies
  // in the first pair and 6 in the second give 6, not 11.
  DictionaryCopy(buildPoolList, buildList);
}

// Undoes CalculateBuildStatic for the same list: the copies go back to idle, while the needed
// counts stay.
void PreloadingResources::CalculateBuildRecycleStatic(const DataRecords<BuildInfoData>& builds) {
  for (auto& build : builds)
    if (build) ++buildPoolList[build->buildName];
}

}  // namespace game
