#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// Turns without end, or until it stands at an angle: a wheel.
class KVRotateGUI final : public Component {
 public:
  COMPONENT(KVRotateGUI, Component, Speed, Axis, angle, RotateFree, (RotateTo, overload<void(float)>),
            RotateToAtLeastRound)
  float Speed = 100;  // degrees a second
  Vec3 Axis{0, 0, 1};
  float angle = 0;

  void onCreate() override { origSpeed = Speed; }
  void onEnable() override;
  void onFrame() override;
  void RotateFree();
  void RotateTo(float angle);  // after as many degrees from now
  void RotateTo(float angle, float newSpeed);
  float RotateToAtLeastRound(float _angle, float newSpeed);  // gives how far it will turn

 private:
  void stopIfThere();
  float origSpeed = 0, toAngle = 0, rotatedAngle = 0, maxAngle = 360;
  bool freeRot = true, greater = false;
};

}  // namespace game
