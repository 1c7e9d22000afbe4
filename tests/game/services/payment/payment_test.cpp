/*
 * Drives purchases from request to result and checks what the player pays, what is granted and
 * what is recorded. A request is matched to a charge in the tables and sent, and result() then
 * plays the shop's answer, which reaches the buyer's callback (collected in `answers`) and the
 * onPayResult listeners. While one charge is unanswered, a later request waits or is refused, so
 * the wait() calls between steps decide the outcome. Tests that change tables call start()
 * afterwards, and those that change static state such as the channel put it back at the end.
 */
#include "game/common/settings/MD5Code.h"
#include "game/common/settings/PlayerUtils.h"
#include "game/progression/purchase/PayTools.h"
#include "game/services/payment/PayConfig.h"
#include "tests/game/services/payment/Shop.h"

namespace game {

struct PaymentFlow : Shop {};
// StartBuyItem takes plain item numbers, while HasChargeInfo takes the enum itself.
static constexpr int coins = int(ItemID::Coin), shield = int(ItemID::Shield);

// ---- Results -------------------------------------------------------------------------------------------
TEST_F(PaymentFlow, GivesNextLargerPack) {
  std::string told;
  payment().onPayResult.subscribe([&](int request, int code, int charge, bool isAdded) {
    told +=
        std::to_string(request) + " " + std::to_string(code) + " " + std::to_string(charge) + (isAdded ? "+ " : " ");
  });
  // No pack has exactly 3000 coins, so the next larger one is charged: 5000 coins, charge 6, price
  // 25.
  payment().StartBuyItem(PayCodes::Store, coins, 3000, note());
  EXPECT_TRUE(answers.empty());
  result("1");
  payment().StartBuyItem(PayCodes::None, coins, 9000, note());  // more than the largest pack
  // Any code but 1 fails the charge. The callback still learns the pack that was tried, but
  // neither the coins nor the total of 25 grow.
  result("4");
  EXPECT_EQ(answers, (Answers{{true, 6, 5000}, {false, 6, 5000}}));
  EXPECT_EQ(told, "100 1 6+ -1 4 6 ");
  EXPECT_EQ(count(coins), 5000);
  EXPECT_EQ(payment().getChargeCount(), 25);
  EXPECT_EQ(payment().GetPaySuccessTimes(6), 1);
}

TEST_F(PaymentFlow, SendsOneChargeAtATime) {
  std::vector<int> asked;
  // The event is static and the lambda refers to the local `asked`, so the listener must be
  // removed before the test ends.
  int listener = PaymentManager::OnPayTriggerEvent.subscribe([&](bool isSent, int id) {
    if (isSent) asked.push_back(id);
  });
  auto buy = [&](int item, int number) { payment().StartBuyItem(PayCodes::None, item, number, note()); };
  buy(coins, 5000);
  wait(1);
  // Only 1 after the previous request, this counts as an accidental second tap and is refused at
  // once instead of waiting.
  buy(shield, 1);
  EXPECT_EQ(answers, (Answers{{false, -1, -1}})) << "must be refused, because another purchase has just been requested";
  answers.clear();
  wait(2.5);
  // Now 3.5 have passed since the first request, so this one is accepted and waits behind the
  // unanswered charge 6.
  buy(shield, 1);
  wait(3.5);
  // Only one request can wait. This one pushes out the shield, whose callback gets {false, -1,
  // -1}, and is itself pushed out by the next shield request.
  buy(coins, 1000);  // the player has changed their mind
  wait(3.5);
  buy(shield, 1);
  payment().HasChargeInfo(ChargeType::ITEM, ItemID::Coin, 1000);  // this check must not affect the purchases
  // After 10.5 in total, the first charge still holds back the waiting one.
  EXPECT_EQ(asked, (std::vector{6}));
  result("1");
  // The answer frees the way, and the waiting shield (charge 9) is sent shortly after it.
  wait(0.1);
  EXPECT_EQ(asked, (std::vector{6, 9}));
  EXPECT_EQ(answers, (Answers{{false, -1, -1}, {false, -1, -1}, {true, 6, 5000}}));
  result("2");
  EXPECT_EQ(count(shield), 0);
  EXPECT_EQ(count(coins), 5000);
  PaymentManager::OnPayTriggerEvent.unsubscribe(listener);
}

TEST_F(PaymentFlow, ContinuesAfterMissingAnswer) {
  payment().StartBuyItem(PayCodes::None, coins, 5000, note());
  wait(3.5);
  payment().StartBuyItem(PayCodes::None, shield, 1, note());
  // The first charge is now 15.5 old and counts as overdue, so the waiting shield has been sent
  // without its answer.
  wait(12);
  EXPECT_FALSE(payment().CheckCanPay()) << "a charge has just been sent";
  result("1");
  EXPECT_EQ(count(shield), 1);
  EXPECT_EQ(count(coins), 0) << "the overdue charge must not take the other charge's answer";
  result("1");  // the late answer to the first charge
  EXPECT_EQ(count(coins), 5000);
  // Both charges are settled, so further answers find nothing to grant. Otherwise the sum below
  // would exceed 5000 + 1.
  for (int i = 0; i < 3; ++i) result("1");  // repeated answers
  EXPECT_EQ(answers, (Answers{{true, 9, 1}, {true, 6, 5000}}));
  EXPECT_EQ(count(coins) + count(shield), 5001);
}

TEST_F(PaymentFlow, ReportsRejectedRequests) {
  // The content reads item_number_charge: 2_1000_5 gives 1000 of item 2 for charge 5. Charge 99
  // doesn't exist, so the rows with it can be found but not paid.
  sell("item_charge", "ChargeItemTmp id itemId type tag content",
       {"1 2 1 coins 2_1000_5", "2 20 1 lost 20_1_99", "3 0 4 empty ", "4 0 4 lostPack 20_2_99"});
  start();
  auto& flow = payment();
  std::vector<std::function<void()>> requests{
      [&] { flow.StartBuyItem(PayCodes::None, shield, 1, note()); },  // must not fall back to another item's charge
      [&] { flow.StartBuyItem(PayCodes::None, 20, 1, note()); },
      [&] { EXPECT_FALSE(flow.StartUpgrade(PayCodes::None, 5, 100, note())); },
      [&] { EXPECT_FALSE(flow.StartOneUpgrade(PayCodes::None, 100, note())); },
      [&] { EXPECT_FALSE(flow.StartPayByTag(PayCodes::None, "nothing", 1, note())); },
      [&] { EXPECT_FALSE(flow.StartPayByTag(PayCodes::None, "empty", 1, note())); },
      [&] { EXPECT_FALSE(flow.StartPayByTag(PayCodes::None, "lostPack", 1, note())); },
      [&] { flow.StartPayment(99, PayCodes::None, note()); },
      [&] { flow.StartLargePayment(99, note(), "x"); },
      [&] { flow.StartLargePayment("nothing", note(), "x"); },
  };
  for (size_t i = 0; i < requests.size(); ++i) {
    requests[i]();
    EXPECT_EQ(answers, (Answers{{false, -1, -1}})) << i;
    // A rejected request must not block the next one. That one would be refused with the same
    // {false, -1, -1}, and its own reason for rejection would go untested.
    EXPECT_TRUE(flow.CheckCanPay()) << i;
    answers.clear();
  }
  int told = 0;
  // Adds 1 for each failure reported for request 230, so a missing or repeated report would show.
  flow.onPayResult.subscribe([&](int request, int code, int, bool) { told += request == 230 && code != 1; });
  flow.StartBuyItem(230, shield, 1);
  EXPECT_EQ(told, 1) << "without a callback, the listener must be called";
  EXPECT_EQ(flow.outstanding(), 0);
}

TEST_F(PaymentFlow, GrantsPacksButLeavesUpgradesToCaller) {
  payment().StartPayByTag(PayCodes::None, "pack", 1, note());
  result("1");
  EXPECT_EQ(count(20), 2);
  EXPECT_EQ(count(21), 1);
  // A paid upgrade is only reported. Raising the level is up to the caller, so it must be
  // unchanged after both payments.
  int level = ItemManager::instance->GetItem(101)->Level();
  // Level 3 has no charge of its own. As with coins, the next larger one is taken: charge 8, which
  // leads to level 5.
  payment().StartUpgrade(PayCodes::None, 3, 101, note());
  result("1");
  payment().StartOneUpgrade(PayCodes::None, 101, note());
  result("1");
  EXPECT_EQ(ItemManager::instance->GetItem(101)->Level(), level);
  EXPECT_EQ(answers, (Answers{{true, 7, 1}, {true, 8, 5}, {true, 8, 5}}));
}

TEST_F(PaymentFlow, SurvivesThrowingCallbacks) {
  payment().onPayResult.subscribe([](int, int, int, bool) { throw std::runtime_error("a listener"); });
  // This buyer doesn't use note(), so `answers` holds just the nested purchase: 1 coin, which
  // becomes the pack of 1000.
  payment().StartBuyItem(PayCodes::None, shield, 1, [&](bool, int, int) {
    payment().StartBuyItem(PayCodes::None, coins, 1, note());  // called from within a callback
    throw std::runtime_error("a buyer");
  });
  result("1");
  wait(0.1);
  // The nested request must survive the exceptions thrown by the listener and by the callback that
  // made it.
  EXPECT_EQ(payment().outstanding(), 1);
  result("1");
  EXPECT_EQ(answers, (Answers{{true, 5, 1000}}));
  EXPECT_EQ(count(shield), 1);
}

TEST_F(PaymentFlow, BuysMissingCoins) {
  sell("item_charge", "ChargeItemTmp id itemId type tag content", {"1 2 1 coins 2_1000_5,2_60000_66"});
  // Price 7 costs 50000 coins, and priceInLess is the number of coins to buy when the player has
  // too few.
  sell("pay_config", "PayConfigItem id desc priceInCoin priceInMoney priceInLess", {"7 x 50000 8 60000"});
  start();
  PayConfigManager::Pay_Config_File_Name = "pay_config";
  PayConfigManager::Initialize();
  // 40000 coins don't cover 50000, so the pack of 60000 is bought first. Then the price is taken:
  // 40000 + 60000 - 50000 = 50000.
  ItemManager::instance->AddItem(coins, 40000);
  bool isBought = false;
  PayTools::BuyItem(shield, 7, 1, PayPos::None, [&](bool isPaid) { isBought = isPaid; });
  EXPECT_FALSE(isBought);
  result("1");
  EXPECT_TRUE(isBought);
  EXPECT_EQ(count(coins), 50000);
  EXPECT_EQ(count(shield), 1);
}

// ---- Tables --------------------------------------------------------------------------------------------
TEST_F(PaymentFlow, UsesTablesForSimCard) {
  // Writes the same amount to both tables of a variant, so the value that is read back tells which
  // variant was used.
  auto price = [&](const std::string& variant, const char* yuan) {
    sell("chargeItems-v" + variant, "chargeConfig chargeId money", {std::string("5 ") + yuan});
    sell("pay_config-v" + variant, "PayConfigItem id priceInCoin", {std::string("1 ") + yuan});
  };
  price("store", "1");
  price("0000001", "2");
  price("CU", "3");
  // Without a known card, the charges follow this symbol (1 yuan) and the coin prices follow the
  // channel ID (2). A CU card overrides both (3).
  GameDataManager::setVal(G_DataType::Channel_ScriptDefineSymbol, "store");
  GameDataManager::setVal(G_DataType::Channel_ID, "0000001");
  struct Phone {
    const char* card;
    float charge;  // expected amount in yuan; unlike `price`, it doesn't depend on the channel ID
    int price;
  };
  // "../CU" is not a card type and must not become part of a file name, so it gives the same
  // prices as no card.
  for (auto [card, charge, coinPrice] : {Phone{"CU", 3, 3}, {"", 1, 2}, {"../CU", 1, 2}}) {
    start();
    Program::platform = Platform::Android;
    ServerLibControl::reset();
    JavaBridge::addRule({PAY_CN::javaClass, "getPcardType", Json(card).write()});
    // A new manager is needed here, because the one made by start() was created before the
    // platform and the card were set.
    make<PaymentManager>();
    EXPECT_EQ(payment().getChargeItem(5)->money, charge) << card;
    EXPECT_EQ(payment().paymentSdk->isCUCard(), std::string(card) == "CU");
    // Set again in each round, so that no round depends on the name that an earlier one left
    // behind.
    PayConfigManager::Pay_Config_File_Name = "pay_config";
    PayConfigManager::Initialize();
    EXPECT_EQ(PayConfigManager::getPayConfig(1)->priceInCoin, coinPrice) << card;
  }
  JavaBridge::clearRules();
  GameDataManager::setVal(G_DataType::Channel_ScriptDefineSymbol, "");
  GameDataManager::setVal(G_DataType::Channel_ID, "");
  PayConfigManager::Pay_Config_File_Name = "pay_config";
}

TEST_F(PaymentFlow, ReportsPrices) {
  EXPECT_EQ(PaymentManager::FindItemBuyMoney(coins, 3000), 25);
  // Unlike StartBuyItem, which falls back to the largest pack, the price query reports that
  // nothing fits.
  EXPECT_EQ(PaymentManager::FindItemBuyMoney(coins, 9000), -1) << "no pack is that large";
  EXPECT_EQ(PaymentManager::FindItemUpgradeMoney(101, 5), 12);
  EXPECT_EQ(PaymentManager::FindItemUpgradeMoney(102, 5), -1);
  EXPECT_EQ(PaymentManager::FindItemQuickUpgradeMoney(100), 12);
  EXPECT_EQ(PaymentManager::FindGiftMoney("pack"), 10);
  EXPECT_EQ(PaymentManager::FindGiftMoney("none"), -1);
  EXPECT_TRUE(payment().HasChargeInfo(ChargeType::ITEM, ItemID::Coin, 5000));
  // HasChargeInfo wants the exact number and doesn't round up to 5000.
  EXPECT_FALSE(payment().HasChargeInfo(ChargeType::ITEM, ItemID::Coin, 3000));

  std::string table = Files::read(Files::contentFolder + "/data/chargeItems.xml").value();
  // Replaces the 10 characters of the match. If the price were absent, replace() would throw and
  // end the test.
  table.replace(table.find("<money>25<"), 10, "<money>26<");
  ASSERT_TRUE(Files::write(PathConfig::getFilePath(ConfigType::XML, "chargeItems", true), table));
  // The table has already been read by the queries above, so the new file shows only after a
  // reload.
  FileUtil::ReloadConfig("chargeItems");
  EXPECT_EQ(PaymentManager::FindItemBuyMoney(coins, 3000), 26) << "must use the updated table";
}

// ---- Records -------------------------------------------------------------------------------------------
TEST_F(PaymentFlow, StoresPaymentTotals) {
  auto buy = [&] {
    payment().StartBuyItem(PayCodes::None, coins, 1000, {});
    result("1");
  };
  // In order: the money spent in total, today, and since the game was started. Each purchase below
  // costs 6.
  auto totals = [&] {
    auto& p = payment();
    return std::vector{p.getChargeCount(), p.getChargePriceCountForToday(), p.getChargeCountForGame()};
  };
  buy();
  start();
  buy();
  EXPECT_EQ(totals(), (std::vector<float>{12, 12, 6}));
  DateUtil::standsAt += 24 * 3600;
  buy();
  // The last count also begins again with a new day: it is 6 here, not 12, although the game
  // wasn't restarted.
  EXPECT_EQ(totals(), (std::vector<float>{18, 6, 6}));
  DateUtil::standsAt += 24 * 3600;
  start();
  EXPECT_EQ(totals(), (std::vector<float>{18, 0, 0}));
  EXPECT_EQ(payment().GetPaySuccessTimes(5), 3);
}

TEST_F(PaymentFlow, ImportsLogOfEarlierVersions) {
  std::string name = MD5Code::Encode("_PAY_FILE");
  // The total of 70 is taken over as it stands, while today's amount is the sum of the entries: 6
  // + 25 = 31.
  PayInfo log{"2027_1_15", 70, {{5, 6, 1, 0}, {6, 25, 1, 0}}};
  ASSERT_TRUE(FileUtil::writeConfigToFile(name, log, true));
  start();
  EXPECT_EQ(payment().getChargeCount(), 0) << "the log must be imported only on the first start";
  PlayerUtils::Save("hasChangeToNewVer", 0);
  // The second start must not import the log again, which would double the sums to 140 and 62.
  for (int i = 0; i < 2; ++i) {
    start();
    EXPECT_EQ(payment().getChargeCount(), 70);
    EXPECT_EQ(payment().getChargePriceCountForToday(), 31);
  }
}

TEST_F(PaymentFlow, ResetsDailyCounters) {
  for (int i = 0; i < 14; ++i) payment().addSusuivalCount();
  EXPECT_FALSE(payment().checkIsSusuivalFree());
  start();
  // Asking must not change the count. The 14 from before the restart and the next one make 15,
  // which is enough.
  payment().checkIsSusuivalFree();
  payment().addSusuivalCount();
  EXPECT_TRUE(payment().checkIsSusuivalFree());
  DateUtil::standsAt += 24 * 3600;
  EXPECT_FALSE(payment().checkIsSusuivalFree());
  // Text that isn't a number must not throw or count as enough.
  Settings::setText("susuivalCount", "what?");
  EXPECT_FALSE(payment().checkIsSusuivalFree());
}

}  // namespace game
