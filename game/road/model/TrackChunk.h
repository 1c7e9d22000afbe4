// The stored data of a stretch of road: a few waypoints, the type of curve between them, and the generators for its
// meshes.
#pragma once
#include "game/leveldata/format/DataSerializer.h"
#include "game/road/interpolation/WaypointInterpolator.h"
#include "game/road/mesh/TrackMaterial.h"
#include "game/road/model/MeshGenerator.h"
#include "game/road/model/WaypointModifier.h"

namespace game {

struct TrackChunkStartPosition {
  RECORD(TrackChunkStartPosition, position)
  Vec3 position;
  void Serialize(DataSerializer&);
};

struct TrackChunkDebugInfo {
  std::string segmentId = "unknown";
  int chunkNumber = 0, itemSetNumber = 0;
  bool flipped = false;
  std::string ToString() const;
  std::string GetUniqueId() const;
};

struct TrackChunkHitInfo {
  bool hitPlatform = false;
  Vec3 hitPoint, hitNormal, hitForward;
  float hitDistance = 0;
  std::shared_ptr<const TrackChunk> chunk;
  TrackWaypoint waypoint = TrackWaypoint::zero();
  float pathTangetDistance = 0, pathPlaneDistance = 0, pathDistanceAbsolute = 0;
  void Clear();
  void Transform(Vec3 tPosition, Quat tRotation);
};

class TrackChunk : public IDataSerializable, public std::enable_shared_from_this<TrackChunk> {
 public:
  TrackChunkStartPosition startPosition;
  // Clones share this list, unless `Flip` or `MatchLastChunkLastWaypoint` has given a clone its own. `Init` stores the
  // length of the chunk in the last waypoint.
  std::shared_ptr<Waypoints> waypoints;
  WaypointInterpolatorType waypointInterpolatorType{};
  // Number of the track that continues this one on the next road piece; 0 if the number stays the same. Only used in a
  // track's first chunk, and only if the segment's `keepPathID` is true.
  int keepRoadID = 0;
  bool useSpline = false;
  std::shared_ptr<TrackMeshGenerator> trackMeshGenerator;
  std::shared_ptr<RoadShoulderMeshGenerator> roadShoulderMeshGenerator;
  std::shared_ptr<SidewallMeshGenerator> sidewallMeshGenerator;
  std::shared_ptr<ExtraSidewallMeshGenerator> extraSidewallMeshGenerator;
  std::shared_ptr<WaypointModifier> waypointModifier;
  TrackMaterialType trackType{};
  Vec3 position;  // position in the road piece; set by `InitPosition`
  Quat rotation{0, 0, 0, 0}, inverseRotation{0, 0, 0, 0};
  int id;
  Waypoints interpolatedWaypoints;   // created by `Init`; relative to the chunk
  Bounds bounds;                     // contains the interpolated waypoints
  std::shared_ptr<Segment> segment;  // the segment that the chunk belongs to; may be null
  TrackChunkDebugInfo debugInfo;
  float absoluteDistance = 0;  // length of the road before this chunk; only set by `InitPosition`

  explicit TrackChunk(int id = -1) : id(id) {}
  void Serialize(DataSerializer&) override;

  void Init(int interpolationResolution, bool isForceY);
  int WaypointCount() const { return waypoints ? int(waypoints->size()) : 0; }
  // These functions return stored waypoints. They throw std::out_of_range if there are none.
  TrackWaypoint FirstWaypoint() const;
  TrackWaypoint LastWaypoint() const;
  // Returns 0 until the chunk or one of its clones has been initialised.
  float Length() const { return LastWaypoint().trackDistanceAbsolute; }
  bool CanBeInitialized() const { return WaypointCount() > 1; }
  bool IsValid() const { return CanBeInitialized(); }

  // Places the chunk at the end of `lastChunk` or, if that is null, at the default position.
  void InitPosition(const TrackChunk* lastChunk, Vec3 defaultPosition = {}, Quat defaultRotation = {});
  void InitPosition(Vec3 defaultPosition, Quat defaultRotation) {
    InitPosition(nullptr, defaultPosition, defaultRotation);
  }
  Vec3 TransformLocalPositionToGlobal(Vec3 p) const { return rotation * p + position; }
  Quat TransformLocalRotationToGlobal(Quat q) const { return rotation * q; }
  Vec3 TransformGlobalPositionToLocal(Vec3 p) const { return inverseRotation * (p - position); }
  Quat TransformGlobalRotationToLocal(Quat q) const { return inverseRotation * q; }

  std::shared_ptr<TrackChunk> CloneConfiguration() const;
  void Flip();  // swaps left and right
  static Quat MirrorRotation(Quat q) { return {q.x, -q.y, -q.z, q.w}; }
  // Gives the first waypoint of this chunk the shape and colours of the last waypoint of `lastChunk`.
  void MatchLastChunkLastWaypoint(const TrackChunk* lastChunk);
  static std::shared_ptr<TrackChunk> GetStraightChunk(float len, const TrackChunk* chunkCopyLookFrom);

  // ---- Finding positions on the road ----
  bool IsPointInside(Vec3 worldPos) const;
  bool IsPointInside(Vec3 worldPos, TrackChunkHitInfo&, bool fillHitInfo = true) const;
  TrackChunkHitInfo FillHitInfo(const TrackWaypoint&, Vec3 localPos) const;
  TrackChunkHitInfo CalculateHitInfo(float distanceAbsolute) const;
  TrackChunkHitInfo CalculateHitInfo(Vec3 worldPos) const;
  bool IntersectsBounds(const Bounds& worldBounds) const;
  // Returns the horizontal distance to the first or last waypoint, whichever is nearer.
  float GetMinDistanceToPosition(Vec3 pos) const;
  // Returns the horizontal distance to the farthest point of the last cross-section.
  float GetLastWaypointDistanceToPosition(Vec3 pos) const;

  template <class Family> const std::shared_ptr<Family>& slot() const {
    if constexpr (std::is_same_v<Family, TrackMeshGenerator>)
      return trackMeshGenerator;
    else if constexpr (std::is_same_v<Family, RoadShoulderMeshGenerator>)
      return roadShoulderMeshGenerator;
    else if constexpr (std::is_same_v<Family, SidewallMeshGenerator>)
      return sidewallMeshGenerator;
    else
      return extraSidewallMeshGenerator;
  }
};

}  // namespace game
