// Contains functions that the animation clips of heroes and summoned helpers (HelpNPCController.h) can call. It must be
// on the same object as the animator.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class PlayerAnimationEventReceiver final : public Component {
 public:
  COMPONENT(PlayerAnimationEventReceiver, Component, HideCloak, ShowSummonButton, StartBattle, CreateBeatParticle)
  void HideCloak();  // removes the cloak permanently
  void ShowSummonButton() { StartBattle(); }
  void StartBattle();
  void CreateBeatParticle();
};

}  // namespace game
