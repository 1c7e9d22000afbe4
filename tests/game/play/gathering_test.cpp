// Tests the offer of a gift pack with all heroes during the boss fight in level 20.
#include "tests/game/play/Game.h"

namespace game {

TEST(HeroGathering, IsOfferedOncePerRunAndBossRemains) {
  Game game("none", "android");
  game("scene 0");
  game("step 1");
  game("call Consent.give []");
  game("step 5");
  game("scene Game");
  game("set TutorialManager.skipTotorial true");
  game("set ModelLevelManager.curLevelID 20");
  int offers = 0;
  auto runOn = [&](int halfSeconds, auto isEnough) {
    for (int i = 0; i < halfSeconds && !isEnough(); ++i) {
      game("step 0.5");
      if (game.text("Master.GameState") != "Die") continue;
      game("call KVUIInterface.PlayerResurrection []");
      game("call SkillControl.StartRideDriver [1000]");  // carries him over the pit into which he fell
    }
  };
  auto isOffered = [&] { return game("find GameGiftsPanel").size() > 0; };
  runOn(400, isOffered);
  ASSERT_TRUE(isOffered());
  EXPECT_GT(game("find PetBossCtrl").size(), 0u);
  EXPECT_EQ(game.text("Master.GameState"), "Pause");
  EXPECT_TRUE(game.press("GameGiftsPanel", "Close"));
  game("step 2");
  EXPECT_EQ(game.text("Master.GameState"), "Running");
  EXPECT_EQ(game("find VRNShow").size(), 0u);
  runOn(60, [&] { return (offers += isOffered()) > 0; });
  EXPECT_EQ(offers, 0);
  EXPECT_GT(game("find PetBossCtrl").size(), 0u);
}

}  // namespace game
