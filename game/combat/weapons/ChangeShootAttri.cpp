#include "game/combat/weapons/ChangeShootAttri.h"

#include "engine/core/Log.h"
#include "game/obstacles/scripts/ObstacleTriggerInfo.h"
#include "game/run/player/PlayerControl.h"
#include "game/spawn/pool/SpawnManager.h"

namespace game {

REGISTER(ChangeShootAttri)

template <class To, class From> static void acquireBullet(To& to, const From& from) {
  to.bulletDamage = from.bulletDamage;
  to.bulletNumber = from.bulletNumber;
  to.shootRate = from.shootRate;
  to.bulletOffsets = from.bulletOffsets;
  to.cdTime = from.cdTime;
  to.minCdTime = from.minCdTime;
  to.bulletBombDamage = from.bulletBombDamage;
  to.bulletBombRange = from.bulletBombRange;
  to.stunChance = from.stunChance;
  to.critChance = from.critChance;
  to.passChance = from.passChance;
  to.countChance = from.countChance;
  to.countDamage = from.countDamage;
  to.slowTime = from.slowTime;
  to.slowPercent = from.slowPercent;
  to.moveSpeed = from.moveSpeed;
}

void ChangeShootAttri::DeSerialize(const ObstacleTriggerInfo& info) {
  changeShootType = info.changeShootType;
  shootType = BulletEmitterType(info.shootType);
  useTempBullet = info.useTempBullet;
  if (!useTempBullet) return;
  auto pools = SpawnManager::Instance();
  size_t row = size_t(info.BulletID) - 1;
  bulletPrefab = pools && row < pools->bulletPrefabs.size() ? pools->bulletPrefabs[row] : nullptr;
  if (!bulletPrefab) Log::warning(object().path() + ": shot " + std::to_string(info.BulletID) + " not found");
  rbpcfg = std::make_shared<BulletLevelPropertyConfig>();
  acquireBullet(*rbpcfg, info);
}
void ChangeShootAttri::Serialize(ObstacleTriggerInfo& info) const {
  info.useTempBullet = useTempBullet;
  info.changeShootType = changeShootType;
  info.shootType = int(shootType);
  auto pools = SpawnManager::Instance();
  if (!useTempBullet || !rbpcfg || !pools) return;
  auto& table = pools->bulletPrefabs;
  auto row = std::find(table.begin(), table.end(), bulletPrefab);
  info.BulletID = row == table.end() ? 0 : int(row - table.begin()) + 1;
  acquireBullet(info, *rbpcfg);
}

void ChangeShootAttri::StartUpdate() {
  auto hero = PlayerControl::Instance();
  if (!hero) return;
  if (changeShootType) {
    hero->ChangeShootType(shootType);
    if (shootType == BulletEmitterType::水平旋转弹幕) hero->HideShadow();
  }
  hero->UseTempBullet(useTempBullet ? rbpcfg : nullptr, useTempBullet ? bulletPrefab : nullptr, useTempBullet);
}

}  // namespace game
