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
  auto playing = mainAnim->present();
  if (!playing.hasTag("Skill")) return;
  if (playing.normalizedTime > endTime) {
    if (auto callback = std::exchange(OnCGEnd, nullptr)) callback();
    destroy(refTo(&object()));
  }
  UpdateVRNPart2();
}

void PlayerSkillCGCtrl::UpdateVRNPart2() {
  if (part2Step >= int(VRNParticleConfigs.size())) return;
  auto& step = VRNParticleConfigs[size_t(part2Step)];
  if (mainAnim->present().normalizedTime <= step.time) return;
  ++part2Step;
  CreateParticle(step);
}

void PlayerSkillCGCtrl::CreateParticle(const VRNParticleConfig& step) {
  if (!step.effect_p || !step.parent_t) return;
  auto effect = world.copy(step.effect_p, step.parent_t->position(), step.effect_p->rotation());
  if (step.isFollow) effect->setParent(step.parent_t);
}
void PlayerSkillCGCtrl::CreateParticle(Vec3 position, Ref<SceneObject> effect) {
  world.copy(effect, position, effect->rotation());
}

}  // namespace game
