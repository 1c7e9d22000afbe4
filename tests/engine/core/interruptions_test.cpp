// Tests edge cases, for example components that copy or destroy objects while the engine calls them.
#include <gtest/gtest.h>

#include "engine/core/Log.h"
#include "engine/core/World.h"

namespace {
using namespace engine;

std::string trace;
std::function<void()> inside;  // run once, by the next call to `act`
void act() {
  if (auto f = std::exchange(inside, {})) f();
}

struct Guest : Component {
  COMPONENT(Guest, Component, letter, friendly, hear, hearOne, hearBoth, fall)
  std::string letter;
  Ref<SceneObject> friendly;
  Guest() { act(); }
  void hear() { trace += letter, act(); }
  void hearOne(int n) { trace += letter + std::to_string(n); }
  void hearBoth(int n, Ref<Guest> other) { trace += letter + std::to_string(n) + other->letter; }
  void fall() { trace += letter; }
  void onTriggerEnter(Ref<Collider>) override { hear(); }
  void onBecameVisible() override { hear(); }
};
struct Deaf : Component {  // has methods with the same names as Guest's but different parameters
  COMPONENT(Deaf, Component, hear, hearOne)
  void hear(int, int) { trace += "!"; }
  void hearOne() { trace += "d"; }
};
struct Mirror : Component {  // has a property with accessors
  using Super = Component;
  Type* classType() const override { return &reflectedType; }
  REFLECTED(Mirror)
  template <class D> static void reflect(D&& d) {
    d.template property<&Mirror::getFriend, &Mirror::setFriend>("friend");
  }
  Ref<SceneObject> friendly;
  Ref<SceneObject> getFriend() const { return act(), friendly; }
  void setFriend(Ref<SceneObject> o) { friendly = o; }
};
struct Phoenix : Component {
  COMPONENT(Phoenix, Component)
  void onDestroy() override { SceneObject::create("ash")->add<Phoenix>(); }
};
struct Late : Component {
  COMPONENT(Late, Component)
  void onFrame() override { trace += "l", act(); }
};
struct Early : Component {
  COMPONENT(Early, Component)
  static constexpr int order = -77;
  void onFrame() override { trace += "e"; }
};
REGISTER(Guest)
REGISTER(Deaf)
REGISTER(Mirror)
REGISTER(Phoenix)
REGISTER(Late)
REGISTER(Early)

class Interruptions : public testing::Test {
 protected:
  Interruptions() {
    listener_ = Log::addListener([this](LogLevel l, std::string_view s) {
      if (l != LogLevel::Info) lines.emplace_back(s);
    });
    Log::setMinPrintedLevel(LogLevel(9));
    trace.clear(), inside = {};
  }
  ~Interruptions() override {
    inside = {};
    world.clear();
    world.frame(0);
    Log::removeListener(listener_);
  }
  static Ref<Guest> guest(Ref<SceneObject> o, std::string letter) {
    auto g = o->add<Guest>();
    g->letter = std::move(letter);
    return g;
  }
  std::vector<std::string> lines;

 private:
  int listener_;
};

TEST_F(Interruptions, CopiesCanBeNested) {
  auto o = SceneObject::create("o"), below = SceneObject::create("below", o);
  o->add<Mirror>()->friendly = below;
  guest(o, "a")->friendly = below;
  guest(below, "b")->friendly = o;
  auto check = [&](Ref<SceneObject> twin) {
    ASSERT_TRUE(twin && twin->childCount() == 1);
    auto part = twin->child(0);
    EXPECT_EQ(twin->get<Mirror>()->friendly, part);
    EXPECT_EQ(twin->get<Guest>()->friendly, part);
    EXPECT_EQ(part->get<Guest>()->friendly, twin);
  };
  Ref<SceneObject> inner;
  auto nested = [&] { inner = copy(o); };
  inside = nested;  // runs in the first Guest constructor that the copy calls
  check(copy(o));
  check(inner);
  // `nested` runs in Mirror's getter, which is called after both Guest constructors.
  inside = [&] { inside = [&] { inside = nested; }; };
  check(copy(o));
  check(inner);
  inside = [] { throw std::runtime_error("not today"); };
  size_t before = world.objectCount();
  EXPECT_THROW(copy(o), std::runtime_error);
  EXPECT_EQ(world.objectCount(), before);
  check(copy(o));
}

TEST_F(Interruptions, ObjectsCreatedDuringDestructionAreDestroyed) {
  SceneObject::create("first")->add<Phoenix>();
  world.clear();
  EXPECT_EQ(world.objectCount(), 0u);
  ASSERT_EQ(lines.size(), 1u);
  EXPECT_NE(lines[0].find("ash"), std::string::npos) << lines[0];
  SceneObject::create("first")->add<Phoenix>();
  world.shutDown();
  EXPECT_EQ(world.objectCount(), 0u);
}

TEST_F(Interruptions, AddingAComponentThatRunsEarlierRepeatsNoCalls) {
  auto o = SceneObject::create("o");
  o->add<Late>(), o->add<Late>();
  Ref<Early> early;
  inside = [&] {
    early = o->add<Early>();
    early->setEnabled(false);
  };
  world.frame(0.01);
  EXPECT_EQ(trace, "ll");
  early->setEnabled(true);
  world.frame(0.01);
  EXPECT_EQ(trace, "llell");
}

TEST_F(Interruptions, AConditionMayStopItsOwnRoutine) {
  auto g = guest(SceneObject::create("o"), "g");
  for (bool result : {true, false}) {
    struct Waits {
      static Routine run(Ref<Guest> g, bool result) {
        auto ends = [g, result] { return g->stopRoutines(), result; };
        co_await until(ends);
        trace += "never";
      }
    };
    auto running = g->startRoutine(Waits::run(g, result));
    ASSERT_TRUE(running);
    world.frame(0.01), world.frame(0.01);
    EXPECT_FALSE(running);
  }
  EXPECT_EQ(trace, "");
}

TEST_F(Interruptions, MessagesSkipMismatchedParametersOnly) {
  auto o = SceneObject::create("o");
  o->add<Deaf>();
  for (auto* letter : {"a", "b", "c", "d"}) guest(o, letter);
  EXPECT_TRUE(o->send("hear"));
  EXPECT_TRUE(o->send("hearOne", 5));  // methods without parameters are called as well
  EXPECT_EQ(std::exchange(trace, {}), "abcdda5b5c5d5");

  auto leave = [&] { destroyNow(o->getAll<Guest>()[0]), destroyNow(o->getAll<Guest>()[0]); };
  inside = leave;  // "a" destroys itself and "b"
  o->send("hear");
  EXPECT_EQ(std::exchange(trace, {}), "acd");
  inside = [&] { destroyNow(o->get<Guest>()); };
  world.notifyVisibility(*o, true);
  EXPECT_EQ(std::exchange(trace, {}), "cd");
  inside = [&] { guest(o, "e"); };
  o->send("hear");
  EXPECT_EQ(trace, "d");  // components that are added during the call don't receive the message
  EXPECT_TRUE(lines.empty()) << lines[0];
}

TEST_F(Interruptions, BindingsPassOnTheArgumentsOfEvents) {
  auto o = SceneObject::create("o");
  auto a = guest(o, "a"), b = guest(o, "b");
  Binding binding;
  binding.target = a;
  for (auto* operation : {"hearBoth", "hearOne", "hear"}) {
    binding.operation = operation;
    binding.call(2.5f, b);
  }
  binding.operation = "hearBoth", binding.arguments = {"7"};
  binding.call(b);
  EXPECT_EQ(trace, "a2ba2aa7b");
}

TEST_F(Interruptions, CallsDueInALongFrameRunInOrder) {
  auto o = SceneObject::create("o");
  auto a = guest(o, "a"), b = guest(o, "b"), c = guest(o, "c");
  a->callLater("hear", 0.22);
  b->callLater("hear", 0.05, 0.1);
  c->callLater("hear", 0.1);
  inside = [&] { b->callLater("fall", 0); };  // must be called in the next frame
  world.frame(0.3);
  EXPECT_EQ(std::exchange(trace, {}), "bcbab");
  world.frame(0.01);
  EXPECT_EQ(trace, "b");
}

TEST_F(Interruptions, ReparentingBelowAMirroredObjectKeepsThePose) {
  auto top = SceneObject::create("top"), mirror = SceneObject::create("mirror", top), o = SceneObject::create("o"),
       tip = SceneObject::create("tip", o);
  top->setEulerAngles({10, 20, 30});
  mirror->setLocalScale({-2, 2, 2}), mirror->setLocalPosition({1, 2, 3});
  tip->setLocalPosition({1, 2, 3});
  o->setLocalScale({1, 2, 1});
  for (Vec3 turn : {Vec3{10, 20, 30}, Vec3{10, 110, 30}}) {
    o->setEulerAngles(turn);
    Vec3 at = tip->position(), scale = o->scale();
    Quat rotation = o->rotation();
    for (auto& parent : {mirror, Ref<SceneObject>()}) {
      o->setParent(parent);
      EXPECT_LT(distance(tip->position(), at), 1e-4f);
      EXPECT_LT(angle(o->rotation(), rotation), 0.1f);
      EXPECT_LT(distance(o->scale(), scale), 1e-4f);
    }
  }
}

TEST_F(Interruptions, RepeatedWarningsAreThinnedOut) {
  for (int i = 0; i < 9; ++i) Log::warning("the same again");
  EXPECT_EQ(lines, (std::vector<std::string>{"the same again", "the same again (2 times)", "the same again (4 times)",
                                             "the same again (8 times)"}));
}

TEST_F(Interruptions, TreesThatAreTooDeepAreRejected) {
  auto grow = [](Ref<SceneObject> o) {
    for (int i = 0; i < 100000; ++i) o = SceneObject::create("o", o);
  };
  auto root = SceneObject::create("root");
  EXPECT_THROW(grow(root), std::logic_error);
  EXPECT_TRUE(copy(root)->isActive());
  auto bottom = root;
  while (bottom->childCount()) bottom = bottom->child(0);
  EXPECT_THROW(copy(root, bottom), std::logic_error);
  auto other = SceneObject::create("other");
  SceneObject::create("below", other);
  EXPECT_THROW(other->setParent(bottom), std::logic_error);
  EXPECT_FALSE(other->parent());
}

}  // namespace
