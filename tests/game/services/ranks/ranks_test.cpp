/*
 * Checks how RankManager keeps the day's best results, turns scores into a percentage of beaten
 * players and reads the server's answers. The answers are passed straight to the onGot methods, so
 * no network is involved, and the date comes from a clock that the tests set.
 */
#include "game/common/gamedata/DynamicData.h"
#include "game/common/utility/DateUtil.h"
#include "game/services/ranks/RankManager.h"
#include "tests/game/common/Fixture.h"

namespace game {

struct Ranks : Game {
  void TearDown() override {
    // The clock is static, so a fixed date would carry over into later tests.
    DateUtil::standsAt = 0;
    Game::TearDown();
  }
  static void on(int month, int day) {
    DateUtil::standsAt = DateUtil::ConvertToInt32(DateUtil::At(2024, month, day, 12));
  }
};

TEST_F(Ranks, KeepBestResultOfDay) {
  on(3, 5);
  auto ranks = make<RankManager>();
  ranks->Read();
  EXPECT_TRUE(ranks->SaveScore(500));
  // Equalling the record is not an improvement.
  EXPECT_FALSE(ranks->SaveScore(500));
  EXPECT_TRUE(ranks->SaveDistance(90));
  ranks->Read();
  EXPECT_EQ(ranks->highestScore, 500);
  on(3, 6);
  // Records belong to a day, so reading on the next one starts from zero.
  ranks->Read();
  EXPECT_EQ(ranks->highestScore, 0);
  EXPECT_EQ(ranks->highestDistance, 0);
}

TEST_F(Ranks, ReportPercentageOfBeatenPlayers) {
  auto ranks = make<RankManager>();
  ranks->setBeatInfo(50, 30000);
  // Below the known score the percentage is proportional: 1200 / 30000 * 50 = 2. Higher results
  // are capped at 100.
  EXPECT_FLOAT_EQ(ranks->getBeatInfo(1200), 2);
  EXPECT_FLOAT_EQ(ranks->getBeatInfo(100000), 100);
  // The last two answers can't be parsed. They must produce no text and leave 99 and 0, which the
  // case before them has stored.
  struct {
    const char *answer, *text;
    int percent, points;
  } cases[] = {
      {"85%_1200", "[000000]你已经超过了全国[ff0000]85%[-]的玩家。\n距离第一名还差1200积分。", 85, 1200},
      {"99%_0", "[000000]恭喜你成功打败全国[ff0000]所有玩家[-]。\n成为第一名！", 99, 0},
      {"many_few", "", 99, 0},
      {"7", "", 99, 0},
  };
  for (auto& c : cases) {
    ranks->detail.clear();
    ranks->onGotBeatOver(c.answer);
    EXPECT_EQ(ranks->detail, c.text);
    EXPECT_EQ(Settings::getInt("beat_percent"), c.percent);
    EXPECT_EQ(Settings::getInt("beat_leaveScore"), c.points);
  }
  EXPECT_FLOAT_EQ(ranks->getBeatInfo(0), 100) << "nobody is ahead";
}

TEST_F(Ranks, ParseRankLists) {
  auto ranks = make<RankManager>();
  // 90061 seconds are 86400 + 3600 + 60 + 1, so the text shows one day, one hour and one minute.
  // The second player has no name, score or rank and is left out.
  const char* answer = R"({"status":1,"data":{"time":90061,"title":"Cup","myrank":{"score":70,"rank":4},
      "rank":[{"uid":"7","nickname":"Ann","score":"900","rank":1},{"uid":8}]}})";
  ranks->onGotRankInfo(answer);
  EXPECT_EQ(ranks->overTime, "1天1时1分");
  EXPECT_EQ(ranks->userCount, "100000+");
  EXPECT_EQ(ranks->mUserInfo.rank, 4);
  ASSERT_EQ(ranks->rankUsersInfo.size(), 1u);
  EXPECT_EQ(ranks->rankUsersInfo[0].nickName, "Ann");
}

}  // namespace game
