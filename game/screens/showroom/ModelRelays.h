// What clips of the menu's models call, handed on to who can do it.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Animator;
}

namespace game {

void listenTo(Animator&);  // its clips are heard from now on
void playSelect(Animator&, int aniId, bool fromLeft, bool isSelectIn);

class PlayerModelAniListener final : public Component {  // beside a hero's animator
 public:
  COMPONENT(PlayerModelAniListener, Component, ShowRoleEffect, ShowBakeEffect, ShowExistPar, HideExistPar, ShakeCamera,
            ShaderAniOver, HideAni, ShowAni)
  // ---- To the parent ----
  void ShowRoleEffect();
  void ShowBakeEffect() { ShowRoleEffect(); }
  void ShowExistPar();
  void HideExistPar();
  void HideAni();
  // ---- To the parent's parent ----
  void ShaderAniOver();
  void ShowAni();

  void ShakeCamera();  // the showroom's
};

}  // namespace game
