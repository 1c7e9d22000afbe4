// Tests the bonuses in a run, hero upgrades and the contents of treasure boxes.
#include "engine/core/Random.h"
#include "engine/data/Templates.h"
#include "game/common/gamedata/DynamicData.h"
#include "game/progression/pets/PetManager.h"
#include "game/progression/vip/VipManager.h"
#include "game/services/centre/PravikManager.h"
#include "game/ui/bridge/AdditionManager.h"
#include "game/ui/bridge/ItemDropMgr.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "tests/game/progression/Progression.h"

namespace game {

// Creates the facade and the VIP manager on top of the progression data, then clears the values of
// the last run. Hero 100 is the default, so a test that needs another hero's bonus must set
// Role_Id itself.
struct Rewards : Progression {
  Ref<KVUIInterface> facade;
  void SetUp() override {
    Progression::SetUp();
    facade = make<KVUIInterface>();
    make<VipManager>()->Initialize();
    GameDataManager::ResetInGame();
    GameDataManager::setVal(G_DataType::Role_Id, 100);
  }
};

TEST_F(Rewards, IncludeBonusesOfHeroPetAndVip) {
  auto& additions = AdditionManager::instance();
  auto pets = make<PetManager>();
  pets->Initialize(std::make_shared<DefaultPetInfImpl>());
  // The values below replace the pet's own buff, so the sum can be checked by hand: at evolution
  // level 3 it gives 0.08 + 2 * 0.01 = 0.1. Together with the 0.3 of hero 102 that makes 0.4.
  auto pet = pets->GetPetAttribute(32);
  pet->m_EvoLevel = 3;
  *pet->m_PetBuff = {.m_Id = 2, .m_InitBonus = 0.08f, .m_BonusIncrement = 0.01f};
  GameDataManager::setVal(G_DataType::Role_Id, 102);
  EXPECT_FLOAT_EQ(additions.GetScorePercentAddition(), 0.3f) << "no pet is selected";
  pets->m_OnBoatPetId = 32;
  EXPECT_FLOAT_EQ(additions.GetScorePercentAddition(), 0.4f);
  // The buff has the ID 2, so a query for ID 3 must find nothing, although the pet is selected.
  EXPECT_EQ(additions.GetPetBuffAdd(3), 0);

  GameDataManager::setVal(G_DataType::Coin_Collection, 125);
  DynamicData::SetRunScore(1000.5f);
  EXPECT_EQ(facade->GetPlayerSingleRoundCurrencyWithAdd(), 125);
  // Bonuses are added up before they are multiplied, and fractions are cut off: 1000.5 * (1 + 0.4)
  // = 1400.7 becomes 1400.
  EXPECT_EQ(facade->GetPlayerRunScoreWithAdd(), 1400);
  give(ItemID::VIP, 1);  // adds 30% to the coins and 20% to the score
  // 125 * 1.3 = 162.5 becomes 162, of which 37 are the bonus.
  EXPECT_EQ(facade->GetPlayerSingleRoundCurrencyWithAdd(), 162);
  EXPECT_EQ(facade->GetPlayerSingleRoundCurrencyAdd(), 37);
  facade->SendGameOverLog(true);
  // The log call also stores the final score: 1000.5 * (1 + 0.4 + 0.2) = 1600.8 becomes 1600.
  EXPECT_EQ(GameDataManager::getVali(G_DataType::Score_Game), 1600);
  float plain = 0;
  additions.AddVipCoinAddition(plain, false);
  EXPECT_EQ(plain, 0);
}

TEST_F(Rewards, ExtendPropsForPetsAndVip) {
  auto& additions = AdditionManager::instance();
  auto pets = make<PetManager>();
  pets->Initialize(std::make_shared<DefaultPetInfImpl>());
  EXPECT_EQ(additions.GetPropTimeAddition(), 0);
  give(ItemID(33), 1);
  ItemManager::instance->UpgradeItemTo(33, 10);
  pets->m_OnBoatPetId = 33;
  EXPECT_NEAR(additions.GetPropTimeAddition(), 0.1f, 1e-4f);  // the pet's bonus of 5% is doubled at level 10
  give(ItemID::VIP, 1);
  // The 20% of the VIP status are added to the pet's 10%, not multiplied by them.
  EXPECT_NEAR(additions.GetPropTimeAddition(), 0.3f, 1e-4f);
}

TEST_F(Rewards, MatchDescriptionsOfPetSkills) {
  auto& additions = AdditionManager::instance();
  auto pets = make<PetManager>();
  pets->Initialize(std::make_shared<DefaultPetInfImpl>());
  // Pet IDs are consecutive from `firstPetId`, so the index is enough to visit each pet.
  for (int i = 0; i < pets->GetPetCount(); ++i) {
    pets->m_OnBoatPetId = PetManager::firstPetId + i;
    auto told = pets->GetPetAttribute(pets->m_OnBoatPetId)->GetSkill(PetAttribute::Buff);
    // The description tells which bonus to compare: "护盾" (shield) at its start selects the shield
    // time, and any other text the magnet time. A pet with a third kind of skill would need its
    // own case here.
    bool isOfShields = told->m_Description.starts_with("护盾");
    EXPECT_FLOAT_EQ(isOfShields ? additions.GetShieldTimeAddition() : additions.GetMagnetTimeAddition(),
                    told->EffectAt(1))
        << i;
  }
}

TEST_F(Rewards, HeroesCanBeUpgradedByIndexOrItemId) {
  int level = ItemManager::instance->GetItem(103)->Level();
  // UpgradeRole and GetRoleLevel take the hero's index, but UpgradeMax takes the item ID, which is
  // 100 + index. Here 3 and 103 are the same hero.
  facade->UpgradeRole(3);
  EXPECT_EQ(ItemManager::instance->GetItem(103)->Level(), level + 1);
  facade->UpgradeMax(103);
  EXPECT_EQ(facade->GetRoleLevel(3), 5);
  ItemManager::instance->GetItem(103)->SetLevel(9);  // above the highest level
  EXPECT_EQ(facade->GetRoleLevel(3), 5);
}

// Opens treasure boxes for a receiver that keeps the latest items and counts the deliveries.
// SendCardToServer does nothing, so an answer comes only if a test calls ServerCallback itself.
struct Boxes : Rewards {
  struct Receiver : IOpenTresureBox {
    int given = 0;
    Items items;
    void SendCardToServer() override {}
    void GetItems(const Items& all) override { items = all, ++given; }
  };
  Ref<ItemDropMgr> drops;
  std::shared_ptr<Receiver> receiver = std::make_shared<Receiver>();
  void SetUp() override {
    Rewards::SetUp();
    drops = make<ItemDropMgr>();
  }
  static void send(const char* packet) {
    // The notification carries no data, so the packet must be stored before listeners are told to
    // look at it.
    GameDataManager::setVal(G_DataType::PackageList_Data, packet);
    PravikSDK::OnGotPackageListData.notify();
  }
  void open(int boxes) {
    // OpenTresureBox gets only the receiver; the number of boxes is passed through the game data.
    GameDataManager::setVal(G_DataType::Box, boxes);
    drops->OpenTresureBox(receiver);
  }
};

TEST_F(Boxes, FollowDropTables) {
  for (auto* table : {&drops->TresureBoxDropTable1, &drops->TresureBoxDropTable2, &drops->TresureBoxDropTable3})
    for (auto& row : *table) {
      // A row holds the chance of each item in percent. Trying each roll from 1 to 100 once must
      // therefore draw each index as often as its entry says: a row {20, 80} has to give index 0
      // for 20 rolls and index 1 for 80.
      std::vector<int> drawn(row.size());
      for (int roll = 1; roll <= 100; ++roll) ++drawn[size_t(ItemDropMgr::GetDropItemID(row, roll))];
      EXPECT_EQ(drawn, row);
    }
  // With these tables, the number of coins depends only on the number of boxes.
  send(R"({"rate1":{"0":[0,100],"1":[0,0,100],"2":[0,0,0,100],"3":[0,0,0,0,100]},"rate2":{"0":[100]}})");
  // Each row puts all 100 percent on one index, so no draw is random. 3 and 5 boxes share the
  // first row, while 6, 12 and 30 boxes reach the next three.
  for (auto [boxes, coins] : {std::pair{3, 50}, {5, 50}, {6, 100}, {12, 200}, {30, 500}}) {
    open(boxes);
    ASSERT_TRUE(receiver->items[0]) << boxes;
    EXPECT_EQ(receiver->items[0]->Count(), coins) << boxes;
    // "rate2" always draws index 0, which stands for no item, so this slot stays empty.
    EXPECT_FALSE(receiver->items[1]);
  }
  EXPECT_EQ(receiver->given, 5);
  send(R"({"dropList":{"rate1":[[0,0,0,0,0,100]]}})");  // the server may also use this format
  open(3);
  EXPECT_EQ(receiver->items[0]->Count(), 1000);
  // Empty, malformed and incomplete packets must be survived without an exception.
  for (const char* useless : {"", "no JSON", "{}", R"({"rate1":{},"level":[],"items":[]})"}) send(useless);
  send(R"({"items":["0","nonsense"]})");
  open(3);
  EXPECT_FALSE(receiver->items[0]);
}

TEST_F(Boxes, WaitForServerBeforeGivingCards) {
  // One box uses the first row, which now always draws a card, so a missing card can only be due
  // to the rules tested below.
  drops->TresureBoxDropTable3 = {{0, 0, 0, 0, 0, 0, 100}};
  auto hasCard = [&] { return receiver->items[2] != nullptr; };
  // Time passes in steps of 0.1 s, as in a real game, rather than in one long frame.
  auto wait = [](double seconds) {
    for (; seconds > 0; seconds -= 0.1) world.frame(0.1);
  };
  open(1);
  EXPECT_TRUE(hasCard()) << "the server must not be asked as long as the player has few cards";
  GameDataManager::setVal(G_DataType::Resurrect_Count, 1);
  open(1);
  EXPECT_FALSE(hasCard()) << "after a revival, a player with few cards must not get any";
  // With 15 cards the player no longer has few, so from here on a card needs the server's consent
  // and the delivery waits for the answer.
  give(ItemID::ToyCard1, 15);
  // A refusal removes only the card. The receiver still gets its one call, since otherwise the box
  // would never finish opening.
  for (bool answer : {true, false}) {
    int before = receiver->given;
    open(1);
    EXPECT_EQ(receiver->given, before);
    drops->ServerCallback(answer);
    drops->ServerCallback(true);  // a second answer has no effect
    EXPECT_EQ(receiver->given, before + 1);
    EXPECT_EQ(hasCard(), answer);
  }
  int before = receiver->given;
  open(1);
  wait(1.5);
  open(1);  // replaces the previous request and restarts the timeout
  // Now 3 s have passed since the first request but only 1.5 s since the second. An unreplaced
  // first timeout would have ended by now, because the second one ends within 2.5 s.
  wait(1.5);
  EXPECT_EQ(receiver->given, before);
  wait(1);
  EXPECT_EQ(receiver->given, before + 1);
  EXPECT_FALSE(hasCard());
}

TEST_F(Boxes, DropMoreOftenForOneHero) {
  ItemDropMgr::AddBox();
  GameDataManager::setVal(G_DataType::Role_Id, 103);
  // The hero has to be chosen before LevelInit, so that the drop rate of the new level can take
  // hero 103 into account.
  ItemDropMgr::LevelInit();
  EXPECT_EQ(ItemDropMgr::GetBoxCount(), 1);
  EXPECT_FLOAT_EQ(ItemDropMgr::boxDropRate, 13);
}

}  // namespace game
