// Tests scripted moments in levels as a player experiences them.
#include <csignal>

#include "tests/game/play/Game.h"

namespace game {
namespace {

class Scripts : public testing::TestWithParam<int> {
 protected:
  Scripts() {
    signal(SIGPIPE, SIG_IGN);
    game("seed 1");
  }
  // Starts the level and skips the beginning of its road plan. `behind` is the last part that is skipped: "1, 4" is the
  // fourth entry in the plan's first list.
  void begin(int level, const std::string& behind) {
    game("scene Game");
    game("set TutorialManager.skipTotorial true");
    game("set ModelLevelManager.curLevelID " + std::to_string(level));
    game("step 3");
    while (game.text("Master.GameState") != "Running") step(0.1);
    game("call GroundManager.ChangeCurGroundByConfig [" + behind + ", false]");
  }
  void step(double seconds) { game("step " + std::to_string(seconds) + " " + std::to_string(GetParam())); }
  double z(const std::string& object) { return game("get " + object + "position")[2].toDouble(); }
  std::string road() {
    auto path = game.text("GroundManager.curGround");
    return path.substr(path.rfind('/') + 1);
  }
  template <class F> bool waitFor(F isSo, double seconds = 12) {
    for (; seconds > 0 && !isSo(); seconds -= 0.1) step(0.1);
    return seconds > 0;
  }
  Game game;
};

TEST_P(Scripts, SlowMotionBeforeJumpEnds) {
  begin(2, "1, 4");
  ASSERT_TRUE(waitFor([&] { return road() == "Road_2_6"; }));
  double pit = z("GroundManager.curGround.trackNodes.0.nodes.0.") + 64;
  ASSERT_TRUE(waitFor([&] { return game.number("Time.scale") < 0.5; }));
  EXPECT_FALSE(game.is("Master.canPause"));
  while (z("Player:SceneObject.") < pit - 4) step(1 / 30.);
  game("swipe up");
  EXPECT_TRUE(waitFor([&] { return z("Player:SceneObject.") > pit + 20; }));
  step(1);
  EXPECT_EQ(game.text("Master.GameState"), "Running");
  EXPECT_EQ(game.number("Time.scale"), 1);
  EXPECT_TRUE(game.is("Master.canPause"));
}

TEST_P(Scripts, ForkIsChosenByTouch) {
  begin(21, "1, 6");
  ASSERT_TRUE(waitFor([&] { return game.text("Master.gameMode") == "PassCGing"; }));
  double place = z("Player:SceneObject.");
  step(3);
  EXPECT_NEAR(z("Player:SceneObject."), place, 0.01);
  game("touch 1 begin 665 629");  // the button in the middle of the right edge
  step(0.1);
  game("touch 1 end 665 629");
  ASSERT_TRUE(waitFor([&] { return game.text("Master.gameMode") == "NormalRun"; }));
  EXPECT_TRUE(road().starts_with("Road_2_")) << road();
  step(1);
  EXPECT_GT(z("Player:SceneObject."), place + 15);
}

TEST_P(Scripts, HeroRollsBelowPipesAndStopsEvenIfHeFliesPastThem) {
  for (bool flies : {false, true}) {
    begin(8, "1, 3");
    game("set Healthy.healthyValue 100");
    ASSERT_TRUE(waitFor([&] { return game.is("Character.isRollLoop"); }));
    game("swipe up");
    step(0.1);
    EXPECT_FALSE(game.is("Character.isJump"));
    if (flies) game("call SkillControl.StartFly [4, 2]");
    ASSERT_TRUE(waitFor([&] { return !game.is("Character.isRollLoop") && !game.is("Character.isFly"); }));
    game("swipe up");
    step(0.1);
    EXPECT_TRUE(game.is("Character.isJump"));
  }
}

INSTANTIATE_TEST_SUITE_P(Rates, Scripts, testing::Values(30, 144));

}  // namespace
}  // namespace game
