// Blurs and tints the picture of a camera. This component is on the camera's object.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class FrameFilter;
class Material;
}  // namespace engine

namespace game {

class CameraBlur final : public Component {
 public:
  COMPONENT(CameraBlur, Component, CurShader, sampleDist, noeffectRange, timer, cursampleDist, color, curColor,
            endColor, changeColorTime, startLerpTime, Reset)
  void onEnable() override;  // disables the component on devices with little graphics memory
  void onFrame() override;
  void onLateFrame() override;
  void onDisable() override;
  void onDestroy() override;

  void Init(float dis, float range, Colour color, float lerpTime);
  void Reset();
  void SetCameraEndColor(Colour endcol, float time);

  std::string CurShader;            // if empty, the picture isn't changed
  float sampleDist = 1;             // strength of the blur after fading in
  float noeffectRange = 0.7f;       // fraction of the picture that stays clear
  float timer = 0;                  // seconds since the effect was started
  float cursampleDist = 0;          // current strength of the blur
  Colour color;                     // tint after fading in
  Colour curColor = Colour::clear;  // current tint
  Colour endColor = Colour::clear;  // `color` changes to this after fading in
  float changeColorTime = 0;        // seconds from `color` to `endColor`; 0 for no change
  float startLerpTime = 1;          // seconds of fading in

 private:
  Ref<Material> CurMaterial;
  Ref<FrameFilter> filter;
};

}  // namespace game
