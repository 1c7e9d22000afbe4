#include "engine/interface/Label.h"
#include "engine/platform/Device.h"
#include "game/services/payment/MonthGiftManager.h"
#include "tests/game/services/payment/Shop.h"

namespace game {

struct MonthGift : Shop {
  using Type = MonthGiftTypeEnum;
  using Status = MonthGiftStatusType;
  std::string rewards;
  std::optional<MonthGiftCallbackParam> offer;

  void SetUp() override {
    Shop::SetUp();
    carrier(R"("CU")", "false", "false");
    MonthGiftManager::Initialize(
        [this](bool isSuccess, bool isBought) { rewards += isSuccess ? isBought ? "first " : "daily " : "none "; },
        [this](auto& shown) { offer = shown; });
    MonthGiftManager::SetMonthGiftChargeId(Type::联通, 20);
    ServerData::Dynamicparams["IsShowCMMonthlyGift"] = "1";
  }
  void TearDown() override {
    MonthGiftManager::Initialize({}, {});
    MonthGiftManager::chargeIdMaps.clear();
    GameDataManager::setCurrentChannel(GameChannel::NORMAL);
    Shop::TearDown();
  }
  void carrier(const char* card, const char* isTelecom, const char* isMobile) {
    auto java = PAY_CN::javaClass;
    JavaBridge::addRule({java, "getPcardType", card});
    JavaBridge::addRule({java, "isCT", isTelecom});
    JavaBridge::addRule({java, "isCMuser", isMobile});
    start();
    Program::platform = Platform::Android;
    ServerLibControl::reset();
    payment().paymentSdk->initPaymentSDK({});
  }
  static Status status() { return MonthGiftManager::MonthGiftStatus(); }
};

TEST_F(MonthGift, DependsOnCarrierAndChannel) {
  EXPECT_EQ(MonthGiftManager::MonthGiftType(), Type::联通);
  GameDataManager::setCurrentChannel(GameChannel::CM);
  EXPECT_EQ(MonthGiftManager::MonthGiftType(), Type::无);
  GameDataManager::setCurrentChannel(GameChannel::CU);
  EXPECT_EQ(MonthGiftManager::MonthGiftType(), Type::联通);
  carrier(R"("")", "true", "false");
  EXPECT_EQ(MonthGiftManager::MonthGiftType(), Type::无);
  GameDataManager::setCurrentChannel(GameChannel::CX);
  EXPECT_EQ(MonthGiftManager::MonthGiftType(), Type::电信);
}

TEST_F(MonthGift, GivesDailyReward) {
  auto label = make<Label>();
  auto button = SceneObject::create("Button");
  MonthGiftManager::AddMonthGiftUIText(label);
  MonthGiftManager::AddMonthGiftUIButton(button);
  EXPECT_EQ(label->text, "立即订购");
  EXPECT_TRUE(button->isActive());

  auto press = [] { MonthGiftManager::OnBuyMonthGiftButtonClick(); };
  Device::isOnline = false;
  press();
  Device::isOnline = true;
  press();
  result("2");
  EXPECT_EQ(status(), Status::未订购);
  press();
  result("1");
  EXPECT_EQ(status(), Status::已领取);
  EXPECT_EQ(label->text, "已领取");
  press();
  DateUtil::standsAt += 24 * 3600;
  EXPECT_EQ(status(), Status::可领取);
  press();
  EXPECT_EQ(MonthGiftManager::GetMonthGiftGetTimes(), 2);
  EXPECT_EQ(rewards, "none none first none daily ");

  MonthGiftManager::SetAlreadyBuyMontyGiftPriceType(-1);  // the server reports that the subscription has ended
  EXPECT_EQ(status(), Status::未订购);
  ServerData::Dynamicparams.clear();
  MonthGiftManager::AddMonthGiftUIButton(button);
  EXPECT_FALSE(button->isActive());
}

TEST_F(MonthGift, CanBeBoughtAgainAfterTelecomMonth) {
  carrier(R"("")", "true", "false");
  MonthGiftManager::SetMonthGiftChargeId(Type::电信, {7, 9, 20});
  EXPECT_EQ(MonthGiftManager::GetMonthGiftChargeId(Type::电信, 5), 20);
  for (int taken : {-1, 31}) {
    MonthGiftManager::SetMonthGiftHasGetTimes(Type::电信, taken);
    EXPECT_EQ(status(), Status::未订购);
    MonthGiftManager::OnBuyMonthGiftButtonClick();
    result("1");
    EXPECT_EQ(status(), Status::已领取);
    EXPECT_EQ(MonthGiftManager::GetMonthGiftGetTimes(), 1);
  }
}

TEST_F(MonthGift, IsOfferedInsteadOfCharge) {
  EXPECT_FALSE(payment().IsNeedShowMonthGiftUI(6));
  ServerData::Dynamicparams["monthGiftPriceRange"] = "6，10";
  for (auto [yuan, isOffered] : {std::pair{5.f, false}, {6, true}, {10, true}, {12, false}})
    EXPECT_EQ(payment().IsNeedShowMonthGiftUI(yuan), isOffered) << yuan;

  auto buy = [&] {
    offer.reset();
    answers.clear();
    payment().StartBuyItem(PayCodes::Store, 2, 1000, note());
    ASSERT_TRUE(offer);
    EXPECT_EQ(offer->chargeId, 5);
    EXPECT_EQ(payment().outstanding(), 0);
  };
  buy();
  offer->OnPlayerCallback(false);  // the player declines the subscription, so the original payment is requested
  offer->doNotShowMonthUICallback();
  EXPECT_EQ(payment().outstanding(), 1);
  result("1");
  EXPECT_EQ(count(2), 1000);

  MonthGiftManager::Register_CancelMontyCharge_ConfirmOriCharge_Callback([](auto& asked) {
    EXPECT_EQ(asked.monthCInfo.money, 10);
    asked.OnPlayerCallback(false);
  });
  buy();
  offer->OnPlayerCallback(false);
  EXPECT_EQ(answers, (Answers{{false, 5, 1000}}));
  MonthGiftManager::Register_CancelMontyCharge_ConfirmOriCharge_Callback({});

  buy();
  offer->OnPlayerCallback(true);
  offer->OnPlayerCallback(true);
  result("1");  // the answer for the monthly gift
  EXPECT_EQ(answers, (Answers{{true, 5, 1000}}));
  EXPECT_EQ(count(2), 2000);
  EXPECT_EQ(payment().getChargeCount(), 6 + 6 + 10);
  EXPECT_EQ(payment().outstanding(), 0);
  EXPECT_FALSE(payment().IsNeedShowMonthGiftUI(6))
      << "must not be offered again, because the player has already subscribed";
}

TEST_F(MonthGift, IsntPaidTwiceIfAcceptedDuringPayment) {
  ServerData::Dynamicparams["monthGiftPriceRange"] = "6";
  for (int i = 0; i < 2; ++i) {
    payment().StartBuyItem(PayCodes::None, 2, 1000, {});
    offer->OnPlayerCallback(true);
    wait(4);
  }
  result("1");
  wait(1);
  EXPECT_EQ(JavaBridge::calls().back().arguments, "[5]") << "the second time, the player pays only for the coins";
}

TEST_F(MonthGift, GrantsReplacedGoodsIfAnswerIsLost) {
  ServerData::Dynamicparams["monthGiftPriceRange"] = "6";
  payment().StartBuyItem(PayCodes::None, 2, 1000, note());
  ASSERT_TRUE(offer);
  offer->OnPlayerCallback(true);
  carrier(R"("CU")", "false", "false");  // restarts the program
  payment().SettleOrders(R"({"20": 1})");
  EXPECT_EQ(MonthGiftManager::AlreadyBuyMontyGiftPriceType(), 0);
  EXPECT_EQ(count(2), 1000);
  EXPECT_EQ(payment().getChargeCount(), 6 + 10);
}

TEST_F(MonthGift, IsGrantedByOrderIfAnswerIsLost) {
  MonthGiftManager::OnBuyMonthGiftButtonClick();
  payment().SettleOrders(R"({"20": 1})");
  EXPECT_EQ(status(), Status::已领取);
  MonthGiftManager::SetAlreadyBuyMontyGiftPriceType(-1);
  start();
  Program::platform = Platform::Android;
  ServerLibControl::reset();
  payment().paymentSdk->initPaymentSDK({});
  payment().SettleOrders(R"({"20": 2})");
  EXPECT_EQ(MonthGiftManager::AlreadyBuyMontyGiftPriceType(), 0);
}

}  // namespace game
