#include "game/services/logs/StepLogs.h"

namespace game {

DevieceLogManager& DevieceLogManager::instance() {
  static DevieceLogManager one;
  return one;
}

}  // namespace game
