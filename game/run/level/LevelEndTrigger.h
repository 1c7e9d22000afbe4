#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// Ends the level when the hero reaches it. Fires once each time it is enabled.
class LevelEndTrigger final : public Component {
 public:
  COMPONENT(LevelEndTrigger, Component, isTriggered)
  void onEnable() override { isTriggered = false; }
  void onTriggerEnter(Ref<Collider>) override;
  bool isTriggered = false;
};

}  // namespace game
