#include "engine/behaviour/Action.h"
#include "game/run/movement/Master.h"

namespace game {

// Waits until the run's state is `Running`: <WhenRunning then="Start"/>
struct WhenRunning : engine::Action {
  ACTION(WhenRunning)
  void enter() override { step(0); }
  void step(float) override {
    if (Master::IsGameRun()) end();
  }
};
REGISTER(WhenRunning)

}  // namespace game
