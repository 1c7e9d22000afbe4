// The part of PlayerModelController that handles weapons.
#include "game/combat/weapons/BulletEmitter.h"
#include "game/progression/equipment/BulletLevelPropertyConfig.h"
#include "game/run/player/AnimatorControl.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/player/PlayerModelController.h"
#include "game/ui/bridge/KVUIInterface.h"

namespace game {

// Clears the fire point of the first config only. An emitter without configs, or whose fire point
// is null, just loses its particles.
static void clearMuzzle(BulletEmitter& emitter) {
  emitter.HideAllFireParticles();
  auto muzzle = emitter.emitterConfigs.empty() ? nullptr : emitter.emitterConfigs[0].firePoint();
  if (!muzzle) return;
  for (auto& bullet : muzzle->children()) bullet->send("ForceClearBullet", Need::None);
}
// The crosshair and the player's `AirWall` are switched together; either may be missing.
static void setCrosshairVisible(bool isShown) {
  if (KVUIInterface::instance) KVUIInterface::instance->SetIsShowCross(isShown);
  if (auto player = PlayerControl::Instance(); player && player->AirWall) player->AirWall->setActive(isShown);
}

void PlayerModelController::PlayFireAni() { aniControl->PlayFireAni(); }
void PlayerModelController::StopFireAni() { aniControl->StopFireAni(); }

void PlayerModelController::copyShootingState(const PlayerModelController& other) {
  // `ShowTank` uses `aniControl` without a check, so this model needs its control before the state
  // is copied.
  if (other.driveOnTank) ShowTank();
  // Pairs emitters by index and stops at the shorter list, so extra emitters keep their own state.
  for (size_t i = 0; i < std::min(BulletEmitters.size(), other.BulletEmitters.size()); ++i)
    if (BulletEmitters[i] && other.BulletEmitters[i]) BulletEmitters[i]->copyShootingState(*other.BulletEmitters[i]);
}
void PlayerModelController::ChangeShootType(BulletEmitterType shootType) {
  for (auto& emitter : BulletEmitters) {
    if (!emitter) continue;
    // Remembers one step back only. Going from type A to B to C leaves B in `pretype`, and
    // `ResetShootType` then returns to B.
    emitter->pretype = std::exchange(emitter->type, shootType);
    if (shootType == BulletEmitterType::水平旋转弹幕) emitter->hideRay();
  }
  // 单粒子弹 leaves the crosshair as it is, 自由方向弹幕 shows it, and other types hide it.
  if (shootType != BulletEmitterType::单粒子弹) setCrosshairVisible(shootType == BulletEmitterType::自由方向弹幕);
}
void PlayerModelController::ResetShootType() {
  for (auto& emitter : BulletEmitters) {
    if (!emitter) continue;
    emitter->ChangeShootBulletType(0);  // depends on the current `type`, so call it before `type` is restored
    emitter->type = emitter->pretype;
    // Inactive emitters don't count, so the weapon that `setTankActive` has switched off can't
    // bring the crosshair back.
    if (emitter->object().isActive() && emitter->type == BulletEmitterType::自由方向弹幕) setCrosshairVisible(true);
  }
}
void PlayerModelController::UseTempBullet(std::shared_ptr<BulletLevelPropertyConfig> config, Ref<SceneObject> bullet,
                                          bool use) {
  for (auto& emitter : BulletEmitters)
    if (emitter) emitter->UseTempBullet(config, bullet, use);
}
void PlayerModelController::ResetFireWave() {
  for (auto& emitter : BulletEmitters)
    if (emitter) emitter->ResetFireWave();
}

void PlayerModelController::EnableBulletEmitter(bool enable) {
  for (auto& emitter : BulletEmitters) {
    if (!emitter) continue;
    emitter->setEnabled(enable);
    // The ray is hidden when enabling too, so an emitter starts without an old one.
    emitter->hideRay();
    if (!enable) clearMuzzle(*emitter);
  }
}
void PlayerModelController::HideFire() {
  for (auto& emitter : BulletEmitters) {
    if (!emitter) continue;
    emitter->hideRay();
    clearMuzzle(*emitter);
  }
}
// Unlike `HideFire`, this also hides the launch port and leaves bullets attached to the muzzle
// alone.
void PlayerModelController::HideFireRayLine() {
  for (auto& emitter : BulletEmitters) {
    if (!emitter) continue;
    emitter->hideRay();
    emitter->HideAllFireParticles();
    if (emitter->launchportTrans) emitter->launchportTrans->setActive(false);
  }
}

// ---- The tank ------------------------------------------------------------------------------------------
void PlayerModelController::ShowTank() {
  setTankActive(true);
  aniControl->playIdle(0);
}
// Doesn't touch the animation, whereas `ShowTank` switches to idle 0.
void PlayerModelController::HideTank() { setTankActive(false); }
void PlayerModelController::setTankActive(bool isUsed) {
  driveOnTank = isUsed;
  // The comparison makes the two weapons exclusive: with the tank in use, index 0 gets false and
  // index 1 gets true; without it, the reverse. Emitters from index 2 on aren't changed.
  for (size_t i = 0; i < 2 && i < BulletEmitters.size(); ++i)
    if (BulletEmitters[i]) BulletEmitters[i]->object().setActive(isUsed == (i == 1));
  if (TankObj) TankObj->setActive(isUsed);
}

}  // namespace game
