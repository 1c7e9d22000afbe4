/*
 * Watches for new touches every frame instead of relying on a control's click. A hit shows
 * `clickPar` and schedules `HidePar`.
 */
#include "game/spare/ui/ButtonClickEffect.h"

#include "engine/input/Input.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Control.h"

namespace game {

REGISTER(ButtonClickEffect)

void ButtonClickEffect::onEnable() {
  box_ = get<Box>();
  canvas_ = object().getInParents<Canvas>();
  cancelCalls("HidePar");
  HidePar();
}
void ButtonClickEffect::onFrame() {
  for (auto& touch : Input::touches())
    if (touch.phase == TouchPhase::Began && isHitAt(touch.position)) press();
}
bool ButtonClickEffect::isHitAt(Vec2 pixel) const {
  if (!box_ || !canvas_) return false;
  Vec3 place = canvas_->fromScreen(pixel);
  if (!box_->contains({place.x, place.y})) return false;
  auto control = canvas_->hit({place.x, place.y});
  // A control inside the element or around it doesn't count as covering it.
  return !control || control->object().isSelfOrDescendantOf(object()) ||
         object().isSelfOrDescendantOf(control->object());
}
void ButtonClickEffect::press() {
  // Restarts the time on a repeated press: with `delyTime` 1, presses at 0 and 0.6 seconds hide
  // the effect at 1.6.
  cancelCalls("HidePar");
  clickPar->setActive(true);
  callLater("HidePar", double(delyTime));
}

}  // namespace game
