#include "game/enemies/monster/MonsterShot.h"

#include "engine/core/Random.h"
#include "game/combat/shots/Bullet.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/run/movement/CharacterEvents.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/skills/PlayerAttackCtrl.h"
#include "game/spawn/pool/SpawnManager.h"

namespace game {

// ---- Shared by all attacks --------------------------------------------------------------------------
bool damageTarget(Component& by, Ref<SceneObject> target, float damage, Need need) {
  if (!target) return true;
  if (target->tag != "Player") return target->sendUp("OnHurt", damage, need), true;
  auto hero = PlayerControl::Instance();
  if (hero && hero->attackCtrl && hero->attackCtrl->isShield) return false;
  GameEventDispatcher::dispatcherEvent(&by, CharacterGetHurtEvent(damage, true));
  return true;
}

void MonsterShot::flash(Ref<SceneObject> fireParticle, Ref<SceneObject> place) {
  if (fireParticle && place) destroy(world.copy(fireParticle, place->position(), place->rotation(), place), 0.3);
}
Vec3 MonsterShot::atMuzzleHeight(Vec3 place) const {
  auto frame = muzzle ? muzzle->parent() : nullptr;
  if (!frame) return muzzle ? Vec3{place.x, muzzle->position().y, place.z} : place;
  Vec3 local = frame->toLocal(place);
  local.y = muzzle->localPosition().y;
  return frame->toWorld(local);
}

Ref<Bullet> MonsterShot::create(Vec3 aim) const {
  auto pools = SpawnManager::Instance();
  if (!bulletPrefab || !muzzle) return nullptr;
  auto made = pools ? pools->GetSpawnObjectByPrefab(bulletPrefab, false) : world.copy(bulletPrefab);
  auto bullet = made ? made->get<Bullet>() : nullptr;
  if (!bullet) return nullptr;
  made->setPosition(muzzle->position());
  made->lookAt(aim);
  made->setActive(true);
  bullet->type = type;
  bullet->owner = BulletOwner::怪物;
  bullet->speed = speed;
  bullet->range = distance(muzzle->position(), aim);
  bullet->secondMoveDir = {};
  bullet->secondDirDistance = 0;
  bullet->damage = damage;
  return bullet;
}
float MonsterShot::chooseMissOffset() const {
  if (Random::value() <= hitRate) return 0;
  float side = Random::value() < 0.5f ? 1 : -1;
  return side * Random::range(bulletOffset, bulletOffset * 1.5f);
}
void MonsterShot::addMissOffset(Bullet& bullet, Vec3& aim, float offset) const {
  Vec3 aside = target->right() * offset;
  aim += aside;
  if (offset == 0 || (type != BulletType::直线 && type != BulletType::水平曲线)) return;
  if (type == BulletType::直线) bullet.object().lookAt(aim);
  bullet.secondDirDistance = aside.length();
  bullet.secondMoveDir = aside.normalized();
}

}  // namespace game
