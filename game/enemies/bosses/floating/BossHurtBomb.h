// The part of a ball that hurts the floating boss, once the hero has kicked it.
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

  void Kick();  // from now on it hurts whom it meets, but not the one who kicks it
  void Bomb();  // it has reached the boss: the ball is used up

  bool enable = false;  // kicked
  float demageNum = 20;
  Ref<SceneObject> parPrefab;  // its explosion; may be none

 private:
  void letFly() { enableBody(true); }
  void enableBody(bool isOn);
  std::string tagAtRest_;  // a kicked one's tag tells everyone that it hurts
};

}  // namespace game
