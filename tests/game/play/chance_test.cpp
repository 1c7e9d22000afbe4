// Tests the game with random input. Whatever the player does, the program must keep responding, never use a null
// reference, and exit cleanly.
#include <csignal>
#include <random>

#include "tests/game/play/Game.h"

namespace game {
namespace {

// Sends random swipes, keys and direct calls to a game process and checks that it survives them.
// RandomPlayer draws the commands from a seeded generator, so a failing test can be repeated with
// the same choices. RandomInput also changes scenes and frame rates, and requires an answer to
// each command and a log without null references. AnyRun plays several runs in one process: after
// a burst of commands it releases the keys, lets effects expire, brings the run back to normal,
// ends the level and expects exactly one result.
const std::vector<std::string> calls{"SkillManager.UseWeaponSkill []",
                                     "SkillManager.UsePlayerNewSkill []",
                                     "SkillManager.UsePetSkill [3,0.5,2]",
                                     "SkillManager.UseProp [20,5]",
                                     "SkillManager.UseProp [21,5]",
                                     "SkillManager.RideDriver []",
                                     "SkillManager.FlyByPet []",
                                     "SkillManager.SpeedUp []",
                                     "SkillManager.UseMagnet []",
                                     "SkillManager.GrowUp []",
                                     "SkillManager.CreateSkillCG []",
                                     "PlayerControl.OnDead []",
                                     "KVUIInterface.ShowResurrect []",
                                     "KVUIInterface.SaveGameStateAndPause []",
                                     "KVUIInterface.ReverseGameState []",
                                     "PlayerAttackCtrl.UseSuperShield []",
                                     "PlayerAttackCtrl.UseSuperBomb []",
                                     "PlayerAttackCtrl.UseFrozenBomb []",
                                     "PlayerAttackCtrl.UseRoleSkill [3]",
                                     "PlayerAttackCtrl.UseMissile [[9,9,0]]",
                                     "PlayerControl.Resurrection []",
                                     "PlayerControl.OnStun [1]",
                                     "PlayerControl.RunBackAndFreeShoot []",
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

class RandomPlayer {  // chooses random commands
 public:
  // Without ignoring SIGPIPE, writing to a crashed game would kill the test program. Now ask()
  // returns an empty line instead, which the test can report.
  explicit RandomPlayer(unsigned seed) : source_(seed) { signal(SIGPIPE, SIG_IGN); }
  // n must not be 0.
  size_t pick(size_t n) { return source_() % n; }
  // Returns a reference into the list. If the list is a temporary, the result must be used within
  // the same expression.
  template <class T> const T& randomElement(const std::vector<T>& all) { return all[pick(all.size())]; }
  std::string anything() {
    // Of 100 values, 55 give a swipe, 5 resume the game, 6 press a key and the remaining 34 make a
    // call from the table.
    size_t chance = pick(100);
    if (chance < 55) return "swipe " + randomElement<std::string>({"left", "right", "up", "down"});
    if (chance < 60) return "call KVUIInterface.ResumeGame []";
    // Keys are only pressed here, never released. AnyRun therefore releases all of them itself.
    if (chance < 66)
      return "key " +
             randomElement<std::string>({"w", "a", "s", "d", "digit1", "digit2", "digit3", "digit4", "escape"}) +
             " down";
    return "call " + randomElement(calls);
  }

 private:
  std::mt19937 source_;
};

class RandomInput : public testing::TestWithParam<unsigned> {};

TEST_P(RandomInput, DoesntBreakTheGame) {
  RandomPlayer player(GetParam());
  Game game;
  // The game's own random numbers are seeded too, not just the choice of commands.
  game("seed " + std::to_string(GetParam()));
  game("scene 2");
  game("set TutorialManager.skipTotorial true");
  game("step 6");
  std::string before;
  for (int i = 0; i < 300; ++i) {
    // One command in a hundred, on average, loads a scene in the middle of whatever is going on.
    std::string command =
        player.pick(100) ? player.anything() : "scene " + player.randomElement<std::string>({"2", "Menu"});
    // an error message is fine, but there must be a response
    ASSERT_NE(game.ask(command), "") << command << " after " << before;
    game("step " + player.randomElement<std::string>({"0.02", "0.2", "0.7", "1.5"}) + " " +
         player.randomElement<std::string>({"30", "60", "144"}));
    // Remembered for the failure message, since a crash may have been caused by the previous
    // command.
    before = command;
  }
  Json lines = game("log 1000");
  for (size_t i = 0; i < lines.size(); ++i) {
    std::string line = lines[i]["text"].toText();
    EXPECT_EQ(line.find("used a null reference"), std::string::npos) << line;
  }
}
INSTANTIATE_TEST_SUITE_P(Seeds, RandomInput, testing::Values(1u, 2u, 3u, 4u));

// After any sequence of commands, the run must continue normally, and it must be possible to finish it.
class AnyRun : public testing::TestWithParam<int> {};  // parameter: frames per second

TEST_P(AnyRun, ContinuesAndEnds) {
  int rate = GetParam();
  // The frame rate also serves as the seed, so each rate gets its own sequence.
  RandomPlayer player{unsigned(rate)};
  Game game;
  auto step = [&](const std::string& seconds) { game("step " + seconds + " " + std::to_string(rate)); };
  auto results = [&] {  // returns how many times the current run has logged its result
    int found = 0;
    Json lines = game("log 1000");
    for (size_t i = 0; i < lines.size(); ++i) {
      std::string line = lines[i]["text"].toText();
      // Starts counting anew whenever a run is loaded. A log with a finish, a load and another
      // finish thus gives 1, not 2.
      if (line.find("OnSpawnLoaded") != line.npos) found = 0;
      found += line.find("[GameFinish]") != line.npos;
    }
    return found;
  };
  auto hasEnded = [&] { return game("call RunKeeper.hasEnded []").toBool(); };
  auto place = [&] {
    auto scene = game.text("Scenes.currentName");
    return scene == "Defence" ? "Game" : scene;  // some levels are played in this scene
  };
  const char* more = getenv("RUNS");  // number of runs; the default is 8
  for (int run = 1; run <= (more ? atoi(more) : 8); ++run) {
    // Uses ask() because an error is acceptable here, whereas game() would throw. The level is
    // between 1 and 40.
    game.ask("set ModelLevelManager.curLevelID " + std::to_string(1 + player.pick(40)));
    if (run == 1) game("scene 2");
    // The menu must be reached first: the finished run is still in the game scene, so waiting for
    // "Game" alone would succeed at once. Each scene gets up to 120 steps of 0.1 seconds.
    for (std::string scene : {"Menu", "Game"})  // through the result screen and the menu
      for (int i = 0; run > 1 && i < 120 && place() != scene; ++i) {
        if (!game.press("GameResultPanel", "Next")) game.pressOn();
        step("0.1");
      }
    ASSERT_EQ(place(), "Game");
    game("set TutorialManager.skipTotorial true");
    // Waits 10 seconds at most for the run to start.
    for (int i = 0; i < 20 && game.text("Master.GameState") != "Running"; ++i) step("0.5");
    std::string done;
    for (int i = 0; i < 25; ++i) {
      std::string command = player.anything();
      // A skipped command still counts towards the 25, so the loop ends even if the run is over
      // early.
      if (hasEnded() && !command.starts_with("call")) continue;  // the back key would close the result screen
      done += command + "\n";
      game.ask(command);
      step(player.randomElement<std::string>({"0.02", "0.1", "0.4", "1"}));
    }
    SCOPED_TRACE(done);
    for (std::string key : {"w", "a", "s", "d", "digit1", "digit2", "digit3", "digit4", "escape"})
      game("key " + key + " up");
    step("8");  // until everything that was started has ended
    // The result screen can be open without the run counting as ended. Such a run can't be
    // continued, so the checks are skipped and the next pass leaves through that screen.
    bool hasGivenUp = !hasEnded() && !game("call UIManager.GetPanel [\"GameResultPanel\"]").isNull();
    if (hasGivenUp) continue;
    auto isOn = [&] {
      return hasEnded() || (game.text("Master.GameState") == "Running" && !game.is("TutorialManager.isShowUI"));
    };
    // An empty list in the answer means that nothing is holding the run any more.
    auto holds = [&] { return game.ask("call RunKeeper.holders []"); };
    auto isFree = [&] { return isOn() && holds().find("[]") != std::string::npos; };
    game("call KVUIInterface.ResumeGame []");
    // Allows 20 seconds. Each round tries whatever may be blocking the run: a revive screen, a
    // tutorial, or a wait for one of four swipes, which take turns.
    for (int i = 0; i < 40 && !isFree(); ++i) {  // a level script's slow motion may have to end first
      game.pressWhenDead("Revive");
      game.followGuide();
      // in case a tutorial is waiting for a swipe
      game(std::vector<std::string>{"swipe up", "swipe down", "swipe left", "swipe right"}[size_t(i) % 4]);
      step("0.5");
    }
    EXPECT_TRUE(isFree()) << game.text("Master.GameState") << holds();
    // Slow motion or a freeze that was never undone would show up in the time scale or in one of
    // the two clocks.
    EXPECT_EQ(game.number("Time.scale"), 1);
    EXPECT_FALSE(game.is("Root:GlobalClock.paused"));
    EXPECT_FALSE(game.is("Monster:GlobalClock.paused"));
    // The run may have ended already. Ending it again must not log a second result.
    game("call LevelModelManager.OnLevelEnd [false]");
    step("8");
    // Stops the test on failure, because the next run starts from this run's result screen.
    ASSERT_EQ(results(), 1) << game.text("Master.GameState");
    EXPECT_EQ(game.text("Master.GameState"), "Pause");
  }
}
INSTANTIATE_TEST_SUITE_P(Rates, AnyRun, testing::Values(15, 30, 60, 144));

}  // namespace
}  // namespace game
