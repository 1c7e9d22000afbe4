// Tests how the run is paused and how time is slowed down.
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

TEST_F(Keeper, RunIsPausedWhileAnyObjectHoldsIt) {
  RunKeeper::hold(one);
  RunKeeper::hold(other, RunKeeper::Play | RunKeeper::PauseButton);
  EXPECT_EQ(RunKeeper::holders(),
            (std::vector<std::string>{"One holds the run", "Other holds the run, the pause button"}));
  EXPECT_TRUE(monster->paused && !root->paused);
  RunKeeper::release(one);
  EXPECT_EQ(Master::GameState, Pause);
  RunKeeper::release(other, RunKeeper::PauseButton);
  EXPECT_TRUE(Master::canPause && monster->paused);
  RunKeeper::resume();  // an unrelated screen closes
  EXPECT_EQ(Master::GameState, Pause);
  RunKeeper::release(other);
  EXPECT_EQ(Master::GameState, Running);
  EXPECT_FALSE(monster->paused);
}

TEST_F(Keeper, PhoneCallPausesEvenIfPlayerCant) {
  RunKeeper::hold(one, RunKeeper::PauseButton);
  RunKeeper::slowTime(one, 0.2f);
  EXPECT_FALSE(RunKeeper::pause());
  EXPECT_TRUE(RunKeeper::interrupt());
  EXPECT_TRUE(Master::GameState == Pause && world.isPaused(*one));
  EXPECT_FALSE(RunKeeper::interrupt()) << "the run is already paused";
  RunKeeper::resume();
  RunKeeper::hold(other);  // as during a cutscene, which must continue after the interruption
  EXPECT_TRUE(!RunKeeper::pause() && RunKeeper::interrupt() && world.isPaused(*one));
  RunKeeper::resume();
  EXPECT_TRUE(Master::GameState == Pause && !world.isPaused(*one));
  RunKeeper::release(other);
  EXPECT_EQ(Master::GameState, Running);
  EXPECT_EQ(Time::scale, 0.2f);
}

TEST_F(Keeper, DisabledOrDestroyedObjectsReleaseRun) {
  auto part = other->add<Timeline>();
  std::vector<std::pair<Ref<Object>, std::function<void()>>> cases{{one, [&] { one->setActive(false); }},
                                                                   {part, [&] { part->setEnabled(false); }},
                                                                   {other, [&] { destroyNow(other); }}};
  for (auto& [holder, go] : cases) {
    RunKeeper::hold(holder, RunKeeper::Everything);
    RunKeeper::slowTime(holder, 0.2f);
    world.frame(0.01);
    EXPECT_TRUE(Master::GameState == Pause && root->paused && monster->paused && !Master::canPause);
    EXPECT_TRUE(world.isPaused(*one));
    EXPECT_EQ(Time::scale, 0.2f);
    go();
    world.frame(0.01);
    EXPECT_TRUE(Master::GameState == Running && !root->paused && !monster->paused && Master::canPause);
    EXPECT_FALSE(world.isPaused(*one));
    EXPECT_EQ(Time::scale, 1);
  }
}

TEST_F(Keeper, NewestRequestSetsTimeScale) {
  RunKeeper::slowTime(one, 0.5f);
  RunKeeper::slowTime(other, 0.2f);
  RunKeeper::slowTime(one, 0.4f);  // changing an existing request doesn't make it the newest one
  EXPECT_EQ(Time::scale, 0.2f);
  RunKeeper::slowTime(other, 1);
  EXPECT_EQ(Time::scale, 0.4f);
  RunKeeper::slowTime(one, 0);
  RunKeeper::hold(one, RunKeeper::PauseButton);
  RunKeeper::hold(other);  // like a cutscene, which would never end at speed 0
  EXPECT_EQ(Time::scale, 1);
  RunKeeper::release(other);
  EXPECT_EQ(Time::scale, 0);
  for (int i = 0; i < 3; ++i) world.frame(0.1);
  RunKeeper::release(one);
  RunKeeper::pause();  // during a pause, the screens run at normal speed
  EXPECT_EQ(Time::scale, 1);
  RunKeeper::resume();
  EXPECT_EQ(Time::scale, 0);
  one->setActive(false);  // deactivating the object must end its slow motion, even at speed 0
  world.frame(0.1);
  EXPECT_EQ(Time::scale, 1);
}

TEST_F(Keeper, ClosedScreenResumesRunAutomatically) {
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

  EXPECT_TRUE(facade->PauseGame());  // no screen is given, so the pause doesn't end by itself
  world.frame(0.01);
  EXPECT_EQ(Master::GameState, Pause);
  facade->ResumeGame();
  EXPECT_EQ(Master::GameState, Running);
}

TEST_F(Keeper, RestoredStateIgnoresReleasedHolders) {
  RunKeeper::hold(one);
  RunKeeper::saveAndPause();
  RunKeeper::release(one);
  EXPECT_EQ(Master::GameState, Pause);
  RunKeeper::restoreState();
  EXPECT_EQ(Master::GameState, Running);  // nothing else would end the pause
}

TEST_F(Keeper, OnlyRevivalEndsDeath) {
  EXPECT_TRUE(RunKeeper::pause());
  Master::SetState(Die);  // a late hit kills the hero while the pause screen is open
  EXPECT_EQ(Master::GameState, Pause);
  RunKeeper::resume();
  EXPECT_EQ(Master::GameState, Die);
  RunKeeper::resume();
  EXPECT_EQ(Master::GameState, Die);
  Master::SetPreState(Running);
  RunKeeper::restoreState();  // the saved state is outdated
  EXPECT_EQ(Master::GameState, Die);
}

TEST_F(Keeper, EndIsFinalUntilNextStart) {
  RunKeeper::slowTime(one, 0.1f);
  Master::SetState(LevelComplete);
  EXPECT_EQ(Time::scale, 1);
  auto tryAll = [] {
    for (GameState state : {Running, Die, Resume}) Master::SetState(state);
    RunKeeper::resume();
    RunKeeper::restoreState();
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
