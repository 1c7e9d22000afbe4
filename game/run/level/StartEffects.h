// Effects that are used in opening scenes.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Animator;
}

namespace game {

// Slows time down for a fall and then speeds it up. Started by anything that enters the trigger.
class StartFalloff final : public Component {
 public:
  COMPONENT(StartFalloff, Component, isFalloff, speed, upTime)
  void onTriggerEnter(Ref<Collider>) override;
  void onDisable() override { isFalling_ = false; }
  bool isFalloff = true;  // if false, the trigger ends the effect instead
  float speed = 1.2f;
  float upTime = 0;

 private:
  Routine fall();
  void stop();
  bool isFalling_ = false;                  // true from the first trigger event until `stop`
  static inline Ref<StartFalloff> latest_;  // the trigger that has last started the effect
};

// Shows the current hero flying through a tunnel.
class ThroughSpaceTimeTunnel final : public Component {
 public:
  COMPONENT(ThroughSpaceTimeTunnel, Component, animator, roleContainer, lifeTime)
  void onEnable() override;
  Ref<Animator> animator;
  Ref<SceneObject> roleContainer;
  float lifeTime = 3;
};

}  // namespace game
