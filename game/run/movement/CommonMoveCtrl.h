// A runner that keeps a certain distance to the hero. It is ahead of him if the distance is positive.
#pragma once
#include "engine/core/Curve.h"
#include "game/run/movement/CharacterControl.h"

namespace game {

class CommonMoveCtrl : public CharacterControl {
 public:
  COMPONENT(CommonMoveCtrl, CharacterControl, distanceCurve, disTime, normalDistance, adjustSpeed, speed)
  void onEnable() override { Init(); }
  void onFrame() override { OnUpdate(); }
  void Init() override;
  void UpdateLate() override;
  virtual void OnUpdate();

  // Moves the runner for one frame, adjusting its speed to approach this distance.
  void UpdateMove(float distance, float multi);
  // How far the runner is ahead of the hero.
  static float AxesDistance(const SceneObject& hero, const SceneObject& runner);

  Curve distanceCurve;        // distance by `disTime`
  float disTime = 0;          // seconds of the run since this runner was initialised
  float normalDistance = 20;  // current value of the curve
  float adjustSpeed = 1;      // speed added per unit of missing distance; 0 if the runner is moved by other code
  float speed = 0;
  Ref<SceneObject> playerTrans;

 protected:
  bool followCurve();  // updates `normalDistance`; returns false if the runner doesn't move by itself
};

}  // namespace game
