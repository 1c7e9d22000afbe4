/*
 * Moves values of objects over time. The functions in tween wrap a getter and a setter into an
 * Access, and Tweening::start puts a new Tweening with it into the list `running`. updateAll,
 * called by the world in each frame, passes the elapsed time to advance, which reads the start
 * value once, writes the current value through show and makes the callbacks. Destroying a Tweening
 * empties the Refs to it, and by this the loops here notice that one has gone.
 */
#include "engine/motion/Tween.h"

#include <algorithm>
#include <memory>

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/core/World.h"

namespace engine {

REGISTER(Tweening)

// ---- Eases ---------------------------------------------------------------------------------------
static float easedIn(Ease in, float t) {
  // Only the "in" shapes are written out; eased makes the others by mirroring them.
  switch (in) {
    case Ease::InSine: return 1 - std::cos(t * pi / 2);
    case Ease::InQuad: return t * t;
    case Ease::InCubic: return t * t * t;
    case Ease::InQuart: return t * t * t * t;
    case Ease::InQuint: return t * t * t * t * t;
    // The formula gives about 0.001 at 0, so the exact 0 is set by hand.
    case Ease::InExpo: return t <= 0 ? 0 : std::exp2(10 * (t - 1));
    case Ease::InCirc: return 1 - std::sqrt(std::max(0.f, 1 - t * t));
    case Ease::InElastic:
      // The shift of 1.075 is 1 plus a quarter of the period 0.3, which puts the sine at -1 when t
      // is 1, so the result meets 1 without a jump.
      return t <= 0 ? 0 : t >= 1 ? 1 : -std::exp2(10 * (t - 1)) * std::sin((t - 1.075f) * 2 * pi / 0.3f);
    // This is negative until t is about 0.63, so the value first runs backwards.
    case Ease::InBack: return t * t * (2.70158f * t - 1.70158f);
    case Ease::InBounce: {
      // The bounces are computed from the end backwards: u is 0 at t = 1. Each arc touches 0 at
      // its edges, where the next one takes over.
      float u = 1 - t;
      auto arc = [&](float middle, float floor) { return 1 - (7.5625f * (u - middle) * (u - middle) + floor); };
      if (u < 1 / 2.75f) return arc(0, 0);
      if (u < 2 / 2.75f) return arc(1.5f / 2.75f, 0.75f);
      return u < 2.5f / 2.75f ? arc(2.25f / 2.75f, 0.9375f) : arc(2.625f / 2.75f, 0.984375f);
    }
    default: return t;
  }
}
float eased(Ease ease, float t) {
  if (ease == Ease::Unset) ease = Ease::OutQuad;
  if (ease == Ease::Linear) return t;
  // This depends on the order of the names in Ease. InOutCubic has place 8: 8 / 3 * 3 is 6, which
  // is InCubic, and the remainder 2 means in and out.
  int place = int(ease) - int(Ease::InSine);  // families of three: in, out, in and out
  auto in = Ease(int(Ease::InSine) + place / 3 * 3);
  if (place % 3 == 0) return easedIn(in, t);
  if (place % 3 == 1) return 1 - easedIn(in, 1 - t);
  // Two half-sized copies, the second one turned round: InOutQuad at 0.75 gives 1 - 0.5 * 0.5 / 2
  // = 0.875.
  return t < 0.5f ? easedIn(in, 2 * t) / 2 : 1 - easedIn(in, 2 - 2 * t) / 2;
}

// ---- Making --------------------------------------------------------------------------------------
static std::vector<Ref<Tweening>> running;

// The start value isn't read here but in begin, after the delay. madeIn_ makes updateAll pass over
// the tween in this frame, which leaves time for the setters.
Ref<Tweening> Tweening::start(Ref<Object> target, Access access, Value to, float seconds) {
  if (!target) {
    Log::error("a tween was asked for an object that is none");
    throwNone("Object");
  }
  auto* t = new Tweening;
  t->target_ = target;
  t->access_ = std::move(access);
  t->to_ = to;
  t->duration_ = std::max(0.0, double(seconds));
  t->madeIn_ = Time::frames;
  running.push_back(t);
  return t;
}
// The curve is emptied because show prefers a curve with keys to the ease.
Ref<Tweening> Tweening::setEase(Ease e) { return ease_ = e, curve_ = {}, this; }
Ref<Tweening> Tweening::setEase(Curve c) { return curve_ = std::move(c), this; }
Ref<Tweening> Tweening::setDelay(float seconds) { return delay_ = double(seconds), this; }
Ref<Tweening> Tweening::setLoops(int cycles, LoopType type) {
  // loops_ is never 0, so the other methods need to tell only a count from endless.
  return loops_ = cycles ? cycles : 1, loopType_ = type, this;
}
Ref<Tweening> Tweening::setUnscaled() { return isUnscaled_ = true, this; }
Ref<Tweening> Tweening::onCycle(std::function<void()> f) { return onCycle_ = std::move(f), this; }
Ref<Tweening> Tweening::onEnd(std::function<void()> f) { return onEnd_ = std::move(f), this; }
// Reads the value at once, even if a delay is set, and begin won't read it again later. With 2 now
// and 5 as the target, it jumps to 5 and runs back to 2.
Ref<Tweening> Tweening::from() {
  begin();
  std::swap(from_, to_);
  show(0);
  return this;
}

// ---- Running -------------------------------------------------------------------------------------
void Tweening::begin() {  // after the delay: the object may have moved meanwhile
  if (!std::exchange(hasBegun_, true)) from_ = access_.read();
}
// The whole part of `cycles` is the cycle, the rest the share of it. The very end needs its own
// case: with 2 loops, floor(2) would show the start of a third cycle instead of the end of the
// second.
void Tweening::show(double cycles) {
  bool isLast = loops_ > 0 && cycles >= loops_;
  double whole = isLast ? loops_ - 1 : std::floor(cycles);
  float share = isLast ? 1 : float(cycles - whole);
  // Turned round before easing, so the way back retraces the way there.
  if (loopType_ == LoopType::Yoyo && std::fmod(whole, 2) == 1) share = 1 - share;
  share = curve_.keys.empty() ? eased(ease_, share) : curve_.at(share);
  // Added after easing, so that each cycle is eased by itself. From 0 to 10, 2.5 linear cycles
  // give 25.
  if (loopType_ == LoopType::Incremental) share += float(whole);
  auto straight = [share](float a, float b) { return a + (b - a) * share; };
  access_.write(access_.between ? access_.between(from_, to_, share)
                                : Value{straight(from_.x, to_.x), straight(from_.y, to_.y), straight(from_.z, to_.z),
                                        straight(from_.w, to_.w)});
}
void Tweening::advance(double seconds) {
  time_ += seconds;
  if (time_ < delay_) return;
  begin();
  Ref<Tweening> self = this;
  constexpr double shortest = 1e-4;  // such cycles pass one a frame
  // Avoids dividing by a duration of 0: a counted tween then finishes all its cycles at once, an
  // endless one does a single cycle.
  double cycles = duration_ > shortest ? (time_ - delay_) / duration_ : loops_ > 0 ? loops_ : cyclesDone_ + 1;
  bool isLast = loops_ > 0 && cycles >= loops_;
  if (isLast) cycles = loops_;
  show(cycles);
  double shown = time_;
  // One long frame can pass several cycles, and each gets its call: 0.25 seconds at a duration of
  // 0.1 make two. `self` must be tested first, since time_ is gone with a killed tween.
  while (self && time_ == shown && cyclesDone_ + 1 <= cycles) {  // a call may kill or restart it
    ++cyclesDone_;
    if (onCycle_) onCycle_();
  }
  if (self && time_ == shown && isLast) end();
}
void Tweening::end() {
  // Taken out first, because kill destroys onEnd_ along with the tween. Handles to the tween are
  // already none when the function runs.
  auto last = std::move(onEnd_);
  kill();
  if (last) last();
}
void Tweening::kill() { destroyNow(Ref<Tweening>(this)); }
// Cycles that are skipped by this don't call onCycle_, but onEnd_ is called.
void Tweening::complete() {
  if (loops_ < 0) return;
  begin();
  show(loops_);
  end();
}
// The start value from the first run is kept. Before the tween has begun nothing is written.
void Tweening::restart(bool withDelay) {
  time_ = withDelay ? 0 : delay_;
  cyclesDone_ = 0;
  isPaused_ = false;
  if (hasBegun_) show(0);
}

void Tweening::updateAll() {
  float real = std::min(Time::realDelta, Time::longestDelta);
  // The count is taken beforehand, so tweens that callbacks add wait for the next frame. The Ref
  // is copied because adding one may move the list's memory, and erasing waits until after the
  // loop to keep the indices valid.
  for (size_t i = 0, n = running.size(); i < n; ++i) {
    Ref<Tweening> t = running[i];
    if (!t) continue;
    // Tested before advance, whose functions would reach into the dead object. onEnd_ isn't called
    // in this case.
    if (!t->target_) {
      t->kill();
      continue;
    }
    if (t->isPaused_ || t->madeIn_ == Time::frames) continue;
    try {
      t->advance(double(t->isUnscaled_ ? real : Time::delta));
    } catch (...) {
      Log::exception("a tween");
      if (t) t->kill();
    }
  }
  std::erase_if(running, [](auto& t) { return !t; });
}

namespace tween {

static Vec4 pack(Vec3 v) { return {v.x, v.y, v.z, 0}; }
static Vec3 unpack(Vec4 v) { return {v.x, v.y, v.z}; }

// Before the animation, which has the last word on what both of them move.
static const bool isCalled = (world.at(World::Animate, &Tweening::updateAll, -10), true);

template <auto Get, auto Set>
static Ref<Tweening> vector(Ref<SceneObject> o, Vec3 to, float seconds,
                            decltype(Tweening::Access::between) between = {}) {
  return Tweening::start(
      o, {[o] { return pack((o.get()->*Get)()); }, [o](Vec4 v) { (o.get()->*Set)(unpack(v)); }, std::move(between)},
      pack(to), seconds);
}
Ref<Tweening> position(Ref<SceneObject> o, Vec3 to, float seconds) {
  return vector<&SceneObject::position, &SceneObject::setPosition>(o, to, seconds);
}
Ref<Tweening> localPosition(Ref<SceneObject> o, Vec3 to, float seconds) {
  return vector<&SceneObject::localPosition, &SceneObject::setLocalPosition>(o, to, seconds);
}
Ref<Tweening> scale(Ref<SceneObject> o, Vec3 to, float seconds) {
  return vector<&SceneObject::localScale, &SceneObject::setLocalScale>(o, to, seconds);
}

static Vec4 shorterWay(Vec4 a, Vec4 b, float share) {
  return {a.x + deltaAngle(a.x, b.x) * share, a.y + deltaAngle(a.y, b.y) * share, a.z + deltaAngle(a.z, b.z) * share,
          0};
}
// Reading stores the present rotation in `first` and reports zero, so the tween runs from no turn
// to `degrees`. Writing always starts from `first`, so no errors add up, and 720 degrees really
// are two turns. `first` is shared because both functions need the same one.
template <auto Get, auto Set>
static Ref<Tweening> added(Ref<SceneObject> o, Vec3 degrees, float seconds, bool inWorld) {
  auto first = std::make_shared<Quat>();
  auto read = [o, first] {
    *first = (o.get()->*Get)();
    return Vec4{};
  };
  auto write = [o, first, inWorld](Vec4 v) {
    Quat turn = Quat::euler(unpack(v));
    (o.get()->*Set)(inWorld ? turn * *first : *first * turn);
  };
  return Tweening::start(o, {read, write}, pack(degrees), seconds);
}
Ref<Tweening> rotation(Ref<SceneObject> o, Vec3 degrees, float seconds, RotateMode mode) {
  // Relies on the two adding modes being last in RotateMode.
  if (mode >= RotateMode::WorldAxisAdd)
    return added<&SceneObject::rotation, &SceneObject::setRotation>(o, degrees, seconds,
                                                                    mode == RotateMode::WorldAxisAdd);
  return vector<&SceneObject::eulerAngles, &SceneObject::setEulerAngles>(
      o, degrees, seconds, mode == RotateMode::Fast ? shorterWay : nullptr);
}
Ref<Tweening> localRotation(Ref<SceneObject> o, Vec3 degrees, float seconds, RotateMode mode) {
  if (mode == RotateMode::WorldAxisAdd) return rotation(o, degrees, seconds, mode);
  if (mode == RotateMode::LocalAxisAdd)
    return added<&SceneObject::localRotation, &SceneObject::setLocalRotation>(o, degrees, seconds, false);
  return vector<&SceneObject::localEulerAngles, &SceneObject::setLocalEulerAngles>(
      o, degrees, seconds, mode == RotateMode::Fast ? shorterWay : nullptr);
}

Ref<Tweening> shake(Ref<SceneObject> o, float seconds, float strength, int vibrato) {
  // At least 2 steps, so that there is a random offset between the two zeros. With 10 a second for
  // 0.5 seconds there are 5 steps, scaled by 0.8, 0.6, 0.4 and 0.2 in between.
  size_t steps = size_t(std::max(2.f, std::ceil(float(vibrato) * seconds)));
  std::vector<Vec3> offsets(steps + 1);  // the first and the last are zero
  for (size_t i = 1; i < steps; ++i) offsets[i] = Random::onSphere() * strength * (1 - float(i) / float(steps));
  auto first = std::make_shared<Vec3>();
  auto read = [o, first] {
    *first = o->localPosition();
    return Vec4{};
  };
  auto write = [o, first, offsets, steps](Vec4 v) {
    float at = clamp01(v.x) * float(steps);
    // At the very end `at` equals `steps`; the limit keeps i + 1 within the list, and the last
    // offset of zero is reached exactly.
    size_t i = std::min(size_t(at), steps - 1);
    o.get()->setLocalPosition(*first + lerp(offsets[i], offsets[i + 1], at - float(i)));
  };
  // Unset would mean OutQuad and make the shaking slow down.
  return Tweening::start(o, {read, write}, {1}, seconds)->setEase(Ease::Linear);
}

}  // namespace tween
}  // namespace engine
