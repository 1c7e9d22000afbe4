#include "game/common/settings/FirstStart.h"

#include "engine/data/Settings.h"
#include "game/common/settings/PlayerUtils.h"

namespace game {

REGISTER(FirstStart)

void FirstStart::onCreate() {
  constexpr const char* key = "JiJiaVortanFirstPlay";
  if (Settings::getInt(key) != 0) return;
  if (!PlayerUtils::HasSavedSettings()) {  // saved data proves that this isn't the first start
    Settings::clear();
    Settings::setInt("IsTutorial", 1);
  }
  Settings::setInt(key, 1);
}

}  // namespace game
