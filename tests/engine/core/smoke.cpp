#include <gtest/gtest.h>
TEST(World, Frame) { engine::world.frame(0.1); EXPECT_EQ(engine::Time::frames, 1); }
