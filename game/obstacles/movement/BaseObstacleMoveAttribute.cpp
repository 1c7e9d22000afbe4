#include "game/obstacles/movement/BaseObstacleMoveAttribute.h"

#include "engine/motion/Clocks.h"

namespace game {

REGISTER(BaseObstacleMoveAttribute)

void BaseObstacleMoveAttribute::UpdateMove(float speedPercent, bool isMoveBack) {
  deltatime = useTimeline && timeline ? timeline->deltaTime() : Time::delta;
  move(speedPercent, isMoveBack);
}

}  // namespace game
