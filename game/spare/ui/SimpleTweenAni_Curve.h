#pragma once
#include "engine/core/Names.h"
#include "engine/motion/Tween.h"
#include "game/common/Common.h"
#include "game/ui/framework/motion/SimpleTweenAni.h"

namespace game {

// A `SimpleTweenAni` that uses `curve` by default. For rotations, `from` is in local space and `to` in world space.
class SimpleTweenAni_Curve final : public SimpleTweenAni {
 public:
  COMPONENT(SimpleTweenAni_Curve, SimpleTweenAni, curve)
  SimpleTweenAni_Curve() { isUseCurve = true; }
  Curve curve;

 private:
  Ref<Tweening> makeTween() override;
};

}  // namespace game
