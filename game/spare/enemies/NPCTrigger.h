#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class NPCControl;
class ObstacleComponent;

class NPCTrigger final : public Component {  // simpler eyes: he dodges whatever is straight ahead
 public:
  COMPONENT(NPCTrigger, Component, npcControl, isShift, curSpeed, hideObsPerFrame)
  void onFrame() override;
  Ref<NPCControl> npcControl;
  bool isShift = false;                      // he has just dodged something
  float curSpeed = 20, hideObsPerFrame = 1;  // he sees as far as their product

 private:
  Routine dodge(Ref<ObstacleComponent>);
};

}  // namespace game
