/*
 * Answers within the call itself; a refusal carries -1 for item and number and leaves the
 * inventory untouched.
 */
#include "game/services/PaymentManager.h"

#include "engine/core/Program.h"
#include "game/common/gamedata/ItemManager.h"

namespace game {

void PaymentManager::StartBuyItem(int, int itemId, int nums, const CallBack_Void_BII& callback) {
  if (Program::platform != Platform::Desktop) return callback(false, -1, -1);
  ItemManager::instance->AddItem(itemId, nums);
  callback(true, itemId, nums);
}

}  // namespace game
