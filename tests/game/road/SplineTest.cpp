#include "game/road/splines/SRSplineRail.h"
#include "game/road/splines/Spline.h"
#include "tests/game/road/Roads.h"

namespace game {

static std::vector<Ref<SceneObject>> nodesAt(std::initializer_list<Vec3> places) {
  std::vector<Ref<SceneObject>> nodes;
  for (Vec3 p : places) {
    nodes.push_back(SceneObject::create("pivot"));
    nodes.back()->setPosition(p);
  }
  return nodes;
}

TEST(Spline, LeadsAlongItsNodes) {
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

TEST(Rail, FollowsFourPointsWithABeam) {
  auto rail = SceneObject::create("Rail")->add<SRSplineRail>();
  rail->points = nodesAt({{}, {0, 0, 10}, {0, 0, 20}, {0, 0, 30}});
  rail->InitRail();
  EXPECT_NEAR(rail->spline->TotalLength(), 10, 1e-3);
  Vec3 p;
  Quat q;
  const std::pair<float, float> places[]{{-1, 10}, {0, 10}, {5, 15}, {10, 20}, {99, 20}};
  for (auto [distance, z] : places) {
    rail->GetPositionAtDistance(distance, p, q);
    expectNear(p, {0, 0, z});
  }
  Ref<Mesh> mesh;
  rail->GetMesh(20, mesh);
  EXPECT_EQ(mesh->vertices.size(), 84u);
  EXPECT_EQ(mesh->triangles.size(), 3u * (2 + 20 * 8 + 2));
  EXPECT_EQ(mesh->uv.back(), Vec2{});
  rail->InitRail();
  EXPECT_EQ(rail->object().getAll<Component>().size(), 4u);  // still one renderer, filter and collider

  SRHermiteSpline curve;
  curve.UpdatePoints(nodesAt({{}, {0, 0, 10}}));
  EXPECT_NEAR(curve.TotalLength(), 10, 1e-3);
  SRCubicBSpline stacked;  // coincident points give no wild numbers
  stacked.UpdatePoints(nodesAt({{}, {}, {}, {}}));
  stacked.GetPointAtDistance(0, p, q);
  expectNear(p, {});
  world.clear();
}

}  // namespace game
