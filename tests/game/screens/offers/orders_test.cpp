// Tests orders: payments whose result never reached the game.
#include "engine/data/Templates.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/screens/offers/MissionOrderLogic.h"
#include "game/screens/shop/GiftsPushManager.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/framework/tips/UIAlertItem.h"
#include "tests/game/screens/offers/Offers.h"

namespace game {

struct Orders : Offers {
  void SetUp() override {
    Offers::SetUp();
    restart();
  }
  void TearDown() override {
    PaymentManager::grantOrder = {};
    Offers::TearDown();
  }
  static void startServices() {
    clearWorld();
    make<FileUtil>();
    make<ItemManager>();
    make<PaymentManager>();
    make<MissionOrderLogic>();
  }
  static void restart() {
    startServices();
    make<Canvas>("Screens")->object().add<UIManager>();
    make<KVUIInterface>();
    make<GiftsPushManager>();
    play(0.1);  // new players receive their first diamonds
  }
  static void tell(const std::string& orders) {
    PaymentManager::instance->SettleOrders(orders);
    play(0.1);
  }
  static void openMenu() { MissionOrderLogic::instance->InitMissionOrders(); }
  static std::string heroes() {
    std::string counts;
    for (int id = 101; id <= 106; ++id) counts += std::to_string(count(id));
    return counts;
  }
};

TEST_F(Orders, GrantEverythingTheShopSells) {
  give(101), give(102);
  DataController::SaveUpgradeItemId(DealReason::QuickUpgrade, 101);
  DataController::SaveUpgradeItemId(DealReason::QuickUpgrade, 104);
  DataController::SaveUpgradeItemId(DealReason::QuickUpgrade, 105);
  int diamonds = count(ItemID::Diamond);
  tell(R"({"1": 3, "4": 2, "7": 5, "8": 1, "12": 1, "13": 2, "15": 2, "99": 1, "x": 1, "17": "y", "18": "1"})");
  EXPECT_EQ(heroes(), "111111");
  EXPECT_EQ(count(ItemID::Coin), 3 * 10000 + 3888);
  EXPECT_EQ(count(ItemID::Diamond), diamonds + 2 * 70 + 20);
  EXPECT_EQ(count(306), 1);
  EXPECT_EQ(count(500), 1);
  EXPECT_EQ(count(ItemID::Resurrect), 2) << "must be kept for the next deaths";
  EXPECT_EQ(count(1050), 0);
  auto level = [](int id) { return ItemManager::instance->GetItem(id)->Level(); };
  EXPECT_EQ(std::vector({level(101), level(104), level(105)}), (std::vector{1, 5, 5}));
  EXPECT_TRUE(GiftsPushManager::giftIsbuyed(PushGiftType::RoleGift));
  EXPECT_FALSE(KVUIInterface::UINewPlayerGifFirst);
  EXPECT_TRUE(MissionOrderLogic::instance->isOrder);
}

TEST_F(Orders, AreSettledOncePerStartAndNeverLost) {
  tell(R"({"1": 1})");
  tell(R"({"1": 1, "2": 1})");
  openMenu();
  EXPECT_EQ(count(ItemID::Coin), 10000) << "the second payment must wait for the next start";
  restart();
  openMenu();
  openMenu();
  EXPECT_EQ(count(ItemID::Coin), 60000);
}

TEST_F(Orders, WaitForMainMenu) {
  startServices();
  tell(R"({"8": 1, "2": 1})");
  tell(R"({"2": 2})");  // the service now reports a second payment for charge ID 2
  EXPECT_EQ(heroes(), "000000");
  restart();  // the program ends before the main menu opens
  EXPECT_EQ(heroes(), "000000");
  openMenu();
  EXPECT_EQ(heroes(), "111111");
  EXPECT_EQ(count(ItemID::Coin), 2 * 50000);
}

TEST_F(Orders, DropOnlyInvalidOnes) {
  PlayerUtils::Save("MissionOrders", R"({"22": 1, "-1": 1, "2": -1, "0": 1, "1": 1})");
  restart();
  openMenu();
  EXPECT_EQ(count(ItemID::Coin), 10000);
}

TEST_F(Orders, AnnounceGoodsWithoutFillingScreen) {
  give(101), give(102);
  DataController::SaveUpgradeItemId(DealReason::QuickUpgrade, 100);
  std::pair<int, std::vector<std::string>> announced[] = {
      {8, {"恭喜您获得 疾风忍者 X1", "恭喜您获得 大地守护 X1", "恭喜您获得 光明使者 X1", "恭喜您获得 暗夜骑士 X1"}},
      {10, {"恭喜您获得 全部宠物"}},
      {13, {"烈火勇士升级成功"}},
      {17,
       {"恭喜您获得 大地守护之刃 X1", "恭喜您获得 大地守护变身器 X1"}},  // the pack's hero and pet are already owned
      {19, {"恭喜您获得 全部武器"}},
      {20, {"恭喜您获得 全部机甲"}},
      {21, {"恭喜您获得 全部变身器"}},
  };
  for (auto& [chargeId, expected] : announced) {
    restart();
    auto& ui = *UIManager::instance;
    ui.AlertTip = loadTemplate("UI/AlertTip");
    ui.AlertTipPanel = SceneObject::create("Tips");
    tell("{\"" + std::to_string(chargeId) + "\": 1}");
    std::vector<std::string> shown;
    for (auto& tip : ui.AlertTipPanel->children()) shown.push_back(tip->get<UIAlertItem>()->tipStr);
    EXPECT_EQ(shown, expected) << chargeId;
  }
}

struct KilledWhileGranting : Orders {
  int moments = 0;
  std::string disk;  // path to a copy of the data, made when the program is killed
  void moment(Ref<Object>, const GameEvent&) {
    if (moments-- != 0) return;
    disk = folder + "/disk" + std::to_string(std::rand());
    std::filesystem::copy(Files::dataFolder, disk, std::filesystem::copy_options::recursive);
  }
};

TEST_F(KilledWhileGranting, GrantsNothingTwice) {
  OnGameEvent granted{this, &KilledWhileGranting::moment};
  GameEventDispatcher::addListener(ItemCountChangeEvent::ITEM_COUNT_CHAGE_EVENT_TAG, granted);
  for (int kill = 0; kill < 12; ++kill) {
    Settings::clear();
    restart();
    int diamonds = count(ItemID::Diamond);
    moments = kill;
    tell(R"({"1": 1, "3": 1, "7": 1, "8": 1, "9": 1, "12": 1, "16": 1})");
    ASSERT_FALSE(disk.empty());
    auto alive = std::exchange(Files::dataFolder, std::exchange(disk, ""));
    Settings::close();
    Settings::open(Files::dataFolder);
    restart();
    openMenu();
    EXPECT_EQ(count(ItemID::Coin), 10000 + 3888 + 500) << kill;
    EXPECT_EQ(count(ItemID::Diamond), diamonds + 20 + 20) << kill;
    EXPECT_EQ(heroes(), "111111") << kill;
    EXPECT_EQ(count(34), 1) << kill;
    EXPECT_EQ(count(1021), 1) << kill;
  }
  GameEventDispatcher::removeListener(ItemCountChangeEvent::ITEM_COUNT_CHAGE_EVENT_TAG, granted);
}

}  // namespace game
