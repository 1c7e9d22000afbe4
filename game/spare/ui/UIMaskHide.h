#pragma once
#include "engine/core/Curve.h"
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Box;
class Tweening;
}  // namespace engine

namespace game {

ENUM(MaskAxis, Horizontal, Vertical)

// Animates the width or height of its element. If the element clips its children, this gradually reveals or hides them.
class UIMaskHide final : public Component {
 public:
  COMPONENT(UIMaskHide, Component, m_type, m_delay, m_duration, m_start, m_final, m_auto, curve, finalEvent, init,
            initStart, initFinal, show, OnAniOver)
  MaskAxis m_type = MaskAxis::Horizontal;
  float m_delay = 0, m_duration = 0;  // seconds; there is no delay when the animation runs backwards
  float m_start = 0, m_final = 0;     // sizes at the start and end, at least 1
  bool m_auto = false;                // whether the animation starts whenever the component is enabled
  Curve curve;
  Binding finalEvent;

  void onCreate() override;
  void onEnable() override;
  void onDisable() override;
  Ref<Tweening> init(bool isForward);  // animates the size from `m_start` to `m_final`, or in reverse
  void initStart() { setSizeImmediately(m_start); }
  void initFinal() { setSizeImmediately(m_final); }
  void show();  // moves the element along the z axis by 1, alternately forwards and backwards
  void OnAniOver() { finalEvent.call(); }

 private:
  void setSizeImmediately(float size);
  void resize(float size);
  Ref<Box> m_rect();
  Ref<Box> _rect;
  Ref<Tweening> m_tween;
  float size_ = 0;  // current size along the axis
  bool m_isAdd = true;
};

}  // namespace game
