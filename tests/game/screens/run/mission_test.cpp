// Tests the distance missions of a run.
#include "game/common/gamedata/ItemManager.h"
#include "game/screens/run/RandomMissionManager.h"
#include "tests/game/common/Fixture.h"

namespace game {

struct Missions : Game {};

TEST_F(Missions, StartWithPemmoAndContinueWithOthers) {
  using enum RandomMissionType;
  Files::contentFolder = content;
  auto items = make<ItemManager>();
  auto missions = make<RandomMissionManager>();
  GameDataManager::setVal(G_DataType::Distance_Game, 120.7f);
  missions->Initialize();
  EXPECT_EQ(missions->curMissionType, Pemmo);
  EXPECT_EQ(missions->targetDistance, 3120);
  missions->UpdateDistance(3119.9f);
  EXPECT_FALSE(missions->IsCompletedPemmo());
  missions->UpdateDistance(3120);
  EXPECT_EQ(items->GetItem(int(ItemID::PetPemmo))->Count(), 1);
  EXPECT_EQ(missions->curMissionType, None);
  missions->Initialize();
  EXPECT_EQ(missions->curMissionType, None) << "the player already owns Pemmo";

  for (int i = 0; i < 50; ++i) {
    missions->GetRandomMission();
    auto type = missions->curMissionType;
    int target = missions->targetDistance;
    EXPECT_GE(type, TresureBox);
    EXPECT_TRUE(target >= 320 && target < 620) << target;
    if (type == PlayerRank) continue;  // this mission may be replaced by another one
    missions->GetRandomMission();
    EXPECT_EQ(missions->targetDistance, target);
    missions->UpdateDistance(float(target));
    EXPECT_EQ(missions->curMissionType, None);
  }
  EXPECT_EQ(items->GetItem(int(ItemID::PetPemmo))->Count(), 1);
}

}  // namespace game
