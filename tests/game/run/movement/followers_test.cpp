// Tests how positions on the road are tracked.
#include "engine/core/Log.h"
#include "game/run/movement/MovementBehaviour.h"
#include "tests/game/run/movement/Track.h"

namespace game {

struct Follower final : MovementBehaviour {
  COMPONENT(Follower, MovementBehaviour)
};
REGISTER(Follower)

struct Followers : Track {
  Ref<Ground> first = addPiece({{{0, 0, 0}, {0, 0, 10}, {0, 0, 30}, {0, 0, 60}}});
  Ref<Ground> second = addPiece({{{0, 0, 60}, {0, 0, 70}, {0, 0, 100}}});
  Ref<Ground> third = addPiece({{{0, 0, 100}, {0, 0, 120}}});
  Ref<Follower> follower = SceneObject::create("Monster")->add<Follower>();

  EnemyTrackInfo place(Ref<Ground> ground, int index, float offset) {
    EnemyTrackInfo t;
    t.curGround = ground;
    t.curGroundNodes = ground->trackNodes[0].nodes;
    t.trackPoint = {index, offset};
    follower->RefreshGroundNode(t);
    return t;
  }
};

TEST_F(Followers, MoveAlongRoadPieces) {
  auto t = place(first, 0, 5);
  EXPECT_EQ(follower->MoveForward(t, 5, true), (Vec3{0, 0, 5}));
  EXPECT_EQ(t.trackPoint.curIndex, 1);
  EXPECT_EQ(t.trackPoint.deltaDistance, 0);
  EXPECT_EQ(follower->MoveForward(t, 65, true), (Vec3{0, 0, 65}));
  EXPECT_EQ(t.curGround, second);
  EXPECT_EQ(t.GetCurrentPosition(), (Vec3{0, 0, 75}));
  EXPECT_EQ(follower->MoveBack(t, 5, true), (Vec3{0, 0, 5}));
  EXPECT_EQ(t.trackPoint.curIndex, 1);
  EXPECT_EQ(t.trackPoint.deltaDistance, 0);
  EXPECT_EQ(follower->MoveForward(t, 1000, true), (Vec3{0, 0, 50}));
  EXPECT_FALSE(t.curGround);
  EXPECT_EQ(t.GetCurrentPosition(), (Vec3{0, 0, 120}));
  EXPECT_EQ(follower->MoveForward(t, 1, true), Vec3::zero);

  auto held = place(first, 2, 0);
  EXPECT_EQ(follower->MoveForward(held, 50, false), (Vec3{0, 0, 30}));
  EXPECT_EQ(held.GetCurrentPosition(), (Vec3{0, 0, 60}));
  EXPECT_EQ(held.curGround, first);

  // Before the first node, `MoveBack` continues on the next piece, which is correct only on a reversed road.
  auto back = place(first, 0, 4);
  EXPECT_EQ(follower->MoveBack(back, 14, true), (Vec3{0, 0, 14}));
  EXPECT_EQ(back.curGround, second);
  EXPECT_EQ(back.GetCurrentPosition(), (Vec3{0, 0, 90}));
}

TEST_F(Followers, FindNextPieceOnReversedRoad) {
  addPlayer({0, 0.02f, 110});
  road->curGround = third;
  road->ReverseMoveDirection(true);  // the hero runs backwards, still facing forwards
  auto here = place(third, 0, 10);
  EXPECT_EQ(follower->MoveForward(here, 100, true), (Vec3{0, 0, 10}));
  EXPECT_EQ(here.GetCurrentPosition(), (Vec3{0, 0, 120})) << "the road ends there";

  auto next = addPiece({{{0, 0, 80}, {0, 0, 100}}});  // attached to the start of the third piece
  auto ahead = place(next, 0, 15);
  follower->MoveForward(ahead, 10, true);
  EXPECT_EQ(ahead.curGround, third);
  EXPECT_EQ(ahead.GetCurrentPosition(), (Vec3{0, 0, 105}));
}

TEST_F(Followers, MeasureDistanceAlongRoad) {
  struct Case {
    Ref<Ground> ground;
    int index;
    float offset, at;
  };
  const Case cases[] = {{first, 0, 2, 2},   {first, 0, 7, 7},   {first, 1, 5, 15},
                        {first, 2, 20, 50}, {second, 0, 4, 64}, {second, 1, 6, 76}};
  for (auto& a : cases)
    for (auto& b : cases)
      EXPECT_FLOAT_EQ(place(a.ground, a.index, a.offset) - place(b.ground, b.index, b.offset), a.at - b.at)
          << a.at << " " << b.at;
  EXPECT_TRUE(std::isnan(place(first, 0, 0) - place(third, 0, 0)));
  EXPECT_TRUE(std::isnan(place(first, 0, 0) - EnemyTrackInfo()));

  auto t = place(first, 1, 5);
  EXPECT_EQ(t.GetLastDistance(), 45);
  EXPECT_EQ(t.GetPreDistance(), 15);
  t.End();
  EXPECT_EQ(t.GetLastDistance(), 0);
  t.Start();
  EXPECT_EQ(t.GetPreDistance(), 0);
}

TEST_F(Followers, TurnTowardsNextPiece) {
  second->trackNodes[0].nodes[1]->setEulerAngles({0, 90, 0});
  EXPECT_NEAR(angle(follower->GetQuaternionLerp(place(first, 2, 15)), Quat()), 45, 0.1f);
  EXPECT_NEAR(angle(follower->GetQuaternionLerp(place(second, 0, 5)), Quat()), 45, 0.1f);
  EXPECT_EQ(follower->GetDirectionLerp(place(third, 0, 5)), Vec3::forward);
}

TEST(RunState, LogsSavedState) {
  auto lines = [](auto&& act) {
    Log::info("-");
    act();
    auto all = Log::last(3);
    size_t n = 0;
    while (n < all.size() && all[all.size() - 1 - n].text != "-") ++n;
    return n;
  };
  EXPECT_EQ(Master::PreGameState(), GameState::Pause);
  EXPECT_EQ(lines([] { Master::PreGameState(GameState::Die); }), 1u);
  EXPECT_EQ(lines([] { Master::SetPreState(GameState::Pause); }), 0u);
  EXPECT_EQ(lines([] { EXPECT_EQ(Master::PreGameState(), GameState::Pause); }), 1u);
}

}  // namespace game
