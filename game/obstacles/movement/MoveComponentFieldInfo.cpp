#include "game/obstacles/movement/MoveComponentFieldInfo.h"

#include "game/obstacles/movement/ObstacleMoveComponent.h"

namespace game {

REGISTER(MoveComponentFieldInfo)

std::shared_ptr<MoveComponentFieldInfo> MoveComponentFieldInfo::CreateFieldInfo(const ObstacleMoveComponent& from) {
  auto info = std::make_shared<MoveComponentFieldInfo>();
  if (!from.attribute()) return info;
  if (from.type == ObstacleMoveType::两点移动)
    info->twoPointMoveInfo = MoveObstacleFieldInfo::CreateFieldInfo(*from.moveObstacleAttribute);
  if (from.type == ObstacleMoveType::曲线移动)
    info->splineMoveInfo = SplineMoveFieldInfo::CreateFieldInfo(*from.splineObstacleAttribute);
  if (from.type == ObstacleMoveType::向目标移动)
    info->moveToTargetInfo = MoveToTargetFieldInfo::CreateFieldInfo(*from.move2TargetAttribute);
  return info;
}
void MoveComponentFieldInfo::SetFieldInfoData(ObstacleMoveComponent& to, Ref<SceneObject> owner) const {
  if (!to.attribute()) return;
  if (to.type == ObstacleMoveType::两点移动 && twoPointMoveInfo) twoPointMoveInfo->SetData(*to.moveObstacleAttribute);
  if (to.type == ObstacleMoveType::曲线移动 && splineMoveInfo)
    splineMoveInfo->SetData(*to.splineObstacleAttribute, owner);
  if (to.type == ObstacleMoveType::向目标移动 && moveToTargetInfo) moveToTargetInfo->SetData(*to.move2TargetAttribute);
}

}  // namespace game
