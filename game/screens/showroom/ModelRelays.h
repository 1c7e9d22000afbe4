// Forwards events from the animation clips of the menu's models to the components that handle them.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Animator;
}

namespace game {

void forwardClipEvents(Animator&);  // adds a PlayerModelAniListener if there is none
void playSelectAnimation(Animator&, int aniId, bool fromLeft, bool isSelectIn);

class PlayerModelAniListener final : public Component {  // must be on the same object as the model's animator
 public:
  COMPONENT(PlayerModelAniListener, Component, ShowRoleEffect, ShowBakeEffect, ShowExistPar, HideExistPar, ShakeCamera,
            ShaderAniOver, HideAni, ShowAni)
  // ---- Forwarded to the parent ----
  void ShowRoleEffect();
  void ShowBakeEffect() { ShowRoleEffect(); }
  void ShowExistPar();
  void HideExistPar();
  void HideAni();
  // ---- Forwarded to the parent's parent ----
  void ShaderAniOver();
  void ShowAni();
  // ---- Not forwarded ----
  void ShakeCamera();  // shakes the showroom's camera
};

}  // namespace game
