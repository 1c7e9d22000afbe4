// The record of a path that is there.
#pragma once
#include "game/leveldata/records/BaseMovePathInfoData.h"

namespace game {

class LineMoveObstacleAttribute;
class MonsterMovePathConfig;
class MoveObstacleAttribute;
class MovePath;
class ObstacleMoveComponent;
class SplineCameraAttribute;
class SplineObstacleAttribute;

struct BaseMovePathInfo : BaseMovePathInfoData {
  using BaseMovePathInfoData::Serialize;
  void Serialize(const ObstacleMoveComponent&);  // as its movement is now
  // MoveType, the name and the place of the object are the caller's to set.
  void Serialize(const MonsterMovePathConfig&);
  void Serialize(const MoveObstacleAttribute&, const Component& owner);
  void Serialize(const SplineObstacleAttribute&);
  void Serialize(const LineMoveObstacleAttribute&);
  void Serialize(const SplineCameraAttribute&);

 private:
  void takeAttribute(const MovePath&);
};

}  // namespace game
