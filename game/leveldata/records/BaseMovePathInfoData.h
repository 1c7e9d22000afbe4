// A path that a monster, an obstacle or a trigger's target moves along.
#pragma once
#include "game/common/Common.h"
#include "game/leveldata/format/DataSerializable.h"
#include "game/leveldata/records/ObstacleComponentFieldInfoData.h"

namespace game {

struct BaseMovePathInfoData : IDataSerializable {
  bool needDestroyWhenMoveEnd = false;
  DataText createPointName;
  Vec3 localCreatePos, localCreateRot;
  int MoveType = 0, ActiveType = 0;
  Vec3 PointA{0, 0, 2}, PointB{0, 0, -2}, pointA, pointB;
  float Speed = 3;
  bool isLoop = true;
  float loopTime = 0;
  DataList<float> changePoints;
  float RoationSmooth = 5, ActiveDistance = 50, MoveTarget_speed = 0;
  bool LineMove_isLoop = false, LineMove_AutoClose = false;
  float LineMove_speed = 3;
  DataList<Vec3> lineNodePos;
  DataList<Quat> lineNodeRot;
  DataList<Vec3> splineNodePos;
  DataList<Quat> splineNodeRot;
  bool isLocal = false, useParaCurveMove = false;
  float paraCurveMoveTime = 2, upspeed = 10;
  Vec3 paraTarget;
  DataList<float> durations;
  float startSpeed = 0;
  int RotType = 0;
  DataRecords<ChangePointExMotionData> changePointExMotions;

  void Serialize(DataSerializer&) override;
};
using BaseMovePathInfoFactory = DefaultDataSerializableFactory<BaseMovePathInfoData>;

}  // namespace game
