// What the platform's analytics are told.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/utility/Listeners.h"

namespace game {

class LogSender {
 public:
  RECORD(LogSender)
  void SendPageLog(bool isPage, const std::string& from, const std::string& to, const std::string& remark);
  // What the player is about to pay for, and on which screen.
  void SaveIntentPayInfo(int /*reason*/, int /*itemId*/, int /*level*/, int /*num*/, int /*pos*/,
                         const std::string& /*extra*/) {}
};

struct PravikSDK {
  static inline Listeners<void()> OnGotPackageListData;  // the server's parameters are in the game data
};

class PravikManager final : public Component {
 public:
  COMPONENT(PravikManager, Component, logSender)
  static inline Ref<PravikManager> instance;
  void onCreate() override { instance = this; }
  LogSender logSender;
};

}  // namespace game
