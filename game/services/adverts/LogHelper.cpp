/*
 * Sends each message through the current platform to the service's log if `useSDKLog` is set,
 * otherwise to the game's log, where logI writes information and the others errors.
 */
#include "game/services/adverts/LogHelper.h"

#include "engine/core/Log.h"
#include "game/services/adverts/Plat.h"

namespace game {

REGISTER(LogHelper)

void LogHelper::logI(const std::string& text) {
  if (!openLog) return;
  useSDKLog ? PlatManager::CurrentPlat().log(text) : Log::info(text);
}
void LogHelper::logE(const std::string& text) {
  if (openLog) logAlways(text);
}
void LogHelper::logAlways(const std::string& text) {
  useSDKLog ? PlatManager::CurrentPlat().log(text) : Log::error(text);
}

}  // namespace game
