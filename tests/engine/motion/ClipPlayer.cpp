#include "engine/motion/ClipPlayer.h"

#include "engine/core/Log.h"
#include "engine/motion/Animator.h"
#include "tests/engine/motion/Stage.h"

namespace engine {

REGISTER(Listener)

struct Ender : Component {
  COMPONENT(Ender, Component, finish)
  static inline std::function<void()> before;
  void finish() {
    before();
    destroyNow(Ref<SceneObject>(&object()));
  }
};
REGISTER(Ender)

namespace {

// Creates a clip that moves the arm from one height to another.
Ref<Clip> rising(std::string name, float from, float to, WrapMode wrap = WrapMode::Default) {
  auto c = Clip::create(std::move(name));
  c->length = 1;
  c->wrap = wrap;
  c->tracks.push_back({"Arm:position", {Curve(), Curve::linear(0, from, 1, to)}});
  return c;
}

struct ClipPlayerTest : Stage {
  Ref<ClipPlayer> player;
  void SetUp() override {
    Stage::SetUp();
    player = object->add<ClipPlayer>();
  }
};

TEST_F(ClipPlayerTest, ReadsAndPlaysAFile) {
  auto clip = Clip::load("samples/motion/Wave");
  ASSERT_TRUE(clip);
  EXPECT_EQ(clip, Clip::load("samples/motion/Wave"));
  EXPECT_FLOAT_EQ(clip->length, 1);
  player->add(clip);
  arm->setLocalPosition({7, 8, 9});
  ASSERT_TRUE(player->play("Wave"));
  run(0.5f);
  expectNear(arm->localPosition(), {7, 2, 9});  // coordinates without keys don't change
  EXPECT_NEAR(angle(arm->localRotation(), Quat::fromEuler(0, 0, 90)), 0, 0.1f);
  EXPECT_FLOAT_EQ(listener->tint.a, 0.5f);
  EXPECT_FLOAT_EQ(listener->tint.r, 1);
  EXPECT_EQ(listener->level, 3);  // the value jumps from key to key
  EXPECT_GT(listener->changes, 0);
  run(0.3f);
  EXPECT_FALSE(arm->isActive());
  EXPECT_EQ(listener->heard, (std::vector<std::string>{"shout", "hit 4"}));
}

TEST_F(ClipPlayerTest, UnknownTracksAreReportedAndTheRestIsPlayed) {
  auto clip = rising("Rise", 0, 1);
  clip->tracks.push_back({"Leg:position", {Curve::constant(1)}});
  clip->tracks.push_back({"Listener.strenght", {Curve::constant(1)}});
  clip->tracks.push_back({"Listener.strength", {Curve::constant(5)}});
  player->add(clip);
  player->play("Rise");
  EXPECT_FALSE(player->play("Rice"));
  run(0.5f);
  EXPECT_FLOAT_EQ(listener->strength, 5);
  EXPECT_NEAR(arm->localPosition().y, 0.5f, 1e-3f);
  std::string log;
  for (auto& line : Log::last(3)) log += line.text + "\n";
  EXPECT_NE(log.find("Leg:position"), log.npos);
  EXPECT_NE(log.find("did you mean 'strength'"), log.npos);
  EXPECT_NE(log.find("did you mean 'Rise'"), log.npos);
}

TEST_F(ClipPlayerTest, TheContentCheckFindsUnknownTracks) {
  auto animator = object->add<Animator>();
  animator->graph = StateGraph::load("samples/motion/Runner");
  player->clip = rising("Rise", 0, 1);
  player->clips = {rising("Fall", 1, 0)};
  player->clip->events = {{0.5f, {.operation = "shout"}}};
  std::vector<std::string> errors;
  int listening = Log::addListener([&](LogLevel level, std::string_view line) {
    if (level == LogLevel::Error) errors.emplace_back(line);
  });
  auto check = [&](Component& c) {
    errors.clear();
    c.onContentCheck();
    return errors.size();
  };
  EXPECT_EQ(check(*player) + check(*animator), 0u);
  arm->name = "Sleeve";
  EXPECT_EQ(check(*player), 2u);
  EXPECT_NE(errors.at(0).find("clip 'Rise' on 'Model', Arm:position"), std::string::npos) << errors[0];
  EXPECT_GT(check(*animator), 0u);
  arm->name = "Arm";
  player->clip->events = {{0.5f, {.operation = "shuot"}}};
  EXPECT_EQ(check(*player), 1u);
  Log::removeListener(listening);
}

TEST_F(ClipPlayerTest, EndsLoopsAndHolds) {
  struct {
    WrapMode wrap;
    float speed, after, height, normalizedTime;
    bool isPlaying;
  } cases[] = {
      {WrapMode::Default, 1, 1.26f, 1, 1, false},         {WrapMode::Once, 2, 0.3f, 0.6f, 0.6f, true},
      {WrapMode::ClampForever, 1, 1.26f, 1, 1.26f, true}, {WrapMode::Loop, 1, 1.26f, 0.26f, 1.26f, true},
      {WrapMode::PingPong, 1, 1.26f, 0.74f, 1.26f, true}, {WrapMode::Loop, 0, 1, 0, 0, true},
  };
  int number = 0;
  for (auto& c : cases) {
    std::string name = "Rise" + std::to_string(number++);
    auto s = player->add(rising(name, 0, 1, c.wrap));
    s->speed = c.speed;
    player->play(name);
    run(c.after);
    EXPECT_NEAR(arm->localPosition().y, c.height, 1e-3f) << name;
    EXPECT_NEAR(s->normalizedTime(), c.normalizedTime, 1e-3f) << name;
    EXPECT_EQ(player->isPlaying(name), c.isPlaying) << name;
  }
  player->play("Rise0");  // a clip that has ended starts again
  EXPECT_FLOAT_EQ(player->state("Rise0")->time, 0);
  player->state("Rise0")->setNormalizedTime(0.4f);
  player->sample();
  EXPECT_NEAR(arm->localPosition().y, 0.4f, 1e-3f);
  player->stop();
  run(0.5f);
  EXPECT_NEAR(arm->localPosition().y, 0.4f, 1e-3f);
}

TEST_F(ClipPlayerTest, FadesAndQueues) {
  player->add(rising("Low", 0, 0, WrapMode::Loop));
  player->add(rising("High", 10, 10));
  player->play("Low");
  player->crossFade("High", 0.4f);
  run(0.1f);
  EXPECT_NEAR(arm->localPosition().y, 2.5f, 1e-2f);
  run(0.32f);
  EXPECT_FALSE(player->isPlaying("Low"));
  EXPECT_NEAR(arm->localPosition().y, 10, 1e-3f);
  player->queue("Low");
  EXPECT_TRUE(player->isPlaying("High"));
  run(0.7f);
  EXPECT_TRUE(player->isPlaying("Low"));
  EXPECT_FALSE(player->isPlaying("High"));
}

TEST_F(ClipPlayerTest, EventsAreSentOncePerCycleAtAnyFrameRate) {
  for (float rate : {7.f, 30.f, 144.f}) {
    auto clip = rising("Step", 0, 1, WrapMode::Loop);
    for (float time : {0.f, 0.5f}) {
      clip->events.push_back({time, {}});
      clip->events.back().call.operation = "shout";
    }
    player->add(clip);
    player->play("Step");
    player->state("Step")->time = 0;
    listener->heard.clear();
    run(10.25f, rate);
    EXPECT_EQ(listener->heard.size(), 21u) << rate;
  }
}

TEST_F(ClipPlayerTest, AnEventMayDestroyItsObject) {
  object->add<Ender>();
  auto clip = rising("Last", 0, 1);
  for (auto* call : {"nobody", "shout", "finish", "shout"}) {
    clip->events.push_back({0.1f, {}});
    clip->events.back().call.operation = call;
  }
  player->add(clip);
  player->play("Last");
  auto heard = [&] { return listener->heard.size(); };
  run(0.08f);
  EXPECT_EQ(heard(), 0u);
  size_t atTheEnd = 0;
  Ender::before = [&] { atTheEnd = heard(); };
  run(0.1f);
  EXPECT_EQ(atTheEnd, 1u);
  EXPECT_FALSE(object);
}

TEST_F(ClipPlayerTest, RestartsWithItsObject) {
  player->add(rising("Rise", 0, 1));
  object->setActive(false);
  object->setActive(true);
  run(0.5f);
  EXPECT_NEAR(arm->localPosition().y, 0.5f, 1e-3f);
  player->setEnabled(false);  // pauses until the component is enabled again
  run(0.3f);
  player->setEnabled(true);
  run(0.1f);
  EXPECT_NEAR(arm->localPosition().y, 0.6f, 1e-3f);
  object->setActive(false);
  EXPECT_FALSE(player->isPlaying());
  object->setActive(true);
  run(0.1f);
  EXPECT_NEAR(arm->localPosition().y, 0.1f, 1e-3f);
}

TEST_F(ClipPlayerTest, CanContinueWhileTheGameIsPaused) {
  player->add(rising("Rise", 0, 1));
  player->play("Rise");
  Time::scale = 0;
  run(0.3f);
  EXPECT_EQ(arm->localPosition().y, 0);
  player->isUnscaled = true;
  run(0.3f);
  Time::scale = 1;
  EXPECT_NEAR(arm->localPosition().y, 0.3f, 0.02f);
}

TEST_F(ClipPlayerTest, PlaysClipsThatAreSetLater) {
  auto late = object->add<ClipPlayer>();
  auto rise = Clip::create("Rise");
  rise->tracks.push_back({"Arm:position", {Curve(), Curve::linear(0, 0, 1, 1)}});
  rise->length = 1;
  late->clips = {rise};
  run(0.5f);
  EXPECT_TRUE(late->isPlaying("Rise"));  // starts automatically, as a clip in a template does
  auto fall = Clip::create("Fall");
  fall->length = 1;
  late->clips.push_back(fall);
  EXPECT_TRUE(late->play("Fall"));
  destroyNow(rise), destroyNow(fall);
}

TEST_F(ClipPlayerTest, VeryShortLoopsDontHangTheGame) {
  auto brief = Clip::create("Brief");
  brief->length = 1e-5f;
  brief->wrap = WrapMode::Loop;
  brief->events.push_back({0, {nullptr, "shout", {}, {}}});
  auto own = object->add<ClipPlayer>();
  own->clips = {brief};
  own->play("Brief");
  own->state("Brief")->time = 1000;
  run(0.04f);
  EXPECT_GE(listener->heard.size(), 2u);
  EXPECT_LE(listener->heard.size(), 4u);
  destroyNow(brief);
}

}  // namespace
}  // namespace engine
