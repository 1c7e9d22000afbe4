// Tests lanes, jumps, rolls and bounces.
#include "engine/motion/Clocks.h"
#include "game/common/gamedata/GameDataManager.h"
#include "tests/game/run/movement/Track.h"

namespace game {

struct Lanes : Track {
  void start(float length = 400) {
    addPiece({straight(0, length)});
    addPlayer();
  }
  float jumpHeight(float rate) {
    float highest = 0;
    running->HandleSwipe(SwipeDir::Up);
    play(2, rate, [&] { return highest = std::max(highest, at().y), !character->isJump; });
    return highest;
  }
};

TEST_F(Lanes, BehaveTheSameAtAnyFrameRate) {
  for (float rate : {30, 60, 144}) {
    SCOPED_TRACE(rate);
    start();
    play(0.5f, rate);
    float from = at().z;
    play(2, rate);
    EXPECT_NEAR(at().z - from, 40, 1);
    running->HandleSwipe(SwipeDir::Right);
    EXPECT_NEAR(play(1, rate, [&] { return !character->isShiftMove; }), 0.15f, 0.017f);
    play(0.1f, rate);
    EXPECT_NEAR(at().x, 3, 0.01f);
    float height = 15 * 15 / (2 * 40.f);
    EXPECT_NEAR(jumpHeight(rate), height, height * 0.1f);
    EXPECT_NEAR(at().y, 0, 0.05f);
    reset();
  }
}

TEST_F(Lanes, VeryLongFrameMovesLikeShortOne) {
  start();
  play(0.2f);
  auto enemies = GlobalClock::of("Monster");
  for (auto [seconds, way] : {std::pair{0.3, 0.016f}, {0.2, 0.2f}}) {
    float from = at().z;
    world.frame(seconds);
    EXPECT_NEAR(at().z - from, 20 * way, 0.01f) << seconds;
    EXPECT_NEAR(enemies->deltaTime(), way, 0.001f) << "enemies must not get ahead of the hero";
  }
  float from = at().z;
  Time::scale = 3;  // the limit on frame length applies to real time, not to scaled time
  world.frame(0.1);
  Time::scale = 1;
  EXPECT_NEAR(at().z - from, 20 * 0.3f, 0.01f);
  Master::GameState = GameState::Start;  // long frames are normal while a level is loaded, so they take their full time
  world.frame(0.3);
  EXPECT_NEAR(Time::delta, 0.3f, 0.001f);
}

TEST_F(Lanes, VeryLongFrameDoesntShortenJumpOrRoll) {
  start();
  for (double seconds : {0.016, 0.3}) {
    for (auto [swipe, length] : {std::pair{SwipeDir::Up, 15}, {SwipeDir::Down, 20}}) {
      play(0.2f);
      float from = at().z;
      running->HandleSwipe(swipe);
      play(0.2f);
      world.frame(seconds);
      play(2, 60, [&] { return !character->isJump && !character->isRoll; });
      EXPECT_NEAR(at().z - from, length, 1) << seconds;
    }
  }
}

TEST_F(Lanes, LowWallBlocksOnlyRightSide) {
  start();
  block({1.5f, 0, 0}, {1.7f, 0.7f, 400});
  block({-1.7f, 0, 0}, {-1.5f, 0.7f, 400});
  running->HandleSwipe(SwipeDir::Right);
  EXPECT_EQ(character->trackId, 0);
  EXPECT_EQ(character->turnInput, TurnDir::Right);
  EXPECT_TRUE(told.empty());
  running->HandleSwipe(SwipeDir::Left);
  EXPECT_EQ(character->trackId, -1);
  EXPECT_EQ(count(AnimatorEventType::Turn_Left), 1);
}

TEST_F(Lanes, OutermostLaneIsNeverLeft) {
  start();
  for (int i = 0; i < 2; ++i) running->HandleSwipe(SwipeDir::Left), play(0.3f);
  EXPECT_EQ(character->trackId, -1);
  EXPECT_NEAR(at().x, -3, 0.01f);
  EXPECT_EQ(count(AnimatorEventType::Turn_Left), 2);
  character->isRide = true;
  running->HandleSwipe(SwipeDir::Left);
  running->HandleSwipe(SwipeDir::Up);
  EXPECT_EQ(count(AnimatorEventType::Turn_Left), 2);
  EXPECT_FALSE(character->isJump);
}

TEST_F(Lanes, RollInAirPushesHeroDown) {
  start();
  running->HandleSwipe(SwipeDir::Up);
  play(0.2f);
  ASSERT_GT(at().y, 1.5f);
  running->HandleSwipe(SwipeDir::Up);  // no second jump in the air
  EXPECT_EQ(count(AnimatorEventType::Jump), 1);
  running->HandleSwipe(SwipeDir::Down);
  EXPECT_LT(play(1, 60, [&] { return at().y < 0.1f; }), 0.15f);
  EXPECT_NEAR(play(2, 60, [&] { return !character->isRoll; }), 0.9f, 0.06f);
}

TEST_F(Lanes, OnlyLongFallTriggersLanding) {
  start();
  for (auto [height, landings] : {std::pair{4.f, 0}, {25.f, 1}}) {
    player->object().setPosition({0, height, at().z});
    play(2);
    EXPECT_NEAR(at().y, 0, 0.05f);
    EXPECT_EQ(count(AnimatorEventType::Fall_To_Ground), landings) << height;
  }
  for (int i = 0; i < 3; ++i) jumpHeight(60);  // short jumps don't add up to a long fall
  EXPECT_EQ(count(AnimatorEventType::Fall_To_Ground), 1);
}

TEST_F(Lanes, FlightEndsWithLanding) {
  start();
  character->isFly = true;
  character->flyHeight = 10;
  character->flySpeed = 20;
  character->flySpeedMultiplier = 1;
  play(3);
  EXPECT_NEAR(at().y, 10, 0.1f);
  EXPECT_EQ(count(AnimatorEventType::Fall_To_Ground), 0);
  character->isFly = false;
  character->isJump = true;  // as at the end of a flying skill
  play(2);                   // the hero falls for less than a second
  EXPECT_NEAR(at().y, 0, 0.05f);
  EXPECT_EQ(count(AnimatorEventType::Fall_To_Ground), 1);
}

TEST_F(Lanes, ChargeInterruptsBounce) {
  start();
  running->HandleSwipe(SwipeDir::Right);
  play(0.05f);
  character->isCanShift = false;
  running->BounceToPosition(at(), at() + Vec3{0, 0, 20}, 10, 20, nullptr);
  play(0.2f);
  float side = at().x;
  running->StartHitAcc(0.5f, 40);
  play(0.2f);
  EXPECT_NEAR(at().x, side, 0.01f);  // the hero doesn't change lanes until he lands
  play(1);
  EXPECT_EQ(count(AnimatorEventType::Fall_To_Ground), 1);
  EXPECT_NEAR(at().x, 3, 0.01f);
}

TEST_F(Lanes, BounceLandsOnTarget) {
  start();
  for (auto [x, lane] : {std::pair{0.f, 0}, {1.f, 0}, {2.f, 1}, {-2.f, -1}}) {
    SCOPED_TRACE(x);
    told.clear();
    play(0.5f);
    Vec3 from{x, 0.02f, at().z}, target = from + Vec3{0, 0, 20};
    character->isCanShift = false;  // a bounce obstacle does this if its own `isCanShift` is false
    running->BounceToPosition(from, target, 10, 20, nullptr);
    EXPECT_EQ(running->bounceSpeedY, 20);
    running->HandleSwipe(SwipeDir::Up);
    EXPECT_FALSE(character->isJump);
    EXPECT_NEAR(play(4, 60, [&] { return !character->isBounce; }), 2, 0.05f);
    EXPECT_NEAR(distance(at(), target), 0, 0.4f);
    EXPECT_EQ(character->trackId, lane);
    EXPECT_TRUE(character->isCanShift);
    EXPECT_EQ(told, (std::vector{AnimatorEventType::HighJump, AnimatorEventType::Fall_To_Ground}));
  }
  for (float rate : {15.f, 144.f}) {
    float top = 0;
    running->BounceToPosition(at(), at() + Vec3{0, 0, 20}, 10, 20, nullptr);
    play(4, rate, [&] {
      top = std::max(top, at().y);
      return !character->isBounce;
    });
    EXPECT_NEAR(top, 10, 0.2f) << rate;
  }
  EXPECT_EQ(running->GetBounceSpeedY({}, {0, 3, 20}, 5, 20), 0);
  EXPECT_EQ(running->GetBounceSpeedY({}, {0, 3, 0}, 10, 20), 0);  // straight up, so there is no arc
}

TEST_F(Lanes, AccelerationsStartAndEnd) {
  start(1000);
  player->currentSpeed = 30;
  play(1);
  running->StartAcc(0.5f, nullptr, false);
  play(0.45f);
  EXPECT_NEAR(running->speed, 21, 1);
  play(2);
  EXPECT_NEAR(running->speed, 30, 0.2f);
  EXPECT_FALSE(character->isAcc);
  running->StartHitAcc(0.5f, 80);
  play(2);
  running->StartAcc(1, nullptr, true);  // the raised speed limit still applies
  play(0.9f);
  EXPECT_NEAR(running->speed, 80, 2);
  running->StopAcc();
  EXPECT_EQ(running->MaxSpeed, 40);
}

TEST_F(Lanes, StandingRunnerCanJump) {
  start();
  player->currentSpeed = running->speed = 0;
  EXPECT_GT(jumpHeight(60), 2.5f);
}

TEST_F(Lanes, LeadToAnotherPathAndItsContinuation) {
  auto fork = addPiece({straight(0, 100), straight(0, 100, 12)});
  fork->keepRoadID = true;
  fork->keepRoadIDs = {1, 3};
  auto next = addPiece({straight(100, 300), straight(100, 300, -12), straight(100, 300, 12)});
  addPlayer();
  play(0.5f);
  EXPECT_EQ(fork->curRoadID, 1);
  player->object().setPosition({14, 0.02f, at().z});
  play(0.5f);
  EXPECT_EQ(fork->curRoadID, 2);
  EXPECT_EQ(next->curRoadID, 3);
  EXPECT_EQ(character->trackId, 1);
  EXPECT_NEAR(at().x, 15, 0.01f);
  play(6);
  EXPECT_EQ(road->curGround, next);
  EXPECT_EQ(next->curRoadID, 3);
  EXPECT_NEAR(at().x, 15, 0.01f);
  EXPECT_GT(at().z, 110);
}

TEST_F(Lanes, HeroRunsBackwardsFacingForwards) {
  start();
  play(5);
  float from = at().z;
  road->ReverseMoveDirection(true);
  character->isRunBack = true;
  running->HandleSwipe(SwipeDir::Right);
  play(2);
  EXPECT_NEAR(at().z, from - 40, 1);
  EXPECT_NEAR(at().x, 3, 0.01f);  // the hero still faces forwards, so his right side is the same as before
  EXPECT_NEAR(player->object().forward().z, 1, 0.01f);
}

TEST_F(Lanes, FallingOffRoadLeadsToRevival) {
  GameDataManager::Initialize();
  for (float rate : {15.f, 60.f}) {
    addPiece({straight(0, 200)});
    auto broken = addPiece({straight(200, 600)}, false);
    auto floor = block({-5, -1, 200}, {5, 0, 260});
    addPlayer({0, 0.02f, 150});
    auto fall = [&] { return play(20, rate, [&] { return Master::GameState == GameState::Die; }); };
    for (int lives = 0; lives < 3; ++lives) {
      EXPECT_LT(fall(), 7);
      EXPECT_GT(at().y, -30);
      EXPECT_GT(at().z, 260);
      EXPECT_TRUE(character->isDead);
      player->Resurrection();
      EXPECT_EQ(at(), broken->StartPoint()->position());
      play(0.5f, rate);
      EXPECT_NEAR(at().y, 0, 0.05f);
      EXPECT_GT(at().z, 205);
    }
    Master::SetState(GameState::LevelComplete);  // after the level, a fall must neither kill the hero nor go on forever
    play(10, rate, [&] {
      EXPECT_GT(at().y, -30);
      return false;
    });
    EXPECT_FALSE(character->isDead);
    Master::SetState(GameState::Start);
    Master::SetState(GameState::Running);
    destroyNow(Ref<SceneObject>(&floor->object()));
    reset();
  }
}

TEST_F(Lanes, GetPathIdReadsObjectNames) {
  addPiece({straight(0, 100)});
  addPlayer();
  auto pathOf = [&](std::string track) {
    auto floor = block({}, Vec3::one, SceneObject::create("chunk", SceneObject::create(track)));
    return running->GetPathId(player, floor);
  };
  EXPECT_EQ(pathOf("track3"), 3);
  EXPECT_EQ(pathOf("trackside"), -1);
  EXPECT_EQ(pathOf("side"), -1);
  EXPECT_EQ(running->GetPathId(player, block({}, Vec3::one)), -1);
}

// A runner with `isSelfGround` finds the road piece below it, even if there is no hero.
TEST_F(Lanes, RivalsFindTheirRoadPiece) {
  auto first = addPiece({straight(0, 100)}), second = addPiece({straight(100, 200)});
  for (bool isBackwards : {false, true}) {
    SCOPED_TRACE(isBackwards);
    auto rival = addRival({0, 0.02f, isBackwards ? 150.f : 50.f});
    Ref<SceneObject> body = &rival->object();
    rival->running->isSelfGround = true;
    if (isBackwards) rival->running->SetRunState(PlebRunState::逆向行走);
    play(4, 60, [&] { return move(rival), false; });  // 80 units, onto the other road piece
    EXPECT_NEAR(body->position().z, isBackwards ? 70 : 130, 2);
    EXPECT_NEAR(body->forward().z, isBackwards ? -1 : 1, 0.01f);
    EXPECT_EQ(rival->running->selfGround, isBackwards ? first : second);
    destroyNow(body);
  }
}

// All runners query the same `GroundManager`, which returns all results in one shared object.
TEST_F(Lanes, RivalAheadDoesntAffectPlayersPath) {
  Vec3 centre{60, 0, 40};
  Path path = straight(0, 40);
  for (int a = 10; a <= 90; a += 10) path.push_back(centre + Quat::fromEuler(0, float(a), 0) * Vec3{-60, 0, 0});
  addPiece({path}, false);
  block({-50, -1, -10}, {200, 0, 300});
  addPlayer();
  auto rival = addRival({0, 0.02f, 35});
  float farthest = 0;
  play(5, 60, [&] {
    move(rival);
    if (at().z > 40) farthest = std::max(farthest, std::abs(distance(at(), centre) - 60));
    return false;
  });
  EXPECT_GT(at().x, 25);
  EXPECT_LT(farthest, 0.6f);
}

}  // namespace game
