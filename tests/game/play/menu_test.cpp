// Tests the main menu and its panels.
#include "tests/game/play/Game.h"

namespace game {

TEST(PrivacyPolicy, MustBeAcceptedBeforeStart) {
  Game game;
  auto open = [&] {
    game("scene 0");
    game("step 3");
  };
  auto isAsked = [&] { return game.press("UIUserPrivacy", "Frame/Privacy"); };
  auto back = [&] {
    game("key Escape down");
    game("step 0.1");
    game("key Escape up");
    game("step 0.1");
  };
  open();
  back();
  EXPECT_FALSE(game.press("MainPanel", "Start"));
  EXPECT_TRUE(isAsked());
  EXPECT_TRUE(game.press("UIUserPrivacy", "Frame/Exit"));
  game("step 0.1");
  EXPECT_TRUE(game.is("Program.hasQuit"));
  game.restart();
  open();
  EXPECT_TRUE(isAsked()) << "must ask again until the policy has been accepted";
  EXPECT_TRUE(game.press("UIUserPrivacy", "Frame/Agree"));
  game("step 0.1");
  EXPECT_TRUE(game.is("MainUI._toggle.isOn")) << "the menu's own checkbox must already be ticked";

  EXPECT_TRUE(game.press("MainPanel", "Terms/Agree"));
  game("step 0.1");
  for (auto* button : {"Start", "Settings", "Left/Sign", "Left/Newbie", "Right/Mail", "Bar/Vip"}) {
    EXPECT_TRUE(game.press("MainPanel", button)) << button;
    game("step 0.1");
    EXPECT_TRUE(game.is("MainUI.isShowTip")) << button;
    EXPECT_EQ(game("get UIManager.showUIList").size(), 1u) << button;
    game("step 3");
    EXPECT_FALSE(game.is("MainUI.isShowTip")) << button;
  }
  EXPECT_TRUE(game.press("MainPanel", "Terms/Agree"));
  game("step 0.1");
  game.restart();
  open();
  EXPECT_FALSE(isAsked());
  EXPECT_TRUE(game.press("MainPanel", "Left/Sign"));
  game("step 0.5");
  EXPECT_TRUE(game.press("DailyLoginPanel", "Frame/Take"));
  back();
  EXPECT_TRUE(game.press("MainPanel", "Start"));
  game("step 0.1");
  EXPECT_FALSE(game.press("MainPanel", "Start")) << "the menu must be closed";
}

TEST(Store, ReportsMissingPaymentService) {
  Game game("none", "iphone");  // an iPhone has no payment service
  game("scene 0");
  game("step 3");
  game.press("UIUserPrivacy", "Frame/Agree");
  game("step 1");
  ASSERT_TRUE(game.press("MainPanel", "Purses/Diamonds/Add"));
  for (int presses = 1; presses < 3; ++presses) {  // the player can try again immediately
    game("step 1");
    ASSERT_TRUE(game.press("StorePanel_ios", "Frame/View/Wares/Page1/Diamonds1/Buy"));
    game("step 0.1");
    EXPECT_EQ(game("find UIAlertItem").size(), size_t(presses));
    EXPECT_EQ(game.text("UIAlertItem.tipStr"), "暂时无法购买");
  }
}

TEST(Services, StartOnlyAfterPrivacyPolicyIsAccepted) {
  Game game("none", "android");
  auto open = [&] {
    game("scene 0");
    game("step 4");
  };
  auto calls = [&] {
    std::string all;
    Json made = game("call JavaBridge.calls []");
    for (size_t i = 0; i < made.size(); ++i) all += made[i]["method"].toText() + " ";
    return all;
  };
  open();
  EXPECT_EQ(calls(), "");
  EXPECT_TRUE(game.press("UIUserPrivacy", "Frame/Exit"));
  game("step 1");
  EXPECT_EQ(calls(), "exitGame ");
  game.restart();
  open();
  EXPECT_TRUE(game.press("UIUserPrivacy", "Frame/Agree"));
  game("step 2");
  size_t at = 0;
  std::string all = calls();
  for (auto* step : {"onCreate ", "getPcardType ", "initAPIT ", "getAdConfig ", "getPacksListT ", "isMusicon ",
                     "haveMoreGame ", "getAdPage ", "LoadAd "}) {
    at = all.find(step, at);
    ASSERT_NE(at, all.npos) << step << "is missing or too early: " << all;
  }
  game.restart();
  open();
  EXPECT_NE(calls().find("getAdPage "), std::string::npos) << "must start without asking the player again";
}

TEST(ServerPage, OpensOnlyMenuPanels) {
  Game game("none", "android");
  game("scene 0");
  game("step 3");
  for (std::string panel : {"DailyLoginPanel", "GameResultPanel", "NoticeUI", "Parts/Button"}) {
    game("call PravikSDK.JumpIntoGameType [\"{\\\"pageName\\\":\\\"" + panel + "\\\"}\"]");
    EXPECT_EQ(game("call UIManager.GetPanel [\"" + panel + "\"]").isNull(), panel != "DailyLoginPanel") << panel;
  }
  for (std::string isStandard : {"1", "0"}) {  // the server uses one name for both versions of this pack
    game("call PravikSDK.onGotPackageListData [\"{\\\"status\\\":1,\\\"param\\\":{\\\"ShowBtUI\\\":" + isStandard +
         "}}\"]");
    game("call PravikSDK.JumpIntoGameType [\"{\\\"pageName\\\":\\\"jueselibao\\\"}\"]");
    std::string shown = isStandard == "1" ? "jueselibao" : "jueselibao_NotStandard";
    EXPECT_FALSE(game("call UIManager.GetPanel [\"" + shown + "\"]").isNull()) << shown;
  }
}

TEST(ServerPage, OpensFromMenuButNotDuringRun) {
  Game game("none", "android");
  auto jump = [&](const std::string& panel) {
    game(R"(call PravikSDK.JumpIntoGameType ["{\"pageName\":\")" + panel + R"(\"}"])");
    game("step 2 10");
  };
  auto shown = [&] { return game("get UIManager.showUIList").write(); };
  auto isShown = [&](const std::string& panel) { return shown().find(panel) != std::string::npos; };
  for (auto* command : {"scene 0", "step 3"}) game(command);
  EXPECT_TRUE(game.press("UIUserPrivacy", "Frame/Agree"));
  game("step 1 10");
  std::string title = shown();
  for (std::string panel : {"DemoRolesPanel1", "DemoWeaponPanel1", "DemoDevicePanel", "PetChoosePanel", "WingsPanel",
                            "GameLevelsPanel", "ChallengePanel"}) {
    jump(panel);
    EXPECT_TRUE(isShown(panel) && !isShown("MainPanel")) << panel << shown();
    for (int presses = 0; presses < 5 && !isShown("MainPanel"); ++presses)
      for (auto* command : {"key Escape down", "step 0.1 10", "key Escape up", "step 1 10"}) game(command);
    EXPECT_EQ(shown(), title) << panel;
  }
  for (auto* command : {"scene Game", "step 3 10"}) game(command);
  for (std::string panel : {"StorePanel", "GameLevelsPanel"}) {
    jump(panel);
    EXPECT_FALSE(isShown(panel));
  }
}

TEST(ServerPage, WaitsUntilMenuIsOpen) {
  Game game("none", "android");
  auto send = [&](const std::string& operation, const std::string& text) {
    game("call PravikSDK." + operation + " [" + Json(text).write() + "]");
  };
  auto closed = [&] {  // closes the top panel with the back key and returns its name
    std::string panel = game("call UIManager.GetTopPanel []").toText();
    for (auto* command : {"key Escape down", "step 0.1", "key Escape up", "step 1"}) game(command);
    return panel;
  };
  for (auto* command : {"scene 0", "call Consent.give []", "step 0.5"}) game(command);
  ASSERT_EQ(game("get UIManager.showUIList").size(), 0u);
  send("JumpIntoGameType", R"({"pageName":"InputCodePanel"})");
  Json packet = Json::object().set("status", 1);
  packet.set("param", Json::object().set("adPages", R"({"pageName":"HelpPanel"}_VIP)"));
  send("onGotPackageListData", packet.write());
  game("step 4");
  for (std::string panel : {"InputCodePanel", "HelpPanel", "MainPanel"})
    EXPECT_NE(closed().find(panel), std::string::npos) << panel;
}

TEST(ServerPage, MovesToTopIfAlreadyOpen) {
  Game game("none", "tvbox");
  for (auto* command : {"call Consent.give []", "scene 0", "step 3"}) game(command);
  for (std::string page : {"LotteryPanel", "InputCodePanel", "LotteryPanel"}) {
    game("call PravikSDK.JumpIntoGameType [" + Json(R"({"pageName":")" + page + R"("})").write() + "]");
    game("step 1");
  }
  EXPECT_NE(game.text("IptvManager.CurrentPanel").find("LotteryPanel"), std::string::npos)
      << "the remote control must act on the panel at the top";
  for (auto* command : {"key Escape down", "step 0.1", "key Escape up", "step 1"}) game(command);
  Json left = game("get UIManager.showUIList");
  ASSERT_EQ(left.size(), 2u);
  EXPECT_NE(left[1].toText().find("InputCodePanel"), std::string::npos) << "the back key must close the visible panel";
}

TEST(NewDay, ResetsDailyLimitsInRunningGame) {
  Game game("none", "android");
  for (auto* command : {"set DateUtil.standsAt 1800000000", "scene 0", "call Consent.give []", "step 3",
                        "call VipManager.levelUp []", "call PaymentManager.StartBuyItem [0, 2, 10000]", "step 3"})
    game(command);
  auto paid = [&] { return game("call PaymentManager.getChargePriceCountForToday []").toDouble(); };
  auto offers = [&] { return game(R"(call PlayerUtils.GetInt ["SHOW_IOS_FREEVIDEO_DAILY_TIME", 0])").toInt(); };
  auto gifts = [&] { return !game("call VipManager.isTodayCanGetDailyReward []").toBool(); };
  EXPECT_EQ(paid(), 6);
  EXPECT_FALSE(gifts());
  game(R"(call PlayerUtils.Save ["SHOW_IOS_FREEVIDEO_DAILY_TIME", "0"])");
  game("set DateUtil.standsAt 1800086400");
  game("step 0.1");
  EXPECT_EQ(paid(), 0);
  EXPECT_EQ(offers(), 3);
  EXPECT_TRUE(gifts()) << "the open menu must collect the gift immediately";
}

TEST(SoundButton, FollowsPaymentServiceSetting) {
  Game game("none", "android");
  game("scene 0");
  game("step 3");
  game(
      R"(call JavaBridge.addRule [{"java":"com.pravk.PaymentSdkV2.PaymentPravi","method":"isMusicon","value":"false"}])");
  EXPECT_TRUE(game.press("UIUserPrivacy", "Frame/Agree"));
  game("step 0.5");
  EXPECT_FALSE(game.is("MusicManager.isMusic"));
  EXPECT_EQ(game.text("MainUI.musicSprite.sprite"), "sy_shengying2");
}

TEST(IPhone, ReportsMissingVideoOnce) {
  Game game("none", "iphone");
  for (auto* command :
       {"scene 0", "step 3", "call Consent.give []", "call GameLevelsPanel.Show", "call IosBuyLotteryTicketUI.Show"})
    game(command);
  EXPECT_EQ(game("find UIAlertItem").size(), 0u) << "a missing advert must not be reported in the menu";
  for (auto* button : {"GameLevelsPanel.OnGetFreeVideoAward", "IosBuyLotteryTicketUI.OnClickIosVideoBtn"}) {
    game(std::string("call ") + button);
    EXPECT_EQ(game("find UIAlertItem").size(), 1u) << button;
    game("step 5");
  }
}

}  // namespace game
