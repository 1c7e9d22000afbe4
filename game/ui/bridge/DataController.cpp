#include "game/ui/bridge/DataController.h"

namespace game {

REGISTER(DataController)

void DataController::onCreate() { instance = this; }

}  // namespace game
