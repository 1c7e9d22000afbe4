#include "game/services/channel/QBZSDK.h"

#include "engine/core/Program.h"
#include "engine/platform/JavaBridge.h"
#include "game/common/settings/PlayerUtils.h"
#include "game/common/utility/DateUtil.h"
#include "game/services/channel/QBZControl.h"
#include "game/services/channel/ResultReceivers.h"
#include "game/services/channel/SDKCallbackInf.h"
#include "game/services/channel/SDKLinkUI.h"
#include "tests/game/common/Fixture.h"

namespace game {

struct CallRecorder final : SDKCallback {  // records all calls
  std::string all;
  void OnMailCountChanged(int count) override { all += "mail " + std::to_string(count); }
  void UseUIMode(int modeId) override { all += "mode " + std::to_string(modeId); }
  void OnGotServerData(const std::string&, const std::vector<GRewardItem>& items) override {
    all += "data";
    for (auto& i : items)
      all += " " + std::to_string(i.itemId) + "x" + std::to_string(i.count) + ":" + std::to_string(int(i.type));
  }
  void JumpPage(const std::string& data) override { all += "page " + data; }
  void ShowTips(const std::string& tip) override { all += "tip " + tip; }
};

struct Channel : Game {
  std::shared_ptr<CallRecorder> told = std::make_shared<CallRecorder>();
  void SetUp() override {
    Game::SetUp();
    reset();
  }
  void TearDown() override {
    reset();
    Game::TearDown();
  }
  static void reset() {
    Program::platform = Platform::Desktop;
    QBZControl::reset();
    QBZSDK::mInf = nullptr;
    QBZSDK::test = QBZSDK::isAlreadyRefuseStoragePermission = false;
    QBZSDK::missOrdersBeforeEventReg.clear();
    QBZSDK::serverDynamicData.clear();
    QBZSDK::SetOnQBZMissOrder(nullptr, {});
    JavaBridge::clearRules();
    JavaBridge::forgetCalls();
    DateUtil::standsAt = 0;
  }
};

TEST_F(Channel, StartsOnceWithDeviceService) {
  Program::platform = Platform::Android;
  const char* sdk = "com.pravk.gamecenter.sdk.offline.api.SdkAPI";
  JavaBridge::addRule({"rav.izaza.da.dudu.zadedez.EVURO", "getChannelId", "\"7\"", "", {}});
  JavaBridge::addRule({sdk, "initAPIT", "", "", {}});
  DateUtil::standsAt = DateUtil::ConvertToInt32(DateUtil::At(2024, 3, 5));
  QBZSDK::Init(told);
  DateUtil::standsAt += 24 * 3600;
  QBZSDK::Init();

  EXPECT_EQ(QBZSDK::mInf, told);
  EXPECT_EQ(PlayerUtils::GetString("first_open_day_", ""), "2024_3_5");
  std::string calls;
  for (auto& c : JavaBridge::calls())
    if (c.java == sdk || c.method == "getChannelId") calls += c.method + c.arguments;
  EXPECT_EQ(calls, R"(getChannelId[]initAPIT["android.app.Activity",)" + std::to_string(QBZControl::appId) +
                       R"(,""]doInit[1,""])");
  EXPECT_TRUE(world.find("JavaCallback11")->get<SDKCallbackInf>());
}

TEST_F(Channel, ForwardsEachLostOrderOnce) {
  make<SDKLinkUI>("any name");
  std::string granted;
  auto shop = make<SDKCallbackInf>("shop");
  auto listen = [&] { QBZSDK::SetOnQBZMissOrder(shop, [&](auto& order) { granted += order; }); };
  auto arrives = [](const char* order) {
    JavaBridge::deliver("SDKLinkUI", "QBZMissionOrders", order);
    world.frame(0.02);
  };
  arrives("a");
  arrives("");
  arrives("b");
  EXPECT_EQ(granted, "");
  listen();
  EXPECT_EQ(granted, "ab");
  listen();
  arrives("c");
  EXPECT_EQ(granted, "abc");

  destroyNow(Ref(&shop->object()));  // the shop closes, so reported payments wait until another shop opens
  arrives("d");
  EXPECT_EQ(granted, "abc");
  shop = make<SDKCallbackInf>("shop");
  listen();
  EXPECT_EQ(granted, "abcd");
}

TEST_F(Channel, ParsesMessagesFromService) {
  auto receiver = make<SDKCallbackInf>();
  receiver->callback = QBZSDK::mInf = told;
  struct {
    const char *message, *text, *told;
  } cases[] = {
      {"onMailCountChanged", "3", "mail 3"},
      {"onMailCountChanged", "many", ""},
      {"UseUIMode", "2", "mode 2"},
      {"jumpPage", "shop", "page shop"},
      {"giveUserReward", R"({"status":1,"data":["1_2_50","2_100_1","3_-1_0","3_0_2","3_1_9","3_5_1","1_x_4","7"]})",
       "data 2x50:0 100x1:1 -1x0:4 0x2:3 1x9:2 5x1:6 -1x4:0 -1x-1:6"},
      {"giveUserReward", R"({"status":"0","data":["1_2_50"]})", ""},
      {"giveUserReward", R"({"status":1,"data":"1_2_50"})", "data"},
      {"giveUserReward", "[1]", ""},
      {"giveUserReward", "", ""},
      {"reduceUserItems", "2_5", "data 2x5:5"},
      {"onGotCDKey", R"({"status":0})", "tip Invalid Code"},
      {"onGotCDKey", "?", "tip Invalid Code"},
      {"onGotCDKey", R"({"status":1,"data":["1_1_20"]})", "data 1x20:0"},
  };
  for (auto& c : cases) {
    told->all.clear();
    receiver->object().send(c.message, std::string(c.text));
    EXPECT_EQ(told->all, c.told) << c.message << " " << c.text;
  }
  receiver->onGotPackListData(R"({"param":{"a":5,"b":[1,2],"":"x"}})");
  receiver->onGotPackListData(R"({"param":{"a":"6"}})");
  EXPECT_EQ(QBZSDK::serverDynamicData, (std::map<std::string, std::string>{{"a", "6"}, {"b", "[1,2]"}}));
}

TEST_F(Channel, ResultsReachTheirCallback) {
  std::string heard;
  auto answer = OnStringResult::createCallback("Share", [&](auto& data) { heard = data; });
  JavaBridge::deliver(std::string(answer->objectName()), OnStringResult::METHOD, "done");
  world.frame(0.02);
  EXPECT_EQ(heard, "done");
  EXPECT_FALSE(answer);
}

TEST_F(Channel, KnowsDeviceCountry) {
  EXPECT_EQ(QBZSDK::getCountryCode(), "CN");
  Program::platform = Platform::Android;
  QBZControl::reset();
  EXPECT_EQ(QBZSDK::getCountryCode(), "");
  Files::contentFolder = content;
  ASSERT_TRUE(JavaBridge::loadRules("Device/Channel"));
  JavaBridge::addRule({"java.util.Locale", "getCountry", "\"DE\"", "", {}});
  EXPECT_EQ(QBZSDK::getCountryCode(), "DE");
}

}  // namespace game
