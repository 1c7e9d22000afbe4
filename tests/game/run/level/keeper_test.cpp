// Who lets the run stand, and who slows its time.
#include "engine/input/Input.h"
#include "game/run/level/DravoUIGameInterface.h"
#include "game/run/movement/PlayerInput.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "tests/game/run/player/Hero.h"

namespace game {

using enum GameState;

struct Keeper : testing::Test {
  Ref<SceneObject> one = SceneObject::create("One"), other = SceneObject::create("Other");
  Ref<Clock> root = GlobalClock::of("Root"), monster = GlobalClock::of("Monster");
  Keeper() {
    Master::SetState(Start);
    Master::SetState(Running);
  }
  ~Keeper() override {
    Master::SetState(None);
    Master::SetPreState(Pause);
    world.clear();
  }
};

TEST_F(Keeper, TheRunStandsWhileAnyoneHoldsIt) {
  RunKeeper::hold(one);
  RunKeeper::hold(other, RunKeeper::Play | RunKeeper::PauseButton);
  EXPECT_EQ(RunKeeper::holders(),
            (std::vector<std::string>{"One holds the run", "Other holds the run, the pause button"}));
  EXPECT_TRUE(monster->paused && !root->paused);
  RunKeeper::release(one);
  EXPECT_EQ(Master::GameState, Pause);
  RunKeeper::release(other, RunKeeper::PauseButton);
  EXPECT_TRUE(Master::canPause && monster->paused);
  RunKeeper::resume();  // a screen closes, that had nothing to do with it
  EXPECT_EQ(Master::GameState, Pause);
  RunKeeper::release(other);
  EXPECT_EQ(Master::GameState, Running);
  EXPECT_FALSE(monster->paused);
}

TEST_F(Keeper, APhoneCallLetsTheRunStandWhereThePlayerMayNot) {
  RunKeeper::hold(one, RunKeeper::PauseButton);
  RunKeeper::slowTime(one, 0.2f);
  EXPECT_FALSE(RunKeeper::pause());
  EXPECT_TRUE(RunKeeper::interrupt());
  EXPECT_TRUE(Master::GameState == Pause && world.rests(*one));
  EXPECT_FALSE(RunKeeper::interrupt()) << "he has paused";
  RunKeeper::resume();
  RunKeeper::hold(other);  // a show, which rests with the scene and then goes on
  EXPECT_TRUE(!RunKeeper::pause() && RunKeeper::interrupt() && world.rests(*one));
  RunKeeper::resume();
  EXPECT_TRUE(Master::GameState == Pause && !world.rests(*one));
  RunKeeper::release(other);
  EXPECT_EQ(Master::GameState, Running);
  EXPECT_EQ(Time::scale, 0.2f);
}

TEST_F(Keeper, WhoGoesLetsGo) {
  auto part = other->add<Timeline>();
  std::vector<std::pair<Ref<Object>, std::function<void()>>> cases{{one, [&] { one->setActive(false); }},
                                                                   {part, [&] { part->setEnabled(false); }},
                                                                   {other, [&] { destroyNow(other); }}};
  for (auto& [holder, go] : cases) {
    RunKeeper::hold(holder, RunKeeper::Everything);
    RunKeeper::slowTime(holder, 0.2f);
    world.frame(0.01);
    EXPECT_TRUE(Master::GameState == Pause && root->paused && monster->paused && !Master::canPause);
    EXPECT_TRUE(world.rests(*one));
    EXPECT_EQ(Time::scale, 0.2f);
    go();
    world.frame(0.01);
    EXPECT_TRUE(Master::GameState == Running && !root->paused && !monster->paused && Master::canPause);
    EXPECT_FALSE(world.rests(*one));
    EXPECT_EQ(Time::scale, 1);
  }
}

TEST_F(Keeper, TimeGoesByTheNewestWish) {
  RunKeeper::slowTime(one, 0.5f);
  RunKeeper::slowTime(other, 0.2f);
  RunKeeper::slowTime(one, 0.4f);  // one that eases isn't new in every frame
  EXPECT_EQ(Time::scale, 0.2f);
  RunKeeper::slowTime(other, 1);
  EXPECT_EQ(Time::scale, 0.4f);
  RunKeeper::slowTime(one, 0);
  RunKeeper::hold(one, RunKeeper::PauseButton);
  RunKeeper::hold(other);  // its show would never end
  EXPECT_EQ(Time::scale, 1);
  RunKeeper::release(other);
  EXPECT_EQ(Time::scale, 0);
  for (int i = 0; i < 3; ++i) world.frame(0.1);
  RunKeeper::release(one);
  RunKeeper::pause();  // by the player: it is the screens' time
  EXPECT_EQ(Time::scale, 1);
  RunKeeper::resume();
  EXPECT_EQ(Time::scale, 0);
  one->setActive(false);  // also while time stands still
  world.frame(0.1);
  EXPECT_EQ(Time::scale, 1);
}

TEST_F(Keeper, AScreenMayBeClosedWithoutResuming) {
  auto facade = SceneObject::create("Facade")->add<KVUIInterface>();
  facade->SetUIInterface(std::make_shared<DravoUIGameInterface>());
  auto screen = other->add<Timeline>();
  EXPECT_TRUE(facade->PauseGame(screen));
  EXPECT_FALSE(facade->PauseGame());
  EXPECT_EQ(RunKeeper::holders()[0], "Other:Timeline holds the run, the clock Root");
  other->setActive(false);
  world.frame(0.01);
  EXPECT_EQ(Master::GameState, Running);
  EXPECT_FALSE(root->paused);

  EXPECT_TRUE(facade->PauseGame());  // one that named itself nowhere
  world.frame(0.01);
  EXPECT_EQ(Master::GameState, Pause);
  facade->ResumeGame();
  EXPECT_EQ(Master::GameState, Running);
}

TEST_F(Keeper, WhatWasSavedComesBackAsItIsByThen) {
  RunKeeper::hold(one);
  RunKeeper::saveAndPause();
  RunKeeper::release(one);
  EXPECT_EQ(Master::GameState, Pause);
  RunKeeper::reverse();
  EXPECT_EQ(Master::GameState, Running);  // nobody would end that pause any more
}

TEST_F(Keeper, OnlyARevivalWakesADeadHero) {
  EXPECT_TRUE(RunKeeper::pause());
  Master::SetState(Die);  // a late blow, beneath the pause screen
  EXPECT_EQ(Master::GameState, Pause);
  RunKeeper::resume();
  EXPECT_EQ(Master::GameState, Die);
  RunKeeper::resume();
  EXPECT_EQ(Master::GameState, Die);
  Master::SetPreState(Running);
  RunKeeper::reverse();  // what was saved is long over
  EXPECT_EQ(Master::GameState, Die);
}

TEST_F(Keeper, TheEndIsFinalUntilTheNextStart) {
  RunKeeper::slowTime(one, 0.1f);
  Master::SetState(LevelComplete);
  EXPECT_EQ(Time::scale, 1);
  auto tryAll = [] {
    for (GameState state : {Running, Die, Resume}) Master::SetState(state);
    RunKeeper::resume();
    RunKeeper::reverse();
    EXPECT_FALSE(RunKeeper::pause());
  };
  Master::SetPreState(Running);
  tryAll();
  EXPECT_EQ(Master::GameState, LevelComplete);
  Master::SetState(Pause);
  tryAll();
  Master::SetState(LevelComplete);
  EXPECT_EQ(Master::GameState, Pause);
  RunKeeper::hold(one);
  Master::SetState(Start);
  Master::SetState(Running);
  EXPECT_EQ(Master::GameState, Running);
}

}  // namespace game
