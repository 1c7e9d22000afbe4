// The position of an object on the road. Used for objects that move along the road but aren't runners, such as
// monsters.
#pragma once
#include <optional>

#include "game/run/movement/MovementBehaviour.h"

namespace game {

struct PathPosition {
  EnemyTrackInfo track;
  int pathId = 0;  // IDs start at 1
  float side = 0;  // distance from the middle of the path; positive on the right
  float height = 0;

  // Returns the object's position on the road below it, or nothing if the first floor below it isn't a road or the
  // object is more than `halfWidth` away from the path. `floors` is a mask of the layers that contain floors. If the
  // floor doesn't belong to a path, path number `defaultPathId` is used. If that is -1, nothing is returned.
  static std::optional<PathPosition> below(const SceneObject& figure, uint32_t floors, float halfWidth,
                                           int defaultPathId = -1);
  static int findPathId(const Collider& floor, int defaultPathId);
  static int pathIdFromName(const Ref<SceneObject>& track);  // 2 for an object named "track2"; -1 if it isn't a path
  // Returns the index of the path segment that contains `place`, or -1 if `place` isn't on the path.
  static int segmentAt(const std::vector<Ref<SceneObject>>& nodes, Vec3 place, float halfWidth);
};

}  // namespace game
