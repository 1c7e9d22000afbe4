// Tests what the player is told about payments, especially if the payment service answers late or never.
#include "tests/game/play/Game.h"

namespace game {

struct LatePayments : Game, testing::Test {
  explicit LatePayments(const char* platform = "android") : Game("none", platform) { open(); }
  void open() {
    (*this)("scene 0");
    (*this)("step 3");
    press("UIUserPrivacy", "Frame/Agree");
    (*this)("step 2");
  }
  void answer(const char* setting) { (*this)(std::string("set ScriptedPayment.answers.") + setting); }
  std::string tips() {
    std::string all;
    Json shown = (*this)("find UIAlertItem");
    for (size_t i = 0; i < shown.size(); ++i) all += text(shown[i].toText() + ":UIAlertItem.tipStr") + "|";
    return all;
  }
  void buyVip() {
    press("MainPanel", "Bar/Vip");
    (*this)("step 1");
    EXPECT_TRUE(press("VipShowPanel", "Buy"));
    (*this)("step 1");
  }
  void buyAndGoBack(const char* way, const char* panel, const char* button) {
    (*this)("step 2");
    press("DemoRolesPanel1", way);
    (*this)("step 1.5");
    EXPECT_TRUE(press(panel, button));
    for (auto* command : {"step 0.5", "key Escape down", "step 0.1", "key Escape up", "step 2"}) (*this)(command);
  }
  void startRun() {
    for (auto* command :
         {"scene Game", "set TutorialManager.skipTotorial true", "set ModelLevelManager.curLevelID 2", "step 6"})
      (*this)(command);
  }
  void fall() {
    startRun();
    for (auto* command : {"call Healthy.OnHurt [99, 1, \"Player\"]", "step 4"}) (*this)(command);
  }
  void offerShield() {
    EXPECT_TRUE(press("GameRunPanel", "Content/Shield"));
    (*this)("step 1");
    EXPECT_EQ(text("Master.GameState"), "Pause");
  }
  void continueRun() {
    EXPECT_TRUE(press("GamePausePanel", "Frame/Continue"));
    (*this)("step 5");
    EXPECT_EQ(text("Master.GameState"), "Running");
  }
};

TEST_F(LatePayments, AreReportedAsFailedOnlyIfTheyFailed) {
  answer("text 4");
  answer("times 0");
  buyVip();
  (*this)("step 16");
  buyVip();
  EXPECT_TRUE(press("NoticeUI", "Frame/Close")) << "must ask the player, who may have paid";
  (*this)("step 0.5");
  EXPECT_EQ(tips(), "");

  restart();
  open();
  answer("text 4");
  buyVip();
  EXPECT_EQ(tips(), "购买VIP失败！|") << "must be reported, although the first payment is still unresolved";
}

TEST_F(LatePayments, DontFreezeRunWhenTheirQuestionReplacesAnother) {
  answer("after 1");
  startRun();
  offerShield();
  (*this)("call NoticeUI.ShowMessage [\"?\"]");
  (*this)("step 1");
  EXPECT_TRUE(press("NoticeUI", "Frame/Close"));
  (*this)("step 1");
  continueRun();

  offerShield();
  EXPECT_TRUE(press("NoticeUI", "Frame/Confirm"));
  (*this)("step 0.5");
  EXPECT_EQ(text("Master.GameState"), "Pause") << "the run must wait for the payment";
  (*this)("step 2");
  EXPECT_EQ(text("Master.GameState"), "Running");
}

TEST_F(LatePayments, DontResumeRunBehindNextQuestion) {
  answer("after 5");  // the player pays after 5 seconds, and the answer arrives 5 seconds later
  startRun();
  offerShield();
  EXPECT_TRUE(press("NoticeUI", "Frame/Confirm"));
  (*this)("step 4");
  continueRun();
  offerShield();
  EXPECT_EQ((*this)("call ItemManager.GetItem [3]")["Count"].toInt(), 0);
  (*this)("step 2");
  EXPECT_EQ((*this)("call ItemManager.GetItem [3]")["Count"].toInt(), 2) << "the shields must be kept, not used";
  EXPECT_EQ(text("Master.GameState"), "Pause");
  EXPECT_TRUE(press("NoticeUI", "Frame/Close"));
  (*this)("step 1");
  EXPECT_EQ(text("Master.GameState"), "Running");
}

TEST_F(LatePayments, AreReportedAfterScreenWasClosed) {
  answer("after 1");
  buyVip();
  EXPECT_TRUE(press("VipShowPanel", "Close"));
  (*this)("step 2");
  EXPECT_EQ(tips(), "恭喜你成为VIP|");

  (*this)("call VipManager.getDailyReward []");  // otherwise the menu would collect the reward when it is shown again
  press("MainPanel", "Start");
  buyAndGoBack("Gear/Device", "DemoDevicePanel", "Centre/Buy");  // the player buys the coins for it with real money
  EXPECT_EQ(tips(), "恭喜获得烈火勇士变身器|");
  buyAndGoBack("Pages/Next", "DemoRolesPanel1", "Info/Buy");
  EXPECT_EQ(tips(), "恭喜获得寒冰射手|");
}

TEST_F(LatePayments, ForUpgradesAreReportedOnceWithOrWithoutScreen) {
  struct Case {
    const char *show, *screen, *buy, *whenOpen, *whenClosed;
  };
  const char *weapon = "RolesPanel.OnWeapon", *pet = "RolesPanel.OnPet";
  press("MainPanel", "Start");
  for (auto* item : {"31", "850", "1100"}) (*this)(std::string("call ItemManager.AddItem [") + item + ", 1]");
  answer("after 0.5");
  answer("times 2");
  for (auto& c : {Case{weapon, "DemoWeaponUI", "OnUpgradeClick", "升级成功|", "烈火勇士之刃升到3级|"},
                  {weapon, "DemoWeaponUI", "OneKeyUpgrade [\"\"]", "升级成功|", "烈火勇士之刃升级成功|"},
                  {pet, "PetChooseUI", "OnUpgradeClick", "升级成功|", "小火龙升到3级|"},
                  {"MainUI.ShowArmordUI", "ArmorUpgradePanel", "BuyUpgradeCount", "烈火勇士机甲升到2级|",
                   "烈火勇士机甲升到3级|"}})
    for (bool isClosed : {false, true}) {
      auto call = [&](const std::string& what) { (*this)(std::string("call ") + c.screen + "." + what); };
      (*this)("step 4 10");
      for (std::string currency : {"1", "2"}) {
        int owned = (*this)("call ItemManager.GetItem [" + currency + "]")["Count"].toInt();
        (*this)("call ItemManager.UseItem [" + currency + ", " + std::to_string(owned) + "]");
      }
      (*this)(std::string("call ") + c.show);
      call(c.buy);
      if (isClosed) call("OnClose");
      (*this)("step 2.5 20");
      EXPECT_EQ(tips(), isClosed ? c.whenClosed : c.whenOpen) << c.screen << " " << c.buy;
    }
}

TEST_F(LatePayments, ReportOnlyWhatWasReceived) {
  answer("after 1");
  (*this)("call PayTools.BuyItem [31, 3100, 1]");  // the player buys the coins for it with real money
  (*this)("step 0.5");
  (*this)("call ItemManager.AddItem [31, 1]");  // the player gets the same item as a gift
  (*this)("step 2");
  EXPECT_EQ(tips(), "恭喜获得10000金币|");

  (*this)("call ItemManager.AddItem [1100, 1]");
  (*this)("call PlayerUtils.Save [\"UIWeaponLevel1100\", \"3\"]");  // the armour's next level takes two upgrade steps
  (*this)("call ItemManager.UseItem [2, 10000]");
  (*this)("step 4");
  (*this)("call UIArmorManager.OnBuyUpgradeCount [1100, 0]");
  (*this)("step 2");
  EXPECT_EQ(tips(), "烈火勇士机甲升级进度 1/2|");

  (*this)("call ItemManager.UseItem [2, 9900]");
  press("MainPanel", "Start");
  for (auto* button : {"Pages/Next", "Info/Buy"}) {
    (*this)("step 3");
    EXPECT_TRUE(press("DemoRolesPanel1", button));
  }
  (*this)("step 0.5");
  (*this)("call ItemManager.AddItem [101, 1]");
  (*this)("step 3");
  EXPECT_EQ(tips(), "恭喜获得10000金币|")
      << "must not mention the hero, although the screen continues as if he had been bought";
}

struct PaymentsWithoutService : LatePayments {
  PaymentsWithoutService() : LatePayments("iphone") {}
};
TEST_F(PaymentsWithoutService, ReportFailureOnce) {
  buyVip();
  EXPECT_EQ(tips(), "购买VIP失败！|");
}

TEST_F(LatePayments, ExplainWhyNothingWasBought) {
  (*this)("call PayTools.BuyItem [31, 99, 1]");              // there is no price with the ID 99
  (*this)("call PaymentManager.StartBuyItem [100, 31, 1]");  // there is no charge for this item
  EXPECT_EQ(tips(), "暂时无法购买|暂时无法购买|");
  (*this)("step 4");

  auto buy = [this] { (*this)("call PaymentManager.StartBuyItem [100, 1, 20]"); };
  buy();
  (*this)("step 0.6");  // the payment has been answered, but the service is still busy
  buy();
  EXPECT_EQ(tips(), "") << "must not be reported, because the purchase continues in a moment";
  buy();
  EXPECT_EQ(tips(), "上一笔支付还在处理中，请稍候|");
  (*this)("step 2");
  EXPECT_EQ((*this)("call ItemManager.GetItem [1]")["Count"].toInt(), 50);
}

TEST_F(LatePayments, KeepLateRevivalForNextDeath) {
  (*this)("call PlayerUtils.Save [\"UIIsFirstResurrect\", \"1\"]");
  (*this)("call ItemManager.UpgradeItemTo [100, 2]");
  answer("after 2");
  fall();
  EXPECT_EQ(text("GameRessurectPanel.btnText.text"), "复活");
  EXPECT_TRUE(press("GameResurrectPanel", "Revive"));
  (*this)("step 1");
  EXPECT_TRUE(press("GameResurrectPanel", "Close"));
  (*this)("step 4");
  EXPECT_EQ(tips(), "恭喜您获得 复活|");

  fall();
  EXPECT_EQ(text("GameRessurectPanel.btnText.text"), "免费复活");
  EXPECT_TRUE(press("GameResurrectPanel", "Revive"));
  (*this)("step 0.5");
  EXPECT_EQ(text("Master.GameState"), "Running");
  EXPECT_EQ((*this)("call ItemManager.GetItem [800]")["Count"].toInt(), 0);
}

}  // namespace game
