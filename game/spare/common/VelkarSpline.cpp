/*
 * Joins cubic Bézier segments into one path through a list of anchors and evaluates position,
 * rotation and scale on it by time. Building comes first: the anchors are copied, control points
 * are put between them, and distances and times are worked out. The getters then share one lookup,
 * which finds the segment for the time and blends its four points. Both halves meet in pointList,
 * whose layout of three entries per segment plus a closing anchor must be kept.
 */
#include "game/spare/common/VelkarSpline.h"

#include <stdexcept>

#include "engine/core/Program.h"

namespace game {

REGISTER(VelkarSplinePointVO)
REGISTER(VelkarSplineLogic)
REGISTER(VelkarSpline)
REGISTER(VelkarSplineDraw)

using Point = VelkarSplinePointVO;

static Point control(Vec3 pos, const Point& from, const Point& to, float scaleShare) {
  Point p;
  p.pos = pos;
  p.quat = lerp(from.quat, to.quat, VelkarSplineLogic::LERP_ROT);
  p.scale = lerp(from.scale, to.scale, scaleShare);
  return p;
}

// Returns the control point between an anchor and one of its neighbours. The line from the anchor to this point is
// parallel to the line between the neighbours.
static Point controlPointNearAnchor(const Point& anchor, const Point& towards, const Point& other) {
  // With neighbours at 0 and 20 and the anchor at 10, the points beside it land at 7 and 13, so
  // the path passes through without a kink.
  constexpr float share = VelkarSplineLogic::LERP;
  Vec3 pos = anchor.pos + (towards.pos - other.pos).normalized() * (distance(towards.pos, anchor.pos) * share);
  return control(pos, anchor, towards, share);
}
// An end of an open path has one neighbour and so no direction to copy; its control point lies on
// the straight line to that neighbour.
static Point controlPointNearEnd(const Point& end, const Point& neighbour) {
  return control(lerp(end.pos, neighbour.pos, VelkarSplineLogic::LERP), end, neighbour, 0.25f);
}

void VelkarSplineLogic::Init(bool isClose, bool isLoop, float duration, VelkarSplineTimeType timeType,
                             const std::vector<Ref<SceneObject>>& anchors) {
  // One anchor makes no segment; returning before SetInitData keeps the previous path usable.
  if (anchors.size() < 2) return;
  SetInitData(isClose, isLoop, duration, timeType);
  std::vector<Point> points;
  for (auto& anchor : anchors) points.emplace_back(*anchor);
  addAnchors(points);
  computeTimes();
}
void VelkarSplineLogic::SetInitData(bool close, bool loop, float seconds, VelkarSplineTimeType type) {
  pointList.clear();
  isClose = close;
  isLoop = loop;
  duration = seconds;
  timeType = type;
}

void VelkarSplineLogic::addAnchors(const std::vector<Point>& anchors) {
  size_t n = anchors.size();
  for (size_t i = 0; i < n; ++i) {
    // Adding n first keeps i - 1 from wrapping below zero at i = 0.
    auto &anchor = anchors[i], &before = anchors[(i + n - 1) % n], &after = anchors[(i + 1) % n];
    bool isFirst = i == 0 && !isClose, isLast = i == n - 1 && !isClose;
    if (!isFirst)
      pointList.push_back(isLast ? controlPointNearEnd(anchor, before) : controlPointNearAnchor(anchor, before, after));
    pointList.push_back(anchor);
    if (!isLast)
      pointList.push_back(isFirst ? controlPointNearEnd(anchor, after) : controlPointNearAnchor(anchor, after, before));
  }
  if (!isClose) return;
  // The control point before the first anchor belongs to the last segment.
  std::rotate(pointList.begin(), pointList.begin() + 1, pointList.end());
  // The copy of the first anchor closes the last segment and can carry its own distance and time;
  // three anchors give 10 points.
  pointList.push_back(Point(pointList.front()));
}

void VelkarSplineLogic::computeTimes() {
  auto& points = pointList;
  points[0].distance = points[0].time = 0;
  for (size_t k = 3; k < points.size(); k += 3)
    points[k].distance = points[k - 3].distance + distance(points[k - 3].pos, points[k].pos);
  float total = points.back().distance;
  auto segments = float((points.size() - 1) / 3);
  for (size_t k = 3; k < points.size(); k += 3) {
    // Anchors at 0, 10 and 40 with duration 8 get the times 0, 2, 8 by distance or 0, 4, 8 by
    // point. The test avoids dividing by zero when the anchors coincide.
    if (timeType == VelkarSplineTimeType::距离) points[k].time = total > 0 ? duration * points[k].distance / total : 0;
    if (timeType == VelkarSplineTimeType::点) points[k].time = duration * float(k / 3) / segments;
  }
  points.back().time = duration;
}

template <class V> V VelkarSplineLogic::valueAt(float t, V Point::* field) const {
  if (pointList.empty()) throw std::out_of_range("the spline path has no points: call Init first");
  auto& points = pointList;
  if (isLoop && duration > 0) t = std::fmod(t, duration);
  if (t <= points.front().time) return points.front().*field;
  if (t >= duration) return points.back().*field;
  // Segments that end before t are passed over, including those of zero duration, so the one
  // chosen has a positive length in time for inverseLerp.
  size_t k = 3;
  while (k + 3 < points.size() && t > points[k].time) k += 3;
  float u = inverseLerp(points[k - 3].time, points[k].time, t);
  V p0 = points[k - 3].*field, p1 = points[k - 2].*field, p2 = points[k - 1].*field, p3 = points[k].*field;
  // De Casteljau's construction: both halves need a, and at u = 0.5 the four points weigh 1/8,
  // 3/8, 3/8 and 1/8.
  V a = lerp(p1, p2, u);
  return lerp(lerp(lerp(p0, p1, u), a, u), lerp(a, lerp(p2, p3, u), u), u);
}
Vec3 VelkarSplineLogic::GetPos(float time) const { return valueAt(time, &Point::pos); }
Quat VelkarSplineLogic::GetRot(float time) const { return valueAt(time, &Point::quat); }
Vec3 VelkarSplineLogic::GetScale(float time) const { return valueAt(time, &Point::scale); }

void VelkarSpline::Init() { logic.Init(isClose, isLoop, duration, timeType, transList); }
void VelkarSpline::RenameChildren() {
  // The padding lets AutoAddPoint1 sort by text: P_02 comes before P_10.
  for (size_t i = 0; i < transList.size(); ++i) transList[i]->name = (i < 10 ? "P_0" : "P_") + std::to_string(i);
}
void VelkarSpline::AutoAddPoint1() {
  transList = object().children();
  std::stable_sort(transList.begin(), transList.end(), [](auto& a, auto& b) { return a->name < b->name; });
}
void VelkarSpline::onImmediateDraw() {
  if (Program::isPlaying) return;
  Init();
  if (!logic.pointList.empty()) distance = logic.pointList.back().distance;
}

}  // namespace game
