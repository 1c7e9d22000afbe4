#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class SDKManager final : public Component {  // the platform layer
 public:
  COMPONENT(SDKManager, Component, lowDevice)
  static inline Ref<SDKManager> instance;
  bool lowDevice = false;
  void onCreate() override;
};

struct PaymentSDK {       // the operator's service on the device
  static bool isMusic();  // does sound start on?
};

struct SDKInstance {
  static void OnGamePause() {}  // some operators show adverts then
};

struct DevieceLogManager {  // reports how far a start of the game has come
  static void SendStartGameStep() {}
};

}  // namespace game
