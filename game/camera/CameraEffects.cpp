#include "game/camera/CameraEffects.h"

#include "engine/core/Random.h"
#include "game/camera/CameraBlur.h"
#include "game/camera/CameraFollow.h"

namespace game {

REGISTER(CameraEffects)

void CameraEffects::onCreate() {
  Instance = this;
  cam = get<CameraFollow>();
}

void CameraEffects::onFrame() {
  Vec3 offset = shaking ? shake() : Vec3::zero;
  if (cam) cam->shakeOffset = offset;
}

// ---- Shaking -------------------------------------------------------------------------------------
void CameraEffects::ShakeCamera(float intensity, float length, bool /*vibrate*/) {
  shakeLength = length;
  shakeIntensity = intensity;
  shaking = true;
  timeCounter = 0;
}
void CameraEffects::ShakeCameraByDistance(Vec3 source, float maxDistance, float intensity, float length) {
  float fraction = maxDistance > 0 ? clamp01(distance(object().position(), source) / maxDistance) : 1;
  ShakeCamera(distanceAmplitudeCurve.at(fraction) * intensity, length, false);
}
Vec3 CameraEffects::shake() {
  timeCounter += Time::delta;
  float amplitude = shakeAmplitudeCurve.at(shakeLength > 0 ? timeCounter / shakeLength : 1);
  Vec3 goal = Random::pointOnSphere() * (shakeIntensity * amplitude);
  target = smoothDamp(target, goal, tVel, 2 * Time::delta, Time::delta);
  if (timeCounter > shakeLength) shaking = false;
  return target;
}

// ---- Accelerations -------------------------------------------------------------------------------
void CameraEffects::StartSpeedEffect(float duration) {
  stopRoutine("playSpeedEffect");
  startRoutine(playSpeedEffect(duration));
}
Routine CameraEffects::playSpeedEffect(float duration) {
  constexpr float delay = 0.3f;
  openEffect = true;
  co_await seconds(delay);
  if (AccParticle) AccParticle->setActive(true);
  co_await seconds(duration - delay);
  openEffect = false;
  if (AccParticle) AccParticle->setActive(false);
}
void CameraEffects::StopSpeedEffect() {
  if (!openEffect) return;
  stopRoutine("playSpeedEffect");
  openEffect = false;
  if (AccParticle) AccParticle->setActive(false);
}

// ---- High jumps ----------------------------------------------------------------------------------
void CameraEffects::StartHighJumpEffect(float /*duration*/) {
  if (BlurEffect && BlurEffect->isEnabled()) return;
  isHighJumpEffectActive = true;
  if (HighJumpParticle) HighJumpParticle->setActive(true);
  if (highJumpAddColorRange <= 0 || !BlurEffect) return;
  BlurEffect->setEnabled(true);
  BlurEffect->Reset();
  BlurEffect->Init(0, 1 - highJumpAddColorRange, highJumpAddColor, 1);
}
void CameraEffects::StopHighJumpEffect() {
  if (!isHighJumpEffectActive) return;
  isHighJumpEffectActive = false;
  if (HighJumpParticle) HighJumpParticle->setActive(false);
  CloseCameraBlur();
}

// ---- The blur ------------------------------------------------------------------------------------
void CameraEffects::OpenCameraBlur() {
  if (!BlurEffect) return;
  StopHighJumpEffect();
  BlurEffect->setEnabled(true);
  BlurEffect->timer = 0;
  BlurEffect->curColor = Colour::clear;
}
void CameraEffects::OpenCameraBlur(float dis, float range, Colour color, float lerpTime) {
  if (!BlurEffect) return;
  OpenCameraBlur();
  BlurEffect->Init(dis, range, color, lerpTime);
}
void CameraEffects::CloseCameraBlur() {
  if (BlurEffect) BlurEffect->setEnabled(false);
}
void CameraEffects::SetCameraEndColor(Colour color, float time) {
  if (BlurEffect) BlurEffect->SetCameraEndColor(color, time);
}

}  // namespace game
