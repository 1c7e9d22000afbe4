#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class NPCControl;
class ObstacleComponent;

// Makes an NPC dodge obstacles that are straight ahead.
class NPCTrigger final : public Component {
 public:
  COMPONENT(NPCTrigger, Component, npcControl, isShift, curSpeed, hideObsPerFrame)
  void onFrame() override;
  Ref<NPCControl> npcControl;
  bool isShift = false;  // true for 0.7 s after a dodge, during which other obstacles are ignored
  // Obstacles are detected at a distance of up to `curSpeed` * `hideObsPerFrame`.
  float curSpeed = 20, hideObsPerFrame = 1;

 private:
  Routine dodge(Ref<ObstacleComponent>);
};

}  // namespace game
