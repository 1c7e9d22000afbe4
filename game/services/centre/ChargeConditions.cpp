#include "game/services/centre/ChargeConditions.h"

#include "engine/core/Text.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/services/centre/SDKUtils.h"
#include "game/services/payment/PaymentManager.h"

namespace game {

bool isChargeAllowed(const std::string& conditions, const std::function<bool(int id)>& hasBought) {
  if (conditions.empty()) return true;
  enum Type { Always, UntilOwned, BelowLevel, Once };
  for (auto& condition : splitText(conditions, ',')) {
    auto parts = splitText(condition, '_');
    if (parts.size() < 3) continue;
    auto type = SDKUtils::parseInt(parts[0]), id = SDKUtils::parseInt(parts[1]), level = SDKUtils::parseInt(parts[2]);
    if (!type || !id || !level || !ItemManager::instance || *type == Always) return true;
    if (*type == Once) return !hasBought(*id);
    auto item = ItemManager::instance->GetItem(*id);
    if (*type == UntilOwned && item->Count() <= 0) return true;
    if (*type == BelowLevel && item->Level() < *level) return true;
  }
  return false;
}
bool CheckChargeValidate(const std::string& validateStr) {
  return isChargeAllowed(validateStr, [](int id) {
    return PaymentManager::instance && PaymentManager::instance->GetPaySuccessTimes(id) > 0;
  });
}

}  // namespace game
