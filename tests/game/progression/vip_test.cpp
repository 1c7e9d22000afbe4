#include "game/progression/vip/VipManager.h"
#include "tests/game/progression/Progression.h"

namespace game {

struct Vip : Progression {
  VipManager* vip = nullptr;
  void SetUp() override {
    Progression::SetUp();
    restart();
  }
  void restart() {
    start();
    vip = make<VipManager>().get();
    vip->Initialize();
  }
  static void pass(int days) { DateUtil::standsAt += days * 86400; }
};

TEST_F(Vip, LastsThirtyDays) {
  EXPECT_EQ(vip->getVipLevel(), 0);
  EXPECT_EQ(vip->getVipRemainTime(), 0);
  EXPECT_EQ(vip->getBuffCoinAdd(), "0");
  EXPECT_EQ(vip->GetVipRessurectCount(-1), 0);
  vip->levelUp();
  EXPECT_EQ(count(ItemID(103)), 1) << "VIP must include this hero";
  EXPECT_EQ(vip->getVipRemainTime(), 30);
  EXPECT_EQ(vip->getBuffCoinAdd(), "30%");
  EXPECT_EQ(vip->getBuffPropTimeAdd(), "20%");
  EXPECT_FALSE(vip->hasNextLevel());
  pass(29);
  restart();
  EXPECT_EQ(vip->getVipLevel(), 1);
  EXPECT_EQ(vip->getVipRemainTime(), 1);
  pass(1);
  restart();
  EXPECT_EQ(vip->getVipLevel(), 0);
  vip->levelUp();
  EXPECT_EQ(vip->getVipRemainTime(), 30) << "a new purchase must last for another 30 days";
  give(ItemID::VIP, 1);  // bought a second time before the first membership ends
  pass(30);
  restart();
  EXPECT_EQ(vip->getVipRemainTime(), 30);
  pass(30);
  world.frame(0.1);
  EXPECT_EQ(vip->getVipLevel(), 1) << "the membership must not end while the game is running";
  restart();
  EXPECT_EQ(vip->getVipLevel(), 0);
  vip->levelUp();
  give(ItemID::VIP, -1);  // the server revokes the membership
  restart();
  EXPECT_EQ(vip->getVipLevel(), 0);
}

TEST_F(Vip, GivesRewardOncePerDay) {
  EXPECT_TRUE(vip->getDailyReward().empty());
  vip->levelUp();
  for (int day = 1; day <= 3; ++day, pass(1)) {
    EXPECT_TRUE(vip->isTodayCanGetDailyReward());
    EXPECT_EQ(vip->getDailyReward().size(), 3u);
    EXPECT_FALSE(vip->isTodayCanGetDailyReward());
    EXPECT_TRUE(vip->getDailyReward().empty());
    EXPECT_EQ(count(ItemID::Diamond), 15 * day);
  }
}

TEST_F(Vip, SurvivesDamagedDateAndWrongClock) {
  vip->levelUp();
  pass(365);  // the device's clock is ahead
  restart();
  world.frame(0.1);
  EXPECT_EQ(vip->getVipLevel(), 0);
  vip->UseFreeResurrect();
  pass(-365);
  world.frame(0.1);  // the clock is set right while the game is running
  EXPECT_EQ(vip->getVipRemainTime(), 30);
  EXPECT_EQ(vip->TodayFreeResurrectCount(), 1);
  pass(1);
  EXPECT_EQ(vip->TodayFreeResurrectCount(), 0);
  give(ItemID::VIP, -1);  // the server revokes the membership
  restart();
  EXPECT_EQ(vip->getVipLevel(), 0);
  vip->levelUp();
  for (auto* damaged : {"", "x", "-1", "2147483647", "9223372036854775807"}) {
    PlayerUtils::Save(VipManager::CREATE_VIP_TIME, damaged);
    restart();
    EXPECT_EQ(vip->getVipRemainTime(), 30) << damaged;
    pass(1);
    restart();
    EXPECT_EQ(vip->getVipRemainTime(), 29) << "must continue from the repaired date";
  }
  pass(-4000);  // the device has started without knowing the date
  vip->levelUp();
  pass(4000);
  restart();
  EXPECT_EQ(vip->getVipRemainTime(), 30);
}

TEST_F(Vip, AllowsThreeFreeRevivalsPerDay) {
  vip->levelUp();
  for (int i = 0; i < 3; ++i) {
    EXPECT_TRUE(vip->CanVipResurrectToday());
    vip->UseFreeResurrect();
  }
  EXPECT_FALSE(vip->CanVipResurrectToday());
  pass(1);
  EXPECT_EQ(vip->TodayFreeResurrectCount(), 0);
  EXPECT_TRUE(vip->CanVipResurrectToday());
}

TEST_F(Vip, StartsOnceWhenItemIsReceived) {
  give(ItemID::VIP, 1);
  EXPECT_EQ(vip->getVipRemainTime(), 30);
  EXPECT_EQ(count(ItemID(103)), 1);
  EXPECT_FALSE(vip->getDailyReward().empty());
  restart();
  EXPECT_TRUE(vip->getDailyReward().empty());
}

TEST_F(Vip, AdoptsUpdatedTable) {
  vip->levelUp();
  pass(400);
  update("VipLevelMessage",
         "<VipLevelMessage><level>2</level><name>B</name></VipLevelMessage>"
         "<VipLevelMessage><level>1</level><name>A</name><Act_Attributes_Str>0_1%,1_2%,2_3%,5_9%</Act_Attributes_Str>"
         "</VipLevelMessage>");
  EXPECT_EQ(vip->getVIPNameByLevel(1), "A");
  EXPECT_EQ(vip->GetRemainLevel(), 1);
  EXPECT_EQ(vip->getVIPShowMessage(0).time, "终身");
  EXPECT_EQ(vip->getBuffScoreAdd(), "2%");
  EXPECT_EQ(vip->getVIPNameByLevel(3), "");
  update("VipLevelMessage", "<VipLevelMessage><Daily_Props_Str>1_</Daily_Props_Str></VipLevelMessage>");
  EXPECT_EQ(vip->getVIPLevelNumber(), 2) << "a damaged table must be rejected";
}

}  // namespace game
