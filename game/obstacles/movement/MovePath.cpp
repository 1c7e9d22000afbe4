#include "game/obstacles/movement/MovePath.h"

#include "game/leveldata/records/BaseMovePathInfoData.h"
#include "game/obstacles/movement/FreeMoves.h"
#include "game/obstacles/movement/LineMoveObstacleAttribute.h"
#include "game/obstacles/movement/MoveObstacleAttribute.h"
#include "game/obstacles/movement/SplineCameraAttribute.h"
#include "game/obstacles/movement/SplineObstacleAttribute.h"

namespace game {

REGISTER(MovePath)

std::shared_ptr<BaseObstacleMoveAttribute> MovePath::attribute() const {
  switch (type) {
    case ObstacleMoveType::静态障碍: return nullptr;
    case ObstacleMoveType::两点移动: return moveObstacleAttribute;
    case ObstacleMoveType::原地漂浮: return waveObstacleAttribute;
    case ObstacleMoveType::曲线移动: return splineObstacleAttribute;
    case ObstacleMoveType::向目标移动: return move2TargetAttribute;
    case ObstacleMoveType::圆形移动: return circleAttribute;
    case ObstacleMoveType::折线移动: return lineMoveObstacleAttribute;
    case ObstacleMoveType::主相机曲线移动: return splineCameraAttribute;
  }
  return nullptr;
}
PathMoveAttribute* MovePath::pathAttribute() const {
  switch (type) {
    case ObstacleMoveType::两点移动: return moveObstacleAttribute.get();
    case ObstacleMoveType::曲线移动: return splineObstacleAttribute.get();
    case ObstacleMoveType::折线移动: return lineMoveObstacleAttribute.get();
    default: return nullptr;
  }
}

void MovePath::removeOtherAttributes() {
  auto drop = [this](ObstacleMoveType kind, auto& attribute) {
    if (type != kind) attribute = nullptr;
  };
  drop(ObstacleMoveType::两点移动, moveObstacleAttribute);
  drop(ObstacleMoveType::原地漂浮, waveObstacleAttribute);
  drop(ObstacleMoveType::曲线移动, splineObstacleAttribute);
  drop(ObstacleMoveType::向目标移动, move2TargetAttribute);
  drop(ObstacleMoveType::圆形移动, circleAttribute);
  drop(ObstacleMoveType::折线移动, lineMoveObstacleAttribute);
  drop(ObstacleMoveType::主相机曲线移动, splineCameraAttribute);
}

template <class T> static T& recreate(std::shared_ptr<T>& attribute) { return *(attribute = std::make_shared<T>()); }

void MovePath::buildAttribute(const BaseMovePathInfoData& info) {
  removeOtherAttributes();
  switch (type) {
    case ObstacleMoveType::两点移动: return recreate(moveObstacleAttribute).DeSerialize(info, &object());
    case ObstacleMoveType::曲线移动: return recreate(splineObstacleAttribute).DeSerialize(info, &object());
    case ObstacleMoveType::向目标移动: recreate(move2TargetAttribute).speed = info.MoveTarget_speed; return;
    case ObstacleMoveType::折线移动: return recreate(lineMoveObstacleAttribute).DeSerialize(info, &object());
    case ObstacleMoveType::主相机曲线移动: return recreate(splineCameraAttribute).Deserialize(info, &object());
    case ObstacleMoveType::静态障碍:
    case ObstacleMoveType::原地漂浮:
    case ObstacleMoveType::圆形移动:  // records contain no settings for these
      waveObstacleAttribute = nullptr;
      circleAttribute = nullptr;
  }
}

void MovePath::copyPath(const MovePath& from) {
  type = from.type;
  needDestroyWhenMoveEnd = from.needDestroyWhenMoveEnd;
  removeOtherAttributes();
  auto take = [this](ObstacleMoveType kind, auto& to, const auto& given) {
    if (type != kind) return;
    to = nullptr;
    if (given) recreate(to).SetData(*given);
  };
  take(ObstacleMoveType::两点移动, moveObstacleAttribute, from.moveObstacleAttribute);
  take(ObstacleMoveType::原地漂浮, waveObstacleAttribute, from.waveObstacleAttribute);
  take(ObstacleMoveType::曲线移动, splineObstacleAttribute, from.splineObstacleAttribute);
  take(ObstacleMoveType::向目标移动, move2TargetAttribute, from.move2TargetAttribute);
  take(ObstacleMoveType::圆形移动, circleAttribute, from.circleAttribute);
  take(ObstacleMoveType::折线移动, lineMoveObstacleAttribute, from.lineMoveObstacleAttribute);
  take(ObstacleMoveType::主相机曲线移动, splineCameraAttribute, from.splineCameraAttribute);
}

void MovePath::DrawPath() const {
  switch (type) {
    case ObstacleMoveType::两点移动:
      if (moveObstacleAttribute) moveObstacleAttribute->DrawGizmos(moveObstacleAttribute->child);
      return;
    case ObstacleMoveType::曲线移动:
      if (splineObstacleAttribute) splineObstacleAttribute->DrawGizmos(&object());
      return;
    case ObstacleMoveType::圆形移动:
      if (circleAttribute) circleAttribute->DrawGizmos();
      return;
    case ObstacleMoveType::折线移动:
      if (lineMoveObstacleAttribute) lineMoveObstacleAttribute->DrawGizmos();
      return;
    case ObstacleMoveType::主相机曲线移动:
      if (splineCameraAttribute) splineCameraAttribute->OnDrawGizmos(&object());
      return;
    case ObstacleMoveType::静态障碍:
    case ObstacleMoveType::原地漂浮:
    case ObstacleMoveType::向目标移动: return;
  }
}

}  // namespace game
