// The sample level, played from its opening to its end as a player would.
#include <stb/stb_image.h>

#include <csignal>

#include "tests/game/play/Game.h"

namespace game {
namespace {

using engine::Vec3;

struct Swipe {
  double at;  // way since the last lesson
  const char* way;
};
const std::vector<Swipe> throughLevel1{{49, "up"},     {75, "down"},  {165, "up"}, {220, "down"}, {350, "down"},
                                       {375, "up"},    {393, "left"}, {511, "up"}, {627, "up"},   {839, "up"},
                                       {864, "right"}, {881, "up"},   {930, "up"}, {986, "down"}};

class Player {
 public:
  explicit Player(int rate = 60, std::string draw = "none") : game(std::move(draw)), rate_(rate) {
    signal(SIGPIPE, SIG_IGN);  // a program that has died shows in its missing answer
    game("seed 1");
    game("scene 2");
  }

  void step(double seconds) {
    game("step " + std::to_string(seconds) + " " + std::to_string(rate_));
    std::string state = game.text("Master.GameState");
    if (states.empty() || states.back() != state) states.push_back(state);
    if (game.is("TutorialManager.isShowUI")) {
      std::string way = game.text("TutorialManager.showGesture");
      lessons.push_back(way);
      way[0] = char(tolower(way[0]));
      game("swipe " + way);
    }
  }
  void tap(const std::string& scene) {  // on a screen that leads there
    game("swipe up");
    game("step 0.1");
    EXPECT_EQ(game.text("Scenes.currentName"), scene);
  }
  const std::string& state() const { return states.back(); }
  bool isOver() const { return state() == "LevelComplete"; }
  Vec3 place() {
    Json p = game("get Player:SceneObject.position");
    return {float(p[0].real()), float(p[1].real()), float(p[2].real())};
  }
  double distance() { return game("call DynamicData.RunDistance").real(); }
  bool isLearning() { return game.is("TutorialManager.IsTutorial"); }

  int count(const std::string& text) {
    int found = 0;
    Json lines = game("log 100000");
    for (size_t i = 0; i < lines.size(); ++i) found += lines[i]["text"].text().find(text) != std::string::npos;
    return found;
  }
  std::string errors() {
    std::string found;
    Json lines = game("log 100000");
    for (size_t i = 0; i < lines.size(); ++i)
      if (lines[i]["level"].text() == "Error") found += lines[i]["text"].text() + "\n";
    return found;
  }

  Game game;
  std::vector<std::string> states, lessons;

 private:
  int rate_;
};

// The hero's red suit in the middle, and grey road at his feet.
void expectHeroOnRoad(const std::string& file) {
  int w = 0, h = 0, parts = 0;
  unsigned char* pixels = stbi_load(file.c_str(), &w, &h, &parts, 3);
  ASSERT_TRUE(pixels) << file;
  auto share = [&](int left, int right, int top, int bottom, auto fits) {  // in percent of the picture
    int found = 0, all = 0;
    for (int y = h * top / 100; y < h * bottom / 100; ++y)
      for (int x = w * left / 100; x < w * right / 100; ++x, ++all) {
        auto* p = pixels + 3 * (y * w + x);
        found += fits(p[0], p[1], p[2]);
      }
    return double(found) / all;
  };
  EXPECT_GT(share(35, 65, 50, 75, [](int r, int g, int b) { return r > 70 && r > 3 * g && r > 3 * b; }), 0.03) << file;
  EXPECT_GT(share(20, 80, 75, 100, [](int r, int g, int b) { return abs(r - g) < 30 && abs(g - b) < 40 && r > 20; }),
            0.7)
      << file;
  stbi_image_free(pixels);
}

class Rates : public testing::TestWithParam<int> {};

TEST_P(Rates, TheLevelIsWonBySwipes) {
  Player run(GetParam());
  auto swipes = throughLevel1;
  double way = 0, before = 0;
  Vec3 at;
  for (int i = 0; i < 1500 && (run.states.empty() || !run.isOver()); ++i) {
    run.step(0.1);
    Vec3 from = std::exchange(at, run.place());
    if (run.state() != "Running" || run.isLearning()) continue;
    way += distance(from, at);
    EXPECT_GE(run.distance(), before);
    before = run.distance();
    for (; !swipes.empty() && way >= swipes[0].at; swipes.erase(swipes.begin()))
      run.game(std::string("swipe ") + swipes[0].way);
  }
  EXPECT_EQ(run.game.number("Healthy.healthyValue"), 9) << "he was hit";
  EXPECT_GT(way, 1100);
  EXPECT_NEAR(before, way, way * 0.05);
  run.step(6);
  run.step(3);
  EXPECT_EQ(run.states, (std::vector<std::string>{"Start", "Running", "LevelComplete", "Pause"}));
  EXPECT_EQ(run.lessons, (std::vector<std::string>{"Left", "Right", "Up", "Down"}));
  EXPECT_EQ(run.count("[GameFinish]"), 1);
  EXPECT_EQ(run.count("[GameFinish]  [-1]"), 0);
  EXPECT_EQ(run.errors(), "");
}
INSTANTIATE_TEST_SUITE_P(Level1, Rates, testing::Values(30, 60, 144));

TEST(Level1, WhoeverRunsIntoEverythingIsRevivedAndGetsThere) {
  Player run;
  int deaths = 0, falls = 0;
  double health = 9, jumpAt = -1;
  for (int i = 0; i < 2000 && (run.states.empty() || !run.isOver()); ++i) {
    run.step(0.1);
    if (run.state() == "Running") {
      double now = run.game.number("Healthy.healthyValue");
      EXPECT_TRUE(now == health || now == health - 3 || (now == 9 && health < 9)) << health << " to " << now;
      health = now;
      if (jumpAt >= 0 && run.distance() >= jumpAt) run.game("swipe up"), jumpAt = -1;
    } else if (run.state() == "Pause") {  // the offer to revive
      ++deaths;
      EXPECT_TRUE(run.game.is("Root:GlobalClock.paused"));
      bool fell = run.place().y < -1;
      double distance = run.distance();
      run.game("swipe up");
      run.step(0.1);
      EXPECT_EQ(run.state(), "Running");
      EXPECT_FALSE(run.game.is("Root:GlobalClock.paused"));
      EXPECT_NEAR(run.distance(), distance, 5);
      EXPECT_GT(run.place().y, -0.1);
      if (fell) ++falls, jumpAt = distance + 19;
      health = 9;
    }
  }
  EXPECT_GE(deaths, 2);
  EXPECT_EQ(falls, 1);
  EXPECT_TRUE(run.isOver());
  EXPECT_EQ(run.errors(), "");
}

TEST(Level1, SkillsAndPausesHoldTheRunForAWhile) {
  Player run;
  run.game("set TutorialManager.skipTotorial true");
  run.step(7);
  auto press = [&](const std::string& key) {
    run.game("key " + key + " down");
    run.step(0.1);
    run.game("key " + key + " up");
    EXPECT_EQ(run.state(), "Pause") << key;
  };
  for (std::string key : {"Escape", "Digit1", "Digit2", "Digit1", "Digit2"}) {
    press(key);
    Vec3 at = run.place();
    run.step(1);
    EXPECT_EQ(run.place(), at) << key;
    if (key == "Escape") run.game("key Escape down");
    for (int i = 0; i < 100 && run.state() == "Pause"; ++i) run.step(0.1);
    run.game("key Escape up");
    run.step(0.5);
    EXPECT_GT(distance(run.place(), at), 8) << key;
    EXPECT_NEAR(run.game("get Player/Ships/Hero/Player_1(Clone)/Figure:SceneObject.position")[2].real(), run.place().z,
                0.01);
  }
  EXPECT_EQ(run.errors(), "");
}

// Through the sample roads of the endless plan up to the two tracks.
TEST(Endless, TheRightLaneLeadsOverTheBridge) {
  for (bool isRight : {true, false}) {
    Player run;
    run.game("set TutorialManager.skipTotorial true");
    run.game("set ModelLevelManager.curLevelID 3");  // which has no plan of its own
    run.step(7);
    run.game("set Healthy.healthyValue 1000");
    auto piece = [&] { return run.game.text("GroundManager.curGround"); };
    for (int i = 0; i < 400 && piece() != "Road_1_5"; ++i) run.step(0.1);
    float highest = 0;
    std::vector<double> tracks;
    for (int i = 0; i < 100 && piece() == "Road_1_5"; ++i) {
      run.game(isRight ? "swipe right" : "swipe left");
      double track = run.game.number("GroundManager.curGround.curRoadID");
      if (tracks.empty() || tracks.back() != track) tracks.push_back(track);
      float ground = float(run.game("get " + piece() + ":SceneObject.position")[1].real());
      highest = std::max(highest, run.place().y - ground);
      run.step(0.1);
    }
    EXPECT_EQ(tracks, isRight ? (std::vector<double>{1, 2, 1}) : std::vector<double>{1});
    EXPECT_NEAR(highest, isRight ? 5 : 0, 0.5);
    run.step(1);
    EXPECT_EQ(run.state(), "Running");
    EXPECT_EQ(run.errors(), "");
  }
}

TEST(Level1, IsSeenAndCanBePlayedAgain) {
  Player run(60, "offscreen");
  auto shot = [&](const std::string& name) {
    std::string file = run.game.folder + "/" + name + ".png";
    run.game("shot " + file + " 180 320");
    return file;
  };
  for (int i = 0; i < 100 && (run.states.empty() || run.state() != "Running"); ++i) run.step(0.1);
  run.step(2);
  for (int i = 0; i < 4; ++i) {
    expectHeroOnRoad(shot("run" + std::to_string(i)));
    run.step(0.5);
  }
  run.game("call LevelModelManager.OnLevelEnd [true]");  // far too early: the level is lost
  run.step(3);
  EXPECT_EQ(run.count("[GameFinish]  [-1]"), 1);
  run.tap("Menu");
  run.tap("Game");
  EXPECT_EQ(run.game("find NextScene").size(), 0u) << "a panel of the run before";
  EXPECT_FALSE(run.game("call UIManager.GetPanel [\"LoadGameScenePanel\"]").isNull());
  run.step(8);
  EXPECT_EQ(run.state(), "Running");
  EXPECT_TRUE(run.game("call UIManager.GetPanel [\"LoadGameScenePanel\"]").isNull());
  expectHeroOnRoad(shot("again"));
  run.game("call LevelModelManager.OnLevelEnd [true]");
  run.step(3);
  run.tap("Menu");
  EXPECT_EQ(run.game("find ProjectControl").size(), 1u);
  EXPECT_EQ(run.errors(), "");
}

}  // namespace
}  // namespace game
