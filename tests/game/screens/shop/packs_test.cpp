#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/platform/JavaBridge.h"
#include "game/progression/purchase/PriceItem.h"
#include "game/screens/shop/GameGiftsPanel.h"
#include "game/screens/shop/GiftPacks.h"
#include "game/screens/shop/PushOneKeyPanel.h"
#include "game/screens/shop/RobotGiftPanel.h"
#include "game/screens/shop/SuitGift.h"
#include "game/screens/shop/UnLockItemUI.h"
#include "game/services/payment/MonthGiftManager.h"
#include "game/ui/bridge/CommonDefine.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/framework/NoticeUI.h"
#include "tests/game/common/TapScreen.h"
#include "tests/game/screens/shop/Shop.h"

namespace game {

using Packs = Shopping;

TEST_F(Packs, GiveMissingItemsOnceEvenIfClosedDuringPayment) {
  struct Pack {
    const char* name;
    void (*show)();
    std::vector<int> gives;  // item IDs, each followed by its expected count or, for currencies, the increase
  };
  const Pack packs[] = {
      {"heroes", [] { jueselibao::Show(500); }, {101, 3, 102, 1, 106, 1}},
      {"pets", [] { chongwulibao::Show(500); }, {31, 1, 48, 1}},
      {"weapons", [] { wuqilibao::Show(500); }, {850, 1, 856, 1}},
      {"newcomers", [] { LittleGiftPanel::Show(500); }, {306, 1, 1, 20, 2, 3888}},
      {"privilege", [] { SuperPrivilegeGift::Show(500); }, {2, 500}},
      {"suit", [] { zhuanshulibao::Show(500); }, {104, 1, 31, 1, 854, 1, 304, 1}},
      {"weapon gift", [] { UIManager::instance->ShowPanel("WeaponGiftPanel", 500); }, {850, 1, 856, 1}},
  };
  for (bool isClosed : {false, true})
    for (auto& pack : packs) {
      SCOPED_TRACE(pack.name + std::string(isClosed ? ", closed" : ""));
      TearDown(), SetUp();
      give(101, 3);
      int coins = count(2), diamonds = count(1);
      pack.show();
      auto screen = UIManager::instance->GetTopPanel();
      screen->send(screen->get<WeaponGiftPanel>() ? "OnBuyClick" : "OnBuy");
      play(0.1);
      if (isClosed) screen->send("OnClose");
      play(0.1);
      pay();
      pay();  // an answer without a payment
      for (size_t i = 0; i < pack.gives.size(); i += 2) {
        int item = pack.gives[i], before = item == 1 ? diamonds : item == 2 ? coins : 0;
        EXPECT_EQ(count(item) - before, pack.gives[i + 1]) << item;
      }
      EXPECT_FALSE(screen && screen->isActive());
    }
}

TEST_F(Packs, ReportResultToCaller) {
  jueselibao::Show(500, note());
  jueselibao::instance->OnBuy();
  pay(false);
  EXPECT_EQ(told, "") << "the hero pack reports only success";
  jueselibao::instance->OnBuy();
  pay();
  EXPECT_EQ(std::exchange(told, ""), "yes ");
  play(0.5);

  chongwulibao::Show(500, note());
  chongwulibao::instance->OnBuy();
  pay(false);
  EXPECT_TRUE(isOpen("chongwulibao1"));
  chongwulibao::instance->OnBuy();
  pay();
  EXPECT_EQ(told, "no yes ");
  EXPECT_FALSE(isOpen("chongwulibao1"));
}

TEST_F(Packs, WaitForEarlierPaymentWhileOpen) {
  for (bool isClosed : {true, false}) {
    PaymentManager::instance->StartBuyItem(PayCodes::None, 2, 10000);
    play(3.5, 0.1);
    jueselibao::Show(500);
    jueselibao::instance->OnBuy();
    if (isClosed) jueselibao::instance->OnClose();
    EXPECT_EQ(PaymentManager::instance->outstanding(), 1);
    pay();
    play(1, 0.1);
    EXPECT_EQ(PaymentManager::instance->outstanding(), isClosed ? 0 : 1);
  }
}

TEST_F(Packs, ArentSoldTwice) {
  jueselibao::Show(500);
  auto button = jueselibao::instance->BuyPrice->object().getInParents<Button>();
  play(0.05);
  EXPECT_FALSE(button->isGrey);
  giveAll(101, 106);  // the heroes arrive from an earlier payment
  play(0.05);
  EXPECT_TRUE(button->isGrey);
  jueselibao::instance->OnBuy();
  EXPECT_EQ(PaymentManager::instance->outstanding(), 0);

  for (int part : {104, 31, 854, 304}) give(part);
  zhuanshulibao::Show(600);
  play(0.05);
  EXPECT_FALSE(isOpen("zhuanshulibao"));
}

TEST_F(Packs, WeaponGiftUsesServersWordingFromSecondTime) {
  auto open = [] {
    UIManager::instance->ShowPanel("WeaponGiftPanel", 0);
    return UIManager::instance->GetPanel("WeaponGiftPanel")->get<WeaponGiftPanel>();
  };
  serverSays("packagePayConfig", "2");
  auto gift = open();
  EXPECT_EQ(gift->btnText->text, "立即购买");
  gift->OnClose();
  open();
  EXPECT_EQ(gift->btnText->text, "立即领取");
  EXPECT_FALSE(gift->priceItem->object().isActive());
}

TEST_F(Packs, ShowWhenSubscriptionIsIncluded) {
  constexpr int heroes = 8, month = 23;  // charge IDs
  serverSays("IsShowCMMonthlyGift", "1");
  serverSays("monthGiftPriceRange", "45");
  JavaBridge::addRule({PAY_CN::javaClass, "getPcardType", R"("CU")"});
  PaymentManager::instance->paymentSdk->initPaymentSDK({});
  int offered = 0;
  MonthGiftManager::Initialize({}, [&](auto& offer) { offered = offer.chargeId; });
  jueselibao::Show(500);
  EXPECT_FALSE(MonthGiftPackPanel::isMonthlyGiftOfferedFor(heroes));

  MonthGiftManager::SetMonthGiftChargeId(MonthGiftTypeEnum::联通, month);
  jueselibao::Show(500);
  EXPECT_TRUE(MonthGiftPackPanel::isMonthlyGiftOfferedFor(heroes));
  EXPECT_FALSE(jueselibao::instance->m_NormalShowList.front()->isActive());
  jueselibao::instance->OnBuy();
  EXPECT_EQ(offered, heroes);
  MonthGiftManager::Subscribe();
  EXPECT_FALSE(MonthGiftPackPanel::isMonthlyGiftOfferedFor(heroes));
  EXPECT_EQ(jueselibao::instance->BuyPrice->numString, "45元");
  MonthGiftManager::SetAlreadyBuyMontyGiftPriceType(-1);
  jueselibao::Show(500);
  EXPECT_TRUE(MonthGiftPackPanel::isMonthlyGiftOfferedFor(heroes));
  jueselibao::Hide();
  EXPECT_FALSE(MonthGiftPackPanel::isMonthlyGiftOfferedFor(heroes));

  MonthGiftManager::Initialize({}, {});
  MonthGiftManager::chargeIdMaps.clear();
  JavaBridge::clearRules();
}

// ---- In a run ------------------------------------------------------------------------------------
TEST_F(Packs, OfferInRunExpiresButWaitsForPayment) {
  GameGiftsPanel::Show(note(), 0);
  play(2.1);
  auto offer = GameGiftsPanel::instance;
  EXPECT_EQ(offer->TimeLbl->text, "00:02");
  offer->OnBuy();
  offer->OnBuy();  // a rejected press must not call the callback
  play(9);
  EXPECT_EQ(told, "");
  pay(false);
  NoticeUI::Show("?", nullptr, nullptr, false, 500);
  play(9);
  EXPECT_EQ(told, "") << "the time must not count while a dialog covers the offer";
  NoticeUI::instance->Close();
  play(4, 1 / 15.);
  EXPECT_EQ(told, "no ");
  EXPECT_FALSE(isOpen("GameGiftsPanel"));

  GameGiftsPanel::Show(note(), 0);
  offer->OnBuy();
  offer->OnClose();
  pay();
  EXPECT_EQ(told, "no no ") << "must not be called again, because it has already received a result";
  EXPECT_EQ(owned(100, 106), 7);
}

TEST_F(Packs, QuickTapsConfirmNothing) {
  auto tapQuickly = [](int times, const CallBack_Void& press) {
    for (int i = 0; i < times; ++i) play(0.2), tapScreen(), press();
  };
  GameGiftsPanel::Show(note(), 0);
  auto& offer = *GameGiftsPanel::instance;
  tapQuickly(4, [&] { offer.OnBuy(); });
  EXPECT_EQ(PaymentManager::instance->outstanding(), 0);
  NoticeUI::Show("?", note(), nullptr, false, 500);
  tapQuickly(4, [] { NoticeUI::instance->OnConfirm(); });
  EXPECT_EQ(told, "");
  play(0.6);
  tapScreen();
  NoticeUI::instance->OnConfirm();
  EXPECT_EQ(std::exchange(told, ""), "yes ");
  play(0.6);
  tapScreen();
  offer.OnBuy();
  EXPECT_EQ(PaymentManager::instance->outstanding(), 1) << "a deliberate tap must buy the pack";
  pay(false);
}

TEST_F(Packs, TapsAreIgnoredUntilPlayerHasNoticedScreen) {
  auto buyAfter = [&](double seconds) {
    play(seconds);
    tapScreen();
    LittleGiftPanel::instance->OnBuy();
    return PaymentManager::instance->outstanding();
  };
  LittleGiftPanel::Show(500);
  EXPECT_EQ(buyAfter(0.3), 0);
  SuperPrivilegeGift::Show(1000);
  play(1);
  tapScreen();
  SuperPrivilegeGift::instance->OnClose();
  EXPECT_EQ(buyAfter(0.3), 0) << "the taps were meant for the screen in front";
  EXPECT_EQ(buyAfter(0.6), 1);
  pay(false);

  auto buyIfConfirmed = [](bool isConfirmed) {
    if (isConfirmed) LittleGiftPanel::instance->OnBuy();
  };
  NoticeUI::Show("?", buyIfConfirmed, nullptr, false, 1000);
  play(1);
  tapScreen();
  NoticeUI::instance->OnConfirm();
  EXPECT_EQ(PaymentManager::instance->outstanding(), 1) << "the player has confirmed the purchase";
  pay(false);
}

TEST_F(Packs, MechIsFreeOnceForFewSecondsOnIPhone) {
  DataController::IsIos = true;
  RobotGiftPanel::Show(note(), 1000);
  auto gift = RobotGiftPanel::instance;
  play(1.5);
  EXPECT_EQ(gift->countDownText->text, "00:03");
  EXPECT_FALSE(gift->ComfirmBtn->isActive());
  gift->isPause = true;  // a video is playing
  play(9);
  EXPECT_TRUE(gift->iosCountDownGift->isActive());
  gift->isPause = false;
  NoticeUI::Show("?", nullptr, nullptr, false, 1500);
  play(9);
  EXPECT_TRUE(gift->iosCountDownGift->isActive()) << "the time must not count while a dialog covers the offer";
  NoticeUI::instance->Close();
  while (!gift->ComfirmBtn->isActive()) play(0.1);
  int mechs = count(int(ItemID::RideShard));
  give(1, 100);
  tapScreen();
  gift->OnBuy();
  EXPECT_EQ(count(int(ItemID::RideShard)), mechs) << "the tap was meant for the free offer";
  gift->OnClose();
  EXPECT_EQ(told, "no ");

  CommonDefine::FirstTimeGetRobot = 1;
  RobotGiftPanel::Show(nullptr, 1000);
  EXPECT_TRUE(RobotGiftPanel::instance->ComfirmBtn->isActive());
  DataController::IsIos = false;
}

TEST_F(Packs, MechCostsDiamonds) {
  give(1, 100);
  RobotGiftPanel::Show(note(), 1000);
  RobotGiftPanel::instance->OnBuy();
  play(0.1);
  EXPECT_EQ(told, "yes ");
  EXPECT_EQ(count(21), 1);
  EXPECT_FALSE(isOpen("RobotGiftPanel"));
}

// ---- Dialogs -------------------------------------------------------------------------------------
TEST_F(Packs, UnlockDialogCallsBackOnce) {
  UnLockItemUI::Show(852, note(), PayPos::武器界面);
  auto dialog = UnLockItemUI::instance;
  EXPECT_EQ(dialog->priceId, EquipManagerV2::instance->GetEquipConfig(852)->payConfigId);
  dialog->OnClose();
  dialog->OnClose();
  EXPECT_EQ(std::exchange(told, ""), "no ");
  play(0.1);
  EXPECT_FALSE(dialog);

  UnLockItemUI::Show(852, note(), PayPos::武器界面);
  for (int press = 0; press < 2; ++press) UnLockItemUI::instance->OnConfirm();
  EXPECT_EQ(told, "") << "the payment for the coins is still in progress";
  pay();
  EXPECT_EQ(told, "yes ");
  EXPECT_EQ(count(852), 1);
}

TEST_F(Packs, OneKeyUpgradesNewHeroAndGivesHisWeapon) {
  give(1, 10000);
  give(101);
  PushOneKeyPanel::Show(101, 500);
  PushOneKeyPanel::instance->OnBuyClick();
  EXPECT_EQ(ItemManager::instance->GetItem(101)->Level(), 5);
  EXPECT_EQ(count(851), 1);
  int left = count(1);
  PushOneKeyPanel::instance->OnBuyClick();
  EXPECT_EQ(count(1), left);
}

}  // namespace game
