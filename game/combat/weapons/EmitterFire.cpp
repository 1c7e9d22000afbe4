// Decides when a weapon fires, and creates its shots.
#include "engine/core/Log.h"
#include "engine/input/Input.h"
#include "engine/motion/Animator.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "engine/sound/AudioSource.h"
#include "game/camera/CameraFollow.h"
#include "game/combat/shots/Bullet.h"
#include "game/combat/weapons/BulletEmitter.h"
#include "game/combat/weapons/MechPreViewController.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/log/VelkarLog.h"
#include "game/enemies/monster/MonsterControl.h"
#include "game/enemies/monster/MonsterEvents.h"
#include "game/progression/equipment/BulletLevelPropertyConfig.h"
#include "game/run/movement/Character.h"
#include "game/run/movement/Master.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/player/PlayerModelController.h"
#include "game/run/skills/SkillManager.h"
#include "game/spawn/pool/SpawnManager.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/bridge/TvArrows.h"
#include "game/ui/framework/MusicManager.h"

namespace game {

static void setCrosshairVisible(bool isShown) {
  if (KVUIInterface::instance) KVUIInterface::instance->SetIsShowCross(isShown);
}
static void setAllActive(const std::vector<Ref<SceneObject>>& objects, bool isShown) {
  for (auto& o : objects)
    if (o) o->setActive(isShown);
}
// Counts down the time left in a pause. The result is negative if the pause ended between two frames.
static void countDown(float& seconds) {
  if (seconds > 0) seconds -= Time::delta;
}

// ---- Each frame, after the animations ---------------------------------------------------------------
void BulletEmitter::onLateFrame() {
  auto skills = SkillManager::Instance();
  if (skills && (skills->isPlayerSkilling || skills->isWeaponSkilling)) return;
  findCamera();
  if (needRotUpBody) UpdateFirePoint();
  if (weaponHelpTrans && weaponTrans) {
    weaponTrans->setPosition(weaponHelpTrans->position());
    weaponTrans->setRotation(weaponHelpTrans->rotation());
  }
  if (isPreView) return UpdatePreviewBullet();
  auto hero = PlayerControl::instance;
  if (!hero || !hero->isShootMode) {
    if (isFiring_) stopFiring();
    return;
  }
  UpdateTempBulletEmitterConfigData();
  updateRay();
  if (Master::gameMode == GameMode::PassCGing || !Master::IsGameRun()) {
    if (isFiring_ && Master::GameState != GameState::Pause) stopFiring();
    return;
  }
  if (Input::wasPointerReleased()) onRelease();
  switch (type) {
    case BulletEmitterType::单粒子弹: return UpdateSingleShots();
    case BulletEmitterType::自由方向弹幕: return UpdateFreeBullet();
    case BulletEmitterType::水平旋转弹幕:
      return shooterType == ShooterType::普通 ? UpdateHorizonDirect() : UpdateHorizonDirectHighAccuracy();
  }
}

bool BulletEmitter::isFireInputHeld() const {
  return TvArrows::isAnyDown() ||
         (Input::isPointerDown() && !(KVUIInterface::instance && KVUIInterface::instance->IsPointOnUI()));
}
Vec2 BulletEmitter::pointer() const {
  if (!TvArrows::isAnyDown() || !mainCamera) return Input::pointer();
  // The arrow keys of a TV remote aim straight ahead of the hero.
  auto& hero = PlayerControl::instance->object();
  Vec3 pixel = mainCamera->worldToScreen(hero.position() + hero.forward() * 16 + hero.up() * 3);
  return {pixel.x, pixel.y};
}

void BulletEmitter::onRelease() {
  if (type == BulletEmitterType::自由方向弹幕) {
    if (!emitterConfigs.empty() && emitterConfigs[0].firePoint()) emitterConfigs[0].firePoint()->setActive(false);
    if (CameraFollow::Instance) CameraFollow::Instance->StopCameraFocus();
  }
  if (type == BulletEmitterType::水平旋转弹幕) {
    setCrosshairVisible(false);
    if (shootBulletType == int(ShootBulletType::点击)) ResetCiclBullet();
  }
}
void BulletEmitter::ResetCiclBullet() {
  isFireShuttleBullets = isClickLock = false;
  resetBulletCd = true;
}

void BulletEmitter::keepFiring() {
  isFiring_ = needRotUpBody = true;
  FireOtherShuttleBullets(false);
  PlayerControl::instance->PlayFireAni();
  setAllActive(mechFireShellCases, true);
}
void BulletEmitter::stopFiring() {
  isFiring_ = needRotUpBody = false;
  HideAllFireParticles();
  setAllActive(mechFireShellCases, false);
  // `onRelease` also does this, but it isn't called if the player lifts their finger while the game is paused.
  if (CameraFollow::Instance) CameraFollow::Instance->StopCameraFocus();
  auto hero = PlayerControl::instance;
  if (hero && hero->playerModelCtrl) hero->playerModelCtrl->StopFireAni();
}

// ---- Single shots -----------------------------------------------------------------------------------
void BulletEmitter::UpdateSingleShots() {
  if (magazine <= 0) return Fire(0, true);
  if (isFireInputHeld() && CanFire(0)) {
    fireTargetPos = GetWorldTargetPos(pointer(), false);
    Fire(0, true);
  }
  CheckMagazine();
}
void BulletEmitter::Fire(int id, bool createBullet) {
  if (isLoading || size_t(id) >= emitterConfigs.size()) return;
  auto& config = emitterConfigs[size_t(id)];
  ++shootNum;
  if (auto anim = config.firePointAnim()) anim->setTrigger("FireTrigger");
  config.shootTimer -= 1;
  if (canPlayShootSound) startRoutine(PlayShootSound());
  if (canPlayFireParticle) startRoutine(CreateFireParticle());
  if (createBullet) CreateBullet(id, false);
}
void BulletEmitter::CheckMagazine() {
  if (isLoading) {
    loadingTime += Time::delta;
    if (loadingTime <= TotalLoadingTime) return;
    isLoading = false;
    shootTimer = 0;
    if (mainCamera) fireTargetPos = mainCamera->screenToWorld({crossPosition.x, crossPosition.y, laserLength});
  } else if (shootNum >= magazine) {
    isLoading = true;
    shootNum = 0;
    loadingTime = 0;
  }
}
bool BulletEmitter::CanFire() {
  shootTimer += Time::delta * shootRate;
  return shootTimer >= 1 && !isLoading;
}
bool BulletEmitter::CanFire(int id) {
  if (size_t(id) >= emitterConfigs.size()) return false;
  float& timer = emitterConfigs[size_t(id)].shootTimer;
  timer = std::min(1.f, timer + Time::delta * shootRate);  // save up no more than one shot
  return timer >= 1;
}

// ---- Firing at the touched point --------------------------------------------------------------------
// Shows the muzzle. Shots that were hidden with it in mid-flight are first returned to their pool, because they
// couldn't finish their flight while they were hidden.
static void showMuzzle(SceneObject& muzzle) {
  if (muzzle.isSelfActive()) return;
  for (int i = muzzle.childCount(); i-- > 0;)
    if (auto bullet = muzzle.child(i)->get<Bullet>()) bullet->OnBulletEnter();
  muzzle.setActive(true);
}
void BulletEmitter::UpdateFreeBullet() {
  setCrosshairVisible(true);
  bool held = isFireInputHeld();
  if (held) {
    auto hero = PlayerControl::instance;
    bool isInAir = hero->character && hero->character->isInArir;
    if (!isInAir && CameraFollow::Instance) CameraFollow::Instance->StartCameraFocus();
    fireTargetPos = GetWorldTargetPos(pointer(), true);
    keepFiring();
  } else {
    idle();
  }
  if (cdtime > 0) return countDown(cdtime);
  resetBulletCd = false;
  if (!held || isFireShuttleBullets) return;
  if (!emitterConfigs.empty() && emitterConfigs[0].firePoint()) showMuzzle(*emitterConfigs[0].firePoint());
  startRoutine(FireMainShuttleBullets());
}
// Called while the player isn't shooting. Reloads the secondary weapons, and ends the shooting animation when no burst
// is in progress.
void BulletEmitter::idle() {
  for (size_t i = 2; i < emitterConfigs.size(); ++i)
    emitterConfigs[i].shootTimer += Time::delta * emitterConfigs[i].showRate();
  if (isFireShuttleBullets)
    PlayerControl::instance->PlayFireAni();
  else if (isFiring_)
    stopFiring();
}

// ---- Firing horizontally towards the touched point --------------------------------------------------
void BulletEmitter::UpdateHorizonDirectHighAccuracy() {
  bool held = isFireInputHeld();
  if (held) {
    Vec3 aim = GetWorldTargetPos(pointer(), true);
    setCrosshairVisible(false);
    auto frame = object().parent();
    auto muzzle = emitterConfigs.empty() ? nullptr : emitterConfigs[0].firePoint();
    if (frame && muzzle) {
      aim = frame->toLocal(aim);
      aim.y = frame->toLocal(muzzle->position()).y;
      aim = frame->toWorld(aim);
    }
    fireTargetPos = aim;
    keepFiring();
  } else {
    idle();
  }
  bool isReady = (cdtime <= 0 || resetBulletCd) && minCdTime <= 0;
  if (!isReady) {
    countDown(cdtime);
    return countDown(minCdTime);
  }
  resetBulletCd = false;
  if (held && !isFireShuttleBullets) startRoutine(FireMainShuttleBullets());
}

void BulletEmitter::UpdateHorizonDirect() {
  bool isAiming = isFireInputHeld();
  if (isAiming) fireTargetPos = GetWorldTargetPos(pointer(), false);
  if (cdtime > 0) return countDown(cdtime);
  if (isAiming) {
    isKeyPress = true;
    crossPosition = pointer();
    return fireReadyMuzzles();
  }
  if (std::exchange(isKeyPress, false)) return;
  for (auto& config : emitterConfigs)
    if (config.shootTimer < 0) config.shootTimer += Time::delta * config.showRate();
}
void BulletEmitter::fireReadyMuzzles() {
  float now = float(Time::now);
  bool hasFired = false;
  for (size_t i = 0; i < emitterConfigs.size(); ++i) {
    auto& config = emitterConfigs[i];
    config.shootTimer += Time::delta * config.showRate();
    if (config.shootTimer < 0) continue;
    if (auto anim = config.firePointAnim()) anim->setTrigger("FireTrigger");
    config.shootTimer -= 1;
    CreateBullet(int(i), false);
    if (now > nextFireParticleTime) flash(config);
    hasFired = true;
  }
  if (!hasFired) return;
  playSound();
  nextFireParticleTime = now + fireParticleDuration;
}

// ---- Bursts -----------------------------------------------------------------------------------------
Routine BulletEmitter::FireMainShuttleBullets() {
  isFireShuttleBullets = true;
  auto record = shots();
  int count = record ? record->bulletNumber : 0;
  float pause = record ? record->shootRate : 0;
  // When the next shot is due. A long frame may contain several shots. If the pause before the burst ended between two
  // frames, the burst has started late, and `cdtime` is negative.
  double next = Time::now + double(std::min(cdtime, 0.f));
  for (int i = 0; i < count; ++i) {
    if (!Master::IsGameRun()) {
      isFireShuttleBullets = false;
      co_return;
    }
    CreateBullet(0, false);
    DoScreenRayHurt();
    playBurstEffects();
    next += pause;
    if (next > Time::now) co_await seconds(next - Time::now);
  }
  endBurst(float(Time::now - next));
  co_await nextFrame();
}
void BulletEmitter::playBurstEffects() {
  float now = float(Time::now);
  if (now > nextFireParticleTime)
    for (size_t i = 0; i < std::min<size_t>(2, emitterConfigs.size()); ++i)
      if (auto shown = emitterConfigs[i].fireParticle()) shown->setActive(true);
  playSound();
  nextFireParticleTime = now + fireParticleDuration;
}
void BulletEmitter::endBurst(float secondsLate) {
  isFireShuttleBullets = false;
  minCdTime = MinCdTime - secondsLate;
  cdtime = pauseAfterBurst() - secondsLate;
}
float BulletEmitter::pauseAfterBurst() {
  bool isHorizontal = type == BulletEmitterType::水平旋转弹幕;
  if (isHorizontal && shootBulletType == int(ShootBulletType::传统)) return MinCdTime;
  if (isHorizontal && shootBulletType == int(ShootBulletType::点击))
    return std::exchange(isClickLock, true) ? ClickMinTime : MinCdTime;
  return CdTime;
}

void BulletEmitter::FireOtherShuttleBullets(bool isPreview) {
  for (size_t i = 2; i < emitterConfigs.size(); ++i) {
    auto& config = emitterConfigs[i];
    if (!config.firePoint() || !config.bulletPrefab()) return;
    config.shootTimer += Time::delta * config.showRate();
    if (config.shootTimer < 0) continue;
    config.shootTimer = -1;
    CreateOtherBullets(int(i), isPreview);
  }
}

// ---- Preview in the armour screen -------------------------------------------------------------------
void BulletEmitter::UpdatePreviewBullet() {
  UpdateTempBulletEmitterConfigData();
  FireOtherShuttleBullets(true);
  if (cdtime > 0) return countDown(cdtime);
  if (!isFireShuttleBullets) startRoutine(PreviewFireMainShuttleBullets());
}
Routine BulletEmitter::PreviewFireMainShuttleBullets() {
  isFireShuttleBullets = true;
  auto record = shots();
  int count = record ? record->bulletNumber : 0;
  float pause = record ? record->shootRate : 0;
  for (int i = 0; i < count; ++i) {
    fireTargetPos = object().position() + previewOffsetTarget;
    CreateBullet(0, true);
    resetBulletCd = false;
    for (float waited = 0; waited < pause && !resetBulletCd; waited += Time::delta) co_await endOfFrame();
  }
  cdtime = CdTime;
  minCdTime = MinCdTime;
  isFireShuttleBullets = false;
  co_await nextFrame();
}

// ---- Shots ------------------------------------------------------------------------------------------
float BulletEmitter::shotDamageFactor() {
  auto hero = PlayerControl::Instance();
  return hero && hero->character ? hero->character->shotDamageFactor() : 1;
}
Ref<SceneObject> BulletEmitter::acquireBullet(Ref<SceneObject> prefab, bool isPreview) {
  if (!prefab) {
    Log::warning(object().path() + " has no bullet prefab for level " + std::to_string(level));
    return nullptr;
  }
  auto stage = MechPreViewController::instance;
  auto pools = SpawnManager::instance;
  auto made = isPreview ? (stage ? stage->GetSpawnObjectByPrefab(prefab) : nullptr)
                        : (pools ? pools->GetSpawnObjectByPrefab(prefab, false) : nullptr);
  if (made) made->setActive(true);
  return made;
}

Ref<Bullet> BulletEmitter::CreateBullet(int id, bool isPreview) {
  if (id < 0 || size_t(id) >= emitterConfigs.size()) return nullptr;
  if (std::exchange(needCreateFireWave, false)) GameEventDispatcher::dispatcherEvent(&object(), MonsterAwakeEvent());
  auto& config = emitterConfigs[size_t(id)];
  bool isTemporary = tempBulletPrefab && !isPreview;
  auto made = acquireBullet(isTemporary ? tempBulletPrefab : config.bulletPrefab(), isPreview);
  auto bullet = made ? made->get<Bullet>() : nullptr;
  if (!bullet) return nullptr;
  bool isFree = type == BulletEmitterType::自由方向弹幕;
  if (isFree && config.firePoint()) {
    made->setParent(config.firePoint());
    made->setLocalPosition({});
    made->setLocalRotation({});
  } else {
    made->setParent(&object());
    made->setPosition(realEmitterConfigs[size_t(id)].firepos);
    made->lookAt(fireTargetPos);
  }
  bullet->isPreView = isPreview;
  bullet->isNoDamage = isFree;
  aimShot(*bullet);
  bullet->damage *= shotDamageFactor();
  bullet->bulletBombDamage *= shotDamageFactor();
  if (isPreview) bullet->range = 20;
  bullet->damageRangeLow = damageRangeLow;
  bullet->damageRangeHigh = damageRangeHigh;
  if (isFree && bullet->exploreEffect && bullet->exploreEffect != bulletHitEffect) {
    bulletHitEffect = bullet->exploreEffect;
    CreateBulletHitEffectsCache();
  }
  return bullet;
}
void BulletEmitter::aimShot(Bullet& bullet) {
  if (shooterType == ShooterType::普通 && !isPreView) return bullet.Init(fireTargetPos, 0, nullptr);
  bool isFree = type == BulletEmitterType::自由方向弹幕;
  bool isHoming = type == BulletEmitterType::水平旋转弹幕 && shootBulletType != int(ShootBulletType::传统);
  auto monster = isHoming && !isPreView ? GetTargetMonster(pointer()) : nullptr;
  float aside = 0;
  if (!angleoffsetList.empty()) {
    angleoffsetIndex %= angleoffsetList.size();
    aside = angleoffsetList[angleoffsetIndex++];
  }
  bullet.Init(isFree && !isPreView ? lockRayEndPos : fireTargetPos, aside, monster);
  if (mechProCfg && shots() == mechProCfg.get())
    bullet.SetAddAttri(*mechProCfg);
  else if (roleBulletProCfg)
    bullet.SetAddAttri(*roleBulletProCfg);
}

void BulletEmitter::CreateOtherBullets(int id, bool isPreview) {
  if (id < 0 || size_t(id) >= emitterConfigs.size()) return;
  auto& config = emitterConfigs[size_t(id)];
  auto muzzle = config.firePoint();
  auto made = muzzle ? acquireBullet(config.bulletPrefab(), isPreview) : nullptr;
  auto bullet = made ? made->get<Bullet>() : nullptr;
  if (!bullet) return;
  made->setParent(bullet->shouldStayAtMuzzle() ? muzzle : nullptr);
  made->setPosition(muzzle->position());
  made->setRotation(muzzle->rotation());
  bullet->isPreView = isPreview;
  bullet->damage = config.bulletDamage() * shotDamageFactor();
  bullet->damageRangeLow = bullet->damageRangeHigh = 1;
  bullet->range = isPreview ? 20 : 40;
  if (isPreview || shooterType == ShooterType::普通)
    return bullet->Init(made->position() + made->forward() * 40, 0, nullptr);
  auto pointed = monsterUnderCrosshair();
  Vec3 aim = pointed ? pointed->point : fireTargetPos;
  made->lookAt(aim);
  bool isHoming = pointed && bullet->type == BulletType::跟踪导弹;
  bullet->Init(aim, 0, isHoming ? pointed->object().getInParents<MonsterControl>() : nullptr);
}

// ---- Sounds and flashes -----------------------------------------------------------------------------
void BulletEmitter::playSound() {
  float now = float(Time::now);
  if (now <= nextPlaySoundTime) return;
  nextPlaySoundTime = now + soundDuration;
  if (MusicManager::instance && MusicManager::instance->IsMusicOn()) playShotSound();
}
void BulletEmitter::playShotSound() {
  if (!audioSource || !shootSound) return;
  // Vary the pitch, because the sound is repeated quickly.
  audioSource->pitch = 1 + 0.04f * float(std::sin(37 * Time::now));
  audioSource->playOneShot(shootSound);
}

}  // namespace game
