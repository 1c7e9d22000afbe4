// Stores the settings of an ObstacleMoveComponent. Only the field for its kind of movement is set.
#pragma once
#include "game/obstacles/movement/FreeMoves.h"
#include "game/obstacles/movement/MoveObstacleAttribute.h"
#include "game/obstacles/movement/SplineObstacleAttribute.h"

namespace game {

class ObstacleMoveComponent;

struct MoveComponentFieldInfo {
  RECORD(MoveComponentFieldInfo, twoPointMoveInfo, splineMoveInfo, moveToTargetInfo)
  std::shared_ptr<MoveObstacleFieldInfo> twoPointMoveInfo;
  std::shared_ptr<SplineMoveFieldInfo> splineMoveInfo;
  std::shared_ptr<MoveToTargetFieldInfo> moveToTargetInfo;
  static std::shared_ptr<MoveComponentFieldInfo> CreateFieldInfo(const ObstacleMoveComponent&);
  void SetFieldInfoData(ObstacleMoveComponent&, Ref<SceneObject> owner) const;
};

}  // namespace game
