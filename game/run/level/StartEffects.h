// Special effects on the road: a time warp, and a tunnel that a copy of the hero flies through.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Animator;
}

namespace game {

// Slows time down and then speeds it up when any collider enters the trigger. A second trigger with `isFalloff` = false
// ends the effect.
class StartFalloff final : public Component {
 public:
  COMPONENT(StartFalloff, Component, isFalloff, speed, upTime)
  void onTriggerEnter(Ref<Collider>) override;
  void onDisable() override { isEffectActive_ = false; }
  bool isFalloff = true;  // if false, the trigger ends the effect instead
  float speed = 1.2f;
  float upTime = 0;

 private:
  Routine fall();
  void stop();
  bool isEffectActive_ = false;                  // whether this trigger's effect is active
  static inline Ref<StartFalloff> lastTrigger_;  // the trigger that last started the effect
};

// Shows a copy of the current hero that flies ahead through a tunnel.
class ThroughSpaceTimeTunnel final : public Component {
 public:
  COMPONENT(ThroughSpaceTimeTunnel, Component, animator, roleContainer, lifeTime)
  void onEnable() override;
  Ref<Animator> animator;
  Ref<SceneObject> roleContainer;
  float lifeTime = 3;
};

}  // namespace game
