// Describes the paths of road pieces.
#pragma once
#include "game/road/model/TrackWaypoint.h"

namespace game {

struct GroundTrackNode {  // one path through a road piece
  RECORD(GroundTrackNode, nodes, waypoints)
  std::vector<Ref<SceneObject>> nodes;   // markers from the start to the end of the path
  std::vector<TrackWaypoint> waypoints;  // one for each node; none on paths created by `Ground::InitRoadLine`
};

struct TrackInfo {  // a position on a path
  RECORD(TrackInfo, start, end, direct, nextDirect, percent, id, segment)
  Vec3 start, end;  // ends of the segment; the runner moves from `start` to `end`
  // Vectors from start to end of this segment and of the next one; unit vectors for runners with `isSelfGround`.
  Vec3 direct, nextDirect;
  float percent = 0;  // fraction of the segment that has been covered
  int id = 0;         // index of the node where the runner enters the segment
  int segment = 0;    // the segment's number, regardless of the running direction (see RoadPosition.h)
  Vec3 middle() const { return start + direct * clamp01(percent); }
};

struct TrackChunkInfo {  // the part of a path that was built from one `TrackChunk`
  RECORD(TrackChunkInfo, isPipeRun, id, isUsed)
  bool isPipeRun = false;
  int id = 0;           // index of the waypoint where the chunk starts
  bool isUsed = false;  // never read
};

}  // namespace game
