// One of the muzzles of a BulletEmitter, with its shots and effects. They depend on the weapon's level: each list has
// one element per level, starting at level 1. Levels beyond the end of a list use its last element, but have no
// animator and no muzzle flash.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Animator;
}

namespace game {

struct BulletEmitterConfig {
  RECORD(BulletEmitterConfig, firePoints, firePointAnims, firePointAnimSpeeds, fireParticles, bulletPrefabs, showRates,
         damages, curLevel, shootTimer)
  std::vector<Ref<SceneObject>> firePoints;   // muzzle object for each weapon level
  std::vector<Ref<Animator>> firePointAnims;  // receive "FireTrigger" with each shot, unless the weapon fires bursts
  std::vector<float> firePointAnimSpeeds;
  // Muzzle flashes. For bursts, they are objects that belong to the weapon. Otherwise, they are templates.
  std::vector<Ref<SceneObject>> fireParticles;
  std::vector<Ref<SceneObject>> bulletPrefabs;
  std::vector<float> showRates;  // shots per second; not used for bursts or the type 单粒子弹 (single shots)
  std::vector<float> damages;    // only used by secondary weapons
  int curLevel = 1;
  float shootTimer = 0, curShowRate = 1;
  bool isAllocate = false;

  Ref<SceneObject> firePoint() const { return elementOrLast(firePoints); }
  Ref<SceneObject> bulletPrefab() const { return elementOrLast(bulletPrefabs); }
  float showRate() const { return elementOrLast(showRates); }
  float bulletDamage() const { return elementOrLast(damages); }
  Ref<Animator> firePointAnim() const { return elementOrDefault(firePointAnims); }
  Ref<SceneObject> fireParticle() const { return elementOrDefault(fireParticles); }
  float firePointAnimSpeed() const { return elementOrDefault(firePointAnimSpeeds); }

  void Init(int level);
  void Upgrade();
  void Upgrade(int level);  // never lowers the weapon level
  void Allocate() { isAllocate = true; }

 private:
  template <class T> T elementOrLast(const std::vector<T>& list) const {
    return list.empty() ? T{} : list[std::min(size_t(std::max(curLevel, 1)), list.size()) - 1];
  }
  template <class T> T elementOrDefault(const std::vector<T>& list) const {
    return curLevel < 1 || size_t(curLevel) > list.size() ? T{} : list[size_t(curLevel) - 1];
  }
  void showFirePoint();
};

struct TempBulletEmitterConfigData {
  RECORD(TempBulletEmitterConfigData, firepos)
  Vec3 firepos;  // position of the muzzle when `UpdateTempBulletEmitterConfigData` was last called
};

}  // namespace game
