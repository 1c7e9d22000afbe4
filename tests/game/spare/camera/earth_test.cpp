/*
 * Checks that EarthKeepUpAxis keeps its initial offset from a moving target while facing it, here
 * 5 behind.
 */
#include <gtest/gtest.h>

#include "game/spare/camera/EarthKeepUpAxis.h"

namespace game {

TEST(EarthKeepUpAxis, FollowsAndFacesTarget) {
  auto target = SceneObject::create("Target"), object = SceneObject::create("Earth");
  // Stays inactive until the position and target are set, because the offset is taken from them.
  object->setActive(false);
  object->setPosition({0, 0, -5});
  object->add<EarthKeepUpAxis>()->target = target;
  object->setActive(true);
  target->setPosition({3, 4, 0});
  world.frame(0);
  EXPECT_EQ(object->position(), Vec3(3, 4, -5));
  EXPECT_EQ(object->forward(), Vec3::forward);
  world.clear();
  world.frame(0);
}

}  // namespace game
