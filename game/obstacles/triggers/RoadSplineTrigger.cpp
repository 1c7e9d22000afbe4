/*
 * Carries the hero along a curve through the nodes in `mTransforms`. `begin` builds the curve,
 * `onTriggerEnter` builds it again and starts the ride, and `onFrame` then places the hero on it
 * each frame until `updateTime` reaches `Duration` or he dies. During the ride `isCarrying` here
 * and `isRoadSpline` on the hero are both true, and `release` clears them together. `Deserialize`
 * and `Serialize` exchange the trigger's settings with a `RoadSplineData`.
 */
#include "game/obstacles/triggers/RoadSplineTrigger.h"

#include "engine/physics/Collider.h"
#include "game/leveldata/editor/SceneView.h"
#include "game/leveldata/records/BuildGroupData.h"
#include "game/obstacles/triggers/RoadTriggers.h"
#include "game/road/interpolation/SplineObstacleInterpolator.h"
#include "game/run/movement/Character.h"
#include "game/run/movement/Master.h"
#include "game/run/player/PlayerControl.h"
#include "game/spawn/ground/GroundManager.h"

namespace game {

REGISTER(RoadSplineTrigger)

// ---- Records ----------------------------------------------------------------------------------------
void RoadSplineTrigger::Deserialize(const RoadSplineData& data, Ref<SceneObject> parent) {
  // The parent comes first, because the local values below are relative to it.
  object().setParent(parent, true);
  object().setLocalPosition(data.localPosition);
  object().setLocalRotation(data.localRotation);
  object().setLocalScale(data.localScale);
  mSplineInterp = object().getOrAdd<SplineObstacleInterpolator>();
  mTransforms = buildNodes(object(), data.splineNodesPos, data.splineNodesRot);
  // An existing box keeps its own size and layer, and the collider values in the data are then
  // ignored.
  if (!get<BoxCollider>()) {
    auto box = object().add<BoxCollider>();
    box->isTrigger = true;
    box->center = data.colliderCenter;
    box->size = data.colliderSize;
    box->onFieldsChanged();
    object().layer = Layer::Obstacle;
  }
  speed = data.speed;
  trackId = data.trackId;
}
std::shared_ptr<RoadSplineData> RoadSplineTrigger::Serialize() const {
  auto data = std::make_shared<RoadSplineData>();
  data->localPosition = object().localPosition();
  data->localRotation = object().localRotation();
  data->localScale = object().localScale();
  data->speed = speed;
  data->trackId = trackId;
  storeNodes(mTransforms, data->splineNodesPos, data->splineNodesRot);
  if (auto box = get<BoxCollider>()) {
    data->colliderCenter = box->center;
    data->colliderSize = box->size;
  }
  return data;
}

// ---- The curve --------------------------------------------------------------------------------------
void RoadSplineTrigger::SetupSplineInterpolator(SplineObstacleInterpolator& interp, const PathNodes& nodes) const {
  interp.Reset();
  // Declared outside the loop so that the last node, which has no successor to look at, keeps the
  // direction of the one before it.
  Quat facing;
  for (size_t i = 0; i < nodes.size(); ++i) {
    Vec3 place = nodes[i]->position();
    if (i + 1 < nodes.size()) facing = Quat::looking(nodes[i + 1]->position() - place, nodes[i]->up());
    interp.AddPoint(place, facing, Duration / float(nodes.size() - 1) * float(i));
  }
}
void RoadSplineTrigger::begin() {
  if (!mSplineInterp) mSplineInterp = get<SplineObstacleInterpolator>();
  if (!mSplineInterp || mTransforms.size() < 2) return;
  SetupSplineInterpolator(*mSplineInterp, mTransforms);
  mSplineInterp->StartInterpolation(true, ObstacleWrapMode::ONCE, true);
}
// Requires `mSplineInterp` and a curve that has been set up.
Vec3 RoadSplineTrigger::getPointAtTime(float time) const { return mSplineInterp->GetHermiteAtTime(time); }

// ---- The ride ---------------------------------------------------------------------------------------
void RoadSplineTrigger::onEnable() {
  begin();
  updateTime = 0;
  isCarrying = false;
}
void RoadSplineTrigger::onDisable() {
  auto hero = PlayerControl::instance;
  // `onFrame` can't finish the ride while the component is disabled, so the hero must be let go
  // here.
  if (isCarrying && hero) release(*hero);
}

void RoadSplineTrigger::onTriggerEnter(Ref<Collider> other) {
  auto hero = PlayerControl::Instance();
  bool isRunBack = GroundManager::isRoadReversed();  // the curve would take the hero back to where he came from
  if (!hero || !isHero(*other) || isCarrying || isRunBack) return;
  // A flying hero flies straight on instead of falling onto the curve.
  if (hero->character->isFly) return;
  begin();  // the road piece may have been moved since `onEnable`
  if (!mSplineInterp || !mSplineInterp->IsReady()) return;
  updateTime = 0;  // the hero may have died on this curve and been revived
  isCarrying = hero->isRoadSpline = true;
  // A hero who enters in mid-jump continues that jump instead of starting a new one.
  jumpTime_ = hero->character->jumpTime;
  // Measured along the hero's right. If he enters 2 to the right of the first point, this is 2.
  sideOffset_ = dot(hero->object().position() - getPointAtTime(0), hero->object().right());
}

void RoadSplineTrigger::onFrame() {
  if (!isCarrying) return;
  auto hero = PlayerControl::Instance();
  if (!hero || hero->character->isDieByTrigger) {  // if he is revived, he continues elsewhere
    isCarrying = false;
    if (hero) release(*hero);
    return;
  }
  // The ride stops during a pause but goes on after the level is complete.
  if (!Master::IsGameRun() && Master::GameState != GameState::LevelComplete) return;
  // With an offset of 2 and a `Duration` of 10, the hero is still 1 to the side at time 5 and
  // exactly on the curve at time 10.
  float side = sideOffset_ * (1 - updateTime / Duration);  // gradually moves the hero from his lane onto the curve
  // The position is computed anew from the curve each frame, so the jump height added next doesn't
  // accumulate.
  hero->object().setPosition(getPointAtTime(updateTime) + hero->object().right() * side);
  hero->object().translate(hero->object().up() * updateJumpHeight(*hero));
  updateTime += Time::delta * speed;
  if (updateTime < Duration) return;
  // The lane changes only when the hero has reached the end, not when the ride is broken off.
  hero->character->trackId = trackId;
  release(*hero);
}
void RoadSplineTrigger::release(PlayerControl& hero) { isCarrying = hero.isRoadSpline = false; }

// Returns the height of the hero's jump. The trigger keeps its own jump time, because the hero's movement also changes
// `jumpTime`.
float RoadSplineTrigger::updateJumpHeight(PlayerControl& hero) {
  // Resetting the time lets the next jump on the curve start from the ground.
  if (!hero.character->isJump) return jumpTime_ = 0;
  jumpTime_ += Time::delta;
  hero.character->jumpTime = jumpTime_;
  // Height of a throw after `jumpTime_` seconds. With a vertical speed of 10 and a gravity of 20
  // it is 2.5 after half a second and 0 after one second, when he lands.
  float height = hero.verticalSpeed * jumpTime_ - 0.5f * hero.gravity * jumpTime_ * jumpTime_;
  if (height > 0) return height;
  hero.character->isJump = false;
  hero.OnGround();
  return 0;
}

void RoadSplineTrigger::OnDrawGizmos() {
  if (mTransforms.size() < 2 || !mSplineInterp) return;
  // Built again for each drawing, so the line follows nodes that have been moved.
  SetupSplineInterpolator(*mSplineInterp, mTransforms);
  mSplineInterp->StartInterpolation(false, ObstacleWrapMode::ONCE, true);
  constexpr float step = 0.01f;
  for (float t = 0; t < Duration; t += step)
    SceneView::Line(getPointAtTime(t), getPointAtTime(t + step), Colour::green);
}

}  // namespace game
