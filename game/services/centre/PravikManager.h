// The root of the game centre's services.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/utility/Listeners.h"
#include "game/services/logs/LogSender.h"

namespace game {

struct PravikSDK {
  static inline Listeners<void()> OnGotPackageListData;  // the server's parameters are in the game data
};

class PravikManager final : public Component {
 public:
  COMPONENT(PravikManager, Component, logSender)
  static inline Ref<PravikManager> instance;
  Ref<LogSender> logSender;
  void onCreate() override;
};

}  // namespace game
