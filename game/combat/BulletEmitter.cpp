/*
 * Fires a pooled bullet at the place under the pointer while the pointer is down, with at least
 * CdTime seconds between shots. onLateFrame runs the cooldown and checks that firing is allowed,
 * aimAt turns the pointer into a point in the world, and fire takes the bullet from the pool and
 * starts it.
 */
#include "game/combat/BulletEmitter.h"

#include "engine/input/Input.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "game/combat/Bullet.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/enemies/monster/MonsterEvents.h"
#include "game/run/movement/Master.h"
#include "game/run/player/PlayerControl.h"
#include "game/spawn/pool/SpawnManager.h"
#include "game/ui/bridge/KVUIInterface.h"

namespace game {

REGISTER(BulletEmitterConfig)
REGISTER(BulletEmitter)

void BulletEmitter::ChangeShootBulletType(int newType) {
  // Only the type just before is remembered; a further change overwrites it.
  pretype = type;
  type = BulletEmitterType(newType);
}
void BulletEmitter::UseTempBullet(std::shared_ptr<BulletLevelPropertyConfig>, Ref<SceneObject>, bool) {}

static Vec3 aimAt(const Camera& camera, Vec2 finger) {
  constexpr float reach = 60;
  Ray ray = camera.screenPointToRay({finger.x, finger.y, 0});
  // A sphere of radius 0.5 instead of a thin ray lets a near miss still pick the monster. With no
  // hit, the target is 60 units along the ray.
  auto hit = Physics::sphereCast(ray.origin, 0.5f, ray.direction, 200, 1u << Layer::Monster);
  return hit ? hit->point : ray.origin + ray.direction * reach;
}

void BulletEmitter::onLateFrame() {
  cdtime = std::max(0.f, cdtime - Time::delta);
  auto hero = PlayerControl::instance;
  if (!hero || !hero->isShootMode || !Master::IsGameRun() || cdtime > 0 || !Input::isPointerDown()) return;
  auto camera = Camera::main();
  if (!camera || (KVUIInterface::instance && KVUIInterface::instance->IsPointOnUI())) return;
  hero->PlayFireAni();
  fire(aimAt(*camera, Input::pointer()));
}

void BulletEmitter::fire(Vec3 target) {
  cdtime = CdTime;
  // The exchange clears the flag, so one ResetFireWave wakes the monsters once.
  if (std::exchange(needCreateFireWave, false)) GameEventDispatcher::dispatcherEvent(&object(), MonsterAwakeEvent());
  auto pools = SpawnManager::Instance();
  auto muzzle = launchportTrans ? launchportTrans : Ref<SceneObject>(&object());
  auto made =
      pools && !pools->bulletPrefabs.empty() ? pools->GetSpawnObjectByPrefab(pools->bulletPrefabs[0], false) : nullptr;
  auto bullet = made ? made->get<Bullet>() : nullptr;
  if (!bullet) return;
  made->setPosition(muzzle->position());
  made->setActive(true);
  // A reused bullet could still carry a monster's 1, so this is set before Init starts the shot.
  bullet->owner = 0;
  bullet->damage = damage;
  bullet->Init(target, 0, nullptr);
}

}  // namespace game
