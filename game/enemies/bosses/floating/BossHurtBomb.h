// Lets a kicked ball hurt the floating boss. This component is on a child object of the ball.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class BossHurtBomb final : public Component {
 public:
  COMPONENT(BossHurtBomb, Component, enable, demageNum, parPrefab, Kick, Bomb, letFly)
  void onCreate() override;
  void onEnable() override;
  void onTriggerEnter(Ref<Collider>) override;

  void Kick();  // arms the ball; the collider is enabled a moment later, so that the ball doesn't hit the hero
  void Bomb();  // called when the ball hits the boss; destroys the ball

  bool enable = false;  // true once the ball has been kicked
  float demageNum = 20;
  Ref<SceneObject> parPrefab;  // explosion effect; may be null

 private:
  void letFly() { setColliderEnabled(true); }
  void setColliderEnabled(bool isOn);
  std::string originalTag_;  // tag before the kick, which changes it to "Bomb"
};

}  // namespace game
