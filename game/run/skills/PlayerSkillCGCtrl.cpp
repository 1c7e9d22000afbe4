#include "game/run/skills/PlayerSkillCGCtrl.h"

#include "engine/motion/Animator.h"
#include "engine/motion/ClipPlayer.h"
#include "game/common/gamedata/GameDataManager.h"

namespace game {

REGISTER(PlayerSkillCGCtrl)

void PlayerSkillCGCtrl::onEnable() {
  int role = GameDataManager::getCurrentRoleIndex() + 1;
  mainAnim->setTrigger("SkillTrigger");
  mainAnim->setInt("RoleID", role);
  if (camAnim && camAnimClip) camAnim->play(camAnimClip->name);
  if (camAnimator) camAnimator->setInt("RoleID", role);
  part2Step = 0;
}

void PlayerSkillCGCtrl::onFrame() {
  auto playing = mainAnim->current();
  if (!playing.hasTag("Skill")) return;
  if (playing.normalizedTime > endTime) {
    if (auto callback = std::exchange(OnCGEnd, nullptr)) callback();
    destroy(refTo(&object()));
  }
  UpdateVRNPart2();
}

void PlayerSkillCGCtrl::UpdateVRNPart2() {
  CreateNextParticle(VRNParticleConfigs, part2Step, mainAnim->current().normalizedTime);
}

}  // namespace game
