// The position of a figure on the road. Used for figures that aren't runners, such as monsters, so that they can move
// along the road.
#pragma once
#include <optional>

#include "game/run/movement/MovementBehaviour.h"

namespace game {

struct FigurePlace {
  EnemyTrackInfo track;
  int pathId = 0;  // counted from 1
  float side = 0;  // distance to the right of the path
  float height = 0;

  // Returns the place on the first floor below the figure, or nothing if that floor isn't a road. `floors` is a mask of
  // the layers to search. `assumedPath` is used if the floor doesn't belong to a path; with -1, nothing is returned.
  static std::optional<FigurePlace> below(const SceneObject& figure, uint32_t floors, float halfWidth,
                                          int assumedPath = -1);
  static int pathOf(const Collider& floor, int assumedPath);
  static int pathNumber(const Ref<SceneObject>& track);  // 2 for an object named "track2"; -1 if it isn't a path
  // Returns the index of the path segment that contains `place`, or -1 if `place` isn't on the path.
  static int segmentAt(const std::vector<Ref<SceneObject>>& nodes, Vec3 place, float halfWidth);
};

}  // namespace game
