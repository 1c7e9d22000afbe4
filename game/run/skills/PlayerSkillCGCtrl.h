// The cut-scene of a role's skill, over when its skill state has played.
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

  void UpdateVRNPart2();  // shows at most one effect

  Ref<ClipPlayer> camAnim;  // these three may be missing
  Ref<Animator> camAnimator;
  Ref<Clip> camAnimClip;
  float endTime = 0;                                  // of the skill state, normalised
  std::vector<VRNParticleConfig> VRNParticleConfigs;  // by rising time
  int part2Step = 0;                                  // the next of them
};

}  // namespace game
