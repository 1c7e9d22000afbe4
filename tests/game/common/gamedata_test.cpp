#include "game/common/config/ActivityIdD.h"
#include "game/common/gamedata/DynamicData.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/settings/PlayerUtils.h"
#include "tests/game/common/Fixture.h"

namespace game {

using Slot = G_DataType;
using Store = GameDataManager;

struct GameData : Game {
  static inline int calls = 0, levelId = 0;
  static void count(Ref<Object>, const GameEvent&) { ++calls; }
  static void start(Ref<Object>, const GameEvent& e) { levelId = static_cast<const G_StartGameEvent&>(e).curLevelId; }
  void SetUp() override {
    Game::SetUp();
    Store::Reset();
    calls = 0;
  }
};

TEST_F(GameData, ConvertsOnlyOnRequest) {
  G_Data slot;
  EXPECT_EQ(slot.getValstr(true), "0");
  EXPECT_EQ(slot.getValstr(), "");
  slot.setVal(-2.5f);
  EXPECT_EQ(slot.getVali(true), -2);
  EXPECT_EQ(slot.getVali(), 0);
  slot.setVal("12");
  EXPECT_EQ(slot.getVali(true), 12);
  slot.setVal("twelve");
  EXPECT_EQ(slot.getVali(true), 0);
  slot.setVal(INT32_MAX);
  EXPECT_EQ(slot.getVali(), INT32_MAX);
  slot.addVal(1);
  EXPECT_EQ(slot.getVali(), INT32_MIN);
  slot.setVal(1e20f);
  EXPECT_EQ(slot.getVali(true), INT32_MAX);
}

TEST_F(GameData, WritesRaiseEvents) {
  GameEventDispatcher::addListener(G_CollectionCoinEvent::Tag, &count);
  GameEventDispatcher::addListener("TimeRemainChangeEvent", &count);
  Store::addVal(PickUpType::金币, 5);
  EXPECT_EQ(calls, 1);
  EXPECT_EQ(Store::getVali(Slot::Coin_Collection), 5);
  Store::setVal(Slot::Game_Time_Remain, 3);
  EXPECT_EQ(calls, 2);
  GameEventDispatcher::removeListener(G_CollectionCoinEvent::Tag, &count);
  GameEventDispatcher::removeListener("TimeRemainChangeEvent", &count);
}

TEST_F(GameData, KeepsSubSlots) {
  Store::setVal(Slot::Tmp_Data1, 3, 7);
  Store::addVal(Slot::Tmp_Data1, 1, 2);
  EXPECT_EQ(Store::getVali(Slot::Tmp_Data1, 3), 7);
  EXPECT_EQ(Store::getVali(Slot::Tmp_Data1, 1), 2);
  EXPECT_EQ(Store::getVali(Slot::Tmp_Data1, 9), 0);
  EXPECT_EQ(Store::getVali(Slot::Tmp_Data1), 9);
  EXPECT_THROW(Store::setVal(Slot(151), 1), std::out_of_range);
  EXPECT_THROW(Store::getVali(Slot(-1)), std::out_of_range);
}

TEST_F(GameData, ResetInGameStartsNewRun) {
  GameEventDispatcher::addListener(G_StartGameEvent::EVT_TAG, &start);
  Store::setVal(Slot::Score_Highest, 0);
  Store::setVal(Slot::Score_Game, 120);
  Store::setVal(Slot::Score_Game, 50);
  Store::addVal(Slot::Distance_Game, 12.5f);
  Store::setVal(Slot::Role_Id, 103);
  Store::setVal(Slot::Game_Level, -1);
  for (int i = 35; i < 100; ++i) Store::getData(Slot(i)).setVal(i);
  DynamicData::SetRunScore(12.5f);
  EXPECT_EQ(DynamicData::RunScore(), 12.5f);
  Store::ResetInGame();
  for (int i = 35; i < 100; ++i) EXPECT_EQ(Store::getVali(Slot(i)), 0) << i;
  EXPECT_EQ(Store::getVali(Slot::Score_Highest), 120);
  EXPECT_EQ(Store::getValf(Slot::Distance_Highest), 12.5f);
  EXPECT_EQ(Store::getCurrentRoleIndex(), 3);
  EXPECT_EQ(DynamicData::RunScore(), 0);
  EXPECT_TRUE(Store::CurrentGaming());
  EXPECT_EQ(levelId, -1);
  EXPECT_FALSE(Store::HasEnterLevelMode());
  Store::setVal(Slot::Game_Level, 12);
  Store::ResetInGame();
  EXPECT_EQ(levelId, 12);
  EXPECT_TRUE(Store::HasEnterLevelMode());
  EXPECT_EQ(PlayerUtils::GetInt("last_game_level__", 0), 12);
  GameEventDispatcher::removeListener(G_StartGameEvent::EVT_TAG, &start);
}

TEST_F(GameData, RecordsItemsUsedInRun) {
  Store::getCostItems().clear();
  EXPECT_THROW(Store::addCostItem(2, 3), std::exception);  // there is no inventory yet
  EXPECT_TRUE(Store::getCostItems().empty());
  make<ItemManager>();
  Store::addCostItem(2, 3);
  Store::addCostItem(2, 4);
  EXPECT_EQ(Store::getCostItems().at(2)->Count(), 7);
  Store::ResetInGame();
  EXPECT_TRUE(Store::getCostItems().empty());
}

TEST_F(GameData, ConvertsBetweenIndexAndId) {
  struct {
    Slot slot;
    int (*index)();
    int (*id)();
    int value, wantedIndex, wantedId;
  } cases[] = {{Slot::Role_Id, Store::getCurrentRoleIndex, Store::getCurrentRoleId, 0, 0, 100},
               {Slot::Pet_ID, Store::getCurrentPetIndex, Store::getCurrentPetId, -1, -1, -1},
               {Slot::Pet_ID, Store::getCurrentPetIndex, Store::getCurrentPetId, 33, 2, 33},
               {Slot::Pet_ID, Store::getCurrentPetIndex, Store::getCurrentPetId, 2, 2, 33},
               {Slot::Rider_ID, Store::getCurrentRiderIndex, Store::getCurrentRiderId, 931, 1, 931},
               {Slot::Snow_Board_Index, Store::getCurrentSnowboardIndex, Store::getCurrentSnowboardId, 4, 4, 964}};
  for (auto& c : cases) {
    Store::setVal(c.slot, c.value);
    EXPECT_EQ(c.index(), c.wantedIndex) << c.value;
    EXPECT_EQ(c.id(), c.wantedId) << c.value;
  }
  EXPECT_EQ(ActivityIdD::On(10, 31), ActivityIdD::Activity_Wanshengji);
  EXPECT_EQ(ActivityIdD::On(11, 7), ActivityIdD::Normal);
  EXPECT_EQ(ActivityIdD::On(12, 19), ActivityIdD::Activity_Christmas);
}

}  // namespace game
