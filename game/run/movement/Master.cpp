#include "game/run/movement/Master.h"

#include "game/common/log/VelkarLog.h"

namespace game {

template <class D> void Master::reflect(D&& d) {
  d.template property<&Master::state, &Master::setGameState>("GameState");
  d.template property<&Master::isPauseAllowed, &Master::setPauseAllowed>("canPause");
  d("gameMode", &Master::gameMode);
  d("preGameMode", &Master::preGameMode);
  d("preGameState", &Master::preGameState);
  d("IsGameRun", &Master::IsGameRun);
  d("SetState", &Master::SetState);
  d("SetGameMode", &Master::SetGameMode);
  d("SetPreState", &Master::SetPreState);
}
REGISTER(Master)

Master& Master::Instance() {
  static Master master;
  return master;
}

game::GameState Master::PreGameState() {
  VelkarLog::Log("get preGameState:", preGameState);
  return preGameState;
}

void Master::PreGameState(game::GameState state) {
  VelkarLog::Log("set preGameState:", preGameState);
  preGameState = state;
}

}  // namespace game
