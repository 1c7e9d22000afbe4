#pragma once
#include "engine/core/Curve.h"
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Material;
class Tweening;
}  // namespace engine

namespace game {

ENUM(ShaderPropertyType, 小数变化, 颜色变化, 整数变化)  // float, colour, integer

// Animates a shader property of a material, linearly or along a curve.
class ShaderPropertyAni final : public Component {
 public:
  COMPONENT(ShaderPropertyAni, Component, IFrom, ITo, FFrom, FTo, CFrom, CTo, PropertyName, SType, Duration, DelayTime,
            Curve, IsAuto, FinishEvent, curMaterial, Play, Init, SetInt, SetFloat, SetColor, OnAniOver)
  int IFrom = 0, ITo = 0;
  float FFrom = 0, FTo = 0;
  Colour CFrom = Colour::clear, CTo = Colour::clear;
  std::string PropertyName;
  ShaderPropertyType SType = ShaderPropertyType::小数变化;
  float Duration = 1, DelayTime = 0;
  engine::Curve Curve;
  bool IsAuto = false;  // whether to start whenever the component is enabled
  Binding FinishEvent;
  Ref<Material> curMaterial;  // by default the renderer's own material

  void onEnable() override;
  void Play() { Init(); }
  Ref<Tweening> Init();
  void SetInt(int);
  void SetFloat(float);
  void SetColor(Colour);
  void OnAniOver() { FinishEvent.call(); }

 private:
  void show(float share);
  Ref<Tweening> shaderTween;
  float progress_ = 0;
};

}  // namespace game
