#include "game/spare/ui/UIMaskHide.h"

#include "engine/interface/Box.h"
#include "engine/motion/Tween.h"

namespace game {

REGISTER(UIMaskHide)

void UIMaskHide::onCreate() {
  m_start = std::max(1.f, m_start);
  m_final = std::max(1.f, m_final);
}
void UIMaskHide::onEnable() {
  if (m_auto) init(true);
}
void UIMaskHide::onDisable() {
  if (m_auto) initStart();
}

Ref<Box> UIMaskHide::m_rect() { return _rect ? _rect : _rect = get<Box>(); }
void UIMaskHide::show() {
  Vec3 place = object().localPosition();
  object().setLocalPosition({place.x, place.y, place.z + (m_isAdd ? 1 : -1)});
  m_isAdd = !m_isAdd;
}
void UIMaskHide::resize(float size) {
  auto rect = m_rect();
  Vec2 before = rect->size;
  rect->setExtent({size, size});
  if (m_type == MaskAxis::Horizontal)
    rect->size.y = before.y;
  else
    rect->size.x = before.x;
  size_ = size;
  show();
}
void UIMaskHide::setSizeImmediately(float size) {
  if (m_tween) m_tween->kill();
  resize(size);
}
Ref<Tweening> UIMaskHide::init(bool isForward) {
  setSizeImmediately(isForward ? m_start : m_final);
  Ref<UIMaskHide> self = this;
  auto read = [self] { return Vec4{self->size_}; };
  auto write = [self](Vec4 v) { self->resize(v.x); };
  m_tween = Tweening::start(self, {read, write}, {isForward ? m_final : m_start}, m_duration);
  m_tween->setUnscaled()->setDelay(isForward ? m_delay : 0)->onEnd(whileAlive(this, &UIMaskHide::OnAniOver));
  return curve.keys.empty() ? m_tween : m_tween->setEase(curve);
}

}  // namespace game
