// Tests movement along paths: positions at different frame rates, waits and callbacks.
#include "tests/game/obstacles/movement/Path.h"

namespace game {

constexpr int rates[] = {15, 60, 144};

TEST_F(Path, PositionDoesntDependOnFrameRate) {
  // Each entry sets up its path from scratch, because the settings of the previous one are still
  // in the component.
  std::function<void()> kinds[] = {
      [&] { twoPoints({0, 0, 7}, 3, true); },
      [&] {
        auto& path = twoPoints({3, 0, 9}, 4, true);
        path.changePoints = {0.25f, 0.75f};
        path.cpexMotions = {std::make_shared<ChangePointExMotion>(ChangePointExMotion{CPExMotionType::等待, 0.7f})};
      },
      [&] { square(true, true); },
      [&] { square(false, false); },
      [&] { spline(true, true); },
      [&] { spline(false, true); },
      [&] { spline(false, false).durations = {1, 2, 1, 0.5f}; },
  };
  for (auto& kind : kinds)
    for (float seconds : {2.f, 9.f, 61.f}) {
      kind();
      Vec3 places[3];
      for (int i = 0; i < 3; ++i) {
        // A path begins where the object stands, so without this each run would start at the end
        // of the previous one.
        movement->movableTrans->setLocalPosition({});
        movement->NeedReInit();
        movement->Reset(true);
        run(seconds, rates[i]);
        places[i] = place();
      }
      SCOPED_TRACE(&kind - kinds);
      // The run at 60 frames per second is the reference. At 3 units per second and 15 frames, a
      // step is 0.2 units, so a tolerance of 0.02 also catches time lost at corners, waits and
      // turns. Over 61 s such losses would add up.
      expectNear(places[0], places[1], 0.02f);
      expectNear(places[2], places[1], 0.02f);
    }
}

TEST_F(Path, SquareTakesEightSecondsClosedAndSixOpen) {
  for (int rate : rates) {
    square(true, true);
    movement->NeedReInit();
    movement->Reset(true);
    // Each side is 10 units long and takes 2 s, so after 4 s the object is at the opposite corner.
    run(4, rate);
    expectNear(place(), {10, 0, 10});
    run(4, rate);
    expectNear(place(), {});
    run(80, rate);
    expectNear(place(), {}, 0.05f);

    int ends = 0;
    square(false, false).SetMoveFinishCallBack([&] { ++ends; });
    movement->NeedReInit();
    movement->Reset(true);
    // The three sides of the open square take 6 s. The end is checked shortly before and after
    // that moment, because 6 s needn't fall on a frame.
    run(5.9f, rate);
    EXPECT_EQ(ends, 0);
    run(0.2f, rate);
    EXPECT_EQ(ends, 1);
    run(2, rate);
    // Unlike an open spline, which the next test covers, this path reports its end only once.
    EXPECT_EQ(ends, 1);
    EXPECT_TRUE(movement->isMoveEnd);
    expectNear(place(), {10, 0, 0});
  }
}

TEST_F(Path, SplineTakesSumOfDurationsAndReportsEndEveryStep) {
  auto& path = spline(false, false);
  path.speed = 1;
  path.durations = {1, 1, 1, 1, 2};  // one more than there are nodes
  SplineObstacleAttribute copy;
  copy.SetData(path);
  // All five durations count, including the surplus one, so the sum is 6 and not 4.
  EXPECT_EQ(copy.Duration, 6);
  int ends = 0;
  path.SetMoveFinishCallBack([&] { ++ends; });
  movement->Reset(true);
  run(5.9f, 10);
  EXPECT_EQ(ends, 0);
  run(0.5f, 10);
  // At 10 frames per second, the frames at 6.0, 6.1, 6.2, 6.3 and 6.4 s each report the end.
  EXPECT_EQ(ends, 5);
  expectNear(place(), {10, 0, 0});
}

TEST_F(Path, ChangePointsAreReportedOncePerPassAndMirroredOnWayBack) {
  for (int rate : {3, 15, 144}) {
    auto& path = twoPoints({0, 0, 10}, 5, true);
    path.changePoints = {0.75f, 0.25f};  // sorted automatically
    // There is one wait for two change points. It belongs to the first one after sorting, at z =
    // 2.5, and the object passes 7.5 without stopping.
    path.cpexMotions = {std::make_shared<ChangePointExMotion>(ChangePointExMotion{CPExMotionType::等待, 1})};
    std::vector<float> told;
    path.SetMoveChangeCallBack([&] { told.push_back(place().z); });
    movement->movableTrans->setLocalPosition({});
    movement->NeedReInit();
    movement->Reset(true);
    run(1, rate);
    expectNear(place(), {0, 0, 2.5f});  // the object waits here from 0.5 to 1.5 s
    run(2, rate);
    // Half a second to z = 2.5, one second of waiting and 1.5 s for the rest make 3 s for one way.
    expectNear(place(), {0, 0, 10});
    run(2, rate);
    expectNear(place(), {0, 0, 2.5f});
    run(1, rate);
    expectNear(place(), {});
    ASSERT_EQ(told.size(), 4u) << rate;
    // At 3 frames per second, a step is 1.67 units long. The callback must still find the object
    // at the change point itself, not where the frame ends.
    for (size_t i = 0; i < 4; ++i) EXPECT_NEAR(told[i], (std::vector{2.5f, 7.5f, 7.5f, 2.5f})[i], 0.01f);
    run(60, rate);
    // A round trip takes 6 s and reports four change points, so 66 s make 11 trips and 44 calls.
    EXPECT_EQ(told.size(), 44u) << rate;
  }
}

TEST_F(Path, ChangePointsAtEndsAreIgnored) {
  int told = 0;
  auto& closed = spline(true, true);
  closed.changePoints = {0.5f, 1};
  closed.SetMoveChangeCallBack([&] { ++told; });
  movement->Reset(true);
  // At speed 5, a lap takes a fifth of Duration. Three laps give three calls, all from 0.5,
  // because a change point at 1 is the end of the lap.
  run(3 * closed.Duration / 5 + 0.1f);
  EXPECT_EQ(told, 3);
  told = 0;
  auto& line = twoPoints({0, 0, 10}, 5, false);
  line.changePoints = {0, 0.5f};  // the change point at 0 also disables the one at 0.5
  line.SetMoveChangeCallBack([&] { ++told; });
  movement->NeedReInit();
  movement->Reset(true);
  run(3);
  EXPECT_EQ(told, 0);
}

TEST_F(Path, JumpLandsOnTargetAndReturnsAlongArc) {
  auto& path = twoPoints({}, 3, true);
  path.useParaCurveMove = true;
  path.paraCurveMoveTime = 2;
  path.paraTarget = SceneObject::create("Ledge");
  path.paraTarget->setPosition({3, 4, 12});
  int ends = 0;
  path.SetMoveFinishCallBack([&] { ++ends; });
  movement->Reset(true);
  run(1);
  Vec3 top = place();
  // Halfway to the target the height would be 2, and the arc adds another 4. The time comes from
  // paraCurveMoveTime, not from the speed of 3.
  expectNear(top, {1.5f, 6, 6});
  run(1);
  expectNear(place(), {3, 4, 12}, 0.001f);
  run(1);
  EXPECT_EQ(ends, 1);
  expectNear(place(), {3, 4, 12}, 0.001f);
  run(1, 60, true);
  // The second spent waiting on the target doesn't count, so one second back leads straight to the
  // top of the arc.
  expectNear(place(), top);
  run(1.1f, 60, true);
  expectNear(place(), {});
  movement->Reset(true);
  run(1, 60, false, 2);  // at double speed, the object lands in the same place in half the time
  expectNear(place(), {3, 4, 12}, 0.001f);
}

TEST_F(Path, MovingBackEndsAtStartButNegativeSpeedNeverEnds) {
  twoPoints({0, 0, 10}, 5, false);
  movement->Reset(true);
  run(1);
  run(0.5f, 60, false, -1);
  expectNear(place(), {0, 0, 2.5f});
  // Two seconds back would cover 10 units, but only 2.5 are left. The object stops at the start
  // without ending the movement, so it can go forwards again.
  run(2, 60, false, -1);
  expectNear(place(), {});
  EXPECT_FALSE(movement->isMoveEnd);
  run(1);
  expectNear(place(), {0, 0, 5});
  // Here the direction is reversed instead of the speed, and arriving at the start does end the
  // movement.
  run(1.1f, 60, true);
  expectNear(place(), {});
  EXPECT_TRUE(movement->isMoveEnd);

  spline(true, true);
  movement->NeedReInit();
  movement->Reset(true);
  run(0.5f, 60, true);
  Vec3 back = place();
  EXPECT_GT(back.x, 1);  // the object moves towards the last node
  // Backwards at negative speed means forwards. The first half second undoes the way back, and the
  // second leads past the start along the first side.
  run(1, 60, true, -1);
  EXPECT_GT(place().z, 1);
}

TEST_F(Path, LimitedLoopReportsEndOnceAndKeepsMoving) {
  for (bool isSpline : {false, true}) {
    PathMoveAttribute* path = &twoPoints({0, 0, 10}, 5, true);
    if (isSpline) path = &spline(true, true);
    path->loopTime = 5;
    int ends = 0;
    path->SetMoveFinishCallBack([&] { ++ends; });
    movement->NeedReInit();
    movement->Reset(true);
    run(4.9f);
    EXPECT_EQ(ends, 0);
    // loopTime limits the loop to 5 s, so the end is due between 4.9 and 5.1 s. It is only
    // reported, and the object keeps moving.
    run(0.2f);
    EXPECT_EQ(ends, 1);
    Vec3 before = place();
    run(0.5f);
    EXPECT_GT(distance(place(), before), 1);
    run(10);
    EXPECT_EQ(ends, 1);
  }
}

TEST_F(Path, FacesMovementDirectionUnlessDisabled) {
  twoPoints({10, 0, 0}, 1, false);
  movement->Reset(true);
  // The object turns gradually, so it gets time before its direction is compared.
  run(3);
  EXPECT_LT(angle(movement->movableTrans->forward(), Vec3::right), 2);
  // Zero switches turning off. The rotation is put back first, so that any later change would
  // show.
  movement->moveObstacleAttribute->RoationSmooth = 0;
  movement->movableTrans->setRotation({});
  run(3);
  EXPECT_EQ(movement->movableTrans->rotation(), Quat());

  spline(false, false).rotType = SplineObstacleAttribute::RotType::不改变;
  movement->NeedReInit();
  movement->Reset(true);
  run(4);
  EXPECT_EQ(movement->movableTrans->rotation(), Quat());
}

}  // namespace game
