#include "game/camera/CameraFollow.h"

#include "engine/core/Text.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Outline.h"
#include "engine/picture/Surroundings.h"
#include "game/common/log/VelkarLog.h"
#include "game/road/interpolation/SplineObstacleInterpolator.h"
#include "game/run/movement/Character.h"
#include "game/run/movement/Master.h"
#include "game/run/player/PlayerControl.h"

namespace game {

REGISTER(CameraFollow)

// ---- Start ---------------------------------------------------------------------------------------
void CameraFollow::onCreate() {
  Instance = this;
  findParts();
  currentDistance = distance;
  currentHeight = height;
  initAniSpeed = aniSpeed;
  placeBehindTarget();
  captureInitParam();
  for (auto& camera : {cam, SceneUICam}) {
    if (!camera) continue;
    camera->fieldOfView = fieldOfView;
    camera->farClip = farClipPlane;
  }
  if (SceneUICam) SceneUICam->setEnabled(false);
  useHighlight = highlightEffect && highlightEffect->isEnabled();
}

void CameraFollow::findParts() {
  tr = &object();
  if (!cam)
    if (auto camera = world.findByTag("MainCamera")) cam = camera->get<Camera>();
  if (!cam) VelkarLog::Error("The camera rig can't find the main camera.");
  _animation = object().getOrAdd<ClipPlayer>();
  cameraEffect = get<CameraEffects>();
  if (cam) highlightEffect = cam->get<HighlightEffect>();
  if (!target) target = world.find("Player/cameraTarget");
}

void CameraFollow::placeBehindTarget() {
  if (!target) return;
  target->setLocalPosition(targetPos);
  target->setLocalEulerAngles(targetRot);
  Vec3 place = target->position() - Vec3::forward * currentDistance;
  place.y = target->position().y + currentHeight;
  tr->setPosition(place);
}

void CameraFollow::captureInitParam() {
  initParam.distance = distance;
  initParam.height = height;
  initParam.shiftAngle = shiftAngle;
  initParam.XShiftAngle = xShiftAngle;
  initParam.distanceDamping = distanceDamping;
  initParam.shiftDamping = shiftDamping;
  initParam.heightDamping = heightDamping;
  initParam.isFollowTarget = isFollowTarget;
  initParam.isAutoRotate = isAutoRotate;
  initParam.fieldOfView = fieldOfView;
  initParam.farClipPlane = farClipPlane;
  initParam.targetPos = target ? target->localPosition() : targetPos;
  initParam.targetRot = target ? target->localEulerAngles() : targetRot;
  initParam.targetPosDamping = targetPosDamping;
  initParam.targetRotDamping = targetRotDamping;
  initParam.fieldOfViewDamping = fieldOfViewDamping;
  initParam.farDamping = farDamping;
  targetparam.Clone(initParam);
}

// ---- Following the hero --------------------------------------------------------------------------
void CameraFollow::onLateFrame() {
  if (!target) return;
  float rise = target->position().y - std::exchange(targetHeight_, target->position().y);
  if (!player) player = PlayerControl::Instance();
  bool isInPit = player && player->character && player->character->isDieByTrigger;
  if (!Enable || needStopCameraChange || isInPit) return;
  // If the hero is killed during a jump, the camera falls with him.
  if (Master::GameState == GameState::Die) return tr->translate(Vec3::up * rise, true);
  float rate = Time::delta * aniSpeed;
  heightMulti = lerp(heightMulti, targetHeightMulti, 3 * rate);
  disMulti = lerp(disMulti, targetDisMulti, 3 * rate);
  if (!closeTarget) easeTarget(rate);
  easeValues(rate);
  easeLens(rate);
  updateGoalPosition();
  if (isFollowTarget) move(rate);
  if (isAutoRotate)
    turn(rate);
  else if (isFollowTarget)
    slideSideways();
  applyGameMode();
  roll(rate);
  applyPendingProjection();
  updateFlight();
}

void CameraFollow::easeTarget(float rate) {
  target->setLocalPosition(lerp(target->localPosition(), targetPos, targetPosDamping * rate));
  target->setLocalRotation(lerp(target->localRotation(), Quat::fromEuler(targetRot), targetRotDamping * rate));
}

void CameraFollow::easeValues(float rate) {
  currentYRotationAngle = lerpAngle(currentYRotationAngle, shiftAngle, shiftDamping * rate);
  currentXRotationAngle = lerpAngle(currentXRotationAngle, xShiftAngle, shiftDamping * rate);
  if (isResetPos) recalculateOffsets();
  // This doesn't use `rate`, because the sideways shift has to end even if `aniSpeed` is 0.
  currentShift = lerp(currentShift, 0, heightDamping * Time::delta);
  currentHeight = lerp(currentHeight, height * heightMulti, heightDamping * rate);
  currentDistance = lerp(currentDistance, distance * disMulti, distanceDamping * rate);
}

void CameraFollow::recalculateOffsets() {
  isResetPos = false;
  Vec3 away = target->position() - tr->position(), sight = directions();
  // If the camera looks across the road, its distance behind the target can't be calculated.
  constexpr float minimum = 0.5f;
  if (float ahead = dot(sight, target->forward()); ahead > minimum)
    currentDistance = dot(away, target->forward()) / ahead;
  Vec3 rest = sight * currentDistance - away;
  currentHeight = dot(rest, target->up());
  currentShift = dot(rest, target->right());
}

// Returns the vector that is multiplied by `currentDistance` to place the rig behind the target. It is the sum of two
// unit vectors, so if both angles are 0, the rig is twice `currentDistance` behind the target.
Vec3 CameraFollow::directions() const {
  Vec3 forward = target->forward();
  return Quat::around(target->up(), currentYRotationAngle) * forward +
         Quat::around(target->right(), currentXRotationAngle) * forward;
}

void CameraFollow::easeLens(float rate) {
  if (!cam) return;
  cam->fieldOfView = lerp(cam->fieldOfView, fieldOfView, fieldOfViewDamping * rate);
  cam->farClip = lerp(cam->farClip, farClipPlane, farDamping * rate);
}

void CameraFollow::updateGoalPosition() {
  pos = target->position();
  temptargetPos = pos - directions() * currentDistance + target->up() * currentHeight + target->right() * currentShift;
}

void CameraFollow::move(float rate) {
  Vec3 place = lerp(tr->position(), temptargetPos, followPercent);
  followPercent = std::min(followPercent + rate, 1.f);
  tr->setPosition(place + shakeOffset);
}

void CameraFollow::turn(float rate) {
  Vec3 point = !useForceLookAt ? pos : forceLookAtObj ? forceLookAtObj->position() : forceLookAtPos;
  Vec3 direction = (point - tr->position()).normalized();
  if (direction == Vec3::zero) return;
  Quat wanted = useForceLookAt ? forcedLookRotation(direction)
                               : Quat::looking(direction, isFollowTarget ? target->up() : Vec3::up);
  tr->setRotation(lerp(tr->rotation(), wanted, 10 * rate));
}

Quat CameraFollow::forcedLookRotation(Vec3 direction) const {
  Quat look = Quat::looking(direction, player ? player->object().up() : Vec3::up);
  Vec3 up = look * Vec3::up;
  return look * Quat::between(up, {0, up.y, up.z});
}

void CameraFollow::slideSideways() {
  Vec3 place = tr->toWorld(tr->position());
  place.x = tr->toWorld(pos).x;
  tr->setPosition(tr->toLocal(place));
}

void CameraFollow::applyGameMode() {
  if (Master::gameMode == GameMode::Fly) {
    uptime = std::min(uptime + Time::delta * 0.1f, 0.5f);
    disMulti = 0.7f + 0.4f * std::sin(pi * uptime);
    heightMulti = 0.7f;
  } else if (Master::gameMode == GameMode::Acc) {
    disMulti = heightMulti = 1;
  }
}

void CameraFollow::roll(float rate) {
  if (!animTrans || cameraSplineEvt) return;  // during a flight, only its path turns the camera
  Vec3 angles = animTrans->localEulerAngles();
  angles.z = useForceLookAt ? 0 : target->localEulerAngles().z;
  animTrans->setLocalRotation(lerp(animTrans->localRotation(), Quat::fromEuler(angles), 3 * rate));
}

void CameraFollow::applyPendingProjection() {
  if (!needChangeOrthographic || !CameraWillStopMove()) return;
  needChangeOrthographic = false;
  if (!cam) return;
  cam->isOrthographic = needUseOrthographic;
  cam->orthographicSize = OrthographicSize;
}

void CameraFollow::updateFlight() {
  if (!cameraSplineEvt) return;
  auto step = cameraSplineEvt;  // copied, in case the call replaces `cameraSplineEvt`
  if (step()) clearFlight();
}
void CameraFollow::clearFlight() {
  if (auto interpolator = get<SplineObstacleInterpolator>()) destroyNow(interpolator);
  cameraSplineEvt = nullptr;
}

void CameraFollow::EndFlight() {
  if (!cameraSplineEvt) return;
  clearFlight();
  MoveRigToCamera();
}
void CameraFollow::MoveRigToCamera() {
  if (!cam) return;
  SceneObject& camera = cam->object();
  Vec3 place = camera.position();
  Quat facing = camera.rotation();
  tr->setPosition(place);
  tr->setRotation(facing);
  camera.setLocalPosition({});
  camera.setLocalRotation({});
  isResetPos = true;
}

// ---- Parameter sets ------------------------------------------------------------------------------
void CameraFollow::replaceCameraParam(const CameraParam& param, bool isReplace, float /*keepTime*/) {
  VelkarLog::Log("replaceCameraParam");
  if (!isReplace) return;
  if (&param != &tempParam) tempParam.Clone(targetparam);
  if (!isFollowTarget && param.isFollowTarget) {
    isResetPos = true;
    followPercent = 0;
  }
  targetparam.Clone(param);
  RefreshAttris(targetparam);
}

void CameraFollow::ChanageCameraAttri(const ChangeCameraAttri& cameraAttri) {
  tempParam.Clone(targetparam);
  targetparam.Clone(cameraAttri);
  RefreshAttris(targetparam);
  preAniSpeed = aniSpeed;
  aniSpeed = cameraAttri.aniSpeed;
}

ChangeCameraAttri CameraFollow::currentParameterSet() const {
  ChangeCameraAttri present(targetparam);
  if (cam) present.size = cam->orthographicSize;
  present.aniSpeed = aniSpeed;
  return present;
}
void CameraFollow::restoreParameterSet(const ChangeCameraAttri& kept) {
  ChanageCameraAttri(kept);
  aniSpeed = kept.aniSpeed;
}

void CameraFollow::RefreshAttris(const CameraParam& param) {
  distance = param.distance;
  height = param.height;
  shiftAngle = param.shiftAngle;
  xShiftAngle = param.XShiftAngle;
  if (!isFollowTarget && param.isFollowTarget) followPercent = 0;
  isFollowTarget = param.isFollowTarget;
  isAutoRotate = param.isAutoRotate;
  fieldOfView = param.fieldOfView;
  if (isFocus) {
    focusPreSpeed = fieldOfViewDamping;
    focusPreView = param.fieldOfView;
  }
  farClipPlane = param.farClipPlane;
  targetPos = param.targetPos;
  targetRot = param.targetRot;
  targetPosDamping = param.targetPosDamping;
  targetRotDamping = param.targetRotDamping;
  fieldOfViewDamping = param.fieldOfViewDamping;
  farDamping = param.farDamping;
  distanceDamping = param.distanceDamping;
  shiftDamping = param.shiftDamping;
  heightDamping = param.heightDamping;
}

void CameraFollow::RestoreCameraAttri() {
  aniSpeed = initAniSpeed;
  replaceCameraParam(initParam, true, 0);
}

bool CameraFollow::hasSettledWithin(float tolerance) const {
  return target && (target->localPosition() - targetparam.targetPos).length() < tolerance &&
         std::abs(currentYRotationAngle - targetparam.shiftAngle) < tolerance &&
         std::abs(currentHeight - targetparam.height * heightMulti) < tolerance &&
         std::abs(currentDistance - targetparam.distance * disMulti) < tolerance;
}

// ---- Effects -------------------------------------------------------------------------------------
void CameraFollow::ShakeCamera() {
  if (cameraEffect) cameraEffect->LightCameraShake(0.8f);
}
void CameraFollow::ShakeCamera(float len, float intensity) {
  if (cameraEffect) cameraEffect->ShakeCamera(intensity, len, false);
}
void CameraFollow::MediumCameraShake() {
  if (cameraEffect) cameraEffect->MediumCameraShake(1);
}
void CameraFollow::StartHighJumpEffect() {
  if (cameraEffect) cameraEffect->StartHighJumpEffect(0);
}
void CameraFollow::StopHighJumpEffect() {
  if (cameraEffect) cameraEffect->StopHighJumpEffect();
}

// ---- Aiming --------------------------------------------------------------------------------------
void CameraFollow::StartCameraFocus() {
  if (dontUseCameraFocus || stopCameraFocus || isFocus) return;
  isFocus = true;
  focusPreView = fieldOfView;
  focusPreSpeed = fieldOfViewDamping;
  fieldOfView *= viewFocusPercent;
  fieldOfViewDamping = viewFocusSpeed;
}
void CameraFollow::StopCameraFocus() {
  if (!isFocus) return;
  isFocus = false;
  fieldOfView = focusPreView;
  fieldOfViewDamping = focusPreSpeed;
}

// ---- Looking at something other than the target --------------------------------------------------
void CameraFollow::StartForceLookAt(Ref<SceneObject> obj) {
  useForceLookAt = true;
  forceLookAtObj = obj;
}
void CameraFollow::StartForceLookAt(Vec3 point) {
  useForceLookAt = true;
  forceLookAtObj = nullptr;
  forceLookAtPos = point;
}

// ---- The end of a level, and animation clips -----------------------------------------------------
void CameraFollow::OnMissionComplete() {
  if (completeAnimID >= 0 && completeAnimID < int(changeCameraAttris.size()))
    ChanageCameraAttri(changeCameraAttris[size_t(completeAnimID)]);
}

void CameraFollow::PlayAnim(int id) {
  if (id < 0 || id >= int(levelCompleteAnims.size())) return;
  auto clip = levelCompleteAnims[size_t(id)];
  _animation->play(clip->name);
  needStopCameraChange = true;
  callLater("StopCameraAni", clip->length);
}

float CameraFollow::PlayCallMechCameraMove() {
  auto state = _animation->state("kaichang");
  if (!state) VelkarLog::Error("The camera rig has no clip", "kaichang");
  return state ? state->length() : 0;
}

// ---- Fog and sky ---------------------------------------------------------------------------------
namespace {
constexpr float farFogDistance = 120;    // distance at which the fog starts when it appears
constexpr float nearFogDistance = 50;    // distance at which the fog starts once it has faded in
constexpr float skyHidingDistance = 80;  // `skyBox` is hidden while the fog is closer than this
constexpr float fogSpeed = 20;           // change in the fog's distance per second

constexpr Colour haze{0.62f, 0.76f, 0.9f, 1};  // colour of the fog by day
}  // namespace

void CameraFollow::SetCameraState(int sceneID, float delay) {
  VelkarLog::Log("SetCameraState:" + toString(delay));
  if (sceneID == 1) ShowSkyBox();
  if (sceneID == 2) ShowFog(delay);
}
void CameraFollow::ShowFog(float delay) {
  stopFogFades();
  startRoutine(fadeInFog(delay));
}
void CameraFollow::ShowSkyBox() {
  stopFogFades();
  startRoutine(fadeOutFog());
}
void CameraFollow::stopFogFades() {
  stopRoutine("fadeInFog");
  stopRoutine("fadeOutFog");
}

Routine CameraFollow::fadeInFog(float delay) {
  co_await seconds(delay);
  if (cam) cam->background = fogColor;
  // Existing fog continues from its current distance instead of moving away first.
  Fog::start = Fog::isOn ? std::min(Fog::start, farFogDistance) : farFogDistance;
  Fog::isOn = true;
  Fog::colour = fogColor;
  while (Fog::start > nearFogDistance) {
    Fog::start -= fogSpeed * Time::delta;
    if (Fog::start < skyHidingDistance && skyBox) skyBox->setActive(false);
    co_await nextFrame();
  }
}

Routine CameraFollow::fadeOutFog() {
  while (Fog::start < farFogDistance) {
    Fog::start += fogSpeed * Time::delta;
    if (Fog::start > skyHidingDistance && skyBox) skyBox->setActive(true);
    // When day breaks, the rest of the dark fog turns into light haze within a second.
    Fog::colour = lerp(fogColor, haze, (Fog::start - skyHidingDistance) / fogSpeed);
    co_await nextFrame();
  }
  Fog::isOn = false;
}

// ---- Switches ------------------------------------------------------------------------------------
void CameraFollow::NeedChangeOrthographic(bool useOrthographic, float size) {
  needChangeOrthographic = true;
  needUseOrthographic = useOrthographic;
  OrthographicSize = size;
}

void CameraFollow::SetSpecialShow(Vec3 cameraPos, bool back, float posSpeed, float /*rotSpeed*/) {
  VelkarLog::Log("SetSpecialShow");
  SpecialCamChangePosSpeed = posSpeed;
  specialCamPos = cameraPos;
  isSpecialCam = true;
  isBack = back;
}

void CameraFollow::SetSlopeCamera() {
  if (!player) player = PlayerControl::Instance();
  slope_target_height = 0;
  if (player) slope_start_height = player->object().position().y - 0.08f;
}

}  // namespace game
