#include "game/run/level/LevelCGCtrl.h"

#include "engine/motion/Animator.h"

namespace game {

REGISTER(LevelCGCtrl::VRNParticleConfig)
REGISTER(LevelCGCtrl)

void LevelCGCtrl::Play(OnLevelCGEnd callBack) {
  for (auto part : objects)
    if (part) part->setActive(true);
  OnCGEnd = std::move(callBack);
}

void LevelCGCtrl::onFrame() {
  if (!mainAnim) return;
  auto playing = mainAnim->current();
  if (playing.hasTag("End") && playing.normalizedTime > 1) end();
}
void LevelCGCtrl::end() {
  setEnabled(false);
  if (auto callback = std::exchange(OnCGEnd, nullptr)) callback();
}

bool LevelCGCtrl::CreateNextParticle(const std::vector<VRNParticleConfig>& steps, int& next, float normalizedTime) {
  if (next >= int(steps.size())) return false;
  auto& step = steps[size_t(next)];
  if (normalizedTime <= step.time) return true;
  ++next;
  CreateParticle(step);
  return true;
}
void LevelCGCtrl::CreateParticle(const VRNParticleConfig& step) {
  if (!step.effect_p || !step.parent_t) return;
  auto effect = CreateParticle(step.parent_t->position(), step.effect_p);
  if (step.isFollow) effect->setParent(step.parent_t);
}
Ref<SceneObject> LevelCGCtrl::CreateParticle(Vec3 position, Ref<SceneObject> effect) {
  auto made = world.copy(effect, position, effect->rotation());
  destroy(made, effectDuration);
  return made;
}

}  // namespace game
