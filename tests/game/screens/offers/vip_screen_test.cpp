#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "game/screens/offers/VipShowPanel.h"
#include "tests/game/screens/offers/Offers.h"

namespace game {

struct VipScreen : Offers {
  void SetUp() override {
    Offers::SetUp();
    make<VipManager>()->Initialize();
    VipShowPanel::Show("");
  }
  static VipShowPanel& screen() { return *VipShowPanel::instance; }
  static Ref<Button> button() { return screen().btnLabel->object().getInParents<Button>(); }
};

TEST_F(VipScreen, PurchaseSucceedsAfterScreenWasClosed) {
  EXPECT_EQ(screen().btnLabel->text, "购买");
  EXPECT_TRUE(screen().buyObj->isActive());
  screen().OnGetRewardButton();
  pay(false);
  EXPECT_EQ(count(ItemID::VIP), 0);
  play(4);
  screen().OnGetRewardButton();
  UIManager::instance->HidePanel("VipShowPanel", true);
  play(0.1);
  pay();
  EXPECT_EQ(count(ItemID::VIP), 1);
  EXPECT_EQ(count(103), 1);
  EXPECT_EQ(VipManager::instance->getVipLevel(), 1);
}

TEST_F(VipScreen, ShowsCorrectStateAfterClosingDuringClaim) {
  VipManager::instance->levelUp();
  for (int day = 1; day <= 3; ++day) {
    VipShowPanel::Show("");
    play(0.1);
    EXPECT_EQ(screen().btnLabel->text, "领取");
    EXPECT_FALSE(button()->isGrey);
    screen().OnGetRewardButton();
    EXPECT_EQ(count(ItemID::Coin), 500 * day);
    screen().OnGetRewardButton();  // an immediate second press
    play(day * 0.15);
    screen().OnClose();
    play(0.2);
    VipShowPanel::Show("");
    EXPECT_EQ(screen().btnLabel->text, "已领取");
    EXPECT_TRUE(button()->isGrey);
    play(2);
    DateUtil::standsAt += 86400;
    play(0.1);
    EXPECT_EQ(screen().btnLabel->text, "领取") << "must be updated on the open screen";
  }
}

}  // namespace game
