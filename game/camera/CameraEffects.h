// Shakes, the look of accelerations and high jumps, and the blur of the run's camera. Stands on the rig's object.
#pragma once
#include "engine/core/Curve.h"
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class CameraBlur;
class CameraFollow;

class CameraEffects final : public Component {
 public:
  COMPONENT(CameraEffects, Component, Instance, shakeAmplitudeCurve, distanceAmplitudeCurve, timeCounter, shakeLength,
            shakeIntensity, shaking, lightShakeIntensity, BlurEffect, HighJumpParticle, highJumpAddColor,
            highJumpAddColorRange, AccParticle, openEffect, ShakeCamera, MediumCameraShake, LightCameraShake,
            HeavyCameraShake, ShakeCameraByDistance, StartSpeedEffect, StopSpeedEffect, StartHighJumpEffect,
            StopHighJumpEffect, CloseCameraBlur, SetCameraEndColor)
  void onCreate() override;
  void onFrame() override;

  // ---- Shakes: a new one starts over, from the offset that the last has reached ----
  void ShakeCamera(float intensity, float length, bool vibrate);
  void MediumCameraShake(float length) { ShakeCamera(0.75f, length, false); }
  void LightCameraShake(float length) { ShakeCamera(lightShakeIntensity, length, false); }
  void HeavyCameraShake(float length) { ShakeCameraByDistance(Vec3::zero, 200, 1, length); }
  void ShakeCameraByDistance(Vec3 source, float maxDistance, float intensity, float length);

  // ---- Accelerations and high jumps ----
  void StartSpeedEffect(float duration);
  void StopSpeedEffect();
  void StartHighJumpEffect(float duration);  // has no effect while a blur is on
  void StopHighJumpEffect();

  // ---- The blur ----
  void OpenCameraBlur();
  void OpenCameraBlur(float dis, float range, Colour color, float lerpTime);
  void CloseCameraBlur();
  void SetCameraEndColor(Colour color, float time);

  // ---- Without effect on this rig ----
  void SetDefalutFOV(float /*fov*/) {}
  void UpdateDollyZoom() {}

  static inline Ref<CameraEffects> Instance;
  Curve shakeAmplitudeCurve;     // over the share of the shake's time that has gone by
  Curve distanceAmplitudeCurve;  // over the share of a distance shake's reach
  float timeCounter = 0, shakeLength = 0;
  float shakeIntensity = 0;  // the shake's radius
  bool shaking = false;
  float lightShakeIntensity = 0.2f;
  Ref<CameraBlur> BlurEffect;
  Ref<SceneObject> HighJumpParticle;
  Colour highJumpAddColor{0, 0, 1, 0.5f};
  float highJumpAddColorRange = 0.2f;  // the share of the picture that it tints
  Ref<SceneObject> AccParticle;
  bool openEffect = false;

 private:
  Routine speedEffect(float duration);
  Vec3 shake();  // gives the offset of this frame
  Ref<CameraFollow> cam;
  Vec3 target, tVel;  // the offset, and how fast it changes
  bool isHighJump = false;
};

}  // namespace game
