// A component that holds a path of one kind: its own movement, or one that others are given.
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
  // Of these only the one of `type` matters.
  std::shared_ptr<MoveObstacleAttribute> moveObstacleAttribute;
  std::shared_ptr<WaveObstacleAttribute> waveObstacleAttribute;
  std::shared_ptr<SplineObstacleAttribute> splineObstacleAttribute;
  std::shared_ptr<MoveToTargetAttribute> move2TargetAttribute;
  std::shared_ptr<CircleAttribute> circleAttribute;
  std::shared_ptr<LineMoveObstacleAttribute> lineMoveObstacleAttribute;
  std::shared_ptr<SplineCameraAttribute> splineCameraAttribute;
  bool needDestroyWhenMoveEnd = false;  // who moves is retired at the end
  bool isLocal = false;

  std::shared_ptr<BaseObstacleMoveAttribute> attribute() const;  // the one of `type`; may be none
  // The kinds that have an end, and may be held back until something starts them; none for the others.
  PathMoveAttribute* pathAttribute() const;
  // An own copy of another's path, with its kind and what happens at its end. `Init` of the attribute comes next, or
  // of a movement component NeedReInit and Reset.
  void takePath(const MovePath& from);
  void DrawPath() const;  // into the scene view

 protected:
  void keepAttribute();                              // the one of `type` only
  void buildAttribute(const BaseMovePathInfoData&);  // of `type`; its nodes and targets hang below this object
};

}  // namespace game
