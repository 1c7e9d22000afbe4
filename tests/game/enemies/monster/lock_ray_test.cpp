/*
 * Checks that a ray locks on to its target, holds still while the game is paused and follows again
 * afterwards.
 */
#include "engine/picture/LineRenderer.h"
#include "game/enemies/monster/LockRayOnMonster.h"
#include "tests/game/run/player/Hero.h"

namespace game {

TEST_F(Hero, LockRayFindsHeroAndStopsInFrontOfHim) {
  auto target = SceneObject::create("Target"), eye = SceneObject::create("Eye");
  target->setPosition({0, 0, 10});
  eye->setActive(false);
  eye->setPosition({0, 2, 30});
  auto line = eye->add<LineRenderer>();
  line->points.resize(2);
  auto ray = eye->add<LockRayOnMonster>();
  ray->target = target;
  eye->setActive(true);
  play(4);
  EXPECT_TRUE(ray->LockOnTarget());
  EXPECT_NEAR(distance(line->points[1], {0, 0, -17}), 0, 0.01f);

  Master::GameState = GameState::Pause;
  target->setPosition({20, 0, 10});
  play(1);
  EXPECT_NEAR(line->points[1].x, 0, 0.01f);
  Master::GameState = GameState::Running;
  // Long enough for the end of the line to start after the target, but too short to lock on again
  // at 20 to the side.
  play(0.1f);
  EXPECT_FALSE(ray->LockOnTarget());
  EXPECT_GT(line->points[1].x, 1);
}

}  // namespace game
