// The place on a path that is nearest to somebody, wherever he is.
//
// A path's nodes are numbered in the order in which it was laid. Segment i lies between the nodes i and i + 1,
// whichever way it is run. Who runs up the numbers comes to it from node i, who runs down them, on a reversed road,
// from node i + 1: that node is TrackInfo::id.
#pragma once
#include "engine/core/Math.h"
#include "game/common/Common.h"

namespace game {

class Ground;

struct RoadPlace {
  // At a corner two segments are equally near: the answer is the one that comes later for who runs by `step`, 1 or -1.
  static RoadPlace nearest(const std::vector<Ref<SceneObject>>& nodes, Vec3 position, int step = 1);
  // On the piece or one of its neighbours, next door or further on: the first that has road at that place.
  static RoadPlace nearestOnRoad(Ref<Ground> from, Vec3 position, int step);
  static RoadPlace on(const std::vector<Ref<SceneObject>>& nodes, int segment, Vec3 position);

  int node(int step) const { return step > 0 ? segment : segment + 1; }  // from which such a runner comes
  float beside() const;                                                  // from the segment's middle, seen from above
  float distance() const { return off.length(); }
  bool isOnRoad() const;                                                  // or jumps or flies above it
  bool isOver() const { return share >= 0 && share <= 1 && isOnRoad(); }  // the segment, not its ends' outer side

  int segment = -1;       // -1: the path has none
  Vec3 off;               // from the segment's nearest point
  float share = 0;        // of the segment that lies behind, by the numbers; it may be below 0 or above 1
  bool isBeyond = false;  // before the path's first node or behind its last
  Ref<Ground> piece;      // if it was looked for along the road
};

}  // namespace game
