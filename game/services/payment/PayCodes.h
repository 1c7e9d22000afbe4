// Request codes identify the part of the game that requests a payment. They are passed to the listeners for payment
// results and to some of the dialogs that are shown before a payment.
#pragma once

namespace game {

struct PayCodes {
  static constexpr int None = -1;
  static constexpr int NoConfirm = -999;  // buys coins and diamonds without calling `OnCostCurrencyListener`

  // ---- Heroes ----
  static constexpr int PAY_UNLOCK_ROLE = 1, PAY_UNLOCK_ROLE1 = 1, PAY_UNLOCK_ROLE2 = 2, PAY_UNLOCK_ROLE3 = 3,
                       PAY_UNLOCK_ROLE4 = 4, PAY_UNLOCK_ROLE5 = 5, PAY_UPGRADE_ROLE = 10, PAY_UPGRADE_ROLE1_2 = 10,
                       PAY_UPGRADE_ROLE2_3 = 11, PAY_UPGRADE_ROLE3_4 = 12, PAY_UPGRADE_ROLE4_5 = 13,
                       PAY_QUICK_UPGRADE_ROLE = 20;
  // ---- In a run ----
  static constexpr int PAY_RESURRECT = 30, PAY_RESURRECT_20 = 31, PAY_RESURRECT_70 = 32, PAY_RESURRECT_180 = 33,
                       PAY_RESURRECT_DIAMOND = 34, PAY_BUY_PROP = 40, PAY_BUY_PROP_SHARK = 40, PAY_BUY_PROP_MAGNET = 41,
                       PAY_BUY_PROP_SHIELD = 42, PAY_BUY_PROP_SHARK_STORE = 43, PAY_BUY_PROP_MAGNET_STORE = 44,
                       PAY_BUY_PROP_SHIELD_STORE = 45, PAY_BUY_PROP_DOUBLE_COIN = 46;
  // ---- Shop ----
  static constexpr int PAY_GIFT_BOX = 50, PAY_SHOP = 100, PAY_SHOP_DOUBLE_COIN = 101, PAY_LOTTERY = 130;
  // ---- Pets ----
  static constexpr int PAY_PET = 140, PAY_CALL_PET = 140, PAY_PET_GIFT = 141, PAY_SKILL = 150, PAY_PET_MODULES = 170,
                       PAY_BUY_EGG_NORMAL = 170, PAY_BUY_FOOD1 = 171, PAY_BUY_FOOD2 = 172, PAY_BUY_PET_NET = 173,
                       PAY_EVOLUE_PET = 174, PAY_EVOLUE_PET_SUPER = 175, PAY_BUY_EGG_Super = 176,
                       PAY_PET_MODULES_END = 220;
  // ---- Levels ----
  static constexpr int PAY_GAME_LEVEL_MODULES = 230, PAY_GAME_LEVEL_PHYSIC_COIN = 230,
                       PAY_GAME_LEVEL_PHYSIC_DIAMOND = 231, PAY_GAME_LEVEL_MODULES_END = 250;

  static constexpr int Store = PAY_SHOP, Revive = PAY_RESURRECT;
};

}  // namespace game
