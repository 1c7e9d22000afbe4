// Throws a reward in an arc to the position where the hero can collect it.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class MoveToTarget final : public Component {
 public:
  COMPONENT(MoveToTarget, Component, target, gravity, bounceSpeedY, speed, destroyTime, isMove, MoveTo)
  void onCreate() override { Self = &object(); }
  void onFrame() override;
  void MoveTo(Vec3 position);  // the reward can be collected once it has landed
  float GetBounceSpeedY(Vec3 start, Vec3 target, float speed, float gravity);

  Vec3 target;
  float gravity = 120, bounceSpeedY = 15, speed = 50;
  float destroyTime = 3;  // seconds from the throw until the reward is destroyed
  Ref<SceneObject> Self;
  Vec3 bounceDiretion;
  float moveTime = 0;  // duration of the flight in seconds
  bool isMove = false;
  float time = 0;

 private:
  void Bounce();
  void setCollectable(bool);
  Vec3 startPosition_;
};

}  // namespace game
