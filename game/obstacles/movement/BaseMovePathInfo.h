// The record of a path, with functions that fill it from existing paths.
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
  void Serialize(const ObstacleMoveComponent&);  // stores the component's current movement
  // The caller must set `MoveType`, `createPointName`, `localCreatePos` and `localCreateRot`. These functions don't.
  void Serialize(const MonsterMovePathConfig&);
  void Serialize(const MoveObstacleAttribute&, const Component& owner);
  void Serialize(const SplineObstacleAttribute&);
  void Serialize(const LineMoveObstacleAttribute&);
  void Serialize(const SplineCameraAttribute&);

 private:
  void takeAttribute(const MovePath&);
};

}  // namespace game
