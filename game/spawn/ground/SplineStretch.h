// A stretch of a piece's path that is run as a spline, not by lanes.
#pragma once
#include <optional>

#include "game/common/Common.h"

namespace game {

class Ground;
class Spline;

struct SplineStretch {
  static std::optional<SplineStretch> at(Ref<Ground>, int segment);  // none where lanes are run

  // The segment of the piece on which he who has run it to its end stands; -1 beside the path.
  int segmentAtEnd(Ground& piece, Vec3 position) const;

  Ref<Spline> spline;
  int start = 0;  // its first node on the path
};

}  // namespace game
