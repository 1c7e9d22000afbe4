// Where on the road a figure stands that is no runner, to go on from there along it.
#pragma once
#include <optional>

#include "game/run/movement/MovementBehaviour.h"

namespace game {

struct FigurePlace {
  EnemyTrackInfo track;
  int pathId = 0;  // from 1
  float side = 0;  // beside the path's line, to the right of the way
  float height = 0;

  // On the first of these layers' floors below the figure; none beside the road. A floor whose path nothing tells is
  // taken for one of `assumedPath`, or else for no road.
  static std::optional<FigurePlace> below(const SceneObject& figure, uint32_t floors, float halfWidth,
                                          int assumedPath = -1);
  static int pathOf(const Collider& floor, int assumedPath);
  static int pathNumber(const Ref<SceneObject>& track);  // by its name, "track2"; -1: it is no path's
  static int segmentAt(const std::vector<Ref<SceneObject>>& nodes, Vec3 place, float halfWidth);  // -1: on none
};

}  // namespace game
