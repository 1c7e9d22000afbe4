/*
 * Carries an object along the road at the player's speed, passing from one piece's spline to the
 * next. `Init` must come first, since it finds the spline and the piece that `MoveForward` works
 * with. After that, each call of `Move` advances the object by one frame.
 */
#include "game/spare/run/ObjSplineRun.h"

#include "game/run/player/PlayerControl.h"
#include "game/spawn/ground/Ground.h"

namespace game {

REGISTER(ObjSplineRun)

void ObjSplineRun::Init() {
  curDistance = 0;
  objTransform = &object();
  // The piece is found through the object's parents, so this has to happen before the object is
  // detached below.
  curGround = object().getInParents<Ground>();
  spline = curGround->get<Spline>();
  spline->Init();
  trackInfo = spline->GetPointAtDistance(0);
  height = object().position().y - trackInfo.position.y;
  preSplinePosition = trackInfo.position;
  object().setParent(nullptr);
  MoveForward();
}

void ObjSplineRun::MoveForward() {
  auto player = PlayerControl::Instance();
  curDistance += Time::delta * player->currentSpeed;
  // A height above the spline shrinks at a constant rate down to 0; a negative height is kept.
  if (height > 0) height = std::max(height - player->gravity * Time::delta, 0.f);
  trackInfo = spline->GetPointAtDistance(curDistance);
  splinePosition = shiftPoint = trackInfo.position;
  moveDirect = splinePosition - preSplinePosition;
  preSplinePosition = splinePosition;
  object().setPosition(shiftPoint + object().up() * height);
  targetRot = spline->GetQuaternionAtDistance(curDistance);
  object().setRotation(lerp(object().rotation(), targetRot, rotSpeed * Time::delta));
  // If there is no next piece, or it has no spline, the object stays on this one and the check is
  // repeated on the next call.
  if (curDistance < spline->lengthTotal || !curGround->nextGround) return;
  auto next = curGround->nextGround->get<Spline>();
  if (!next) return;
  curGround = curGround->nextGround;
  spline = next;
  spline->Init();
  curDistance = 0;
}

Vec3 ObjSplineRun::GetMoveDirect() const { return spline->GetForward(curDistance, spline->lengthTotal); }

}  // namespace game
