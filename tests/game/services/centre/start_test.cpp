// Tests the start of the game centre and its calls to the device.
#include "engine/data/Json.h"
#include "game/services/centre/Pravi_CN.h"
#include "game/services/centre/SDKManager.h"
#include "game/services/channel/QBZSDK.h"
#include "game/services/payment/MonthGiftManager.h"
#include "game/ui/framework/UIManager.h"
#include "tests/game/common/FileServer.h"
#include "tests/game/services/centre/Centre.h"

namespace game {

struct CentreStart : Centre {
  static void answer(const std::string& method, const std::string& value) {
    JavaBridge::addRule({java, method, value, "", {}});
  }
};

TEST_F(CentreStart, RequestsParametersAfterEverythingElse) {
  ScriptedPeer::start();
  answer("getChannelId", "\"2000000\"");
  Program::platform = Platform::Android;
  auto early = std::make_shared<Shown>();
  begin();
  std::string all = calls();
  EXPECT_TRUE(all.starts_with(R"(initAPIT["android.app.Activity",207,""] )")) << all;
  EXPECT_TRUE(all.ends_with(R"(getPacksListT["onGotPackageListData"] )")) << all;
  EXPECT_EQ(GameDataManager::getCurrentChannel(), GameChannel::CU);
  EXPECT_EQ(GameDataManager::getValstr(G_DataType::Channel_ID, true), "2000000");
  EXPECT_EQ(GameDataManager::getVali(G_DataType::GAME_APP_ID), 207);
  EXPECT_EQ(GameDataManager::getVali(G_DataType::Need_Confirm_Currency), 1);
  EXPECT_TRUE(sdk->isOperators());
  JavaBridge::forgetCalls();
  ServerLibControl::getPravi().doInitPravi(207);
  EXPECT_EQ(calls(), "") << "the game centre must start only once";
}

TEST_F(CentreStart, GameContinuesIfStartFails) {
  ScriptedPeer::start();
  JavaBridge::addRule({java, "initAPIT", "", "no service", {}});
  Program::platform = Platform::Android;
  begin();
  EXPECT_TRUE(hasLogged("no service"));
  EXPECT_EQ(calls(), "initAPIT[\"android.app.Activity\",207,\"\"] ");
  EXPECT_TRUE(ServerData::GetBoolParam("ShowBtUI", true));
}

TEST_F(CentreStart, GameContinuesAfterLaterFailures) {
  ScriptedPeer::start();
  Program::platform = Platform::Android;
  begin();
  for (auto* method : {"getUid", "getCDKeyT", "getActivityPage"}) JavaBridge::addRule({java, method, "", "gone", {}});
  auto& centre = ServerLibControl::getPravi();
  EXPECT_EQ(centre.getUid(), "");
  EXPECT_FALSE(centre.showActivityPage());
  centre.getCDKeyData("RUN2026", nullptr);
  EXPECT_TRUE(hasLogged("gone"));
}

TEST_F(CentreStart, TellsPlayerIfPageIsUnavailable) {
  auto& ui = *make<UIManager>();
  ui.AlertTip = loadTemplate("UI/AlertTip");
  ui.AlertTipPanel = SceneObject::create("Tips");
  start(Platform::IPhone);
  auto& centre = ServerLibControl::getPravi();
  int told = 0;
  for (auto& open : std::vector<std::function<void()>>{[&] { centre.showMailDialogT(); },
                                                       [&] { centre.openOldRank("", "role", ""); },
                                                       [] { UserJumpAPI::jumpUserServerPage(); }}) {
    open();
    EXPECT_EQ(ui.AlertTipPanel->childCount(), ++told);
  }
}

TEST_F(CentreStart, WaitsForPaymentRecords) {
  ScriptedPeer::start();
  Program::platform = Platform::Android;
  make<SDKManager>("SDKManager");
  PaymentManager::isInited = false;
  auto root = SceneObject::create(PravikManager::objectName);
  root->add<LogSender>();
  root->add<PravikSDK>();
  root->add<PravikManager>();
  EXPECT_EQ(calls(), "");
  JavaBridge::addRule({java, "initAPIT", "", "no service", {}});
  root->add<PaymentManager>();
  EXPECT_TRUE(calls().starts_with("initAPIT")) << calls();
  EXPECT_TRUE(PaymentManager::isInited);
  int coins = count(2);
  QBZSDK::MissOrder(R"({"1":1})");
  EXPECT_EQ(count(2), coins + 10000) << "payments must work without the game centre";
}

TEST_F(CentreStart, KnowsStoresThatRequireConfirmation) {
  start(Platform::Android);
  send("onGotPackageListData", R"({"status":1,"param":{"ShowBtUI":0}})");
  EXPECT_FALSE(sdk->UseValidateUI());
  for (auto* id : {"0002275", "0001142", "0001062", "0000699", "0002427"}) {
    answer("getChannelId", "\"" + std::string(id) + "\"");
    EXPECT_TRUE(sdk->UseValidateUI()) << id;
  }
}

TEST_F(CentreStart, CountsOpenServicePages) {
  start(Platform::Desktop);
  PravikManager::dialogCount = 0;
  std::string told;
  int first = PravikManager::OnSDKDialogShowEvent2.subscribe(
      [&](bool shown, int count) { told += (shown ? "+" : "-") + std::to_string(count); });
  int second = PravikManager::OnSDKDialogShowEvent.subscribe([&](bool shown) { told += shown ? "! " : ". "; });
  for (auto* s : {"0", "1", "1"}) send("SDKDialogShow", s);
  EXPECT_EQ(told, "--1. +0! +1! ");
  PravikManager::OnSDKDialogShowEvent2.unsubscribe(first);
  PravikManager::OnSDKDialogShowEvent.unsubscribe(second);
}

TEST_F(CentreStart, CallsDeviceWithExactNamesAndArguments) {
  start(Platform::Android);
  auto& centre = ServerLibControl::getPravi();
  ItemManager::instance->AddItem(ItemID::Coin, 30 - count(2));
  ItemManager::instance->AddItem(ItemID::Diamond, 7 - count(1));
  MonthGiftManager::Subscribe();
  struct Case {
    std::function<void()> call;
    std::string expected;
  } cases[] = {
      {[&] { centre.ValidateVIPStatus(); }, R"(getMonthpaycodeT["OnGotValidateVIPStatusData"] )"},
      {[&] { centre.openKefu(); }, "showKefu[] "},
      {[&] { centre.getGameRank({}); }, R"(getAddRankT["0","onGotRankInfo"] )"},
      {[&] { centre.addRankData("{}"); }, R"(addRankDataT["{}",""] )"},
      {[&] { centre.getBeatRat(1200, {}); }, R"(getRateT["1200","onGotBeatRat"] )"},
      {[&] { centre.UpdateNickName("名", "138", {}); }, R"(updateUserT["名","138","IsNameOK"] )"},
      {[&] { centre.getCDKeyData("abc", {}); }, R"(getCDKeyT["abc","onGotCDKeyData"] )"},
      {[&] { centre.showInitAd(); }, "getAdPage[] "},
      {[&] { centre.showMailDialogT(); }, "getMailPage[] "},
      {[&] { centre.showActivityPage(); }, "getActivityPage[] "},
      {[&] { EXPECT_EQ(centre.getUnReadMailNum(), 2); }, "getNeverReadMailNum[] "},
      {[&] { centre.ShowLotteryPage(); }, "showLotteryPage[30,7] "},
      {[&] { centre.openOldRank("d", "l", "{}"); }, R"(setPlayerData["d"] showWebPage["l"] )"},
      {[&] { centre.SetParamJson(1, 2, 3, 4, "2_5_0,"); },
       R"(setPlayerScore[1] setPlayerDayCharge[2] setPlayerTotalPrice[3] setPlayerLevel[4] setPlayerDropCount["2_5_0,"] )"},
      {[&] { centre.IsCanDoCharge("2_100_99|gift|onAnswer"); }, R"(onAnswer["gift",true] )"},
      {[&] { centre.IsCanDoCharge("2_100_0|gift|onAnswer"); }, R"(onAnswer["gift",false] )"},
      {[&] { centre.IsCanDoCharge("|gift|java.lang.System.exit"); }, ""},
      {[&] { centre.IsCanDoCharge("2_100_0|gift"); }, ""},
      {[&] { UserJumpAPI::jumpUserprivacyPage(); }, "jumpUserprivacyPage[] "},
  };
  for (auto& one : cases) {
    JavaBridge::forgetCalls();
    one.call();
    EXPECT_EQ(calls(), one.expected);
  }
  JavaBridge::forgetCalls();
  centre.shareWeiXin(5, {});
  EXPECT_EQ(calls("com.pravk.wxsdk.api.WXApi"), R"(shareWeiXin["android.app.Activity",5,"ShareoWXCallback"] )");
  MonthGiftManager::SetAlreadyBuyMontyGiftPriceType(-1);
}

TEST_F(CentreStart, DesktopUsesTestServer) {
  FileServer server;
  Settings::setText("centre_server", server.address.substr(0, server.address.size() - 1));
  server.put("/bigombry/getPacksList/", R"({"status":1,"probability":[5,10]})");
  start(Platform::Desktop);
  auto until = [&](const std::function<bool()>& done) {
    for (int i = 0; i < 2000 && !done(); ++i) {
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
      world.frame(0.01f);
    }
  };
  until([&] { return sdk->isSDKInitialized; });
  EXPECT_EQ(sdk->getLotteryProbebility(), (std::vector<float>{5, 10}));
  EXPECT_NE(server.last().find("\r\n\r\napp_id=207&channel_id=&data="), std::string::npos) << server.last();

  std::string answer = "none yet";  // the server doesn't have this page, and its error text must not be passed on
  ServerLibControl::getPravi().getGameRank([&](const std::string& text) { answer = text; });
  until([&] { return answer != "none yet"; });
  EXPECT_EQ(answer, "");
}

}  // namespace game
