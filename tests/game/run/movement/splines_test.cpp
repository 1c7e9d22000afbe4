// Tests how the hero moves from the lanes onto the road's spline sections and back.
#include "tests/game/run/movement/Track.h"

namespace game {

struct Splines : Track {
  // Creates a road with lanes up to z = 60, a spline up to 120, another one up to 180, and lanes again.
  void start(float speed) {
    Path path = straight(0, 60);
    auto add = [&](const Path& more) { path.insert(path.end(), more.begin(), more.end()); };
    int first = int(path.size());
    add(straight(60, 120, 0, 5));
    int second = int(path.size());
    add(straight(120, 180, 0, 5));
    int third = int(path.size());
    add(straight(180, 400));
    auto piece = addPiece({path});
    piece->splineSegmentInfo[1] = {{first, second - 1, 0}, {second, third - 1, 0}};
    piece->moveSpeed = speed;
    piece->object().add<Spline>();
    addPlayer();
    player->currentSpeed = running->speed = speed;
  }
  // Returns how many units too far the hero moves in the worst frame, given his speed. Moving backwards also counts as
  // an error.
  float roughest(float seconds, const std::function<void()>& each = [] {}) {
    float most = 0;
    Vec3 before = at();
    play(seconds, 60, [&] {
      Vec3 step = at() - before;
      float way = player->currentSpeed / 60, gone = std::hypot(step.x, step.z);
      most = std::max(most, step.z < 0 ? way + gone : gone - way);
      before = at();
      each();
      return false;
    });
    return most;
  }
};

TEST_F(Splines, ConnectSmoothlyToLanes) {
  for (float speed : {10, 20, 30, 40}) {
    SCOPED_TRACE(speed);
    start(speed);
    running->HandleSwipe(SwipeDir::Right);
    play(0.5f);
    std::vector<GameMode> modes{Master::gameMode};
    int sections = 0;
    Ref<SceneObject> section;
    float rough = roughest(240 / speed, [&] {
      if (Master::gameMode != modes.back()) modes.push_back(Master::gameMode);
      if (player->IsSplineRun() && splineRun->spline->nodes[0] != section)
        section = splineRun->spline->nodes[0], ++sections;
    });
    EXPECT_LT(rough, 0.3f);
    EXPECT_EQ(modes, (std::vector{GameMode::NormalRun, GameMode::SplineRun, GameMode::NormalRun}));
    EXPECT_EQ(sections, 2);
    EXPECT_EQ(player->characterState, running);
    EXPECT_NEAR(at().x, 3, 0.01f);
    EXPECT_GT(at().z, 235);
    reset();
  }
}

TEST_F(Splines, ContinueAcrossRoadPieces) {
  auto curved = [&](float from, float to, int first, int last) {
    auto piece = addPiece({straight(from, to, 0, 5)});
    piece->splineSegmentInfo[1] = {{first, last, 0}};
    piece->object().add<Spline>();
  };
  curved(0, 100, 4, 20);    // a spline section up to the end of the piece
  curved(100, 200, 0, 10);  // a spline section from the start of the piece
  addPiece({straight(200, 400)});
  addPlayer();
  std::vector<GameMode> modes{Master::gameMode};
  float rough = roughest(15, [&] {
    if (Master::gameMode != modes.back()) modes.push_back(Master::gameMode);
  });
  EXPECT_LT(rough, 0.3f);
  EXPECT_GT(at().z, 290);
  EXPECT_EQ(player->characterState, running);
  EXPECT_GE(std::ranges::count(modes, GameMode::SplineRun), 1);
}

TEST_F(Splines, WorkInReverse) {
  for (float rate : {15.f, 60.f, 144.f}) {
    SCOPED_TRACE(rate);
    auto before = addPiece({straight(-400, 0)});  // the reversed road leads to this piece
    auto curved = addPiece({straight(0, 100, 0, 5)});
    curved->splineSegmentInfo[1] = {{0, 10, 0}};  // a spline section from the start of the piece
    curved->object().add<Spline>();
    start(20);  // adds a piece from 0 to 400, whose nodes are then moved to the end of `curved`
    auto piece = road->endGround;
    for (auto& o : piece->trackNode) o->translate({0, 0, 100}, true);
    road->curGround = piece;
    player->SetCharacterState(Ref<CharacterState>(running));  // resets the hero, who started on a spline section
    player->object().setPosition({0, 0.02f, 340});
    road->ReverseMoveDirection(true);
    character->isRunBack = true;
    piece->preGround = before->nextGround = nullptr;
    piece->nextGround = curved, curved->preGround = piece;
    curved->nextGround = before, before->preGround = curved;
    running->HandleSwipe(SwipeDir::Right);
    play(0.5f, rate);
    int sections = 0;
    Ref<SceneObject> section;
    float way = 20 / rate;
    Vec3 last = at();
    float seconds = play(40, rate, [&] {
      float step = last.z - at().z;
      EXPECT_GT(step, -0.01f) << at().z;
      EXPECT_LT(step, way + 0.3f) << at().z;
      EXPECT_NEAR(at().x, 3, 0.05f) << at().z;
      last = at();
      if (player->IsSplineRun() && splineRun->spline->nodes[0] != section)
        section = splineRun->spline->nodes[0], ++sections;
      return at().z < -100;
    });
    EXPECT_NEAR(seconds, 430 / 20.f, 0.5f);
    EXPECT_EQ(sections, 3);
    EXPECT_EQ(player->characterState, running);
    EXPECT_EQ(road->curGround, before);
    road->isReverse = false;
    reset();
  }
}

TEST_F(Splines, SpeedUpWorksInReverse) {
  start(20);
  player->object().setPosition({0, 0.02f, 230});
  road->ReverseMoveDirection(true);
  character->isRunBack = true;
  play(10, 60, [&] { return player->IsSplineRun(); });
  float from = at().z;
  player->characterState->StartAcc(0.5f, nullptr, true);
  play(1);
  EXPECT_LT(at().z, from - 25);
  EXPECT_GT(at().z, from - 45);
}

TEST_F(Splines, RivalOnSplineDoesntAffectPlayer) {
  start(20);
  auto rival = addRival({0, 0.02f, 65});
  EXPECT_LT(roughest(1, [&] { move(rival); }), 0.3f);
  EXPECT_EQ(player->characterState, running);
  EXPECT_GT(rival->object().position().z, 80);
}

TEST_F(Splines, DontInterruptJumps) {
  for (float takeOff : {55.f, 115.f, 175.f}) {  // just before the end of each section
    SCOPED_TRACE(takeOff);
    if (!player) start(20);
    play(10, 60, [&] { return at().z > takeOff; });
    player->characterState->HandleSwipe(SwipeDir::Up);
    float before = at().y, highest = 0, steepest = 0;
    float rough = roughest(1.2f, [&] {
      steepest = std::max(steepest, std::abs(at().y - before));
      before = at().y;
      highest = std::max(highest, at().y);
    });
    EXPECT_LT(rough, 0.3f);
    EXPECT_LT(steepest, 15 / 60.f + 0.3f);
    EXPECT_GT(highest, 2);
    EXPECT_NEAR(at().y, 0, 0.05f);
    EXPECT_FALSE(character->isJump);
  }
}

TEST_F(Splines, LanesJumpsAndSpeedsWorkOnSplines) {
  start(10);
  play(10, 60, [&] { return player->IsSplineRun(); });
  ASSERT_TRUE(player->IsSplineRun());
  for (int i = 0; i < 2; ++i) splineRun->HandleSwipe(SwipeDir::Left);
  EXPECT_EQ(character->trackId, -1);
  EXPECT_NEAR(play(3, 60, [&] { return !character->isShiftMove; }), 0.75f, 0.2f);
  EXPECT_NEAR(at().x, -3, 0.05f);

  character->isInArir = true;
  splineRun->HandleSwipe(SwipeDir::Up);
  EXPECT_FALSE(character->isJump);
  character->isInArir = false;

  float from = at().z;
  splineRun->StartAcc(0.5f, nullptr, true);
  play(0.5f);
  EXPECT_GT(at().z - from, 10);
  player->currentSpeed = 0;
  splineRun->StartAcc(0.1f, nullptr, true);
  play(0.05f);
  EXPECT_EQ(CharacterState::speedMultiplier, 1);
  EXPECT_NEAR(player->object().forward().z, 1, 0.01f);

  character->isFly = true;
  character->flyHeight = 4;
  player->currentSpeed = 10;
  character->flySpeed = 15;
  play(0.05f);
  EXPECT_NEAR(at().y, 4, 0.01f);
  EXPECT_FLOAT_EQ(CharacterState::speedMultiplier, 1.5f);
}

TEST_F(Splines, SupportLoops) {
  Path path = straight(0, 60);
  int first = int(path.size());
  for (int a = 0; a <= 360; a += 15)
    path.push_back(
        {0, 10 - 10 * std::cos(float(a) * radiansPerDegree), 60 + 10 * std::sin(float(a) * radiansPerDegree)});
  int last = int(path.size()) - 1;
  for (Vec3 place : straight(60, 400)) path.push_back(place);
  auto piece = addPiece({path});
  for (int i = first; i <= last; ++i) piece->trackNode[size_t(i)]->setEulerAngles({float(first - i) * 15, 0, 0});
  piece->splineSegmentInfo[1] = {{first, last, 0}};
  piece->object().add<Spline>();
  addPlayer();
  player->NeedSplineRunRot = true;
  running->HandleSwipe(SwipeDir::Right);
  play(5, 60, [&] { return player->IsSplineRun(); });

  float highest = 0, lowestHead = 1;
  float seconds = play(10, 60, [&] {
    highest = std::max(highest, at().y);
    lowestHead = std::min(lowestHead, player->object().up().y);
    EXPECT_NEAR(at().x, 3, 0.1f);
    return !player->IsSplineRun();
  });
  EXPECT_NEAR(seconds, 2 * pi * 10 / 20, 0.1f);  // one full loop
  EXPECT_NEAR(highest, 20, 0.1f);
  EXPECT_LT(lowestHead, -0.95f);  // the hero was upside down
  play(2);
  EXPECT_NEAR(at().z, 100, 2);
  EXPECT_NEAR(at().y, 0, 0.05f);
  EXPECT_GT(player->object().up().y, 0.99f);
}

TEST_F(Splines, FallContinuesFromHeightOfEntry) {
  start(20);
  play(2.8f);
  player->object().setPosition({0, 3, 59.8f});
  running->speedY = 0;
  play(1, 60, [&] { return player->IsSplineRun(); });
  float entered = at().y;
  EXPECT_GT(entered, 1.9f);
  world.frame(1 / 60.);
  EXPECT_NEAR(at().y, entered - 40 / 60.f, 0.01f);
  play(0.2f);
  EXPECT_EQ(splineRun->height, 0);
}

}  // namespace game
