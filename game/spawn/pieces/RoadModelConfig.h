// Builds a road piece from its segment: the road's models, the markers along its paths, its `Ground`, and the
// layouts of obstacles and scenery, which stay inactive.
//
//   Road_1_3                 Ground, Obstacles, Spline
//     model
//       track1  model1 …     a track is a path through the piece, a model one stretch of it
//       WayPoints  WayPoints1  point_1 …
//     start  Point_A  Point_B  障碍方案1 …  装饰方案1 …
//
// Runners tell from the name of a track which path they are on.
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
  using SplineSection = std::array<int, 3>;  // first waypoint, last waypoint, 0
  using Paths = std::vector<std::vector<TrackWaypoint>>;
  using Sections = std::map<int, std::vector<SplineSection>>;  // by track, from 1; only tracks that have some

  // Below `root`, the models below `parent`. False if there is no whole road in the segment.
  static bool CreateChunkFromSegmentGenerators(const std::shared_ptr<Segment>&, Ref<SceneObject> root,
                                               Ref<SceneObject> parent);

  // ---- Its steps ----
  // One track, from 0. None if a chunk is missing or damaged.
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

  // ---- A waypoint's pose beside the models ----
  static Vec3 GetWaypointPosition(const TrackWaypoint&);
  static Quat GetWaypointRotation(const TrackWaypoint&);
};

}  // namespace game
