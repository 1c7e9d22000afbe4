// A section of a road piece's path where the hero follows a spline instead of lanes.
#pragma once
#include <optional>

#include "game/common/Common.h"

namespace game {

class Ground;
class Spline;

struct SplineStretch {
  // Returns nullopt if the hero shouldn't switch to a spline on this segment.
  static std::optional<SplineStretch> at(Ref<Ground>, int segment);
  // Call this when the hero reaches the end of the section. Returns the segment at `position`, or -1 if there is none.
  int segmentAtEnd(Ground& piece, Vec3 position) const;

  Ref<Spline> spline;
  int start = 0;  // index of the path node where the section starts
};

}  // namespace game
