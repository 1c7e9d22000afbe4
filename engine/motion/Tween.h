// Changes one value of one object evenly or with an ease, from what it is to an end value.
//
//   auto t = tween::localPosition(door, {0, 3, 0}, 0.5f);
//   t->setEase(Ease::OutBack)->setLoops(2, LoopType::Yoyo)->onEnd([] { … });
//
// It runs by itself from the next frame on and is gone, with every handle to it none, once it has ended, was
// killed or its object has died. Functions that it is given must hold objects by Ref.
#pragma once
#include <functional>

#include "engine/core/Curve.h"
#include "engine/core/Math.h"
#include "engine/core/SceneObject.h"

namespace engine {

ENUM(Ease, Unset, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic,
     InQuart, OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint, InExpo, OutExpo, InOutExpo, InCirc, OutCirc,
     InOutCirc, InElastic, OutElastic, InOutElastic, InBack, OutBack, InOutBack, InBounce, OutBounce, InOutBounce)
ENUM(LoopType, Restart, Yoyo, Incremental)  // Incremental: each cycle goes on from the last one's end
// Fast: each angle the shorter way round. FastBeyond360: as far as the numbers say. The others add the angles.
ENUM(RotateMode, Fast, FastBeyond360, WorldAxisAdd, LocalAxisAdd)

float eased(Ease, float t);  // 0 at 0, 1 at 1; Unset is OutQuad

class Tweening final : public Object {
 public:
  COMPONENT(Tweening, Object)
  // ---- Set right after making it ----
  Ref<Tweening> setEase(Ease);
  Ref<Tweening> setEase(Curve);                                      // from time 0..1 to the share of the way
  Ref<Tweening> setDelay(float seconds);                             // before the first cycle
  Ref<Tweening> setLoops(int cycles, LoopType = LoopType::Restart);  // 0 counts as 1, below 0: without end
  Ref<Tweening> setUnscaled();                                       // real time instead of the game's
  Ref<Tweening> from();                          // jumps to the end value now and runs back to where it was
  Ref<Tweening> onCycle(std::function<void()>);  // after every cycle
  Ref<Tweening> onEnd(std::function<void()>);    // after the last one

  // ---- While it runs ----
  void kill();      // the value stays where it is
  void complete();  // jumps to the end and ends; endless ones don't
  void restart(bool withDelay = true);
  void pause() { isPaused_ = true; }
  void resume() { isPaused_ = false; }
  bool isPaused() const { return isPaused_; }

  using Value = Vec4;
  struct Access {  // how the value is read and written
    std::function<Value()> read;
    std::function<void(Value)> write;
    // The value a share of the way on; without it each number goes straight.
    std::function<Value(Value from, Value to, float share)> between = {};
  };
  static Ref<Tweening> start(Ref<Object> target, Access, Value to, float seconds);

  static void updateAll();  // called in every frame

 private:
  void advance(double seconds);
  void begin();
  void show(double cycles);  // how many have passed
  void end();
  Ref<Object> target_;
  Access access_;
  Value from_, to_;
  Curve curve_;
  Ease ease_ = Ease::Unset;
  LoopType loopType_ = LoopType::Restart;
  std::function<void()> onCycle_, onEnd_;
  double time_ = 0, delay_ = 0, duration_ = 0;   // time: from the beginning of the delay
  int loops_ = 1, cyclesDone_ = 0, madeIn_ = 0;  // made in this frame
  bool isUnscaled_ = false, isPaused_ = false, hasBegun_ = false;
};

namespace tween {
Ref<Tweening> position(Ref<SceneObject>, Vec3 to, float seconds);
Ref<Tweening> localPosition(Ref<SceneObject>, Vec3 to, float seconds);
Ref<Tweening> rotation(Ref<SceneObject>, Vec3 degrees, float seconds, RotateMode = RotateMode::Fast);
Ref<Tweening> localRotation(Ref<SceneObject>, Vec3 degrees, float seconds, RotateMode = RotateMode::Fast);
Ref<Tweening> scale(Ref<SceneObject>, Vec3 to, float seconds);
// Shakes the local position around where it is, `strength` at first, `vibrato` times a second.
Ref<Tweening> shake(Ref<SceneObject>, float seconds, float strength, int vibrato = 10);

// A number or colour of any object, by functions on it or a member:
//   tween::number(source, &AudioSource::volume, 0, 2);
//   tween::colour(image, &Image::colour, &Image::setColour, Colour::clear, 1);
template <class T> Ref<Tweening> number(Ref<T> o, float T::*member, float to, float seconds) {
  auto read = [o, member] { return Vec4{o.get()->*member}; };
  auto write = [o, member](Vec4 v) { o.get()->*member = v.x; };
  return Tweening::start(o, {read, write}, {to}, seconds);
}
template <class T>
Ref<Tweening> number(Ref<T> o, float (T::*get)() const, void (T::*set)(float), float to, float seconds) {
  auto read = [o, get] { return Vec4{(o.get()->*get)()}; };
  auto write = [o, set](Vec4 v) { (o.get()->*set)(v.x); };
  return Tweening::start(o, {read, write}, {to}, seconds);
}
inline Vec4 pack(Colour c) { return {c.r, c.g, c.b, c.a}; }
template <class T> Ref<Tweening> colour(Ref<T> o, Colour T::*member, Colour to, float seconds) {
  auto read = [o, member] { return pack(o.get()->*member); };
  auto write = [o, member](Vec4 v) { o.get()->*member = Colour{v.x, v.y, v.z, v.w}; };
  return Tweening::start(o, {read, write}, pack(to), seconds);
}
template <class T>
Ref<Tweening> colour(Ref<T> o, Colour (T::*get)() const, void (T::*set)(Colour), Colour to, float seconds) {
  auto read = [o, get] { return pack((o.get()->*get)()); };
  auto write = [o, set](Vec4 v) { (o.get()->*set)(Colour{v.x, v.y, v.z, v.w}); };
  return Tweening::start(o, {read, write}, pack(to), seconds);
}
}  // namespace tween

}  // namespace engine
