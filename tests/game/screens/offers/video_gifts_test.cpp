// Tests gifts for watching videos.
#include "engine/core/Program.h"
#include "game/screens/offers/AdvertGifts.h"
#include "game/screens/offers/PlayFreeVideoButton.h"
#include "game/services/channel/QBZSDK.h"
#include "game/ui/framework/NoticeUI.h"
#include "tests/game/screens/offers/Offers.h"

namespace game {

struct VideoGifts : Offers {
  void SetUp() override {
    Offers::SetUp();
    Program::isPlaying = false;  // simulates the editor, where every video counts as watched
  }
  void TearDown() override {
    Program::isPlaying = true;
    Offers::TearDown();
  }
};

TEST_F(VideoGifts, IncludeDiamondsAndCoins) {
  auto button = make<PlayFreeVideoButton>();
  int diamonds = count(ItemID::Diamond);
  button->giveDiamondNum = 10;
  button->giveCoinNum = 5000;
  button->OnClickPlayVideo(-7);
  EXPECT_EQ(count(ItemID::Diamond), diamonds + 10);
  EXPECT_EQ(count(ItemID::Coin), 5000);
}

TEST_F(VideoGifts, OfferWingsForFewSeconds) {
  WingsGiftUI::Show();
  NoticeUI::Show("?", nullptr, nullptr, false, 1500);
  play(9);  // the countdown stops while a dialog covers the offer
  NoticeUI::instance->Close();
  play(3.8);
  EXPECT_TRUE(isOpen(WingsGiftUI::panelName));
  play(0.5);
  EXPECT_FALSE(isOpen(WingsGiftUI::panelName));
  EXPECT_EQ(count(506), 0);
  for (int video = 0; video < 2; ++video) {
    WingsGiftUI::Show();
    WingsGiftUI::instance->OnFreeVideoButtonClick();
    EXPECT_FALSE(isOpen(WingsGiftUI::panelName));
    EXPECT_EQ(count(506), 1);
    play(0.1);
  }
}

}  // namespace game
