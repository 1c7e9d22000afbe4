#pragma once
#include "engine/core/Names.h"
#include "engine/core/Type.h"

namespace game {

struct MonthGiftManager {
  static bool GetIsMonthGiftHasBuy() { return priceType >= 0; }
  static void Subscribe() { priceType = 0; }
  static void SetAlreadyBuyMontyGiftPriceType(int priceIndex) { priceType = priceIndex; }
  static int VIPStatusFromServer() { return status; }
  static void SetVIPStatusFromServer(int s) { status = s; }
  static inline int priceType = -1, status = 0;
};

}  // namespace game
