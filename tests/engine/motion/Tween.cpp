#include "engine/motion/Tween.h"

#include "engine/motion/Clocks.h"
#include "tests/engine/motion/Stage.h"

namespace engine {
namespace {

using TweenTest = Stage;

TEST_F(TweenTest, EveryEaseGoesFromStartToEnd) {
  for (int e = 0; e < 32; ++e) {
    EXPECT_NEAR(eased(Ease(e), 0), 0, 1e-3f) << e;
    EXPECT_NEAR(eased(Ease(e), 1), 1, 1e-3f) << e;
    bool isInOut = e > 1 && e % 3 == 1, isOut = e > 1 && e % 3 == 0;
    if (isInOut) { EXPECT_NEAR(eased(Ease(e), 0.5f), 0.5f, 1e-3f) << e; }
    if (isOut) { EXPECT_GT(eased(Ease(e), 0.7f), eased(Ease(e - 1), 0.7f)) << e << ": Out must be ahead of In"; }
  }
  EXPECT_FLOAT_EQ(eased(Ease::InQuad, 0.5f), 0.25f);
  EXPECT_NEAR(eased(Ease::OutBack, 0.5f), 1.0877f, 1e-3f);
  EXPECT_NEAR(eased(Ease::OutBounce, 0.5f), 0.765625f, 1e-4f);
}

TEST_F(TweenTest, LoopsCallsAndEnds) {
  struct {
    int loops;
    LoopType type;
    float at1_5, end;  // heights after 1.5 seconds of movement and at the end; each cycle takes one second
    int cycles;
  } cases[] = {{1, LoopType::Restart, 10, 10, 1}, {0, LoopType::Restart, 10, 10, 1},
               {3, LoopType::Restart, 5, 10, 3},  {3, LoopType::Yoyo, 5, 10, 3},
               {2, LoopType::Yoyo, 5, 0, 2},      {3, LoopType::Incremental, 15, 30, 3}};
  for (auto& c : cases) {
    arm->setLocalPosition({});
    int cycles = 0, ends = 0;
    auto t = tween::localPosition(arm, {0, 10, 0}, 1)->setEase(Ease::Linear)->setLoops(c.loops, c.type)->setDelay(0.5f);
    t->onCycle([&] { ++cycles; })->onEnd([&] { ++ends; });
    run(0.4f);
    EXPECT_EQ(arm->localPosition().y, 0);
    run(1.6f);
    EXPECT_NEAR(arm->localPosition().y, c.at1_5, 1e-2f);
    run(2);
    EXPECT_NEAR(arm->localPosition().y, c.end, 1e-2f);
    EXPECT_EQ(cycles, c.cycles);
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(t);
  }
}

TEST_F(TweenTest, CanBeControlled) {
  arm->setLocalPosition({4, 0, 0});
  auto t = tween::localPosition(arm, {10, 0, 0}, 1)->setEase(Ease::Linear)->from();
  auto x = [&] { return arm->localPosition().x; };
  EXPECT_FLOAT_EQ(x(), 10);  // jumps to the given value and moves back from there
  run(0.5f);
  EXPECT_NEAR(x(), 7, 1e-3f);
  t->pause();
  run(1);
  EXPECT_NEAR(x(), 7, 1e-3f);
  t->restart();
  EXPECT_FLOAT_EQ(x(), 10);
  run(0.5f);
  t->kill();
  EXPECT_FALSE(t);
  run(1);
  EXPECT_NEAR(x(), 7, 1e-3f);

  int ends = 0;
  t = tween::localPosition(arm, {0, 0, 0}, 1)->onEnd([&] { ++ends; });
  t->complete();
  EXPECT_FLOAT_EQ(x(), 0);
  EXPECT_EQ(ends, 1);
  EXPECT_FALSE(t);

  t = tween::number(listener, &Listener::strength, 8, 1)->setLoops(-1)->setEase(Ease::Linear);
  t->onCycle([&] { t->kill(); });  // a tween may be killed in its own callback
  run(2);
  EXPECT_NEAR(listener->strength, 0, 0.2f);
  EXPECT_FALSE(t);
}

TEST_F(TweenTest, EndsWithItsObjectAndUsesTheChosenTime) {
  Time::scale = 0;
  int ends = 0;
  auto colour = tween::colour(listener, &Listener::tint, {0, 0, 0, 0}, 1)->setUnscaled()->setEase(Ease::Linear);
  auto still = tween::scale(arm, {2, 2, 2}, 1)->onEnd([&] { ++ends; });
  run(0.5f);
  EXPECT_NEAR(listener->tint.a, 0.5f, 1e-3f);
  EXPECT_FLOAT_EQ(arm->localScale().x, 1);
  Time::scale = 1;
  destroyNow(object);
  run(2);
  EXPECT_FALSE(colour || still);
  EXPECT_EQ(ends, 0);
}

TEST_F(TweenTest, Rotates) {
  struct {
    RotateMode mode;
    float to, half;
  } cases[] = {{RotateMode::Fast, 350, 355},
               {RotateMode::FastBeyond360, 350, 175},
               {RotateMode::FastBeyond360, 720, 0},
               {RotateMode::LocalAxisAdd, 90, 45},
               {RotateMode::WorldAxisAdd, 90, 45}};
  for (auto& c : cases) {
    arm->setLocalRotation({});
    tween::localRotation(arm, {0, c.to, 0}, 1, c.mode)->setEase(Ease::Linear);
    run(0.5f);
    EXPECT_NEAR(angle(arm->localRotation(), Quat::fromEuler(0, c.half, 0)), 0, 0.1f) << c.to;
    run(0.6f);
    EXPECT_NEAR(angle(arm->localRotation(), Quat::fromEuler(0, c.to, 0)), 0, 0.1f) << c.to;
  }
}

TEST_F(TweenTest, AShakeEndsWhereItBegan) {
  arm->setLocalPosition({1, 2, 3});
  tween::shake(arm, 1, 5);
  float farthest = 0;
  for (int i = 0; i < 45; ++i) {
    run(0.02f);
    farthest = std::max(farthest, distance(arm->localPosition(), {1, 2, 3}));
  }
  EXPECT_GT(farthest, 1);
  EXPECT_LE(farthest, 5);
  run(0.2f);
  expectNear(arm->localPosition(), {1, 2, 3});
}

TEST_F(TweenTest, CanBeUsedAfterItsObjectWasDestroyed) {
  auto done = tween::localPosition(arm, {1, 0, 0}, 1), again = tween::localPosition(arm, {1, 0, 0}, 1);
  run(0.1f);
  destroyNow(arm);
  EXPECT_NO_THROW(done->complete());
  EXPECT_NO_THROW(again->restart());
  EXPECT_FALSE(done || again);
}

TEST_F(TweenTest, AllTweensOfAnObjectStopTogether) {
  auto move = [&] {
    tween::localPosition(arm, {1, 0, 0}, 1)->setEase(Ease::Linear);
    tween::number(listener, &Listener::strength, 1, 1)->setEase(Ease::Linear);
  };
  move();
  run(0.5f);
  tween::pause(object);  // also affects tweens of its components, but not those of its children
  run(0.2f);
  EXPECT_NEAR(listener->strength, 0.5f, 1e-3f);
  EXPECT_NEAR(arm->localPosition().x, 0.7f, 1e-3f);
  tween::resume(object);
  run(0.1f);
  tween::killRecursively(object);
  run(1);
  EXPECT_NEAR(listener->strength, 0.6f, 1e-3f);
  EXPECT_NEAR(arm->localPosition().x, 0.8f, 1e-3f);
}

TEST_F(TweenTest, CanFollowAClock) {
  auto clock = arm->add<LocalClock>();
  clock->scale = 0.5f;
  Time::scale = 0;
  tween::localPosition(arm, {1, 0, 0}, 1)->setEase(Ease::Linear)->setClock(clock);
  run(1);
  EXPECT_NEAR(arm->localPosition().x, 0.5f, 1e-3f);
  clock->paused = true;
  run(1);
  EXPECT_NEAR(arm->localPosition().x, 0.5f, 1e-3f);
}

}  // namespace
}  // namespace engine
