// A component with a path. An ObstacleMoveComponent moves an object along its path. A MonsterMovePathConfig provides a
// path for other objects.
#pragma once
#include "game/obstacles/movement/BaseObstacleMoveAttribute.h"

namespace game {

class CircleAttribute;
class LineMoveObstacleAttribute;
class MoveObstacleAttribute;
class MoveToTargetAttribute;
class PathMoveAttribute;
class SplineCameraAttribute;
class SplineObstacleAttribute;
class WaveObstacleAttribute;
struct BaseMovePathInfoData;

class MovePath : public Component {
 public:
  COMPONENT(MovePath, Component, type, moveObstacleAttribute, waveObstacleAttribute, splineObstacleAttribute,
            move2TargetAttribute, circleAttribute, lineMoveObstacleAttribute, splineCameraAttribute,
            needDestroyWhenMoveEnd, isLocal)
  ObstacleMoveType type = ObstacleMoveType::静态障碍;
  // Only the attribute that matches `type` is used.
  std::shared_ptr<MoveObstacleAttribute> moveObstacleAttribute;
  std::shared_ptr<WaveObstacleAttribute> waveObstacleAttribute;
  std::shared_ptr<SplineObstacleAttribute> splineObstacleAttribute;
  std::shared_ptr<MoveToTargetAttribute> move2TargetAttribute;
  std::shared_ptr<CircleAttribute> circleAttribute;
  std::shared_ptr<LineMoveObstacleAttribute> lineMoveObstacleAttribute;
  std::shared_ptr<SplineCameraAttribute> splineCameraAttribute;
  // Whether to remove the moving object at the end of the path. On a polyline, this only works for monsters.
  bool needDestroyWhenMoveEnd = false;
  bool isLocal = false;

  // Returns the attribute that matches `type`, which may be null.
  std::shared_ptr<BaseObstacleMoveAttribute> attribute() const;
  // Returns the attribute for movements between two points, along a spline or along a polyline, or null for other
  // types. Only these three kinds of movement can wait until something starts them.
  PathMoveAttribute* pathAttribute() const;
  // Copies another object's path, including its type and `needDestroyWhenMoveEnd`. Afterwards, call the attribute's
  // `Init` or, for an ObstacleMoveComponent, `NeedReInit` and `Reset`.
  void copyPath(const MovePath& from);
  void DrawPath() const;  // draws the path in the scene view

 protected:
  void removeOtherAttributes();  // removes all attributes that don't match `type`
  // Creates the attribute that matches `type`. The nodes of its path, or the target of its jump, become children of
  // this object. For floating and circular movements, the attribute is null, because records have no settings for them.
  void buildAttribute(const BaseMovePathInfoData&);
};

}  // namespace game
