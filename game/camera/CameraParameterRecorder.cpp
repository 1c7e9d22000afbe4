#include "game/camera/CameraParameterRecorder.h"

#include <numeric>

#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"
#include "game/camera/CameraFollow.h"
#include "game/common/log/VelkarLog.h"
#include "game/leveldata/editor/SceneView.h"
#include "game/obstacles/contact/ObstacleComponent.h"
#include "game/road/interpolation/SplineObstacleInterpolator.h"
#include "game/run/level/GameControl.h"
#include "game/run/level/LevelModelManager.h"
#include "game/run/level/RunKeeper.h"
#include "game/run/movement/Master.h"

namespace game {

REGISTER(CameraParameterRecorder)

// ---- Trigger ----------------------------------------------------------------------------------------
void CameraParameterRecorder::onTriggerEnter(Ref<Collider> other) {
  auto& runner = other->object();
  if (runner.tag == "Player" && runner.name == "Player" && !get<ObstacleComponent>()) TriggerResult();
}

static bool isLevelComplete() {
  auto run = GameControl::Instance();
  auto level = run && run->isLevelMode ? LevelModelManager::Instance() : nullptr;
  return level && level->isComplete;
}

void CameraParameterRecorder::TriggerResult() {
  auto rig = CameraFollow::Instance;
  if (!rig) return;
  if (useSpline) return InitSpline();
  if (isLevelComplete()) return;
  if (restorePreParam) return RestoreCameraParam();
  CameraParam param;
  param.distance = distance;
  param.height = height;
  param.shiftAngle = shiftAngle;
  param.isFollowTarget = isFollowTarget;
  param.isAutoRotate = isAutoRotate;
  param.fieldOfView = fileOfView;
  param.farClipPlane = farClipPlane;
  param.targetPos = targetPos;
  param.targetRot = targetRot;
  copyDampingTo(param);
  rig->replaceCameraParam(param, true, 0);
}

void CameraParameterRecorder::copyDampingTo(CameraParam& param) const {
  param.distanceDamping = distanceDamping;
  param.shiftDamping = shiftDamping;
  param.heightDamping = heightDamping;
  param.targetPosDamping = targetPosDamping;
  param.targetRotDamping = targetRotDamping;
  param.fieldOfViewDamping = fieldOfViewDamping;
  param.farDamping = farDamping;
}
void CameraParameterRecorder::RestoreCameraParam() {
  CameraParam param;
  copyDampingTo(param);
  if (auto rig = CameraFollow::Instance) rig->RestoreCameraParam(param, false);
}

// ---- Path -------------------------------------------------------------------------------------------
float CameraParameterRecorder::GetSplineNodeTime(size_t index) const {
  return std::accumulate(duration.begin(), duration.begin() + std::ptrdiff_t(std::min(index, duration.size())), 0.f);
}
Vec3 CameraParameterRecorder::positionOf(const SceneObject& node) const {
  return isRelativeToRig() ? node.localPosition() : node.position();
}
bool CameraParameterRecorder::hasValidPath() const {
  return mTransforms.size() >= 2 && std::ranges::find(mTransforms, nullptr) == mTransforms.end();
}
void CameraParameterRecorder::SetupSplineInterpolator(SplineObstacleInterpolator& interp,
                                                      const std::vector<Ref<SceneObject>>& nodes) const {
  interp.Reset();
  for (size_t i = 0; i < nodes.size(); ++i)
    interp.AddPoint(positionOf(*nodes[i]), nodes[i]->rotation(), GetSplineNodeTime(i));
  if (AutoClose) interp.SetAutoCloseMode(GetSplineNodeTime(nodes.size()));
}

void CameraParameterRecorder::OnDrawGizmos() {
  auto interp = useSpline && hasValidPath() ? get<SplineObstacleInterpolator>() : nullptr;
  if (!interp) return;
  SetupSplineInterpolator(*interp, mTransforms);
  interp->StartInterpolation(false, ObstacleWrapMode::ONCE, true);
  constexpr float step = 0.01f;
  Vec3 offset = isRelativeToRig() ? object().position() : Vec3::zero, last = mTransforms.front()->position();
  for (float t = 0; t < Duration(); t += step) {
    Vec3 next = offset + interp->GetHermiteAtTime(t);
    SceneView::Line(last, next, Colour::green);
    last = next;
  }
}

// ---- Flight along the path --------------------------------------------------------------------------
void CameraParameterRecorder::InitSpline() {
  auto rig = CameraFollow::Instance;
  if (!rig || !rig->cam) return;
  if (!hasValidPath()) return VelkarLog::Error("The path of a camera flight has missing nodes:", object().path());
  rig->EndFlight();
  mSplineInterp = object().getOrAdd<SplineObstacleInterpolator>();
  SetupSplineInterpolator(*mSplineInterp, mTransforms);
  mSplineInterp->StartInterpolation(true, ObstacleWrapMode::ONCE, true);
  curTime = totalTime = 0;
  splineState = Approach;
  preRot = rig->cam->object().rotation();
  startPosition_ = isRelativeToRig() ? Vec3::zero : rig->tr->position();
  Vec3 way = positionOf(*mTransforms.front()) - startPosition_;
  direction = way.normalized();
  if (startSpeed > 0) totalTime = way.length() / startSpeed;

  Ref<CameraParameterRecorder> self = this;
  // This object may disappear before the flight ends, for example together with its road piece.
  rig->cameraSplineEvt = [self] {
    if (self && self->splineState != Finished && !RunKeeper::hasEnded()) return self->UpdateSpline();
    CameraFollow::Instance->MoveRigToCamera();
    return true;
  };
}

bool CameraParameterRecorder::UpdateSpline() {
  auto rig = CameraFollow::Instance;
  float seconds = Master::IsGameRun() ? Time::delta : 0;  // the flight pauses with the run
  if (splineState == Approach) return approach(*rig, seconds);
  return splineState == Flight && fly(*rig, seconds);
}

void CameraParameterRecorder::setCameraPosition(CameraFollow& rig, Vec3 place) const {
  if (isRelativeToRig())
    rig.cam->object().setLocalPosition(place);
  else
    rig.tr->setPosition(place);
}

// Moves the camera towards the first node of the path.
bool CameraParameterRecorder::approach(CameraFollow& rig, float seconds) {
  const SceneObject& first = *mTransforms.front();
  curTime += seconds;
  bool hasArrived = curTime >= totalTime;
  setCameraPosition(rig, hasArrived ? positionOf(first) : startPosition_ + direction * (startSpeed * curTime));
  rig.tr->setRotation(hasArrived ? first.rotation() : lerp(preRot, first.rotation(), curTime / totalTime));
  if (!hasArrived) return false;
  curTime = 0;
  splineState = Flight;
  return false;
}

bool CameraParameterRecorder::fly(CameraFollow& rig, float seconds) {
  curTime = std::min(curTime + seconds, Duration());
  if (curTime >= Duration()) {
    splineState = Finished;
    rig.MoveRigToCamera();
    return true;
  }
  SceneObject& camera = rig.cam->object();
  Vec3 place = mSplineInterp->GetHermiteAtTime(curTime);
  Quat along = mSplineInterp->GetQuaternionAtTime(curTime);
  if (isRelativeToRig()) {
    camera.setLocalPosition(place);
    camera.setLocalRotation(along);
  } else {
    camera.setPosition(place);
    camera.setRotation(along);
  }
  return false;
}

}  // namespace game
