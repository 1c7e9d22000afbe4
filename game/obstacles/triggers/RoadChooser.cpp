/*
 * Runs a fork in the road from the offer to the hero's arrival. `StartUpdate` opens the choice and
 * sets a temporary game mode, and `onLateFrame` reads the keys until `stay` or `choose` closes it.
 * `choose` has the new road built and starts `MovePlayer`, which walks the hero over the end of
 * the current road to the start of the chosen one and then ends the mode. The three points that
 * guide him are child objects, loaded and stored through `ObstacleTriggerInfo`.
 */
#include "game/obstacles/triggers/RoadChooser.h"

#include "engine/input/Input.h"
#include "game/camera/CameraFadeControl.h"
#include "game/leveldata/editor/SceneView.h"
#include "game/obstacles/scripts/ObstacleTriggerInfo.h"
#include "game/run/movement/CharacterState.h"
#include "game/run/player/PlayerControl.h"
#include "game/spawn/ground/Ground.h"
#include "game/spawn/ground/GroundManager.h"

namespace game {

REGISTER(RoadChooser)

void RoadChooser::DeSerialize(const ObstacleTriggerInfo& info) {
  // Replaces a point that exists already, so loading twice leaves no duplicates. The new point is
  // a child of this object, which the local position and angles refer to.
  auto build = [this](Ref<SceneObject>& point, const std::string& name, Vec3 position, Vec3 angles) {
    if (point) destroyNow(point);
    point = SceneObject::create(name, &object());
    point->setLocalPosition(position);
    point->setLocalEulerAngles(angles);
  };
  // The end point needs no angles, because only its position is used and stored.
  build(curRoadEndTrans, info.RC_EndName, info.RC_EndLocalPos, {});
  build(LeftRoadStartTrans, info.RC_LeftName, info.RC_LeftLocalPos, info.RC_LeftLocalRot);
  build(RightRoadStartTrans, info.RC_RightName, info.RC_RightLocalPos, info.RC_RightLocalRot);
  useRightRoad = info.useRightRoad;
  useCurRoad = info.useCurRoad;
  useLeftRoad = info.useLeftRoad;
}
// All three points must exist, as they are after `DeSerialize`.
void RoadChooser::Serialize(ObstacleTriggerInfo& info) const {
  info.RC_EndLocalPos = curRoadEndTrans->localPosition();
  info.RC_LeftLocalPos = LeftRoadStartTrans->localPosition();
  info.RC_RightLocalPos = RightRoadStartTrans->localPosition();
  info.RC_LeftLocalRot = LeftRoadStartTrans->localEulerAngles();
  info.RC_RightLocalRot = RightRoadStartTrans->localEulerAngles();
  info.RC_EndName = curRoadEndTrans->name;
  info.RC_LeftName = LeftRoadStartTrans->name;
  info.RC_RightName = RightRoadStartTrans->name;
  info.useCurRoad = useCurRoad;
  info.useLeftRoad = useLeftRoad;
  info.useRightRoad = useRightRoad;
}

// ---- The choice -------------------------------------------------------------------------------------
void RoadChooser::StartUpdate() {
  enable = true;
  latest = this;
  mode_.begin(GameMode::PassCGing);
}

void RoadChooser::onLateFrame() {
  if (!canChoose()) return;
  // At most one choice is made per frame. If several keys are pressed at once, up comes before
  // left and left before right.
  if (useCurRoad && Input::wasPressed(Key::Up)) return stay();
  if (useLeftRoad && Input::wasPressed(Key::Left)) return choose(true);
  if (useRightRoad && Input::wasPressed(Key::Right)) return choose(false);
}
bool RoadChooser::canChoose() const { return enable && Master::IsGameRun(); }

void RoadChooser::stay() {
  // Once a road is chosen, `enable` is false, so a late call can't end the mode while the hero is
  // still walking.
  if (std::exchange(enable, false)) mode_.end();
}
void RoadChooser::choose(bool isLeft) {
  // Only the first choice counts; a second one would build another road and start a second walk.
  if (!std::exchange(enable, false)) return;
  roadid = isLeft ? 0 : 1;
  auto start = isLeft ? LeftRoadStartTrans : RightRoadStartTrans;
  auto road = GroundManager::Instance();
  CameraFadeControl::Show(Colour::white, 0.5f, 0, true);  // hides that the road ahead is replaced
  // The second argument is the offset from the end of the current road to the start of the new
  // one: (-5, 0, 5) if the new road starts 5 to the left and 5 further on.
  road->CreateTheChooseRoad(start, start->position() - curRoadEndTrans->position(), roadid);
  chosenRoad_ = road->newMap->get<Ground>();  // keep this piece; `newMap` changes when the road is extended
  startRoutine(MovePlayer(isLeft));
}

Routine RoadChooser::MovePlayer(bool isLeft) {
  constexpr float near = 0.2f, speed = 5, turnRate = 5;
  Ref<SceneObject> hero = PlayerControl::Instance()->trans;
  // These lambdas refer to `hero`, which lives in the routine's frame and therefore outlasts the
  // waits.
  auto isFarFrom = [&](const SceneObject& point) { return distance(hero->position(), point.position()) > near; };
  auto lookAt = [&](const SceneObject& point) { hero->setForward(point.position() - hero->position()); };
  auto step = [&](const SceneObject& point) {
    hero->setPosition(moveTowards(hero->position(), point.position(), speed * Time::delta));
  };

  PlayerControl::Instance()->isMovedByScript.hold(this);
  PlayerControl::Instance()->characterState->SetSpeedImmediate(speed);  // the walking animation depends on it
  lookAt(*curRoadEndTrans);
  for (; isFarFrom(*curRoadEndTrans); co_await nextFrame())
    if (Master::IsGameRun()) step(*curRoadEndTrans);
  // The walk stops within 0.2 of the point; this covers the rest.
  hero->setPosition(curRoadEndTrans->position());

  Ref<SceneObject> target = isLeft ? LeftRoadStartTrans : RightRoadStartTrans;
  lookAt(*target);
  for (; isFarFrom(*target); co_await nextFrame()) {
    if (!Master::IsGameRun()) continue;
    // Turns by a share of what remains: at 0.02 seconds per frame, a tenth each time. The turn
    // slows down towards its end and is completed after the loop.
    hero->setRotation(lerp(hero->rotation(), target->rotation(), turnRate * Time::delta));
    step(*target);
  }
  hero->setPosition(target->position());
  hero->setRotation(target->rotation());
  PlayerControl::Instance()->isMovedByScript.release(this);
  GroundManager::Instance()->EnterNewGround(chosenRoad_, true);
  // The mode lasts until the hero is on the new road, not just until the key is pressed.
  mode_.end();
}

void RoadChooser::OnDrawGizmos() const {
  for (auto& start : {LeftRoadStartTrans, RightRoadStartTrans}) {
    if (!start) continue;
    // Draws a bar 6 wide across the start of the road and three lines of length 5 in its
    // direction.
    Vec3 middle = start->position(), side = start->right() * 3, on = start->forward() * 5;
    SceneView::Line(middle - side, middle + side, Colour::green);
    for (Vec3 from : {middle - side, middle, middle + side}) SceneView::Line(from, from + on, Colour::green);
  }
}

}  // namespace game
