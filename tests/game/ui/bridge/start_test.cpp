// Tests the start of the game and the data that survives a restart.
#include "engine/core/Program.h"
#include "game/common/settings/PlayerUtils.h"
#include "game/common/utility/StartUp.h"
#include "game/services/centre/SDKManager.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/bridge/PushShowPage.h"
#include "tests/game/progression/Progression.h"

namespace game {

struct Start : Progression {
  // Reads the saved text directly, to check what a restart would find rather than what an object
  // holds in memory.
  static std::string stored(const char* key) { return PlayerUtils::GetString(key, ""); }
};

TEST_F(Start, GivesNewPlayerFirstItemsOnce) {
  // Simulates one launch. The frame lets work that waits for the first update happen, and the
  // facade is destroyed at once so that the next launch begins with a new one.
  auto start = [&] {
    auto facade = make<KVUIInterface>();
    world.frame(0.01);
    destroyNow(refTo(&facade->object()));
  };
  start();
  EXPECT_EQ(count(ItemID::Diamond), 10);
  EXPECT_EQ(count(ItemID(100)), 1);
  EXPECT_EQ(ItemManager::instance->GetItem(100)->Level(), 1);
  start();
  EXPECT_EQ(count(ItemID::Diamond), 10);
  EXPECT_EQ(count(ItemID(100)), 1);
  // Proves that the second launch was really counted, so the unchanged items above aren't due to a
  // launch that did nothing.
  EXPECT_EQ(PlayerUtils::GetInt("enter_times", 0), 2);
}

TEST_F(Start, InitializesEverythingInOrder) {
  // The log is shared with earlier tests, so only lines added after this point are examined. The
  // difference of the sizes is right as long as the log holds fewer than 100000 lines.
  size_t before = engine::Log::last(100000).size();
  StartUp::run();
  std::vector<std::string> steps;
  for (auto& line : engine::Log::last(engine::Log::last(100000).size() - before))
    if (line.text.find("start-up") != line.text.npos) steps.push_back(line.text);
  auto& names = typeOf<StartStep>()->names;
  // Must stop the test on failure, because the loop uses the indices of `names` for `steps`. Each
  // step has to be logged once, in the order in which StartStep declares it.
  ASSERT_EQ(steps.size(), names.size());
  for (size_t i = 0; i < names.size(); ++i) EXPECT_NE(steps[i].find(names[i].first), std::string::npos) << steps[i];
}

TEST_F(Start, IosBuildBehavesLikeIosOnDesktop) {
  // The second round shows that a new controller also clears the static flag, and it leaves
  // `false` behind for other tests.
  for (bool isIos : {true, false}) {
    auto build = make<SDKManager>();
    build->scriptDefineSymbol = isIos ? "ios" : "";
    auto controller = make<DataController>();
    world.frame(0.01);
    EXPECT_EQ(DataController::IsIos, isIos);
    destroyNow(controller), destroyNow(build);
  }
}

TEST_F(Start, FlagsAreSetPermanently) {
  auto facade = make<KVUIInterface>();
  // The two flags have opposite meanings: the first is true until the event has happened, the
  // second is true from then on.
  EXPECT_TRUE(facade->UINewPlayerGifFirst);
  facade->UINewPlayerGifFirst.setHappened();
  EXPECT_FALSE(facade->UINewPlayerGifFirst);
  EXPECT_FALSE(facade->HasChooseDifficult);
  facade->HasChooseDifficult.setHappened();
  EXPECT_TRUE(facade->HasChooseDifficult);
  EXPECT_EQ(facade->UIGameDifficulty, 2);
  facade->IsMute = true;
  facade->IsMute = !facade->IsMute;
  EXPECT_FALSE(facade->IsMute);
}

TEST_F(Start, PricesAreWrittenInChinese) {
  // Zero and negative prices give "0", and 6.8 loses its fraction. 10 and 15 start with 十 rather
  // than 一十, and 0.01 and 0.1 are written in 分 and 毛.
  struct {
    float price;
    const char* text;
  } cases[] = {{0, "0"},         {-3, "0"},       {6, "六元"},       {10, "十元"},
               {15, "十五元"},   {30, "三十元"},  {105, "一百五元"}, {6.8f, "六元"},
               {0.01f, "1分钱"}, {0.1f, "1毛钱"}, {0.5f, "元"},      {1234, "一千二百三十四元"}};
  for (auto& c : cases) EXPECT_EQ(DataController::GetChinesePrice(c.price), c.text) << c.price;
}

TEST_F(Start, RemembersRecentUpgrades) {
  auto save = [](int item) { DataController::SaveUpgradeItemId(DealReason::QuickUpgrade, item); };
  const char* key = "QUICKUPGRADE_ROLES";
  EXPECT_TRUE(DataController::GetUpgradeItemId(key, 2).empty());
  // Saving the same hero twice keeps one entry.
  save(105), save(105);
  EXPECT_EQ(DataController::GetUpgradeItemId(key, 2), std::vector{105});
  // A hero saved again moves to the end: "105" becomes "105,103", then "103,105", "103,105,107"
  // and finally "103,107,105".
  for (int item : {103, 105, 107, 105}) save(item);
  EXPECT_EQ(stored(key), "103,107,105");
  ItemManager::instance->UpgradeItemTo(105, 5);
  // The result starts with the latest upgrade and skips hero 105, who is at the highest level,
  // though the saved list still contains that hero.
  EXPECT_EQ(DataController::GetUpgradeItemId(key, 2), (std::vector{107, 103}));
  DataController::IsIos = true;
  // On iOS nothing is recorded, so the list must stay as it was.
  save(101);
  DataController::IsIos = false;
  EXPECT_EQ(stored(key), "103,107,105");
}

TEST_F(Start, VideosUnlockHeroesInOrder) {
  auto controller = make<DataController>();
  // Hero to unlock by videos, the number of videos, and the hero reported by IOSNexunlockRole; -1
  // stands for none. Owning 106 affects only the last value, owning 101 only the first two.
  auto state = [&] {
    return std::vector{controller->GetIOSVideoCurrentRoleID(), controller->GetIOSVideoCurrentRoleCount(),
                       controller->IOSNexunlockRole()};
  };
  EXPECT_EQ(state(), (std::vector{101, 9, -1}));
  give(ItemID(106), 1);
  EXPECT_EQ(state(), (std::vector{101, 9, 106}));
  give(ItemID(101), 1);
  EXPECT_EQ(state(), (std::vector{-1, -1, 106}));
}

TEST_F(Start, ParsesPagesFromServer) {
  PushShowPage page("3_2_50_7");
  EXPECT_EQ((std::vector{page.pageId, page.showCount, page.showPercentage, page.pageType}), (std::vector{3, 2, 50, 7}));
  // A text without all four numbers is rejected as a whole, so even the valid 2 isn't taken over.
  EXPECT_EQ(PushShowPage("3_2_50").showCount, 0);
  EXPECT_TRUE(hasLogged("显示页面数据格式错误"));
}

}  // namespace game
