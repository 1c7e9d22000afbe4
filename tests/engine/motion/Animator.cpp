#include "engine/motion/Animator.h"

#include "engine/data/Templates.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/motion/Clocks.h"
#include "tests/engine/motion/Stage.h"

namespace engine {

struct Pulser : Component {  // sets a value and resets it in the next frame
  COMPONENT(Pulser, Component)
  Routine pulse() {
    get<Animator>()->setInt("pulse", 1);
    co_await nextFrame();
    get<Animator>()->setInt("pulse", 0);
  }
  int wanted = 0;
  void onFrame() override {
    if (wanted > 0 && --wanted == 0) startRoutine(pulse());
  }
};
REGISTER(Pulser)

struct BoneTurner : Component {
  COMPONENT(BoneTurner, Component)
  float found = 0;
  void onBonesPosed(int) override {
    auto arm = object().find("Arm");
    found = arm->localPosition().y;
    arm->setLocalPosition({0, found + 100, 0});
  }
};
REGISTER(BoneTurner)

struct Changer : Component {  // changes the animator's graph when a clip changes `value`
  COMPONENT(Changer, Component, value)
  float value = 0;
  Ref<StateGraph> next;
  void onFieldsChanged() override {
    if (!next) return;
    get<Animator>()->graph = std::exchange(next, nullptr);
    get<Animator>()->update(0);
  }
};
REGISTER(Changer)

namespace {

struct AnimatorTest : Stage {
  Ref<Animator> animator;
  void SetUp() override {
    Stage::SetUp();
    animator = object->add<Animator>();
    animator->graph = StateGraph::load("samples/motion/Runner");  // each clip moves the arm to a different height
    ASSERT_TRUE(animator->graph);
    ASSERT_EQ(animator->graph->layers[0].states[0].ways.size(), 2u);
  }
  std::string state() { return std::string(animator->current().name); }
  float height() { return arm->localPosition().y; }
};

TEST_F(AnimatorTest, ReactsOnceToAValueThatIsSetForOneFrame) {
  auto pulser = object->add<Pulser>();
  for (float rate : {30.f, 144.f}) {
    animator->play("Run");
    run(0.1f, rate);
    pulser->wanted = 3;
    run(0.5f, rate);
    EXPECT_EQ(state(), "Count") << rate;  // would be "Run" if the value had been missed, "Count2" if seen twice
  }
}

TEST_F(AnimatorTest, FollowsTransitionsAndReportsThem) {
  run(0.1f);
  EXPECT_EQ(state(), "Run");
  EXPECT_FLOAT_EQ(height(), 1);
  animator->setBool("fly", true);
  animator->setTrigger("jump");
  run(0.1f);
  EXPECT_EQ(state(), "Run");  // the trigger remains set until there is a transition for it
  animator->setBool("fly", false);
  animator->update(0);
  EXPECT_TRUE(animator->isBlending());
  EXPECT_FALSE(animator->getBool("jump"));
  EXPECT_TRUE(animator->current().hasTag("Ground"));
  EXPECT_TRUE(animator->next().hasTag("Air"));
  EXPECT_TRUE(animator->next().isNamed("Jump"));
  run(0.2f);
  EXPECT_NEAR(height(), 2, 1e-3f);
  run(0.2f);
  EXPECT_EQ(state(), "Jump");
  EXPECT_NEAR(animator->current().normalizedTime, 0.4f, 1e-3f);
  run(0.54f);
  EXPECT_EQ(state(), "Run");  // the transition with an exit time leads back
  animator->setFloat("speed", 0);
  float stands = animator->current().normalizedTime;
  run(0.5f);
  EXPECT_EQ(animator->current().normalizedTime, stands);
}

TEST_F(AnimatorTest, ABlendCanBeInterruptedSmoothly) {
  run(0.1f);
  animator->setTrigger("jump");
  run(0.2f);
  float before = height();
  animator->setTrigger("die");
  animator->update(0);
  EXPECT_NEAR(height(), before, 1e-3f);
  EXPECT_TRUE(animator->next().isNamed("Dead"));
  run(0.1f);
  EXPECT_NEAR(height(), (before + 5) / 2, 1e-2f);
  run(0.12f);
  EXPECT_EQ(state(), "Dead");
  animator->setTrigger("die");  // must not restart the current state
  run(0.1f);
  EXPECT_FALSE(animator->isBlending());
}

TEST_F(AnimatorTest, UnknownNamesAreIgnored) {
  animator->setTrigger("nothing");
  animator->setFloat("nothing", 3);
  animator->play("nothing");
  EXPECT_EQ(animator->getFloat("nothing"), 0);
  EXPECT_EQ(animator->current(7).name, "");
  EXPECT_FALSE(animator->next().hasTag(""));
  object->add<Animator>()->setBool("fly", true);  // an animator without a state graph
  run(0.1f);
  EXPECT_EQ(state(), "Run");
}

TEST_F(AnimatorTest, StopsWithItsObjectAndRestoresThePose) {
  arm->setLocalPosition({3, -1, 3});
  run(0.1f);
  expectNear(arm->localPosition(), {3, 1, 3});
  animator->play("Count");  // this state has no clip
  run(0.1f);
  expectNear(arm->localPosition(), {3, -1, 3});
  animator->setInt("pulse", 1);
  object->setActive(false);
  object->setActive(true);
  EXPECT_EQ(state(), "Run");
  EXPECT_EQ(animator->getInt("pulse"), 0);
  animator->setEnabled(false);
  arm->setLocalPosition({0, 50, 0});
  run(0.1f);
  EXPECT_FLOAT_EQ(height(), 50);
}

TEST_F(AnimatorTest, BonesCanBeRotatedAfterTheAnimation) {
  auto turner = object->add<BoneTurner>();
  for (int i = 0; i < 3; ++i) {
    run(0.02f);
    EXPECT_FLOAT_EQ(turner->found, 1);
    EXPECT_FLOAT_EQ(height(), 101);
  }
}

TEST_F(AnimatorTest, AClipMayChangeTheGraph) {
  auto changer = object->add<Changer>();
  auto clip = Clip::create("Change");
  clip->length = 1;
  for (int i = 0; i < 40; ++i) clip->tracks.push_back({"Arm:position", {Curve::linear(0, 0, 1, 1)}});
  clip->tracks.push_back({"Changer.value", {Curve::linear(0, 1, 1, 2)}});
  clip->tracks.push_back({"Listener.strength", {Curve::linear(0, 1, 1, 2)}});
  auto first =
      StateGraph::read("<StateGraph><layer><state name='A'/></layer><layer><state name='B'/></layer></StateGraph>");
  first->layers[0].states[0].clip = clip;
  changer->next = animator->graph;
  animator->graph = first;
  run(0.1f);
  EXPECT_EQ(state(), "Run");
  destroyNow(first), destroyNow(clip);
}

TEST_F(AnimatorTest, AHandReachesItsTarget) {
  auto elbow = SceneObject::create("Elbow", arm), hand = SceneObject::create("Hand", elbow);
  elbow->setLocalPosition({1, 0, 0});
  hand->setLocalPosition({1, 0.1f, 0});
  run(0.02f);
  animator->leftHand = {hand, {0.5f, 2, 0.7f}, Quat::fromEuler(0, 90, 0), 1, 1};
  run(0.02f);
  expectNear(hand->position(), {0.5f, 2, 0.7f}, 0.01f);
  EXPECT_NEAR(angle(hand->rotation(), Quat::fromEuler(0, 90, 0)), 0, 0.1f);
  EXPECT_NEAR(distance(elbow->position(), arm->position()), 1, 1e-3f);
}

TEST_F(AnimatorTest, GraphsAndClipsAreLoadedByName) {
  auto tree = readTree(R"(<object name="Hero">
    <Animator graph="samples/motion/Runner" speed="2"/><ClipPlayer clips="samples/motion/Wave; samples/motion/At5"/>
    <GlobalClock key="Monster" parent="Root"/><object name="Arm"/></object>)",
                       "test");
  ASSERT_TRUE(tree);
  auto hero = copy(tree);
  EXPECT_EQ(hero->get<Animator>()->graph, animator->graph);
  EXPECT_TRUE(hero->get<ClipPlayer>()->isPlaying("Wave"));
  EXPECT_TRUE(hero->get<ClipPlayer>()->state("At5"));
  EXPECT_EQ(GlobalClock::of("Monster")->parentClock(), GlobalClock::of("Root"));
}

TEST(StateGraphTest, InvalidPartsAreReportedAndIgnored) {
  auto g = StateGraph::read(R"(<StateGraph><parameter name="runSpeed"/><layer>
    <state name="Run"><way to="Jmup" when="runSpeed > 1"/><way to="Jump" when="runSped > 1"/><way to="Jump"/>
      <way to="Jump" when="runSpeed &lt; 0.5"/></state>
    <state name="Jump"/></layer></StateGraph>)");
  ASSERT_TRUE(g);
  EXPECT_EQ(g->layers[0].states[0].ways.size(), 1u);
  EXPECT_FALSE(StateGraph::read("<StateGraph><layer>"));
}

}  // namespace
}  // namespace engine
