// Tests shooting levels: touch input, the hero's armour, shot types, upgrades and the tutorial.
#include <csignal>

#include "tests/game/play/Game.h"

namespace game {
namespace {

struct Finger {
  Game& game;
  bool isDown = false;

  Json monster(size_t i, const std::string& field) {
    return game("get MonsterManager.monsters." + std::to_string(i) + "." + field);
  }
  bool aimAt(size_t i) {
    if (monster(i, "curHealth").toDouble() <= 0 || !monster(i, "monsterTrans.activeInTree").toBool()) return false;
    auto place = monster(i, "monsterTrans.position");
    auto number = [&](size_t axis) { return std::to_string(place[axis].toDouble() + (axis == 1)); };
    auto seen = game("call Camera.worldToScreen [[" + number(0) + "," + number(1) + "," + number(2) + "]]");
    if (seen[2].toDouble() <= 0) return false;
    game((isDown ? "touch 1 move " : "touch 1 begin ") + std::to_string(seen[0].toDouble()) + " " +
         std::to_string(seen[1].toDouble()));
    return isDown = true;
  }
  void shoot() {
    size_t count = game("get MonsterManager.monsters").size();
    for (size_t i = 0; i < count; ++i)
      if (aimAt(i)) return;
    if (std::exchange(isDown, false)) game("touch 1 end 360 900");
  }
};

struct Level {
  int number, rate;
};
class Shooting : public testing::TestWithParam<Level> {};

TEST_P(Shooting, LevelIsWonByTouch) {
  signal(SIGPIPE, SIG_IGN);
  Game game;
  Finger finger{game};
  game("seed 1");
  game("scene Game");
  game("set TutorialManager.skipTotorial true");
  game("set ModelLevelManager.curLevelID " + std::to_string(GetParam().number));
  game("step 8");
  EXPECT_TRUE(game.is("PlayerControl.isShootMode"));
  for (int i = 0; i < 1500 && !game.is("LevelModelManager.isComplete"); ++i) {
    game.followGuide() ? void(finger.isDown = false) : finger.shoot();
    game("step 0.0667 " + std::to_string(GetParam().rate));
  }
  EXPECT_TRUE(game.is("LevelModelManager.isComplete"));
  EXPECT_EQ(game.number("LevelModelManager.curNum"), 20);
  EXPECT_GT(game.number("Healthy.healthyValue"), 0);
}
INSTANTIATE_TEST_SUITE_P(Levels, Shooting, testing::Values(Level{7, 60}, Level{12, 15}));

TEST(Armour, IsOfferedInFightsAndCalledOncePerRun) {
  Game game;
  game("scene Game");
  game("set TutorialManager.skipTotorial true");
  game("set ModelLevelManager.curLevelID 12");
  game("step 6");
  auto isOffered = [&] {
    return game("get Screens/UIPanel/GameRunPanel(Clone)/Content/Armour:SceneObject.activeInTree").toBool();
  };
  auto ask = [&] {
    for (int i = 0; i < 100 && !isOffered(); ++i) game("step 0.1");
    EXPECT_TRUE(game.press("GameRunPanel", "Content/Armour"));
    game("step 0.5");
    EXPECT_EQ(game.text("Master.GameState"), "Pause");
  };
  ask();
  EXPECT_TRUE(game.press("CallArmorPanel", "Close"));  // the player doesn't own the armour
  game("step 0.5");
  EXPECT_EQ(game.text("Master.GameState"), "Running");
  game("call ItemManager.AddItem [1100, 1]");
  ask();
  EXPECT_TRUE(game.press("CallArmorPanel", "Content/Call"));
  game("step 0.5");
  EXPECT_EQ(game.text("ShipsControl.playerObj"), "Player/Ships/Hero/Mech1");
  game("set ShipsControl.mechLeft 0.1");
  game("step 1");
  EXPECT_EQ(game.text("ShipsControl.playerObj"), "Player/Ships/Hero/Player_1(Clone)");
  EXPECT_TRUE(game.is("PlayerControl.isShootMode"));
  EXPECT_FALSE(isOffered());
}

TEST(ShotTypes, CanBeChosenByTouchAndRemoteControl) {
  for (std::string platform : {"desktop", "tvbox"}) {
    SCOPED_TRACE(platform);
    Game game("none", platform.c_str());
    game("scene Game");
    game("set TutorialManager.skipTotorial true");
    game("set ModelLevelManager.curLevelID 12");
    game("step 6");
    game("call GroundManager.ChangeCurGroundByConfig [1, 2, false]");
    auto areOffered = [&] {
      return game.is("Screens/UIPanel/GameRunPanel(Clone)/Content/Shots:SceneObject.activeInTree");
    };
    EXPECT_FALSE(areOffered());
    for (int i = 0; i < 200 && !areOffered(); ++i) game("step 0.1");
    int type = 0;
    for (const char* button : {"Seeking", "Tap", "Straight"}) {
      if (platform == "desktop") {
        EXPECT_TRUE(game.press("GameRunPanel", "Content/Shots/" + std::string(button)));
      } else {
        for (const char* way : {"down", "up"}) {
          game("key Digit4 " + std::string(way));
          game("step 0.05");
        }
      }
      game("step 0.1");
      EXPECT_EQ(game.number("BulletEmitter.shootBulletType"), ++type % 3);
    }
  }
}

TEST(HeroUpgrade, InPauseAppliesToCurrentRun) {
  Game game;
  game("scene Game");
  game("set TutorialManager.skipTotorial true");
  game("set ModelLevelManager.curLevelID 12");
  game("step 8");
  double health = game.number("Healthy.healthyValue");
  game("call GameRunUI.OnPause");
  game("step 0.5");
  ASSERT_TRUE(game.press("GamePausePanel", "Frame/Upgrade"));
  game("step 0.5");
  ASSERT_TRUE(game.press("RoleUpgradePanel", "Frame/Up/Upgrade"));  // the first upgrade is free
  game("step 0.5");
  EXPECT_EQ(game.number("BulletEmitter.level"), 2);
  EXPECT_EQ(game.number("Healthy.healthyValue"), health + 3);
  int hearts = int(health) / 3 + 1;
  EXPECT_EQ(game.text("PauseUI.currentDistance.text"), std::to_string(hearts));
  EXPECT_TRUE(game.is("Screens/UIPanel/GameRunPanel(Clone)/Content/Role/Heart" + std::to_string(hearts) +
                      ":SceneObject.activeInTree"));
}

TEST(ShootingTutorial, IgnoresPauseMenuButtons) {
  Game game;
  game("scene Game");
  game("set TutorialManager.skipTotorial true");
  game("set ModelLevelManager.curLevelID 7");
  game("step 6");
  auto isOn = [&] { return game.text("GuidUI.tutorialType") == "Shoot"; };
  for (int i = 0; i < 300 && !isOn(); ++i) game("step 0.1");
  game("key Escape down");
  game("step 0.5");
  EXPECT_TRUE(game.press("GamePausePanel", "Frame/Back"));
  game("step 0.5");
  EXPECT_TRUE(isOn());
}

}  // namespace
}  // namespace game
