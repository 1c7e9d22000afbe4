#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// Sends a CharacterGrowUpEvent when the hero runs into it, for testing. Nothing listens for this event.
class GrowupTest final : public Component {
 public:
  COMPONENT(GrowupTest, Component, duration)
  float duration = 3;
  void onEnable() override { isTriggered_ = false; }
  void onTriggerEnter(Ref<Collider>) override;

 private:
  bool isTriggered_ = false;
};

}  // namespace game
