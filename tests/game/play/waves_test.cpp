// Tests fights against waves of monsters. Instead of aiming, the tests use blasts around the hero.
#include <csignal>

#include "tests/game/play/Game.h"

namespace game {
namespace {

class WaveFight : public testing::TestWithParam<int> {
 protected:
  WaveFight() {
    signal(SIGPIPE, SIG_IGN);
    game("seed 1");
    game("scene Game");
    game("set TutorialManager.skipTotorial true");
  }
  void step(double seconds) { game("step " + std::to_string(seconds) + " " + std::to_string(GetParam())); }
  template <class F> bool waitFor(F isSo, double seconds) {
    for (; seconds > 0 && !isSo(); seconds -= 0.2) step(0.2);
    return seconds > 0;
  }
  // Kills all monsters until there are no more waves. `waves` is the path of the object that creates them, followed by
  // ":". It can be empty if there is only one such object.
  bool winWaves(const std::string& waves, double seconds) {
    return waitFor(
        [&] {
          if (game("get MonsterManager.monsters").size() > 0) game("call PlayerAttackCtrl.IptvClearAroundMonster []");
          return game("call " + waves + "MonsterGeneratorManager.hasFinished []").toBool();
        },
        seconds);
  }
  bool fights() { return game.text("Master.gameMode") == "Defense" && game.is("PlayerControl.isShootMode"); }
  Game game;
};

TEST_P(WaveFight, InStationEndsAndHeroRunsOn) {
  game("set ModelLevelManager.curLevelID 22");
  ASSERT_TRUE(waitFor([&] { return game.text("Master.GameState") == "Running"; }, 15));
  game("call GroundManager.ChangeCurGroundByConfig [1, 3, false]");
  ASSERT_TRUE(waitFor(
      [&] {
        game("set Character.isInvicinble true");
        return fights();
      },
      40));
  double z = game("get Player:SceneObject.position")[2].toDouble();
  game("call SkillManager.FlyByPet []");  // neither flying nor the armour ends the fight
  game("call ShipsControl.CallMech []");
  step(0.5);
  game("call ShipsControl.ChangeMechToRole []");
  step(0.5);
  EXPECT_TRUE(fights());
  ASSERT_TRUE(winWaves("", 60));
  EXPECT_EQ(game.number("MonsterGeneratorManager.waveID"), 3);
  EXPECT_NEAR(game("get Player:SceneObject.position")[2].toDouble(), z, 2);
  step(3);
  EXPECT_FALSE(fights());
  EXPECT_GT(game("get Player:SceneObject.position")[2].toDouble(), z + 20);
}

TEST_P(WaveFight, ForAllyEndsWithRescue) {
  bool isFirst = GetParam() == 30;
  game("set ModelLevelManager.curLevelID " + std::to_string(isFirst ? 22 : 28));
  game("scene Defence");
  const std::string stage = isFirst ? "Level_1/MonsterCreater:" : "Level_2/MonsterCreater:",
                    ally = "DefenseProtectObj.";
  ASSERT_TRUE(waitFor([&] { return game("find DefenseProtectObj").size() > 0 && fights(); }, 15));
  ASSERT_TRUE(waitFor([&] { return game.is(ally + "isDead"); }, 60));  // nobody defends the ally
  step(1);
  EXPECT_EQ(game.text("Master.GameState"), "Pause");
  game("call PlayerControl.Resurrection []");
  step(2.5);
  EXPECT_EQ(game.text("Master.GameState"), "Running");
  EXPECT_EQ(game.number(ally + "curHp"), game.number(ally + "Health"));

  ASSERT_TRUE(winWaves(stage, 90));
  EXPECT_TRUE(waitFor([&] { return game.text("Master.GameState") == "Pause"; }, 5));
  step(12);
  EXPECT_FALSE(game.is(ally + "isShowCG"));  // the cutscene has ended
  EXPECT_EQ(game.number("GameResultUI.overMessage.starNumber"), 3);
}

INSTANTIATE_TEST_SUITE_P(Rates, WaveFight, testing::Values(30, 144));

}  // namespace
}  // namespace game
