// Tests the monthly subscriptions that mobile carriers offer. The player must always be asked before buying one.
#include "engine/data/Files.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "game/common/config/FileUtil.h"
#include "game/run/movement/Master.h"
#include "game/screens/offers/MonthGiftMgr.h"
#include "game/screens/offers/MonthGiftScreens.h"
#include "game/screens/offers/PayDialogs.h"
#include "game/services/centre/PravikSDK.h"
#include "game/services/centre/ServerData.h"
#include "game/services/centre/ServerLibControl.h"
#include "game/services/payment/MonthGiftManager.h"
#include "game/ui/framework/NoticeUI.h"
#include "tests/game/screens/offers/Offers.h"

namespace game {

struct MonthGifts : Offers {
  Ref<MonthGiftMgr> gifts;
  std::string answers;

  void SetUp() override {
    Offers::SetUp();
    JavaBridge::addRule({PAY_CN::javaClass, "getPcardType", R"("CU")"});
    JavaBridge::addRule({PAY_CN::javaClass, "isCT", "false"});
    JavaBridge::addRule({PAY_CN::javaClass, "isCMuser", "false"});
    Program::platform = Platform::Android;
    ServerLibControl::reset();
    PaymentManager::instance->paymentSdk->initPaymentSDK({});
    ServerData::Dynamicparams = {{"IsShowCMMonthlyGift", "1"}, {"monthGiftPriceRange", "1,50"}};
    make<GiftManager>()->Initialize();
    gifts = make<MonthGiftMgr>();
    gifts->m_CUDesc = {"?", "10", "{1}月卡"};
    gifts->Initialize();
  }
  void TearDown() override {
    MonthGiftManager::Initialize({}, {});
    MonthGiftManager::chargeIdMaps.clear();
    ServerData::Dynamicparams.clear();
    JavaBridge::clearRules();
    Program::platform = Platform::Desktop;
    ServerLibControl::reset();
    Offers::TearDown();
  }
  MonthGiftCallbackParam charge(int requestCode, bool isGift) {
    MonthGiftCallbackParam asked;
    asked.reqCode = requestCode;
    asked.chargeId = 7;
    asked.isGiftCharge = isGift;
    asked.title = "{0}{7}";
    asked.OnPlayerCallback = [this](bool isTaken) { answers += isTaken ? "subscribes " : "goes on "; };
    asked.doNotShowMonthUICallback = [this] { answers += "unasked "; };
    return asked;
  }
};

TEST_F(MonthGifts, AreNeverBoughtWithoutConfirmation) {
  auto ask = [](const MonthGiftCallbackParam& asked) { MonthGiftManager::CallGameMonthUI(asked); };
  ask(charge(PayCodes::PAY_SHOP, true));
  EXPECT_EQ(std::exchange(answers, ""), "goes on ") << "purchases in the store must not be interrupted";

  for (bool isGift : {false, true}) {
    ask(charge(PayCodes::None, isGift));
    ASSERT_TRUE(isOpen("DialogUI_MonthGift"));
    EXPECT_EQ(answers, "");
    auto& dialog = *DialogUI_MonthGift::instance;
    EXPECT_EQ(dialog.textDescribe->text,
              "购买{1}月卡即可获赠{0}{7}，\n每月10元，每天可领取钻石和金币。\n点击确认，立即订购");
    isGift ? close("DialogUI_MonthGift") : dialog.OnClickBuyBtn();
    EXPECT_EQ(std::exchange(answers, ""), isGift ? "goes on " : "subscribes ");
    EXPECT_FALSE(isOpen("DialogUI_MonthGift"));
    dialog.OnClickBuyBtn();
    EXPECT_EQ(answers, "") << "the callback must be called only once";
  }

  ServerData::Dynamicparams["monthGiftPriceRange"] = "1";
  ask(charge(PayCodes::None, true));
  EXPECT_EQ(answers, "unasked ") << "the purchase must continue";
}

TEST_F(MonthGifts, CanBeDeclinedInFavourOfOriginalPurchase) {
  auto buy = [this](int requestCode) {
    PaymentManager::instance->StartBuyItem(requestCode, int(ItemID::Coin), 10000,
                                           [this](bool isBought, int, int) { answers += isBought ? "yes " : "no "; });
  };
  buy(PayCodes::None);
  Master::GameState = GameState::Running;  // the payment for the subscription fails after the player has started a run
  close("DialogUI_MonthGift");
  Master::GameState = GameState::None;
  EXPECT_FALSE(isOpen("NoticeUI"));
  EXPECT_EQ(std::exchange(answers, ""), "no ");

  for (bool isWanted : {false, true}) {  // whether the player still wants the coins without the subscription
    buy(PayCodes::None);
    ASSERT_TRUE(isOpen("DialogUI_MonthGift"));
    close("DialogUI_MonthGift");
    ASSERT_TRUE(NoticeUI::instance);
    isWanted ? NoticeUI::instance->OnConfirm() : NoticeUI::instance->OnClose();
    play(1);
    EXPECT_EQ(std::exchange(answers, ""), isWanted ? "" : "no ");
    EXPECT_EQ(PaymentManager::instance->outstanding(), int(isWanted));
  }
}
TEST_F(MonthGifts, ArentOfferedInStore) {
  PaymentManager::instance->StartBuyItem(PayCodes::Store, int(ItemID::Coin), 10000, {});
  EXPECT_EQ(PaymentManager::instance->outstanding(), 1);
}

TEST_F(MonthGifts, ShowPriceAndRewards) {
  GiftCUPayMonthlyInfoUI::Show();
  auto text = UIManager::instance->GetPanel("GiftCUPayMonthlyInfoUI")->getInChildren<MonthGiftWords>()->get<Label>();
  auto says = [&](const char* part) { return text->text.find(part) != std::string::npos; };
  EXPECT_TRUE(says("每月10元") && says("得到60钻石和3000金币") && says("领取10钻石和300金币")) << text->text;
  std::string rows = *Resources::text("data/GiftConfig");
  for (size_t at; (at = rows.find("1_60,")) != rows.npos;) rows.replace(at, 5, "1_70,");
  ASSERT_TRUE(Files::write(Files::dataFolder + "/XML/GiftConfig.xml", rows));
  FileUtil::ReloadConfig("GiftConfig");
  EXPECT_TRUE(says("得到70钻石和3000金币")) << text->text;
  int diamonds = count(ItemID::Diamond);
  MonthGiftManager::Subscribe();
  EXPECT_EQ(count(ItemID::Diamond), diamonds + 70);
}

TEST_F(MonthGifts, StartWhenSimCardCanBeRead) {
  int diamonds = count(ItemID::Diamond);
  give(1023);  // the player gets this item if `SettleOrders` grants the gift before its charge ID is known
  for (int start = 0; start < 2; ++start) gifts->Initialize();
  EXPECT_TRUE(MonthGiftManager::GetIsMonthGiftHasBuy());
  EXPECT_EQ(count(ItemID::Diamond), diamonds + 60);
  EXPECT_EQ(count(1023), 0);
}

TEST_F(MonthGifts, GiveRewardsImmediatelyAndDaily) {
  int diamonds = count(ItemID::Diamond);
  GiftCUPayMonthlyUI::Show();
  auto& screen = *GiftCUPayMonthlyUI::instance;
  EXPECT_EQ(screen.textBuyBtn->text, "立即订购");
  screen.OnButtonReceive();
  screen.OnClose();  // during the payment
  play(0.1);
  pay();
  EXPECT_EQ(count(ItemID::Diamond), diamonds + 60);
  EXPECT_EQ(count(ItemID::Coin), 3000);

  DateUtil::standsAt += 86400;
  GiftCUPayMonthlyUI::Show();
  EXPECT_EQ(GiftCUPayMonthlyUI::instance->textBuyBtn->text, "可领取");
  for (int press = 0; press < 2; ++press) GiftCUPayMonthlyUI::instance->OnButtonReceive();
  play(0.1);
  EXPECT_TRUE(GiftCUPayMonthlyUI::instance->objBuyBtn->get<Button>()->isGrey);
  EXPECT_EQ(count(ItemID::Coin), 3300);
  DateUtil::standsAt += 86400;
  play(0.1);
  EXPECT_EQ(GiftCUPayMonthlyUI::instance->textBuyBtn->text, "可领取") << "must be updated on the open screen";
  EXPECT_FALSE(MonthGiftPanel::IsCanShow());

  make<PravikSDK>()->OnGotValidateVIPStatusData(R"({"status": 2})");  // the subscription has ended
  EXPECT_EQ(GiftCUPayMonthlyUI::instance->textBuyBtn->text, "立即订购") << "the button must offer a new subscription";
}

}  // namespace game
