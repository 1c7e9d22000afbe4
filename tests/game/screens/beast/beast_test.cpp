#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "game/progression/beast/BeastCoins.h"
#include "game/progression/beast/RotateNumAniV2.h"
#include "game/progression/pets/PetManager.h"
#include "game/screens/beast/BeastRewardPanel.h"
#include "game/screens/beast/KillBeastPanel.h"
#include "tests/game/screens/draws/Screens.h"

namespace game {

struct BeastScreen : Draws {
  KillBeastManager* beasts = nullptr;
  KillBeastPanel* screen = nullptr;
  void SetUp() override {
    Draws::SetUp();
    enter();
    beasts->SetCurBeastIndex(1);  // a beast with 20 health points
    beasts->SetCurBeastHealth(20);
    show();
  }
  void enter() {
    beasts = make<KillBeastManager>().get();
    beasts->RefreshTimeHour = {1, 2};
  }
  void show() {
    KillBeastPanel::Show(300);
    screen = KillBeastPanel::instance.get();
    play(0.1);
  }
  void restart() {
    start();
    open();
    enter();
    show();
  }
  void hit(int times) {
    for (int i = 0; i < times; ++i) {
      screen->OnRedBtnClick();
      play(0.15);
    }
  }
  void wait(int seconds) {
    DateUtil::standsAt += seconds;
    play(0.1);
  }
  static bool isChestOpen() { return BeastRewardPanel::instance && BeastRewardPanel::instance->object().isActive(); }
};

TEST_F(BeastScreen, DropsTwoCoinsPerHitExceptLast) {
  for (int hits = 1; hits < 20; ++hits) {
    screen->OnRedBtnClick();
    screen->OnRedBtnClick();  // too soon after the previous hit
    EXPECT_EQ(beasts->CurBeastHealth(), 20 - hits);
    EXPECT_EQ(screen->BeastRewardsContainer->childCount(), 2 * hits);
    EXPECT_EQ(screen->ComboTips->isActive(), hits > 1);
    EXPECT_EQ(screen->GreatTips->isActive(), hits == 11);
    play(0.12);
    if (hits == 11) screen->GreatTips->setActive(false);
  }
  screen->OnRedBtnClick();
  EXPECT_EQ(beasts->CurBeastHealth(), 0);
  EXPECT_EQ(screen->BeastRewardsContainer->childCount(), 38);
  screen->OnClose();
  EXPECT_TRUE(screen->object().isActive()) << "must stay open until the chest has been shown";
}

TEST_F(BeastScreen, ResetsComboAfterPause) {
  hit(3);
  EXPECT_EQ(screen->ComboCountLab->text, "2");
  EXPECT_EQ(screen->BIcon->sprite, "beast_hurt_2");
  play(3.1);
  EXPECT_FALSE(screen->ComboTips->isActive());
  EXPECT_EQ(screen->BIcon->sprite, "beast_2");
}

TEST_F(BeastScreen, PaysChestOnceAndWaitsForNextBeast) {
  for (double rate : {15., 144.}) {
    int coins = count(ItemID::Coin), diamonds = count(ItemID::Diamond), beast = beasts->CurBeastIndex();
    for (auto health = beasts->CurBeastHealth(); health; --health) hit(1);
    play(6.5, rate);
    ASSERT_TRUE(isChestOpen());
    EXPECT_GT(count(ItemID::Coin), coins) << "the player must get the coins that the beast has dropped";
    coins = count(ItemID::Coin);
    auto& chest = *BeastRewardPanel::instance;
    chest.OnConfirm();
    chest.OnClose();  // a second tap in the same frame
    EXPECT_EQ(count(ItemID::Coin), coins + 200 + 50 * beast);
    EXPECT_GT(count(ItemID::Diamond), diamonds);
    play(0.1);
    EXPECT_EQ(screen->curCoinNum, count(ItemID::Coin));
    EXPECT_TRUE(screen->MidText->isActive());

    bool isFirst = rate == 15;
    EXPECT_EQ(screen->MidTimeLab->text, isFirst ? "01:00:00" : "02:00:00");
    wait(600);
    EXPECT_EQ(screen->MidTimeLab->text, isFirst ? "00:50:00" : "01:50:00");
    screen->OnClose();
    wait(3600 * 2);
    show();
    EXPECT_EQ(beasts->CurBeastIndex(), beast + 1);
    EXPECT_EQ(beasts->CurBeastHealth(), beasts->GetBeastConfig()->BeastHealth);
    EXPECT_TRUE(screen->RightPart->isActive());
  }
}

TEST_F(BeastScreen, ChestCanBeOpenedAfterRestart) {
  hit(20);
  restart();
  EXPECT_TRUE(screen->TopText->isActive());
  EXPECT_FALSE(screen->RightPart->isActive());
  int diamonds = count(ItemID::Diamond);
  screen->OnClickChest();
  screen->OnClickChest();
  play(1.2);
  ASSERT_TRUE(isChestOpen());
  BeastRewardPanel::instance->OnClose();
  EXPECT_EQ(count(ItemID::Diamond), diamonds + 5);
  for (int round = 0; round < 2; ++round) {
    screen->OnClickChest();
    play(1.2);
    EXPECT_FALSE(isChestOpen());
    restart();
  }
}

TEST_F(BeastScreen, PaysUncollectedCoinsWhenClosed) {
  int before = count(ItemID::Coin);
  hit(3);
  screen->OnClose();
  int paid = count(ItemID::Coin) - before;
  EXPECT_GE(paid, 6 * 2);
  play(0.1);
  show();
  EXPECT_EQ(screen->BeastRewardsContainer->childCount(), 0);
  play(4);
  EXPECT_EQ(count(ItemID::Coin), before + paid);
  hit(1);
  EXPECT_EQ(beasts->CurBeastHealth(), 16);
}

TEST_F(BeastScreen, RestartsWaitIfClockIsSetBack) {
  hit(20);
  play(6.5);
  BeastRewardPanel::instance->OnClose();
  for (int days : {1, 60}) {
    wait(-86400 * days);
    EXPECT_EQ(screen->MidTimeLab->text, "01:00:00");
  }
  wait(1800);
  screen->OnClose();
  show();
  EXPECT_EQ(screen->MidTimeLab->text, "00:30:00");
}

TEST_F(BeastScreen, ShowsMaximumIfCoinsExceedDigits) {
  give(ItemID::Coin, 1'234'567);
  play(0.1);
  screen->OnClose();
  show();
  for (auto& digit : screen->RotateAnis) EXPECT_EQ(digit->targetNum, 9);
}

// ---- Fragments -----------------------------------------------------------------------------------
struct Fragments : Draws {
  void SetUp() override {
    Draws::SetUp();
    make<PetManager>()->Initialize(nullptr);
  }
  static void take(std::vector<std::pair<int, int>> rewards, bool addReward = true) {
    ItemList items;
    for (auto [id, n] : rewards) items.push_back(ItemManager::instance->CloneItem(id, n));
    BeastRewardPanel::Show(items, addReward, "", "", BeastRewardItemBg::预设, nullptr, 0);
    BeastRewardPanel::instance->OnConfirm();
  }
};

TEST_F(Fragments, OfOwnedPetsBecomeCoins) {
  give(32, 1);
  give(33, 1);
  take({{1041, 3}, {1042, 2}});
  EXPECT_EQ(count(ItemID::Coin), 5 * BeastRewardPanel::instance->ExchangeCoinNum);
  EXPECT_EQ(count(1041) + count(1042), 0);
}
TEST_F(Fragments, UnlockPetWhenComplete) {  // the pet needs 20 fragments with ID 1041
  take({{1041, 19}});
  EXPECT_EQ(count(32), 0);
  take({{1041, 3}, {1041, 4}});
  EXPECT_EQ(count(32), 1);
  EXPECT_EQ(count(1041), 2);
  EXPECT_EQ(count(ItemID::Coin), 4 * BeastRewardPanel::instance->ExchangeCoinNum)
      << "once the player owns the pet, more fragments must be converted";
  take({{1041, 3}}, false);
  EXPECT_EQ(count(1041), 2) << "must not be granted, because the rewards are only displayed";
}

}  // namespace game
