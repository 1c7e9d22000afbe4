#include "engine/core/Random.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "game/screens/draws/LotteryUI.h"
#include "tests/game/screens/draws/Screens.h"

namespace game {

struct Wheel : Draws {
  LotteryUI* wheel = nullptr;
  void SetUp() override {
    Draws::SetUp();
    show();
  }
  void show() {
    LotteryUI::Show();
    wheel = LotteryUI::instance.get();
    play(0.1);
  }
  static void nextRoll(int wanted) {  // makes `wanted` the next random number below 100
    for (uint64_t seed = 1;; ++seed) {
      Random::seed(seed);
      if (Random::range(0, 100) != wanted) continue;
      return Random::seed(seed);
    }
  }
};

TEST_F(Wheel, StopsAtDrawnPrize) {
  struct {
    int roll, sector;
    double rate;
  } turns[] = {{0, 1, 60}, {40, 5, 15}, {41, 6, 144}, {55, 7, 60}, {99, 12, 30}};
  for (auto [roll, sector, rate] : turns) {
    give(LotteryUI::ticket, 1 - count(LotteryUI::ticket));
    nextRoll(roll);
    wheel->OnClickStartBtn();
    wheel->OnClickStartBtn();
    EXPECT_EQ(wheel->textLotteryTicket->text, "0");
    EXPECT_EQ(wheel->targetAward, sector);
    wheel->OnClose();
    play(3.5, rate);
    EXPECT_TRUE(wheel->isRotating);
    play(3, rate);  // the rotation takes the same time at any frame rate
    ASSERT_FALSE(wheel->isRotating);
    float angle = repeat(-wheel->objNeedle->localEulerAngles().z, 360);  // clockwise
    EXPECT_EQ(int(angle / 30) + 1, sector) << angle;
    EXPECT_TRUE(wheel->iosButtons[0]->isInteractable);
  }
  EXPECT_EQ(count(ItemID::Coin) / 1000 * 1000 + count(ItemID::Diamond), 5000 + 100 + 1000);
}

TEST_F(Wheel, UsesDisplayedChances) {
  std::vector<int> chances(12);
  for (int roll = 0; roll < 100; ++roll) ++chances[size_t(wheel->prizeForRoll(float(roll)) - 1)];
  EXPECT_EQ(chances, (std::vector{5, 20, 10, 5, 1, 10, 5, 6, 6, 6, 6, 20}));
  for (size_t i = 0; i < 12; ++i) {
    auto share = wheel->probabilityPanel->find("Frame/List/Odds" + std::to_string(i + 1) + "/Share")->get<Label>();
    EXPECT_EQ(share->text, std::to_string(chances[i]) + "%");
  }
}

TEST_F(Wheel, GivesExistingItemsOrCoins) {
  for (auto [award, first, kinds] : {std::array{2, 31, 6}, {5, 850, 7}, {7, 300, 7}, {9, 500, 7}}) {
    for (int i = 0; i < 40; ++i) {
      int coins = count(ItemID::Coin), things = 0;
      for (int id = first; id < first + kinds; ++id) things -= count(id);
      wheel->IOSGetAward(award);
      ItemManager::instance->revealItems();
      for (int id = first; id < first + kinds; ++id) things += count(id);
      EXPECT_EQ(things * 1000 + count(ItemID::Coin) - coins, 1000)
          << "must give a new item, or 1000 coins if the player already owns it";
    }
  }
}

TEST_F(Wheel, SellsTicketIfPlayerHasNone) {
  wheel->OnClickStartBtn();
  ASSERT_TRUE(IosBuyLotteryTicketUI::instance);
  EXPECT_FALSE(wheel->isRotating);
  auto& shop = *IosBuyLotteryTicketUI::instance;
  EXPECT_EQ(shop.textDescribe->text, "是否花费380钻石购买1张抽奖券？");
  give(ItemID::Diamond, 400);
  shop.OnClickBuyBtn();
  EXPECT_EQ(count(ItemID::Diamond), 20);
  EXPECT_EQ(wheel->textLotteryTicket->text, "1");
  play(0.1);
  EXPECT_FALSE(IosBuyLotteryTicketUI::instance);
}

TEST_F(Wheel, PaysEvenIfClosedWhileTurning) {
  give(LotteryUI::ticket, 1);
  nextRoll(99);
  wheel->OnClickStartBtn();
  Item saved(int(ItemID::Diamond));
  saved.Init();
  EXPECT_EQ(saved.Count(), 1000) << "must be saved immediately, in case the game ends";
  EXPECT_EQ(count(ItemID::Diamond), 0) << "must not be shown or spent before the wheel stops";
  play(1);
  UIManager::instance->HidePanel("LotteryUI_IOS");
  EXPECT_EQ(count(ItemID::Diamond), 1000);
  show();
  play(8);
  EXPECT_EQ(count(ItemID::Diamond), 1000);
  EXPECT_FALSE(wheel->isRotating);
}

}  // namespace game
