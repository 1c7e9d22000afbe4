// The part of ObstacleTrigger that handles slow motion and camera flights.
#include "engine/core/Log.h"
#include "engine/picture/Camera.h"
#include "game/camera/CameraFollow.h"
#include "game/obstacles/movement/MonsterMovePathConfig.h"
#include "game/obstacles/movement/ObstacleMoveComponent.h"
#include "game/obstacles/movement/PathMoveAttribute.h"
#include "game/obstacles/movement/SplineCameraAttribute.h"
#include "game/obstacles/scripts/ObstacleTrigger.h"
#include "game/road/interpolation/SplineObstacleInterpolator.h"
#include "game/run/level/RunKeeper.h"
#include "game/run/skills/SkillManager.h"

namespace game {

// ---- Slow motion ------------------------------------------------------------------------------------
Routine ObstacleTrigger::StartSlowMotion(float timeScale) {
  // Expects `timeScaleTimer` to hold the length in unscaled seconds. With a length of 3, a scale
  // of 0.1 and a start at 1, time slows down during the first half second, stays at 0.1 until the
  // timer runs out and then speeds up again for nearly half a second.
  constexpr float defaultTimeScale = 0.1f;  // used if the level script doesn't specify a scale
  constexpr float easeRate = 2;             // the speed changes over 1 / easeRate seconds
  if (timeScale <= 0) timeScale = defaultTimeScale;
  RunKeeper::hold(this, RunKeeper::PauseButton);
  float length = timeScaleTimer, from = Time::scale, scale = from;
  // The slow motion ends early if the hero dies or the level ends.
  auto shouldEndEarly = [] { return Master::GameState == GameState::Die || RunKeeper::hasEnded(); };
  for (; timeScaleTimer > 0 && !shouldEndEarly(); co_await nextFrame()) {
    // `continue` still waits for the next frame, so a pause neither uses up the timer nor changes
    // the scale.
    if (!Master::IsGameRun()) continue;
    // Unscaled time is needed here: scaled time would make the effect last longer the slower the
    // game runs.
    timeScaleTimer -= timePass = Time::unscaledDelta;
    scale = lerp(from, timeScale, clamp01(easeRate * (length - timeScaleTimer)));
    RunKeeper::slowTime(this, scale);
  }
  // From here on the timer counts up, to measure the return to normal speed. After an early end it
  // may still be above 0.
  timeScaleTimer = 0;
  // The return starts from the scale that was reached. A slow motion of 0.2 seconds from 1 towards
  // 0.1 only gets to about 0.64.
  from = scale;
  for (; 1 - scale > 0.05f && !shouldEndEarly(); co_await nextFrame()) {
    if (!Master::IsGameRun()) continue;
    timeScaleTimer += timePass = Time::unscaledDelta;
    scale = lerp(from, 1, clamp01(easeRate * timeScaleTimer));
    RunKeeper::slowTime(this, scale);
  }
  // The loop stops at 0.95 or above, or earlier if the hero dies, so the exact normal speed is set
  // here.
  RunKeeper::slowTime(this, 1);
  RunKeeper::release(this, RunKeeper::PauseButton);
}

// ---- Camera flights ---------------------------------------------------------------------------------
static bool isHeroUsingSkill() {
  auto skills = SkillManager::instance;
  return skills && (skills->isPlayerSkilling || skills->isWeaponSkilling);
}

// Moves the camera along a curve while the run continues.
static void flyCameraDuringRun(CameraFollow& rig, const MonsterMovePathConfig& path) {
  if (!path.splineCameraAttribute) return;
  // The callback below holds a share of the flight, which keeps it alive after this function
  // returns.
  auto flight = std::make_shared<SplineCameraAttribute>();
  flight->SetData(*path.splineCameraAttribute);
  rig.EndFlight();
  flight->Init(rig.tr);
  rig.cameraSplineEvt = [flight] {
    if (RunKeeper::hasEnded())
      flight->curTime = flight->Duration();  // ends the flight, because the camera is needed for the end of the level
    if (isHeroUsingSkill()) {  // the hero steps back for a skill, so a camera beside him would lose sight of him
      // Zero local values put the camera exactly on its parent, the place from which it normally
      // looks.
      SceneObject& camera = CameraFollow::Instance->cam->object();
      camera.setLocalPosition({});
      camera.setLocalRotation({});
      return true;
    }
    // A delta of 0 keeps the flight where it is during a pause.
    return flight->UpdateSpline(Master::IsGameRun() ? Time::delta : 0);
  };
}

// `pathId` counts from 1, so with three paths 1 to 3 are valid and 3 takes the element at index 2.
// Other ids and empty entries are ignored. The object of a path must have a
// `MonsterMovePathConfig`.
void ObstacleTrigger::startCameraFlight(int pathId) {
  auto rig = CameraFollow::Instance;
  if (!rig || pathId < 1 || size_t(pathId) > cameraShowPathes.size() || !cameraShowPathes[size_t(pathId) - 1]) return;
  auto start = cameraShowPathes[size_t(pathId) - 1];
  auto& path = *start->get<MonsterMovePathConfig>();
  if (path.type == ObstacleMoveType::主相机曲线移动) return flyCameraDuringRun(*rig, path);
  if (!path.pathAttribute())
    return Log::warning("the camera can't follow the path '" + start->path() + "', because it has no end");
  // The old routine must stop first, or it would go on moving the rig alongside the new one.
  stopRoutine("ShowCameraPath");
  releaseCamera();
  rig->EndFlight();
  // If the old cutscene's mode were still set, `begin` would remember it as the previous mode, and
  // the normal one would be lost.
  cutsceneMode_.end();
  startRoutine(ShowCameraPath(start));
}

// Flies the rig to the start of the path, lets a temporary `ObstacleMoveComponent` move it along
// the path and flies it home. `startCameraFlight` may stop this routine at any wait, so what must
// be undone is kept in members for `releaseCamera`.
Routine ObstacleTrigger::ShowCameraPath(Ref<SceneObject> path) {
  Ref<SceneObject> rig = CameraFollow::Instance->tr;
  Vec3 home = rig->position();
  Quat facing = rig->rotation();
  cutsceneMode_.begin(GameMode::PassCGing);
  CameraFollow::Instance->Enable = false;
  isControllingCamera_ = true;

  Routine there = flyCameraTo(path->position(), Quat::looking(path->position() - home));
  co_await std::move(there);
  // `flyCameraTo` stops up to 0.5 short of its goal, so this closes the gap before the path
  // begins.
  rig->setPosition(path->position());
  // Must be read before the movement is set up, which can add an interpolator. Only one that is
  // new is stored and destroyed later; one that the rig already had stays.
  bool hadInterpolator = bool(rig->get<SplineObstacleInterpolator>());
  cameraMovement_ = rig->add<ObstacleMoveComponent>();
  cameraMovement_->copyPath(*path->get<MonsterMovePathConfig>());
  cameraMovement_->needDestroyWhenMoveEnd = false;
  cameraMovement_->pathAttribute()->isLoop = false;  // otherwise, the camera would never return
  cameraMovement_->movableTrans = rig;
  cameraMovement_->Reset(false);
  if (!hadInterpolator) interpolator_ = rig->get<SplineObstacleInterpolator>();
  cameraMovement_->enabled = true;
  for (; cameraMovement_ && !cameraMovement_->isMoveEnd && !RunKeeper::hasEnded(); co_await nextFrame())
    if (Master::IsGameRun()) cameraMovement_->UpdateMove(1, false);

  // If the run has ended, this returns at once and the rig isn't flown home.
  Routine back = flyCameraTo(home, facing);
  co_await std::move(back);
  releaseCamera();
  co_await seconds(1);
  cutsceneMode_.end();
}

Routine ObstacleTrigger::flyCameraTo(Vec3 to, Quat facing) {
  constexpr float near = 0.5f, speed = 8, turnSpeed = 8;  // `turnSpeed` is in degrees per second
  Ref<SceneObject> rig = CameraFollow::Instance->tr;
  for (; distance(rig->position(), to) > near && !RunKeeper::hasEnded(); co_await nextFrame()) {
    if (!Master::IsGameRun()) continue;
    rig->setPosition(moveTowards(rig->position(), to, speed * Time::delta));
    rig->setRotation(rotateTowards(rig->rotation(), facing, turnSpeed * Time::delta));
  }
}

// Undoes what `ShowCameraPath` has set up on the rig. The flag makes a further call do nothing.
void ObstacleTrigger::releaseCamera() {
  if (!std::exchange(isControllingCamera_, false)) return;
  if (CameraFollow::Instance) CameraFollow::Instance->Enable = true;
  // Both must be gone before the next flight looks for an interpolator, or it would take a
  // leftover for the rig's own.
  if (cameraMovement_) destroyNow(cameraMovement_);
  if (interpolator_) destroyNow(interpolator_);
}

}  // namespace game
