/*
 * Follows one singleton component through a missing instance, a duplicate, the loss of that
 * duplicate and disposal. Each step depends on the state left by the one before.
 */
#include <gtest/gtest.h>

#include "game/spare/leveldata/ComponentSingleton.h"

namespace game {

// Counts its Initialize calls, which shows when the base class sets up an instance.
struct Referee final : ComponentSingleton<Referee> {
  COMPONENT(Referee, Component)
  int initialized = 0;
  void Initialize() override { ++initialized; }
};
REGISTER(Referee)

TEST(ComponentSingleton, IsInitializedOnceUntilItIsDestroyed) {
  EXPECT_FALSE(Referee::Instance());
  EXPECT_EQ(Log::last(1)[0].text, "Missing Singleton 'Referee'");
  auto first = SceneObject::create("First")->add<Referee>();
  auto second = SceneObject::create("Second")->add<Referee>();
  EXPECT_EQ(Log::last(1)[0].text, "Two instances of the same singleton 'Second'");
  EXPECT_EQ(Referee::Instance(), first);
  EXPECT_EQ(first->initialized + second->initialized, 1);
  // Destroying the duplicate also marks the singleton as destroyed. The next Instance call finds
  // the surviving first object and initializes it again, which brings its count to 2.
  destroyNow(Ref<SceneObject>(&second->object()));
  EXPECT_TRUE(Referee::Destroyed());
  EXPECT_EQ(Referee::Instance(), first);
  EXPECT_EQ(first->initialized, 2);
  Referee::Dispose();
  EXPECT_FALSE(Referee::IsInitialized());
  world.clear();
}

}  // namespace game
