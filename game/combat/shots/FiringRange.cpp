#include "game/combat/shots/FiringRange.h"

#include "game/run/movement/Master.h"
#include "game/spawn/pool/SpawnManager.h"

namespace game {

REGISTER(FiringRange)

void FiringRange::onStart() {
  Master::GameState = GameState::Start;  // otherwise, `Running` would be ignored after a completed level
  Master::GameState = GameState::Running;
}
void FiringRange::onFrame() {
  timeUntilShot_ -= Time::delta;
  if (timeUntilShot_ > 0) return;
  timeUntilShot_ += every;
  fire();
}
void FiringRange::fire() {
  auto pools = SpawnManager::Instance();
  auto made = pools ? pools->GetSpawnObjectByPrefab(shot, false) : nullptr;
  auto bullet = made ? made->get<Bullet>() : nullptr;
  if (!bullet || !target) return;
  Vec3 aim = target->position();
  made->setPosition(object().position());
  made->lookAt(aim);
  made->setActive(true);
  bullet->type = type;
  bullet->owner = owner;
  bullet->speed = speed;
  bullet->range = distance(object().position(), aim);
  bullet->damageRangeLow = bullet->damageRangeHigh = 1;
  bullet->paraMoveStartUpSpeed = 6;
  bullet->curveAngleRange = {40, 60};
  if (type == BulletType::跟踪导弹) bullet->SetTarget(target);
  bullet->Init(aim, 0, nullptr);
  ++fired;
}

}  // namespace game
