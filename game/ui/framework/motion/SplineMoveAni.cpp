/*
 * Gives each point a time on a spline and places MoveTrans where the spline is at the current
 * time. Play makes sure that the interpolator exists, and Reset reads the points, rebuilds the
 * spline and starts the movement. onFrame then advances the time until Duration is reached.
 */
#include "game/ui/framework/motion/SplineMoveAni.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "game/road/interpolation/SplineObstacleInterpolator.h"

namespace game {

REGISTER(SplineMoveAni)

void SplineMoveAni::Init() {
  if (!mSplineInterp) mSplineInterp = object().getOrAdd<SplineObstacleInterpolator>();
}
void SplineMoveAni::Play() {
  Init();
  Reset();
}
void SplineMoveAni::Reset() {
  // A single point without AutoClose would make buildSpline divide by zero.
  if (!MoveTrans || mTransforms.size() < 2) return;
  updateTime = 0;
  buildSpline();
  mSplineInterp->StartInterpolation(true, ObstacleWrapMode(WrapMode), false);
  moveFlag = true;
}
void SplineMoveAni::buildSpline() {
  mSplineInterp->Reset();
  // Five points and a Duration of 10 give steps of 10 / 4 = 2.5. With AutoClose there is one more
  // section, so the step is 2, the last point is at 8 and the curve closes at 10.
  float step = Duration / float(mTransforms.size() - (AutoClose ? 0 : 1)), time = 0;
  for (auto& point : mTransforms) {
    mSplineInterp->AddPoint(point->localPosition(), {}, time);
    time += step;
  }
  if (AutoClose) mSplineInterp->SetAutoCloseMode(time);
}

void SplineMoveAni::onFrame() {
  if (!moveFlag || !MoveTrans || !mSplineInterp) return;
  MoveTrans->setLocalPosition(getPointAtTime(updateTime));
  updateTime += Time::realDelta * speed;
  if (updateTime < Duration) return;
  if (isLoop) {
    // Keeps the excess, so 10.1 becomes 0.1 and the loop doesn't lose time.
    updateTime -= Duration;
  } else {
    // Cleared before the call, so that FinalEvent can start the movement again.
    moveFlag = false;
    FinalEvent.call();
  }
}
Vec3 SplineMoveAni::getPointAtTime(float time) const { return mSplineInterp->GetHermiteAtTime(time); }
Quat SplineMoveAni::GetQuaternionAtTime(float time) const { return mSplineInterp->GetQuaternionAtTime(time); }

// ---- The points ----------------------------------------------------------------------------------
void SplineMoveAni::RenameChildren() {
  for (size_t i = 0; i < mTransforms.size(); ++i)
    mTransforms[i]->name = (i < 9 ? "pivot0" : "pivot") + std::to_string(i + 1);
}
void SplineMoveAni::Sort() {
  auto number = [](auto& point) {
    constexpr std::string_view prefix = "ScenePoint__";
    return point->name.starts_with(prefix) ? std::atoi(point->name.c_str() + prefix.size()) : 0;
  };
  // Points without the prefix count as 0 and come before those with positive numbers, in their
  // existing order.
  std::ranges::stable_sort(mTransforms, {}, number);
  for (size_t i = 0; i < mTransforms.size(); ++i) Log::info("id:" + std::to_string(i));
}
void SplineMoveAni::Inverse() { std::ranges::reverse(mTransforms); }

}  // namespace game
