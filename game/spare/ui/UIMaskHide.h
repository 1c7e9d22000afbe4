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

// Lets its rectangle grow along an axis; one that clips uncovers what lies in it.
class UIMaskHide final : public Component {
 public:
  COMPONENT(UIMaskHide, Component, m_type, m_delay, m_duration, m_start, m_final, m_auto, curve, finalEvent, init,
            initStart, initFinal, show, OnAniOver)
  MaskAxis m_type = MaskAxis::Horizontal;
  float m_delay = 0, m_duration = 0;  // seconds; there is no wait on the way back
  float m_start = 0, m_final = 0;     // sizes, at least 1
  bool m_auto = false;                // whenever it is enabled
  Curve curve;
  Binding finalEvent;

  void onCreate() override;
  void onEnable() override;
  void onDisable() override;
  Ref<Tweening> init(bool isForward);
  void initStart() { stand(m_start); }  // at once
  void initFinal() { stand(m_final); }
  void show();  // one nearer or farther, by turns
  void OnAniOver() { finalEvent.call(); }

 private:
  void stand(float size);
  void resize(float size);
  Ref<Box> m_rect();
  Ref<Box> _rect;
  Ref<Tweening> m_tween;
  float size_ = 0;  // along the axis
  bool m_isAdd = true;
};

}  // namespace game
