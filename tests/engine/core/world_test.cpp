#include <gtest/gtest.h>

#include "engine/core/Curve.h"
#include "engine/core/Log.h"
#include "engine/core/Mesh.h"

namespace {
using namespace engine;

std::string trace;

struct Live {  // counts its instances, to show whether routines free their local variables
  static inline int count = 0;
  Live() { ++count; }
  Live(const Live&) { ++count; }
  ~Live() { --count; }
};

struct Lamp;
struct Drop {
  RECORD(Drop, id, name)
  int id = 0;
  std::string name;
};
struct Coin : Component {
  COMPONENT(Coin, Component, value, tint, target, lamp, drops, maybe, hit, hitBy, boom, spin, lasting, add, total)
  int value = 1;
  Colour tint;
  Ref<SceneObject> target;
  Ref<Lamp> lamp;
  std::vector<Drop> drops;
  std::shared_ptr<Drop> maybe;
  int unlisted = 0;
  static inline int total = 0;

  void hit() { ++value; }
  void hitBy(float n) { value += int(n); }
  void boom() { throw std::runtime_error("boom"); }
  int add(int a, float b, const std::string& c) { return total = a + int(b) + int(c.size()); }
  Routine spin(int n) {
    Live held;
    for (int i = 0; i < n; ++i) {
      trace += 's';
      co_await nextFrame();
    }
    co_await lasting();
    trace += 'e';
  }
  Routine lasting() {
    Live held;
    trace += 'p';
    co_await seconds(0.5);
    trace += 'q';
  }
  Routine fails() {
    co_await nextFrame();
    co_await inner();
    trace += '!';
  }
  Routine inner() {
    Live held;
    co_await nextFrame();
    throw std::runtime_error("inner");
  }
  void onCreate() override { trace += 'c'; }
  void onEnable() override { trace += '+'; }
  void onStart() override { trace += 'S'; }
  void onDisable() override { trace += '-'; }
  void onDestroy() override { trace += 'd'; }
};
struct Lamp : Component {
  COMPONENT(Lamp, Component, owner, friends)
  Ref<Coin> owner;
  std::vector<Ref<SceneObject>> friends;
};
struct Openable {
  virtual ~Openable() = default;
  virtual int open() = 0;
};
struct Ticker : Component {
  COMPONENT(Ticker, Component, letter, tick)
  std::string letter = "t";
  int frames = 0;
  void tick() { trace += letter; }

 private:
  void onFrame() override {
    if (letter == "x") Ref<Coin>()->hit();
    trace += letter;
    ++frames;
  }
};
struct Door : Ticker, Openable {
  COMPONENT(Door, Ticker)
  static constexpr int order = -5;
  void onLateFrame() override { trace += 'L'; }
  int open() override { return 7; }
};
struct Early : Component {  // a base class that isn't declared with `COMPONENT`
 protected:
  void onFixedStep() override { trace += '1'; }
};
struct InSteps : Early {
  COMPONENT(InSteps, Component)
};
struct InFrames : Component {
  COMPONENT(InFrames, Component)
  void onFrame() override { trace += '2'; }
};
struct AfterFrames : Component {
  COMPONENT(AfterFrames, Component)
  void onLateFrame() override { trace += '3'; }
};
struct InPictures : Component {
  COMPONENT(InPictures, Component)
  void onImmediateDraw() override { trace += '4'; }
};
struct Sign : Component {  // has accessors, and two methods with the same name
  COMPONENT(Sign, Component, (add, engine::overload<void(int)>), writeTwice)
  std::string text;
  Ref<SceneObject> owner;
  const std::string& getText() const { return text; }
  void setText(std::string s) { text = std::move(s), trace += 'w'; }
  Ref<SceneObject> getOwner() const { return owner; }
  void setOwner(Ref<SceneObject> o) { owner = o; }
  void add(int n) { text += std::to_string(n); }
  void add(const std::string& s) { text += s; }
  Routine writeTwice() {
    startRoutine(write());
    co_await seconds(1);
    add("!");
  }
  Routine write() { co_await nextFrame(); }
  void onCreate() override { trace += 'c'; }
};
struct LargeSign : Sign {
  using Super = Sign;
  Type* classType() const override { return &reflectedType; }
  REFLECTED(LargeSign)
  template <class D> static void reflect(D&& d) {
    d.template property<&Sign::getText, &Sign::setText>("text");
    d.template property<&Sign::getOwner, &Sign::setOwner>("owner");
  }
};
REGISTER(Drop)
REGISTER(Coin)
REGISTER(Sign)
REGISTER(LargeSign)
REGISTER(Lamp)
REGISTER(Ticker)
REGISTER(Door)
REGISTER(InSteps)
REGISTER(InFrames)
REGISTER(AfterFrames)
REGISTER(InPictures)

class WorldTest : public testing::Test {
 protected:
  WorldTest() {
    listener_ = Log::addListener([this](LogLevel l, std::string_view s) {
      if (l == LogLevel::Error) errors.emplace_back(s);
    });
    Log::setMinPrintedLevel(LogLevel(9));
    trace.clear();
  }
  ~WorldTest() override {
    world.clear();
    world.frame(0);
    Log::removeListener(listener_);
    EXPECT_EQ(Live::count, 0);
  }
  std::vector<std::string> errors;

 private:
  int listener_;
};

TEST_F(WorldTest, LifecycleCallsComeInOrder) {
  auto o = SceneObject::create("o");
  o->setActive(false);
  auto coin = o->add<Coin>();
  EXPECT_EQ(trace, "");  // onCreate is called when the object is first activated
  o->setActive(true);
  EXPECT_EQ(trace, "c+");
  world.frame(0.01);
  coin->setEnabled(false);
  coin->setEnabled(true);
  EXPECT_EQ(trace, "c+S-+");
  destroy(o);
  EXPECT_TRUE(coin);  // the component isn't destroyed until the next frame
  world.frame(0.01);
  EXPECT_FALSE(coin);
  EXPECT_EQ(trace, "c+S-+-d");
}

TEST_F(WorldTest, CallbacksForDestroyedComponentsDoNothing) {
  auto coin = SceneObject::create("o")->add<Coin>();
  std::function<void()> one = whileAlive(coin, &Coin::hit);
  std::function<void(float)> many = whileAlive(coin, [it = coin](float n) { it->hitBy(n); });
  one(), many(3);
  EXPECT_EQ(coin->value, 5);
  destroyNow(coin);
  one(), many(3);
  EXPECT_TRUE(errors.empty());
}

TEST_F(WorldTest, FrameCallsRunByOrderThenAgeDespiteExceptions) {
  auto o = SceneObject::create("o");
  for (auto* letter : {"a", "x", "b"}) o->add<Ticker>()->letter = letter;
  o->add<Door>()->letter = "f";
  world.frame(0.01);
  EXPECT_EQ(trace, "fabL");
  ASSERT_EQ(errors.size(), 1u);
  EXPECT_NE(errors[0].find("Ticker on 'o', onFrame"), std::string::npos) << errors[0];
  EXPECT_NE(errors[0].find("null reference to Coin"), std::string::npos) << errors[0];
}

TEST_F(WorldTest, EachKindOfFrameCallIsMadeInOrder) {
  auto o = SceneObject::create("o");
  o->add<InPictures>(), o->add<AfterFrames>(), o->add<InFrames>(), o->add<InSteps>();
  world.frame(0.021);
  EXPECT_EQ(trace, "1234");
}

TEST_F(WorldTest, RoutinesCanWaitAndNestAndEndWithTheirObject) {
  auto o = SceneObject::create("o");
  auto coin = o->add<Coin>();
  trace.clear();
  auto run = coin->startRoutine(coin->spin(2));
  EXPECT_EQ(trace, "s");  // runs immediately until the first wait
  world.frame(0.1);
  coin->setEnabled(false);  // routines of disabled components continue
  world.frame(0.1);
  EXPECT_EQ(trace, "sSs-p");
  for (int i = 0; i < 6; ++i) world.frame(0.1);
  EXPECT_EQ(trace, "sSs-pqe");
  EXPECT_FALSE(run);

  coin->startRoutine("spin", 5);
  coin->startRoutine(coin->lasting());
  EXPECT_EQ(Live::count, 2);
  coin->stopRoutine("spin");
  EXPECT_EQ(Live::count, 1);
  o->setActive(false);
  EXPECT_EQ(Live::count, 0);
  o->setActive(true);
  coin->startRoutine(coin->fails());
  for (int i = 0; i < 4; ++i) world.frame(0.1);
  EXPECT_EQ(errors.size(), 1u);
}

TEST_F(WorldTest, DelayedCallsSurviveDeactivationAndStoppedRoutines) {
  auto o = SceneObject::create("o");
  auto t = o->add<Ticker>();
  t->callLater("tick", 0.15, 0.2);
  t->stopRoutines();
  o->setActive(false);
  for (int i = 0; i < 6; ++i) world.frame(0.1);
  EXPECT_EQ(trace, "ttt");
  t->cancelCalls("tick");
  EXPECT_FALSE(t->isCallPending("tick"));
}

TEST_F(WorldTest, MessagesReachDisabledComponentsAndConvertNumbers) {
  auto top = SceneObject::create("top"), below = SceneObject::create("below", top);
  auto coin = top->add<Coin>();
  coin->setEnabled(false);
  EXPECT_TRUE(below->sendUp("hit"));
  EXPECT_TRUE(top->sendDown("hitBy", 3));  // converts the integer to a float
  EXPECT_EQ(coin->value, 5);
  EXPECT_FALSE(top->send("nothing", Need::None));
  EXPECT_TRUE(errors.empty());
  top->send("nothing");
  top->send("hitBy", "text");
  top->send("boom");
  EXPECT_EQ(errors.size(), 3u);
  top->setActive(false);
  EXPECT_FALSE(top->send("hit", Need::None));
  Binding b;
  b.target = coin, b.operation = "add", b.arguments = {"2", "3.5", "four"};
  b.call();
  EXPECT_EQ(Coin::total, 9);
}

TEST_F(WorldTest, CopiesReferToTheirOwnPartsAndHaveTheirOwnValues) {
  auto outside = SceneObject::create("outside");
  auto o = SceneObject::create("Chest");
  auto lid = SceneObject::create("Lid", o);
  auto coin = o->add<Coin>();
  coin->target = outside, coin->lamp = lid->add<Lamp>(), coin->value = 7, coin->unlisted = 8;
  coin->drops = {{1, "金币"}}, coin->maybe = std::make_shared<Drop>(Drop{2, "a"});
  coin->lamp->owner = coin, coin->lamp->friends = {o, outside, lid};
  auto twin = copy(o);
  auto c = twin->get<Coin>();
  EXPECT_EQ(twin->name, "Chest(Clone)");
  EXPECT_EQ(c->target, outside);
  EXPECT_EQ(c->lamp, twin->child(0)->get<Lamp>());
  EXPECT_EQ(c->lamp->owner, c);
  EXPECT_EQ(c->lamp->friends, (std::vector<Ref<SceneObject>>{twin, outside, twin->child(0)}));
  EXPECT_EQ(c->value, 7);
  EXPECT_EQ(c->unlisted, 0);
  c->maybe->id = 3, c->drops[0].name = "b";
  EXPECT_EQ(coin->maybe->id, 2);
  EXPECT_EQ(coin->drops[0].name, "金币");
}

TEST_F(WorldTest, PropertiesAreCopiedThroughTheirAccessors) {
  auto o = SceneObject::create("o"), below = SceneObject::create("below", o);
  auto sign = o->add<LargeSign>();
  sign->text = "open", sign->owner = below;
  trace.clear();
  auto twin = copy(o);
  EXPECT_EQ(trace, "wc");  // the text is set before onCreate is called
  EXPECT_EQ(twin->get<Sign>()->text, "open");
  EXPECT_EQ(twin->get<Sign>()->owner, twin->child(0));
}

TEST_F(WorldTest, AnOverloadCanBeListed) {
  auto o = SceneObject::create("o");
  auto sign = o->add<Sign>();
  o->send("add", 7);
  EXPECT_EQ(sign->text, "7");
}

TEST_F(WorldTest, ARoutineStartedByNameCanBeStopped) {
  auto sign = SceneObject::create("o")->add<Sign>();
  auto run = sign->startRoutine("writeTwice");  // returns `writeTwice`, not the routine that it starts
  world.frame(0.1);
  world.frame(0.1);
  ASSERT_TRUE(run);
  sign->stopRoutine(run);
  for (int i = 0; i < 12; ++i) world.frame(0.1);
  EXPECT_EQ(sign->text, "");
}

TEST_F(WorldTest, NothingSurvivesTheShutDown) {
  auto kept = SceneObject::create("kept");
  kept->keepOnLoad();
  auto coin = kept->add<Coin>();
  coin->startRoutine(coin->spin(9));
  auto box = Mesh::load("Box");
  trace.clear();
  world.shutDown();
  EXPECT_EQ(trace, "-d");
  EXPECT_FALSE(kept || coin || box);
  EXPECT_EQ(Live::count, 0);
  EXPECT_TRUE(Mesh::load("Box"));  // the engine can be used again afterwards
}

TEST_F(WorldTest, ObjectsAreFoundByPathTypeAndInterface) {
  auto a = SceneObject::create("a"), b = SceneObject::create("b", a), c = SceneObject::create("c", b);
  auto door = c->add<Door>();
  EXPECT_EQ(world.find("b/c"), c);
  EXPECT_EQ(c->find("../../b"), b);
  EXPECT_EQ(a->getInChildren<Ticker>(), door);
  EXPECT_EQ(a->getInChildren<Openable>()->open(), 7);
  EXPECT_EQ(a->findDescendant("c"), c);
  b->setActive(false);
  EXPECT_FALSE(world.find("c"));
  auto other = SceneObject::create("other");
  other->setSiblingIndex(0);
  SceneObject::create("b", other);  // comes first but has no child "c"
  EXPECT_EQ(world.findIncludingInactive("b/c"), c);
  EXPECT_FALSE(a->getInChildren<Ticker>());
  EXPECT_TRUE(a->getInChildren<Ticker>(true));
}

TEST_F(WorldTest, ReparentingKeepsTheWorldPoseOrTheLocalPose) {
  auto a = SceneObject::create("a"), b = SceneObject::create("b");
  a->setPosition({10, 0, 0}), a->setEulerAngles({0, 90, 0}), a->setLocalScale({2, 2, 2});
  b->setPosition({1, 2, 3});
  b->setParent(a);
  EXPECT_EQ(b->position(), Vec3(1, 2, 3));
  EXPECT_EQ(b->rotation(), Quat::identity);
  EXPECT_EQ(b->scale(), Vec3::one);
  b->setParent(nullptr);
  b->setParent(a, true);
  EXPECT_EQ(b->localPosition(), Vec3(1, 2, 3));
  EXPECT_EQ(b->position(), Vec3(10 + 6, 4, -2));  // rotating around y turns +x into -z and +z into +x
  a->setParent(b);
  EXPECT_EQ(errors.size(), 1u);  // an object can't become a child of its own child
}

TEST_F(WorldTest, ClearingKeepsObjectsThatSurviveLoads) {
  auto kept = SceneObject::create("kept"), other = SceneObject::create("other");
  kept->keepOnLoad();
  world.clear();
  EXPECT_TRUE(kept);
  EXPECT_FALSE(other);
  destroyNow(kept);
  EXPECT_FALSE(kept);
}

TEST_F(WorldTest, APausedSceneLosesNoTime) {
  auto kept = SceneObject::create("kept"), o = SceneObject::create("o"), doomed = SceneObject::create("doomed");
  kept->keepOnLoad();
  auto clock = kept->add<Ticker>(), t = o->add<Ticker>();
  auto coin = o->add<Coin>();
  world.frame(0.1);
  t->letter = "";
  clock->letter = "k";
  trace.clear();
  coin->startRoutine(coin->lasting());
  coin->callLater("hit", 0.25);
  destroy(doomed, 0.25);
  world.frame(0.1);
  int frames = t->frames;
  world.setScenePaused(true);
  for (int i = 0; i < 9; ++i) world.frame(0.1);
  EXPECT_EQ(trace, "pkkkkkkkkkk");
  EXPECT_EQ(t->frames, frames);
  EXPECT_TRUE(coin->value == 1 && doomed);
  destroy(doomed);  // objects can be destroyed while the scene is paused
  auto other = SceneObject::create("other")->add<Ticker>();
  other->callLater("tick", 1);
  destroyNow(refTo(&other->object()));  // also cancels its delayed calls
  world.frame(0.1);
  EXPECT_FALSE(doomed);
  world.setScenePaused(false);
  world.frame(0.1);
  EXPECT_EQ(coin->value, 1);
  world.frame(0.1);
  EXPECT_EQ(coin->value, 2);
  world.frame(0.1);
  EXPECT_EQ(trace.find('q'), trace.npos);
  world.frame(0.15);
  EXPECT_NE(trace.find('q'), trace.npos);
  destroyNow(kept);
}

TEST(MathTest, RotationsMatchTheCoordinateSystem) {
  EXPECT_EQ(Quat::fromEuler(0, 90, 0) * Vec3::forward, Vec3::right);
  EXPECT_EQ(Quat::fromEuler(90, 0, 0) * Vec3::forward, Vec3::down);
  EXPECT_EQ(Quat::fromEuler(0, 0, 90) * Vec3::right, Vec3::up);
  EXPECT_EQ((Quat{0, 0, 0, 0} * Vec3{1, 2, 3}), Vec3(1, 2, 3));
  for (Vec3 e : {Vec3{10, 20, 30}, Vec3{300, 200, 100}, Vec3{90, 40, 0}, Vec3{270, 350, 0}, Vec3{0, 180, 0}}) {
    Quat q = Quat::fromEuler(e);
    EXPECT_EQ(angle(q, Quat::fromEuler(q.toEuler())), 0) << e.x << ' ' << e.y << ' ' << e.z;
    EXPECT_EQ(Quat::looking(q * Vec3::forward, q * Vec3::up) * Vec3::right, q * Vec3::right);
    EXPECT_EQ(Quat::between(Vec3::forward, q * Vec3::forward) * Vec3::forward, q * Vec3::forward);
    Matrix m = Matrix::of({1, 2, 3}, q, {2, 3, 4});
    EXPECT_LT(distance(m.inverse().point(m.point({5, 6, 7})), Vec3(5, 6, 7)), 1e-4f);
  }
  EXPECT_EQ(Quat::looking({}), Quat::identity);
}

TEST(CurveTest, FollowsKeysAndWraps) {
  Curve c = Curve::linear(1, 0, 3, 4);
  for (auto [t, v] : {std::pair{0.f, 0.f}, {1.f, 0.f}, {2.f, 2.f}, {3.f, 4.f}, {9.f, 4.f}}) EXPECT_FLOAT_EQ(c.at(t), v);
  c.postWrap = WrapMode::Loop;
  EXPECT_FLOAT_EQ(c.at(4), 2);
  c.postWrap = WrapMode::PingPong;
  EXPECT_FLOAT_EQ(c.at(4), 2);
  EXPECT_FLOAT_EQ(c.at(4.5), 1);
  EXPECT_FLOAT_EQ(Curve::easeInOut(0, 0, 1, 1).at(0.25f), 0.15625f);
  EXPECT_EQ(Curve().at(1), 0);
}

}  // namespace
