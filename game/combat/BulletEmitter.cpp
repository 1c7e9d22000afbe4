#include "game/combat/BulletEmitter.h"

namespace game {

REGISTER(BulletEmitterConfig)
REGISTER(BulletEmitter)
REGISTER(Bullet)

void BulletEmitter::ChangeShootBulletType(int newType) {
  pretype = type;
  type = BulletEmitterType(newType);
}
void BulletEmitter::UseTempBullet(std::shared_ptr<BulletLevelPropertyConfig>, Ref<SceneObject>, bool) {}

}  // namespace game
