// A cross-section of the road: where it is, how it faces, how wide it is and how its floor is shaped.
#pragma once
#include "game/road/Common.h"

namespace game {

struct TrackWaypoint {
  RECORD(TrackWaypoint, position, rotation, halfWidth, height, leftSegment, rightSegment, trackColor, sidewallColor,
         dontTrackCamera, trackDistanceNormalized, trackDistanceAbsolute, interpolatedStartAt, modelPosition,
         modelRotation)

  Vec3 position;                     // in the chunk's frame, on the centre line
  Quat rotation{0, 0, 0, 0};         // forward along the road, right across it, up its normal
  float halfWidth = 5, height = 17;  // height: of a cave's roof
  Vec2 leftSegment, rightSegment;    // inner points of the floor's profile: x across, y along the normal
  Colour8 trackColor, sidewallColor;
  bool dontTrackCamera = false;
  float trackDistanceNormalized = 0, trackDistanceAbsolute = 0;  // along the road from the chunk's start
  int interpolatedStartAt = 0;  // authored ones: the first interpolated one of the span
  Vec3 modelPosition;           // of the chunk's model within the road piece
  Quat modelRotation{0, 0, 0, 0};

  static TrackWaypoint zero();
  // Shape and colours between two cross-sections; the rest is zero.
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
  // Within the road piece, once its model is placed.
  Vec3 positionInPiece() const { return modelRotation * position + modelPosition; }
  Quat rotationInPiece() const { return modelRotation * rotation; }

  // The floor's profile at a distance sideways from the centre, positive to the right.
  Vec3 GetTrackPosition(float tangentDistance) const;
  Vec3 GetTrackNormal(float tangentDistance) const;
  void GetTrackPositionAndNormal(float tangentDistance, Vec3& position, Vec3& normal) const;
  Vec3 GetTrackTangent(float tangentDistance) const;  // within the profile's plane
  Quat GetTrackRotation(float tangentDistance) const;
  Vec3 GetCeilPosition(float tangentDistance) const;
  float GetFloorCeilDistance(float tangentDistance) const;

  void Transform(Vec3 tPosition, Quat tRotation);  // into the frame that has this pose
  TrackWaypoint Transformed(Vec3 tPosition, Quat tRotation) const;
  TrackWaypoint Clone() const;  // without distances and model pose
  bool EqualsIgnoringPositionAndRotation(const TrackWaypoint&) const;

 private:
  struct Piece {  // of the profile, from left to right
    Vec2 anchor, direction;
    float heightAt(float d) const;
  };
  Piece pieceAt(float tangentDistance) const;
};

}  // namespace game
