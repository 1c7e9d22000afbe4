#include "engine/interface/Label.h"
#include "game/progression/rewards/ElectricManager.h"
#include "game/screens/draws/StovePanel.h"
#include "game/screens/draws/StoveWidgets.h"
#include "tests/game/screens/draws/Screens.h"

namespace game {

struct Stove : Draws {
  ElectricManager* eggs = nullptr;
  StovePanel* stove = nullptr;
  void SetUp() override {
    Draws::SetUp();
    eggs = make<ElectricManager>().get();
    eggs->Initialize();
    StovePanel::Show();
    stove = UIManager::instance->GetPanel("StovePanel")->get<StovePanel>().get();
    play(0.1);
  }
  static constexpr int chipId = ElectricManager::chipId;
  void makeEgg() {
    stove->OnGetRewardClick();
    stove->OnGetRewardClick();
    play(2.5);
  }
  bool isWon() const { return stove->rewardPanel->isActive(); }
};

TEST_F(Stove, UsesChipsForMissingComponents) {
  give(1400, 1);
  give(1401, 1);
  give(chipId, 7);
  EXPECT_EQ(stove->electrics[1]->countLabel->text, "1/1");
  EXPECT_EQ(stove->electrics[2]->countLabel->text, "7/5") << "a missing component costs five chips";
  makeEgg();
  EXPECT_FALSE(isWon());
  ASSERT_TRUE(ElectricBuyUI::instance);
  EXPECT_EQ(ElectricBuyUI::instance->desLabel->text, "还缺3个芯片可补齐元件");
  give(ItemID::Diamond, 60);
  ElectricBuyUI::instance->OnBuyNormalClick();
  EXPECT_FALSE(ElectricBuyUI::instance->object().isActive());
  EXPECT_EQ(count(chipId), 67);
  makeEgg();
  EXPECT_TRUE(isWon());
  EXPECT_EQ(count(chipId), 57);
  EXPECT_EQ(count(1400) + count(1401), 0);
  EXPECT_EQ(stove->myRewardInfoPos->childCount(), 1);
}

TEST_F(Stove, ChargesNothingWithoutPrize) {
  give(chipId, 20);
  auto prizes = std::exchange(eggs->lotteryItems, {});
  makeEgg();
  EXPECT_EQ(count(chipId), 20);
  EXPECT_FALSE(isWon());

  eggs->lotteryItems = prizes;
  stove->OnGetRewardClick();
  stove->AddLuckNum();  // uses up a chip, so too few are left for the prize
  play(2.5);
  EXPECT_EQ(count(chipId), 19);
  EXPECT_FALSE(isWon());

  give(chipId, 1);
  stove->OnGetRewardClick();
  play(0.2);
  stove->OnClose();
  play(2.5);
  StovePanel::Show();
  play(2.5);
  EXPECT_EQ(count(chipId), 20) << "leaving the screen must cancel the egg";
  makeEgg();
  EXPECT_EQ(count(chipId), 0);
  EXPECT_TRUE(isWon());
}

TEST_F(Stove, KeepsLuckUntilNextEgg) {
  give(chipId, 30);
  for (int i = 0; i < 6; ++i) stove->AddLuckNum();
  EXPECT_EQ(count(chipId), 26);
  EXPECT_EQ(stove->luckNumText->text, "100/100");
  makeEgg();
  EXPECT_EQ(stove->luckNumText->text, "0/100");
}

TEST_F(Stove, LimitsDropsPerDay) {
  eggs->dropItems = {{1400, 1000, 1}, {1401, 1000, 2}};
  auto collect = [&] {
    std::vector<int> found;
    while (int id = eggs->GetDropId()) {
      ElectricManager::AddTodayGetCount(id, 1);
      found.push_back(id);
    }
    std::ranges::sort(found);
    return found;
  };
  for (int day : {31, 32}) {  // 31 December and 1 January
    DateUtil::standsAt = DateUtil::ConvertToInt32(DateUtil::At(2026, 12, 1) + std::chrono::days(day - 1));
    EXPECT_EQ(collect(), (std::vector{1400, 1401, 1401})) << day;
  }
}

}  // namespace game
