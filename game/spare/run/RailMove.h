// Moves the hero along a rail.
#pragma once
#include "game/run/movement/CharacterState.h"
#include "game/spare/road/SRSplineRail.h"

namespace game {

class RailMove final : public CharacterState {
 public:
  COMPONENT(RailMove, CharacterState, movingOnRail, rail, disTotal)
  void Init() override { accumTime = 0; }
  void Move() override;
  void StartMovingOnRail(Ref<SRSplineRail> rail, float disTotal);

  bool movingOnRail = false;
  Ref<SRSplineRail> rail;
  std::shared_ptr<ISRSpline> spline;
  float splineLen = 0, disTotal = 0, accumTime = 0;
  Ref<SceneObject> railTrans;
  Vec3 pos;
  Quat rot;
};

}  // namespace game
