// Tests the parameters sent by the server.
#include "game/common/settings/PlayerUtils.h"
#include "game/services/payment/PayConfig.h"
#include "tests/game/services/centre/Centre.h"

namespace game {

struct Packet : Centre {
  int applied = 0, subscription = 0;
  void SetUp() override {
    Centre::SetUp();
    start(Platform::Android);
    subscription = PravikSDK::OnGotPackageListData.subscribe([this] { ++applied; });
  }
  void TearDown() override {
    PravikSDK::OnGotPackageListData.unsubscribe(subscription);
    PayConfigManager::Pay_Config_File_Name = "pay_config";
    PayConfigManager::Initialize();
    Centre::TearDown();
  }
  static void sendPacket(const std::string& members) { send("onGotPackageListData", "{" + members + "}"); }
  static int slot(G_DataType type) { return GameDataManager::getVali(type); }
};

TEST_F(Packet, WithoutValidStatusChangesNothing) {
  for (auto* text : {"", "[1]", "no", R"({"param":{"a":1}})", R"({"status":0,"param":{"a":1}})", R"({"status":"x"})"})
    send("onGotPackageListData", text);
  EXPECT_EQ(applied, 0);
  EXPECT_FALSE(sdk->isSDKInitialized);
  EXPECT_TRUE(ServerData::Dynamicparams.empty());
}

TEST_F(Packet, SetsParameters) {
  GameDataManager::setVal(G_DataType::Card_Min_Distance, 99);
  PlayerUtils::Save("device_log", "old");
  sendPacket(R"("status":1)");
  EXPECT_EQ(applied, 1);
  EXPECT_EQ(slot(G_DataType::Card_Min_Distance), 0);
  EXPECT_EQ(slot(G_DataType::Need_Confirm_Currency), 1);
  EXPECT_EQ(PlayerUtils::GetString("device_log", "none"), "");

  ServerData::autoPayPropLevelIds.clear();
  std::string packet =
      R"("status":"1","charge":[7,100],"cardMinDis":"300","petDistance":-5,"showResurrectCloseBtn":1,
         "dropList":{"rate1":[[1,2],[3]],"level":[4,5],"items":["2_50","","3"]},
         "param":{"paymentConfirm":0,"showConfigDialog":"0","closeGiftConfirm":"5","pushType":3,"adPages":"VIP_PetGift",
                  "autoShowPayInLevels":"3_x_8","configVerV2":"x","appLog":"4","text":"","yes":"yes","half":"0.5"})";
  sendPacket(packet);
  sendPacket(packet);
  EXPECT_EQ(applied, 3);
  EXPECT_EQ(sdk->ShowBuyTipUI(), 7);
  EXPECT_EQ(slot(G_DataType::Card_Min_Distance), 300);
  EXPECT_TRUE(ServerData::isShowResurrectCloseBtn);
  EXPECT_EQ(ServerData::TresureBoxDropTable1, (ServerData::Rows{{1, 2}, {3}}));
  EXPECT_EQ(ServerData::TresureBoxItemTable[0]->Count(), 50);
  EXPECT_FALSE(ServerData::TresureBoxItemTable[1]);
  EXPECT_EQ(ServerData::TresureBoxItemTable[2]->Count(), 0);
  EXPECT_EQ(slot(G_DataType::Need_Confirm_Payment), -1);
  EXPECT_EQ(slot(G_DataType::Need_Confirm_Currency), -1);
  EXPECT_EQ(slot(G_DataType::CLOSE_GIFT_CONFIRM), 1);
  EXPECT_EQ(slot(G_DataType::PUSH_TYPE), 3);
  EXPECT_EQ(PlayerUtils::GetInt("appLog", 0), 4);
  EXPECT_EQ(ServerData::initAddPages, (std::vector<std::string>{"VIP", "PetGift"}));
  EXPECT_EQ(ServerData::autoPayPropLevelIds, (std::vector<int>{3, 8, 3, 8})) << "each packet must add its own levels";

  EXPECT_EQ(ServerData::GetStringParam("text", "none"), "");
  EXPECT_EQ(ServerData::GetStringParam("other", "none"), "none");
  EXPECT_TRUE(ServerData::GetBoolParam("pushType", false));
  EXPECT_TRUE(ServerData::GetBoolParam("yes", true));
  EXPECT_EQ(ServerData::GetIntParam("half", 9), 9);
  EXPECT_EQ(ServerData::GetFloatParam("half", 9), 0.5f);
}

TEST_F(Packet, StopsAtMalformedList) {
  sendPacket(R"("status":1,"probability":["x"],"param":{"SmallBtUI":1})");
  EXPECT_EQ(applied, 0);
  EXPECT_EQ(ServerData::GetIntParam("SmallBtUI", 0), 0);
}

TEST_F(Packet, AcceptsOnlyPlainTableNames) {
  const std::string prices =
      "<ArrayOfPayConfigItem><PayConfigItem><id>300</id><priceInCoin>77</priceInCoin>"
      "</PayConfigItem></ArrayOfPayConfigItem>";
  ASSERT_TRUE(Files::write(Files::dataFolder + "/XML/cheap.xml", prices));
  ASSERT_TRUE(Files::write(Files::dataFolder + "/outside.xml", prices));
  int usual = PayConfigManager::getPayConfig(300)->priceInCoin;
  ASSERT_NE(usual, 77);
  for (auto* name : {"../outside", "missing", "/cheap", ".."}) {
    sendPacket(R"("status":1,"param":{"SmallBtUI":1,"payShowCfg":")" + std::string(name) + R"(","itemChargeCfg":")" +
               name + R"("})");
    EXPECT_EQ(PayConfigManager::getPayConfig(300)->priceInCoin, usual) << name;
    EXPECT_EQ(PaymentManager::instance->chargesForItemFileName, "item_charge") << name;
  }
  sendPacket(R"("status":1,"param":{"SmallBtUI":2,"payShowCfg":"cheap"})");
  EXPECT_EQ(PayConfigManager::getPayConfig(300)->priceInCoin, 77);
  EXPECT_EQ(ServerData::GetIntParam("SmallBtUI", 0), 2);

  ASSERT_TRUE(Files::write(Files::dataFolder + "/XML/cheap-v2.xml",
                           prices.substr(0, prices.find("77")) + "78" + prices.substr(prices.find("77") + 2)));
  sendPacket(R"("status":1,"param":{"payShowCfg":"cheap-v2"})");
  // The game calls `Initialize` again after the player has accepted the privacy notice.
  for (int start = 0; start < 2; ++start) {
    EXPECT_EQ(PayConfigManager::getPayConfig(300)->priceInCoin, 78)
        << "the server may choose a table whose own name contains \"-v\"";
    PayConfigManager::Initialize();
  }
}

}  // namespace game
