/*
 * Moves the camera or its whole rig along a timed curve and hands control back at the end. `Init`
 * builds the curve from the nodes and sets the state to 1; `UpdateSpline` then advances the time
 * until it reaches the sum of the segment durations. Node positions are local, so the curve is an
 * offset from the rig, whereas rotations are in world space. The nodes must therefore be set, by
 * `Deserialize` or `SetData`, before `Init` runs.
 */
#include "game/obstacles/movement/SplineCameraAttribute.h"

#include "engine/picture/Camera.h"
#include "game/camera/CameraFollow.h"
#include "game/leveldata/editor/SceneView.h"
#include "game/leveldata/records/BaseMovePathInfoData.h"
#include "game/obstacles/layout/LayoutRecords.h"

namespace game {

REGISTER(SplineCameraAttribute)

void SplineCameraAttribute::Init(Ref<SceneObject> rig, Ref<SceneObject> unused) {
  BaseObstacleMoveAttribute::Init(rig, unused);
  mSplineInterp = rig->getOrAdd<SplineObstacleInterpolator>();
  mSplineInterp->Reset();
  if (mTransforms.size() >= 2) {
    SetupSplineInterpolator(*mSplineInterp, mTransforms);
    mSplineInterp->StartInterpolation(true, ObstacleWrapMode::ONCE, false);
  }
  curTime = 0;
  splineState = 1;
  startPos = rig->position();
}

// Adds up the durations before the node. With durations 1, 2 and 3, node 0 is at 0, node 2 at 3,
// and any index from 3 on gives 6.
float SplineCameraAttribute::GetSplineNodeTime(size_t index) const {
  float time = 0;
  for (size_t i = 0; i < std::min(index, duration.size()); ++i) time += duration[i];
  return time;
}
void SplineCameraAttribute::SetupSplineInterpolator(SplineObstacleInterpolator& interp, const PathNodes& nodes) const {
  interp.Reset();
  for (size_t i = 0; i < nodes.size(); ++i)
    interp.AddPoint(nodes[i]->localPosition(), nodes[i]->rotation(), GetSplineNodeTime(i));
  // A closed path needs one more duration than an open one, for the way back to the first node.
  // Three nodes with durations 1, 2 and 3 are at 0, 1 and 3, and the path closes at 6.
  if (AutoClose) interp.SetAutoCloseMode(GetSplineNodeTime(nodes.size()));
}

bool SplineCameraAttribute::UpdateSpline(float seconds) {
  // Covers both the time before `Init` and the time after the end, so the end is reported only
  // once.
  if (splineState != 1) return false;
  auto& rig = *CameraFollow::Instance;
  auto& camera = rig.cam->object();
  curTime += seconds;
  // Without durations, the sum is 0 and the first call already ends the movement, even with 0
  // seconds. The final call doesn't place the camera again; the rig takes over from where the
  // camera is.
  if (curTime >= Duration() || !mSplineInterp->IsReady()) {
    curTime = Duration();
    splineState = 2;
    rig.MoveRigToCamera();
    return true;
  }
  Vec3 place = mSplineInterp->GetHermiteAtTime(curTime);
  if (moveType == MoveType::跟随主角移动)
    camera.setLocalPosition(place);
  else
    Self->setPosition(startPos + place);
  // Turns by a share of the remaining angle: at 0.02 seconds per frame, a tenth of it. With 0
  // seconds, the rotation stays as it is while the position is still updated.
  camera.setRotation(lerp(camera.rotation(), mSplineInterp->GetQuaternionAtTime(curTime), seconds * 5));
  return false;
}

// ---- Records and copies ---------------------------------------------------------------------------------
void SplineCameraAttribute::SetData(const SplineCameraAttribute& from) {
  // Copies settings and references to the same nodes, but no progress; `Init` starts the movement.
  moveType = from.moveType;
  AutoClose = from.AutoClose;
  mTransforms = from.mTransforms;
  duration = from.duration;
  startSpeed = from.startSpeed;
}
void SplineCameraAttribute::Serialized(ObstacleComponentFieldInfo& info) const {
  info.isLocal = moveType == MoveType::跟随主角移动;
  info.AutoClose = AutoClose;
  // An empty list leaves the durations in the record as they are.
  if (!duration.empty()) info.durations = duration;
  info.startSpeed = startSpeed;
  storeNodes(mTransforms, info.splineNodePos, info.splineNodeRot);
}
// Shared by both record types. They name the closing flag differently, so the caller passes it in.
template <class Info> void SplineCameraAttribute::read(const Info& info, bool isClose, SceneObject& owner) {
  moveType = info.isLocal ? MoveType::跟随主角移动 : MoveType::不跟随主角移动;
  AutoClose = isClose;
  duration = info.durations;
  startSpeed = info.startSpeed;
  mTransforms = buildNodes(owner, info.splineNodePos, info.splineNodeRot);
}
void SplineCameraAttribute::Deserialize(const ObstacleComponentFieldInfo& info, Ref<SceneObject> owner) {
  read(info, info.AutoClose, *owner);
}
void SplineCameraAttribute::Deserialize(const BaseMovePathInfoData& info, Ref<SceneObject> owner) {
  read(info, info.LineMove_AutoClose, *owner);
}

void SplineCameraAttribute::OnDrawGizmos(Ref<SceneObject> carrier) {
  auto interp = carrier ? carrier->get<SplineObstacleInterpolator>() : nullptr;
  // Paths with fewer than four nodes aren't drawn, and the carrier must already have an
  // interpolator.
  if (mTransforms.size() <= 3 || !interp) return;
  SetupSplineInterpolator(*interp, mTransforms);
  interp->StartInterpolation(false, ObstacleWrapMode::ONCE, true);
  Vec3 offset = moveType == MoveType::跟随主角移动 ? carrier->position() : Vec3();
  constexpr float step = 0.01f;
  // One line for each hundredth of a second, so a curve of 2 seconds takes about 200 lines.
  for (float t = 0; t < Duration(); t += step)
    SceneView::Line(offset + interp->GetHermiteAtTime(t), offset + interp->GetHermiteAtTime(t + step), Colour::green);
}

}  // namespace game
