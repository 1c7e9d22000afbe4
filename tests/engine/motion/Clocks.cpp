#include "engine/motion/Clocks.h"

#include "engine/motion/ClipPlayer.h"
#include "tests/engine/motion/Stage.h"

namespace engine {

struct Waiter : Component {
  COMPONENT(Waiter, Component, steps)
  int steps = 0, planned = 0;
  Routine play() {
    auto timeline = get<Timeline>();
    co_await timeline->wait(0.5f);
    ++steps;
    co_await timeline->wait(0);
    ++steps;
    co_await timeline->wait(1);
    ++steps;
  }
  void call() { ++planned; }
};
REGISTER(Waiter)

namespace {

struct ClocksTest : Stage {
  Ref<GlobalClock> root, monster;
  Ref<Timeline> timeline;
  void SetUp() override {
    Stage::SetUp();
    root = GlobalClock::of("Root");
    monster = GlobalClock::of("Monster");
    monster->parent = "Root";
    timeline = object->add<Timeline>();
    timeline->clock = "Monster";
  }
};

TEST_F(ClocksTest, InheritTheSpeedOfTheirParents) {
  Time::scale = 0.1f;  // global clocks use unscaled time
  monster->scale = 0.5f;
  run(1);
  EXPECT_NEAR(timeline->time(), 0.5, 1e-3);
  root->paused = true;
  EXPECT_EQ(monster->timeScale(), 0);
  run(1);
  EXPECT_EQ(timeline->deltaTime(), 0);
  EXPECT_NEAR(timeline->time(), 0.5, 1e-3);
  EXPECT_NEAR(root->time(), 1, 1e-3);
  root->paused = false;
  root->scale = 0.5f;
  run(1);
  EXPECT_NEAR(timeline->time(), 0.75, 1e-3);
}

TEST_F(ClocksTest, AreResetWithTheScene) {
  root->paused = true;
  EXPECT_EQ(GlobalClock::of("Root"), root);
  world.clear();
  EXPECT_FALSE(root);
  EXPECT_FLOAT_EQ(GlobalClock::of("Root")->timeScale(), 1);
}

TEST_F(ClocksTest, TimelinesSupportWaitingAndDelayedCalls) {
  auto waiter = object->add<Waiter>();
  waiter->startRoutine(waiter->play());
  timeline->callAfter(0.5f, waiter, &Waiter::call);
  monster->paused = true;
  run(2);
  EXPECT_EQ(waiter->steps + waiter->planned, 0);
  monster->paused = false;
  run(0.54f);
  EXPECT_EQ(waiter->planned, 1);
  EXPECT_EQ(waiter->steps, 2);
  run(0.9f);
  EXPECT_EQ(waiter->steps, 2);
  run(0.2f);
  EXPECT_EQ(waiter->steps, 3);
  EXPECT_EQ(waiter->planned, 1);
}

TEST_F(ClocksTest, DriveTheClipsOfTheirObject) {
  auto clip = Clip::create("Turn");
  clip->length = 10;
  auto player = object->add<ClipPlayer>();
  auto state = player->add(clip);
  player->play();
  monster->scale = 0.5f;
  run(1);
  EXPECT_NEAR(state->time, 0.5f, 1e-3f);
  monster->paused = true;
  run(1);
  EXPECT_NEAR(state->time, 0.5f, 1e-3f);
  EXPECT_EQ(state->speed, 1);
}

TEST_F(ClocksTest, ALocalClockAffectsOnlyItsObject) {
  auto local = object->add<LocalClock>();
  local->parent = "Root";
  auto own = object->add<Timeline>();  // uses the LocalClock, because `clock` is empty
  local->changeScale(0.5f, 1);
  run(0.5f);
  EXPECT_NEAR(local->timeScale(), 0.75f, 1e-3f);
  root->paused = true;  // also pauses the gradual change
  run(3);
  EXPECT_NEAR(local->scale, 0.75f, 1e-3f);
  root->paused = false;
  run(1);
  EXPECT_FLOAT_EQ(own->timeScale(), 0.5f);
  EXPECT_FLOAT_EQ(monster->timeScale(), 1);
}

TEST_F(ClocksTest, ATimelineCanChangeItsClock) {
  run(0.1f);
  monster->paused = true;
  timeline->clock = "Root";
  run(0.1f);
  EXPECT_NEAR(timeline->time(), 0.2, 1e-3);
  root->paused = true;
  timeline->clock = "";
  object->add<LocalClock>();
  run(0.1f);
  EXPECT_NEAR(timeline->time(), 0.3, 1e-3);
}

}  // namespace
}  // namespace engine
