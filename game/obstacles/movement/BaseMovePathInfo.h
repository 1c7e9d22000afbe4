// A path of any kind as a record: each kind uses the fields it needs.
#pragma once
#include "game/common/Common.h"
#include "game/leveldata/format/DataSerializable.h"

namespace game {

class LineMoveObstacleAttribute;
class MonsterMovePathConfig;
class MoveObstacleAttribute;
class MovePath;
class ObstacleMoveComponent;
class SplineCameraAttribute;
class SplineObstacleAttribute;
struct ChangePointExMotion;

struct BaseMovePathInfo {
  // ---- Of a level script's path: the object that is made for it ----
  DataText createPointName;
  Vec3 localCreatePos, localCreateRot;

  bool needDestroyWhenMoveEnd = false;
  int MoveType = 0, activeType = 0;  // ObstacleMoveType, ActiveType
  bool isLocal = false;
  float ActiveDistance = 50;
  float loopTime = 0;
  DataRecords<ChangePointExMotion> cpexMotions;
  DataList<float> changePoints() const { return _changePoints; }
  void setChangePoints(const std::vector<float>&);  // an empty list counts as none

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

  void Serialize(const ObstacleMoveComponent&);  // as its movement is now
  // MoveType, the name and the place of the object are the caller's to set.
  void Serialize(const MonsterMovePathConfig&);
  void Serialize(const MoveObstacleAttribute&, const Component& owner);
  void Serialize(const SplineObstacleAttribute&);
  void Serialize(const LineMoveObstacleAttribute&);
  void Serialize(const SplineCameraAttribute&);

 private:
  void takeAttribute(const MovePath&);
  DataList<float> _changePoints;
};

}  // namespace game
