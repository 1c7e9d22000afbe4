// Tests daily resets and the seven daily login gifts.
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "game/progression/pets/PetModelManager.h"
#include "game/screens/menu/DailyLoginPanel.h"
#include "game/screens/menu/LoginManager.h"
#include "tests/game/screens/draws/Screens.h"

namespace game {

static void setDate(int year, int month, int day, int hour = 12) {
  // Fixes the game's clock at one moment, stored as a plain tick count. Noon is the default, and
  // tests that care about midnight pass the hour.
  DateUtil::standsAt = DateUtil::At(year, month, day, hour).time_since_epoch().count();
}

struct Days : Draws {
  // Stored settings must survive this, or a second launch on the same day couldn't be told from
  // the first. The LoginManager comes last and compares the stored day with the clock.
  void launch() {  // simulates a restart of the program
    start();
    open();
    LoginManager::instance()->Initialize();
  }
};

TEST_F(Days, ResetCountersOncePerDay) {
  const std::vector<std::string> counters{"TODAY_POUND_TIMES", "IOS_FREEVIDEO_DAILY", "_currentOpenWingsGiftUICount",
                                          "_currentResurrectionGiftCount", "_freeDoubleShootGiftCount"};
  constexpr int lotteryTicket = 1801;
  struct {
    int year, month, day, hour;
    bool isNew;
    const char* stored;
  } launches[] = {
      {2026, 12, 30, 0, true, "2026_12_30_0"}, {2026, 12, 30, 23, false, "2026_12_30_1"},
      {2026, 12, 31, 0, true, "2026_12_31_0"}, {2026, 12, 30, 12, false, "2026_12_30_1"},  // the clock was set back
      {2027, 1, 1, 12, true, "2027_1_1_0"},    {2027, 1, 1, 13, false, "2027_1_1_1"},
  };
  // Each launch depends on the day stored by the one before. The stored text ends in 0 for a new
  // day and in 1 otherwise. Going back from 31 to 30 December is no new day, yet the earlier date
  // is stored. January 2027 must count as later although its month number is smaller.
  for (auto& [year, month, day, hour, isNew, stored] : launches) {
    SCOPED_TRACE(stored);
    // Set before the launch, 7 serves as a marker: a reset turns it into 0, and any other launch
    // must leave it alone.
    for (auto& counter : counters) PlayerUtils::Save(counter, 7);
    LoginManager::SHOW_IOS_FREEVIDEO_DAILY = 1;
    setDate(year, month, day, hour);
    launch();
    EXPECT_EQ(LoginManager::instance()->isNewDay, isNew);
    EXPECT_EQ(Settings::getText("LOGIN_DAY"), stored);
    for (auto& counter : counters) EXPECT_EQ(PlayerUtils::GetInt(counter, -1), isNew ? 0 : 7) << counter;
    EXPECT_EQ(LoginManager::SHOW_IOS_FREEVIDEO_DAILY, isNew ? 3 : 1);
    // The ticket doesn't pile up on new days, and the check below shows that a used one isn't
    // replaced the next day either.
    EXPECT_EQ(count(lotteryTicket), 1);
  }
  ItemManager::instance->UseItem(lotteryTicket, 1);
  setDate(2027, 1, 2);
  launch();
  EXPECT_EQ(count(lotteryTicket), 0);
  // A stored day that can't be read counts as a new day.
  Settings::setText("LOGIN_DAY", "yesterday");
  launch();
  EXPECT_TRUE(LoginManager::instance()->isNewDay);
}

TEST_F(Days, GiveSevenGifts) {
  make<PetModelManager>();
  setDate(2026, 12, 29);
  UIManager::instance->ShowPanel("DailyLoginPanel");
  auto panel = UIManager::instance->GetPanel("DailyLoginPanel")->get<DailyLoginPanel>();
  // Counts the gifts marked as received, since a true flag adds 1.
  auto taken = [&] {
    int n = 0;
    for (auto& gift : panel->rewardItems) n += gift->HasGetObj->isSelfActive();
    return n;
  };
  auto press = [&](int gifts, const char* tip) {
    panel->OnGetRewardClick();
    EXPECT_EQ(taken(), gifts);
    EXPECT_EQ(panel->BtnName->text, "已签到");
    EXPECT_EQ(panel->TipsLbl->text, tip);
  };
  EXPECT_EQ(panel->BtnName->text, "签 到");
  auto button = panel->BtnName->object().getInParents<Button>();
  EXPECT_FALSE(button->isGrey);
  EXPECT_EQ(panel->TipsLbl->text, "今天的礼物是500金币");
  press(1, "明天来领取20钻石");
  EXPECT_TRUE(button->isGrey);
  // A second press on the same day must change neither the marks nor the coins.
  press(1, "明天来领取20钻石");
  EXPECT_EQ(count(ItemID::Coin), 500);
  setDate(2027, 1, 1, 0);  // the player has missed some days, and a new year has begun
  // The panel stays open over the change of date and needs frames to notice it. Missed days cost
  // nothing: the second gift follows, not the fourth.
  play(0.1);
  EXPECT_FALSE(button->isGrey);
  EXPECT_EQ(panel->BtnName->text, "签 到");
  press(2, "明天来领取雷电鼠碎片");
  // Setting the clock back must not release another gift.
  setDate(2026, 12, 31);
  press(2, "明天来领取雷电鼠碎片");
  // Five more days give gifts 3 to 7, so a year later there is nothing left, and the totals below
  // would be higher if any gift were paid twice.
  for (int day = 2; day <= 6; ++day) {
    setDate(2027, 1, day);
    panel->OnGetRewardClick();
  }
  setDate(2028, 1, 1);
  press(7, "七日礼包已全部领取");
  EXPECT_EQ(count(ItemID::Coin), 2000);
  EXPECT_EQ(count(ItemID::Diamond), 140);
  EXPECT_EQ(count(ItemID::Shield), 5);
}

}  // namespace game
