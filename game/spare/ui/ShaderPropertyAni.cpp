/*
 * Animates one named material property with a tween in unscaled time. The tween moves a share from
 * 0 to 1, and `show` blends the pair of end points that `SType` selects and writes the result to
 * `curMaterial`. `Init` must run before the setters are used, unless `curMaterial` was assigned
 * beforehand.
 */
#include "game/spare/ui/ShaderPropertyAni.h"

#include "engine/motion/Tween.h"
#include "engine/picture/Renderer.h"

namespace game {

REGISTER(ShaderPropertyAni)

void ShaderPropertyAni::onEnable() {
  if (IsAuto) Init();
}
Ref<Tweening> ShaderPropertyAni::Init() {
  // A restart would otherwise leave the earlier tween writing to the same property.
  if (shaderTween) shaderTween->kill();
  if (!curMaterial) curMaterial = get<Renderer>()->ownMaterial();
  progress_ = 0;
  Ref<ShaderPropertyAni> self = this;
  auto read = [self] { return Vec4{self->progress_}; };
  auto write = [self](Vec4 v) { self->show(v.x); };
  shaderTween = Tweening::start(self, {read, write}, {1}, Duration);
  shaderTween->setUnscaled()->setDelay(DelayTime)->onEnd(whileAlive(this, &ShaderPropertyAni::OnAniOver));
  return Curve.keys.empty() ? shaderTween->setEase(Ease::Linear) : shaderTween->setEase(Curve);
}
void ShaderPropertyAni::show(float v) {
  progress_ = v;
  // The share isn't limited here, so a curve that goes above 1 takes the value past its end point.
  auto between = [v](float from, float to) { return from + (to - from) * v; };
  switch (SType) {
    case ShaderPropertyType::小数变化: return SetFloat(between(FFrom, FTo));
    case ShaderPropertyType::颜色变化:
      return SetColor(
          {between(CFrom.r, CTo.r), between(CFrom.g, CTo.g), between(CFrom.b, CTo.b), between(CFrom.a, CTo.a)});
    // The change is cut off towards zero: from 0 to 10, a share of 0.25 gives 2, and from 10 to 0
    // it gives 8.
    case ShaderPropertyType::整数变化: return SetInt(IFrom + int(float(ITo - IFrom) * v));
  }
}
void ShaderPropertyAni::SetInt(int v) { curMaterial->setInt(PropertyName, v); }
void ShaderPropertyAni::SetFloat(float v) { curMaterial->setFloat(PropertyName, v); }
void ShaderPropertyAni::SetColor(Colour v) { curMaterial->setColour(PropertyName, v); }

}  // namespace game
