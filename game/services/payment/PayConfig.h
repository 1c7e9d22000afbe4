// What things cost in the game: the table "pay_config", by price id.
#pragma once
#include <string>

#include "engine/core/Names.h"
#include "engine/core/Type.h"

namespace game {

struct PayConfigItem {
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
  RECORD(PayConfigManager, Pay_Config_File_Name, Initialize)
  static inline std::string Pay_Config_File_Name = "pay_config";  // this device's variant, once initialised
  static void Initialize();                                       // after the payment flow, which knows the SIM card
  static const PayConfigItem* getPayConfig(int configId);         // null if there is none; valid until a table comes
  static void OnConfigUpdateResult(const std::string& param);
  static void CreateDefaultPayConfig();  // a sample of each kind, for whoever makes a new one
};

}  // namespace game
