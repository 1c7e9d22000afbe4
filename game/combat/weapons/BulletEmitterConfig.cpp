#include "game/combat/weapons/BulletEmitterConfig.h"

#include "engine/motion/Animator.h"

namespace game {

REGISTER(BulletEmitterConfig)
REGISTER(TempBulletEmitterConfigData)

void BulletEmitterConfig::Init(int level) {
  curLevel = level;
  if (level < 1 || size_t(level) > firePoints.size()) return;
  showFirePoint();
  if (auto anim = firePointAnim()) anim->speed = firePointAnimSpeed();
  if (size_t(level) <= showRates.size()) curShowRate = showRate();
}
void BulletEmitterConfig::Upgrade() {
  if (size_t(curLevel) >= firePoints.size()) return;
  ++curLevel;
  showFirePoint();
}
void BulletEmitterConfig::Upgrade(int level) {
  curLevel = std::max(curLevel, std::min(level, int(firePoints.size())));
  showFirePoint();
}
void BulletEmitterConfig::showFirePoint() {
  auto present = firePoint();
  for (auto& point : firePoints)
    if (point && point != present) point->setActive(false);
  if (present) present->setActive(true);
}

}  // namespace game
