// Each test program ends as the game does, so that the sanitizers tell of whatever is lost.
#include <gtest/gtest.h>

#include "engine/core/World.h"

int main(int count, char** words) {
  testing::InitGoogleTest(&count, words);
  int result = RUN_ALL_TESTS();
  engine::world.shutDown();
  return result;
}
