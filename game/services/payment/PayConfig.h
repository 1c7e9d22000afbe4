#pragma once
#include <string>

#include "engine/core/Names.h"
#include "engine/core/Type.h"

namespace game {

struct PayConfigItem {  // what a thing costs: a record of the table "pay_config"
  RECORD(PayConfigItem, id, desc, priceInCoin, priceInDiamond, priceInMoney, buyInFragmentId, priceInFragment,
         priceInLess)
  int id = 0;
  std::string desc = "desc";
  int priceInCoin = 0, priceInDiamond = 0;  // the first of the three that is above 0 counts
  float priceInMoney = 0;
  int buyInFragmentId = 0, priceInFragment = 0;  // or so many of that item
  int priceInLess = 0;                           // of the currency to buy for whoever lacks it
};

struct PayConfigManager {
  static inline std::string Pay_Config_File_Name = "pay_config";
  static void Initialize();
  static const PayConfigItem* getPayConfig(int configId);  // null if there is none
};

}  // namespace game
