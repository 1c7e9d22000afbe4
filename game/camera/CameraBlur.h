// Blurs and tints the image of a camera. This component must be on the camera's object.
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

  std::string CurShader;            // name of the shader; if empty, the image isn't changed
  float sampleDist = 1;             // strength of the blur once it has faded in
  float noeffectRange = 0.7f;       // radius of the area that stays unchanged; 1 reaches the corners
  float timer = 0;                  // seconds spent so far on the fade-in and the change to `endColor`
  float cursampleDist = 0;          // current strength of the blur
  Colour color;                     // tint once the effect has faded in
  Colour curColor = Colour::clear;  // current tint
  Colour endColor = Colour::clear;  // once the effect has faded in, the tint changes to this colour
  float changeColorTime = 0;        // duration of the change to `endColor`, in seconds; 0 keeps `color`
  float startLerpTime = 1;          // fade-in time in seconds

 private:
  Ref<Material> CurMaterial;
  Ref<FrameFilter> filter;
};

}  // namespace game
