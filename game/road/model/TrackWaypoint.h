// A cross-section of the road: its position, rotation, width and colours, and the shape of its floor.
#pragma once
#include "game/road/Common.h"

namespace game {

struct TrackWaypoint {
  RECORD(TrackWaypoint, position, rotation, halfWidth, height, leftSegment, rightSegment, trackColor, sidewallColor,
         dontTrackCamera, trackDistanceNormalized, trackDistanceAbsolute, interpolatedStartAt, modelPosition,
         modelRotation)

  Vec3 position;              // centre of the road, relative to the chunk
  Quat rotation{0, 0, 0, 0};  // forward is along the road, right is across it, and up is its normal
  float halfWidth = 5;
  float height = 17;  // height of the roof in caves
  // The inner points of the floor's profile: x is across the road, and y is along its normal.
  Vec2 leftSegment, rightSegment;
  Colour8 trackColor, sidewallColor;
  bool dontTrackCamera = false;
  // Distance from the start of the chunk, as a fraction of its length and in metres. Set in interpolated waypoints.
  float trackDistanceNormalized = 0, trackDistanceAbsolute = 0;
  // Only set in stored waypoints: index of the interpolated waypoint where the curve to the next stored one starts.
  int interpolatedStartAt = 0;
  Vec3 modelPosition;  // position of the chunk in the road piece
  Quat modelRotation{0, 0, 0, 0};

  static TrackWaypoint zero();
  // Interpolates the shape and colours. The position, rotation and distances are zero.
  static TrackWaypoint mixed(const TrackWaypoint& a, const TrackWaypoint& b, float t);

  void Serialize(DataSerializer&);

  Vec3 forward() const { return rotation * Vec3::forward; }
  Vec3 tangent() const { return rotation * Vec3::right; }
  Vec3 normal() const { return rotation * Vec3::up; }
  Vec3 positionLeft() const { return position - tangent() * halfWidth; }
  Vec3 positionRight() const { return position + tangent() * halfWidth; }
  Vec3 positionSegmentLeft() const { return position + normal() * leftSegment.y + tangent() * leftSegment.x; }
  Vec3 positionSegmentRight() const { return position + normal() * rightSegment.y + tangent() * rightSegment.x; }
  Vec3 positionMiddle() const { return GetTrackPosition(0); }
  // Position and rotation relative to the road piece. Only valid if `modelPosition` and `modelRotation` have been set.
  Vec3 positionInPiece() const { return modelRotation * position + modelPosition; }
  Quat rotationInPiece() const { return modelRotation * rotation; }

  // These functions return values for a point on the floor. `tangentDistance` is its distance from the centre of the
  // road, positive to the right.
  Vec3 GetTrackPosition(float tangentDistance) const;
  Vec3 GetTrackNormal(float tangentDistance) const;
  void GetTrackPositionAndNormal(float tangentDistance, Vec3& position, Vec3& normal) const;
  Vec3 GetTrackTangent(float tangentDistance) const;  // relative to the cross-section
  Quat GetTrackRotation(float tangentDistance) const;
  Vec3 GetCeilPosition(float tangentDistance) const;
  float GetFloorCeilDistance(float tangentDistance) const;

  void Transform(Vec3 tPosition, Quat tRotation);  // rotates the waypoint around the origin, then moves it
  TrackWaypoint Transformed(Vec3 tPosition, Quat tRotation) const;
  TrackWaypoint Clone() const;  // copies only the fields that are stored in files
  bool EqualsIgnoringPositionAndRotation(const TrackWaypoint&) const;

 private:
  struct ProfilePart {  // a straight part of the floor's profile; `direction` points to the right
    Vec2 anchor, direction;
    float heightAt(float d) const;
  };
  ProfilePart profilePartAt(float tangentDistance) const;
};

}  // namespace game
