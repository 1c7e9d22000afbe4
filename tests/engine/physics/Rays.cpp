#include "tests/engine/physics/Stage.h"

using namespace engine;

using Rays = Stage;

TEST_F(Rays, HitEveryShape) {
  auto turned = SceneObject::create("turned");
  turned->setPosition({100, 0, 0});
  turned->setLocalScale({2, 2, 2});
  turned->setEulerAngles({0, 90, 0});
  auto child = SceneObject::create("child", turned);
  child->setLocalPosition({0, 0, 3});           // (106, 0, 0) in world space, at twice the size
  child->add<BoxCollider>()->size = {1, 1, 4};  // its long side is parallel to the world's x axis

  auto ball = put<SphereCollider>("ball", {0, 0, 0});
  ball->object().setLocalScale({1, 3, 1});
  auto lying = put<CapsuleCollider>("lying", {20, 0, 0});
  lying->direction = 0, lying->height = 6;
  auto standing = put<CapsuleMover>("standing", {40, 0, 0});
  standing->center = {0, 1, 0};
  standing->object().setEulerAngles({0, 0, 90});  // rotates its centre, but the capsule stays upright
  auto shape = put<MeshCollider>("mesh", {60, 0, 0});
  shape->mesh = Mesh::load("Box");
  shape->object().setLocalScale({-4, 2, 2});

  struct Case {
    Vec3 from, direction;
    float distance;  // 0 if nothing is hit
    Vec3 normal;
  } cases[] = {
      {{100, 0, 0}, {1, 0, 0}, 2, {-1, 0, 0}},
      {{109.9f, 5, 0}, {0, -1, 0}, 4, {0, 1, 0}},
      {{106, 5, 1.1f}, {0, -1, 0}, 0, {}},
      {{0, 1000, 0}, {0, -7, 0}, 998.5f, {0, 1, 0}},
      {{0, 0, 0}, {0, 1, 0}, 0, {}},
      {{17.1f, 0, -5}, {0, 0, 1}, 4.7f, {-0.8f, 0, -0.6f}},
      {{10, 0, 0}, {1, 0, 0}, 7, {-1, 0, 0}},
      {{20, 5, 0}, {0, -1, 0}, 4.5f, {0, 1, 0}},
      {{20, 5, 0.6f}, {0, -1, 0}, 0, {}},
      {{39, 5, 0}, {0, -1, 0}, 4, {0, 1, 0}},
      {{61.9f, 9, 0}, {0, -1, 0}, 8, {0, 1, 0}},
      {{60, 0, 0}, {0, 1, 0}, 0, {}},
      {{50, 0, 0}, {1, 0, 0}, 8, {-1, 0, 0}},
  };
  for (auto& c : cases) {
    SCOPED_TRACE(c.from.x);
    auto hit = Physics::ray(c.from, c.direction, INFINITY);
    EXPECT_EQ(bool(hit), c.distance > 0);
    if (!hit || !c.distance) continue;
    EXPECT_NEAR(hit->distance, c.distance, 0.002f);
    near(hit->normal, c.normal);
    near(hit->point, c.from + c.direction.normalized() * hit->distance);
  }
}

TEST_F(Rays, AreLimitedByLayerAndDistance) {
  auto far = put<BoxCollider>("far", {0, 0, 10}, Layer::Ground);
  auto near = put<BoxCollider>("near", {0, 0, 5}, Layer::Trigger);
  near->isTrigger = true;
  put<BoxCollider>("hidden", {0, 0, 2}, Layer::Hidden);
  EXPECT_EQ(Physics::ray({}, Vec3::forward, 20)->collider, near);
  EXPECT_EQ(Physics::ray({}, Vec3::forward, 20, Layer::mask({"Ground"}))->collider, far);
  EXPECT_FALSE(Physics::ray({}, Vec3::forward, 4));
  EXPECT_FALSE(Physics::ray({}, {}, 20));
  auto all = Physics::allRayHits({}, Vec3::forward, 20, Layer::all);
  ASSERT_EQ(all.size(), 3u);
  EXPECT_EQ(all[2].collider, far);
  near->object().layer = Layer::Item;
  EXPECT_EQ(Physics::ray({}, Vec3::forward, 20, Layer::mask({"Item"}))->collider, near);
  near->object().setActive(false);
  EXPECT_EQ(Physics::ray({}, Vec3::forward, 20)->collider, far);
}

TEST_F(Rays, SeeChangesInTheSameFrame) {
  auto piece = SceneObject::create("piece");
  piece->setPosition({0, 10000, 0});
  auto ground = SceneObject::create("ground", piece)->add<BoxCollider>();
  ground->size = {10, 1, 10};
  auto down = [] { return Physics::ray({0, 5, 0}, Vec3::down, 10); };
  for (int i = 0; i < 3; ++i) {  // road pieces are moved into place and back again
    EXPECT_FALSE(down());
    piece->setPosition({0, -0.5f, 0});
    ASSERT_TRUE(down());
    EXPECT_NEAR(down()->distance, 5, 1e-4f);
    piece->setPosition({0, 10000, 0});
  }
  EXPECT_TRUE(Physics::ray({0, 10005, 0}, Vec3::down, 10));
  piece->setPosition({});
  ground->size.y = 4;
  EXPECT_NEAR(down()->distance, 3, 1e-4f);
  destroyNow(piece);
  EXPECT_FALSE(down());
}

TEST_F(Rays, HitTheFrontOfAMeshOnly) {
  auto mesh = Mesh::create("road");
  auto road = put<MeshCollider>("road", {});
  road->mesh = mesh;
  auto down = [] { return Physics::ray({0.5f, 5, 0.5f}, Vec3::down, 10); };
  EXPECT_FALSE(down());
  mesh->vertices = {{-2, 0, -2}, {-2, 0, 2}, {2, 0, 2}, {2, 0, -2}};
  mesh->triangles = {0, 1, 2, 0, 2, 3, 7, 8, 9, -1, 0, 1};  // invalid triangles are ignored
  mesh->changed();
  EXPECT_NEAR(down()->distance, 5, 1e-4f);
  near(down()->normal, Vec3::up);
  EXPECT_FALSE(Physics::ray({0.5f, -5, 0.5f}, Vec3::up, 10));
  for (auto& v : mesh->vertices) v.y = 1;
  mesh->changed();
  EXPECT_NEAR(down()->distance, 4, 1e-4f);
  near(road->closestPoint({1, 3, 1}), {1, 1, 1});
  EXPECT_FALSE(Physics::overlapSphere({3, 1, 0}, 1.1f).empty());
  EXPECT_TRUE(Physics::overlapSphere({3, 1, 0}, 0.9f).empty());
  destroyNow(mesh);
  step();
  EXPECT_FALSE(down());
}

TEST_F(Rays, Overlaps) {
  auto a = box({0, 0, 5}, {1, 1, 1}), b = box({2, 0, 5}, {1, 1, 1}, true);
  EXPECT_EQ(Physics::overlapSphere({1, 0, 5}, 0.6f), (std::vector<Ref<Collider>>{a, b}));
  EXPECT_TRUE(Physics::overlapSphere({1, 0, 5}, 0.4f).empty());
  near(a->closestPoint({0, 3, 5}), {0, 0.5f, 5});
  EXPECT_TRUE(b->bounds().contains({2.4f, 0, 5}));
}

TEST_F(Rays, IgnoreInvalidPoses) {
  auto a = box({0, 0, 5}, {1, 1, 1});
  a->object().setPosition({NAN, 0, INFINITY});
  EXPECT_FALSE(Physics::ray({}, Vec3::forward, 10));
  a->object().setPosition({0, 0, 5});
  EXPECT_TRUE(Physics::ray({}, Vec3::forward, 10));
  EXPECT_FALSE(Physics::ray({0, NAN, 0}, Vec3::forward, 10));
}
