// Tests curves that pass through given points at given times.
#include <gtest/gtest.h>

#include "game/road/interpolation/SplineObstacleInterpolator.h"

namespace game {

struct Interpolator : testing::Test {
  Ref<SplineObstacleInterpolator> curve = SceneObject::create("Curve")->add<SplineObstacleInterpolator>();
  Interpolator() { curve->Reset(); }
  ~Interpolator() override { world.clear(); }
  void start(bool lineForward = false) { curve->StartInterpolation(true, ObstacleWrapMode::ONCE, lineForward); }
};

TEST_F(Interpolator, InterpolatesBetweenNodesAndClampsTime) {
  Vec3 a{1, 2, 3}, b{5, 2, 13};
  curve->AddPoint(a, {}, 0);
  curve->AddPoint(b, {}, 2);
  start();
  EXPECT_EQ(curve->GetHermiteAtTime(1), (a + b) / 2);
  EXPECT_EQ(curve->GetHermiteAtTime(2), b);
  EXPECT_EQ(curve->GetHermiteAtTime(7), b);
  EXPECT_EQ(curve->GetHermiteAtTime(-1), a);
}

TEST_F(Interpolator, ClosedCurveReturnsSmoothly) {
  Vec3 corners[] = {{0, 0, 0}, {0, 0, 10}, {10, 0, 10}, {10, 0, 0}};
  for (int i = 0; i < 4; ++i) curve->AddPoint(corners[i], {}, float(i));
  curve->SetAutoCloseMode(4);
  start(true);
  for (int i = 0; i < 4; ++i) EXPECT_EQ(curve->GetHermiteAtTime(float(i)), corners[i]);
  EXPECT_EQ(curve->GetHermiteAtTime(4), corners[0]);
  EXPECT_LT(angle(curve->GetQuaternionAtTime(3.98f), curve->GetQuaternionAtTime(0)), 5);
}

TEST_F(Interpolator, EasedSegmentsStartAndEndSlowly) {
  curve->AddPoint({}, {}, 0, {0.3f, 0.7f});
  curve->AddPoint({0, 0, 10}, {}, 1, {0.3f, 0.7f});
  start();
  float early = curve->GetHermiteAtTime(0.1f).z, middle = curve->GetHermiteAtTime(0.5f).z;
  EXPECT_LT(early, 0.3f);
  EXPECT_NEAR(middle, 5, 1e-3f);
  EXPECT_NEAR(curve->GetHermiteAtTime(0.9f).z, 10 - early, 1e-3f);
}

TEST_F(Interpolator, RotationIgnoresQuaternionSign) {
  Quat turns[] = {Quat::fromEuler(0, 0, 0), Quat::fromEuler(0, 80, 0), Quat::fromEuler(0, 160, 0)};
  turns[1] = {-turns[1].x, -turns[1].y, -turns[1].z, -turns[1].w};
  for (int i = 0; i < 3; ++i) curve->AddPoint({0, 0, float(i)}, turns[i], float(i));
  start();
  EXPECT_LT(angle(curve->GetQuaternionAtTime(1), turns[1]), 0.1f);
  EXPECT_LT(angle(curve->GetQuaternionAtTime(0.5f), Quat::fromEuler(0, 40, 0)), 6);
  EXPECT_LT(angle(curve->GetQuaternionAtTime(1.5f), Quat::fromEuler(0, 120, 0)), 6);
}

TEST_F(Interpolator, ThrowsOnCallsInWrongOrder) {
  auto refusal = [](auto call) -> std::string {
    try {
      call();
    } catch (const std::logic_error& e) { return e.what(); }
    return "";
  };
  curve->AddPoint({}, {}, 0);
  EXPECT_EQ(refusal([&] { start(); }), "Invalid number of points");
  EXPECT_EQ(refusal([&] { start(); }), "First reset, add points and then call here");
  EXPECT_EQ(refusal([&] { curve->AddPoint({}, {}, 1); }), "Cannot add points after start");
  EXPECT_EQ(refusal([&] { curve->SetAutoCloseMode(1); }), "Cannot change mode after start");
  curve->Reset();
  curve->SetExplicitMode();
  for (int i = 0; i < 3; ++i) curve->AddPoint({}, {}, float(i));
  EXPECT_EQ(refusal([&] { start(); }), "Invalid number of points");
}

}  // namespace game
