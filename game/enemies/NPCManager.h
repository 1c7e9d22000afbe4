#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class NPCManager final : public Component {  // the rival of the activity mode: a score to beat
 public:
  COMPONENT(NPCManager, Component, npcScore, npcID, isShow, Init, ActivityLogic, CatchByPlayer)
  static Ref<NPCManager> Instance();  // the scene's, or none
  float npcScore = 0;
  int npcID = 0;
  bool isShow = false;  // the hero has caught it

  void Init();           // takes the rival chosen in the menu
  void ActivityLogic();  // every frame: has the player's score passed the rival's?
  void CatchByPlayer();
};

}  // namespace game
