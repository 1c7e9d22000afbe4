#pragma once
#include "engine/core/Names.h"
#include "engine/motion/Tween.h"
#include "game/common/Common.h"

namespace game {

ENUM(StaType, 位置, 旋转, 缩放, 颜色, 透明)

// Animates the position, rotation, scale, colour or opacity of its object. It starts whenever it is enabled or when
// `PlayForward` or `PlayReverse` is called. It uses real time, because screens are also shown while a run is paused.
class SimpleTweenAni : public Component {
 public:
  COMPONENT(SimpleTweenAni, Component, aniType, from, to, loopType, loopTime, duration, delay, path, isUseCurve,
            setFrom, aniCurve, isForward, finalEvent, rotateModel, PlayForward, PlayReverse, StopAni)
  StaType aniType = StaType::位置;
  Vec3 from, to;  // position, angles, scale or colour (red, green, blue); for the opacity, only x is used
  LoopType loopType = LoopType::Restart;
  int loopTime = 1;               // number of cycles; endless if negative
  float duration = 1, delay = 0;  // seconds
  Ease path = Ease::Linear;
  bool isUseCurve = false;
  bool setFrom = true;  // whether to start at `from` instead of the current value
  Curve aniCurve;       // used instead of `path` if isUseCurve is true
  bool isForward = true;
  std::vector<Binding> finalEvent;  // called after every cycle
  RotateMode rotateModel = RotateMode::Fast;
  Ref<Tweening> tween;
  void onEnable() override { StartAni(); }
  void onDisable() override;

  void StartAni();
  void PlayForward();
  void PlayReverse();  // plays the animation backwards
  void StopAni();      // stops the animation at the current value
  void OnAniOver();

 protected:
  virtual Ref<Tweening> makeTween();

 private:
  Ref<Tweening> move();
  Ref<Tweening> recolour();
};

}  // namespace game
