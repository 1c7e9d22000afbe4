// A player who presses everything at any time. Whatever he does, the program answers, logs no fault of its own and ends
// cleanly.
#include <csignal>
#include <random>

#include "tests/game/play/Game.h"

namespace game {
namespace {

const std::vector<std::string> calls{"SkillManager.UseWeaponSkill []",
                                     "SkillManager.UsePlayerNewSkill []",
                                     "SkillManager.UsePetSkill [3,0.5,2]",
                                     "SkillManager.UseProp [20,5]",
                                     "SkillManager.UseProp [21,5]",
                                     "SkillManager.RideDriver []",
                                     "SkillManager.FlyByPet []",
                                     "SkillManager.SpeedUp []",
                                     "PlayerAttackCtrl.UseSuperShield []",
                                     "PlayerAttackCtrl.UseSuperBomb []",
                                     "PlayerAttackCtrl.UseFrozenBomb []",
                                     "PlayerAttackCtrl.UseRoleSkill [3]",
                                     "PlayerAttackCtrl.UseMissile [[9,9,0]]",
                                     "PlayerControl.Resurrection []",
                                     "PlayerControl.OnStun [1]",
                                     "GroundManager.ReverseMoveDirection [true]",
                                     "GroundManager.EnterRainbowRoad [true]",
                                     "GroundManager.EnterRainbowRoad [false]",
                                     "ShipsControl.CallMech []",
                                     "ShipsControl.ChangeMechToRole []",
                                     "ShipsControl.startRide []",
                                     "ShipsControl.endRide []",
                                     "ShipsControl.StartRideAirShip []",
                                     "LevelModelManager.OnLevelEnd [false]",
                                     "CameraFollow.StartCameraFocus []",
                                     "CameraFollow.StopCameraFocus []",
                                     "SpawnManager.Clean []",
                                     "TutorialManager.EndTutorial []"};

class Chance : public testing::TestWithParam<unsigned> {
 protected:
  size_t pick(size_t n) { return source_() % n; }
  template <class T> const T& anyOf(const std::vector<T>& all) { return all[pick(all.size())]; }
  std::string anything() {
    size_t chance = pick(100);
    if (chance < 55) return "swipe " + anyOf<std::string>({"left", "right", "up", "down"});
    if (chance < 62) return "set Master.GameState " + anyOf<std::string>({"Running", "Running", "Pause"});
    if (chance < 66) return "key " + anyOf<std::string>({"w", "a", "s", "d", "1", "4", "escape"}) + " down";
    if (chance < 67) return "scene " + anyOf<std::string>({"2", "Menu"});
    return "call " + anyOf(calls);
  }

 private:
  std::mt19937 source_{GetParam()};
};

TEST_P(Chance, BreaksNothing) {
  signal(SIGPIPE, SIG_IGN);
  Game game;
  game("seed " + std::to_string(GetParam()));
  game("scene 2");
  game("set TutorialManager.skipTotorial true");
  game("step 6");
  std::string before;
  for (int i = 0; i < 300; ++i) {
    std::string command = anything();
    ASSERT_NE(game.ask(command), "") << command << " after " << before;  // a refusal is an answer, too
    game("step " + anyOf<std::string>({"0.02", "0.2", "0.7", "1.5"}) + " " + anyOf<std::string>({"30", "60", "144"}));
    before = command;
  }
  Json lines = game("log 1000");
  for (size_t i = 0; i < lines.size(); ++i) {
    std::string line = lines[i]["text"].text();
    EXPECT_EQ(line.find("that is none"), std::string::npos) << line;
  }
}
INSTANTIATE_TEST_SUITE_P(Seeds, Chance, testing::Values(1u, 2u, 3u, 4u));

}  // namespace
}  // namespace game
