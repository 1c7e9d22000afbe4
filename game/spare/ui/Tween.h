#pragma once
#include "engine/core/Curve.h"
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/utility/Listeners.h"

namespace game {

// Tells a value in every frame, along a curve: what moves by it is up to those who listen.
class Tween final : public Component {
 public:
  COMPONENT(Tween, Component, m_pCurve, Duration, m_bAutoManager, m_fMinValue, m_fMaxValue, RepeatTimes, Revert, Play,
            SetDuration, SetCurve)
  Curve m_pCurve;  // none: a straight line between the two values
  float Duration = 0;
  bool m_bAutoManager = false;  // the component goes when it has finished
  float m_fMinValue = 0, m_fMaxValue = 1;
  unsigned RepeatTimes = 1;      // 0: without end
  bool Revert = false;           // from the curve's end to its beginning
  Listeners<bool()> OnComplete;  // after the last pass; if the last listener answers true, all begins anew
  Listeners<void(float)> OnUpdate;

  void onFrame() override;
  void Play();
  void SetDuration(float duration) { Duration = duration; }
  void SetCurve(const Curve&, float duration);  // fitted to that time, and to values from 0 to 1
  static Ref<Tween> AutoManagerTween(Ref<SceneObject> go, float duration, const Curve&);  // not yet playing

 private:
  void start();
  void finishPass();
  bool m_bPlaying = false;
  float m_fLastTime = 0;
  unsigned m_iHadRepeatTimes = 0;
};

}  // namespace game
