// Helpers for monster attacks. Behaviour graphs use them through the action AttackLogic.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class Bullet;
enum class BulletType : int;

ENUM(MonsterAttakType, 近战, 远程)

// A shot that a monster fires at a target.
struct MonsterShot {
  Ref<SceneObject> bulletPrefab, muzzle, target;
  BulletType type{};
  float speed = 25, damage = 1;
  // Probability that the shot hits. Only the types 直线 (straight) and 水平曲线 (sideways curve) can miss.
  float hitRate = 0.2f;
  float bulletOffset = 4;  // a missed shot passes the target at 1 to 1.5 times this distance

  static void flash(Ref<SceneObject> fireParticle, Ref<SceneObject> place);
  Vec3 atMuzzleHeight(Vec3 place) const;
  // Creates the bullet at the muzzle. The caller must launch it. Returns null if the template or the muzzle is missing.
  Ref<Bullet> create(Vec3 aim) const;
  float chooseMissOffset() const;  // returns a random sideways offset, or 0 if the shot is aimed at the target
  // Moves `aim` sideways by `offset`. A bullet of a type that can miss (see `hitRate`) then misses the target.
  void addMissOffset(Bullet&, Vec3& aim, float offset) const;
};
// Damages the target after a hit. Returns false if the hero's shield blocks the attack.
bool damageTarget(Component& by, Ref<SceneObject> target, float damage, Need need);

}  // namespace game
