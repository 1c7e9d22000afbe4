#include "game/spare/progression/PayLogicManager.h"
#include "tests/game/services/payment/Shop.h"

namespace game {

struct Stores : Shop {};

TEST_F(Stores, BuyAndUpgradeInOneCall) {
  std::string told;
  auto note = [&](bool isPaid) { told += isPaid ? "yes " : "no "; };
  PayConfigItem price{.id = 1, .priceInCoin = 1500, .priceInLess = 5000};
  PayLogicManager::dealBuy(&price, 3, 2, PayPos::None, note);  // buys 5000 coins first
  result("1");
  EXPECT_EQ(count(2), 3500);
  EXPECT_EQ(count(3), 2);
  wait(1);  // an immediate second payment for the same item would be rejected as an accident
  PayLogicManager::dealBuy(nullptr, 3, 1, PayPos::None, note);
  result("1");
  EXPECT_EQ(count(3), 3);
  PayLogicManager::dealUpgrade(nullptr, 101, 4, PayPos::None, note);
  result("1");
  EXPECT_EQ(ItemManager::instance->GetItem(101)->Level(), 4);
  // the tables have no charge for this upgrade, but the player must not get it for free
  PayLogicManager::dealUpgrade(nullptr, 500, 4, PayPos::None, note);
  EXPECT_EQ(told, "yes yes yes no ");
}

}  // namespace game
