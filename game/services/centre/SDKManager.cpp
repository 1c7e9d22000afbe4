#include "game/services/centre/SDKManager.h"

#include "engine/platform/JavaBridge.h"

namespace game {

REGISTER(SDKManager)

void SDKManager::onCreate() { instance = this; }

bool PaymentSDK::isMusic() {
  const std::string java = "com.pravk.PaymentSdkV2.PaymentPravi";
  return !JavaBridge::hasClass(java) || JavaBridge::callStatic(java, "isMusicon").truth(true);
}

}  // namespace game
