#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class NPCManager final : public Component {  // the rival runner of the activity mode
 public:
  COMPONENT(NPCManager, Component, Init, ActivityLogic, CatchByPlayer)
  static Ref<NPCManager> Instance();  // the scene's, or none

  void Init() {}
  void ActivityLogic() {}  // every frame: has the player's score passed the rival's?
  void CatchByPlayer() {}
};

}  // namespace game
