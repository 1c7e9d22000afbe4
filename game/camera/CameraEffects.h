// Camera effects during a run: shaking, blur, and particles while the hero accelerates, flies or jumps high. This
// component is on the camera rig's object (see CameraFollow.h).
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

  // ---- Shaking. A new shake replaces the current one and continues from its offset. ----
  void ShakeCamera(float intensity, float length, bool vibrate);
  void MediumCameraShake(float length) { ShakeCamera(0.75f, length, false); }
  void LightCameraShake(float length) { ShakeCamera(lightShakeIntensity, length, false); }
  void HeavyCameraShake(float length) { ShakeCameraByDistance(Vec3::zero, 200, 1, length); }
  void ShakeCameraByDistance(Vec3 source, float maxDistance, float intensity, float length);

  // ---- Accelerations and high jumps ----
  void StartSpeedEffect(float duration);
  void StopSpeedEffect();
  void StartHighJumpEffect(float duration);  // ignores `duration`; does nothing while `BlurEffect` is enabled
  void StopHighJumpEffect();

  // ---- The blur ----
  void OpenCameraBlur();
  void OpenCameraBlur(float dis, float range, Colour color, float lerpTime);
  void CloseCameraBlur();
  void SetCameraEndColor(Colour color, float time);

  // ---- Functions that do nothing ----
  void SetDefalutFOV(float /*fov*/) {}
  void UpdateDollyZoom() {}

  static inline Ref<CameraEffects> Instance;
  Curve shakeAmplitudeCurve;     // amplitude as a function of time / `shakeLength`
  Curve distanceAmplitudeCurve;  // amplitude of `ShakeCameraByDistance` as a function of distance / `maxDistance`
  float timeCounter = 0, shakeLength = 0;
  float shakeIntensity = 0;  // maximum offset of the camera in metres
  bool shaking = false;
  float lightShakeIntensity = 0.2f;
  Ref<CameraBlur> BlurEffect;
  Ref<SceneObject> HighJumpParticle;
  Colour highJumpAddColor{0, 0, 1, 0.5f};
  float highJumpAddColorRange = 0.2f;  // width of the tinted border; 1 reaches the centre of the image
  Ref<SceneObject> AccParticle;
  bool openEffect = false;

 private:
  Routine playSpeedEffect(float duration);
  Vec3 shake();  // returns the camera's offset for this frame
  Ref<CameraFollow> cam;
  Vec3 target, tVel;  // current offset and its velocity
  bool isHighJumpEffectActive = false;
};

}  // namespace game
