#include "game/run/movement/MovementBehaviour.h"

#include "game/common/log/VelkarLog.h"
#include "game/spawn/ground/GroundManager.h"

namespace game {

REGISTER(TrackIndexAndOffset)
REGISTER(EnemyTrackInfo)
REGISTER(MovementBehaviour)

using Nodes = std::vector<Ref<SceneObject>>;

static int lastSegmentIndex(const Nodes& nodes) { return int(nodes.size()) - 2; }
static Vec3 at(const Nodes& nodes, int i) { return nodes[size_t(i)]->position(); }
// Total length of the segments from `from` to `to`, excluding `to`.
static float lengthOf(const Nodes& nodes, int from, int to) {
  float sum = 0;
  for (int i = std::max(from, 0); i < to && i <= lastSegmentIndex(nodes); ++i)
    sum += distance(at(nodes, i), at(nodes, i + 1));
  return sum;
}
static const Nodes* firstPath(Ref<Ground> ground) {  // null if there is no usable path
  if (!ground || ground->trackNodes.empty() || ground->trackNodes[0].nodes.size() < 2) return nullptr;
  return &ground->trackNodes[0].nodes;
}

// ---- Positions ---------------------------------------------------------------------------------------
float EnemyTrackInfo::GetLastDistance() const {
  return lengthOf(curGroundNodes, trackPoint.curIndex, int(curGroundNodes.size())) - trackPoint.deltaDistance;
}
float EnemyTrackInfo::GetPreDistance() const {
  return lengthOf(curGroundNodes, 0, trackPoint.curIndex) + trackPoint.deltaDistance;
}

void EnemyTrackInfo::End() {
  int last = std::max(lastSegmentIndex(curGroundNodes), 0);
  trackPoint = {last, lengthOf(curGroundNodes, last, last + 1)};
}
void EnemyTrackInfo::Start() { trackPoint = {}; }

// Distance along the road from `behind` to `ahead`.
static float gap(const EnemyTrackInfo& behind, const EnemyTrackInfo& ahead) {
  float ends = behind.wayPointDis - behind.trackPoint.deltaDistance + ahead.trackPoint.deltaDistance;
  int from = behind.trackPoint.curIndex + 1, to = ahead.trackPoint.curIndex;
  if (behind.curGround == ahead.curGround) return ends + lengthOf(ahead.curGroundNodes, from, to);
  return ends + lengthOf(behind.curGroundNodes, from, int(behind.curGroundNodes.size())) +
         lengthOf(ahead.curGroundNodes, 0, to);
}

float operator-(const EnemyTrackInfo& t1, const EnemyTrackInfo& t2) {
  if (t1.curGround && t2.curGround) {
    int i = t1.trackPoint.curIndex, j = t2.trackPoint.curIndex;
    if (t1.curGround == t2.curGround) {
      if (i == j) return t1.trackPoint.deltaDistance - t2.trackPoint.deltaDistance;
      return i < j ? -gap(t1, t2) : gap(t2, t1);
    }
    if (t1.curGround->preGround == t2.curGround) return gap(t2, t1);
    if (t1.curGround->nextGround == t2.curGround) return -gap(t1, t2);
  }
  auto nameOf = [](Ref<Ground> g) { return g ? std::string(g->objectName()) : std::string(); };
  VelkarLog::Error("错误: t1(" + nameOf(t1.curGround) + ")和t2(" + nameOf(t2.curGround) + ")道路不相连");
  return NAN;
}

// ---- Walking -----------------------------------------------------------------------------------------
void MovementBehaviour::RefreshGroundNode(EnemyTrackInfo& trackInfo) const {
  int i = trackInfo.trackPoint.curIndex;
  if (i < 0 || i > lastSegmentIndex(trackInfo.curGroundNodes)) return;
  Vec3 segment = at(trackInfo.curGroundNodes, i + 1) - at(trackInfo.curGroundNodes, i);
  trackInfo.start = at(trackInfo.curGroundNodes, i);
  trackInfo.moveDir = segment.normalized();
  trackInfo.wayPointDis = segment.length();
}

// Moves `trackInfo` to the first path of `next`. Returns false if `next` has no path.
static bool enter(Ref<Ground> next, EnemyTrackInfo& trackInfo) {
  auto* path = firstPath(next);
  trackInfo.curGround = path ? next : nullptr;
  if (path) trackInfo.curGroundNodes = *path;
  return path;
}

Vec3 MovementBehaviour::MoveForward(EnemyTrackInfo& trackInfo, float distance, bool checkNextGround) const {
  Vec3 covered;
  auto& point = trackInfo.trackPoint;
  while (trackInfo.curGround) {
    float remaining = trackInfo.wayPointDis - point.deltaDistance;
    if (remaining > distance) {
      point.deltaDistance += distance;
      return covered + trackInfo.moveDir * distance;
    }
    covered += trackInfo.moveDir * remaining;
    distance -= remaining;
    point.deltaDistance = trackInfo.wayPointDis;
    if (point.curIndex < lastSegmentIndex(trackInfo.curGroundNodes))
      ++point.curIndex;
    else if (!checkNextGround || !enter(GroundManager::pieceAfterLastNode(*trackInfo.curGround), trackInfo))
      break;
    else
      point.curIndex = 0;
    RefreshGroundNode(trackInfo);
    point.deltaDistance = 0;
  }
  return covered;
}

Vec3 MovementBehaviour::MoveBack(EnemyTrackInfo& trackInfo, float distance, bool checkPreGround) const {
  Vec3 covered;
  auto& point = trackInfo.trackPoint;
  while (trackInfo.curGround) {
    if (point.deltaDistance >= distance) {
      point.deltaDistance -= distance;
      return covered + trackInfo.moveDir * distance;
    }
    covered += trackInfo.moveDir * point.deltaDistance;
    distance -= point.deltaDistance;
    point.deltaDistance = 0;
    // While the hero runs backwards, `nextGround` is the road piece before the first node.
    if (point.curIndex >= 1)
      --point.curIndex;
    else if (!checkPreGround || !enter(trackInfo.curGround->nextGround, trackInfo))
      break;
    else
      point.curIndex = lastSegmentIndex(trackInfo.curGroundNodes);
    RefreshGroundNode(trackInfo);
    point.deltaDistance = trackInfo.wayPointDis;
  }
  return covered;
}

// ---- Directions --------------------------------------------------------------------------------------
static float fractionCovered(const EnemyTrackInfo& t) {
  return t.wayPointDis > 0 ? t.trackPoint.deltaDistance / t.wayPointDis : 0;
}

Quat MovementBehaviour::GetQuaternionLerp(const EnemyTrackInfo& trackInfo) const {
  return lerp(trackInfo.curGroundNodes[size_t(trackInfo.trackPoint.curIndex)]->rotation(), GetNextQuaternoin(trackInfo),
              fractionCovered(trackInfo));
}

Quat MovementBehaviour::GetNextQuaternoin(const EnemyTrackInfo& trackInfo) const {
  auto& nodes = trackInfo.curGroundNodes;
  if (trackInfo.trackPoint.curIndex < lastSegmentIndex(nodes))
    return nodes[size_t(trackInfo.trackPoint.curIndex) + 1]->rotation();
  auto* next = trackInfo.curGround ? firstPath(GroundManager::pieceAfterLastNode(*trackInfo.curGround)) : nullptr;
  return next ? (*next)[1]->rotation() : nodes.back()->rotation();
}

Vec3 MovementBehaviour::GetDirectionLerp(const EnemyTrackInfo& trackInfo) const {
  return lerp(trackInfo.moveDir, GetNextDirection(trackInfo), fractionCovered(trackInfo));
}

Vec3 MovementBehaviour::GetNextDirection(const EnemyTrackInfo& trackInfo) const {
  auto& nodes = trackInfo.curGroundNodes;
  int i = trackInfo.trackPoint.curIndex;
  if (i < lastSegmentIndex(nodes)) return (at(nodes, i + 1) - at(nodes, i)).normalized();
  auto* next = trackInfo.curGround ? firstPath(GroundManager::pieceAfterLastNode(*trackInfo.curGround)) : nullptr;
  return next ? (at(*next, 1) - at(*next, 0)).normalized() : trackInfo.moveDir;
}

}  // namespace game
