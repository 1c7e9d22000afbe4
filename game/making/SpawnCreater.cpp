#include "game/making/SpawnCreater.h"

#include "engine/core/Program.h"
#include "game/combat/pickups/PickupSpawnGroup.h"
#include "game/common/log/VelkarLog.h"
#include "game/leveldata/editor/SceneView.h"
#include "game/run/level/QualityManager.h"
#include "game/spawn/pool/SpawnManager.h"

namespace game {

REGISTER(SpawnSplineController)
REGISTER(SpawnCreater)

// ---- The curve --------------------------------------------------------------------------------------
void SpawnSplineController::Setup(bool isRot, Ref<SpawnSplineInterpolator> interpolator) {
  mSplineInterp = interpolator;
  SetupSplineInterpolator(*interpolator, mTransforms);
  interpolator->StartInterpolation(isRot, WrapMode, false);
  drawGizmos = true;
}

void SpawnSplineController::SetupSplineInterpolator(SpawnSplineInterpolator& curve, const Points& points) const {
  curve.Reset();
  size_t count = points.size();
  float step = Duration / float(AutoClose ? count : std::max<size_t>(count, 2) - 1);
  for (size_t k = 0; k < count; ++k) {
    auto& point = *points[k];
    Quat turn = point.rotation();
    if (OrientationMode == SpawnOrientationMode::TANGENT && (k + 1 < count || AutoClose))
      turn = Quat::looking(points[(k + 1) % count]->position() - point.position(), point.up());
    curve.AddPoint(point.position(), turn, step * float(k));
  }
  if (AutoClose) curve.SetAutoCloseMode(step * float(count));
}

// ---- Points -----------------------------------------------------------------------------------------
void SpawnCreater::onCreate() {
  splineInterpolator = object().getOrAdd<SpawnSplineInterpolator>();
  isHideSpline = isCreatedGold = false;
  normalGoldCount = goldNum;
}

void SpawnCreater::SetupSplineController(const SpawnSplineController::Points& points) {
  splineController.SetupSplineController(points);
  splinePoints = points;
}

void SpawnCreater::CreateSpawnCreater() {
  auto group = get<PickupSpawnGroup>();
  if (!group) return;
  splinePointsPos = group->splinePointsPos;
  goldNum = int(group->position.size());
}

void SpawnCreater::ShowSpineController() {
  if (splinePointsPos.empty()) return;
  SpawnSplineController::Points points;
  for (auto& place : splinePointsPos) {
    points.push_back(SceneObject::create("point_" + std::to_string(points.size()), &object()));
    points.back()->setLocalPosition(place);
  }
  SetupSplineController(points);
  isHideSpline = false;
  splineController.drawGizmos = true;
}

void SpawnCreater::HideSplineController() {
  if (!splinePoints.empty()) {
    splinePointsPos.clear();
    for (auto& point : splinePoints) splinePointsPos.push_back(point->localPosition());
    if (auto group = get<PickupSpawnGroup>()) group->splinePointsPos = splinePointsPos;
    ClearSplineController();
  }
  isHideSpline = true;
  splineController.drawGizmos = false;
}

void SpawnCreater::ClearSplineController() {
  splineController.Clear();
  for (auto& point : std::exchange(splinePoints, {}))
    if (point) destroyNow(point);
}

bool SpawnCreater::setUpCurve() {
  if (splinePoints.size() < 2) return false;
  splineController.SetupSplineController(splinePoints);
  splineController.Setup(true, splineInterpolator);
  return true;
}

// ---- Coins ------------------------------------------------------------------------------------------
float SpawnCreater::timeAtCoin(int i) const { return float(i) / float(goldNum - 1) * splineController.Duration; }

bool SpawnCreater::CreateSpawn() {
  auto group = get<PickupSpawnGroup>();
  auto pools = SpawnManager::Instance();
  if (QualityManager::isLow) goldNum = normalGoldCount / 2;
  if (!group || !pools || goldNum <= 0) return false;
  int id = group->spawnID;
  auto goldPrefab = id >= 1 && id <= int(pools->pickups.size()) ? pools->pickups[size_t(id) - 1] : nullptr;
  if (!goldPrefab) return false;
  VelkarLog::Log("goldNum:" + std::to_string(goldNum));
  bool isCurve = goldNum > 1 && splinePoints.size() >= 3 && setUpCurve();
  golds.clear();
  for (int i = 0; i < goldNum; ++i) {
    float time = isCurve ? timeAtCoin(i) : 0;
    golds.push_back(isCurve ? world.copy(goldPrefab, splineController.getPointAtTime(time),
                                         splineController.GetQuaternionAtTime(time))
                            : world.copy(goldPrefab, object().position(), object().rotation()));
    golds.back()->setParent(&object());
  }
  return isCreatedGold = true;
}

std::vector<Ref<SceneObject>> SpawnCreater::GetGolds() const {
  std::vector<Ref<SceneObject>> found;
  for (int i = 1; i <= object().childCount(); ++i) found.push_back(object().find("Gold" + std::to_string(i)));
  return found;
}

void SpawnCreater::ClearSpawns() {
  golds.clear();
  for (auto& child : object().children()) destroyNow(child);
  isCreatedGold = false;
}

void SpawnCreater::Clear() {
  ClearSplineController();
  splinePointsPos.clear();
  ClearSpawns();
}

void SpawnCreater::onFrame() {
  if (Program::isPlaying || isHideSpline || !setUpCurve() || !splineController.drawGizmos) return;
  Vec3 from = splinePoints.front()->position();
  for (float time = 0.01f; time < splineController.Duration + 0.01f; time += 0.01f) {
    Vec3 to = splineController.getPointAtTime(time);
    SceneView::Line(from, to, Colour::yellow);
    from = to;
  }
  for (int i = 0; i < goldNum; ++i) {
    Vec3 place = goldNum > 1 ? splineController.getPointAtTime(timeAtCoin(i)) : object().position();
    SceneView::Sphere(Matrix::of(place, {}, Vec3::one), 0.3f, Colour::yellow);
  }
}

}  // namespace game
