// What the clips of hero models call. Stands beside the model's animator.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class PlayerAnimationEventReceiver final : public Component {
 public:
  COMPONENT(PlayerAnimationEventReceiver, Component, HideCloak, ShowSummonButton, StartBattle, CreateBeatParticle)
  void HideCloak();  // for good
  void ShowSummonButton() { StartBattle(); }
  void StartBattle();
  void CreateBeatParticle();
};

}  // namespace game
