#pragma once
#include "engine/physics/Collider.h"

namespace engine {

// A capsule that moves by being told to: it slides along what it meets, climbs low steps and reports the ground. It is
// a collider too, so that others' triggers and rays meet it.
class CapsuleMover final : public Collider {
 public:
  COMPONENT(CapsuleMover, Collider, center, radius, height, slopeLimit, stepOffset, skinWidth, move)
  Vec3 center;
  float radius = 0.5f, height = 2, slopeLimit = 45, stepOffset = 0.3f, skinWidth = 0.02f;

  enum Side : int { None = 0, Sides = 1, Above = 2, Below = 4 };  // bits
  // In the world; gives the sides it was held on. A disabled one stays where it is.
  int move(Vec3 by);
  bool isGrounded() const { return flags_ & Below; }
  Vec3 velocity() const { return velocity_; }  // of the last move

 private:
  int flags_ = 0;
  Vec3 velocity_;
};

}  // namespace engine
