/*
 * Builds the objects of a road piece from a segment. For each track, the waypoints of its chunks
 * are joined into one path, and facts about the chunks are collected beside it. `CreateGround`
 * then turns the paths into marker objects and stores everything in the `Ground` component of
 * `root`. The obstacle and scenery layouts are added last, because they are linked to that
 * `Ground`.
 */
#include "game/spawn/pieces/RoadModelConfig.h"

#include "game/camera/CameraFollow.h"
#include "game/obstacles/layout/ObstacleGroup.h"
#include "game/road/baking/TrackBuilder.h"
#include "game/road/splines/Spline.h"
#include "game/spawn/ground/Ground.h"
#include "game/spawn/pieces/BuildGroup.h"
#include "game/spawn/pieces/Obstacles.h"

namespace game {

// The position and rotation are relative to `parent`.
static Ref<SceneObject> createAt(const std::string& name, Ref<SceneObject> parent, Vec3 position, Quat rotation) {
  auto made = SceneObject::create(name, parent);
  made->setLocalPosition(position);
  made->setLocalRotation(rotation);
  return made;
}

bool RoadModelConfig::CreateChunkFromSegmentGenerators(const std::shared_ptr<Segment>& segment, Ref<SceneObject> root,
                                                       Ref<SceneObject> parent) {
  auto sequence = std::dynamic_pointer_cast<SegmentSequence>(segment);
  // Only a `SegmentSequence` with at least one track can be built. If a later track fails or has
  // no waypoints, the result is also false, and the objects made so far stay under `parent`.
  if (!sequence || sequence->GetTrackCount() == 0) return false;
  auto count = size_t(sequence->GetTrackCount());
  Paths wayPoints(count);
  std::vector<std::vector<TrackChunkInfo>> trackChunks(count);
  std::vector<int> keepRoadIDs(count);
  Sections splineSegmentInfo;
  for (size_t t = 0; t < count; ++t) {
    auto track = SceneObject::create("track" + std::to_string(t + 1), parent);
    std::vector<SplineSection> sections;
    auto path = CreateChunkFromSegmentGenerator(segment, root, track, int(t), trackChunks[t], keepRoadIDs[t], sections);
    if (!path || path->empty()) return false;
    wayPoints[t] = std::move(*path);
    // Keys start at 1, like the track names, whereas `trackChunks` and `keepRoadIDs` are indexed
    // from 0. Tracks without splines get no entry.
    if (!sections.empty()) splineSegmentInfo[int(t) + 1] = std::move(sections);
  }
  auto markers = SceneObject::create("WayPoints", parent);
  CreateGround(*sequence, wayPoints, root, parent, markers, trackChunks, keepRoadIDs, splineSegmentInfo);
  return true;
}

std::optional<Waypoints> RoadModelConfig::CreateChunkFromSegmentGenerator(
    const std::shared_ptr<Segment>& segment, Ref<SceneObject> /*root*/, Ref<SceneObject> parent, int trackId,
    std::vector<TrackChunkInfo>& info, int& keepRoadId, std::vector<SplineSection>& splineInfoList) {
  Waypoints path;
  auto add = [&](const BuiltChunk& built) {
    auto& chunk = *built.chunk;
    bool isFirst = path.empty();
    // With two chunks of 5 waypoints, the first fills indices 0 to 4. The second gets `first` = 4
    // and, if it uses a spline, the section 4 to 8.
    int first = isFirst ? 0 : int(path.size()) - 1;  // a chunk begins at the last point of the previous one
    // The ID of the whole track is taken from its first chunk; those of later chunks are ignored.
    if (isFirst) keepRoadId = chunk.keepRoadID;
    bool isPipe = chunk.trackMeshGenerator && chunk.trackMeshGenerator->type == TrackMeshGeneratorType::Default3D;
    info.push_back({.isPipeRun = isPipe, .id = first});
    if (chunk.useSpline) splineInfoList.push_back({first, first + int(chunk.interpolatedWaypoints.size()) - 1, 0});
    // Later chunks skip their first waypoint, which would otherwise appear twice in the path. The
    // shared point therefore keeps the model pose of the earlier chunk.
    for (size_t i = isFirst ? 0 : 1; i < chunk.interpolatedWaypoints.size(); ++i) {
      auto& waypoint = path.emplace_back(chunk.interpolatedWaypoints[i]);
      waypoint.modelPosition = built.position;
      waypoint.modelRotation = built.rotation;
    }
    if (chunk.trackType == TrackMaterialType::River && CameraFollow::Instance)
      built.model->AddGroundWave(CameraFollow::Instance->cam);
  };
  // The callback runs for the chunks as they are built, and `path` grows in that order. A failed
  // build discards the path.
  if (!buildTrack(segment, trackId, parent, "model", add)) return std::nullopt;
  return path;
}

Ref<SceneObject> RoadModelConfig::CreateModelObject(Ref<SceneObject> parent, int id, Vec3 position, Quat rotation) {
  return createAt("model" + std::to_string(id), parent, position, rotation);
}

Vec3 RoadModelConfig::GetWaypointPosition(const TrackWaypoint& w) { return w.positionInPiece(); }
Quat RoadModelConfig::GetWaypointRotation(const TrackWaypoint& w) { return w.rotationInPiece(); }

// Returns the rotation for a marker that isn't a child of `model`, which may itself be rotated.
static Quat markerRotation(const SceneObject& model, const TrackWaypoint& waypoint) {
  // The angles are added axis by axis: a waypoint turned by 30 degrees in a model turned by 90
  // gives 120.
  return Quat::fromEuler(RoadModelConfig::GetWaypointRotation(waypoint).toEuler() + model.localEulerAngles());
}

void RoadModelConfig::CreateGround(const SegmentSequence& segment, const Paths& wayPoints, Ref<SceneObject> root,
                                   Ref<SceneObject> parent, Ref<SceneObject> wayPointsTrans,
                                   const std::vector<std::vector<TrackChunkInfo>>& trackChunks,
                                   const std::vector<int>& keepRoadIDs, const Sections& splineSegmentInfo) {
  // The marker is a child of `root`, so the offset of `parent` is added to the position.
  // `wayPoints[0][0]` exists because the caller rejects empty paths.
  auto start = createAt("start", root, segment.chunks[0][0]->startPosition.position + parent->localPosition(),
                        markerRotation(*parent, wayPoints[0][0]));
  // This call creates the `Ground` that the following lines fill.
  auto ground = CreateWayPointMarkers(wayPoints, root, parent, wayPointsTrans, segment);
  ground->start = start;
  ground->trackChunks = trackChunks;
  ground->splineSegmentInfo = splineSegmentInfo;
  ground->keepRoadIDs = keepRoadIDs;
  // The component is added only if at least one chunk uses a spline.
  if (!splineSegmentInfo.empty()) root->getOrAdd<Spline>();
  CreateObstacles(segment, root);
}

Ref<Ground> RoadModelConfig::CreateWayPointMarkers(const Paths& wayPoints, Ref<SceneObject> root,
                                                   Ref<SceneObject> model, Ref<SceneObject> parent,
                                                   const SegmentSequence& segment) {
  auto ground = root->getOrAdd<Ground>();
  // The component may already exist, so old nodes are removed before new ones are appended.
  ground->trackNodes.clear();
  for (size_t t = 0; t < wayPoints.size(); ++t) {
    auto& path = wayPoints[t];
    auto holder = SceneObject::create("WayPoints" + std::to_string(t + 1), parent);
    auto endMarker = [&](const char* name, const TrackWaypoint& waypoint) {
      return createAt(name, root, GetWaypointPosition(waypoint) + model->localPosition(),
                      markerRotation(*model, waypoint));
    };
    auto& made = ground->trackNodes.emplace_back();
    made.waypoints = path;
    // Each waypoint gets one marker, so `nodes[i]` belongs to `waypoints[i]`. With 4 points, the
    // first track gets "Point_A", "point_1", "point_2" and "Point_B", while other tracks get
    // "point_0" to "point_3". The two end markers are children of `root`, and the rest go under
    // `holder`.
    for (size_t i = 0; i < path.size(); ++i) {
      if (t == 0 && i == 0)
        made.nodes.push_back(endMarker("Point_A", path[i]));
      else if (t == 0 && i + 1 == path.size())
        made.nodes.push_back(endMarker("Point_B", path[i]));
      else
        made.nodes.push_back(
            createAt("point_" + std::to_string(i), holder, GetWaypointPosition(path[i]), GetWaypointRotation(path[i])));
    }
  }
  auto& first = ground->trackNodes[0].nodes;
  // These are the two ends of the first track. If its path has a single point, both are "Point_A".
  ground->trackNode = {first.front(), first.back()};
  ground->buildLoadType = segment.buildLoadType;
  ground->isDefaultChanged = segment.defaultPathIDChanged;
  ground->keepRoadID = segment.keepPathID;
  ground->endPathID = segment.endPathID;
  return ground;
}

template <class Group, class Data, class Fill>
static std::vector<Ref<SceneObject>> createLayouts(const std::string& name, const DataRecords<Data>& records,
                                                   Ref<SceneObject> root, Fill fill) {
  std::vector<Ref<SceneObject>> made;
  for (auto& record : records) {
    // The size is read before the new element is added, so names are numbered from 1.
    auto layout = made.emplace_back(SceneObject::create(name + std::to_string(made.size() + 1), root));
    auto group = layout->template add<Group>();
    // An empty record still produces a layout without contents. Skipping it would shift the
    // indices of later layouts, and layout IDs would select the wrong ones.
    if (record) fill(*group, record);
    // Layouts start inactive; `Obstacles` activates those that are chosen.
    layout->setActive(false);
  }
  return made;
}

void RoadModelConfig::CreateObstacles(const Segment& segment, Ref<SceneObject> root) {
  auto obstacles =
      createLayouts<ObstacleGroup>("障碍方案", segment.GetObstacles(), root,
                                   [](auto& group, auto& record) { group.CreateObstacleGroup(*record, true); });
  auto builds = createLayouts<BuildGroup>("装饰方案", segment.GetBuilds(), root,
                                          [](auto& group, auto& record) { group.CreateBuildGroup(record); });
  // A piece without layouts gets no `Obstacles` component, and `ground->obstacles` isn't set.
  if (obstacles.empty() && builds.empty()) return;
  auto holder = root->getOrAdd<Obstacles>();
  holder->obstacle = std::move(obstacles);
  holder->build = std::move(builds);
  // `CreateGround` has already added the `Ground` when it calls this method, so the link can be
  // made here.
  if (auto ground = root->get<Ground>()) ground->obstacles = holder;
}

}  // namespace game
