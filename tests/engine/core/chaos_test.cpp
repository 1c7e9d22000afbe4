// Makes random changes while the engine calls components: creating, destroying, re-parenting, enabling and copying
// objects, sending messages, and starting and stopping routines. The components check the order of their own lifecycle
// calls, and the sanitizers detect memory errors.
#include <gtest/gtest.h>

#include <random>

#include "engine/core/Log.h"

namespace {
using namespace engine;

std::mt19937 source;
uint32_t pick(uint32_t n) { return uint32_t(source() % n); }
int live, depth;
uint64_t calls;
struct Chaos;
std::vector<Ref<Chaos>> all;
std::vector<Ref<SceneObject>> objects;
void act(Chaos&);
void must(bool good) {
  if (!good) std::abort();
}

struct Chaos : Component {
  COMPONENT(Chaos, Component, other, more, text, message, walk, slow)
  Ref<Chaos> other;
  std::vector<Ref<SceneObject>> more;
  std::string text = "a text that is on the heap";
  bool isCreated = false, isOn = false, hasBegun = false, isGone = false;

  Chaos() { ++live; }
  ~Chaos() override {
    --live;
    must(!isCreated || isGone);
  }
  void message(Ref<SceneObject> o) {
    act(*this);
    if (o && pick(9) == 0) o->name = "x";
  }
  Routine walk(int n) {
    std::string s = text;
    for (int i = 0; i < n; ++i) {
      act(*this);
      co_await nextFrame();
      must(s == text);
    }
    co_await slow();
  }
  Routine slow() {
    std::string s = text;
    co_await seconds(0.03);
    act(*this);
    if (pick(5) == 0) throw std::runtime_error("slow");
    co_await endOfFrame();
    act(*this);
    co_await nextFixedStep();
    must(s == text);
  }
  void frameCall(uint32_t chance) {
    must(isOn && hasBegun && !isGone);
    ++calls;
    if (pick(chance) == 0) act(*this);
  }
  void onCreate() override { must(!isCreated), isCreated = true, all.push_back(this), act(*this); }
  void onEnable() override { must(!isOn && isCreated && !isGone), isOn = true, act(*this); }
  void onStart() override { must(!hasBegun && isCreated), hasBegun = true, act(*this); }
  void onDisable() override { must(isOn), isOn = false, act(*this); }
  void onDestroy() override { must(!isOn && !isGone), isGone = true, act(*this); }
  void onFrame() override { frameCall(8); }
  void onLateFrame() override { frameCall(8); }
  void onFixedStep() override { frameCall(16); }
};
struct LateChaos : Chaos {
  COMPONENT(LateChaos, Chaos, number)
  static constexpr int order = 10;
  int number = 0;
};
REGISTER(Chaos)
REGISTER(LateChaos)

template <class T> Ref<T> randomElement(const std::vector<Ref<T>>& v) {
  return v.empty() ? Ref<T>() : v[pick(uint32_t(v.size()))];
}

void act(Chaos& c) {
  if (depth > 6) return;
  struct Deeper {
    Deeper() { ++depth; }
    ~Deeper() { --depth; }
  } deeper;
  SceneObject& o = c.object();
  auto other = randomElement(all);
  auto object = randomElement(objects);
  bool isRoomy = live < 400;
  switch (pick(27)) {
    case 0:
      if (!isRoomy) break;
      objects.push_back(SceneObject::create("m", pick(2) ? &o : nullptr));
      objects.back()->add<Chaos>();
      break;
    case 1:
      if (isRoomy) o.add<LateChaos>();
      break;
    case 2: destroy(Ref<SceneObject>(&o)); break;
    case 3: destroy(Ref<Chaos>(&c)); break;
    case 4: destroy(other, pick(3) * 0.05); break;
    case 5: o.setActive(pick(2)); break;
    case 6:
      if (object) object->setActive(pick(4));
      break;
    case 7: c.setEnabled(pick(2)); break;
    case 8:
      if (other) other->setEnabled(pick(4));
      break;
    case 9:
      if (object) o.setParent(object, pick(2));
      break;
    case 10: o.setParent(nullptr); break;
    case 11: c.startRoutine(c.walk(int(pick(5)))); break;
    case 12: c.startRoutine("walk", 3); break;
    case 13:
      if (other) other->startRoutine(other->slow());
      break;
    case 14: c.stopRoutine("walk"); break;
    case 15: c.stopRoutines(); break;
    case 16:
      if (other) other->stopRoutines();
      break;
    case 17: o.sendDown("message", object, Need::None); break;
    case 18: o.sendUp("message", object, Need::None); break;
    case 19:
      if (isRoomy) objects.push_back(copy(&o, pick(2) ? object : nullptr));
      break;
    case 20: throw std::runtime_error("chaos");
    case 21: c.callLater("slow", 0.05, pick(2) * 0.02); break;
    case 22: c.cancelCalls(); break;
    case 23:
      c.other = other;
      c.more.push_back(object);
      if (c.more.size() > 9) c.more.clear();
      break;
    case 24:
      if (pick(6) == 0) destroyNow(object);
      break;
    case 25: (void)other->text.size(); break;  // throws if the reference is null
    case 26:
      if (pick(200) == 0) world.clear();
      break;
  }
}

void wake(Chaos& c) {
  c.setEnabled(true);
  for (Ref<SceneObject> o = &c.object(); o; o = o ? o->parent() : nullptr) o->setActive(true);
}

void play(unsigned seed, uint64_t untilCalls) {
  source.seed(seed);
  calls = 0;
  for (int i = 0; calls < untilCalls; ++i) {
    if (live < 40) {
      objects.push_back(SceneObject::create("root"));
      objects.back()->add<Chaos>();
      if (objects.back()) objects.back()->add<LateChaos>();
    }
    for (int k = 0; k < 6; ++k)
      if (auto c = randomElement(all)) {
        try {
          wake(*c);
        } catch (const std::exception&) {}
      }
    if (live > 350) destroy(randomElement(world.roots()));
    world.frame(0.017);
    if (i % 50 == 0) {
      std::erase_if(all, [](auto& r) { return !r; });
      std::erase_if(objects, [](auto& r) { return !r; });
    }
  }
  for (int i = 0; i < 20; ++i) {
    depth = 99;  // no more random changes
    world.clear();
    world.frame(0.017);
  }
  depth = 0;
  EXPECT_EQ(live, 0);
  EXPECT_EQ(world.objectCount(), 0u);
}

TEST(Chaos, RandomActionsDontBreakTheWorld) {
  Log::setMinPrintedLevel(LogLevel(9));
  for (unsigned seed = 1; seed <= 3; ++seed) play(seed, 1'000'000);
}

}  // namespace
