#include "tests/engine/physics/Stage.h"

using namespace engine;

struct Mover : Stage {
  Mover() {
    box({0, -0.5f, 0}, {200, 1, 2000});
    mover = put<CapsuleMover>("hero", {0, 1.02f, 0});
  }
  Vec3 at() const { return mover->object().position(); }
  int go(Vec3 by, int times = 1) {
    int sides = 0;
    for (int i = 0; i < times; ++i) sides = mover->move(by);
    return sides;
  }
  Ref<CapsuleMover> mover;
};

TEST_F(Mover, RunsOnGroundAndFalls) {
  EXPECT_EQ(go({0, 0, 0.5f}, 100), CapsuleMover::Below);
  near(at(), {0, 1.02f, 50}, 0.01f);
  EXPECT_EQ(go({0, 0.2f, 0.5f}), CapsuleMover::None);
  EXPECT_FALSE(mover->isGrounded());
  EXPECT_EQ(go({0, -30, 0}), CapsuleMover::Below);
  EXPECT_NEAR(at().y, 1.02f, 0.005f);
  mover->setEnabled(false);
  go({0, 0, 5});
  near(at(), {0, 1.02f, 50.5f}, 0.01f);
}

TEST_F(Mover, SlidesAlongWallsAndIgnoresTriggers) {
  auto wall = box({0, 0, 10}, {20, 10, 0.2f});
  wall->object().setEulerAngles({0, 30, 0});
  box({0, 0, 4}, {20, 10, 1}, true);
  int sides = go({0, 0, 0.4f}, 60);
  EXPECT_TRUE(sides & CapsuleMover::Sides);
  EXPECT_GT(std::abs(at().x), 2);  // the hero slid along the slanted wall
  EXPECT_NEAR(at().y, 1.02f, 0.01f);
  EXPECT_NE(wall->closestPoint(at()), at());
}

TEST_F(Mover, NeverTunnels) {
  for (float thin : {0.2f, 0.02f}) {
    auto wall = box({0, 0, 20}, {20, 10, thin});
    for (float speed : {80.f, 800.f}) {
      for (float start = 0; start < 2; start += 0.17f) {
        mover->object().setPosition({0, 1.02f, start});
        for (int i = 0; i < 30; ++i) go({0, -0.1f, speed / 60});
        EXPECT_NEAR(at().z, 19.48f - thin / 2, 0.01f) << thin << " " << speed << " " << start;
      }
    }
    destroyNow(refTo(&wall->object()));
  }
}

TEST_F(Mover, ClimbsOnlyLowStepsAndGentleSlopes) {
  struct Case {
    float height;
    bool climbs;
  };
  for (float speed : {0.03f, 0.5f})
    for (Case c : {Case{0.1f, true}, {0.28f, true}, {0.7f, false}, {3, false}}) {
      SCOPED_TRACE(testing::Message() << speed << " " << c.height);
      auto block = box({0, c.height / 2, 10}, {10, c.height, 10});
      mover->object().setPosition({0, 1.02f, 3});
      go({0, -0.05f, speed}, int(6 / speed));
      EXPECT_NEAR(at().y, c.climbs ? c.height + 1.02f : 1.02f, 0.01f);
      EXPECT_EQ(at().z > 8, c.climbs);
      destroyNow(refTo(&block->object()));
    }
  for (float speed : {0.03f, 0.5f})
    for (float slope : {20.f, 40.f, 55.f, 75.f}) {
      SCOPED_TRACE(testing::Message() << speed << " slope " << slope);
      auto ramp = box({0, 0, 10}, {10, 0.2f, 30});
      ramp->object().setEulerAngles({-slope, 0, 0});
      mover->object().setPosition({0, 1.02f, 3});
      int sides = go({0, -0.05f, speed}, int(12 / speed));
      EXPECT_EQ(at().y > 2.9f, slope < 45) << at().y;
      EXPECT_TRUE(sides & CapsuleMover::Below);
      destroyNow(refTo(&ramp->object()));
    }
}

TEST_F(Mover, PassesUnderBeamsAndHitsCeilings) {
  box({0, 2.6f, 10}, {10, 1, 2});  // the beam's lower edge is at 2.1, the hero's head at 2.02
  EXPECT_EQ(go({0, -0.05f, 0.5f}, 20) & CapsuleMover::Sides, 0);
  EXPECT_NEAR(at().z, 10, 0.01f);
  EXPECT_TRUE(go({0, 1, 0}) & CapsuleMover::Above);
  EXPECT_LT(at().y, 1.11f);
}

TEST_F(Mover, RunsSmoothlyOverTheTrianglesOfARoad) {
  auto mesh = Mesh::create("road");
  for (int i = 0; i <= 100; ++i) {  // hills, with a slope that changes every metre
    float y = 1 + 2 * std::sin(float(i) * 0.1f);
    mesh->vertices.push_back({-3, y, float(i)});
    mesh->vertices.push_back({3, y, float(i)});
    if (i) {
      int a = 2 * i - 2;
      mesh->triangles.insert(mesh->triangles.end(), {a, a + 2, a + 3, a, a + 3, a + 1});
    }
  }
  mesh->changed();
  put<MeshCollider>("road", {0, 5, 0})->mesh = mesh;
  mover->object().setPosition({0.3f, 8, 1});
  int air = 0;
  for (int i = 0; i < 180; ++i) air += !(go({0, -0.3f, 0.5f}) & CapsuleMover::Below);
  EXPECT_LT(air, 10);
  EXPECT_NEAR(at().z, 91, 0.05f);  // the hero never got stuck
  EXPECT_NEAR(at().x, 0.3f, 0.02f);
  destroyNow(mesh);
}

TEST_F(Mover, IsPushedAwayByMovingObjects) {
  auto lift = box({0, -0.4f, 0}, {4, 1, 4});
  go({});
  EXPECT_NEAR(at().y, 1.12f, 0.01f);
  lift->object().setPosition({0, 0, 0});
  go({});
  EXPECT_NEAR(at().y, 1.52f, 0.01f);
}
