#include "game/services/logs/LogSender.h"

#include "game/common/log/VelkarLog.h"
#include "game/services/centre/PravikManager.h"

namespace game {

REGISTER(LogSender)

void LogSender::Press(const std::string& page, const std::string& button, const std::string& detail) {
  auto& manager = PravikManager::instance;
  if (manager && manager->logSender) manager->logSender->SendPageLog(false, page, button, detail);
}
void LogSender::SendPageLog(bool isPage, const std::string& from, const std::string& to, const std::string& mark) {
  VelkarLog::Log(isPage ? "page" : "other", from, to, mark);
}
void LogSender::SaveIntentPayInfo(PayReason, int, int, int, PayPos, const std::string&) {}

}  // namespace game
