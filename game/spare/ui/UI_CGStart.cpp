#include "game/spare/ui/UI_CGStart.h"

#include "engine/input/Input.h"
#include "game/common/log/VelkarLog.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/framework/MusicManager.h"

namespace game {

REGISTER(UI_CGStart)

void UI_CGStart::onFrame() {
  if (Input::wasPressed(Key::O)) CGEnd();
}
void UI_CGStart::CGEnd() {
  if (auto scene = object().parent()) destroy(scene);
  KVUIInterface::SetIsCgStartPlay(true);
  VelkarLog::Log("cgisplay");
  if (MusicManager::instance) MusicManager::instance->TurnVolumeDown();
}

}  // namespace game
