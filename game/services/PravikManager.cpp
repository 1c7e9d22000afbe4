/*
 * Writes page changes and other events to the game's log, told apart by the first word.
 */
#include "game/services/PravikManager.h"

#include "game/common/log/VelkarLog.h"

namespace game {

REGISTER(LogSender)
REGISTER(PravikManager)

void LogSender::SendPageLog(bool isPage, const std::string& from, const std::string& to, const std::string& remark) {
  VelkarLog::Log(isPage ? "page" : "other", from, to, remark);
}

}  // namespace game
