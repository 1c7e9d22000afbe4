// Tests payments on a phone, including when the program is killed at random moments.
#include <random>

#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/services/scripted/ScriptedPayment.h"
#include "tests/game/services/payment/Shop.h"

namespace game {

struct OrderReceiver final : Component {  // receives the payments that the service reports after a restart
  COMPONENT(OrderReceiver, Component, QBZMissionOrders)
  void QBZMissionOrders(std::string orders) { PaymentManager::instance->SettleOrders(orders); }
};
REGISTER(OrderReceiver)

// Simulates a phone whose payment service keeps its own records in the game's data folder.
struct KilledWhilePaying : MortalShop {
  void SetUp() override {
    Shop::SetUp();
    ScriptedPeer::start();
    restart();
  }
  void TearDown() override {
    ScriptedPayment::answers = {};
    Shop::TearDown();
  }

  void restart() {
    clearWorld();
    ScriptedPayment::restart();
    wait(10);  // answers to the killed program are lost
    startOnPhone();
    make<OrderReceiver>("SDKLinkUI");
    sellOnPhone();
  }
  void onGranted(Ref<Object>, const GameEvent&) { moment(); }

  static int sold(const char* charge) {
    auto all = ScriptedPayment::sold();
    return all.contains(charge) ? all[charge] : 0;
  }
  void expectWhatWasSold() {
    EXPECT_EQ(count(2), 1000 * sold("5") + 5000 * sold("6"));
    EXPECT_EQ(count(20), 2 * sold("7"));
    EXPECT_EQ(count(21), sold("7"));
    EXPECT_EQ(count(3), sold("9"));
    EXPECT_EQ(payment().getChargeCount(), float(6 * sold("5") + 25 * sold("6") + 10 * sold("7") + 3 * sold("9")));
    for (int id : {5, 6, 7, 9}) EXPECT_EQ(payment().GetPaySuccessTimes(id), sold(std::to_string(id).c_str())) << id;
  }
};

TEST_F(KilledWhilePaying, LosesNothingAndGrantsNothingTwice) {
  int asked = PaymentManager::OnPayTriggerEvent.subscribe([this](bool, int) { moment(); });
  OnGameEvent granted{this, &KilledWhilePaying::onGranted};
  GameEventDispatcher::addListener(ItemCountChangeEvent::ITEM_COUNT_CHAGE_EVENT_TAG, granted);
  std::mt19937 chance(7);
  while (kills < 100) {
    moments = int(chance() % 100);
    ScriptedPayment::answers.after = 0.1 * double(chance() % 50);
    for (int frame = 0; !isDead(); ++frame) {
      constexpr int menuOpens = 15;
      if (frame > menuOpens && chance() % 5 == 0) buyAnything(chance());
      wait(0.1);
      moment();
    }
    restart();
  }
  moments = -1;
  wait(10);
  PaymentManager::OnPayTriggerEvent.unsubscribe(asked);
  GameEventDispatcher::removeListener(ItemCountChangeEvent::ITEM_COUNT_CHAGE_EVENT_TAG, granted);
  EXPECT_GT(sold("5") + sold("6") + sold("7") + sold("9"), 50);
  expectWhatWasSold();
}

TEST_F(KilledWhilePaying, SettlesOrdersOnce) {
  ScriptedPayment::answers.times = 0;  // payments succeed, but their answers are lost
  payment().StartBuyItem(PayCodes::None, 2, 1000, note());
  wait(16);
  payment().StartUpgrade(PayCodes::None, 3, 101, note());
  wait(16);
  payment().StartPayment(9, PayCodes::None, note(), "1_30_3");  // the server offer's rewards replace the shield
  wait(1);
  restart();
  EXPECT_EQ(payment().outstanding(), 3);
  wait(3);
  EXPECT_EQ(payment().outstanding(), 0);
  EXPECT_EQ(count(2), 1000);
  EXPECT_EQ(ItemManager::instance->GetItem(101)->Level(), 3);
  EXPECT_EQ(count(30), 3);
  EXPECT_EQ(count(3), 0);
  payment().SettleOrders(R"({"5": 1, "8": 1})");  // the same payments are reported again
  EXPECT_EQ(count(2), 1000);
  wait(70);
  payment().SettleOrders(R"({"6": 2, "7": 1})");  // this phone has no record of these payments
  EXPECT_EQ(count(2), 11000);
  EXPECT_EQ(count(20), 2);
  EXPECT_EQ(payment().getChargeCount(), 6 + 12 + 3 + 2 * 25 + 10);
  for (auto* nonsense : {"", "[5]", "5", R"({"5": -1})", R"({"5": "x", "y": 1, "": 1, "5.5": 1})", R"({"99": 1})"})
    payment().SettleOrders(nonsense);
  EXPECT_EQ(count(2), 11000);
  wait(70);
  // `grantOrder` returns true if it has granted the goods itself
  PaymentManager::grantOrder = [](int charge, int n) { return charge == 7 && n == 1; };
  payment().SettleOrders(R"({"7": 2})");
  PaymentManager::grantOrder = {};
  EXPECT_EQ(count(20), 2);
  EXPECT_TRUE(answers.empty());
}

TEST_F(KilledWhilePaying, GrantsNothingForRandomMessages) {
  std::mt19937 chance(3);
  auto noise = [&] {
    std::string text;
    for (size_t i = chance() % 8; i > 0; --i) text += "01248-9 {}:\",\xff"[chance() % 15];
    return text;
  };
  for (int i = 0; i < 200'000; ++i) {
    result(i % 4 ? "1" : noise().c_str());
    if (i % 10 == 0) payment().SettleOrders(noise());
  }
  EXPECT_EQ(ItemManager::instance->GetItemDataString(), "");
  EXPECT_EQ(payment().getChargeCount(), 0);
}

TEST_F(KilledWhilePaying, FailsWithoutService) {
  ScriptedPayment::answers.error = "gone";
  payment().StartBuyItem(PayCodes::None, 2, 1000, note());
  EXPECT_EQ(answers, (Answers{{false, 5, 1000}}));
  EXPECT_TRUE(payment().CheckCanPay());
  EXPECT_EQ(payment().outstanding(), 0);
}

}  // namespace game
