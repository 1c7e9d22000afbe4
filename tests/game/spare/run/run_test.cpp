/*
 * Tests hand targets, a hostage that shares the hero's fate, volumes that change the speed of
 * time, and rotation math. The first two run on the Hero fixture and watch the animation graph or
 * the static game state. The time scale test moves a ball through trigger volumes, and the
 * rotation test only calls pure functions.
 */
#include "engine/motion/Animator.h"
#include "engine/physics/Collider.h"
#include "game/spare/run/GoldMathUtils.h"
#include "game/spare/run/HostageControl.h"
#include "game/spare/run/PlayerIKController.h"
#include "game/spare/run/VelkarTimeScaleTrigger.h"
#include "tests/game/run/player/Hero.h"

namespace game {

using SpareRun = Hero;

// Setting a target raises the weight to 0.5, and closing it returns the weight to 0. Both take
// effect on the next played frame.
TEST_F(SpareRun, HandMovesHalfwayToTarget) {
  auto hand = graph->object().find("Lean/Body/ArmL/Fore/Hand");
  auto ik = graph->object().add<PlayerIKController>();
  ik->leftHand = hand;
  play(0.1f);
  EXPECT_EQ(graph->leftHand.positionWeight, 0);
  Vec3 target = hand->position() + Vec3{0, 0.6f, 0.3f};
  float before = distance(hand->position(), target);
  ik->SetIKState(target, Quat());
  play(1 / 60.f);
  EXPECT_EQ(graph->leftHand.positionWeight, 0.5f);
  // One frame at half weight must cover at least a fifth of the way, which leaves room for the
  // limits of the arm.
  EXPECT_LT(distance(hand->position(), target), before * 0.8f);
  ik->CloseIK();
  play(1 / 60.f);
  EXPECT_EQ(graph->leftHand.rotationWeight, 0);
}

TEST_F(SpareRun, HostageIsRevivedWithHero) {
  auto object = SceneObject::create("Hostage");
  auto bar = SceneObject::create("Bar", object);
  // The bar starts with a width other than 1 to show that health scales its original width: half
  // of 5 health turns 2 into 1.
  bar->setLocalScale({2, 1, 1});
  object->setActive(false);
  auto hostage = object->add<HostageControl>();
  hostage->hpBar = bar;
  object->setActive(true);

  object->send("OnHurt", 2.5f);
  play(2);
  EXPECT_NEAR(bar->localScale().x, 1, 0.01f);
  object->send("OnHurt", 2.5f);
  EXPECT_EQ(Master::GameState, GameState::Die);
  Master::GameState = GameState::Running;
  // A hostage without health ignores further harm, so the state must not return to Die.
  object->send("OnHurt", 1.f);
  EXPECT_EQ(Master::GameState, GameState::Running);
  Master::GameState = GameState::Die;
  play(2);
  ASSERT_EQ(Master::GameState, GameState::Pause);  // the run is paused until the hero is revived
  player->Resurrection();
  EXPECT_EQ(hostage->health, 5);
  // A hit for the full 5 points ends the run again, which shows that the revived hostage can be
  // hurt once more.
  object->send("OnHurt", 5.f);
  EXPECT_EQ(Master::GameState, GameState::Die);
}

// Each volume sets its pace when the ball enters, and that pace stays after the ball has left.
TEST(TimeScaleTrigger, ChangesTimeScaleOnContact) {
  auto volume = [](float pace, float z) {
    auto trigger = SceneObject::create("Trigger")->add<VelkarTimeScaleTrigger>();
    trigger->timeCurr = pace;
    trigger->object().setPosition({0, 0, z});
    return trigger;
  };
  volume(0.5f, 0), volume(1, 10);
  auto last = volume(2, 20);
  auto ball = SceneObject::create("Ball")->add<SphereCollider>();
  // At z 5 the ball touches nothing. The scale there is 1 on the first visit but 0.5 on the
  // second, after the volume at z 0.
  for (auto [z, pace] : {std::pair{5.f, 1.f}, {0.f, 0.5f}, {5.f, 0.5f}, {10.f, 1.f}, {20.f, 2.f}}) {
    ball->object().setPosition({0, 0, z});
    world.frame(0.1);
    EXPECT_EQ(Time::scale, pace) << z;
  }
  // Without this reset, time would keep running at double speed with no volume left to change it.
  last->object().setActive(false);  // as if the road piece with this trigger had been removed
  world.frame(0.1);
  EXPECT_EQ(Time::scale, 1);
  world.clear();
}

TEST(RotationPaths, PassThroughTheirEndpoints) {
  Quat a = Quat::fromEuler(0, 20, 0), b = Quat::fromEuler(30, 80, 10);
  EXPECT_EQ(GoldMathUtils::Slerp(a, b, 0), a);
  EXPECT_EQ(GoldMathUtils::Slerp(a, b, 1), b);
  EXPECT_EQ(GoldMathUtils::Slerp(a, b, 0.3f), slerp(a, b, 0.3f));
  EXPECT_EQ(GoldMathUtils::GetQuatExp(GoldMathUtils::GetQuatLog(b)), b);
  EXPECT_EQ(GoldMathUtils::GetQuatSquad(1, a, b, a, a), b);
  EXPECT_EQ(GoldMathUtils::GetSquadIntermediate(a, a, a), a);
  // The last two pairs are edge cases, where k1 equals k2 or both lie at the ends of the range.
  // The curve must still run from 0 to 1 and rise in between.
  for (auto [k1, k2] : {std::pair{0.2f, 0.7f}, {0.5f, 0.5f}, {0.f, 1.f}}) {
    EXPECT_NEAR(GoldMathUtils::Ease(0, k1, k2), 0, 1e-6f);
    EXPECT_NEAR(GoldMathUtils::Ease(1, k1, k2), 1, 1e-6f);
    EXPECT_LT(GoldMathUtils::Ease(0.4f, k1, k2), GoldMathUtils::Ease(0.5f, k1, k2));
  }
}

}  // namespace game
