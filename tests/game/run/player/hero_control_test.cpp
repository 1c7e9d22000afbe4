// Tests how `PlayerControl` updates the hero each frame and revives him.
#include "game/common/gamedata/DynamicData.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/run/level/TutorialManager.h"
#include "tests/game/run/player/Hero.h"

namespace game {

// Time::scale is shared by all tests, so the destructor resets it. Otherwise the slow motion of
// the tutorial test would carry over into later tests.
struct HeroControl : Hero {
  int revivals = 0;
  HeroControl() { GameEventDispatcher::addListener(CharacterResurrectionEvent::Name, {this, &HeroControl::note}); }
  ~HeroControl() override {
    GameEventDispatcher::removeListener(CharacterResurrectionEvent::Name, {this, &HeroControl::note});
    Time::scale = 1;
  }
  void note(Ref<Object>, const GameEvent&) { ++revivals; }
  // Ends a running window first, since it would refuse the deadly hit.
  void die() {
    health->time = 0;
    hurt(1000);
  }
};

TEST_F(HeroControl, CountsTimeDistanceAndScore) {
  // The totals are static and may hold values from earlier, so they must start at zero here.
  DynamicData::Clear();
  float from = at().z;
  play(2);
  EXPECT_NEAR(DynamicData::RunTime(), 2, 0.02f);
  EXPECT_NEAR(DynamicData::RunDistance(), at().z - from, 2);
  // Rules out that distance and score agree merely because both are zero. At a speed of 20, two
  // seconds would cover 40.
  EXPECT_GT(DynamicData::RunDistance(), 30);
  EXPECT_NEAR(DynamicData::RunScore(), DynamicData::RunDistance(), 0.02f);

  ASSERT_TRUE(player->playerTrackInfo);
  EXPECT_EQ(player->playerTrackInfo->curGround, road->curGround);
  EXPECT_EQ(player->playerTrackInfo->moveDir, Vec3::forward);
  EXPECT_FLOAT_EQ(player->playerTrackInfo->wayPointDis, 20);
  EXPECT_NEAR(player->playerTrackInfo->GetCurrentPosition().z, at().z, 1);

  // In this mode the hero stands still and the run time stops as well, so it remains at 2 seconds.
  Master::gameMode = GameMode::PassCGing;
  from = at().z;
  play(0.5f);
  EXPECT_FLOAT_EQ(at().z, from);
  EXPECT_NEAR(DynamicData::RunTime(), 2, 0.02f);
}

TEST_F(HeroControl, CountsSameDistanceAtAnyFrameRate) {
  play(3);
  for (int rate : {15, 60, 144, 1000}) {
    // The hero starts again at z = 1, so the distance he has really covered is z - 1. The counted
    // distance may differ from it by 2 percent, whether a second has 15 frames or 1000.
    player->ResetPosition({0, at().y, 1});
    DynamicData::Clear();
    play(1, float(rate));
    EXPECT_NEAR(DynamicData::RunDistance() / (at().z - 1), 1, 0.02f) << rate;
  }
}

TEST_F(HeroControl, LastNodeKeepsDirection) {
  // The road ends at 400, so the hero is 0.1 before its last node, which has no following node to
  // give a direction.
  player->object().setPosition({0, 0.02f, 399.9f});
  play(0.1f);
  EXPECT_EQ(player->playerTrackInfo->moveDir, Vec3::forward);
}

TEST_F(HeroControl, StandsWhileStunned) {
  float from = at().z;
  player->object().send("OnStun", 0.1f);
  // play returns the time that passed until the condition held. The tolerance of 0.02 is slightly
  // more than one frame of 1/60 second.
  EXPECT_NEAR(play(1, 60, [&] { return !player->isStun; }), 0.1f, 0.02f);
  EXPECT_FLOAT_EQ(at().z, from);  // the hero doesn't move even in the last frame of the stun
  play(1 / 60.f);
  EXPECT_GT(at().z, from);
}

TEST_F(HeroControl, RevivalIsOfferedAfterDelay) {
  die();
  // The wait ends as soon as the state is no longer Die. It must take more than 1.5 seconds, and
  // the limit of 3 makes a missing offer fail the next check.
  EXPECT_GT(play(3, 60, [] { return Master::GameState != GameState::Die; }), 1.5f);
  EXPECT_EQ(Master::GameState, GameState::Pause);
  EXPECT_TRUE(GlobalClock::of("Root")->paused);
  EXPECT_EQ(revivals, 0);

  player->Resurrection();
  EXPECT_EQ(Master::GameState, GameState::Running);
  EXPECT_FALSE(GlobalClock::of("Root")->paused);
  EXPECT_FALSE(character->isDead);
  EXPECT_EQ(health->healthyValue, 100);
  EXPECT_EQ(revivals, 1);
  EXPECT_EQ(GameDataManager::getVali(G_DataType::Resurrect_Count), 1);
  play(0.1f);
  EXPECT_EQ(state(), "Revive");
}

// The first death ends in a running game without a call of Resurrection() and already counts as
// one revival. The second death of the same run leads to the pause in which a revival is offered.
TEST_F(HeroControl, OneHeroRevivesOnceForFree) {
  if (!ItemManager::instance) SceneObject::create("Items")->add<ItemManager>();
  GameDataManager::setVal(G_DataType::Role_Id, 105);
  die();
  play(2);
  EXPECT_EQ(Master::GameState, GameState::Running);
  EXPECT_EQ(GameDataManager::getVali(G_DataType::Resurrect_Count), 1);
  die();
  play(2);
  EXPECT_EQ(Master::GameState, GameState::Pause);
}

TEST_F(HeroControl, RevivesAtPointSetByRoad) {
  play(1);
  auto point = SceneObject::create("Point");
  point->setPosition({3, 0.02f, 50});
  player->SetResurrectDistance(point);
  // Both flags are set by hand because this death is sent directly as an event and doesn't pass
  // through hurt.
  character->isDieByTrigger = health->isDie = true;
  GameEventDispatcher::dispatcherEvent(player, CharacterDieEvent());
  play(2);
  float distance = DynamicData::RunDistance();
  player->Resurrection();
  EXPECT_EQ(at(), point->position());
  // The point's x = 3 puts the hero on track 1, so the track must follow from the new position.
  EXPECT_EQ(character->trackId, 1);
  EXPECT_FALSE(character->isDieByTrigger);
  play(1 / 60.f);
  // The jump to z = 50 mustn't count as distance run. One frame at a speed of 20 adds about 0.33,
  // well below the limit of 1.
  EXPECT_LT(DynamicData::RunDistance() - distance, 1);
}

TEST_F(HeroControl, DeathEndsTutorialPrompt) {  // otherwise, slow motion would delay the revive screen
  auto tutorial = SceneObject::create("Tutorial")->add<TutorialManager>();
  tutorial->isShowUI = true;
  Time::scale = 0.01f;
  die();
  play(2);
  EXPECT_EQ(Time::scale, 1);
  EXPECT_EQ(Master::GameState, GameState::Pause);
}

}  // namespace game
