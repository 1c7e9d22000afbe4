// Fires shots at a target at regular intervals. Used in the scene content/Scenes/FiringRange.xml.
#pragma once
#include "game/combat/shots/Bullet.h"

namespace game {

class FiringRange final : public Component {
 public:
  COMPONENT(FiringRange, Component, shot, type, owner, target, every, speed, fired)
  Ref<SceneObject> shot, target;
  BulletType type{};
  BulletOwner owner{};
  float every = 2, speed = 25;
  int fired = 0;
  void onStart() override;
  void onFrame() override;

 private:
  void fire();
  float timeUntilShot_ = 0;
};

}  // namespace game
