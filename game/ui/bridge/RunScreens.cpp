#include "game/ui/bridge/RunScreens.h"

#include "game/ui/bridge/DataController.h"

namespace game {

REGISTER(DataController)
REGISTER(TutorialUI)
REGISTER(ShootCanvas)

void DataController::onCreate() { instance = this; }
void ShootCanvas::onCreate() { instance = this; }

}  // namespace game
