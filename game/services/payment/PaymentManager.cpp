#include "game/services/payment/PaymentManager.h"

#include "engine/core/Program.h"
#include "engine/platform/JavaBridge.h"
#include "game/common/gamedata/ItemManager.h"

namespace game {

REGISTER(PaymentManager)
REGISTER(PaymentSDK)

bool PaymentSDK::isMusic() {
  const std::string java = "com.pravk.PaymentSdkV2.PaymentPravi";
  return !JavaBridge::hasClass(java) || JavaBridge::callStatic(java, "isMusicon").truth(true);
}

namespace {

bool grantOnDesktop(const CallBack_Void_BII& callback, int count, const std::function<void()>& grant) {
  bool isGranted = Program::platform == Platform::Desktop;
  if (isGranted) grant();
  if (callback) callback(isGranted, -1, isGranted ? count : -1);
  return isGranted;
}

}  // namespace

void PaymentManager::StartBuyItem(int, int itemId, int nums, const CallBack_Void_BII& callback) {
  grantOnDesktop(callback, nums, [=] { ItemManager::instance->AddItem(itemId, nums); });
}
bool PaymentManager::StartUpgrade(int, int toLevel, int itemId, const CallBack_Void_BII& callback) {
  return grantOnDesktop(callback, toLevel, [=] { ItemManager::instance->UpgradeItemTo(itemId, toLevel); });
}
bool PaymentManager::StartOneUpgrade(int, int, const CallBack_Void_BII& callback) {
  return grantOnDesktop(callback, 1, [] {});  // who asked raises the level
}
bool PaymentManager::StartPayByTag(int, const std::string&, int nums, const CallBack_Void_BII& callback) {
  return grantOnDesktop(callback, nums, [] {});
}
void PaymentManager::StartPayment(int, int, const CallBack_Void_BII& callback) {
  grantOnDesktop(callback, 1, [] {});
}

}  // namespace game
