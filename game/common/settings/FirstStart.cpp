#include "game/common/settings/FirstStart.h"

#include "engine/data/Settings.h"
#include "game/common/settings/PlayerUtils.h"

namespace game {

REGISTER(FirstStart)

void FirstStart::onCreate() {
  constexpr const char* key = "JiJiaVortanFirstPlay";
  if (Settings::getInt(key) != 0) return;
  if (!PlayerUtils::HasSaved()) {  // if there is saved data, only the value of `key` has been lost
    Settings::clear();
    Settings::setInt("IsTutorial", 1);
  }
  Settings::setInt(key, 1);
}

}  // namespace game
