// One of an emitter's ways to fire, with lists by level, from 1. A level beyond the end of a list has its last entry;
// of what a way to fire may lack (animators, flashes) it has none.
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
  std::vector<Ref<SceneObject>> firePoints;   // where shots leave; only the level's is active
  std::vector<Ref<Animator>> firePointAnims;  // "FireTrigger" at each shot
  std::vector<float> firePointAnimSpeeds;
  std::vector<Ref<SceneObject>> fireParticles;  // the flash: a template, or of a burst an object
  std::vector<Ref<SceneObject>> bulletPrefabs;
  std::vector<float> showRates, damages;  // of a second weapon: shots a second
  int curLevel = 1;
  float shootTimer = 0, curShowRate = 1;
  bool isAllocate = false;

  Ref<SceneObject> firePoint() const { return orLast(firePoints); }
  Ref<SceneObject> bulletPrefab() const { return orLast(bulletPrefabs); }
  float showRate() const { return orLast(showRates); }
  float bulletDamage() const { return orLast(damages); }
  Ref<Animator> firePointAnim() const { return orNone(firePointAnims); }
  Ref<SceneObject> fireParticle() const { return orNone(fireParticles); }
  float firePointAnimSpeed() const { return orNone(firePointAnimSpeeds); }

  void Init(int level);
  void Upgrade();
  void Upgrade(int level);  // never down
  void Allocate() { isAllocate = true; }

 private:
  template <class T> T orLast(const std::vector<T>& list) const {
    return list.empty() ? T{} : list[std::min(size_t(std::max(curLevel, 1)), list.size()) - 1];
  }
  template <class T> T orNone(const std::vector<T>& list) const {
    return curLevel < 1 || size_t(curLevel) > list.size() ? T{} : list[size_t(curLevel) - 1];
  }
  void showFirePoint();
};

struct TempBulletEmitterConfigData {
  RECORD(TempBulletEmitterConfigData, firepos)
  Vec3 firepos;  // in this frame
};

}  // namespace game
