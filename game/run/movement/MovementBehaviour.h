// Places on the road for figures that follow it without being runners, and how they walk along it.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class Ground;

struct TrackIndexAndOffset {
  RECORD(TrackIndexAndOffset, curIndex, deltaDistance)
  int curIndex = 0;         // of the segment on its path
  float deltaDistance = 0;  // into it
  void Clone(const TrackIndexAndOffset& data) { *this = data; }
};

struct EnemyTrackInfo {
  RECORD(EnemyTrackInfo, trackPoint, curGround, curGroundNodes, start, moveDir, wayPointDis)
  TrackIndexAndOffset trackPoint;
  Ref<Ground> curGround;                         // none once it has left the road
  std::vector<Ref<SceneObject>> curGroundNodes;  // of its path on that piece
  Vec3 start, moveDir;                           // of the segment
  float wayPointDis = 0;                         // its length

  Vec3 GetCurrentPosition() const { return start + moveDir * trackPoint.deltaDistance; }
  void Clone(const EnemyTrackInfo& trackInfo) { *this = trackInfo; }
  float GetLastDistance() const;  // to the end of the path
  float GetPreDistance() const;   // from its start
  void End();                     // these two leave the segment's measures alone
  void Start();
  // Along the road, positive when the left one is ahead. Not a number unless they lie on one piece or neighbours.
  friend float operator-(const EnemyTrackInfo&, const EnemyTrackInfo&);
};

class MovementBehaviour : public Component {
 public:
  COMPONENT(MovementBehaviour, Component)
  // Both give the way covered, in the direction of running. Without `check…Ground` they stop at the piece's end.
  Vec3 MoveForward(EnemyTrackInfo&, float distance, bool checkNextGround) const;
  Vec3 MoveBack(EnemyTrackInfo&, float distance, bool checkPreGround) const;
  void RefreshGroundNode(EnemyTrackInfo&) const;  // the segment's measures, after its index was set
  Quat GetQuaternionLerp(const EnemyTrackInfo&) const;
  Quat GetNextQuaternoin(const EnemyTrackInfo&) const;
  Vec3 GetDirectionLerp(const EnemyTrackInfo&) const;
  Vec3 GetNextDirection(const EnemyTrackInfo&) const;
};

}  // namespace game
