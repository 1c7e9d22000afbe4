// The cutscene for a role's skill.
#pragma once
#include "game/run/level/LevelCGCtrl.h"

namespace engine {
class Clip;
class ClipPlayer;
}  // namespace engine

namespace game {

class PlayerSkillCGCtrl final : public LevelCGCtrl {
 public:
  COMPONENT(PlayerSkillCGCtrl, LevelCGCtrl, camAnim, camAnimator, camAnimClip, endTime, VRNParticleConfigs, part2Step)
  void onEnable() override;
  void onFrame() override;

  void UpdateVRNPart2();  // shows the next effect if it is due

  Ref<ClipPlayer> camAnim;  // this and the next two fields are optional
  Ref<Animator> camAnimator;
  Ref<Clip> camAnimClip;
  float endTime = 0;                                  // when the cutscene ends, as a fraction of the animation
  std::vector<VRNParticleConfig> VRNParticleConfigs;  // sorted by time
  int part2Step = 0;                                  // index of the next effect
};

}  // namespace game
