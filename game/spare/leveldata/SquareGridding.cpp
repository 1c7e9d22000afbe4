/*
 * Draws the red lines of a grid in each late frame while the game isn't playing and the gizmos are
 * switched on.
 */
#include "game/spare/leveldata/SquareGridding.h"

#include "engine/core/Program.h"
#include "game/leveldata/editor/SceneView.h"

namespace game {

REGISTER(SquareGridding)

void SquareGridding::onLateFrame() {
  if (Program::isPlaying || !showGizmos) return;
  // The grid is centred on the object along x only: with `size` 2 and `row` 5, x runs from -5 to
  // +5.
  Vec3 corner = object().position() - Vec3{size * float(row) / 2, 0, 0};
  float width = size * float(row), length = size * float(column);
  for (int i = 0; i <= row; ++i) {
    Vec3 from = corner + Vec3{size * float(i), 0, 0};
    SceneView::Line(from, from + Vec3{0, 0, length}, Colour::red);
  }
  for (int i = 0; i <= column; ++i) {
    Vec3 from = corner + Vec3{0, 0, size * float(i)};
    SceneView::Line(from, from + Vec3{width, 0, 0}, Colour::red);
  }
}

}  // namespace game
