#pragma once
#include "engine/core/Names.h"
#include "engine/motion/Tween.h"
#include "game/common/Common.h"

namespace game {

ENUM(StaType, 位置, 旋转, 缩放, 颜色, 透明)

// Moves, turns, scales or colours its element from one value to another: whenever it is enabled, and when a screen asks.
// It goes by real time, since screens also open over a run that is held.
class SimpleTweenAni : public Component {
 public:
  COMPONENT(SimpleTweenAni, Component, aniType, from, to, loopType, loopTime, duration, delay, path, isUseCurve,
            setFrom, aniCurve, isForward, finalEvent, rotateModel, PlayForward, PlayReverse, StopAni)
  StaType aniType = StaType::位置;
  Vec3 from, to;  // a place, angles, a scale, red green blue, or x alone for the opacity
  LoopType loopType = LoopType::Restart;
  int loopTime = 1;  // cycles; below 0: without end
  float duration = 1, delay = 0;
  Ease path = Ease::Linear;
  bool isUseCurve = false;
  bool setFrom = true;  // begin at `from`, wherever it is
  Curve aniCurve;       // in place of `path`
  bool isForward = true;
  std::vector<Binding> finalEvent;  // after every cycle
  RotateMode rotateModel = RotateMode::Fast;
  Ref<Tweening> tween;
  void onEnable() override { StartAni(); }
  void onDisable() override;

  void StartAni();
  void PlayForward();
  void PlayReverse();  // from `to` back to `from`
  void StopAni();      // it stays where it is
  void OnAniOver();

 protected:
  virtual Ref<Tweening> makeTween();

 private:
  Ref<Tweening> move();
  Ref<Tweening> recolour();
};

}  // namespace game
