// A path that a monster, an obstacle or a trigger's target moves along.
#pragma once
#include "game/common/Common.h"
#include "game/leveldata/format/DataSerializable.h"
#include "game/leveldata/records/ObstacleComponentFieldInfoData.h"

namespace game {

struct BaseMovePathInfoData : IDataSerializable {  // of any kind: each uses the fields it needs
  // ---- Of a level script's path: the object that is made for it ----
  DataText createPointName;
  Vec3 localCreatePos, localCreateRot;

  bool needDestroyWhenMoveEnd = false;
  int MoveType = 0, ActiveType = 0;  // ObstacleMoveType, ActiveType
  bool isLocal = false;
  float ActiveDistance = 50;
  float loopTime = 0;
  DataRecords<ChangePointExMotion> changePointExMotions;
  DataList<float> changePoints;

  // ---- Between two points, or in a jump ----
  Vec3 PointA{0, 0, 2}, PointB{0, 0, -2}, pointA, pointB;
  float Speed = 3;
  bool isLoop = true;
  float RoationSmooth = 5;
  bool useParaCurveMove = false;
  Vec3 paraTarget;
  float paraCurveMoveTime = 2, upspeed = 10;

  float MoveTarget_speed = 0;  // towards a target

  // ---- Along nodes: a polyline's or a spline's ----
  bool LineMove_isLoop = false, LineMove_AutoClose = false;
  float LineMove_speed = 3;
  DataList<Vec3> lineNodePos;
  DataList<Quat> lineNodeRot;
  DataList<Vec3> splineNodePos;
  DataList<Quat> splineNodeRot;
  int RotType = 0;
  DataList<float> durations;  // of a camera's path, a segment each
  float startSpeed = 0;       // carried

  void Serialize(DataSerializer&) override;
};
using BaseMovePathInfoFactory = DefaultDataSerializableFactory<BaseMovePathInfoData>;

}  // namespace game
