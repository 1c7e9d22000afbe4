// Small pieces of the openings.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Animator;
}

namespace game {

class StartFalloff final : public Component {  // a fall in slow motion, then a rush; any body starts it
 public:
  COMPONENT(StartFalloff, Component, isFalloff, speed, upTime)
  void onTriggerEnter(Ref<Collider>) override;
  void onDisable() override { isFalling_ = false; }
  bool isFalloff = true;  // false: all back to normal
  float speed = 1.2f;
  float upTime = 0;

 private:
  Routine fall();
  void stop();
  bool isFalling_ = false;                  // since the first body entered, until `stop`
  static inline Ref<StartFalloff> latest_;  // whose pace the time has
};

class ThroughSpaceTimeTunnel final : public Component {  // the current hero, passing through
 public:
  COMPONENT(ThroughSpaceTimeTunnel, Component, animator, roleContainer, lifeTime)
  void onEnable() override;
  Ref<Animator> animator;
  Ref<SceneObject> roleContainer;
  float lifeTime = 3;
};

}  // namespace game
