/*
 * Translates a movement type into a new object that carries out the movement, by way of one shared
 * factory.
 */
#include "game/spare/obstacles/MoveAttributeFactory.h"

#include "game/obstacles/movement/FreeMoves.h"
#include "game/obstacles/movement/MoveObstacleAttribute.h"
#include "game/obstacles/movement/SplineObstacleAttribute.h"

namespace game {

MoveAttributeFactory& MoveAttributeFactory::Instance() {
  // Constructed on the first call, and only once even if several threads call at the same time.
  static MoveAttributeFactory factory;
  return factory;
}
std::shared_ptr<BaseObstacleMoveAttribute> MoveAttributeFactory::GetInstance(ObstacleMoveType type) const {
  switch (type) {
    // Each case makes a new object, so two obstacles of the same type don't share one.
    case ObstacleMoveType::两点移动: return std::make_shared<MoveObstacleAttribute>();
    case ObstacleMoveType::原地漂浮: return std::make_shared<WaveObstacleAttribute>();
    case ObstacleMoveType::曲线移动: return std::make_shared<SplineObstacleAttribute>();
    case ObstacleMoveType::向目标移动: return std::make_shared<MoveToTargetAttribute>();
    default: return nullptr;
  }
}

}  // namespace game
