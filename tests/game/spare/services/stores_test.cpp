/*
 * Checks that a store's own price list goes before the general one, that the configuration
 * survives saving and loading, and that mistakes in country lists are logged. The active charge
 * type decides which list is searched.
 */
#include "game/spare/services/StoreCharges.h"
#include "tests/game/services/payment/Shop.h"

namespace game {

using Stores = Shop;

TEST_F(Stores, UseTheirOwnPriceLists) {
  auto own = make<R3DPayConfig>();
  own->tag = "test";
  own->QVPayItems = {{1, false, "Coins", "coins", 6, "mi coins", 5}, {2, true, "Month", "month", 10}};
  own->doInit();
  EXPECT_EQ(R3DPayConfig::GetPayItem(1)->chargeAmount, 6);
  EXPECT_EQ(R3DPayConfig::getAllCharges(true), std::vector<std::string>{"month"});

  own->mChargeType = EnumChargeType::MI;
  auto mi = make<QV_MIChargeConfig>();
  mi->mGoup.items = {{2, 11, "mi month", "", true}};
  // The store's own list gives 11 for item 2, where the general list says 10.
  EXPECT_EQ(R3DPayConfig::GetPayItem(2)->chargeAmount, 11);
  EXPECT_EQ(R3DPayConfig::GetPayItem(1)->chargeName, "mi coins")
      << "must use the general list if an item is missing in the store's own list";
  EXPECT_EQ(R3DPayConfig::getAllChargeIds(), std::vector<int>{2});

  own->writeToLocal();
  // Spoils the type and the list in memory, so that the values checked below must come from the
  // saved copy.
  own->mChargeType = EnumChargeType::OPPO;
  own->QVPayItems.clear();
  own->loadFromConfig();
  EXPECT_EQ(own->mChargeType, EnumChargeType::MI);
  ASSERT_EQ(own->QVPayItems.size(), 2u);
  EXPECT_TRUE(own->QVPayItems[1].isMonthly);
}

TEST_F(Stores, ReportErrorsInCountryLists) {
  auto oppo = make<QV_OppoChargeConfig>();
  oppo->mGoupIN.items = {{1, 100, "a", "a"}, {2, 150, "b", "b"}};
  // Indonesia is compared with the list for India, so 2 is missing here and 3 is surplus.
  oppo->mGoupID.items = {{1, 100, "a", "a"}, {3, 100, "c", "c"}};
  oppo->mGoupTW.items = {{7, 300, "t", "t"}};
  oppo->validCharges();
  // The first line complains about India's second price, since 150 isn't a multiple of 100. The
  // last says that Vietnam has no entries at all.
  for (auto* line : {"印度 第 2 个计费配置的计费价格不正确, 必须是100的正数倍", "印度尼西亚 缺少计费点ID> 2 的配置",
                     "印度尼西亚 多出计费点ID> 3 的配置", "越南 还没有配置计费点信息"})
    EXPECT_TRUE(hasLogged(line, 50)) << line;
  EXPECT_TRUE(oppo->isValidCountry("in"));
  EXPECT_EQ(QV_OppoChargeConfig::findByChargeIndex("JP", 7)->chargeAmount, 300) << "Japan must use the list for Taiwan";
}

}  // namespace game
