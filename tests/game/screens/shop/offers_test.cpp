#include "game/progression/levels/ModelLevelInterface.h"
#include "game/progression/levels/ModelLevelManager.h"
#include "game/progression/purchase/PriceItem.h"
#include "game/screens/levels/LevelModelInterface.h"
#include "game/screens/shop/CommonPushPanel.h"
#include "game/screens/shop/GiftsPushManager.h"
#include "game/screens/shop/UIPushManager.h"
#include "game/ui/bridge/DataController.h"
#include "tests/game/screens/shop/Shop.h"

namespace game {

// ---- Packs that open by themselves ---------------------------------------------------------------
struct Pushes : Shopping {
  void start(const std::string& boxes) {
    auto pushes = make<GiftsPushManager>();
    pushes->InitGiftsPool();
    pushes->Is_Test = true;
    pushes->m_test = boxes;
  }
  static std::string visit(int page) {  // returns the names of the panels that open, in order
    std::string opened;
    int hearing = UIManager::instance->PanelEvent.subscribe([&](const std::string& panel, bool isShow, auto&) {
      if (isShow) opened += panel + " ";
    });
    GiftsPushManager::onPageShown(page);
    play(0.1);
    UIManager::instance->PanelEvent.unsubscribe(hearing);
    return opened;
  }
};

TEST_F(Pushes, OpenOnceWithNewPlayersPackOnTop) {
  start("2_62_100_1,3_62_100_1");
  EXPECT_EQ(visit(2), "");
  EXPECT_EQ(visit(62), "zhuanshulibao LittleGiftPanel ");
  EXPECT_EQ(visit(62), "");
}
TEST_F(Pushes, SkipPacksWithNothingToGive) {
  giveAll(101, 106);
  for (int part : {31, 304, 854}) give(part);
  give(21);
  start("1_62_100_2");
  EXPECT_EQ(visit(62), "chongwulibao1 ");
  EXPECT_EQ(GiftsPushManager::instance->m_ShowGiftTimes["RoleGift_62"], 1);
  giveAll(32, 48);
  EXPECT_EQ(visit(62), "");
}
TEST_F(Pushes, SkipPacksBoughtByOrder) {
  start("4_7_100_9");
  EXPECT_EQ(visit(7), "RobotGiftPanel ");
  GiftsPushManager::SetGiftBuyed(PushGiftType::RobotGift);
  EXPECT_EQ(visit(7), "");
}
TEST_F(Pushes, IgnoreInvalidConfiguration) {
  for (std::string boxes : {"3_62_100_1,1_62", "3_62_100_1,x_62_100_1", "3_62_100_1,,", "99_62_100_1"}) {
    start(boxes);
    GiftsPushManager::instance->m_CanBuyGiftsPool.clear();
    EXPECT_EQ(visit(62), "") << boxes;
  }
  start("5_7_x_y,3_62_100_1");  // the invalid entry belongs to another page
  EXPECT_EQ(visit(62), "zhuanshulibao ");
}

// ---- Offers around a level -----------------------------------------------------------------------
struct Offers : Shopping {
  using Kind = PushMessageType;
  static PushItem row(int before, int win, int loss) {
    PushItem row;
    row.levelId = 1;
    row.beforePushType = before, row.successPushType = win, row.failPushType = loss;
    row.befroeDes = row.successDes = row.failDes = "own";
    row.roleId = 103;
    return row;
  }

  void SetUp() override {
    Shopping::SetUp();
    auto data = make<DataController>();
    data->setEnabled(false);                              // if enabled, it would start the whole game
    data->Is_TestGift = true, data->Is_Standard = false;  // otherwise, there is no buy button
    make<ModelLevelManager>()->Initialize();
    ModelLevelManager::instance()->curLevelID = 1;
    ModelLevelUIController::ModelLevelImpl = std::make_shared<LevelModelInterface>();
  }
  void TearDown() override {
    ModelLevelUIController::ModelLevelImpl = nullptr;
    Shopping::TearDown();
  }
  // Shows an offer that normally appears before a level. It uses the offer panel of the result screen.
  CommonPushPanel& show(Kind kind) {
    make<UIPushManager>()->pItems = {row(int(kind), 0, 0)};
    UIManager::instance->ShowPanel("GameResultPanel");
    auto push = UIManager::instance->GetPanel("GameResultPanel")->findDescendant("Push");
    push->setActive(true);
    auto offer = push->get<CommonPushPanel>();
    offer->Init(0);
    return *offer;
  }
};

TEST_F(Offers, FollowTableUnlessAlreadyOwned) {
  auto hero = row(1, 0, 7).GetPushMessage(0);
  EXPECT_EQ(hero->itemIdOrDegree, 103);
  EXPECT_EQ(hero->positionDes, "own");
  EXPECT_FALSE(row(1, 0, 7).GetPushMessage(1));
  giveAll(31, 32);
  EXPECT_EQ(row(1, 0, 7).GetPushMessage(2)->itemIdOrDegree, 33);

  give(103);
  auto other = row(1, 0, 0).GetPushMessage(0);
  EXPECT_EQ(other->pushType, Kind::buyRole);
  EXPECT_EQ(count(other->itemIdOrDegree), 0);
  EXPECT_EQ(other->positionDes, "你需要一个强力的Vortan!");

  giveAll(101, 106);
  for (int i = 0; i < 50; ++i) {
    auto any = row(i % 2 ? 1 : 102, 0, 0).GetPushMessage(0);
    EXPECT_NE(any->pushType, Kind::buyRole);
    EXPECT_NE(any->pushType, Kind::vipUpgrade) << "VIP is offered only after a level";
    EXPECT_GT(any->itemIdOrDegree, 0);
  }
  EXPECT_EQ(row(0, 102, 0).GetPushMessage(1)->itemIdOrDegree, 803);
}

TEST_F(Offers, EvolveWeaponForDisplayedPrice) {
  give(850), give(2, 1500);
  ItemManager::instance->UpgradeItemTo(850, 5);
  auto& offer = show(Kind::upgradeWeapon);
  EXPECT_EQ(offer.pushItemId, 850);
  EXPECT_TRUE(offer.buyButton->isActive());
  EXPECT_EQ(offer.mPagePos, PayPos::关前推送界面);
  offer.OnPushBuyClick();
  EXPECT_EQ(count(2), 500);
  EXPECT_EQ(EquipManagerV2::instance->GetEquipAttribute(850)->m_EvoLevel, 2);
  EXPECT_FALSE(offer.buyButton->isActive());
}

TEST_F(Offers, ChargeDisplayedPriceIfTableUsesAnotherPriceId) {
  struct Case {
    Kind kind;
    const char *table, *field;  // where the price ID comes from
  };
  const Case cases[] = {
      {Kind::buyRole, "roleAttrs", "unlockPayConfigId"},
      {Kind::upgradeRole, "roleAttrs", "oneKeyUpgradePrice"},
      {Kind::buyEquipment, "DeviceConfig", "payConfigId"},
      {Kind::buyPet, "petConfigList", "payConfigId"},
      {Kind::upgradePet, "petConfigList", "m_StrEvolutionPrice"},
  };
  give(1, 100'000);
  for (auto& [kind, table, field] : cases) {
    SCOPED_TRACE(field);
    auto& offer = show(kind);
    std::string usual = offer.pushPrce->numString;
    change(table, {{field, [](auto&) -> std::string { return "10609"; }}});
    std::string shown = offer.pushPrce->numString;
    EXPECT_NE(shown, usual);
    int before = count(1);
    offer.OnPushBuyClick();
    EXPECT_EQ(std::to_string(before - count(1)), shown);
    play(1);
  }
}

}  // namespace game
