// The health of whoever a level asks the hero to protect, with its bar.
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
  float curValue = 0, targetValue = 0, maxValue = 0;  // shown, approached, full
  Vec3 hpScale;
  Ref<SceneObject> mainCam;

 private:
  void findCamera();
  void onResurrection(Ref<Object> sender, const GameEvent&);
};

}  // namespace game
