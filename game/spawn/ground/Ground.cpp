#include "game/spawn/ground/Ground.h"

#include "engine/physics/Physics.h"
#include "game/common/log/VelkarLog.h"
#include "game/leveldata/editor/SceneView.h"
#include "game/road/model/Segment.h"
#include "game/road/splines/SRSpline.h"
#include "game/run/movement/Character.h"
#include "game/run/player/PlayerControl.h"
#include "game/spawn/ground/GroundManager.h"
#include "game/spawn/ground/GroundUtil.h"
#include "game/spawn/ground/RoadPosition.h"
#include "game/spawn/pieces/AssetManager.h"
#include "game/spawn/pieces/Obstacles.h"

namespace game {

REGISTER(Ground)

// ---- Start and end ----------------------------------------------------------------------------------
Ref<SceneObject> Ground::EntryPoint() const { return GroundManager::isRoadReversed() ? EndPoint() : StartPoint(); }
void Ground::SetStartPoint(Ref<SceneObject> point) { replaceNode(0, point); }
void Ground::SetEndPoint(Ref<SceneObject> point) { replaceNode(trackNode.size() - 1, point); }

void Ground::replaceNode(size_t i, Ref<SceneObject> point) {
  if (i >= trackNode.size()) return;
  auto path = std::find_if(trackNodes.begin(), trackNodes.end(), [this](auto& p) { return p.nodes == trackNode; });
  if (path != trackNodes.end()) path->nodes[i] = point;
  trackNode[i] = point;
}

Ref<SceneObject> Ground::DefaultStartPoint() const {
  if (trackNodes.empty()) return object().find("Point_A");
  auto& nodes = trackNodes.at(size_t(defaultRoadID) - 1).nodes;
  return nodes.empty() ? nullptr : nodes.front();
}

Ref<SceneObject> Ground::DefaultEndPoint() const {
  if (trackNodes.empty()) return object().find("Point_B");
  int path = endPathID >= 1 ? std::min(endPathID, int(trackNodes.size()) - 1) : defaultRoadID - 1;
  auto& nodes = trackNodes.at(size_t(path)).nodes;
  return nodes.empty() ? nullptr : nodes.back();
}

float Ground::Speed() const {
  auto road = GroundManager::Instance();
  int difficulty = road ? road->speedID : 0;
  return difficulty >= 0 && difficulty < int(speeds.size()) ? speeds[size_t(difficulty)] : moveSpeed;
}

// ---- Paths ------------------------------------------------------------------------------------------
void Ground::Reset(int defaultRoadID) {
  isInScene = true;
  if (keepRoadID && nextGround) {
    bool leadsOn =
        defaultRoadID >= 1 && defaultRoadID <= int(keepRoadIDs.size()) && keepRoadIDs[size_t(defaultRoadID) - 1] > 0;
    nextGround->Reset(leadsOn ? keepRoadIDs[size_t(defaultRoadID) - 1] : defaultRoadID);
  }
  roadID = defaultRoadID;
  SetTrackNode(defaultRoadID);
  ResetStartNodeId();
  for (auto& path : trackChunks)
    for (auto& chunk : path) chunk.isUsed = false;
}

void Ground::ResetRoad() {
  isInScene = true;
  SetTrackNode(defaultRoadID);
  ResetStartNodeId();
  for (auto& o : needResetObjects)
    if (o) o->send("Reset");
}

void Ground::SetTrackNode(int roadID) {
  if (roadID < 1 || roadID > int(trackNodes.size())) {
    trackNode = {object().find("Point_A"), object().find("Point_B")};
    VelkarLog::Log("路径点配置错误或路径ID无效！ RoadID:" + std::to_string(roadID));
    return;
  }
  // An invalid `roadID` changes `trackNode`, but not `curRoadID`, so both have to be checked.
  if (roadID == curRoadID && trackNode == trackNodes[size_t(roadID) - 1].nodes) return;
  if (isDefaultChanged) defaultRoadID = roadID;
  usePath(roadID);
}

void Ground::SetDefaultTrackNode(int pathId) {
  if (pathId < 1 || pathId > int(trackNodes.size()) || pathId == defaultRoadID) return;
  defaultRoadID = pathId;
  usePath(pathId);
}

void Ground::usePath(int path) {
  curRoadID = path;
  auto& chosen = trackNodes[size_t(path) - 1];
  trackNode = chosen.nodes;
  waypoints = chosen.waypoints;
  roadBreakPoint.assign(trackNode.size(), false);
  for (size_t k = 0; k + 2 < trackNode.size(); ++k)
    roadBreakPoint[k] = IsBreakPoint(nodePosition(int(k)), nodePosition(int(k) + 1), nodePosition(int(k) + 2));
}

void Ground::ResetStartNodeId() {
  startNodeId = GroundManager::isRoadReversed() ? std::max(int(trackNode.size()) - 1, 0) : 0;
}

bool Ground::IsBreakPoint(Vec3 A, Vec3 B, Vec3 C) {
  if (A == B || B == C || B.y - A.y >= 1 || C.y - B.y >= 1) return false;
  return angle(B - A, C - B) > 85;
}

// ---- Positions on the current path ------------------------------------------------------------------
float Ground::halfWidth(int node) const {
  return size_t(node) < waypoints.size() ? waypoints[size_t(node)].halfWidth : RoadWidth;
}

bool Ground::isInSegment(int i, Vec3 pos) const {
  float w = halfWidth(i), w1 = halfWidth(i + 1);
  auto &node = trackNode[size_t(i)], &next = trackNode[size_t(i) + 1];
  if (isSharpTurnAfter(i) && GroundUtil::IsPointInQuad(pos, node->position(), *next, w, w1)) return true;
  if (isSharpTurnAfter(i - 1) && GroundUtil::IsPointInQuad(pos, next->position(), *node, w1, w)) return true;
  return GroundUtil::IsPointInQuad(pos, node->position(), next->position(), nodePosition(i + 2), w, w1);
}

bool Ground::MoveDirection(Vec3 pos, TrackInfo& trackInfo, Ref<CharacterControl> characterCtrl) {
  if (waypoints.empty()) return false;
  int start = firstNodeToSearch(characterCtrl);
  int found = GroundManager::isRoadReversed() ? findSegmentBackwards(pos, start) : findSegment(pos, start);
  if (found < 0) return false;
  SetTrackInfo(found, pos, trackInfo, characterCtrl);
  return true;
}

// Returns the node where the search for this runner starts.
int Ground::firstNodeToSearch(Ref<CharacterControl> runner) const {
  int last = int(trackNode.size()) - 1;
  if (!runner || runner->changeCurGround) return clamp(startNodeId, 0, std::max(last, 0));
  if (runner->lastGround == this) return clamp(runner->lastNodeIndex, 0, std::max(last, 0));
  return GroundManager::isRoadReversed() ? last : 0;
}

int Ground::findSegment(Vec3 pos, int start) const {
  int last = int(trackNode.size()) - 2;
  for (int i = start; i <= last; ++i) {
    auto &node = trackNode[size_t(i)], &next = trackNode[size_t(i) + 1];
    if (i == 0 && GroundUtil::IsPointInQuad(pos, *node, *next, RoadWidth)) return i;
    if (i == last && GroundUtil::IsPointInQuad(pos, node->position(), *next, RoadWidth)) return i;
    if (i < last && isInSegment(i, pos)) return i;
  }
  return findNearestSegment(pos, start, 1);
}

int Ground::findSegmentBackwards(Vec3 pos, int start) const {
  int last = int(trackNode.size()) - 1;
  for (int k = start; k >= 1; --k) {
    auto &node = trackNode[size_t(k)], &next = trackNode[size_t(k) - 1];
    if (k == 1 && GroundUtil::IsPointInQuad(pos, *node, *next, RoadWidth)) return k;
    if (k == last && GroundUtil::IsPointInQuad(pos, node->position(), *next, RoadWidth)) return k;
    if (k >= 2 && GroundUtil::IsPointInQuad(pos, node->position(), next->position(), nodePosition(k - 2), RoadWidth))
      return k;
  }
  return findNearestSegment(pos, start, -1);
}

// For positions that `IsPointInQuad` doesn't find on any segment. It misses the outside of sharp corners. It also fails
// in bends that are tighter than the road is wide, because the edges of short segments cross there.
int Ground::findNearestSegment(Vec3 pos, int start, int step) const {
  auto place = RoadPosition::nearest(trackNode, pos, step);
  int node = place.node(step);
  bool isPassed = (node - start) * step < 0;
  if (place.segment < 0 || place.isBeyond || isPassed) return -1;
  return place.distanceFromMiddle() <= std::min(halfWidth(node), RoadWidth) ? node : -1;
}

int Ground::GetWaypointIndex(Vec3 pos) const {
  if (waypoints.empty()) return -1;
  int last = int(trackNode.size()) - 2;
  for (int i = 0; i <= last; ++i) {
    auto &node = trackNode[size_t(i)], &next = trackNode[size_t(i) + 1];
    if (i == 0 && GroundUtil::IsPointInQuad(pos, *node, *next, halfWidth(i), halfWidth(i + 1))) return i;
    if (i == last && GroundUtil::IsPointInQuad(pos, node->position(), *next, halfWidth(i), halfWidth(i + 1))) return i;
    if (i < last && isInSegment(i, pos)) return i;
  }
  return findNearestSegment(pos, 0, 1);
}

void Ground::ScanFloorAhead(Vec3 from, const std::function<bool(std::optional<Vec3>)>& isEnough) const {
  int step = GroundManager::isRoadReversed() ? -1 : 1, last = int(trackNode.size()) - 1;
  auto place = RoadPosition::nearest(trackNode, from, step);
  Vec3 at = from - place.offset;
  for (int node = place.segment + (step > 0); place.segment >= 0 && node >= 0 && node <= last; node += step) {
    Vec3 way = nodePosition(node) - at;
    for (int metres = int(way.length()); metres > 0; --metres) {
      at += way.normalized();
      auto floor = Physics::ray(at + Vec3::up * 2, Vec3::down, 4, Layer::mask({"Ground"}));
      if (isEnough(floor ? std::optional(floor->point) : std::nullopt)) return;
    }
    at = nodePosition(node);
  }
}

std::optional<Vec3> Ground::findFloorAfter(Vec3 hole) const {
  constexpr int enough = 5;
  std::optional<Vec3> behind;
  ScanFloorAhead(hole, [&, found = 0](std::optional<Vec3> floor) mutable {
    found = floor ? found + 1 : 0;
    if (found == enough) behind = floor;
    return found == enough;
  });
  return behind;
}

void Ground::SetTrackInfo(int id, Vec3 pos, TrackInfo& trackInfo, Ref<CharacterControl> characterCtrl) {
  // The search follows the road's running direction. A runner moving the other way enters the segment at its other end.
  int searchStep = GroundManager::isRoadReversed() ? -1 : 1;
  int step = characterCtrl && characterCtrl->character && characterCtrl->character->isRunBack ? -1 : 1;
  int from = step == searchStep ? id : id + searchStep, to = from + step;
  int count = int(trackNode.size());
  if (from < 0 || from >= count || to < 0 || to >= count) return;

  trackInfo.id = from;
  trackInfo.segment = std::min(from, to);
  trackInfo.start = nodePosition(from);
  trackInfo.end = nodePosition(to);
  trackInfo.direct = trackInfo.end - trackInfo.start;
  int behind = to + step;
  trackInfo.nextDirect = behind >= 0 && behind < count ? nodePosition(behind) - trackInfo.end : trackInfo.direct;
  float length = trackInfo.direct.length();
  trackInfo.percent = length > 0 ? dot(trackInfo.direct.normalized(), pos - trackInfo.start) / length : 0;
  if (!characterCtrl) return;
  if (characterCtrl->changeCurGround) {
    startNodeId = id;
  } else {
    characterCtrl->lastGround = this;
    characterCtrl->lastNodeIndex = id;
  }
}

int Ground::LaneAt(Vec3 pos, const TrackInfo& trackInfo) {
  auto player = PlayerControl::Instance();
  float laneHalfWidth = (player ? player->roadWidth : 3) * 0.5f;
  if (laneHalfWidth <= 0) return 0;
  // `direct` points in the direction that the hero faces, even while he runs backwards.
  Vec3 way = pos - trackInfo.start, direct = trackInfo.direct * (GroundManager::isRoadReversed() ? -1.f : 1.f);
  way.y = 0;
  float side = cross(way, direct).y > 0 ? -1.f : 1.f;
  float lateral = way.length() * std::sin(angle(way, {direct.x, 0, direct.z}) * radiansPerDegree);
  return int(clamp(side * lateral / laneHalfWidth, -1.f, 1.f));
}

void Ground::ResetTrackID(Vec3 pos, const TrackInfo& trackInfo) {
  auto player = PlayerControl::Instance();
  if (!player || !player->character) return;
  player->character->trackId = LaneAt(pos, trackInfo);
  VelkarLog::Log("ResetTrackID:" + std::to_string(player->character->trackId));
}

const Ground::SplineSection* Ground::GetSplineNodesInfo(int waypointIndex) const {
  auto sections = splineSegmentInfo.find(roadID);
  if (sections == splineSegmentInfo.end()) return nullptr;
  // The last segment of a section doesn't count. On a reversed road, that is the one with the lowest number.
  int isBack = GroundManager::isRoadReversed();
  for (auto& section : sections->second)
    if (section[0] + isBack <= waypointIndex && waypointIndex < section[1] - 1 + isBack) return &section;
  return nullptr;
}

// ---- Removal ----------------------------------------------------------------------------------------
void Ground::SetOldFlag(bool isOld) {
  if (this->isOld || !isOld) return;
  this->isOld = true;
  if (obstacles) obstacles->StopObstacleCheckShow();
  callLater("CheckOutScene", 1, 1);
}

void Ground::CheckOutScene() {
  auto road = GroundManager::Instance();
  auto player = PlayerControl::Instance();
  if (!road || !player || road->IsAhead(this)) return;  // the hero may have returned to the road piece
  auto end = road->isReverse ? StartPoint() : EndPoint();
  if (end && (player->object().position() - end->position()).lengthSquared() <= GroundManager::AddNextMapDistance)
    return;
  cancelCalls("CheckOutScene");
  if (!dontDestroy) HideGround();
}

void Ground::HideGround() {
  // The neighbours may have been joined to other road pieces in the meantime. Remove only links to this piece.
  if (nextGround && nextGround->preGround == this) nextGround->preGround = nullptr;
  if (preGround && preGround->nextGround == this) preGround->nextGround = nullptr;
  nextGround = nullptr;
  auto road = GroundManager::Instance();
  if (road && road->FirstGround == &object()) {
    destroy(road->FirstGround);
  } else {
    isInScene = false;
    if (auto schemes = get<Obstacles>())
      schemes->OnDisableObstacle();
    else if (auto pools = AssetManager::Instance())
      pools->addObject(&object(), true);
  }
  isOld = false;
}

// ---- For creating pieces ----------------------------------------------------------------------------
void Ground::InitRoadLine() {
  auto lines = object().find("Lines");
  if (!lines) {
    VelkarLog::Log("请将路线点发于 ”Lines“ 下！！");
    return;
  }
  trackNodes.clear();
  for (int i = 1; i <= lines->childCount(); ++i) {
    auto line = lines->find("Line" + std::to_string(i));
    if (!line) continue;
    auto& path = trackNodes.emplace_back();
    for (int j = 1; j <= line->childCount(); ++j) path.nodes.push_back(line->find("Point" + std::to_string(j)));
  }
  if (!trackNodes.empty()) trackNode = trackNodes[0].nodes;
}

void Ground::ReverseTrackNode() {
  auto& nodes = trackNodes.at(size_t(roadID) - 1).nodes;
  std::reverse(nodes.begin(), nodes.end());
  trackNode = nodes;
  RotTrackNode();
}
void Ground::RotTrackNode() {
  for (auto& node : trackNode) node->setRotation(Quat::around(node->up(), 180) * node->rotation());
}

void Ground::InitLocalWayPointsPoses() {
  localwayPointsPoses.clear();
  for (auto& path : trackNodes) {
    auto& poses = localwayPointsPoses.emplace_back();
    for (auto& node : path.nodes) poses.push_back(object().toLocal(node->position()));
  }
}

const std::vector<float>& Ground::GetWayPointDistances() {
  if (!wayPointDistances.empty() || trackNodes.empty()) return wayPointDistances;
  auto& nodes = trackNodes[0].nodes;
  wayPointDistances.assign(nodes.size(), 0);
  for (size_t k = 1; k < nodes.size(); ++k)
    if (nodes[k - 1] && nodes[k])  // nodes can be missing on handmade road pieces
      wayPointDistances[k] = distance(nodes[k - 1]->position(), nodes[k]->position());
  return wayPointDistances;
}

void Ground::DrawPaths() const {
  static const Colour colours[] = {Colour::green, Colour::blue, Colour::red, Colour::white};
  for (size_t p = 0; p < trackNodes.size(); ++p) {
    auto& nodes = trackNodes[p].nodes;
    if (nodes.size() < 2) {
      VelkarLog::Log(std::string(objectName()) + "路径" + std::to_string(p + 1) + " 路径点未设置！");
      continue;
    }
    GroundUtil::DrawQuad(nodes.front()->position(), nodes.front()->rotation(), 10, Colour::magenta);
    GroundUtil::DrawQuad(nodes.back()->position(), nodes.back()->rotation(), 10, Colour::cyan);
    for (size_t k = 0; k + 1 < nodes.size(); ++k) {
      Vec3 from = nodes[k]->position();
      SceneView::Line(from, nodes[k + 1]->position(), colours[p % std::size(colours)]);
      SceneView::Line(from, from + Vec3::up * 4, Colour::yellow);
      GroundUtil::DrawQuad(*nodes[k], *nodes[k + 1], 5, Colour::magenta);
    }
  }
}

void Ground::DrawSpline(const std::vector<Ref<SceneObject>>& points) const {
  auto spline = SRSplineFactory::Instance().GetInstance(SRSplineType::BSpline);
  spline->UpdatePoints(points);
  Vec3 before;
  for (int i = 0; i <= SplineStep; ++i) {
    Vec3 at;
    Quat turn;
    spline->GetPointAtDistance(spline->TotalLength() * float(i) / float(SplineStep), at, turn);
    Vec3 side = turn * Vec3::right * RoadWidth;
    if (i > 0) SceneView::Line(before, at, Colour::red);
    SceneView::Line(at - side, at + side, Colour::red);
    before = at;
  }
}

}  // namespace game
