// Blows and shots of monsters. Behaviour graphs have the action AttackLogic for them.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class Bullet;
enum class BulletType : int;

ENUM(MonsterAttakType, 近战, 远程)

struct MonsterShot {  // what all ways to shoot at something share
  Ref<SceneObject> bulletPrefab, muzzle, target;
  BulletType type{};
  float speed = 25, damage = 1;
  float hitRate = 0.2f, bulletOffset = 4;  // chance to aim well; else how far it misses, up to 1.5 times that

  static void flash(Ref<SceneObject> fireParticle, Ref<SceneObject> place);
  Vec3 atMuzzleHeight(Vec3 place) const;
  Ref<Bullet> create(Vec3 aim) const;  // at the muzzle, not yet on its way; none without a template or a muzzle
  float drawMiss() const;              // 0: it goes where it is aimed at
  void missBy(Bullet&, Vec3& aim, float offset) const;
};
// A blow that has landed. False: the hero's shield holds it off for now.
bool strike(Component& by, Ref<SceneObject> target, float damage, Need need);

}  // namespace game
