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
  void Serialize(const ObstacleMoveComponent&);  // stores the type of movement and most settings
  // The functions below don't set `MoveType`, `createPointName`, `localCreatePos` or `localCreateRot`.
  void Serialize(const MonsterMovePathConfig&);
  void Serialize(const MoveObstacleAttribute&, const Component& owner);
  void Serialize(const SplineObstacleAttribute&);
  void Serialize(const LineMoveObstacleAttribute&);
  void Serialize(const SplineCameraAttribute&);

 private:
  void storeAttribute(const MovePath&);
};

}  // namespace game
