/*
 * Tests endless road generation with pooled chunks, and rails that follow a spline. The generator
 * asks its subclass for segments, places their chunks end to end and takes models from the shared
 * pool, to which the test returns one. The rail test goes from control points to positions along
 * the curve and then to a mesh.
 */
#include "game/road/mesh/TrackMaterial.h"
#include "game/spare/road/SRSplineRail.h"
#include "game/spare/road/TrackGenerator.h"
#include "tests/game/road/Roads.h"

namespace game {

// Supplies the same segment again and again, made of a chunk 30 long and a chunk 12 long.
struct EndlessRoad final : TrackGenerator {
  COMPONENT(EndlessRoad, TrackGenerator)
  std::shared_ptr<Segment> SelectSegmentGenerator() override {
    auto segment =
        segmentOf({{chunkOf({waypoint({}), waypoint({0, 0, 30})}), chunkOf({waypoint({}), waypoint({0, 0, 12})})}});
    segment->id = "Road_9_9";
    return segment;
  }
};
REGISTER(EndlessRoad)

TEST(TrackGenerator, EndlessRoadsReuseReturnedModels) {
  auto materials = SceneObject::create("TrackMaterials");
  SceneObject::create("Snow", materials)->add<TrackMaterial>();
  materials->add<TrackMaterialFactory>();
  auto generator = SceneObject::create("Generator")->add<EndlessRoad>();
  // The number given to Reset becomes the prefix of the first chunk's name and rises by one per
  // chunk.
  generator->Reset(100);
  auto a = generator->GetNextChunk(nullptr, 0), b = generator->GetNextChunk(a, 0);
  EXPECT_EQ(a->object().name, "100-Road_9_9");
  EXPECT_EQ(b->object().name, "101-Road_9_9");
  EXPECT_EQ(generator->DistanceCounter(), 42);
  expectNear(b->object().position(), {0, 0, 30});
  auto pool = TrackChunkBehaviorPool::Instance();
  // The third chunk starts a new copy of the segment, so it needs the same model as the first.
  // Having been returned, that model is used again and placed at 30 + 12 = 42.
  pool->ReturnInstance(a);
  EXPECT_FALSE(a->object().isActive());
  auto c = generator->GetNextChunk(b, 0);
  EXPECT_EQ(c, a);
  expectNear(c->object().position(), {0, 0, 42});
  // The plain base class has no segment to offer and so yields no chunk.
  EXPECT_FALSE(SceneObject::create("Plain")->add<TrackGenerator>()->GetNextChunk(nullptr, 0));
  world.clear();
  world.frame(0);  // frees destroyed objects
}

TEST(Rail, FollowsPointsAndBuildsMesh) {
  auto rail = SceneObject::create("Rail")->add<SRSplineRail>();
  rail->points = nodesAt({{}, {0, 0, 10}, {0, 0, 20}, {0, 0, 30}});
  rail->InitRail();
  // The outer two of the four points only shape the curve. The rail itself runs from z 10 to z 20.
  EXPECT_NEAR(rail->spline->TotalLength(), 10, 1e-3);
  Vec3 p;
  Quat q;
  // Distances below 0 or beyond the length are held at the ends of the rail, so -1 gives z 10 and
  // 99 gives z 20.
  const std::pair<float, float> places[]{{-1, 10}, {0, 10}, {5, 15}, {10, 20}, {99, 20}};
  for (auto [distance, z] : places) {
    rail->GetPositionAtDistance(distance, p, q);
    expectNear(p, {0, 0, z});
  }
  Ref<Mesh> mesh;
  rail->GetMesh(20, mesh);
  // 20 sections have 21 rings of 4 vertices, which makes 84. Each section has 8 triangles, and
  // each end is closed with 2.
  EXPECT_EQ(mesh->vertices.size(), 84u);
  EXPECT_EQ(mesh->triangles.size(), 3u * (2 + 20 * 8 + 2));
  EXPECT_EQ(mesh->uv.back(), Vec2{});
  rail->InitRail();
  EXPECT_EQ(rail->object().getAll<Component>().size(), 4u);  // there is still only one renderer, filter and collider

  SRHermiteSpline curve;
  curve.UpdatePoints(nodesAt({{}, {0, 0, 10}}));
  // This curve passes through its end points, so two points are enough and the full length of 10
  // counts.
  EXPECT_NEAR(curve.TotalLength(), 10, 1e-3);
  SRCubicBSpline stacked;  // coincident points must not produce invalid numbers
  stacked.UpdatePoints(nodesAt({{}, {}, {}, {}}));
  stacked.GetPointAtDistance(0, p, q);
  expectNear(p, {});
  world.clear();
}

}  // namespace game
