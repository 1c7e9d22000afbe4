/*
 * Counts the lines that a 2 by 3 grid leaves in the scene view, first with the program stopped and
 * then with it playing.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "engine/core/Program.h"
#include "game/leveldata/editor/SceneView.h"
#include "game/spare/leveldata/SquareGridding.h"

namespace game {

TEST(SquareGridding, DrawsLinesOnlyInEditor) {
  auto grid = SceneObject::create("Grid")->add<SquareGridding>();
  grid->row = 2;
  grid->column = 3;
  grid->size = 1;
  grid->showGizmos = true;
  for (bool isPlaying : {false, true}) {
    Program::isPlaying = isPlaying;
    world.frame(0);
    // Two rows need 3 lines and three columns need 4, which makes 7.
    EXPECT_EQ(SceneView::lines.size(), isPlaying ? 0u : 7u);
  }
  world.clear();
  world.frame(0);
}

}  // namespace game
