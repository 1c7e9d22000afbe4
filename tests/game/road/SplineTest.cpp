#include "game/road/splines/Spline.h"
#include "tests/game/road/Roads.h"

namespace game {

TEST(Spline, FollowsItsNodes) {
  auto spline = SceneObject::create("Road")->add<Spline>();
  spline->nodes = nodesAt({{}, {0, 0, 10}, {10, 0, 10}});
  spline->nodes[2]->setEulerAngles({0, 90, 0});
  spline->Init();
  EXPECT_FLOAT_EQ(spline->lengthTotal, 20);
  auto info = spline->GetPointAtDistance(15);
  expectNear(info.position, {5, 0, 10});
  EXPECT_EQ(info.wayPointIndex, 1);
  EXPECT_FLOAT_EQ(info.deltaDistance, 5);
  expectNear(spline->GetPointAtDistance(25).position, {10, 0, 10});
  expectNear(spline->GetPointAtDistance(-3).position, {});
  const std::pair<float, float> yaws[]{{0, 0}, {5, 45}, {10, 90}, {30, 90}};
  for (auto [distance, yaw] : yaws)
    EXPECT_NEAR(spline->GetQuaternionAtDistance(distance).toEuler().y, yaw, 0.01) << distance;
  expectNear(spline->GetForward(5, 20), Vec3::forward);
  expectNear(spline->GetForward(20, 20), {});
  world.clear();
}

}  // namespace game
