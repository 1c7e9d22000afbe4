/*
 * Places stretches of road end to end, turns their waypoints into a curve and answers where a
 * point lies on them. A chunk is usually cloned from a stored one, perhaps flipped or matched to
 * its neighbour, then placed by `InitPosition` and interpolated by `Init`; the position queries
 * need both of these. Waypoints, curve and bounds are relative to the chunk, so queries convert a
 * global point with `inverseRotation` first, and `FillHitInfo` converts its result back at the
 * end. Clones share their waypoint list, so code that edits waypoints copies the list first.
 */
#include "game/road/model/TrackChunk.h"

#include <stdexcept>

#include "game/road/interpolation/RoadMath.h"

namespace game {

REGISTER(TrackChunkStartPosition)

// ---- Stored data ------------------------------------------------------------------------------------
void TrackChunkStartPosition::Serialize(DataSerializer& serializer) { serializer.Serialize("position", position); }

// The curve, the bounds, `inverseRotation` and `absoluteDistance` aren't stored. `Init` and
// `InitPosition` calculate them after loading.
void TrackChunk::Serialize(DataSerializer& serializer) {
  auto& start = DefaultDataSerializableFactory<TrackChunkStartPosition>::Instance();
  serializer.Serialize("startPosition", startPosition, start, {.isInline = false});
  serializer.Serialize("waypoints", waypoints);
  serializer.Serialize("waypointInterpolatorType", waypointInterpolatorType);
  serializer.Serialize("useSpline", useSpline);
  serializer.Serialize("trackMeshGenerator", trackMeshGenerator, TrackMeshGeneratorFactory::Instance());
  serializer.Serialize("roadShoulderMeshGenerator", roadShoulderMeshGenerator,
                       RoadShoulderMeshGeneratorFactory::Instance());
  serializer.Serialize("sidewallMeshGenerator", sidewallMeshGenerator, SidewallMeshGeneratorFactory::Instance());
  serializer.Serialize("extraSidewallMeshGenerator", extraSidewallMeshGenerator,
                       ExtraSidewallMeshGeneratorFactory::Instance());
  serializer.Serialize("waypointModifier", waypointModifier, WaypointModifierFactory::Instance());
  serializer.Serialize("trackType", trackType);
  serializer.Serialize("position", position);
  serializer.Serialize("rotation", rotation);
  serializer.Serialize("keepRoadID", keepRoadID);
}

// ---- Interpolation and placement --------------------------------------------------------------------
void TrackChunk::Init(int interpolationResolution, bool isForceY) {
  // Cleared before the early returns, so that a chunk without waypoints doesn't keep the results
  // of a previous call.
  interpolatedWaypoints.clear();
  bounds = {};
  if (!waypoints) return;
  auto& interpolator = WaypointInterpolatorFactory::GetInterpolator(waypointInterpolatorType);
  interpolatedWaypoints = interpolator.Generate(*waypoints, interpolationResolution, isForceY);
  if (interpolatedWaypoints.empty()) return;
  // The box grows from the first point. Starting from zero would always include the chunk's
  // origin.
  Vec3 low = interpolatedWaypoints[0].position, high = low;
  for (auto& w : interpolatedWaypoints) {
    Vec3 p = w.position;
    low = {std::min(low.x, p.x), std::min(low.y, p.y), std::min(low.z, p.z)};
    high = {std::max(high.x, p.x), std::max(high.y, p.y), std::max(high.z, p.z)};
  }
  bounds = Bounds::between(low, high);
}

// Calling `front` or `back` on an empty list is undefined, so a missing list and an empty one both
// end in an exception here.
static const Waypoints& present(const std::shared_ptr<Waypoints>& waypoints) {
  if (!waypoints || waypoints->empty()) throw std::out_of_range("the chunk has no waypoints");
  return *waypoints;
}
TrackWaypoint TrackChunk::FirstWaypoint() const { return present(waypoints).front(); }
TrackWaypoint TrackChunk::LastWaypoint() const { return present(waypoints).back(); }

void TrackChunk::InitPosition(const TrackChunk* lastChunk, Vec3 defaultPosition, Quat defaultRotation) {
  position = defaultPosition;
  rotation = defaultRotation;
  if (lastChunk) {
    // Stored waypoints are relative to their own chunk, so `lastChunk` must have been placed
    // before its end can be used.
    TrackWaypoint last = lastChunk->LastWaypoint().Transformed(lastChunk->position, lastChunk->rotation);
    // If `lastChunk` starts at 40 and is 25 long, this chunk starts at 65. The length has to be
    // known by now, so initialise `lastChunk` first.
    absoluteDistance = lastChunk->absoluteDistance + lastChunk->Length();
    position = last.position;
    rotation = Quat::looking(last.forward());  // ignores the roll
  }
  // Must follow each change of `rotation`, because all conversions from global to local use this
  // stored inverse.
  inverseRotation = rotation.inverse();
}

// ---- Creating chunks from other chunks --------------------------------------------------------------
std::shared_ptr<TrackChunk> TrackChunk::CloneConfiguration() const {
  // The clone gets no placement, curve, segment, id or debug data. It needs its own `InitPosition`
  // and `Init` before positions can be looked up on it.
  auto c = std::make_shared<TrackChunk>();
  c->startPosition = startPosition;
  c->waypoints = waypoints;
  c->waypointInterpolatorType = waypointInterpolatorType;
  c->trackMeshGenerator = trackMeshGenerator;
  c->roadShoulderMeshGenerator = roadShoulderMeshGenerator;
  c->sidewallMeshGenerator = sidewallMeshGenerator;
  c->extraSidewallMeshGenerator = extraSidewallMeshGenerator;
  c->waypointModifier = waypointModifier;
  c->trackType = trackType;
  c->bounds = bounds;
  c->useSpline = useSpline;
  c->keepRoadID = keepRoadID;
  return c;
}

// Mirrors the stored data in the plane x = 0. The curve and the bounds aren't mirrored, so flip a
// chunk before calling `Init`.
void TrackChunk::Flip() {
  startPosition.position.x = -startPosition.position.x;
  if (!waypoints) return;
  // The stored chunk and its other clones may use the same list. Mirroring it in place would flip
  // them as well.
  waypoints = std::make_shared<Waypoints>(*waypoints);
  for (auto& w : *waypoints) {
    w.position.x = -w.position.x;
    w.rotation = MirrorRotation(w.rotation);
    // Swapping alone would leave the left point on the right side, so the x values change sign
    // too. For example, left (-5, -2) and right (8, -3) become left (-8, -3) and right (5, -2).
    std::swap(w.leftSegment, w.rightSegment);
    w.leftSegment.x = -w.leftSegment.x;
    w.rightSegment.x = -w.rightSegment.x;
  }
}

void TrackChunk::MatchLastChunkLastWaypoint(const TrackChunk* lastChunk) {
  if (!lastChunk || !WaypointCount() || !lastChunk->WaypointCount()) return;
  TrackWaypoint last = lastChunk->LastWaypoint();
  // Nothing to change, so the list can stay shared.
  if (FirstWaypoint().EqualsIgnoringPositionAndRotation(last)) return;
  waypoints = std::make_shared<Waypoints>(*waypoints);
  TrackWaypoint& first = waypoints->front();
  // Keeps the place and direction of the first waypoint, so that only its look changes and the
  // road doesn't move. The curve picks up the change at the next `Init`.
  last.position = first.position;
  last.rotation = first.rotation;
  first = last;
}

// The result is neither placed nor interpolated; the caller does both. `look` needs at least one
// waypoint, because `LastWaypoint` throws otherwise.
std::shared_ptr<TrackChunk> TrackChunk::GetStraightChunk(float len, const TrackChunk* look) {
  TrackWaypoint w = TrackWaypoint::zero();
  w.rotation = {};
  w.trackColor = w.sidewallColor = {};
  auto c = std::make_shared<TrackChunk>();
  if (look) {
    // Using the last cross-section of `look` lets the new piece continue it without a step in the
    // floor or walls.
    TrackWaypoint last = look->LastWaypoint();
    w.halfWidth = last.halfWidth;
    w.height = last.height;
    w.leftSegment = last.leftSegment;
    w.rightSegment = last.rightSegment;
    c->waypointInterpolatorType = look->waypointInterpolatorType;
    c->trackMeshGenerator = look->trackMeshGenerator;
    c->roadShoulderMeshGenerator = look->roadShoulderMeshGenerator;
    c->sidewallMeshGenerator = look->sidewallMeshGenerator;
  } else {
    // Without a model the road is 34 wide, with a flat middle that is 10 wide and lies 2 below the
    // outer edges.
    w.halfWidth = w.height = 17;
    w.leftSegment = {-5, -2};
    w.rightSegment = {5, -2};
    c->trackMeshGenerator = TrackMeshGeneratorFactory::GetGenerator(int(TrackMeshGeneratorType::Default));
    c->roadShoulderMeshGenerator =
        RoadShoulderMeshGeneratorFactory::GetGenerator(int(RoadShoulderMeshGeneratorType::Default));
    c->sidewallMeshGenerator = SidewallMeshGeneratorFactory::GetGenerator(int(SidewallMeshGeneratorType::Wall));
  }
  // Both ends have the same shape. Only the second one is moved, so the chunk runs along its local
  // z axis.
  c->waypoints = std::make_shared<Waypoints>(2, w);
  c->waypoints->back().position.z = len;
  return c;
}

// ---- Finding positions on the road ------------------------------------------------------------------
bool TrackChunk::IsPointInside(Vec3 worldPos) const {
  TrackChunkHitInfo hitInfo;
  return IsPointInside(worldPos, hitInfo);
}

bool TrackChunk::IsPointInside(Vec3 worldPos, TrackChunkHitInfo& hitInfo, bool fillHitInfo) const {
  hitInfo = {};
  Vec3 p = TransformGlobalPositionToLocal(worldPos);
  // True if the point lies past `b`, seen from above. With `a` at z = 0 and `b` at z = 10, a point
  // at z = 12 gives 1.2.
  auto isBeyond = [p](Vec3 a, Vec3 b) { return MathUtils::ProjectPointToLineSegmentIgnoringYAndReturnT(a, b, p) > 1; };
  for (int i = 0; i + 1 < WaypointCount(); ++i) {
    auto &a = (*waypoints)[size_t(i)], &b = (*waypoints)[size_t(i) + 1];
    // On a bend the inner edge is shorter than the outer one, so a point can be past the end of
    // one line but not of another. The segment is skipped only if the point is past all three.
    if (isBeyond(a.position, b.position) && isBeyond(a.positionLeft(), b.positionLeft()) &&
        isBeyond(a.positionRight(), b.positionRight()))
      continue;
    float t;
    TrackWaypoint w = WaypointInterpolator::Interpolate(interpolatedWaypoints, p, t, a.interpolatedStartAt);
    if (t > 1 || (i == 0 && t < -1)) return false;
    // Without `fillHitInfo`, the caller gets a default `hitInfo` even if the point is inside.
    if (fillHitInfo) hitInfo = FillHitInfo(w, p);
    return true;
  }
  // Reached if the point is past the end of every segment, or if there are fewer than two
  // waypoints.
  return false;
}

TrackChunkHitInfo TrackChunk::FillHitInfo(const TrackWaypoint& w, Vec3 localPos) const {
  TrackChunkHitInfo hit;
  // The sideways distance comes first, because the floor's height and slope depend on it. The
  // height above the floor is then measured from the point found there.
  hit.pathTangetDistance = MathUtils::PointPlaneDistance(localPos, w.tangent(), w.position);
  w.GetTrackPositionAndNormal(hit.pathTangetDistance, hit.hitPoint, hit.hitNormal);
  hit.hitForward = w.forward();
  hit.hitDistance = hit.pathPlaneDistance = MathUtils::PointPlaneDistance(localPos, w.normal(), hit.hitPoint);
  // In a chunk that starts at 65, a waypoint 10 along it gives 75.
  hit.pathDistanceAbsolute = absoluteDistance + w.trackDistanceAbsolute;
  // Gives null if no shared pointer owns the chunk, where `shared_from_this` would throw.
  hit.chunk = weak_from_this().lock();
  hit.waypoint = w;
  // Comes last, because everything above works in the chunk's coordinates.
  hit.Transform(position, rotation);
  return hit;
}

TrackChunkHitInfo TrackChunk::CalculateHitInfo(float distanceAbsolute) const {
  // The distance counts from the start of this chunk, not of the road: 5 in a chunk of length 25
  // gives 0.2. A length of 0 would otherwise cause a division by zero.
  float length = Length(), fraction = length > 0 ? distanceAbsolute / length : 0;
  TrackWaypoint w = WaypointInterpolator::InterpolateFromTrackDistance(interpolatedWaypoints, fraction);
  // The waypoint's own position has no sideways distance, so the hit lies on the floor below the
  // centre line.
  return FillHitInfo(w, w.position);
}
TrackChunkHitInfo TrackChunk::CalculateHitInfo(Vec3 worldPos) const {
  Vec3 p = TransformGlobalPositionToLocal(worldPos);
  return FillHitInfo(WaypointInterpolator::Interpolate(interpolatedWaypoints, p), p);
}

bool TrackChunk::IntersectsBounds(const Bounds& worldBounds) const {
  return bounds.intersects({TransformGlobalPositionToLocal(worldBounds.centre), worldBounds.extents});
}

static float horizontalDistance(Vec3 a, Vec3 b) { return distance(Vec2{a.x, a.z}, Vec2{b.x, b.z}); }

float TrackChunk::GetMinDistanceToPosition(Vec3 pos) const {
  Vec3 p = TransformGlobalPositionToLocal(pos);
  return std::min(horizontalDistance(p, FirstWaypoint().position), horizontalDistance(p, LastWaypoint().position));
}
float TrackChunk::GetLastWaypointDistanceToPosition(Vec3 pos) const {
  Vec3 p = TransformGlobalPositionToLocal(pos);
  TrackWaypoint w = LastWaypoint();
  return std::max({horizontalDistance(p, w.positionLeft()), horizontalDistance(p, w.position),
                   horizontalDistance(p, w.positionRight())});
}

void TrackChunkHitInfo::Clear() {
  chunk = nullptr;
  hitPlatform = false;
  hitPoint = hitNormal = hitForward = {};
  hitDistance = pathTangetDistance = pathPlaneDistance = 0;
}
void TrackChunkHitInfo::Transform(Vec3 tPosition, Quat tRotation) {
  waypoint.Transform(tPosition, tRotation);
  // Points are rotated and moved, but directions are only rotated.
  hitPoint = tRotation * hitPoint + tPosition;
  hitNormal = tRotation * hitNormal;
  hitForward = tRotation * hitForward;
}

std::string TrackChunkDebugInfo::ToString() const {
  return "Segment ID: " + segmentId + " Chunk Number: " + std::to_string(chunkNumber) +
         " Item Set Number: " + std::to_string(itemSetNumber) + " Flipped: " + (flipped ? "True" : "False");
}
// Chunk 3 of "Road_1_1" with item set 0, not flipped, gives "Road_1_1-3-0-False".
std::string TrackChunkDebugInfo::GetUniqueId() const {
  return segmentId + "-" + std::to_string(chunkNumber) + "-" + std::to_string(itemSetNumber) + "-" +
         (flipped ? "True" : "False");
}

}  // namespace game
