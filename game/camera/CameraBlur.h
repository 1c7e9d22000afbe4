// A blur and tint over what a camera sees; stands beside that camera.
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
  void onEnable() override;  // a device too weak for it switches it off again
  void onFrame() override;
  void onLateFrame() override;
  void onDisable() override;
  void onDestroy() override;

  void Init(float dis, float range, Colour color, float lerpTime);
  void Reset();
  void SetCameraEndColor(Colour endcol, float time);

  std::string CurShader;       // without one, frames pass unchanged
  float sampleDist = 1;        // full strength
  float noeffectRange = 0.7f;  // the share of the picture that is spared
  float timer = 0;             // since it was opened
  float cursampleDist = 0;
  Colour color;  // once faded in
  Colour curColor = Colour::clear;
  Colour endColor = Colour::clear;  // to which `color` then changes
  float changeColorTime = 0;        // 0: it doesn't
  float startLerpTime = 1;

 private:
  Ref<Material> CurMaterial;
  Ref<FrameFilter> filter;
};

}  // namespace game
