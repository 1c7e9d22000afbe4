/*
 * Plays a curve over `Duration` and sends each value to the listeners of `OnUpdate`. `Play` resets
 * the pass counter and `start` begins a single pass; `onFrame` advances it, and `finishPass`
 * decides whether to repeat, restart or end.
 */
#include "game/spare/ui/Tween.h"

#include <algorithm>

namespace game {

REGISTER(Tween)

void Tween::Play() {
  m_iHadRepeatTimes = 0;
  start();
}
void Tween::start() {
  m_fLastTime = 0;
  m_bPlaying = true;
}
Ref<Tween> Tween::AutoManagerTween(Ref<SceneObject> go, float duration, const Curve& curve) {
  auto made = go->add<Tween>();
  made->Duration = duration;
  made->m_bAutoManager = true;
  made->m_pCurve = curve;
  return made;
}
void Tween::SetCurve(const Curve& source, float duration) {
  if (duration > 0) Duration = duration;
  if (source.keys.empty() || Duration <= 0) return;
  auto [firstTime, lastTime] = std::ranges::minmax(source.keys, {}, &Curve::Key::time);
  auto [least, greatest] = std::ranges::minmax(source.keys, {}, &Curve::Key::value);
  // A range of 0 becomes 1 to avoid dividing by zero, as with a single key.
  auto range = [](float low, float high) { return high > low ? high - low : 1; };
  float times = range(firstTime.time, lastTime.time), values = range(least.value, greatest.value);
  float tangents = values / times / Duration;
  m_pCurve = source;
  // Times are mapped to 0 up to `Duration` and values to 0 up to 1. With a duration of 4, times
  // from 1 to 3 and values from 10 to 30, the key (2, 20) moves to (2, 0.5).
  for (auto& k : m_pCurve.keys)
    k = {(k.time - firstTime.time) * Duration / times, (k.value - least.value) / values, k.inTangent * tangents,
         k.outTangent * tangents};
}

void Tween::onFrame() {
  // The line is built once, so later changes to the limits or `Duration` don't alter it.
  if (m_pCurve.keys.empty()) m_pCurve = Curve::linear(0, m_fMinValue, Duration, m_fMaxValue);
  if (!m_bPlaying) return;
  if (m_fLastTime >= Duration) return finishPass();
  OnUpdate.notify(m_pCurve.at(Revert ? Duration - m_fLastTime : m_fLastTime));
  m_fLastTime += Time::delta;
}
void Tween::finishPass() {
  m_bPlaying = false;
  // The last frame usually falls short of `Duration`, so the final value is sent separately.
  OnUpdate.notify(Revert ? m_fMinValue : m_fMaxValue);
  ++m_iHadRepeatTimes;
  // A `RepeatTimes` of 0 repeats endlessly and never reaches `OnComplete`.
  if (!RepeatTimes) return Play();
  if (m_iHadRepeatTimes < RepeatTimes) return start();
  // A true result from `OnComplete` starts all passes again, and only a false one lets a
  // self-managed tween remove itself.
  if (OnComplete.notify())
    Play();
  else if (m_bAutoManager)
    destroy(Ref<Tween>(this));
}

}  // namespace game
