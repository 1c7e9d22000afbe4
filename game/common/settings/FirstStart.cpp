#include "game/common/settings/FirstStart.h"

#include "engine/data/Settings.h"

namespace game {

REGISTER(FirstStart)

void FirstStart::onCreate() {
  constexpr const char* key = "JiJiaVortanFirstPlay";
  if (Settings::getInt(key) != 0) return;
  Settings::clear();
  Settings::setInt("IsTutorial", 1);
  Settings::setInt(key, 1);
  Settings::flush();
}

}  // namespace game
