// The prices in the table "pay_config", in coins, diamonds, yuan or fragments. The rest of the game refers to a price
// by its ID.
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
  // The price is the first of the next three values that is above 0. If the player has too few coins or diamonds,
  // PayLogicManager charges `priceInMoney` instead (if set).
  int priceInCoin = 0, priceInDiamond = 0;
  float priceInMoney = 0;   // yuan
  int buyInFragmentId = 0;  // item ID of the fragments that the player can pay with instead
  int priceInFragment = 0;  // number of fragments needed; 0 if fragments aren't accepted
  // If the player has too few coins or diamonds, the game usually offers this many for real money. If this is 0, it
  // offers as many as the purchase costs.
  int priceInLess = 0;
};

struct PayConfigManager {
  RECORD(PayConfigManager, Pay_Config_File_Name, Initialize)
  static inline std::string Pay_Config_File_Name = "pay_config";  // `Initialize` selects a variant for this device
  static void Initialize();  // call this after creating the PaymentManager, which knows the SIM card's carrier
  // Returns null if the price isn't found. Don't keep the pointer, because the table may be reloaded.
  static const PayConfigItem* getPayConfig(int configId);
  static void OnConfigUpdateResult(const std::string& param);
  static void CreateDefaultPayConfig();  // developer tool: writes a table with one sample entry for each kind of price
};

}  // namespace game
