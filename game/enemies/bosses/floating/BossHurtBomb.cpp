/*
 * Kick arms the ball by changing its tag and has its collider switched on 0.2 seconds later. When
 * that collider touches the boss, PetBossCtrl::onTriggerEnter calls Bomb, which does the damage,
 * shows the explosion and destroys the ball.
 */
#include "game/enemies/bosses/floating/BossHurtBomb.h"

#include "engine/physics/Collider.h"
#include "game/common/log/VelkarLog.h"
#include "game/enemies/bosses/floating/PetBossCtrl.h"
#include "game/obstacles/contact/ObstacleComponent.h"

namespace game {

REGISTER(BossHurtBomb)

void BossHurtBomb::onCreate() { originalTag_ = object().tag; }
void BossHurtBomb::onEnable() {
  enable = false;
  object().tag = originalTag_;
  setColliderEnabled(false);
}
void BossHurtBomb::setColliderEnabled(bool isOn) {
  if (auto body = get<Collider>()) body->setEnabled(isOn);
}

void BossHurtBomb::Kick() {
  constexpr double delay = 0.2;
  enable = true;
  object().tag = "Bomb";
  callLater("letFly", delay);
}
void BossHurtBomb::onTriggerEnter(Ref<Collider> other) {
  if (enable) VelkarLog::Log("collision" + other->object().name);
}

void BossHurtBomb::Bomb() {
  // Disarms the ball before anything else, so a second contact does no more damage. A ball that
  // wasn't kicked stops here.
  if (!std::exchange(enable, false)) return;
  if (PetBossCtrl::Instance) PetBossCtrl::Instance->OnBallHurt(demageNum);
  if (parPrefab) destroy(world.copy(parPrefab, object().position(), Quat()), 2);
  auto ball = object().getInParents<ObstacleComponent>();
  destroy(ball ? Ref(&ball->object()) : object().parent());
}

}  // namespace game
