// For the graphs that direct a stage.
#include "engine/behaviour/Action.h"
#include "game/run/movement/Master.h"

namespace game {

struct WhenRunning : engine::Action {  // <WhenRunning then="Start"/>: ends as soon as the player has control
  ACTION(WhenRunning)
  void enter() override { step(0); }
  void step(float) override {
    if (Master::IsGameRun()) end();
  }
};
REGISTER(WhenRunning)

}  // namespace game
