// A runner that keeps a set distance from the hero. If the distance is positive, the runner is ahead of him.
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

  // Moves the runner for one frame. Adjusts its speed so that its distance from the hero approaches `distance`.
  void UpdateMove(float distance, float multi);
  // Returns how far the runner is ahead of the hero.
  static float AxesDistance(const SceneObject& hero, const SceneObject& runner);

  Curve distanceCurve;        // distance to keep, as a function of `disTime`
  float disTime = 0;          // seconds since this runner was initialised, excluding pauses
  float normalDistance = 20;  // current value of the curve
  float adjustSpeed = 1;      // speed change per metre of distance error; 0 if other code moves the runner
  float speed = 0;
  Ref<SceneObject> playerTrans;

 protected:
  bool followCurve();  // updates `normalDistance`; returns false during pauses and if other code moves the runner
};

}  // namespace game
