/*
 * Decides which swipes a rival makes. A check casts rays along the lanes, compares the hits with
 * the objects remembered in roadObsInfo, and reacts only to new ones. A dodge in the rival's own
 * lane comes before a prop in any lane, and the reaction depends on a random roll. handleControl
 * passes the swipe to NPCControl and pauses further checks. npcCtrl must be set before the first
 * check.
 */
#include "game/enemies/rivals/NPCRoadChecker.h"

#include "engine/core/Random.h"
#include "engine/physics/Physics.h"
#include "game/enemies/rivals/NPCControl.h"
#include "game/leveldata/editor/SceneView.h"
#include "game/obstacles/contact/ObstacleComponent.h"
#include "game/run/movement/Character.h"
#include "game/run/movement/CharacterState.h"

namespace game {

REGISTER(NPCRoadChecker)

void NPCRoadChecker::Init() {
  for (int i = 0; i < 3; ++i) roadObsInfo[size_t(i)] = {.trackId = i - 1};
}

bool NPCRoadChecker::isPassThisObs() const { return Random::range(0, 100) <= AIHideObsProbably; }
bool NPCRoadChecker::isFindThisProp() const { return Random::range(0, 100) <= AIFindPropProbably; }

void NPCRoadChecker::checkRoadObstacle() {
  if (isMoving) return;
  bool hasObstacle = false, hasProp = false;
  for (auto& lane : roadObsInfo) {
    Sighting seen = look(lane);
    if (seen == SameAsBefore) return;  // the rival has already reacted to this object, or decided not to
    hasObstacle |= seen == Obstacle;
    hasProp |= seen == Prop;
    // Obstacles in other lanes also end up here. Because they are forgotten, they can be noticed
    // afresh once the rival moves into their lane.
    if (seen == Nothing) lane = {.trackId = lane.trackId};
  }
  if (hasObstacle) {
    // Lanes -1 to 1 map to indexes 0 to 2. Only the rival's own lane can report an obstacle, so
    // its dir was filled in during this check.
    if (isPassThisObs()) handleControl(roadObsInfo[size_t(npcCtrl->character->trackId + 1)].dir);
  } else if (hasProp && isFindThisProp()) {
    moveTowardsProp();
  }
}

NPCRoadChecker::Sighting NPCRoadChecker::look(CheckObstacleInfo& lane) {
  auto thing = findObjectInLane(lane.trackId);
  if (!thing) return Nothing;
  if (thing == lane.roadObjInfo) return SameAsBefore;
  lane.roadObjInfo = thing;
  AIType type = thing->GetAIType();
  if (type == AIType::道具 && autoFindProp) return Prop;
  if (type != AIType::普通 || lane.trackId != npcCtrl->character->trackId) return Nothing;
  lane.dir = SwipeDir(thing->GetMoveDir());
  lane.isHaveObstacle = true;
  return Obstacle;
}
Ref<ObstacleComponent> NPCRoadChecker::findObjectInLane(int lane) const {
  SceneObject& runner = object();
  float side = npcCtrl->roadWidth * float(lane - npcCtrl->character->trackId);
  Vec3 from = runner.position() + runner.right() * side + runner.up() * 0.5f;
  // At speed 10, the default of 0.7 gives a ray of length 7. Without a character state the length
  // is 0.
  float reach = npcCtrl->characterState ? npcCtrl->GetCurrentSpeed() * AIWatchDistance : 0;
  if (showRayLine) SceneView::Line(from, from + runner.forward() * reach, Colour::yellow);
  auto hit = Physics::ray(from, runner.forward(), reach, 1u << Layer::Obstacle);
  return hit ? npcCtrl->GetObstacleComponentUpwards(&hit->object()) : nullptr;
}

void NPCRoadChecker::moveTowardsProp() {
  for (auto& lane : roadObsInfo) {
    if (!lane.roadObjInfo || lane.roadObjInfo->GetAIType() != AIType::道具) continue;
    targetPath = lane.trackId;
    return getNextPath();
  }
}
void NPCRoadChecker::getNextPath() {
  int lane = npcCtrl->character->trackId;
  if (lane == targetPath) return;
  nextPath = lane + (targetPath > lane ? 1 : -1);
  handleControl(nextPath > lane ? SwipeDir::Right : SwipeDir::Left);
}

void NPCRoadChecker::handleControl(SwipeDir dir) {
  // Ends an earlier wait, which would otherwise clear isMoving too soon after this move.
  stopRoutine("waitAfterMove");
  startRoutine(waitAfterMove());
  npcCtrl->HandleControl(dir);
}
Routine NPCRoadChecker::waitAfterMove() {
  isMoving = true;
  co_await seconds(0.1);
  isMoving = false;
}

}  // namespace game
