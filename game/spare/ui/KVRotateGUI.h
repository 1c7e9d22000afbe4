#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// A wheel that turns endlessly or until it reaches an angle.
class KVRotateGUI final : public Component {
 public:
  COMPONENT(KVRotateGUI, Component, Speed, Axis, angle, RotateFree, (RotateTo, overload<void(float)>),
            RotateToAtLeastRound)
  float Speed = 100;  // degrees per second
  Vec3 Axis{0, 0, 1};
  float angle = 0;

  void onCreate() override { origSpeed = Speed; }
  void onEnable() override;
  void onFrame() override;
  void RotateFree();
  // Turns the wheel by `angle` degrees and then jumps to the rotation `angle`, regardless of where the wheel started.
  // `Speed` must be positive, and `angle` must be from 1 to 360.
  void RotateTo(float angle);
  void RotateTo(float angle, float newSpeed);
  // Like `RotateTo`, but adds a full turn if `_angle` is below 180. Returns the total angle.
  float RotateToAtLeastRound(float _angle, float newSpeed);

 private:
  void stopAtTargetAngle();
  float origSpeed = 0, toAngle = 0, rotatedAngle = 0, maxAngle = 360;
  bool freeRot = true, greater = false;
};

}  // namespace game
