#include "game/spare/run/RailMove.h"

#include "game/run/movement/CharacterEvents.h"
#include "game/run/player/PlayerControl.h"

namespace game {

REGISTER(RailMove)

void RailMove::StartMovingOnRail(Ref<SRSplineRail> onto, float from) {
  if (!onto->spline) return;
  accumTime = 0;
  movingOnRail = true;
  rail = onto;
  railTrans = &rail->object();
  spline = rail->spline;
  splineLen = spline->TotalLength();
  disTotal = from;
}

void RailMove::Move() {
  if (!movingOnRail) return;
  auto player = PlayerControl::Instance();
  disTotal += Time::delta * player->currentSpeed;
  spline->GetPointAtDistance(disTotal, pos, rot);
  player->object().setRotation(rot);
  player->object().setPosition(railTrans->toWorld(pos));
  if (disTotal < spline->TotalLength()) return;
  movingOnRail = false;
  player->SetCharacterState(CharacterStateChangeEvent(CharacterStateType::Running, player));
}

}  // namespace game
