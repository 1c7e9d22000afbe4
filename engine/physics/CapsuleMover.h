#pragma once
#include "engine/physics/Collider.h"

namespace engine {

// A character controller: a capsule that is moved by code. It slides along obstacles, climbs low steps and detects the
// ground. It is also a collider, so triggers and rays detect it.
class CapsuleMover final : public Collider {
 public:
  COMPONENT(CapsuleMover, Collider, center, radius, height, slopeLimit, stepOffset, skinWidth, move)
  Vec3 center;
  float radius = 0.5f, height = 2;
  float slopeLimit = 45;    // steepest slope that the capsule can climb, in degrees
  float stepOffset = 0.3f;  // the capsule can climb steps of up to this height
  float skinWidth = 0.02f;  // distance that the capsule tries to keep from obstacles

  enum Side : int { None = 0, Sides = 1, Above = 2, Below = 4 };  // flags that can be combined
  // Moves the capsule by a vector in world coordinates. Returns the sides on which it was blocked, and `Below` if it is
  // on the ground. The capsule doesn't move while the component is disabled.
  int move(Vec3 by);
  bool isGrounded() const { return flags_ & Below; }
  Vec3 velocity() const { return velocity_; }  // velocity during the last move

 private:
  int flags_ = 0;
  Vec3 velocity_;
};

}  // namespace engine
