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

  Curve distanceCurve;        // distance to keep, as a function of `disTime`; not used by BossBrumaxMoveCtrl
  float disTime = 0;          // how long this runner has followed the curve, in seconds
  float normalDistance = 20;  // current value of the curve
  float adjustSpeed = 1;      // speed correction per metre of distance error
  float speed = 0;
  Ref<SceneObject> playerTrans;

 protected:
  // Updates `normalDistance`; returns false if the run isn't in progress or `adjustSpeed` is 0.
  bool updateNormalDistance();
};

}  // namespace game
