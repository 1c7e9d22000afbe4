#include "game/run/movement/Master.h"

#include "game/common/log/VelkarLog.h"

namespace game {

REGISTER(Master)

game::GameState Master::PreGameState() {
  VelkarLog::Log("get preGameState:", preGameState);
  return preGameState;
}

void Master::PreGameState(game::GameState state) {
  VelkarLog::Log("set preGameState:", preGameState);
  preGameState = state;
}

}  // namespace game
