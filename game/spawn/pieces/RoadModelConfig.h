// Builds a road piece from its segment: the models of the road, the markers along its paths, its `Ground`, and the
// obstacle and scenery layouts, which are inactive at first.
//
//   Road_1_3                 Ground, Obstacles, Spline
//     model
//       track1  model1 …     a track is a path through the piece, and each model is a part of it
//       WayPoints  WayPoints1  point_1 …
//     start  Point_A  Point_B  障碍方案1 …  装饰方案1 …
//
// The 障碍方案 objects are obstacle layouts, and the 装饰方案 objects are scenery layouts. The number in the name of the
// track under a runner's feet shows which path the runner is on.
#pragma once
#include <array>
#include <map>
#include <optional>

#include "game/common/Common.h"

namespace game {

class Ground;
class Segment;
class SegmentSequence;
struct TrackChunkInfo;
struct TrackWaypoint;

struct RoadModelConfig {
  using SplineSection = std::array<int, 3>;  // indices of the first and last waypoints, then an unused 0
  using Paths = std::vector<std::vector<TrackWaypoint>>;
  // The keys are track numbers, counted from 1. Tracks without spline sections aren't included.
  using Sections = std::map<int, std::vector<SplineSection>>;

  // Creates the road piece's objects below `root` and the models below `parent`. Returns false if the segment doesn't
  // contain a complete road.
  static bool CreateChunkFromSegmentGenerators(const std::shared_ptr<Segment>&, Ref<SceneObject> root,
                                               Ref<SceneObject> parent);

  // ---- Individual steps of building a road piece ----
  // Builds one track. `trackId` is counted from 0. Returns nullopt if a chunk is missing or damaged.
  static std::optional<std::vector<TrackWaypoint>> CreateChunkFromSegmentGenerator(
      const std::shared_ptr<Segment>&, Ref<SceneObject> root, Ref<SceneObject> parent, int trackId,
      std::vector<TrackChunkInfo>& info, int& keepRoadId, std::vector<SplineSection>& splineInfoList);
  static void CreateGround(const SegmentSequence&, const Paths& wayPoints, Ref<SceneObject> root,
                           Ref<SceneObject> parent, Ref<SceneObject> wayPointsTrans,
                           const std::vector<std::vector<TrackChunkInfo>>& trackChunks,
                           const std::vector<int>& keepRoadIDs, const Sections& splineSegmentInfo);
  static Ref<SceneObject> CreateModelObject(Ref<SceneObject> parent, int id, Vec3 position, Quat rotation);
  static Ref<Ground> CreateWayPointMarkers(const Paths& wayPoints, Ref<SceneObject> root, Ref<SceneObject> model,
                                           Ref<SceneObject> parent, const SegmentSequence&);
  static void CreateObstacles(const Segment&, Ref<SceneObject> root);

  // ---- Position and rotation of a waypoint within the piece ----
  static Vec3 GetWaypointPosition(const TrackWaypoint&);
  static Quat GetWaypointRotation(const TrackWaypoint&);
};

}  // namespace game
