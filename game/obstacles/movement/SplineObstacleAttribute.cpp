/*
 * Moves an object along a curve whose nodes lie on one scale, in metres or, with `durations`, in
 * seconds. `Reset` builds the curve and computes `Duration` on that scale. In each frame, the base
 * class advances `updateTime` between 0 and `Duration` through `walk` and `wrap`, and `place` puts
 * the child at that point. Changes to nodes, `durations` or `AutoClose` take effect only when the
 * curve is set up again. The remaining methods copy settings to and from records and draw the
 * curve.
 */
#include "game/obstacles/movement/SplineObstacleAttribute.h"

#include <numeric>

#include "game/common/log/VelkarLog.h"
#include "game/leveldata/editor/SceneView.h"
#include "game/leveldata/records/BaseMovePathInfoData.h"
#include "game/obstacles/layout/LayoutRecords.h"

namespace game {

REGISTER(SplineObstacleAttribute)
REGISTER(SplineMoveFieldInfo)

void SplineObstacleAttribute::Init(Ref<SceneObject> self, Ref<SceneObject> moveableChild) {
  PathMoveAttribute::Init(self, moveableChild);
  mSplineInterp = self->getOrAdd<SplineObstacleInterpolator>();
  // Has to come after the interpolator is fetched, because `Reset` uses it without checking.
  Reset();
}
void SplineObstacleAttribute::Reset() {
  // Without an object, there may be no interpolator yet, so there is nothing to reset.
  if (!Self) return;
  PathMoveAttribute::Reset();
  updateTime = 0;
  mSplineInterp->Reset();
  if (mTransforms.size() < 2) return VelkarLog::Log("移动障碍没有设置引导点");  // the obstacle won't move
  SetupSplineInterpolator(*mSplineInterp, mTransforms);
  mSplineInterp->StartInterpolation(true, WrapMode, true);
}

// ---- The curve ----------------------------------------------------------------------------------------
// Returns a rotation that faces the next node. The last node of an open path keeps its own rotation.
static Quat nodeRotation(const PathNodes& nodes, size_t i, bool isClosed, bool isLocal) {
  auto& node = *nodes[i];
  Quat own = isLocal ? node.localRotation() : node.rotation();
  if (i + 1 == nodes.size() && !isClosed) return own;
  // The remainder makes the last node of a closed path face the first: with three nodes, node 2
  // looks at node 0.
  auto& next = *nodes[(i + 1) % nodes.size()];
  Vec3 way = isLocal ? next.localPosition() - node.localPosition() : next.position() - node.position();
  // The node's own up direction is used, so a tilt given to the node is kept.
  return Quat::looking(way, own * Vec3::up);
}

static float sumOf(const std::vector<float>& times) { return std::accumulate(times.begin(), times.end(), 0.f); }

// Also recalculates `Duration`, so drawing the path changes it too. `times` gets one element more
// than there are nodes; the extra one is the end of the path.
void SplineObstacleAttribute::SetupSplineInterpolator(SplineObstacleInterpolator& interp, const PathNodes& nodes) {
  std::vector<float> times{0};  // positions of the nodes and of the end of the path, in the same unit as `Duration`
  if (durations.empty()) {
    // Each pass measures the open path from the first node to the i-th. If that gives 3 for two
    // nodes and 7 for three, an open path gets 0, 3, 7 and the end 7. A closed one ends at the
    // length that includes the way back.
    for (size_t i = 2; i <= nodes.size(); ++i)
      times.push_back(PathLength(PathNodes(nodes.begin(), nodes.begin() + std::ptrdiff_t(i)), false));
    times.push_back(PathLength(nodes, AutoClose));
  } else {
    // Missing durations count as 0. Three nodes with durations 2 and 3 are at 0, 2 and 5, and the
    // end is also 5. A third duration of 4 would put the end of a closed path at 9.
    for (size_t i = 0; i < nodes.size(); ++i) times.push_back(times.back() + (i < durations.size() ? durations[i] : 0));
  }
  Duration = durations.empty() ? times.back() : sumOf(durations);
  interp.Reset();
  for (size_t i = 0; i < nodes.size(); ++i)
    interp.AddPoint(isLocal ? nodes[i]->localPosition() : nodes[i]->position(),
                    nodeRotation(nodes, i, AutoClose, isLocal), times[i]);
  if (AutoClose) interp.SetAutoCloseMode(Duration);
}
Quat SplineObstacleAttribute::GetQuaternionAtTime(float time) const {
  return mSplineInterp->GetQuaternionAtTime(time, rotType == RotType::沿引导线朝向);
}

// ---- Moving -------------------------------------------------------------------------------------------
void SplineObstacleAttribute::move(float speedPercent, bool isMoveBack) {
  // Skips the base class when there is no usable curve, since `place` reads a point from it.
  if (mSplineInterp && mSplineInterp->IsReady()) PathMoveAttribute::move(speedPercent, isMoveBack);
}
void SplineObstacleAttribute::place(float seconds, float /*speedPercent*/) {
  Vec3 point = getPointAtTime(updateTime);
  bool turns = rotType != RotType::不改变;
  // The object turns by a share of the remaining angle, so it eases into a new direction: at 0.025
  // seconds per frame, by a tenth.
  float share = seconds * 4;
  if (isLocal) {
    auto parent = child->parent();
    float scale = parent ? parent->scale().x : 1;
    // Cancels the parent's scale, so that the path keeps its size: with a scale of 2, a point at 6
    // becomes a local position of 3. Only the x scale is read, so the parent is taken to be scaled
    // evenly. The check for 0 avoids a division by zero.
    child->setLocalPosition(scale == 0 ? point : point / scale);
    if (turns) child->setLocalRotation(lerp(child->localRotation(), GetQuaternionAtTime(updateTime), share));
  } else {
    child->setPosition(point);
    if (turns) child->setRotation(lerp(child->rotation(), GetQuaternionAtTime(updateTime), share));
  }
}
void SplineObstacleAttribute::OnFinishEvent() {
  // Set before the callbacks, so they already see the movement as ended.
  isMoveEnd = true;
  // Calls a copy, so a callback may replace or clear the member while it runs. `finishCallBack` is
  // read only afterwards, so such a change to it applies in the same frame.
  if (auto callback = moveEndCallBack) callback();
  if (auto callback = finishCallBack) callback();
}

// ---- Records and copies ---------------------------------------------------------------------------------
void SplineObstacleAttribute::Serialized(ObstacleComponentFieldInfo& info) const {
  storeSettings(info);
  storeChangePoints(info);
  info.AutoClose = AutoClose;
  // An empty list leaves the record's durations unchanged.
  if (!durations.empty()) info.durations = durations;
  info.RotType = int(rotType);
  storeNodes(mTransforms, info.splineNodePos, info.splineNodeRot);
}
void SplineObstacleAttribute::Deserialize(const ObstacleComponentFieldInfo& info, Ref<SceneObject> owner) {
  readSettings(info);
  readChangePoints(info, *owner);
  AutoClose = info.AutoClose;
  speed = info.moveSpeed;
  durations = info.durations;
  rotType = RotType(info.RotType);
  mTransforms = buildNodes(*owner, info.splineNodePos, info.splineNodeRot);
}
// Leaves `isLocal`, `durations` and the change points at their current values.
void SplineObstacleAttribute::Deserialize(const ObstacleContainerFieldInfo& info, Ref<SceneObject> owner) {
  isLoop = info.isLoop;
  AutoClose = info.AutoClose;
  speed = info.moveSpeed;
  ActiveDistance = info.activeDistance;
  rotType = RotType(info.RotType);
  mTransforms = buildNodes(*owner, info.splineNodePos, info.splineNodeRot);
}
// Doesn't touch `durations`. If they are empty, the path is measured in metres and `speed` is in
// metres per second.
void SplineObstacleAttribute::DeSerialize(const BaseMovePathInfoData& info, Ref<SceneObject> owner) {
  isLoop = info.LineMove_isLoop;
  isLocal = info.isLocal;
  AutoClose = info.LineMove_AutoClose;
  speed = info.LineMove_speed;
  changePoints = info.changePoints;
  ActiveDistance = info.ActiveDistance;
  loopTime = info.loopTime;
  rotType = RotType(info.RotType);
  mTransforms = buildNodes(*owner, info.splineNodePos, info.splineNodeRot);
  cpexMotions = info.changePointExMotions;
}
void SplineObstacleAttribute::SetData(const SplineObstacleAttribute& from) {
  copySettings(from);
  child = from.child;
  speed = from.speed;
  // The sum of the durations is known even if `from` was never set up. A length in metres is known
  // only after setup, so the stored value is copied.
  Duration = from.durations.empty() ? from.Duration : sumOf(from.durations);
  WrapMode = from.WrapMode;
  AutoClose = from.AutoClose;
  // Shared with `from` until `Init` replaces it with the interpolator of this object. The nodes
  // below are shared too.
  mSplineInterp = from.mSplineInterp;
  rotType = from.rotType;
  mTransforms = from.mTransforms;
  durations = from.durations;
}

void SplineObstacleAttribute::DrawGizmos(Ref<SceneObject> carrier) {
  auto interp = carrier ? carrier->get<SplineObstacleInterpolator>() : nullptr;
  if (!drawGizmos || mTransforms.size() < 2 || !interp) return;
  // This overwrites the curve in the carrier's interpolator, so a movement that uses the same one
  // must be reset afterwards.
  SetupSplineInterpolator(*interp, mTransforms);
  interp->StartInterpolation(false, WrapMode, true);
  // Local points are relative to the parent of the nodes and have to be converted for drawing; the
  // others are already in world space.
  auto frame = isLocal && mTransforms[0]->parent() ? mTransforms[0]->parent()->matrix() : Matrix();
  // The default scale of 10 gives steps of 0.1, in metres or seconds. The minimum of 1 keeps the
  // step above 0; otherwise the loop would never end.
  float step = 0.01f * float(std::max(drawLineScale, 1));
  for (float t = 0; t < Duration; t += step)
    SceneView::Line(frame.point(interp->GetHermiteAtTime(t)), frame.point(interp->GetHermiteAtTime(t + step)),
                    Colour::green);
}

std::shared_ptr<SplineMoveFieldInfo> SplineMoveFieldInfo::CreateFieldInfo(const SplineObstacleAttribute& from) {
  auto info = std::make_shared<SplineMoveFieldInfo>();
  info->GetData(from);
  return info;
}
void SplineMoveFieldInfo::GetData(const SplineObstacleAttribute& from) {
  isLoop = from.isLoop;
  AutoClose = from.AutoClose;
  moveSpeed = from.speed;
  activeDistance = from.ActiveDistance;
  isLocal = from.isLocal;
  // Without nodes, the lists in this record stay as they were.
  storeNodes(from.mTransforms, splineNodePos, splineNodeRot);
}
void SplineMoveFieldInfo::SetData(SplineObstacleAttribute& to, Ref<SceneObject> owner) const {
  to.isLoop = isLoop;
  to.AutoClose = AutoClose;
  to.speed = moveSpeed;
  to.ActiveDistance = activeDistance;
  to.isLocal = isLocal;
  // Reuses nodes that `owner` already has. The object follows the new path only after the next
  // `Reset`, which builds the curve from them.
  to.mTransforms = buildNodes(*owner, splineNodePos, splineNodeRot);
}

}  // namespace game
