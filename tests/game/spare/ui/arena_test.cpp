#include <algorithm>

#include "game/spare/ui/CardManager.h"
#include "game/spare/ui/UIActivityManager.h"
#include "tests/game/progression/Progression.h"

namespace game {

struct Arena : Progression {
  UIActivityManager& arena = UIActivityManager::Instance();
  void read(int ownRank, std::vector<int> others) {
    std::string ranks;
    for (int rank : others) ranks += (ranks.empty() ? "" : ",") + entry(std::to_string(rank), rank);
    arena.ParseData(R"({"status":"-101","data":{"id":7,"fightRank":{)" + ranks + "}," + entry("myRank", ownRank) +
                    "}}");
  }
  static std::string entry(const std::string& key, int rank) {
    std::string number = std::to_string(rank), score = std::to_string(10000 - 100 * rank);
    return "\"" + key + R"(":{"fight":)" + score + ",\"score\":" + score + ",\"rank\":" + number +
           ",\"uid\":" + number + R"(,"nickname":"somebody"})";
  }
  std::vector<int> opponents() {
    std::vector<int> ranks;
    for (auto& one : arena.GetChanllenges(nullptr)) ranks.push_back(one->rank);
    std::ranges::sort(ranks);
    return ranks;
  }
};

TEST_F(Arena, OffersHigherRankedOpponents) {
  read(5, {1, 2, 3, 4, 6, 7, 8, 9});
  EXPECT_TRUE(arena.isActivityOpen);
  ASSERT_EQ(arena.GetSelfRankData()->rank, 5);
  for (int i = 0; i < 20; ++i) {
    auto ranks = opponents();
    ASSERT_EQ(ranks.size(), 3u);
    EXPECT_LT(ranks.back(), 5);
    auto madeUp = arena.FindPerfectRank(7, arena.GetActivityRankData());
    EXPECT_EQ(madeUp->rank, 7);
    EXPECT_GT(madeUp->score, 9000);
  }
  read(2, {1, 3, 4, 5, 6});
  EXPECT_EQ(opponents(), (std::vector{1, 3, 4}));
}

TEST_F(Arena, ReportsDamagedRanking) {
  bool isTold = false;
  arena.GetActivityRankData([&](bool) { isTold = true; });
  read(4, {1, 2, 3, 4});  // one user is listed twice
  EXPECT_FALSE(isTold);
  EXPECT_TRUE(hasLogged("解析竞技场数据出错了"));
  EXPECT_TRUE(opponents().empty());
  arena.Initialize();
}

TEST_F(Arena, EachCardIsDrawnOnce) {
  CardManager::Initilize();
  auto all = CardManager::items.size();
  ASSERT_GT(all, 2u);
  int excluded = CardManager::items[0].id;
  auto drawn = CardManager::GetRandomCard(100, {excluded});
  EXPECT_EQ(drawn.size(), all - 1);
  for (auto& card : drawn) EXPECT_NE(card.id, excluded);
  EXPECT_TRUE(CardManager::GetRandomCard());
}

}  // namespace game
