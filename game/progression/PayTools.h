#pragma once
#include "engine/core/Names.h"
#include "engine/core/Type.h"

namespace game {

ENUM(PayType, none, Currency, Money)

struct PayPrice {
  PayType payType{};
  int itemId = 0;      // the currency
  float payNum = 0;    // of it, or yuan
  int lessBuyNum = 0;  // how much of the currency whoever lacks it buys
};

struct PayTools {
  static PayPrice GetPrice(int priceId);  // none: there is no such price
};

}  // namespace game
