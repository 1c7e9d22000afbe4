// Tests that a run starts like the first one, whatever state the previous run was left in.
#include "tests/game/play/Game.h"

namespace game {
namespace {

// Starts a run and returns its state two seconds after the hero starts running.
std::string play(Game& game, int level) {
  game("scene Game");
  game("set TutorialManager.skipTotorial true");
  game("set ModelLevelManager.curLevelID " + std::to_string(level));
  for (int i = 0; i < 100 && game.text("Master.GameState") != "Running"; ++i) game("step 0.1");
  game("step 2");
  std::string all = "holders " + game("call RunKeeper.holders []").write();
  for (const char* place :
       {"Master.GameState", "Master.gameMode", "Master.canPause", "Time.scale", "SkillManager.canUseSkill",
        "PlayerControl.currentSpeed", "PlayerControl.isShootMode", "PlayerModelController.roleIndex",
        "Healthy.healthyValue", "Character.isInvicinble", "Character.isFly", "Character.isRunBack",
        "GroundManager.isReverse", "CameraFollow.cam.fieldOfView", "CameraFollow.cam.farClip",
        "MusicManager.audioGame.volume", "UIManager.showUIList"})
    all += std::string("\n") + place + " " + game(std::string("get ") + place).write();
  return all;
}

TEST(NextRun, StartsLikeFirstHoweverLastOneWasLeft) {
  Game game;
  game("scene Loader");
  game("step 3");
  std::string first = play(game, 4);
  EXPECT_NE(first.find("Running"), std::string::npos) << first;
  struct {
    int level;
    const char* moment;
  } left[] = {{4, "call SkillControl.StartFly [1000, 2]"},
              {5, "call PlayerControl.OnDead []"},
              {5, "call ShipsControl.CallMech []"},
              {5, "call SkillManager.UsePlayerNewSkill []"},
              {5, "call PlayerControl.RunBackAndFreeShoot []"},
              {5, "call GroundManager.EnterRainbowRoad [true]"},
              {5, "call LevelModelManager.OnLevelEnd [false]"},
              {5, "key escape down"},
              {7, "step 14"}};  // in the middle of a stationary fight
  for (auto& [level, moment] : left) {
    play(game, level);
    game(moment);
    game("step 0.7");
    game("call KVUIInterface.GotoMenuScene []");
    for (int i = 0; i < 100 && game.text("Scenes.currentName") != "Menu"; ++i) game("step 0.1");
    game("step 1");
    EXPECT_EQ(play(game, 4), first) << moment;
  }
}

}  // namespace
}  // namespace game
