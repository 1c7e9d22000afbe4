// A runner that keeps its distance to the hero: ahead of him, or behind if the distance is negative.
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

  void UpdateMove(float distance, float multi);  // one frame's move towards that distance
  static float AxesDistance(const SceneObject& hero, const SceneObject& runner);  // how far ahead of him it is

  Curve distanceCurve;        // by the run's seconds since it began
  float disTime = 0;          // these seconds
  float normalDistance = 20;  // what the curve says now
  float adjustSpeed = 1;      // by how much faster for each unit that is missing; 0: it is moved by others
  float speed = 0;
  Ref<SceneObject> playerTrans;

 protected:
  bool followCurve();  // false while it does not move by itself
};

}  // namespace game
