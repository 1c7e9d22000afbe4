#include "game/services/centre/PravikManager.h"

namespace game {

REGISTER(PravikManager)

void PravikManager::onCreate() {
  instance = this;
  logSender = get<LogSender>();
}

}  // namespace game
