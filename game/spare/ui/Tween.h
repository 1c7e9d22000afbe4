#pragma once
#include "engine/core/Curve.h"
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/utility/Listeners.h"

namespace game {

// Animates a value along a curve and passes it to the listeners every frame.
class Tween final : public Component {
 public:
  COMPONENT(Tween, Component, m_pCurve, Duration, m_bAutoManager, m_fMinValue, m_fMaxValue, RepeatTimes, Revert, Play,
            SetDuration, SetCurve)
  Curve m_pCurve;  // by default a straight line from `m_fMinValue` to `m_fMaxValue`
  float Duration = 0;
  bool m_bAutoManager = false;  // whether to remove this component at the end
  float m_fMinValue = 0, m_fMaxValue = 1;
  unsigned RepeatTimes = 1;  // 0 repeats endlessly
  bool Revert = false;       // whether to play the curve backwards
  // Called after the last repetition. If the last listener returns true, the tween starts again.
  Listeners<bool()> OnComplete;
  Listeners<void(float)> OnUpdate;

  void onFrame() override;
  void Play();
  void SetDuration(float duration) { Duration = duration; }
  void SetCurve(const Curve&, float duration);  // scales the curve to this duration and to values from 0 to 1
  // Adds a tween that removes itself at the end. Call `Play` to start it.
  static Ref<Tween> AutoManagerTween(Ref<SceneObject> go, float duration, const Curve&);

 private:
  void start();
  void finishPass();
  bool m_bPlaying = false;
  float m_fLastTime = 0;
  unsigned m_iHadRepeatTimes = 0;
};

}  // namespace game
