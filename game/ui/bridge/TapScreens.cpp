#include "game/ui/bridge/TapScreens.h"

#include "engine/data/Templates.h"
#include "engine/input/Input.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/bridge/UIInterface.h"

namespace game {

REGISTER(NextScene)
REGISTER(TapToRevive)

void NextScene::onFrame() {
  if (waitsForTap && !Input::isAnyPressed()) return;
  setEnabled(false);
  Scenes::load(scene);
}

void TapToRevive::onFrame() {
  if (!Input::isAnyPressed() || !KVUIInterface::instance) return;
  object().setActive(false);
  KVUIInterface::instance->mInf->Resurrection();
}

}  // namespace game
