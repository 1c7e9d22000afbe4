// Base class of monsters and other objects that move along the road but aren't runners (see CharacterControl.h).
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class Ground;

struct TrackIndexAndOffset {
  RECORD(TrackIndexAndOffset, curIndex, deltaDistance)
  int curIndex = 0;         // index of the node where the current segment starts
  float deltaDistance = 0;  // distance from the start of the segment
  void Clone(const TrackIndexAndOffset& data) { *this = data; }
};

struct EnemyTrackInfo {
  RECORD(EnemyTrackInfo, trackPoint, curGround, curGroundNodes, start, moveDir, wayPointDis)
  TrackIndexAndOffset trackPoint;
  Ref<Ground> curGround;                         // the road piece that the object is on; null if it isn't on the road
  std::vector<Ref<SceneObject>> curGroundNodes;  // nodes of the object's path on this road piece
  Vec3 start;                                    // start of the path segment that the object is on
  Vec3 moveDir;                                  // direction of this segment
  float wayPointDis = 0;                         // length of this segment

  Vec3 GetCurrentPosition() const { return start + moveDir * trackPoint.deltaDistance; }
  void Clone(const EnemyTrackInfo& trackInfo) { *this = trackInfo; }
  float GetLastDistance() const;  // distance to the end of the path
  float GetPreDistance() const;   // distance from the start of the path
  // These functions move the position to the end or start of the path. Call `RefreshGroundNode` afterwards.
  void End();
  void Start();
  // Returns the distance along the road, which is positive if the left operand is ahead. Returns NaN unless both are on
  // the same road piece or on neighbouring ones.
  friend float operator-(const EnemyTrackInfo&, const EnemyTrackInfo&);
};

class MovementBehaviour : public Component {
 public:
  COMPONENT(MovementBehaviour, Component)
  // These functions move a position along its path, towards the last or the first node. Both return the distance
  // covered as a vector, which always points towards the last node. If the last argument is false, the position doesn't
  // leave its road piece.
  Vec3 MoveForward(EnemyTrackInfo&, float distance, bool checkNextGround) const;
  Vec3 MoveBack(EnemyTrackInfo&, float distance, bool checkPreGround) const;
  // Updates the start, direction and length of the segment after `curIndex` has changed.
  void RefreshGroundNode(EnemyTrackInfo&) const;
  Quat GetQuaternionLerp(const EnemyTrackInfo&) const;
  Quat GetNextQuaternoin(const EnemyTrackInfo&) const;
  Vec3 GetDirectionLerp(const EnemyTrackInfo&) const;
  Vec3 GetNextDirection(const EnemyTrackInfo&) const;
};

}  // namespace game
