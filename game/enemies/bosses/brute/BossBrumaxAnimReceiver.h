#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class AudioClip;
}

namespace game {

class BrumaxBoss;

// Receives the calls from the boss's animation clips. This component must be on the same object as the Animator.
class BossBrumaxAnimReceiver final : public Component {
 public:
  COMPONENT(BossBrumaxAnimReceiver, Component, bossCtrl, deadAudio, roarAudio, DoAttack, StartAttack, EndAttack,
            EndHurt, DoHurt, CreateLaser, PlayDeadAudio, PlayRoarAudio)
  void DoAttack(int attackId);
  void StartAttack();
  void EndAttack();
  void EndHurt();
  void DoHurt(int damage);  // hurts the hero; called when the boss's blow lands
  void CreateLaser();
  void PlayDeadAudio() {}
  void PlayRoarAudio() {}

  Ref<BrumaxBoss> bossCtrl;
  Ref<AudioClip> deadAudio, roarAudio;
};

}  // namespace game
