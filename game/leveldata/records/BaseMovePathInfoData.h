// A path along which a monster, an obstacle or a camera moves.
#pragma once
#include "game/common/Common.h"
#include "game/leveldata/format/DataSerializable.h"
#include "game/leveldata/records/ObstacleComponentFieldInfoData.h"

namespace game {

// Used for all types of paths; each type needs only some of the fields.
struct BaseMovePathInfoData : IDataSerializable {
  // ---- Only for the paths of level scripts: the object that is created for the path ----
  DataText createPointName;
  Vec3 localCreatePos, localCreateRot;

  bool needDestroyWhenMoveEnd = false;
  int MoveType = 0, ActiveType = 0;  // an ObstacleMoveType and an ActiveType
  bool isLocal = false;
  float ActiveDistance = 50;
  float loopTime = 0;
  DataRecords<ChangePointExMotion> changePointExMotions;
  DataList<float> changePoints;

  // ---- Movement between two points, or a jump ----
  Vec3 PointA{0, 0, 2}, PointB{0, 0, -2}, pointA, pointB;
  float Speed = 3;
  bool isLoop = true;
  float RoationSmooth = 5;
  bool useParaCurveMove = false;
  Vec3 paraTarget;
  float paraCurveMoveTime = 2, upspeed = 10;

  float MoveTarget_speed = 0;  // speed when moving towards a target

  // ---- Movement along the nodes of a line or spline ----
  bool LineMove_isLoop = false, LineMove_AutoClose = false;
  float LineMove_speed = 3;
  DataList<Vec3> lineNodePos;
  DataList<Quat> lineNodeRot;
  DataList<Vec3> splineNodePos;
  DataList<Quat> splineNodeRot;
  int RotType = 0;
  DataList<float> durations;  // seconds from each node to the next; only for cameras
  float startSpeed = 0;       // stored, but not used

  void Serialize(DataSerializer&) override;
};
using BaseMovePathInfoFactory = DefaultDataSerializableFactory<BaseMovePathInfoData>;

}  // namespace game
