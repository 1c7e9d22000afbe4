#include "engine/data/Templates.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "game/progression/beast/BeastCoins.h"
#include "game/progression/beast/KillBeastManager.h"
#include "game/progression/beast/RotateNumAniV2.h"
#include "tests/game/progression/Progression.h"

namespace game {

struct Beast : Progression {
  KillBeastManager* game = nullptr;
  void SetUp() override {
    Progression::SetUp();
    restart();
  }
  void restart() {
    start();
    game = make<KillBeastManager>().get();
    game->RefreshTimeHour = {1, 2, 4};
  }
  static void play(double seconds, double rate = 60) {
    for (int i = 0; i < seconds * rate; ++i) world.frame(1 / rate);
  }
};

TEST_F(Beast, ReturnsAfterIncreasingWaits) {
  int hours[] = {1, 2, 4, 4};
  for (int round = 0; round < 4; ++round) {
    EXPECT_EQ(game->GetBeastConfig()->BeastId, round + 1);
    while (game->CurBeastHealth() > 0) game->SetCurBeastHealth(game->CurBeastHealth() - 1);
    game->SetHasGotCurReward(true);
    game->SetLastRecoverTime(DateUtil::Now());
    game->SetCycleTimeIndex(game->CycleTimeIndex() + 1);
    EXPECT_EQ(game->GetRefreshCycleTime(), hours[round] * 3600000);
    DateUtil::standsAt += 60;
    restart();
    EXPECT_EQ(game->CurBeastHealth(), 0);
    EXPECT_TRUE(game->HasGotCurReward());
    EXPECT_EQ((DateUtil::Now() - game->LastRecoverTime()).count(), 60);
    game->SetCurBeastIndex(game->CurBeastIndex() + 1);
    game->SetCurBeastHealth(game->GetBeastConfig()->BeastHealth);
  }
  game->SetCurBeastIndex(5);
  EXPECT_EQ(game->GetNextBeastConfig()->BeastId, 1);
  game->SetCurBeastIndex(6);
  EXPECT_EQ(game->CurBeastIndex(), 0);
}

TEST_F(Beast, FirstVisitIsDetectedEachDay) {
  auto visit = [&](int year, int month, int day) {
    DateUtil::standsAt = DateUtil::ConvertToInt32(DateUtil::At(year, month, day, 12));
    bool isFirst = game->IsFirstEnterBeastToday();
    game->SetLastEnterBeastGame(DateUtil::Now());
    return isFirst;
  };
  EXPECT_TRUE(visit(2026, 12, 31));
  EXPECT_FALSE(visit(2026, 12, 31));
  EXPECT_TRUE(visit(2027, 1, 1));
}

TEST_F(Beast, DroppedCoinsCountOnce) {
  struct Tips : BeastInterface {
    std::vector<Vec3> places;
    void ShowCoinNumTips(int, Vec3 place) override { places.push_back(place); }
  };
  auto tips = std::make_shared<Tips>();
  game->SetBeastInf(tips);
  for (double rate : {15., 144.}) {
    auto coin = spawn("UI/Parts/Menu/ThrownCoin");
    auto thrown = coin->get<ThrowItem>();
    thrown->CoinNums = {5};
    thrown->FromPosL.x = thrown->FromPosR.x = 900;
    int before = count(ItemID::Coin);
    coin->get<BeastDropItem>()->Show();
    EXPECT_EQ(count(ItemID::Coin), before + 5)
        << "coins must be credited immediately, in case the game ends before they are collected";
    play(0.3, rate);
    thrown->OnClickItem();  // too early to collect the coins
    play(2.1, rate);
    EXPECT_EQ(ThrowItem::coinsInFlight, 5) << "the counter must not include the coins before they are collected";
    thrown->OnClickItem();
    play(0.1, rate);
    thrown->OnClickItem();
    EXPECT_EQ(ThrowItem::coinsInFlight, 0);
    play(0.6, rate);
    EXPECT_EQ(count(ItemID::Coin), before + 5);
    EXPECT_FALSE(coin);
  }
  ASSERT_EQ(tips->places.size(), 2u);
  EXPECT_EQ(tips->places[0].x, 300);
}

TEST_F(Beast, ShowsValueOfCoin) {
  auto tip = spawn("UI/Parts/Menu/CoinTip")->get<BeastCoinTips>();
  for (int round = 0; round < 2; ++round) {
    tip->Show(12);
    EXPECT_EQ(tip->NumLabel->text, "+12");
    play(0.6);
    EXPECT_EQ(tip->NumLabel->renderAlpha, 1);
    EXPECT_FALSE(tip->Available);
    play(0.8);
    EXPECT_EQ(tip->NumLabel->renderAlpha, 0);
    EXPECT_TRUE(tip->Available);
    EXPECT_EQ(tip->object().localPosition(), tip->movePos * 2);
  }
}

TEST_F(Beast, DigitsRollUpwards) {
  auto digit = spawn("UI/Parts/Menu/Digit")->get<RotateNumAniV2>();
  for (double rate : {15., 144.}) {
    digit->curNum = 7;
    digit->MoveToNum(3);
    EXPECT_EQ(digit->topSprite->text + digit->midSprite->text + digit->btoSprite->text, "678");
    std::string seen = "7";
    for (int i = 0; i < 4 * rate; ++i) {
      world.frame(1 / rate);
      if (seen.back() != digit->midSprite->text[0]) seen += digit->midSprite->text;
    }
    EXPECT_EQ(seen, "7890123");
    EXPECT_EQ(digit->midSprite->object().localPosition(), digit->midPos);
    EXPECT_EQ(digit->btoSprite->object().localPosition(), digit->btoPos);
    EXPECT_EQ(digit->btoSprite->text, "4");
  }
}

}  // namespace game
