/*
 * Describes one cross-section of the road and calculates points on its floor and ceiling. The
 * floor's profile has three straight parts, and `profilePartAt` picks the one for a sideways
 * distance `d`; the height, normal, tangent and rotation all build on that choice. The shape is
 * relative to the waypoint, so moving a waypoint changes only its position and rotation.
 */
#include "game/road/model/TrackWaypoint.h"

#include "game/leveldata/format/DataSerializer.h"

namespace game {

REGISTER(TrackWaypoint)

void TrackWaypoint::Serialize(DataSerializer& serializer) {
  serializer.Serialize("position", position);
  serializer.Serialize("rotation", rotation);
  serializer.Serialize("halfWidth", halfWidth);
  serializer.Serialize("height", height);
  serializer.Serialize("leftSegment", leftSegment);
  serializer.Serialize("rightSegment", rightSegment);
  serializer.Serialize("trackColor", trackColor);
  serializer.Serialize("sidewallColor", sidewallColor);
}

TrackWaypoint TrackWaypoint::zero() {
  TrackWaypoint w;
  w.halfWidth = w.height = 0;
  w.trackColor = w.sidewallColor = {0, 0, 0, 0};
  return w;
}

// Mixes only shape and colours. The caller has to set the position, rotation and distances of the
// result.
TrackWaypoint TrackWaypoint::mixed(const TrackWaypoint& a, const TrackWaypoint& b, float t) {
  TrackWaypoint w;
  w.halfWidth = lerp(a.halfWidth, b.halfWidth, t);
  w.height = lerp(a.height, b.height, t);
  w.leftSegment = lerp(a.leftSegment, b.leftSegment, t);
  w.rightSegment = lerp(a.rightSegment, b.rightSegment, t);
  w.trackColor = lerp(a.trackColor, b.trackColor, t);
  w.sidewallColor = lerp(a.sidewallColor, b.sidewallColor, t);
  w.dontTrackCamera = a.dontTrackCamera || b.dontTrackCamera;
  return w;
}

// ---- The floor's profile ----------------------------------------------------------------------------
float TrackWaypoint::ProfilePart::heightAt(float d) const {
  // A vertical part has no single height, and its slope would divide by zero, so the anchor's
  // height is used.
  return direction.x == 0 ? anchor.y : anchor.y + (d - anchor.x) * direction.y / direction.x;
}

TrackWaypoint::ProfilePart TrackWaypoint::profilePartAt(float d) const {
  // With a half width of 17 and a right segment of (5, -2), the direction is (12, 2), so d = 11
  // gives a height of -2 + 6 * 2 / 12 = -1. Beyond the edge the slope simply continues.
  if (d > rightSegment.x) return {rightSegment, Vec2{halfWidth, 0} - rightSegment};
  // Subtracted the other way round, so that this part also points to the right. `GetTrackNormal`
  // needs that to point upwards.
  if (d < leftSegment.x) return {leftSegment, leftSegment - Vec2{-halfWidth, 0}};
  return {leftSegment, rightSegment - leftSegment};
}

Vec3 TrackWaypoint::GetTrackPosition(float d) const {
  return position + tangent() * d + normal() * profilePartAt(d).heightAt(d);
}
Vec3 TrackWaypoint::GetTrackNormal(float d) const {
  Vec2 direction = profilePartAt(d).direction;
  return rotation * Vec3{-direction.y, direction.x, 0}.normalized();
}
void TrackWaypoint::GetTrackPositionAndNormal(float d, Vec3& place, Vec3& normal) const {
  place = GetTrackPosition(d);
  normal = GetTrackNormal(d);
}
// Unlike the normal, this is relative to the waypoint. `GetTrackRotation` applies `rotation`
// itself.
Vec3 TrackWaypoint::GetTrackTangent(float d) const {
  Vec2 direction = profilePartAt(d).direction;
  return Vec3{direction.x, direction.y, 0}.normalized();
}
Quat TrackWaypoint::GetTrackRotation(float d) const {
  return rotation * Quat::between(Vec3::right, GetTrackTangent(d));
}
// The height counts from the waypoint's position, not from the floor. With a height of 17 and a
// floor at -2, `GetFloorCeilDistance` returns 19.
Vec3 TrackWaypoint::GetCeilPosition(float d) const { return position + tangent() * d + normal() * height; }
float TrackWaypoint::GetFloorCeilDistance(float d) const {
  return dot(GetCeilPosition(d) - GetTrackPosition(d), normal());
}

void TrackWaypoint::Transform(Vec3 tPosition, Quat tRotation) {
  position = tRotation * position + tPosition;
  rotation = tRotation * rotation;
}
TrackWaypoint TrackWaypoint::Transformed(Vec3 tPosition, Quat tRotation) const {
  TrackWaypoint w = *this;
  w.Transform(tPosition, tRotation);
  return w;
}

// Keeps placement, shape and colours, but resets the values that belong to a particular curve or
// model.
TrackWaypoint TrackWaypoint::Clone() const {
  TrackWaypoint w = *this;
  w.dontTrackCamera = false;
  w.trackDistanceNormalized = w.trackDistanceAbsolute = 0;
  w.interpolatedStartAt = 0;
  w.modelPosition = {};
  w.modelRotation = {0, 0, 0, 0};
  return w;
}

// Compares exactly, without a tolerance. It also ignores the distances and `dontTrackCamera`.
bool TrackWaypoint::EqualsIgnoringPositionAndRotation(const TrackWaypoint& o) const {
  return halfWidth == o.halfWidth && height == o.height && leftSegment == o.leftSegment &&
         rightSegment == o.rightSegment && trackColor == o.trackColor && sidewallColor == o.sidewallColor;
}

}  // namespace game
