// Tests the console commands the way a script would use them.
#include <stb/stb_image.h>

#include <csignal>

#include "engine/data/Files.h"
#include "tests/SimpleDisk.h"
#include "tests/game/play/Game.h"

namespace {
using namespace engine;
using game::Game;

struct Console : testing::Test {
  Console() { signal(SIGPIPE, SIG_IGN); }  // writing to the program after `quit` must not end the test
  Game play{"none", "android"};
  std::string value(const std::string& command) { return play(command).write(); }
};

TEST_F(Console, LoadsScenesAndShowsTheirTrees) {
  EXPECT_EQ(play.ask("scene PictureSample"), R"({"ok":true,"value":"PictureSample"})");
  EXPECT_EQ(play.ask("scene Nowhere"), R"({"ok":false,"error":"scene 'Nowhere' not found"})");
  EXPECT_EQ(value("get Scenes.currentName"), R"("PictureSample")");
  EXPECT_EQ(value("find Light"), R"(["Sun"])");
  EXPECT_EQ(value("tree Sun"), R"({"name":"Sun","components":["Light"]})");
  Json all = play("tree / 1");
  EXPECT_EQ(all[0]["name"].toText(), "Surroundings");
  EXPECT_TRUE(all[0].has("components"));
  EXPECT_FALSE(all[3].has("children"));
  EXPECT_GT(all[3]["childCount"].toInt(), 5);
  EXPECT_TRUE(play("tree Road 1").has("children"));
  EXPECT_EQ(value("scene 0"), R"("Loader")");  // scenes can also be loaded by their index
}

TEST_F(Console, ReturnedPathsLeadBackToTheirObjects) {
  play("scene PictureSample");
  play("set Fountain:SceneObject.name Piece1");  // a child of the road has the same name and comes first
  EXPECT_EQ(value("find ParticleSystem"), R"(["Piece1"])");
  EXPECT_EQ(value("get Piece1:SceneObject.parent"), "null");
  EXPECT_EQ(value("get Piece2:SceneObject.parent"), R"("Road")");
  play(R"(set Sun:SceneObject.name "Old Sun")");
  EXPECT_EQ(value("find Light"), R"(["Old Sun"])");
  EXPECT_EQ(value(R"(set "Old Sun:SceneObject.name" "The \"Sun\"")"), "null");
  EXPECT_EQ(value(R"(get "The \"Sun\":Light.intensity")"), "0.8");
}

TEST_F(Console, ReadsWritesAndCallsMembers) {
  play("scene PictureSample");
  const std::pair<const char*, const char*> cases[] = {
      {"get Program.platform", R"("Android")"},
      {"get Sun:Light.intensity", "0.8"},
      {"set Light.intensity 2", "null"},
      {"get Light.intensity", "2"},
      {"get Sun:SceneObject.scale", "[1,1,1]"},
      {"set Sun:SceneObject.position [1, 2, 3]", "null"},
      {"get Sun:SceneObject.position.y", "2"},
      {"get Camera.clearFlags", R"("Colour")"},
      {"set Camera.clearFlags Depth", "null"},
      {"get Camera.clearFlags", R"("Depth")"},
      {"set Camera.background [0.5, 0, 0]", "null"},
      {"get Camera.background", "[0.5,0,0,1]"},
      {"get Camera.target", "null"},
      {"get Road/Piece1:SceneObject.parent", R"("Road")"},
      {"get Road/Piece1:SceneObject.parent.childCount", "10"},
      {"set Sun:Component.enabled false", "null"},
      {"get Light.enabled", "false"},
      {"get Time.scale", "1"},
      {"call ParticleSystem.clear []", "null"},
      {"call ParticleSystem.emit [3]", "null"},
      {"call ParticleSystem.isAlive", "true"},
      {"call Road/Piece1:SceneObject.parent.setActive [false]", "null"},
      {"get Road:SceneObject.active", "false"},
      {"set Road:SceneObject.active true", "null"},
      {"send Fountain emit 2", "true"},
      {"send Fountain stop", "true"},
      {"send Fountain nonsense 1", "false"},
  };
  for (auto& [command, answer] : cases) EXPECT_EQ(value(command), answer) << command;
}

TEST_F(Console, ReportsErrors) {
  play("scene PictureSample");
  const std::pair<const char*, const char*> cases[] = {
      {"dance", "unknown command 'dance'"},
      {"get", "missing argument after 'get'"},
      {"get Sun", "Class.member"},
      {"get Moon:Light.intensity", "object 'Moon' not found"},
      {"get Sun:Camera.depth", "'Sun' has no Camera"},
      {"get Lihgt.intensity", "did you mean 'Light'?"},
      {"get Light.intensty", "did you mean 'intensity'?"},
      {"set Light.intensity bright", "'bright' is not a number"},
      {"set Camera.clearFlags Deph", "did you mean 'Depth'?"},
      {"set Sun:SceneObject.childCount 3", "can only be read"},
      {"call ParticleSystem.emit []", "takes 1 arguments"},
      {"call ParticleSystem.emitt [1]", "did you mean 'emit'?"},
      {"call Road/Piece1:SceneObject.parent.setActiv [true]", "did you mean 'setActive'?"},
      {"call LogSender.CurLevel []", "the call failed: LogSender, CurLevel"},  // the game data isn't initialized
      {"spawn Nothing", "template 'Nothing' not found"},
      {"send Fountain emit many", "'many' is not a whole number"},
      {"step soon", "'soon' is not a number"},
      {"step 1 0", "the rate must be between"},
      {"step 1e300", "the time must be between"},
      {"key Nothing down", "key 'Nothing' not found"},
      {"key Left sideways", "expected down or up"},
      {"touch 1 begin 5", "a number is missing"},
      {"touch 1 press 5 5", "expected begin, move or end"},
      {"swipe away", "left, right, up or down"},
      {"focus away", "lost or gained"},
      {"shot here.png", "no picture was saved"},
      {"log 1e300", "is not a whole number"},
  };
  for (auto& [command, problem] : cases) {
    std::string line = play.ask(command);
    EXPECT_EQ(line.find(R"({"ok":false,"error":)"), 0u) << command << ": " << line;
    EXPECT_NE(line.find(problem), std::string::npos) << command << ": " << line;
  }
}

TEST_F(Console, TimePassesOnlyInSteps) {
  double now = play("get Time.now").toDouble();
  int frames = play("get Time.frames").toInt();
  EXPECT_NEAR(play("step 0.5").toDouble(), now + 0.5, 1e-4);
  EXPECT_EQ(play("get Time.frames").toInt(), frames + 30);
  play("step 0.5 20");
  EXPECT_EQ(play("get Time.frames").toInt(), frames + 40);
  EXPECT_EQ(play("stats")["frameMilliseconds"]["count"].toInt(), 40);
}

TEST_F(Console, SimulatesInput) {
  play("touch 3 begin 10 20");
  EXPECT_EQ(value("call Input.touches"), "[]");
  play("step 0.01");
  EXPECT_EQ(value("call Input.touches"), R"([{"id":3,"phase":"Began","position":[10,20],"delta":[0,0]}])");
  play("touch 3 move 15 20");
  play("step 0.01");
  EXPECT_EQ(value("call Input.pointer"), "[15,20]");
  play("touch 3 end 15 20");
  play("step 0.1");
  EXPECT_EQ(value("call Input.isPointerDown"), "false");
  play("swipe left");
  play("step 0.05");
  EXPECT_EQ(value("call Input.isPointerDown"), "true");
  play("focus lost");
  play("focus gained");
  play("step 0.05");
  EXPECT_EQ(value("call Input.isPointerDown"), "false");
  play("key Escape down");
  play("key Escape up");
}

TEST_F(Console, ReportsStatsAndLogAndQuits) {
  Json stats = play("stats");
  for (auto* key : {"frameMilliseconds", "objects", "components", "drawCalls", "memory"})
    EXPECT_TRUE(stats.has(key)) << key;
  for (auto* key : {"median", "p99", "worst"}) EXPECT_TRUE(stats["frameMilliseconds"].has(key)) << key;
  play.ask("scene Nowhere");
  EXPECT_EQ(value("log 1"), R"([{"level":"Error","text":"scene 'Nowhere' not found"}])");
  EXPECT_EQ(play.ask("quit"), R"({"ok":true,"value":null})");
  EXPECT_EQ(play.ask("stats"), "");
}

TEST_F(Console, AWindowCantBeOpenedWithoutADisplay) {
  // SDL also looks for a Wayland display in XDG_RUNTIME_DIR.
  std::string command =
      "env -u DISPLAY -u WAYLAND_DISPLAY -u XDG_RUNTIME_DIR -u SDL_VIDEODRIVER timeout 20 \"$RUNNER\" --data '" +
      play.folder + "/other' 2>/dev/null";
  int status = system(command.c_str());
  EXPECT_TRUE(WIFEXITED(status) && WEXITSTATUS(status) == 1);
}

TEST(Consoles, CanStartTogetherInANewDataFolder) {
  std::string folder = testing::TempDir() + "shared" + std::to_string(getpid());
  auto start = [&](const std::string& command) {
    return popen(("\"$RUNNER\" --console --data '" + folder + "' <<'END'\n" + command + "\nEND").c_str(), "r");
  };
  auto finish = [](FILE* game) {
    std::string answer;
    for (int c; (c = fgetc(game)) != EOF;) answer += char(c);
    EXPECT_EQ(pclose(game), 0);
    return answer;
  };
  std::vector<FILE*> games;
  for (std::string key : {"A", "B", "C", "D"}) games.push_back(start("call PlayerUtils.Save [\"" + key + "\", \"1\"]"));
  for (auto* game : games) finish(game);
  for (std::string key : {"A", "B", "C", "D"})
    EXPECT_EQ(finish(start("call PlayerUtils.HasKey [\"" + key + "\"]")), "{\"ok\":true,\"value\":true}\n") << key;
  std::filesystem::remove_all(folder);
}

TEST(Consoles, KeepProgressButDontShareItOnADiskWithoutLocks) {
  refuseLocks();
  if (IsSkipped()) return;
  Game play;
  play("call PlayerUtils.Save [\"A\", \"1\"]");
  std::string other = "\"$RUNNER\" --console --data '" + play.folder + "' </dev/null 2>/dev/null";
  int status = system(other.c_str());
  EXPECT_TRUE(WIFEXITED(status) && WEXITSTATUS(status) == 1);
  play.restart();
  EXPECT_TRUE(play("call PlayerUtils.HasKey [\"A\"]").toBool());
}

// Takes a screenshot of the sample scene without a display. The renderer's own tests check its contents.
TEST(Shots, CanBeTakenWithoutADisplay) {
  for (auto* name : {"DISPLAY", "WAYLAND_DISPLAY"}) unsetenv(name);
  Game play("offscreen");
  play("scene PictureSample");
  play("step 1.5");
  std::string file = play.folder + "/shot.png";
  EXPECT_EQ(play("shot " + file + " 320 180").toText(), file);
  auto bytes = Files::read(file);
  ASSERT_TRUE(bytes);
  int width = 0, height = 0, channels = 0;
  ASSERT_TRUE(stbi_info_from_memory(reinterpret_cast<const stbi_uc*>(bytes->data()), int(bytes->size()), &width,
                                    &height, &channels));
  EXPECT_EQ(width, 320);
  EXPECT_EQ(height, 180);
  EXPECT_GT(play("stats")["drawCalls"].toInt(), 10);
}

}  // namespace
