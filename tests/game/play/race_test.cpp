// Tests the race against a rival, from the menu and back.
#include "tests/game/play/Game.h"

namespace game {
namespace {

class Race {
 public:
  Race() {
    game("seed 1");
    game("scene 0");
    game("step 4");
    game.press("UIUserPrivacy", "Frame/Agree");
    game("step 1");
  }
  void start() {
    EXPECT_TRUE(game.press("MainPanel", "Right/Race"));
    game("step 0.5");
    EXPECT_TRUE(game.press("ActivityPanel", "Start"));
    game.press("ActivityPanel", "Start");  // a second tap in the same frame
    waitFor([&] { return game.text("Scenes.currentName") == "Race" && game.text("Master.GameState") == "Running"; });
    game("step 6");  // long enough to collect some coins
  }
  template <class Condition> void waitFor(Condition isSo) {
    for (int i = 0; i < 300 && !isSo(); ++i) game("step 0.1");
    EXPECT_TRUE(isSo());
  }
  int64_t coins() { return game("call ItemManager.GetItem [2]")["Count"].toInt(); }
  bool hasResult() { return game("find GameResultUI").size(); }

  Game game;
};

TEST(RaceMode, PaysOnceAndReturnsToLevels) {
  Race race;
  Game& game = race.game;
  game("set ModelLevelManager.curLevelID 1");  // winning the race must not count for the last selected level
  race.start();
  int64_t before = race.coins();
  game("call DynamicData.SetRunScore [1300]");
  game("step 0.1");
  EXPECT_EQ(game("get GameRunUI.nowStar").toInt(), 2) << "two thirds of the rival's score must give two stars";
  game("call DynamicData.SetRunScore [1900]");
  game("call DynamicData.SetRunScore [100000]");
  race.waitFor([&] { return race.hasResult(); });
  EXPECT_EQ(game("get GameResultUI.overMessage.starNumber").toInt(), 3);
  int64_t brought = std::stoll(game.text("GameResultUI.coins.text"));
  EXPECT_GT(brought, 0);
  EXPECT_EQ(race.coins(), before + brought);
  EXPECT_EQ(game("call ModelLevelManager.getLevelStarNumer [1]").toInt(), 0);
  for (int i = 0; i < 50; ++i, game("step 0.05")) {  // the stars shake the panel
    Json place = game("get Screens/UIPanel/GameResultPanel(Clone):SceneObject.localPosition");
    ASSERT_EQ(place[2].toDouble(), 0) << "the run's buttons would cover the panel";
  }

  EXPECT_TRUE(game.press("GameResultPanel", "Next"));
  game.press("GameResultPanel", "Back");
  race.waitFor([&] { return game.text("Scenes.currentName") == "Menu"; });
  EXPECT_EQ(race.coins(), before + brought);
  race.waitFor([&] { return game.press("ActivityPanel", "Close"); });  // the menu offers another race
  for (int i = 0; i < 200 && game.text("Scenes.currentName") == "Menu"; ++i) {
    game.pressOn();
    game("step 0.1");
  }
  EXPECT_EQ(game.text("Scenes.currentName"), "Game") << "the next run must be a level, not another race";
}

TEST(RaceMode, IsLostWithoutInput) {
  Race race;
  Game& game = race.game;
  race.start();
  race.waitFor([&] { return game("find GameRessurectPanel").size() > 0; });
  game("step 1");
  EXPECT_TRUE(game.pressWhenDead("Close"));
  game("step 1");
  ASSERT_TRUE(race.hasResult());
  EXPECT_EQ(game("get GameResultUI.overMessage.starNumber").toInt(), 0);
}

}  // namespace
}  // namespace game
