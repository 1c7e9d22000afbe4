#include <set>

#include "engine/core/Random.h"
#include "engine/data/Templates.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/road/splines/Spline.h"
#include "game/run/level/StartCGCtrl.h"
#include "game/run/movement/CharacterEvents.h"
#include "game/run/movement/Master.h"
#include "game/spawn/ground/RainbowManger.h"
#include "tests/game/spawn/ground/Pieces.h"

namespace game {

TEST_F(Road, PiecesConnectAcrossBendsAndSlopesInBothDirections) {
  stock(1, {bend}), stock(2, {slope}), stock(3, {bendBack}), stock(4, {slopeDown}), stock(5, {straight});
  planOf({entry(1), entry(2), entry(3), entry(4), entry(5)});
  for (bool isReverse : {false, true}) {
    road->Initialize();
    road->ReverseMoveDirection(isReverse);
    for (int i = 0; i < 20; ++i) road->AddNextRoad();
    int joints = 0;
    for (auto g = road->curGround; g->nextGround; g = g->nextGround, ++joints) {
      EXPECT_EQ(g->nextGround->preGround, g);
      if (isReverse)
        expectJoined(g->nextGround->DefaultEndPoint(), g->DefaultStartPoint());
      else
        expectJoined(g->DefaultEndPoint(), g->nextGround->DefaultStartPoint());
    }
    EXPECT_GE(joints, 20);
  }
}

TEST_F(Road, AddsOnePiecePerFrameWithin350OfEnd) {
  stock(1, {straight});
  planOf({entry(1)});
  road->Initialize();  // the road ends at 200
  EXPECT_EQ(piecesAhead(), 1);
  movePlayer({0, 0, -150});
  world.frame(0.02);
  EXPECT_EQ(piecesAhead(), 1);
  movePlayer({0, 0, -149.9f});
  world.frame(0.02);
  EXPECT_EQ(piecesAhead(), 2);
  movePlayer({0, 0, 80});  // the road must now reach at least 430
  for (int expected : {3, 4, 4}) {
    world.frame(0.02);
    EXPECT_EQ(piecesAhead(), expected);
  }
}

TEST_F(Road, CircularRoadDoesntGrowForever) {
  stock(1, {bend});
  planOf({entry(1)});
  road->Initialize();
  for (int i = 0; i < 50; ++i) world.frame(0.02);
  EXPECT_EQ(piecesAhead(), 6);  // enough, because 6 pieces of 122 units are longer than 2 * `RoadAddDistance`
  road->ChangeCurGround(first->nextGround, true);
  for (int i = 0; i < 50; ++i) world.frame(0.02);
  EXPECT_EQ(piecesAhead(), 6);
}

TEST_F(Road, SkipsMissingPiece) {
  stock(1, {straight});
  planOf({entry(99), entry(1)});
  road->Initialize();
  EXPECT_EQ(piecesAhead(), 0);
  world.frame(0.02);
  EXPECT_EQ(piecesAhead(), 1);
}

TEST_F(Road, LevelStartsInItsThemeUnlessConfigured) {
  auto opening = SceneObject::create("Opening")->add<StartCGCtrl>();
  opening->startRoads = {SceneObject::create("Day"), SceneObject::create("Night")};
  stock(1, {straight});
  planOf({entry(1)});
  road->startRoadDict = {{3, 2}};
  for (int level : {1, 3, 4}) {
    road->levelID = level;
    road->Initialize();
    EXPECT_EQ(opening->startRoads[1]->isActive(), level == 3) << level;
  }
}

TEST_F(Road, LongRunReusesPieces) {
  stock(1, {straight}, 8), stock(2, {slope}, 8), stock(3, {slopeDown}, 8);
  planOf({entry(1), entry(2), entry(3)});
  road->Initialize();
  size_t objects = world.objectCount();
  float run = 0;
  while (run < 5000) {
    auto info = road->GetMoveDirection(player->object().position(), true, player);
    Vec3 step = info->direct.normalized() * 1.5f;
    movePlayer(player->object().position() + step);
    run += step.length();
    world.frame(0.05);
    ASSERT_TRUE(road->curGround->isInScene || road->curGround == first) << "the hero's piece is gone at " << run;
    ASSERT_LE(piecesAhead(), 5);
  }
  EXPECT_GT(player->object().position().z, 4500);
  // the road reuses pieces instead of creating new ones
  EXPECT_LE(world.objectCount(), objects + 1);
  EXPECT_FALSE(first);  // the scene's own piece is destroyed instead of pooled

  int idle = 0;
  for (auto& piece : world.findAll<Ground>(true)) {
    if (piece->object().isActive()) continue;
    ++idle;
    EXPECT_EQ(piece->object().position(), (Vec3{0, 10000, 0}));
    EXPECT_EQ(piece->object().name.find("(Clone)"), std::string::npos);
    EXPECT_FALSE(piece->nextGround || piece->isOld || piece->isInScene);
  }
  EXPECT_GT(idle, 12);
}

// Moves the hero along all road pieces of the game's endless mode and changes lanes several times.
TEST_F(Road, SampleRoadsWorkOnEveryLane) {
  spawn("Road/TrackMaterials");
  plan->mapContentArrList = spawn("Road/GroundManager")->get<MapRandom>()->mapContentArrList;
  std::set<std::string> planned{first->object().name};
  for (auto& list : plan->mapContentArrList) {
    for (auto& entry : list.mapContents) {
      entry.obstacleID = entry.decorationID = 0;
      planned.insert("Road_" + std::to_string(list.SceneID) + "_" + std::to_string(entry.mapID));
    }
  }
  road->Initialize();
  float run = 0;
  size_t early = 0, late = 0;
  std::set<std::string> seen;
  while (run < 9000) {
    float lane = float(int(run / 1500) % 3 - 1);
    Vec3 at = player->object().position();
    auto info = road->GetMoveDirection(at, true, player);
    Vec3 along = info->direct.normalized(), middle = info->start + along * dot(at - info->start, along);
    ASSERT_LT(distance(at, middle), 9) << "off the road after " << run << " on " << road->curGround->object().name;
    movePlayer(middle + along * 0.5f + cross(Vec3::up, along).normalized() * (lane * 3));
    run += 0.5f;
    world.frame(1 / 60.0);
    seen.insert(road->curGround->object().name);
    if (auto before = road->curGround->preGround)
      expectJoined(before->DefaultEndPoint(), road->curGround->DefaultStartPoint());
    size_t& most = run < 4500 ? early : late;
    most = std::max(most, world.objectCount());
  }
  EXPECT_EQ(seen, planned);
  EXPECT_LE(late, early);
}

TEST_F(Road, ReversingRemovesPiecesAhead) {
  stock(1, {straight});
  planOf({entry(1)});
  road->Initialize();
  for (int i = 0; i < 3; ++i) road->AddNextRoad();
  std::vector<Ref<Ground>> ahead;
  for (auto g = road->curGround->nextGround; g; g = g->nextGround) ahead.push_back(g);
  ASSERT_EQ(ahead.size(), 4u);
  movePlayer({0, 0, 80});
  road->ReverseMoveDirection(true);
  player->character->isRunBack = true;
  world.frame(0.02);
  EXPECT_EQ(piecesAhead(), 0);  // the road's start is 80 units away, but pieces are added only within 70.7 units
  movePlayer({0, 0, 70});
  world.frame(0.02);
  ASSERT_EQ(piecesAhead(), 1);

  auto info = road->GetMoveDirection({1, 0, 70}, true, player);
  EXPECT_EQ(info->id, 2);
  EXPECT_EQ(info->direct, (Vec3{0, 0, -50}));
  EXPECT_NEAR(info->percent, 0.6f, 1e-4f);
  road->GetMoveDirection({0, 0, -10}, true, player);
  EXPECT_EQ(road->curGround->EndPoint()->position(), Vec3::zero);  // the hero has moved on to the new piece

  movePlayer({0, 0, -90});  // old pieces that start more than 282 units away are removed
  for (int i = 0; i < 60; ++i) world.frame(0.02);
  EXPECT_TRUE(ahead[0]->object().isActive());
  EXPECT_FALSE(ahead[1]->object().isActive());
  movePlayer({0, 0, -190});
  for (int i = 0; i < 60; ++i) world.frame(0.02);
  for (auto& piece : ahead) EXPECT_FALSE(piece->object().isActive());
}

TEST_F(Road, OldRoadIsReplacedAfterReversing) {
  stock(1, {straight}), stock(2, {bend});
  planOf({entry(1), entry(1), entry(2)});
  road->Initialize();
  road->AddNextRoad();
  auto left = road->curGround->nextGround, current = left->nextGround;
  road->ChangeCurGround(left, true);
  road->ChangeCurGround(current, true);
  movePlayer({0, 0, 280});  // 80 units from the start of the current piece
  road->ReverseMoveDirection(true);
  player->character->isRunBack = true;
  world.frame(0.02);
  EXPECT_EQ(left->object().position().z, 100);  // the old piece stays until there is a new one to run on
  movePlayer({0, 0, 260});
  world.frame(0.02);
  ASSERT_TRUE(current->nextGround);
  expectJoined(current->nextGround->DefaultEndPoint(), current->DefaultStartPoint());
  EXPECT_FALSE(current->preGround);
  for (auto& old : {left, first}) EXPECT_EQ(old->object().position().y, 10000);
}

TEST_F(Road, HeroRunsBackOnOldRoadIfPlanHasEnded) {
  stock(1, {straight});
  plan->useLoop = false;
  planOf({entry(1)});
  road->Initialize();
  road->GetMoveDirection({0, 0, 90}, true, player);
  road->GetMoveDirection({0, 0, 110}, true, player);
  ASSERT_EQ(road->curGround, first->nextGround);
  road->ReverseMoveDirection(true);
  player->character->isRunBack = true;
  movePlayer({0, 0, 95});
  world.frame(0.02);
  EXPECT_EQ(road->GetMoveDirection({0, 0, 90}, true, player)->start, (Vec3{0, 0, 100}));
  EXPECT_EQ(road->curGround, first);
}

TEST_F(Road, CurrentPieceIsNeverRemoved) {
  stock(1, {straight});
  planOf({entry(1)});
  road->Initialize();
  auto piece = road->curGround->nextGround;
  road->ChangeCurGround(piece, true);
  piece->SetOldFlag(true);  // marked as old, although it's the current piece
  movePlayer({0, 0, -500});
  for (int i = 0; i < 120; ++i) world.frame(0.02);
  EXPECT_TRUE(piece->isInScene);
  EXPECT_FALSE(first);
  road->ChangeCurGround(piece->nextGround ? piece->nextGround : piece, true);
}

TEST_F(Road, JumpContinuesAfterChosenEntry) {
  stock(1, {straight}), stock(2, {bend}), stock(3, {slope});
  planOf({entry(1), entry(2), entry(3), entry(1)});
  road->Initialize();
  road->AddNextRoad();
  auto stale = road->curGround->nextGround;

  road->ChangeCurGroundByConfig(1, 2, false);  // continues with entry 3 of the road plan
  EXPECT_EQ(road->curGround, first);
  ASSERT_TRUE(first->nextGround);
  EXPECT_EQ(first->nextGround->object().name, "Road_1_3");
  expectJoined(first->DefaultEndPoint(), first->nextGround->DefaultStartPoint());
  EXPECT_EQ(stale->object().position().y, 10000);
  EXPECT_FALSE(stale->nextGround || stale->preGround);

  road->ChangeCurGroundByConfig(1, 2, true);
  EXPECT_EQ(road->curGround->object().name, "Road_1_2");
  EXPECT_EQ(road->curGround->StartPoint()->position(), Vec3::zero);
  EXPECT_EQ(road->curGround->nextGround->object().name, "Road_1_3");
  expectJoined(road->curGround->DefaultEndPoint(), road->curGround->nextGround->DefaultStartPoint());

  auto before = road->endGround;
  road->ChangeCurGroundByConfig(1, 9, true);  // the road plan has no entry 9
  EXPECT_EQ(road->endGround, before);
}

struct Jumps : Road, testing::WithParamInterface<bool> {};
INSTANTIATE_TEST_SUITE_P(BothWays, Jumps, testing::Bool());

TEST_P(Jumps, KeepHeroOnRoad) {
  bool isReverse = GetParam();
  stock(1, {straight});
  planOf({entry(1)});
  road->Initialize();
  road->ReverseMoveDirection(isReverse);
  player->character->isRunBack = isReverse;
  while (piecesAhead() < 6) road->AddNextRoad();
  std::vector<Ref<Ground>> pieces;
  for (auto g = road->curGround; g; g = g->nextGround) pieces.push_back(g);
  for (size_t to : {2, 0, 1, 4, 3, 5}) {  // teleports the hero forwards and backwards
    Vec3 start = pieces[to]->EntryPoint()->position();
    float way = isReverse ? -1 : 1;
    movePlayer(start + Vec3{7, 0, way * 30});  // 2 units beyond the edge of the road
    auto info = road->GetMoveDirection(player->object().position(), true, player);
    EXPECT_EQ(road->curGround, pieces[to]) << to;
    EXPECT_EQ(info->start, start);
    EXPECT_EQ(info->direct, (Vec3{0, 0, way * 50}));
    EXPECT_EQ(info->segment, isReverse);
    for (int i = 0; i < 60; ++i) world.frame(0.02);
    for (size_t i = to; i < pieces.size(); ++i) ASSERT_TRUE(pieces[i] && pieces[i]->isInScene) << i;
  }
}

// The position of one runner must not be used for another.
TEST_F(Road, TracksEachRunnerSeparately) {
  stock(1, {straight});
  planOf({entry(1)});
  road->Initialize();
  for (int i = 0; i < 3; ++i) road->AddNextRoad();
  std::vector<Ref<CharacterControl>> rivals;
  for (int i = 0; i < 3; ++i) {
    auto rival = SceneObject::create("Rival")->add<CharacterControl>();
    rival->setEnabled(false);
    rivals.push_back(rival);
  }
  for (float z = 121.5f; z < 300; z += 7) {
    road->GetMoveDirection({0, 0, z}, true, player);
    for (size_t i = 0; i < rivals.size(); ++i) {
      float at = z + 60 * (float(i) - 1) - 30;  // two rivals are behind the hero and one is ahead of him
      auto info = road->GetMoveDirection({3, 0, at}, false, rivals[i]);
      EXPECT_EQ(info->start.z, std::floor(at / 50) * 50) << i << " at " << at;
    }
    EXPECT_EQ(road->curGround->StartPoint()->position().z, std::floor(z / 100) * 100);
  }
}

TEST_F(Road, ReversingBehindSeamKeepsCurrentPiece) {
  stock(1, {straight});
  planOf({entry(1)});
  road->Initialize();
  auto next = first->nextGround;
  movePlayer({0, 0, 101});  // `GetMoveDirection` hasn't been called since the hero moved
  road->ReverseMoveDirection(true);
  EXPECT_EQ(road->curGround, next);
  EXPECT_FALSE(next->isOld);
  player->character->isRunBack = true;
  EXPECT_EQ(road->GetMoveDirection({0, 0, 100.5f}, true, player)->end, (Vec3{0, 0, 100}));

  road->MoveToCurGroundStart();  // on a reversed road, this is the end point of the piece
  EXPECT_EQ(player->object().position().z, 200);
}

TEST_F(Road, SkyAndFogFollowTheHero) {
  stock(1, {straight});
  for (int i = 0; i < 3; ++i) pools->addObject(&makePiece("Road_2_1", {straight})->object(), true);
  plan->mapContentArrList = {{{entry(1), entry(1)}, 1}, {{entry(1)}, 2}};
  road->Initialize();
  road->AddNextRoad();
  road->AddNextRoad();
  ASSERT_EQ(road->endGround->object().name, "Road_2_1");
  for (auto [z, theme] : {std::pair{50, 1}, {150, 1}, {299, 1}, {301, 2}}) {
    road->GetMoveDirection({0, 0, float(z)}, true, player);
    EXPECT_EQ(road->SceneID, theme) << z;
  }
}

TEST_F(Road, TutorialsStartOnTheirOwnPieces) {
  stock(1, {straight});
  planOf({entry(1)});
  for (int i = 1; i <= 2; ++i) {
    auto piece = makePiece("Tutorial_" + std::to_string(i), {i == 1 ? bend : straight});
    piece->moveSpeed = 12;
    piece->object().setActive(false);
    pools->TutorialRoads.push_back(&piece->object());
  }
  road->groundType = GroundType::Tutorial;
  road->Initialize();
  for (int i = 0; i < 4; ++i) road->AddNextRoad();  // more calls than there are tutorial pieces
  std::vector<std::string> names;
  for (auto g = first->nextGround; g; g = g->nextGround) {
    names.push_back(g->object().name);
    EXPECT_TRUE(g->object().isActive());
    expectJoined(g->preGround->DefaultEndPoint(), g->DefaultStartPoint());
  }
  EXPECT_EQ(names, (std::vector<std::string>{"Tutorial_1", "Tutorial_2", "Road_1_1", "Road_1_1"}));
  EXPECT_EQ(first->nextGround->Speed(), 12);
}

TEST_F(Road, PiecesAheadMoveWhenPathChanges) {
  Path left{{{0, 0, 0}, {}}, {{-20, 0, 50}, {0, -45, 0}}, {{-60, 0, 80}, {0, -60, 0}}};
  road->curGround = road->endGround = makePiece("Road_1_9", {straight, left});
  stock(1, {bend});
  planOf({entry(1)});
  for (int i = 0; i < 3; ++i) road->AddNextRoad();
  road->curGround->SetTrackNode(2);
  road->ResetNextMapByChangeTrack();
  EXPECT_EQ(road->curGround->EndPoint()->position(), (Vec3{-60, 0, 80}));
  for (auto g = road->curGround; g->nextGround; g = g->nextGround)
    expectJoined(g->EndPoint(), g->nextGround->StartPoint());
}

TEST_F(Road, ForkContinuesOnChosenBranch) {
  stock(1, {straight}), stock(2, {bend}), stock(7, {slope});
  MapContent fork{MapType::分叉路, 0, 0, 0, 0, 1};
  fork.info = "3,4";
  planOf({entry(1), fork, entry(2)});
  auto branches = road->object().add<MapRandomManager>();
  for (int i = 0; i < 5; ++i) {
    branches->mapRandomList.push_back(SceneObject::create("Branch")->add<MapRandom>());
    branches->mapRandomList.back()->mapContentArrList = {{{entry(i == 4 ? 7 : 1)}, 1}};
  }
  road->mapRandomManager = branches;
  road->Initialize();
  auto forked = road->endGround;
  road->AddNextRoad();
  EXPECT_EQ(road->endGround, forked);  // the road plan's entry for the fork adds no piece
  road->AddNextRoad();
  EXPECT_EQ(road->endGround->object().name, "Road_1_2");

  auto branchStart = SceneObject::create("RightRoadStart", &forked->object());
  branchStart->setLocalPosition({20, 0, 100});
  branchStart->setLocalEulerAngles({0, 30, 0});
  road->CreateTheChooseRoad(branchStart, {}, 1);
  EXPECT_EQ(road->mapRandom, branches->mapRandomList[4]);
  EXPECT_EQ(road->endGround->object().name, "Road_1_7");
  EXPECT_EQ(forked->nextGround, road->endGround);
  expectJoined(branchStart, road->endGround->StartPoint());

  road->CreateTheChooseRoad(branchStart, {}, 1);  // if the branch is chosen again, it starts over
  EXPECT_EQ(road->endGround->object().name, "Road_1_7");
  EXPECT_EQ(forked->nextGround, road->endGround);

  road->mapRandom = plan;
  road->CreateTheChooseRoad(branchStart, {}, 2);  // the fork has only two branches, so the current road plan continues
  EXPECT_EQ(road->mapRandom, plan);
  expectJoined(branchStart, road->endGround->StartPoint());
}

TEST_F(Road, RainbowRoadStartsAtEndOfCurrentPiece) {
  stock(1, {straight}), stock(7, {slope});
  planOf({entry(1)});
  auto rainbow = SceneObject::create("Rainbow")->add<RainbowManger>();
  rainbow->GoldLevels = {"7_2"};
  Master::SetState(GameState::Running);
  road->Initialize();
  road->AddNextRoad();
  movePlayer({2, 3, 10});
  rainbow->ExitRainbowRoad();  // has no effect outside the rainbow road
  rainbow->EnterRainbowRoad();
  rainbow->EnterRainbowRoad();
  for (int i = 0; i < 20; ++i) world.frame(0.02);
  RunKeeper::hold(rainbow);  // the road must not change while the run is paused
  for (int i = 0; i < 100; ++i) world.frame(0.02);
  RunKeeper::release(rainbow);
  for (int i = 0; i < 25; ++i) world.frame(0.02);
  EXPECT_EQ(road->groundType, GroundType::Normal);
  for (int i = 0; i < 8; ++i) world.frame(0.02);
  EXPECT_EQ(road->groundType, GroundType::Rainbow);
  ASSERT_TRUE(first->nextGround);
  EXPECT_EQ(first->nextGround->object().name, "Road_1_7");
  EXPECT_EQ(first->nextGround->obstacleID, 2);
  expectJoined(first->EndPoint(), first->nextGround->StartPoint());
  // the hero is at the start of the new piece, at the same height as before
  EXPECT_EQ(player->object().position(), (Vec3{0, 3, 100}));

  rainbow->ExitRainbowRoad();
  for (int i = 0; i < 53; ++i) world.frame(0.02);
  EXPECT_EQ(road->groundType, GroundType::Normal);
  EXPECT_EQ(road->endGround->object().name, "Road_1_1");
  EXPECT_LT(player->object().position().y, 100);
}

TEST_F(Road, GoldPiecesAreChosenFromListOfTheme) {
  auto rainbow = SceneObject::create("Rainbow")->add<RainbowManger>();
  rainbow->GoldLevels = {"7_2,8_1", "", "7", "a_b"};
  Random::seed(5);
  int sevens = 0;
  for (int i = 0; i < 400; ++i) {
    auto gold = rainbow->GetGoldLevelMapConfig(1);
    ASSERT_TRUE(gold);
    ASSERT_EQ(gold->obstacleID, gold->mapID == 7 ? 2 : 1);
    sevens += gold->mapID == 7;
  }
  EXPECT_NEAR(sevens, 200, 50);
  for (int scene : {0, 2, 3, 4, 5}) EXPECT_FALSE(rainbow->GetGoldLevelMapConfig(scene)) << scene;

  stock(1, {straight});  // without gold pieces, the road continues as planned
  planOf({entry(1)});
  rainbow->GoldLevels.clear();
  road->Initialize();
  road->EnterRainbowRoad(true);
  EXPECT_EQ(road->endGround->object().name, "Road_1_1");
}

TEST_F(Road, TutorialEntriesArePlayedOrSkipped) {
  stock(1, {straight}), stock(2, {straight}), stock(3, {straight});
  MapContent special{MapType::特殊, 0, 0, 2.9f, 0, 1};
  planOf({special, entry(1), entry(2), entry(3)});
  road->Initialize();
  EXPECT_EQ(road->endGround->object().name, "Road_1_3");

  plan->ResetMapRandom();
  road->isTutorial = true;
  road->AddNextRoad();
  EXPECT_EQ(road->endGround->object().name, "Road_1_1");
  EXPECT_FALSE(road->isTutorial);

  planOf({special});  // the road plan has no other entries, so no piece can be added
  plan->ResetMapRandom();
  road->isTutorial = true;
  auto end = road->endGround;
  road->AddNextRoad();
  EXPECT_EQ(road->endGround, end);
}

TEST_F(Road, SpeedAndRepetitionCanBeChanged) {
  stock(1, {straight});
  planOf({entry(1, 30), entry(1, 40), entry(1, 35)});
  road->Initialize();
  std::vector<float> speeds{road->endGround->Speed()};
  for (int i = 0; i < 2; ++i) road->AddNextRoad(), speeds.push_back(road->endGround->Speed());
  EXPECT_EQ(speeds, (std::vector<float>{30, 40, 40}));  // by default, an endless run never slows down

  road->changeSpeedInEndlessLevel = false;
  road->RoadLoop = true;
  road->AddNextRoad();
  road->AddNextRoad();
  EXPECT_EQ(road->endGround->Speed(), 35);
  road->RoadLoop = false;
  road->AddNextRoad();
  EXPECT_EQ(road->endGround->Speed(), 30);

  road->endGround->speeds = {10, 20};
  for (auto [level, speed] : {std::pair{1, 10.f}, {2, 20.f}, {3, 30.f}, {0, 30.f}}) {
    road->SetDifficultyLevel(level);
    EXPECT_EQ(road->endGround->Speed(), speed) << level;
  }
}

struct StateChanges {
  std::vector<CharacterStateType> seen;
  void Note(Ref<Object>, const GameEvent& e) {
    seen.push_back(static_cast<const CharacterStateChangeEvent&>(e).characterStateType);
  }
};

TEST_F(Road, SplineSectionsSwitchMovement) {
  static StateChanges changes;
  changes.seen.clear();
  Path path;
  for (int i = 0; i < 12; ++i) path.push_back({{0, 0, float(i) * 10}, {}});
  auto piece = makePiece("Road_1_1", {path});
  piece->splineSegmentInfo[1] = {{3, 7, 0}, {8, 11, 0}};
  road->curGround = piece;
  GameEventDispatcher::addListener(CharacterStateChangeEvent::Name, {&changes, &StateChanges::Note});
  road->CheckSplineState(2);
  EXPECT_TRUE(changes.seen.empty());
  road->ChangeCharaterState(2);
  road->CheckSplineState(3);
  ASSERT_EQ(road->spline->nodes.size(), 5u);
  EXPECT_EQ(road->spline->nodes[0]->position().z, 30);
  movePlayer({0, 0, 69});
  road->ChangeCurGroundFromSpline();  // moves on to the next section
  EXPECT_EQ(road->spline->nodes[0]->position().z, 80);
  movePlayer({0, 0, 109});
  road->ChangeCurGroundFromSpline();
  GameEventDispatcher::removeListener(CharacterStateChangeEvent::Name, {&changes, &StateChanges::Note});
  using enum CharacterStateType;
  EXPECT_EQ(changes.seen, (std::vector{Running, SplineRun, SplineRun, Running}));
}

}  // namespace game
