#include "game/enemies/LevelCGCtrl.h"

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
  auto playing = mainAnim->present();
  if (!playing.hasTag("End") || playing.normalizedTime <= 1) return;
  setEnabled(false);
  if (OnCGEnd) OnCGEnd();
}

}  // namespace game
