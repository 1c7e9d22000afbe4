/*
 * Passes `curve` on to the base class and builds rotation tweens itself, applying `from` first if
 * `setFrom` is true.
 */
#include "game/spare/ui/SimpleTweenAni_Curve.h"

namespace game {

REGISTER(SimpleTweenAni_Curve)

Ref<Tweening> SimpleTweenAni_Curve::makeTween() {
  aniCurve = curve;
  if (aniType != StaType::旋转) return SimpleTweenAni::makeTween();
  if (setFrom) object().setLocalEulerAngles(from);
  return tween::rotation(&object(), to, duration, rotateModel);
}

}  // namespace game
