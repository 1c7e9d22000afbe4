// The point on a path that is nearest to a position.
//
// The nodes of a path are numbered from its start. Segment i lies between nodes i and i + 1, regardless of the
// running direction. Runners usually enter it at node i, but at node i + 1 if they run towards the start of the path.
// `TrackInfo::id` is the node where a runner entered the current segment.
#pragma once
#include "engine/core/Math.h"
#include "game/common/Common.h"

namespace game {

class Ground;

struct RoadPosition {
  // `step` is 1 for runners who pass the nodes in ascending order and -1 for others. At a corner, two segments can
  // be equally close. In that case, returns the one that the runner reaches later.
  static RoadPosition nearest(const std::vector<Ref<SceneObject>>& nodes, Vec3 position, int step = 1);
  // Returns the nearest point on the road piece `from` and on the pieces before and after it. The search can end early
  // at a piece that contains the position.
  static RoadPosition nearestOnRoad(Ref<Ground> from, Vec3 position, int step);
  static RoadPosition on(const std::vector<Ref<SceneObject>>& nodes, int segment, Vec3 position);

  int node(int step) const { return step > 0 ? segment : segment + 1; }  // the node where a runner enters the segment
  float distanceFromMiddle() const;  // horizontal distance from the middle of the road
  float distance() const { return offset.length(); }
  bool isOnRoad() const;  // also true for runners jumping or flying above the road
  // Like `isOnRoad`, but returns false before the start and after the end of the segment.
  bool isOnSegment() const { return fraction >= 0 && fraction <= 1 && isOnRoad(); }

  int segment = -1;  // -1 if no segment was found
  Vec3 offset;       // offset from the nearest point on the segment
  // Position along the segment: 0 at node `segment`, 1 at the next node. It can be less than 0 or more than 1.
  float fraction = 0;
  bool isBeyond = false;  // whether the position is before the first or after the last node
  Ref<Ground> piece;      // set only by `nearestOnRoad`
};

}  // namespace game
