// The health and the health bar of a hostage whom the hero has to protect.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"

namespace game {

class HostageControl final : public Component {
 public:
  COMPONENT(HostageControl, Component, health, hpBar, curValue, targetValue, maxValue, hpScale, mainCam, OnHurt)
  void onEnable() override;
  void onDisable() override;
  void onFrame() override;
  void OnHurt(float damage);

  float health = 5;
  Ref<SceneObject> hpBar;
  float curValue = 0;     // the value that the bar shows
  float targetValue = 0;  // the value that the bar moves towards
  float maxValue = 0;     // the value of a full bar
  Vec3 hpScale;
  Ref<SceneObject> mainCam;

 private:
  void findCamera();
  void onResurrection(Ref<Object> sender, const GameEvent&);
};

}  // namespace game
