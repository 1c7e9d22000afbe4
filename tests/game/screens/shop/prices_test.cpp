// Tests that buttons charge the displayed price, even if the server changes it while the screen is open.
#include "engine/core/Text.h"
#include "engine/interface/Label.h"
#include "game/progression/purchase/PriceItem.h"
#include "game/screens/draws/StovePanel.h"
#include "game/screens/shop/GiftPacks.h"
#include "game/screens/shop/PushOneKeyPanel.h"
#include "game/screens/shop/StoreUI.h"
#include "game/screens/shop/UnLockItemUI.h"
#include "tests/game/common/TapScreen.h"
#include "tests/game/screens/shop/Shop.h"

namespace game {

struct Prices : Shopping {
  static constexpr size_t heroes = 8, shields = 10;  // indices in the store
  static std::string tenfold(const std::string& price) { return price + '0'; }
  static StoreItem& product(size_t i) { return *StoreUI::instance->storeItems[i]; }
};

TEST_F(Prices, InCoinsAndDiamondsAreUpdatedOnOpenScreens) {
  struct Sale {
    const char* name;
    int currency;
    void (*show)();
    std::string (*shown)();
    void (*press)();
  };
  const Sale sales[] = {
      {"shields", 2, [] { StoreUI::Show(0); }, [] { return product(shields).priceText->text; },
       [] { product(shields).OnPropClick(); }},
      {"chips", 1, [] { UIManager::instance->ShowPanel("ElectricBuyPanel", 2000); },
       [] { return ElectricBuyUI::instance->buyNormal->numString; },
       [] { ElectricBuyUI::instance->OnBuyNormalClick(); }},
      {"a hero", 2, [] { UnLockItemUI::Show(101, nullptr, PayPos::None); },
       [] {
         std::string price = UnLockItemUI::instance->priceLabel->text;
         std::erase_if(price, [](char c) { return c < '0' || c > '9'; });
         return price;
       },
       [] { UnLockItemUI::instance->OnConfirm(); }},
  };
  for (auto& sale : sales) {
    SCOPED_TRACE(sale.name);
    Files::remove(Files::dataFolder + "/XML/pay_config.xml");
    FileUtil::ReloadConfig("pay_config");
    give(sale.currency, 1'000'000);
    sale.show();
    int before = count(sale.currency);
    std::string usual = sale.shown();
    change("pay_config", {{"priceInCoin", tenfold}, {"priceInDiamond", tenfold}});
    EXPECT_EQ(sale.shown(), usual + "0");
    sale.press();
    EXPECT_EQ(std::to_string(before - count(sale.currency)), usual + "0");
  }
}

TEST_F(Prices, AreUpdatedIfTableUsesAnotherPriceId) {
  give(1, 1000);
  give(101);
  PushOneKeyPanel::Show(101, 500);
  auto& screen = *PushOneKeyPanel::instance;
  std::string usual = screen.OneKeyPrice->numString;
  int before = count(1);
  change("roleAttrs", {{"oneKeyUpgradePrice", [](auto&) -> std::string { return "10609"; }}});
  EXPECT_NE(screen.OneKeyPrice->numString, usual);
  screen.OnBuyClick();
  EXPECT_EQ(std::to_string(before - count(1)), screen.OneKeyPrice->numString);
}

TEST_F(Prices, ArentPaidByTapsRightAfterChange) {
  give(2, 1'000'000);
  StoreUI::Show(0);
  play(1);
  auto tap = [] { tapScreen(), product(shields).OnPropClick(); };
  tap();
  EXPECT_EQ(count(3), 4);
  play(0.6);
  change("pay_config", {{"priceInCoin", tenfold}});
  tap();
  EXPECT_EQ(count(3), 4);
  play(0.6);
  tap();
  EXPECT_EQ(count(3), 8);
}

TEST_F(Prices, InMoneyComeFromCharge) {
  StoreUI::Show(0);
  jueselibao::Show(2500);
  auto shown = [] { return product(heroes).priceText->text + " " + jueselibao::instance->BuyPrice->numString; };
  EXPECT_EQ(shown(), "45元 45元");
  change("pay_config", {{"priceInMoney", tenfold}});
  EXPECT_EQ(shown(), "45元 45元") << "must be the price of the charge, which hasn't changed yet";
  change("chargeItems", {{"money", tenfold}});
  EXPECT_EQ(shown(), "450元 450元");
}

TEST_F(Prices, OfUpgradesInMoneyComeFromCharge) {
  give(101);
  PushOneKeyPanel::Show(101, 500);
  auto& screen = *PushOneKeyPanel::instance;
  change("pay_config", {{"priceInDiamond", [](auto&) -> std::string { return "0"; }},
                        {"priceInMoney", [](auto&) -> std::string { return "6"; }}});
  std::string shown = screen.OneKeyPrice->numString;
  screen.OnBuyClick();
  EXPECT_TRUE(shown.starts_with(toString(PaymentManager::instance->lastCharge()->money) + "元")) << shown;
}

}  // namespace game
