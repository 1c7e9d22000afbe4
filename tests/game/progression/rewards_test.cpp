// Tests prize draws and gifts for time spent online.
#include "engine/core/Random.h"
#include "game/progression/rewards/OnlineRewards.h"
#include "game/progression/rewards/OpenEggManager.h"
#include "tests/game/progression/Progression.h"

namespace game {

struct Draws : Progression {
  OpenEggManager& eggs = OpenEggManager::Instance();
  void SetUp() override {
    Progression::SetUp();
    eggs.Initialize(nullptr);
  }
  static std::string row(int itemId, const std::string& content) {
    return "<OpenEggItem><itemId>" + std::to_string(itemId) + "</itemId><content>" + content +
           "</content></OpenEggItem>";
  }
  int draw() { return eggs.GetOpenEggItem(OpenEggFrom::NONE, 1)->items[0]->itemId; }
};

TEST_F(Draws, CycleThroughPacks) {
  update("openEggCfg", row(1, "51_1_1,0_7_7,2_x") + row(1, "52") + row(1, "53_2_1"));
  std::string drawn;
  for (int i = 0; i < 4; ++i) drawn += std::to_string(draw()) + " ";
  EXPECT_EQ(drawn, "51 52 53 51 ");
  start();  // simulates a restart of the program
  eggs.LoadConfig();
  EXPECT_EQ(draw(), 52);
  update("openEggCfg", row(1, "54_1_1"));  // the updated table has fewer packs
  EXPECT_EQ(draw(), 54);
  EXPECT_EQ(draw(), 54);
  EXPECT_FALSE(eggs.GetOpenEggItem(OpenEggFrom::宠物, 1));
  EXPECT_FALSE(eggs.GetSingleItem(OpenEggFrom::NONE));
}

TEST_F(Draws, FollowConfiguredChances) {
  update("openEggCfg", row(0, "51_1_10,52_1_20"));
  Random::seed(7);
  std::map<int, int> drawn;
  for (int i = 0; i < 10000; ++i) ++drawn[eggs.GetSingleItem(OpenEggFrom::NONE)->itemId];
  EXPECT_NEAR(drawn[52], 2000, 200);
  EXPECT_NEAR(drawn[51], 8000, 200) << "the first item gets the remaining chance";
}

struct OnlineGifts : Progression {
  Online_Reward_Mananger* gifts = nullptr;
  void SetUp() override {
    Progression::SetUp();
    DateUtil::standsAt = DateUtil::ConvertToInt32(DateUtil::At(2026, 1, 11, 8));
    restart();
  }
  void restart() {
    start();
    gifts = make<Online_Reward_Mananger>().get();
  }
};

TEST_F(OnlineGifts, BecomeAvailableOneAfterAnother) {
  gifts->effect = SceneObject::create("Effect");
  auto isShown = [&] {
    world.frame(1 / 60.);
    return gifts->effect->isActive();
  };
  EXPECT_TRUE(isShown()) << "the first gift must be available immediately";
  EXPECT_EQ(gifts->GetTimeShow(), "领取");
  EXPECT_EQ(gifts->GetReward(1)[0]->Count(), 300);
  EXPECT_TRUE(gifts->GetReward(2).empty());
  gifts->SetRewardState();
  EXPECT_FALSE(isShown());
  EXPECT_EQ(gifts->GetTimeShow(), "10:00");
  DateUtil::standsAt += 475;
  EXPECT_EQ(gifts->GetTimeShow(), "02:05");
  restart();
  EXPECT_EQ(gifts->GetDistanceTime(), 125);
  for (int i = 0; i < 9; ++i) gifts->SetRewardState();
  EXPECT_EQ(gifts->GetDistanceTime(), 3600) << "the last gift must be repeated";
  DateUtil::standsAt = DateUtil::ConvertToInt32(DateUtil::At(2026, 11, 1, 8));
  EXPECT_TRUE(gifts->GetCanGetReward()) << "a new day, although its date has the same digits";
  gifts->SetRewardState();
  EXPECT_EQ(gifts->GetDistanceTime(), 600);
}

}  // namespace game
