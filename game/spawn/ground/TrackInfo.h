// What the pieces of the road tell about their paths.
#pragma once
#include "game/road/model/TrackWaypoint.h"

namespace game {

struct GroundTrackNode {  // one path through a piece
  RECORD(GroundTrackNode, nodes, waypoints)
  std::vector<Ref<SceneObject>> nodes;   // markers, in the order of running
  std::vector<TrackWaypoint> waypoints;  // one a node
};

struct TrackInfo {  // a place on a path
  RECORD(TrackInfo, start, end, direct, nextDirect, percent, id, segment)
  Vec3 start, end;          // of the segment, in the direction of running
  Vec3 direct, nextDirect;  // its whole way, and the following segment's
  float percent = 0;        // of the segment that lies behind
  int id = 0;               // the node at its start
  int segment = 0;          // its number, whichever way it is run (RoadPlace.h)
  Vec3 middle() const { return start + direct * clamp01(percent); }
};

struct TrackChunkInfo {  // a stretch of a path that was made as one
  RECORD(TrackChunkInfo, isPipeRun, id, isUsed)
  bool isPipeRun = false;
  int id = 0;           // its first waypoint on the path
  bool isUsed = false;  // until the piece is reset
};

}  // namespace game
