// Purchases with money. Until a payment service stands, the desktop grants all and devices refuse.
#pragma once
#include "game/common/Common.h"

namespace game {

struct PaymentManager {
  // The answer tells whether it was bought, its item and how many; the inventory has them by then.
  static void StartBuyItem(int request, int itemId, int nums, const CallBack_Void_BII& callback);
};

}  // namespace game
