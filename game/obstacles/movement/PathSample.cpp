/*
 * Plays a movement again and again and draws its path once. Each frame advances the movement;
 * after its end, the time is added up until it exceeds `pause`, and everything is put back to the
 * start. For a camera path, the camera rig also gets a callback that advances the curve.
 */
#include "game/obstacles/movement/PathSample.h"

#include "engine/picture/LineRenderer.h"
#include "engine/picture/Material.h"
#include "game/camera/CameraFollow.h"
#include "game/leveldata/editor/SceneView.h"
#include "game/obstacles/movement/ObstacleMoveComponent.h"
#include "game/obstacles/movement/SplineCameraAttribute.h"

namespace game {

REGISTER(PathSample)

void PathSample::onStart() {
  movement_ = get<ObstacleMoveComponent>();
  begin();
  drawPath();
  // Drawing a spline sets up its carrier's interpolator again, so the movement is reset once more.
  begin();
  if (movement_->type == ObstacleMoveType::主相机曲线移动) flyCamera();
}
void PathSample::begin() {
  timeSinceEnd_ = 0;
  if (auto moved = movement_->movableTrans) {
    moved->setLocalPosition({});
    moved->setLocalRotation({});
  }
  movement_->Reset(true);
}
void PathSample::onFrame() {
  movement_->UpdateMove(speedPercent, isMoveBack);
  if (!movement_->isMoveEnd || movement_->type == ObstacleMoveType::静态障碍) return;
  timeSinceEnd_ += Time::delta;
  if (timeSinceEnd_ > pause) begin();
}

void PathSample::drawPath() {
  size_t first = SceneView::lines.size();
  movement_->DrawPath();
  // Without new lines there is nothing to copy, and `lines[first]` would be out of range.
  if (first >= SceneView::lines.size()) return;
  auto path = SceneObject::create("Path of " + object().name)->add<LineRenderer>();
  path->material = line;
  path->startWidth = path->endWidth = 0.08f;
  path->startColour = path->endColour = SceneView::lines[first].colour;
  constexpr int parts = 8;  // the drawn line gets thinner towards corners, so keep its segments short
  // Each line adds nine points, from 0/8 to 8/8, so both of its ends are included.
  for (size_t i = first; i < SceneView::lines.size(); ++i)
    for (int k = 0; k <= parts; ++k)
      path->points.push_back(lerp(SceneView::lines[i].from, SceneView::lines[i].to, float(k) / parts));
}
void PathSample::flyCamera() {
  auto rig = CameraFollow::Instance;
  if (!rig) return;
  auto path = movement_->splineCameraAttribute;
  path->Init(rig->tr);
  // The default argument is evaluated at each call, so the curve advances by the current frame
  // time.
  rig->cameraSplineEvt = [path] { return path->UpdateSpline(); };
}

}  // namespace game
