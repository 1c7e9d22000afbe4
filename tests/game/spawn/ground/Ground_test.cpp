/*
 * Checks the geometry that keeps a runner on the road: whether a point lies on a stretch of it,
 * when a corner counts as sharp, which segment and lane a position belongs to, and on which path
 * the next piece starts. The pieces come from makePiece, so the expected distances and indices can
 * be read off the paths in the tests. curRoadID counts paths from 1, while nodes and segments
 * count from 0. MoveDirection keeps the segment it found in startNodeId, so the order of the calls
 * within a test matters.
 */
#include "game/spawn/ground/GroundUtil.h"
#include "tests/game/spawn/ground/Pieces.h"

namespace game {

// Adds nothing to Road, but gives these tests a suite name of their own, as the tests for the
// settings use Road directly.
struct GroundPiece : Road {};

TEST_F(GroundPiece, AreasIncludeSmallMarginBeyondEdges) {
  // The heights differ widely to show that height is ignored: {5, 0, 0} counts as inside although
  // the road is at y = 7 there.
  Vec3 a{0, 7, 0}, b{0, -2, 10}, c{0, 0, 20};
  auto from = SceneObject::create("from"), to = SceneObject::create("to");
  from->setPosition(a);
  to->setPosition(b);
  // The edges lie at x = 5 and -5. A point at 5.05 is still inside, one at 5.2 isn't, and 10.2 is
  // beyond the end at z = 10.
  struct Case {
    Vec3 at;
    bool isIn;
  } cases[] = {{{0, 3, 5}, true},     {{5, 0, 0}, true},      {{5.05f, 0, 5}, true},
               {{5.2f, 0, 5}, false}, {{-5.2f, 9, 5}, false}, {{0, 0, 10.2f}, false}};
  for (auto [at, isIn] : cases) {
    EXPECT_EQ(GroundUtil::IsPointInQuad(at, a, b, c, 5), isIn) << at.x << " " << at.z;
    EXPECT_EQ(GroundUtil::IsPointInQuad(at, a, b, c, 5, 5), isIn);
    EXPECT_EQ(GroundUtil::IsPointInQuad(at, a, *to, 5), isIn);
    EXPECT_EQ(GroundUtil::IsPointInQuad(at, a, *to, 5, 5), isIn);
    EXPECT_EQ(GroundUtil::IsPointInQuad(at, *from, *to, 5), isIn);
  }
  EXPECT_TRUE(GroundUtil::IsPointInQuad(a, a, a, a, 0, 0));
  EXPECT_FALSE(GroundUtil::IsPointInQuad(c, a, a, a, 5));
  // With widths of 0 there is no area left, so even a point on the middle line is outside.
  EXPECT_FALSE(GroundUtil::IsPointInQuad({0, 0, 5}, a, b, c, 0, 0));
  to->setEulerAngles({0, 180, 0});  // a node that faces backwards; only the overload with two widths can handle it
  EXPECT_FALSE(GroundUtil::IsPointInQuad({4, 0, 5}, a, *to, 5));
  EXPECT_TRUE(GroundUtil::IsPointInQuad({4, 0, 5}, a, *to, 5, 5));
  EXPECT_EQ(GroundUtil::CalPlaneLineIntersectPoint(Vec3::up, {0, 3, 0}, Vec3::down, {4, 9, 4}), (Vec3{4, 3, 4}));
  // This line runs parallel to the plane and has no intersection with it, which is answered with
  // the zero vector.
  EXPECT_EQ(GroundUtil::CalPlaneLineIntersectPoint(Vec3::up, {0, 3, 0}, Vec3::right, {4, 9, 4}), Vec3::zero);
}

TEST_F(GroundPiece, SharpTurnsAreDetected) {
  // Returns the end of a second leg, 10 long, that starts at z = 10 and is turned by the given
  // angle: 90 degrees lead to {10, 0, 10}.
  auto turn = [](float degrees) { return Vec3{0, 0, 10} + Quat::fromEuler(0, degrees, 0) * Vec3{0, 0, 10}; };
  EXPECT_TRUE(Ground::IsBreakPoint({}, {0, 0, 10}, turn(90)));
  EXPECT_FALSE(Ground::IsBreakPoint({}, {0, 0, 10}, turn(80)));
  // Rising or falling legs shift the limit. The dot products of the two legs are 0.35, 0.5 and 0
  // in these three cases, and 0.5 is already too much for a break.
  EXPECT_TRUE(Ground::IsBreakPoint({0, 0, 0}, {0, 0.5f, 10}, {10, 1.2f, 10}));
  EXPECT_FALSE(Ground::IsBreakPoint({0, 0, 0}, {0, 1, 10}, {10, 1.5f, 10}));
  EXPECT_TRUE(Ground::IsBreakPoint({0, 5, 0}, {0, 0, 10}, {10, 0, 10}));

  // `GetWaypointIndex` and `MoveDirection` must also work for positions in a right-angled corner.
  Path corner{
      {{0, 0, 0}, {}}, {{0, 0, 40}, {}}, {{0, 0, 80}, {}}, {{40, 0, 80}, {0, 90, 0}}, {{80, 0, 80}, {0, 90, 0}}};
  auto piece = makePiece("Road_1_1", {corner});
  // The corner is node 2, at z = 80, but it is marked under index 1, that of the node before it.
  EXPECT_TRUE(piece->roadBreakPoint[1]);
  for (Vec3 at : {Vec3{0, 0, 60}, {0, 0, 78}, {3, 0, 80}, {30, 0, 82}, {60, 0, 80}}) {
    EXPECT_GE(piece->GetWaypointIndex(at), 0) << at.x << " " << at.z;
    // MoveDirection starts its search at startNodeId, so the reset makes the result independent of
    // the positions tested before.
    piece->ResetStartNodeId();
    EXPECT_TRUE(piece->MoveDirection(at, *road->trackInfo, player)) << at.x << " " << at.z;
  }
  EXPECT_EQ(piece->GetWaypointIndex({-20, 0, 20}), -1);
}

TEST_F(GroundPiece, PathsContinueOnNextPiece) {
  auto beside = [](float x) { return Path{{{x, 0, 0}, {}}, {{x, 0, 50}, {}}, {{x, 0, 100}, {}}}; };
  std::vector<Path> three{beside(0), beside(20), beside(40)};
  auto piece = makePiece("Road_1_1", three), next = makePiece("Road_1_1", three);
  piece->nextGround = next;
  piece->keepRoadID = true;
  // Entry i of keepRoadIDs belongs to path i + 1. From path 2, an entry of 3 leads to path 3,
  // while 0 means that the runner stays on path 2.
  for (auto [to, expected] : {std::pair{3, 3}, {0, 2}}) {
    piece->keepRoadIDs = {1, to};
    piece->Reset(2);
    EXPECT_EQ(piece->curRoadID, 2);
    EXPECT_EQ(next->curRoadID, expected);
  }
  EXPECT_EQ(next->StartPoint()->position().x, 20);

  // paths are counted from 0, but 0 stands for the default path; if the number is too high, the last path is used
  for (auto [path, x] : {std::pair{0, 0.f}, {1, 20.f}, {2, 40.f}, {3, 40.f}}) {
    piece->endPathID = path;
    EXPECT_EQ(piece->DefaultEndPoint()->position().x, x);
  }
  SceneObject::create("Point_A", &next->object());
  next->SetTrackNode(4);  // there are only three paths, so Point_A and Point_B are used instead
  ASSERT_EQ(next->trackNode.size(), 2u);
  EXPECT_EQ(next->StartPoint()->name, "Point_A");
  EXPECT_EQ(next->curRoadID, 2);
  next->SetTrackNode(2);
  EXPECT_EQ(next->trackNode.size(), 3u);

  // a new piece also starts on the path that the current one leads to
  piece->endPathID = 0;
  stock(1, three);
  planOf({entry(1)});
  road->curGround = road->endGround = piece;
  // The piece is still on path 2, so the second entry applies and sends the new piece to path 1.
  piece->keepRoadIDs = {1, 1};
  road->AddNextRoad();
  EXPECT_EQ(road->endGround->curRoadID, 1);
  EXPECT_EQ(road->endGround->preRoadID, 2);
}

TEST_F(GroundPiece, TracksSegmentOfRunner) {
  auto piece = makePiece("Road_1_1", {{{{0, 0, 0}, {}}, {{0, 0, 10}, {}}, {{0, 0, 30}, {}}, {{0, 0, 60}, {}}}});
  TrackInfo info;
  ASSERT_TRUE(piece->MoveDirection({0, 0, 15}, info, player));
  // z = 15 lies between node 1 at 10 and node 2 at 30, a quarter of the way. nextDirect is the
  // whole vector of the segment after that, from 30 to 60.
  EXPECT_EQ(info.id, 1);
  EXPECT_EQ(info.nextDirect, (Vec3{0, 0, 30}));
  EXPECT_FLOAT_EQ(info.percent, 0.25f);
  EXPECT_EQ(piece->startNodeId, 1);
  EXPECT_FALSE(piece->MoveDirection({0, 0, 5}, info, player));  // the search only looks ahead

  player->character->isRunBack = true;  // the road itself isn't reversed
  ASSERT_TRUE(piece->MoveDirection({0, 0, 15}, info, player));
  // Start and end are swapped for a hero who runs back, so the progress is (30 - 15) / 20 = 0.75.
  EXPECT_EQ(info.start, (Vec3{0, 0, 30}));
  EXPECT_EQ(info.end, (Vec3{0, 0, 10}));
  EXPECT_FLOAT_EQ(info.percent, 0.75f);
  player->character->isRunBack = false;

  auto flat = makePiece("Road_1_2", {{{{0, 0, 0}, {}}, {{0, 0, 0}, {}}, {{0, 0, 10}, {}}}});
  flat->SetTrackInfo(0, {0, 0, 0}, info, player);  // two nodes at the same position
  // The segment has no length, so its progress must be set to 0 instead of being divided by that
  // length.
  EXPECT_EQ(info.percent, 0);

  piece->splineSegmentInfo[1] = {{10, 20, 0}};
  // The section covers nodes 10 to 20 of path 1. It is found up to 18, but no longer at 19, the
  // last node before its end.
  for (int at : {10, 18}) EXPECT_TRUE(piece->GetSplineNodesInfo(at)) << at;
  for (int at : {9, 19, 20}) EXPECT_FALSE(piece->GetSplineNodesInfo(at)) << at;
}

TEST_F(GroundPiece, LaneDependsOnDistanceFromMiddle) {
  player->roadWidth = 3;
  TrackInfo along;  // runs along x, so z is lower on the right side
  along.start = {10, 0, 0};
  along.direct = {20, 4, 0};
  // The first number counts halves of the road width of 3: 1.3 is 1.95 to the right and gives lane
  // 1, 0.74 is 1.11 and stays in lane 0. The hero's height and the slope of the segment don't
  // matter.
  for (auto [widths, lane] : {std::pair{0.f, 0}, {0.74f, 0}, {1.3f, 1}, {2.5f, 1}, {-0.74f, 0}, {-2.5f, -1}}) {
    first->ResetTrackID({15, 3, -widths * 1.5f}, along);
    EXPECT_EQ(player->character->trackId, lane) << widths;
  }
}

}  // namespace game
