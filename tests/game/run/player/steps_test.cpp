/*
 * Counts footsteps from the hero's component while he runs at several speeds and frame rates, and
 * while he jumps, rolls, rides or is paused. The counter keeps rising, so both tests compare it
 * with an earlier value.
 */
#include "game/run/player/Footsteps.h"
#include "tests/game/run/player/Hero.h"

namespace game {

TEST_F(Hero, MakesOneFootstepPerStride) {
  const int& steps = player->object().get<Footsteps>()->steps;
  const float stride = player->startSpeed / 4, start = at().z;
  int before = steps;
  // Each of the four runs covers at least 10 strides. Steps and distance are compared from the
  // very start, so the tolerance of one step applies to the total and small errors can't add up
  // unnoticed.
  for (float rate : {15.f, 144.f})
    for (float speed : {20.f, 40.f}) {
      player->currentSpeed = speed;
      play(10, rate, [&, goal = at().z + 10 * stride] { return at().z >= goal; });
      EXPECT_NEAR(float(steps - before), (at().z - start) / stride, 1)
          << "speed " << speed << " at " << rate << " frames per second";
    }
  EXPECT_GT(at().z, start + 40 * stride);
}

TEST_F(Hero, MakesFootstepsOnlyOnGround) {
  const int& steps = player->object().get<Footsteps>()->steps;
  auto stepsWhile = [&](const std::function<bool()>& goesOn) {
    int before = steps;
    // The phase must last over 0.4 seconds, or finding no footsteps would mean little.
    EXPECT_GT(play(1, 60, [&] { return !goesOn(); }), 0.4f);
    return steps - before;
  };
  auto always = [] { return true; };
  EXPECT_GT(stepsWhile(always), 1);
  player->HandleSwipe(SwipeDir::Up);
  EXPECT_EQ(stepsWhile([&] { return character->isJump; }), 0) << "there must be no footsteps in the air";
  EXPECT_GT(stepsWhile(always), 1);
  player->HandleSwipe(SwipeDir::Down);
  EXPECT_EQ(stepsWhile([&] { return character->isRoll; }), 0) << "there must be no footsteps during a roll";
  character->isRide = true;
  EXPECT_EQ(stepsWhile(always), 0) << "there must be no footsteps on a ride";
  character->isRide = false;
  Master::GameState = GameState::Pause;
  EXPECT_EQ(stepsWhile(always), 0) << "there must be no footsteps during a pause";
  Master::GameState = GameState::Running;
  EXPECT_GT(stepsWhile(always), 1);
}

}  // namespace game
