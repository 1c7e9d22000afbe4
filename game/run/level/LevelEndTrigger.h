#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class LevelEndTrigger final : public Component {  // the road's end: once an activation
 public:
  COMPONENT(LevelEndTrigger, Component, isTriggered)
  void onEnable() override { isTriggered = false; }
  void onTriggerEnter(Ref<Collider>) override;
  bool isTriggered = false;
};

}  // namespace game
