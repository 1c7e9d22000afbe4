/*
 * Eases the width of a mask toward a target width and moves the tip object along with it. Init()
 * must run before SetSliderValue(), which scales its 0 to 1 input by the width measured there.
 */
#include "game/spare/ui/LoadingSliderItem.h"

#include <algorithm>

#include "engine/interface/Box.h"

namespace game {

REGISTER(LoadingSliderItem)

void LoadingSliderItem::Init() {
  constexpr float ahead = 20;
  fromValue = -1;
  maxWidth = get<Box>()->size.x;
  // Positions count from the bar's centre: a width of 400 gives -220, so a full bar puts the tip
  // at 180.
  moveTrasLeftPos = -0.5f * maxWidth - ahead;
  MaskHide->size.x = maxWidth;
  Vec3 p = MoveTras->localPosition();
  MoveTras->setLocalPosition({moveTrasLeftPos + maxWidth, p.y, p.z});
}
void LoadingSliderItem::SetSliderValue(float _value) { toValue = std::clamp(_value, 0.f, 1.f) * maxWidth; }
void LoadingSliderItem::InitSlider() {
  value = 0;
  fromValue = toValue = 1;
}
void LoadingSliderItem::onFrame() {
  if (fromValue == toValue) return;
  toValue = std::max(toValue, 1.f);
  fromValue = lerp(std::max(fromValue, 1.f), toValue, std::min(Time::delta * speed, 1.f));
  // Easing covers only part of the remaining way each frame, so the last unit is skipped.
  if (std::abs(fromValue - toValue) < 1) fromValue = toValue;
  MaskHide->size.x = fromValue;
  Vec3 p = MoveTras->localPosition();
  MoveTras->setLocalPosition({moveTrasLeftPos + fromValue, p.y, p.z});
}
void LoadingSliderItem::shiftSiblingIndex(int places) {
  SceneObject& parts = ForeParts->object();
  int last = parts.parent()->childCount() - 1;
  parts.setSiblingIndex(std::clamp(parts.siblingIndex() + places, 0, last));
}

}  // namespace game
