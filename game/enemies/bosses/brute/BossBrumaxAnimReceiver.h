#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class AudioClip;
}

namespace game {

class BrumaxBoss;

class BossBrumaxAnimReceiver final : public Component {  // stands beside the brute's animator: its clips call these
 public:
  COMPONENT(BossBrumaxAnimReceiver, Component, bossCtrl, deadAudio, roarAudio, DoAttack, StartAttack, EndAttack,
            EndHurt, DoHurt, CreateLaser, PlayDeadAudio, PlayRoarAudio)
  void DoAttack(int attackId);
  void StartAttack();
  void EndAttack();
  void EndHurt();
  void DoHurt(int damage);  // the blow lands
  void CreateLaser();
  void PlayDeadAudio() {}
  void PlayRoarAudio() {}

  Ref<BrumaxBoss> bossCtrl;
  Ref<AudioClip> deadAudio, roarAudio;
};

}  // namespace game
