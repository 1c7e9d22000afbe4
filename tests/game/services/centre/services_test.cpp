// Tests the game centre's rewards, gift codes, offers, pages and pictures.
#include <filesystem>
#include <random>

#include "engine/data/Json.h"
#include "engine/interface/Image.h"
#include "engine/picture/Texture.h"
#include "game/common/config/PathConfig.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/services/centre/ChargeConditions.h"
#include "tests/game/services/centre/Centre.h"

namespace game {

struct Page : Component {  // a panel that server pages may open; the only function that they may call is ShowOffer
  COMPONENT(Page, Component, ShowOffer, Close, Delete)
  std::string got;
  void ShowOffer(PageParams params) { got += params["gift"] + ";"; }
  void Close() { got += "closed;"; }
  void Delete(std::string what) { got += what; }
};
REGISTER(Page)

struct CentreServices : Centre {
  void SetUp() override {
    Centre::SetUp();
    start(Platform::Android);
  }
  static std::string reward(const std::string& entry) { return R"({"status":1,"data":[")" + entry + "\"]}"; }
};

TEST_F(CentreServices, GiveRewards) {
  auto levels = count(1150);
  ItemManager::instance->UpgradeItemTo(32, 0);
  struct Case {
    std::string entry;
    int id, number, level;  // item ID and the expected increases in its count and level
    std::string tip;
  } cases[] = {
      {"1_2_50", 2, 50, 0, "恭喜你获得金币 x 50\n"},
      {"1_32_1", 32, 1, 1, "恭喜你获得冰晶兔 x 1\n"},  // a new pet also gets its first level
      {"2_102_2", 102, 0, 2, "恭喜你升级 雷霆战将 x 2级\n"},
      {"3_0_4", 1150, 4, 0, "恭喜你解锁了4关卡\n"},
      {"3_1_" + std::to_string(levels + 6), 1150, 2, 0, "恭喜你解锁了2关卡\n"},
      {"3_1_1", 1150, 0, 0, ""},
      {"3_-1_0", 1150, 1000, 0, "恭喜你解锁所有关卡\n"},
      {"1_2_-5", 2, 0, 0, ""},
      {"1_2_0", 2, 0, 0, ""},
      {"2_102_-1", 102, 0, 0, ""},
      {"3_0_-3", 1150, 0, 0, ""},
      {"3_5_1", 1150, 0, 0, ""},
      {"1_2", 2, 0, 0, ""},
      {"3_x_1", 1150, 0, 0, ""},   // "x" must not be read as -1, which stands for all levels
      {"1_99999_5", 2, 0, 0, ""},  // there is no such item
  };
  for (auto& c : cases) {
    int had = count(c.id), was = level(c.id);
    shown->tip = "";
    send("giveUserReward", reward(c.entry));
    EXPECT_EQ(count(c.id) - had, c.number) << c.entry;
    EXPECT_EQ(level(c.id) - was, c.level) << c.entry;
    EXPECT_EQ(shown->tip, c.tip) << c.entry;
  }
  int coins = count(2);
  for (auto* text : {"", R"({"status":"0","data":["1_2_5"]})"}) {
    shown->tip = "";
    send("giveUserReward", text);
    EXPECT_EQ(shown->tip, "无效的操作");
  }
  shown->tip = "";
  for (auto* text : {R"({"status":1,"data":"1_2_5"})", R"({"data":["1_2_5"]})", "[]", "{"}) send("AddItem", text);
  EXPECT_EQ(count(2), coins);
  EXPECT_EQ(shown->tip, "");
}

TEST_F(CentreServices, TakeOnlyOwnedItems) {
  ItemManager::instance->AddItem(2, 10 - count(2));
  for (auto* text : {"2_-5", "2_50", "2", "x_1", "-2_5"}) send("reduceUserItems", text);
  EXPECT_EQ(count(2), 10);
  EXPECT_EQ(shown->tip, "");
  send("reduceUserItems", "2_4");
  EXPECT_EQ(count(2), 6);
  EXPECT_EQ(shown->tip, "消耗 金币 x 4");
}

TEST_F(CentreServices, RedeemEachCodeOnce) {
  int coins = count(2), answers = 0;
  auto redeem = [&](const std::string& code) {
    sdk->getCDKeyData(code, [&](const std::string&) { ++answers; });
    pass(1);
  };
  redeem("RUN2026");
  EXPECT_EQ(count(2), coins + 500);
  redeem("RUN2026");
  EXPECT_EQ(shown->tip, "无效的操作");
  send("onGotCDKeyData", reward("1_2_500"));
  EXPECT_EQ(count(2), coins + 500) << "a repeated answer must give nothing";
  EXPECT_EQ(answers, 3);
  EXPECT_FALSE(hasLogged("RUN2026", 200));
  EXPECT_TRUE(hasLogged("******6", 200));

  Device::isOnline = false;
  redeem("GIFT500");
  EXPECT_EQ(shown->tip, "网络异常，请检查你的网络！");
  EXPECT_EQ(answers, 3);
}

TEST_F(CentreServices, RedeemCodeOnceAfterUnansweredOne) {
  JavaBridge::addPeer(java, [](auto&, auto&) { return Json(); });
  int coins = count(2);
  for (auto* code : {"LOST", "GOOD"}) sdk->getCDKeyData(code, nullptr);
  for (int i = 0; i < 2; ++i) send("onGotCDKeyData", reward("1_2_500"));
  EXPECT_EQ(count(2), coins + 500);
  send("onGotCDKeyData", reward("1_2_3"));  // the late answer to the first code
  EXPECT_EQ(count(2), coins + 503);

  for (auto* code : {"SLOW", "AS SLOW"}) sdk->getCDKeyData(code, nullptr);
  for (int i = 0; i < 3; ++i) {
    pass(2);
    send("onGotCDKeyData", reward("1_2_500"));
  }
  EXPECT_EQ(count(2), coins + 1503) << "two codes may have the same reward";
}

TEST_F(CentreServices, RedeemUnansweredCodesOnNextStart) {
  std::string asked;
  auto serve = [&] {
    JavaBridge::addPeer(java, [&](auto& method, auto& arguments) {
      if (method == "getCDKeyT") asked += arguments.at(0).toText() + " ";
      return Json();
    });
  };
  serve();
  int coins = count(2);
  for (auto* code : {"ANSWERED", "LOST", "USED UP"}) sdk->getCDKeyData(code, nullptr);
  pass(2);
  sdk->getCDKeyData("ANSWERED", nullptr);
  send("onGotCDKeyData", reward("1_2_500"));
  pass(15);
  EXPECT_NE(shown->tip.find("重新启动"), std::string::npos);
  auto restart = [&] {
    clearWorld();
    make<FileUtil>();
    make<ItemManager>();
    serve();
    begin();
    asked.clear();
    shown->tip.clear();
  };
  restart();
  pass(2.5);
  send("onGotCDKeyData", reward("1_2_500"));
  pass(2);
  send("onGotCDKeyData", "");
  EXPECT_EQ(asked, "LOST USED UP ");
  EXPECT_EQ(count(2), coins + 1000);
  EXPECT_EQ(shown->tip.find("无效"), std::string::npos)
      << "the player must not see errors for codes from an earlier run";
  restart();
  pass(5);
  EXPECT_EQ(asked, "");
}

struct CentreOffers : Centre {};

TEST_F(CentreOffers, GivePurchasedItemsAndReportResult) {
  start(Platform::Desktop);
  std::string told;
  auto note = [&](bool isPaid) { told += isPaid ? "+" : "-"; };
  int magnets = count(20);
  sdk->CallDiscount(R"({"chargeId":"1","data":"1_20_3,1_20_-1","reqCode":5})", note);
  pass(4);
  EXPECT_EQ(told, "+");
  EXPECT_EQ(count(20), magnets + 3);
  for (auto* broken : {"", "{}", R"({"chargeId":"x","data":"1_20_3"})"}) sdk->CallDiscount(broken, note);
  EXPECT_EQ(told, "+---");
  send("discount", R"({"chargeId":1,"data":"1_20_2"})");
  pass(4);
  send("FeedBackPayResult", "1");
  EXPECT_EQ(count(20), magnets + 5);
  EXPECT_EQ(told, "+---") << "there is no callback left to call";
}

TEST_F(CentreOffers, ReturnToLotteryOnlyInSameScene) {
  start(Platform::Android);
  for (bool hasGoneOn : {false, true}) {
    Scenes::currentName = "Menu";
    JavaBridge::forgetCalls();
    send("discountForLottery", R"({"chargeId":1,"data":"1_20_2"})");
    if (hasGoneOn) Scenes::currentName = "Game";
    EXPECT_EQ(calls(), "");
    pass(4);
    EXPECT_EQ(calls().find("showLotteryPage") == std::string::npos, hasGoneOn) << calls();
  }
}

TEST_F(CentreServices, CheckChargeConditions) {
  ItemManager::instance->AddItem(100, 1 - count(100));
  ItemManager::instance->UpgradeItemTo(100, 3);
  struct Case {
    const char* conditions;
    bool isAllowed;
  } cases[] = {{"", true},
               {"0_0_0", true},
               {"2_100_5", true},
               {"2_100_3", false},
               {"1_100_0", false},
               {"1_106_0", true},
               {"1_100", false},
               {"x_1_1", true},
               {"3_7_0", false},
               {"3_8_0,0_0_0", true},
               {"1_100_0,3_7_0,0_0_0", false}};
  for (auto& c : cases)
    EXPECT_EQ(isChargeAllowed(c.conditions, [](int id) { return id == 7; }), c.isAllowed) << c.conditions;
}

TEST_F(CentreServices, OpenPanelsForServerPages) {
  auto panel = SceneObject::create("Shop");
  auto page = panel->add<Page>();
  shown->open["Shop"] = panel;
  for (auto* name : {"../Shop", "UI/Shop", "IPTV/../Shop", "", "IPTV/"})
    send("JumpIntoGameType", R"({"pageName":")" + std::string(name) + "\"}");
  send("JumpIntoGameType", R"({"pageName":"Shop","vector":"x"})");
  EXPECT_TRUE(shown->panels.empty());

  for (auto* method : {"ShowOffer", "Close", "Delete", "nothing"})
    send("JumpIntoGameType",
         R"({"pageName":"Shop","depth":"5","method":")" + std::string(method) + R"(","param":{"gift":3}})");
  send("JumpIntoGameType", R"({"pageName":"IPTV/Shop"})");
  EXPECT_EQ(shown->panels, (std::vector<std::string>{"Shop@5", "Shop@5", "Shop@5", "Shop@5", "IPTV/Shop@0"}));
  EXPECT_EQ(page->got, "3;") << "only functions that take page parameters may be called";
}

TEST_F(CentreServices, ShowOnlyDownloadedPictures) {
  auto widget = SceneObject::create("Logo")->add<Image>();
  std::string told;
  sdk->RegisterActLogo(widget, true, [&](bool isLoaded) { told += isLoaded ? "+" : "-"; });
  std::string images = PathConfig::getDirPath(ConfigType::IMAGE), secret = Files::dataFolder + "/secret.png";
  std::string pixels(64, '\x7f');
  ASSERT_TRUE(Files::write(secret, pixels));
  ASSERT_FALSE(Files::exists(images));
  send("activityIconPath", secret);
  pass(0.2);
  for (auto& path : {images + "good.png", images + "bad.png"}) ASSERT_TRUE(Files::write(path, pixels));
  Files::write(images + "bad.png", "no picture");
  std::filesystem::create_symlink(secret, images + "link.png");

  for (auto& path : {secret, images + "../secret.png", images + "link.png", images + "none.png", images}) {
    send("activityIconPath", path);
    pass(0.2);
  }
  EXPECT_EQ(told, "");
  EXPECT_TRUE(Files::exists(secret));
  send("activityIconPath", images + "good.png");
  pass(0.2);
  EXPECT_EQ(told, "+");
  ASSERT_TRUE(widget->texture);
  EXPECT_EQ(widget->extent(), Vec2(4, 4));
  send("activityIconPath", images + "bad.png");
  pass(0.2);
  EXPECT_EQ(told, "+-");
  EXPECT_FALSE(Files::exists(images + "bad.png"));
}

TEST_F(CentreServices, ForwardAnswers) {
  std::string told;
  auto note = [&](bool good) { told += good ? "+" : "-"; };
  sdk->UpdateNickName("名", "", note);
  for (auto* text : {R"({"status":0})", R"({"status":1})", R"({"status":2})", "", "x"}) send("IsNameOK", text);
  EXPECT_EQ(told, "-+--");
  EXPECT_EQ(shown->tip, "用户名带有敏感词，请重新输入！");

  int id = PravikSDK::OnChannelLoginListener.subscribe(note);
  told = "";
  for (auto* s : {"1", "0", "x"}) send("LeShiLoginStatus", s);
  send("LoginQHSuccess", "");
  PravikSDK::OnChannelLoginListener.unsubscribe(id);
  EXPECT_EQ(told, "+--+");

  Device::isOnline = false;
  sdk->getGameRank({});
  EXPECT_EQ(shown->note, "2");
  EXPECT_FALSE(sdk->showActivityPage(true));
  EXPECT_EQ(shown->tip, "数据异常，请检查你的网络");
}

// Sends random messages. They must neither break anything nor change the player's items.
TEST_F(CentreServices, SurviveRandomMessages) {
  int rounds = std::getenv("MESSAGES") ? std::atoi(std::getenv("MESSAGES")) : 3000;
  const std::vector<std::string> messages{"onGotPackageListData",
                                          "onGotCDKeyData",
                                          "giveUserReward",
                                          "AddItem",
                                          "addUserItem",
                                          "reduceUserItems",
                                          "discount",
                                          "discountForLottery",
                                          "FeedBackPayResult",
                                          "IsCanDoCharge",
                                          "onGotRankInfo",
                                          "onGotBeatRat",
                                          "IsNameOK",
                                          "JumpIntoGameType",
                                          "activityIconPath",
                                          "OnGotValidateVIPStatusData",
                                          "LeShiLoginStatus",
                                          "LoginQHSuccess",
                                          "ShareoWXCallback",
                                          "GetNeverReadMailNum",
                                          "SDKDialogShow"};
  // These texts are damaged in random places. None of them contains a valid reward.
  const std::vector<std::string> texts{
      "",
      "1",
      "-1",
      "0",
      "4",
      "2_-7",
      "-2_7",
      "1_100_0|item|method",
      "3_2_1|x",
      "{}",
      "[]",
      "null",
      "99999999999999",
      R"({"status":1,"data":["1_2_-9","2_100_0","x_y_z","1__","3_0_-1","3_2_5","7_2_9"]})",
      R"({"status":1,"data":{"a":[1,2,{"b":null}]}})",
      R"({"status":0,"data":["1_1_99"]})",
      R"({"status":1,"dropList":{"rate1":[[1],["x"]],"items":["_","2_-4"]},"param":{"adPages":"_","configVerV2":-1}})",
      R"({"chargeId":"x4","data":"1_2_-8,,1_2","reqCode":"x"})",
      R"({"pageName":"../x","method":"Close","param":[1]})",
      R"({"pageName":"Shop","depth":1e99,"param":{"":1,"a":{}}})",
      "/etc/hostname",
      "../../x",
      "\xff\xfe\x00\x01"};
  engine::Log::setMinPrintedLevel(LogLevel::Error);  // hides the many expected warnings
  std::mt19937 random(7);
  auto draw = [&](size_t n) { return size_t(random() % n); };
  auto owned = ItemManager::instance->GetItemDataString();
  for (int i = 0; i < rounds; ++i) {
    std::string text = texts[draw(texts.size())];
    for (size_t n = draw(3); n && !text.empty(); --n) {
      // Never add a digit or remove a minus sign, because that might create a reward.
      char c = "{}[]\",:_|.\0x"[draw(12)];
      if (size_t at = draw(text.size()); text[at] != '-') text[at] = c;
    }
    JavaBridge::deliver("PravikSDK", messages[draw(messages.size())], text);
    if (i % 50 == 0) world.frame(0.02f);
  }
  pass(1);
  engine::Log::setMinPrintedLevel(LogLevel::Warning);
  EXPECT_EQ(ItemManager::instance->GetItemDataString(), owned);
  send("giveUserReward", reward("1_2_5"));
  EXPECT_EQ(shown->tip, "恭喜你获得金币 x 5\n") << "valid rewards must still work";
}

}  // namespace game
