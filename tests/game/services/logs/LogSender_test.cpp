#include "game/services/logs/LogSender.h"

#include "engine/core/Program.h"
#include "engine/platform/Device.h"
#include "engine/platform/JavaBridge.h"
#include "game/common/gamedata/DynamicData.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/Log.h"
#include "game/services/centre/PravikManager.h"
#include "game/services/centre/PravikSDK.h"
#include "game/services/centre/SDKManager.h"
#include "game/services/centre/ServerLibControl.h"
#include "game/services/channel/QBZSDK.h"
#include "game/services/payment/PaymentManager.h"
#include "tests/game/common/Fixture.h"

namespace game {

struct Logs : Game {
  static constexpr const char* java = "com.pravk.gamecenter.sdk.offline.api.LogAPI";
  Ref<PaymentManager> payments;
  Ref<LogSender> sender;

  void SetUp() override {
    Game::SetUp();
    Files::contentFolder = content;  // reads the game's real tables
    make<ItemManager>();
    QBZSDK::test = true;  // disables the channel SDK, which would start with the game centre
    runOn(Platform::Android);
    make<SDKManager>("SDKManager");
    auto root = SceneObject::create(PravikManager::objectName);
    root->add<PaymentSDK>();
    payments = root->add<PaymentManager>();
    sender = root->add<LogSender>();
    root->add<PravikSDK>();
  }
  static void runOn(Platform platform) {
    Program::platform = platform;
    ServerLibControl::reset();
    for (auto* c : {java, "com.pravk.gamecenter.sdk.offline.api.SdkAPI"}) JavaBridge::addRule({c, "any", "", "", {}});
  }
  void start() { sender->object().add<PravikManager>(); }  // starts the game centre, which starts the analytics
  static std::string sent() {  // returns the calls to the service since this function was last called
    std::string all;
    for (auto& c : JavaBridge::calls())
      if (c.java == java) all += c.method + c.arguments + " ";
    JavaBridge::forgetCalls();
    return all;
  }
};

TEST_F(Logs, ClicksAreSentAfterStartEvenOffline) {
  sender->SendPageLog(false, "a", "b", "c");
  EXPECT_EQ(sent(), "");
  start();
  Device::isOnline = false;
  LogSender::Press("武器界面", "升级按钮", "武器ID850");
  EXPECT_EQ(sent(),
            R"(initLogT[8] setPageType[2] setPageFrom["武器界面"] setPageTo["升级按钮"] setPageRemark["武器ID850"] )"
            R"(sendLogT[8,"OnSendLogResult"] )");
  sender->sendPlayLog(true);
  sender->SendCollectInfo(ItemManager::instance->CloneItem(1, 5), 2);
  EXPECT_EQ(sent(), "");

  JavaBridge::addRule({java, "setPageType", "", "it is full", {}});
  EXPECT_NO_THROW(sender->OnPageChangeEvent("a", "b", "")) << "a failing service must not affect the screens";
}

TEST_F(Logs, SpendingIncludesLastPurchaseIntent) {
  auto items = ItemManager::instance;
  items->AddItem(ItemID::Diamond, 100);
  start();
  LogSender::SaveIntentPayInfo(PayReason::Upgrade_Role, 850, 5, 4, PayPos(36));
  items->UseItem(ItemID::Diamond, 30);
  EXPECT_EQ(sent(), R"(initLogT[2] setConsumeHeroId["4_850_5_0_0_0"] setConsumeCardNum[1] setConsumeItemId[850] )"
                    R"(setConsumeDistance[-9999] setConsumeDiamondNum[30] setConsumePath[36] setConsumeMaxLevel[0] )"
                    R"(sendLogT[2,"OnSendLogResult"] )");
  items->AddItem(ItemID::Coin, 10);
  items->UseItemWithoutLog(ItemID::Diamond, 5);
  items->AddItem(ItemID::Shield, 1);
  items->UseItem(ItemID::Shield, 1);
  EXPECT_EQ(sent(), "") << "gains, silent changes and other items must not be logged as spending";
}

TEST_F(Logs, EachPaymentIsLoggedOnce) {
  start();
  int charge = 1;
  while (!payments->getChargeItem(charge)) ASSERT_LT(++charge, 1000);
  LogSender::SaveIntentPayInfo(PayReason::Buy, 2, -1, -1, PayPos::商店界面);
  for (int result : {PaymentResultCode::PAYMENT_FAILED, PaymentResultCode::PAYMENT_SUCCESS})
    payments->onPayResult.notify(-1, result, charge, true);
  std::string money = Json(payments->getChargeItem(charge)->money).write();
  EXPECT_EQ(sent(), "initLogT[3] setChargeId[" + std::to_string(charge) +
                        R"(] setChargeHeroId["1_2_-1_0_0_0"] setChargeMoney[)" + money +
                        R"(] setChargeLevel[-9999] setChargePath[12] setChargeMaxLevel[0] )"
                        R"(sendLogT[3,"OnSendLogResult"] )");
  payments->onPayResult.notify(-1, PaymentResultCode::PAYMENT_SUCCESS, -5, true);
  EXPECT_EQ(sent(), "") << "charge -5 doesn't exist";
}

TEST_F(Logs, RunLogIncludesHeroAndEquipment) {
  auto items = ItemManager::instance;
  for (auto [id, level] : {std::pair(101, 3), {32, 2}, {851, 4}}) items->UpgradeItemTo(id, level);
  items->AddItem(ItemID::Diamond, 5);
  GameDataManager::ResetInGame();
  for (auto [slot, value] : {std::pair(G_DataType::Role_Id, 101),
                             {G_DataType::Pet_ID, 32},
                             {G_DataType::Weapon_Id, 851},
                             {G_DataType::Rider_ID, 930},
                             {G_DataType::Score_Game, 1200},
                             {G_DataType::Game_Star, 2},
                             {G_DataType::Coin_Collection, 77},
                             {G_DataType::Game_Level, 6}})
    GameDataManager::setVal(slot, value);
  GameDataManager::setVal(G_DataType::Distance_Game, 12.9f);
  GameDataManager::addCostItem(3, 2);
  DynamicData::Clear();
  DynamicData::SetRunTime(61.5f);
  start();
  sender->sendPlayLog(false);
  EXPECT_EQ(sent(), R"(initLogT[1] setDeathHeroId["101_3_32_2_851_4_930_0_0"] setDeathScore[1200] setDeathGameStar[2] )"
                    R"(setDeathCoinCollection[77] setDeathDistance[12] setDeathRoadName[6] setDeathRevieveCount[0] )"
                    R"(setDeathItemCosts["[\"3_2\"]"] setDeathDiamondNum[5] setDeathResult[0] setDeathItems[")" +
                        items->GetItemDataString() +
                        R"("] setDeathGameTime[61] setDeathPath[0] sendLogT[1,"OnSendLogResult"] )");
}

TEST_F(Logs, DesktopPrintsRecords) {
  runOn(Platform::Desktop);
  Log::SetPrintLogTypes(PrintLogLevel::ALL);
  sender->SendLog(LogType::点击日志);
  EXPECT_TRUE(hasLogged("日志信息为空?"));
  sender->SendPageLog(true, "a", "b", "c");
  EXPECT_TRUE(hasLogged(R"(sendLog : {"setPageType":"1","setPageFrom":"a","setPageTo":"b","setPageRemark":"c"})"));
}

}  // namespace game
