#include "game/camera/CameraBlur.h"

#include "engine/picture/FrameFilter.h"
#include "engine/picture/Material.h"
#include "engine/platform/Device.h"

namespace game {

REGISTER(CameraBlur)

void CameraBlur::onEnable() {
  constexpr int minMemory = 512;
  if (Device::graphicsMemory < minMemory) setEnabled(false);
}
void CameraBlur::onDisable() {
  if (filter) filter->setEnabled(false);
}
void CameraBlur::onDestroy() { destroy(CurMaterial); }

void CameraBlur::onFrame() {
  if (startLerpTime > 0 && timer < startLerpTime) {
    timer += Time::delta;
    float fraction = std::min(timer / startLerpTime, 1.f);
    cursampleDist = sampleDist * fraction;
    curColor = lerp(Colour::clear, color, fraction);
    return;
  }
  cursampleDist = sampleDist;
  if (changeColorTime <= 0) {
    curColor = color;
    return;
  }
  if (timer < startLerpTime + changeColorTime) timer += Time::delta;
  curColor = lerp(color, endColor, (timer - startLerpTime) / changeColorTime);
}

// The material is updated here, after all `onFrame` methods, so that changes made by other components are visible in
// the same frame.
void CameraBlur::onLateFrame() {
  if (!filter) filter = object().getOrAdd<FrameFilter>();
  filter->setEnabled(!CurShader.empty());
  if (CurShader.empty()) return;
  if (!CurMaterial) CurMaterial = Material::create(CurShader);
  filter->material = CurMaterial;
  CurMaterial->setFloat("_fSampleDist", cursampleDist);
  CurMaterial->setFloat("_fNoEffectRange", noeffectRange);
  CurMaterial->setColour("_Color", curColor);
}

void CameraBlur::Init(float dis, float range, Colour tint, float lerpTime) {
  sampleDist = dis;
  noeffectRange = range;
  color = endColor = tint;
  changeColorTime = 0;
  startLerpTime = lerpTime;
  if (lerpTime > 0) return;
  cursampleDist = dis;
  curColor = tint;
}
void CameraBlur::Reset() {
  timer = cursampleDist = 0;
  curColor = Colour::clear;
}
void CameraBlur::SetCameraEndColor(Colour endcol, float time) {
  endColor = endcol;
  changeColorTime = time;
}

}  // namespace game
