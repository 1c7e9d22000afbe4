#include "game/obstacles/movement/SplineCameraAttribute.h"

#include "engine/motion/Animator.h"
#include "engine/picture/Camera.h"
#include "game/camera/CameraFollow.h"
#include "game/leveldata/editor/SceneView.h"
#include "game/leveldata/records/BaseMovePathInfoData.h"
#include "game/obstacles/layout/LayoutRecords.h"
#include "game/run/player/AnimatorControl.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/player/PlayerModelController.h"
#include "game/run/player/ShipsControl.h"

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

float SplineCameraAttribute::GetSplineNodeTime(size_t index) const {
  float time = 0;
  for (size_t i = 0; i < std::min(index, duration.size()); ++i) time += duration[i];
  return time;
}
void SplineCameraAttribute::SetupSplineInterpolator(SplineObstacleInterpolator& interp, const PathNodes& nodes) const {
  interp.Reset();
  for (size_t i = 0; i < nodes.size(); ++i)
    interp.AddPoint(nodes[i]->localPosition(), nodes[i]->rotation(), GetSplineNodeTime(i));
  if (AutoClose) interp.SetAutoCloseMode(GetSplineNodeTime(nodes.size()));
}

// Returns the middle of the hero's figure, which steps back from the hero's place during a skill.
static Vec3 figureCentre(PlayerControl& hero) {
  auto ships = ShipsControl::instance;
  auto model = ships && ships->playerModelCtrl ? ships->playerModelCtrl->aniControl : nullptr;
  SceneObject& figure = model && model->animator ? model->animator->object() : hero.object();
  return figure.position() + figure.up();
}

// Turns the camera so that the hero stays in view and the horizon is level.
static void keepInView(Camera& camera, Vec3 place) {
  // How close the hero may come to the screen's edges, as a fraction of its size. The buttons at the sides mustn't
  // cover him.
  constexpr Vec2 margin{0.35f, 0.25f};
  SceneObject& eye = camera.object();
  eye.setRotation(Quat::looking(eye.forward()));
  Vec3 seen = camera.worldToViewport(place);
  Vec3 wanted{std::clamp(seen.x, margin.x, 1 - margin.x), std::clamp(seen.y, margin.y, 1 - margin.y), seen.z};
  if (seen.z <= 0) wanted = {0.5f, 0.5f, 1};  // the hero is behind the camera
  if (wanted == seen) return;
  auto anglesTo = [&](Vec3 point) { return Quat::looking(point - eye.position()).toEuler(); };
  eye.setEulerAngles(eye.eulerAngles() + anglesTo(place) - anglesTo(camera.viewportToWorld(wanted)));
}

bool SplineCameraAttribute::UpdateSpline(float seconds) {
  if (splineState != 1) return false;
  auto& rig = *CameraFollow::Instance;
  auto& camera = rig.cam->object();
  curTime += seconds;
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
  camera.setRotation(lerp(camera.rotation(), mSplineInterp->GetQuaternionAtTime(curTime), seconds * 5));
  if (moveType == MoveType::跟随主角移动 && rig.player) keepInView(*rig.cam, figureCentre(*rig.player));
  return false;
}

// ---- Records and copies ---------------------------------------------------------------------------------
void SplineCameraAttribute::SetData(const SplineCameraAttribute& from) {
  moveType = from.moveType;
  AutoClose = from.AutoClose;
  mTransforms = from.mTransforms;
  duration = from.duration;
  startSpeed = from.startSpeed;
}
void SplineCameraAttribute::Serialized(ObstacleComponentFieldInfo& info) const {
  info.isLocal = moveType == MoveType::跟随主角移动;
  info.AutoClose = AutoClose;
  if (!duration.empty()) info.durations = duration;
  info.startSpeed = startSpeed;
  storeNodes(mTransforms, info.splineNodePos, info.splineNodeRot);
}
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
  if (mTransforms.size() <= 3 || !interp) return;
  SetupSplineInterpolator(*interp, mTransforms);
  interp->StartInterpolation(false, ObstacleWrapMode::ONCE, true);
  Vec3 offset = moveType == MoveType::跟随主角移动 ? carrier->position() : Vec3();
  constexpr float step = 0.01f;
  for (float t = 0; t < Duration(); t += step)
    SceneView::Line(offset + interp->GetHermiteAtTime(t), offset + interp->GetHermiteAtTime(t + step), Colour::green);
}

}  // namespace game
