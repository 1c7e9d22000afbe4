// Sets up a weapon. EmitterFire.cpp fires it, and EmitterAim.cpp aims it.
#include "game/combat/weapons/BulletEmitter.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/picture/Camera.h"
#include "engine/sound/AudioSource.h"
#include "game/combat/weapons/FirePointUpdateEvent.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/VelkarLog.h"
#include "game/progression/equipment/BulletLevelPropertyConfig.h"
#include "game/progression/equipment/EquipManagerV2.h"
#include "game/progression/equipment/UIArmorManager.h"
#include "game/ui/framework/MusicManager.h"

namespace game {

REGISTER(BulletEmitter)

static int heroLevel() {
  if (!ItemManager::instance) return 1;
  return std::max(1, ItemManager::instance->GetItem(GameDataManager::getCurrentRoleIndex() + 100)->Level());
}

// ---- Lifetime ---------------------------------------------------------------------------------------
void BulletEmitter::onCreate() {
  if (bulletPos) originalBulletPos_ = bulletPos->localPosition();
  findCamera();
  if (!mainCamera) return;
  audioSource = object().getOrAdd<AudioSource>();
  loadShotProperties();
}
void BulletEmitter::onEnable() {
  GameEventDispatcher::addListener(FirePointUpdateEvent::Name, {this, &BulletEmitter::OnFirePointUpdate});
  if (!useTempBullet) ChangeShootBulletType(0);  // otherwise keep the shots that a level script has set
  canPlayShootSound = !MusicManager::instance || MusicManager::instance->IsMusicOn();
  canPlayFireParticle = canPlayMonsterHurtParticle = true;
  if (shots() && !isPreView) loadShotProperties();  // the hero, weapon or armour may have been upgraded in the meantime
}
void BulletEmitter::onDisable() {
  GameEventDispatcher::removeListener(FirePointUpdateEvent::Name, {this, &BulletEmitter::OnFirePointUpdate});
  stopRoutines();
  isFireShuttleBullets = false;  // the current burst has been stopped, too
  if (isFiring_) stopFiring();
}
void BulletEmitter::onDestroy() {
  // The effects aren't children of the weapon, so they must be destroyed separately.
  for (auto& effect : bulletHitEffects) destroy(effect);
}
void BulletEmitter::OnFirePointUpdate(Ref<Object>, const GameEvent&) {
  if (isEnabled()) loadShotProperties();
}
void BulletEmitter::loadShotProperties() {
  if (shooterType == ShooterType::机甲) InitMechFirePoint();
  if (shooterType == ShooterType::主角) InitRoleFirePoint();
}

// ---- Properties of the shots ------------------------------------------------------------------------
template <class Level> static std::shared_ptr<Level> defaultShotProperties() {
  auto shots = std::make_shared<Level>();
  shots->bulletOffsets = "1,-1";
  shots->bulletBombDamage = shots->bulletBombRange = shots->bulletDamage = 1;
  shots->moveSpeed = 200;
  shots->cdTime = 0.04f;
  shots->bulletNumber = 1;
  shots->shootRate = 0.03f;
  return shots;
}
template <class Level>
static std::shared_ptr<Level> rowOrDefault(std::shared_ptr<Level> row, const std::string& table, int id, int level) {
  if (row) return row;
  Log::warning("table " + table + " has no row for ID " + std::to_string(id) + ", level " + std::to_string(level));
  return defaultShotProperties<Level>();
}
static std::shared_ptr<BulletLevelPropertyConfig> heroShotProperties(int level) {
  auto tables = RoleBulletPropertyManager::instance;
  if (!tables) return defaultShotProperties<BulletLevelPropertyConfig>();
  int id = GameDataManager::getCurrentRoleIndex() + 1;
  auto shots = rowOrDefault(tables->GetBulletPropertyConfig(id, level), "RoleBulletPropertysConfig", id, level);
  if (EquipManagerV2::instance) shots->bulletDamage *= EquipManagerV2::instance->CurrentImbueFactor();
  return shots;
}
static std::shared_ptr<MechLevelPropertyConfig> mechShotProperties(int id, int level) {
  auto tables = MechPropertyManager::instance;
  if (!tables) return defaultShotProperties<MechLevelPropertyConfig>();
  return rowOrDefault(tables->GetMechPropertyConfig(id, level), "MechPropertysConfig", id, level);
}
static int armourLevel() {
  auto armour = UIArmorManager::instance;
  return armour ? armour->GetArmorLevel(UIArmorManager::GetCurWeaponId()) : 1;
}

const BulletLevelPropertyConfig* BulletEmitter::shots() const {
  if (shooterType == ShooterType::机甲 || isPreView) return mechProCfg.get();
  return shooterType == ShooterType::主角 ? roleBulletProCfg.get() : nullptr;
}
void BulletEmitter::applyShotProperties(const BulletLevelPropertyConfig& shots) {
  angleoffsetList.clear();
  for (auto& piece : splitText(shots.bulletOffsets, ',')) {
    float degrees = 0;
    readText(degrees, piece);
    angleoffsetList.push_back(degrees);
  }
  CdTime = shots.cdTime;
  MinCdTime = shots.minCdTime;
}

// ---- Setup ------------------------------------------------------------------------------------------
void BulletEmitter::EnableEmitter(int newLevel) {
  setEnabled(true);
  level = newLevel;
  VelkarLog::Log(object().name, " EnableEmitter Level : ", level);
  for (auto& config : emitterConfigs) config.Init(level);
  if (shooterType == ShooterType::机甲 && !mechProCfg)
    mechProCfg = mechShotProperties(GameDataManager::getCurrentRoleIndex() + 1, armourLevel());
  if (shooterType == ShooterType::主角 && !roleBulletProCfg) roleBulletProCfg = heroShotProperties(heroLevel());
  if (auto record = shots()) applyShotProperties(*record);
}
void BulletEmitter::configure(int newLevel) {
  EnableEmitter(newLevel);
  cdtime = 0;
  isKeyPress = isFireShuttleBullets = needRotUpBody = false;
  angleoffsetIndex = 0;
  hideRay();
  UpdateTempBulletEmitterConfigData();
}
void BulletEmitter::InitRoleFirePoint() {
  int now = heroLevel();
  roleBulletProCfg = useTempBullet && tempBLPCfg ? tempBLPCfg : heroShotProperties(now);
  configure(now);
}
void BulletEmitter::InitMechFirePoint() {
  int now = armourLevel();
  mechProCfg = mechShotProperties(GameDataManager::getCurrentRoleIndex() + 1, now);
  configure(now);
}
void BulletEmitter::StartMechPreView(int mechIndex, int lev) {
  isPreView = true;
  if (lev >= 1 && lev <= 3) level = lev * 5 - 4;
  mechProCfg = mechShotProperties(mechIndex, level);
  configure(level);
}

void BulletEmitter::UseTempBullet(std::shared_ptr<BulletLevelPropertyConfig> shots, Ref<SceneObject> bullet, bool use) {
  ChangeShootBulletType(0);
  tempBulletPrefab = use ? bullet : nullptr;
  if (!use && !useTempBullet) return;
  useTempBullet = use;
  if (use) tempBLPCfg = std::move(shots);
  shooterType == ShooterType::机甲 ? InitMechFirePoint() : InitRoleFirePoint();
}
void BulletEmitter::copyShootingState(const BulletEmitter& other) {
  type = other.type;
  pretype = other.pretype;
  UseTempBullet(other.tempBLPCfg, other.tempBulletPrefab, other.useTempBullet);
  ChangeShootBulletType(other.shootBulletType);
  tempBulletPrefab = other.tempBulletPrefab;
  needCreateFireWave = other.needCreateFireWave;
  setEnabled(other.isEnabled());
}
void BulletEmitter::ChangeShootBulletType(int newType) {
  VelkarLog::Log("ChangeShootBulletType");
  if (type != BulletEmitterType::水平旋转弹幕) return;
  shootBulletType = newType;
  switch (ShootBulletType(newType)) {
    case ShootBulletType::传统:
      if (!traPrefab) return;
      tempBulletPrefab = traPrefab;
      damageRangeLow = tarDamageLow;
      damageRangeHigh = traDamageHeigh;
      return;
    case ShootBulletType::跟踪:
      if (followPrefab) tempBulletPrefab = followPrefab;
      return;
    case ShootBulletType::点击:
      if (!clickPrefab) return;
      tempBulletPrefab = clickPrefab;
      damageRangeLow = clicDamageLow;
      damageRangeHigh = clickDamageHigh;
      return;
  }
}
void BulletEmitter::Upgrade() {
  for (auto& config : emitterConfigs) config.Upgrade();
}
void BulletEmitter::Upgrade(int newLevel) {
  for (auto& config : emitterConfigs) config.Upgrade(newLevel);
}
void BulletEmitter::UpdateTempBulletEmitterConfigData() {
  realEmitterConfigs.resize(emitterConfigs.size());
  for (size_t i = 0; i < emitterConfigs.size(); ++i)
    if (auto point = emitterConfigs[i].firePoint()) realEmitterConfigs[i].firepos = point->position();
}

}  // namespace game
