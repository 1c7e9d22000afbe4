#pragma once
#include "engine/core/Names.h"
#include "engine/platform/Device.h"
#include "game/common/Common.h"

namespace game {

class PaymentSDK final : public Component {  // the operator's service on the device
 public:
  COMPONENT(PaymentSDK, Component, isHaveInternet, exitGame)
  static bool isHaveInternet() { return Device::isOnline; }
  static bool isMusic();  // does sound start on?
  bool IsSpecialUser() { return false; }
  bool isCTCard() { return false; }  // Telecom, Mobile, Unicom
  bool IsCMUser() { return false; }
  bool isCUCard() { return false; }
  void exitGame() {}
};

}  // namespace game
