// Tests the meshes created by the road's mesh generators.
#include "game/road/mesh/ExtraSidewall.h"
#include "game/road/mesh/RoadShoulder.h"
#include "game/road/mesh/Sidewall.h"
#include "game/road/mesh/TrackFloor.h"
#include "tests/game/road/Roads.h"

namespace game {

// All builds in a test share `builder` and, unless another is passed, `material`, so a test
// changes `material` before it builds.
struct RoadMesh : testing::Test {
  TrackMaterial material;
  TrackMaterialWater water;
  MeshBuilder builder, collider;

  static TrackPoints straight(size_t count, float halfWidth = 5, float step = 8) {
    Waypoints w;
    for (size_t i = 0; i < count; ++i) w.push_back(waypoint({0, 0, float(i) * step}, 0, halfWidth));
    return TrackPointGeneratorDefault::GeneratePointsDefault(w);
  }
  template <class G> Ref<Mesh> build(G& generator, const TrackPoints& points, const TrackChunk* last = nullptr) {
    return build(generator, points, material, last);
  }
  template <class G>
  Ref<Mesh> build(G& generator, const TrackPoints& points, const TrackMaterial& m, const TrackChunk* last = nullptr) {
    // Each build gets an empty chunk, so the previous chunk can only have an effect through
    // `last`.
    TrackChunk chunk;
    builder.CreateNewMesh();
    generator.GenerateMesh({builder, points, m, chunk}, last);
    // Null means that the generator added nothing, which tests use to detect hidden or rejected
    // meshes.
    return builder.IsEmpty() ? nullptr : builder.GetMesh(false);
  }
  // Gets the visible side from the winding order. For the floor's first triangle, 1, 0, 4, the
  // edges are (-2.5, 0, 0) and (-2.5, 0, 8), and their cross product points up.
  static Vec3 facing(const Mesh& m, size_t triangle) {
    auto at = [&](size_t i) { return m.vertices[size_t(m.triangles[triangle * 3 + i])]; };
    return cross(at(1) - at(0), at(2) - at(0)).normalized();
  }
};

TEST_F(RoadMesh, FloorFacesUpAndTextureDirectionAlternates) {
  TrackMeshGeneratorDefault floor;
  auto m = build(floor, straight(5));
  ASSERT_EQ(m->vertices.size(), 20u);
  // Between two rows there are three quads, so 3 * 2 * 3 = 18 indices, and five rows have four
  // such spaces.
  ASSERT_EQ(m->triangles.size(), 18u * 4);
  EXPECT_EQ(std::vector<int>(m->triangles.begin(), m->triangles.begin() + 3), (std::vector{1, 0, 4}));
  for (size_t t = 0; t < m->triangles.size() / 3; ++t) expectNear(facing(*m, t), Vec3::up);
  const float top = 1 - 32 / 1024.f, bottom = 1 - 95 / 1024.f;
  for (size_t row = 0; row < 5; ++row) EXPECT_NEAR(m->uv[row * 4].y, lerp(top, bottom, float(row) / 4), 1e-6);
  EXPECT_NEAR(m->uv[1].x, 511 / 1024.f / 4, 1e-6);  // a quarter of the way across the floor
  EXPECT_EQ(m->uv2.size(), m->vertices.size());
  // These are static, so they outlive the generator and tell the next floor where the texture
  // stopped. This one ended at the bottom, so the next one would run back up.
  EXPECT_EQ(TrackMeshGeneratorDefault::lastUVoffset, 1);
  EXPECT_EQ(TrackMeshGeneratorDefault::lastUVsign, -1);
}

TEST_F(RoadMesh, TextureContinuesOnlyAfterSameTypeOfFloor) {
  auto floor = std::make_shared<TrackMeshGeneratorDefault>();
  TrackChunk same, alike, other;
  same.trackMeshGenerator = floor;
  alike.trackMeshGenerator = std::make_shared<TrackMeshGeneratorDefault>();
  other.trackMeshGenerator = std::make_shared<TrackMeshGeneratorWater>();
  const float top = 1 - 32 / 1024.f, bottom = 1 - 95 / 1024.f;
  for (auto [last, starts] :
       {std::pair<TrackChunk*, float>{&same, bottom}, {&alike, bottom}, {&other, top}, {nullptr, top}}) {
    // This first build always leaves the texture at its bottom end. Without it, each case would
    // depend on where the case before had stopped. `alike` is another object of the same type,
    // which shows that the type decides and not the object.
    build(*floor, straight(5));
    EXPECT_NEAR(build(*floor, straight(5), last)->uv[0].y, starts, 1e-6);
  }
}

TEST_F(RoadMesh, SuspiciousRowsAreRed) {
  Waypoints w{waypoint({}), waypoint({0, 0, 8}), waypoint({0, 0, 8.4f}), waypoint({-8, 0, 9}), waypoint({0, 0, 40})};
  TrackMeshGeneratorDefault floor;
  auto m = build(floor, TrackPointGeneratorDefault::GeneratePointsDefault(w));
  // Row 2 is only 0.4 beyond row 1, and row 3 jumps 8 to the side while advancing 0.6. Red means
  // that green is 0 at the row's first vertex.
  for (size_t row = 0; row < 5; ++row) EXPECT_EQ(m->colours[row * 4].g, row == 2 || row == 3 ? 0 : 255) << row;
}

TEST_F(RoadMesh, RiverHasFineSurfaceAndBed) {
  material.type = TrackMaterialType::River;
  Waypoints w{waypoint({}, 0, 8), waypoint({0, 0, 8}, 0, 6)};
  w[0].leftSegment.x = w[1].leftSegment.x = -5;
  w[0].rightSegment.x = w[1].rightSegment.x = 5;
  // `build` only starts a new mesh in `builder`, so the collider's mesh has to be started here. It
  // gets the coarse shape of four vertices per row, 8 in total.
  collider.CreateNewMesh();
  TrackMeshGeneratorDefault floor;
  floor.colliderBuilder = &collider;
  auto surface = build(floor, TrackPointGeneratorDefault::GeneratePointsDefault(w));
  ASSERT_EQ(surface->vertices.size(), 20u);  // both rows have 10 vertices, because the narrow one repeats some
  // Numerators of u, in sixteenths of the width, counted from the right edge. With half width 8,
  // 13 / 16 is x = 8 - 13 = -5, the left inner segment.
  const float across[]{1, 15, 13, 11, 9, 7, 5, 3, 2, 0};
  EXPECT_NEAR(surface->uv[0].x, 1, 1e-5);
  for (size_t i = 1; i < 10; ++i) EXPECT_NEAR(surface->uv[i].x, across[i] / 16, 1e-5) << i;
  expectNear(surface->vertices[0], {-8, 0, 0});
  expectNear(surface->vertices[9], {8, 0, 0});
  expectNear(surface->vertices[19], {6, 0, 8});
  EXPECT_EQ(collider.GetMesh(false)->vertices.size(), 8u);
}

TEST_F(RoadMesh, WideWaterIsSingleQuad) {
  TrackMeshGeneratorWater sea;
  // The very wide water spans all five rows with one quad, while the narrower one keeps two
  // vertices per row.
  EXPECT_EQ(build(sea, straight(5, 600), water)->vertices.size(), 4u);
  EXPECT_EQ(build(sea, straight(5, 450), water)->vertices.size(), 10u);
  // not a water material, so an error is reported and nothing is built
  EXPECT_FALSE(build(sea, straight(5, 450), material));
}

TEST_F(RoadMesh, ShoulderTextureRestartsAtSeams) {
  material.leftRoadShoulder = {{{0, 0, 64, 64}, 32, 3, 90}};
  material.rightRoadShoulder = {{{0, 0, 64, 64}, 32, 2, 0}, {{0, 0, 64, 64}, 32, 2, 0}};
  RoadShoulderMeshGeneratorDefult shoulder;
  shoulder.hideIds = ";1";
  std::vector<Ref<Mesh>> strips;
  Vec2 left, right;
  TrackPoints points = straight(10);
  // The strip has to be built inside the callback, because the generator is set up for one strip
  // at a time. `left` and `right` collect the offsets: the left strip is 3 wide at 90 degrees and
  // so adds 3 upwards, and the flat right ones add 2 + 2 sideways.
  shoulder.ForEachStrip(material, [&](int, auto&) { strips.push_back(build(shoulder, points)); }, left, right);
  ASSERT_EQ(strips.size(), 3u);
  EXPECT_FALSE(strips[1]);
  EXPECT_EQ(left, (Vec2{0, 3}));
  EXPECT_EQ(right, (Vec2{4, 0}));  // hidden strips still take up space
  ASSERT_EQ(strips[2]->vertices.size(), 24u);
  expectNear(strips[2]->vertices[0], {7, 0, 0});
  expectNear(strips[2]->vertices[1], {9, 0, 0});
  expectNear(strips[0]->vertices[0], {-5, 3, 0});
  // Points are 8 apart and the texture repeats every 32, so it restarts after four steps. A vertex
  // can't hold both 1 and 0, so the row at each seam is doubled: ten points give 12 rows. The
  // total of 72 is 2.25 repeats, hence the last value.
  const float runs[]{0, .25f, .5f, .75f, 1, 0, .25f, .5f, .75f, 1, 0, .25f};
  for (size_t row = 0; row < 12; ++row) EXPECT_NEAR(strips[2]->uv[row * 2].y, 1 - runs[row] * 63 / 1024, 1e-6) << row;
}

TEST_F(RoadMesh, SidewallsFaceExpectedSide) {
  TrackPoints points = straight(5);
  for (auto& p : points) p.height = 6;
  SidewallMeshGeneratorWall wall;
  SidewallMeshGeneratorCave cave;
  SidewallMeshGeneratorHill hill;
  ExtraSidewallMeshGeneratorBigCave big;
  // The meshes are compared after all four builds, so each must stay unchanged when `builder`
  // starts the next one.
  auto w = build(wall, points), c = build(cave, points), h = build(hill, points), b = build(big, points);
  EXPECT_EQ(w->triangles.size(), 12u * 4);
  EXPECT_TRUE(w->uv2.empty());
  EXPECT_EQ(c->vertices.size(), 25u);
  // Five vertices per row form four quads, so there are 4 * 6 = 24 indices between two rows.
  EXPECT_EQ(c->triangles.size(), 24u * 4);
  EXPECT_EQ(h->vertices.size(), 20u);
  EXPECT_EQ(b->vertices.size(), 10u);     // vertices only at the first and last points
  expectNear(facing(*w, 0), Vec3::left);  // the wall drops below the road and is visible from outside
  expectNear(facing(*c, 0), Vec3::left);  // the right wall of the cave is visible from inside
  expectNear(b->vertices[2], {0, 130, 0});
  expectNear(b->vertices[0], {200, -370, 0});
  EXPECT_GT(facing(*h, 0).y, 0.9f);
}

TEST_F(RoadMesh, SidewallsConnectDifferentChunks) {
  auto wall = std::make_shared<SidewallMeshGeneratorWall>(), lower = std::make_shared<SidewallMeshGeneratorWall>();
  lower->sideWallHeight = 150;
  auto cave = std::make_shared<SidewallMeshGeneratorCave>();
  auto hill = std::make_shared<SidewallMeshGeneratorHill>();
  hill->sidewallLength = 100;
  TrackChunk last;
  // Builds `now` as if the previous chunk had the sidewall `before`. The result holds the new
  // sidewall plus any caps, so extra vertices reveal a cap.
  auto buildBehind = [&](std::shared_ptr<SidewallMeshGenerator> before, SidewallMeshGenerator& now) {
    last.sidewallMeshGenerator = before;
    return build(now, straight(5), &last);
  };
  SidewallMeshGeneratorWall asHigh;
  EXPECT_EQ(buildBehind(wall, *wall)->vertices.size(), 20u);
  // A different object of the same type and height needs no cap either.
  EXPECT_EQ(buildBehind(wall, asHigh)->vertices.size(), 20u);
  EXPECT_EQ(buildBehind(wall, *lower)->vertices.size(), 20u + 2 * 12);  // two caps close the gap
  EXPECT_EQ(buildBehind(cave, *wall)->vertices.size(), 20u + 12);
  auto behindWall = buildBehind(wall, *cave);  // the wall's cap has only one set of texture coordinates
  // Walls have no `uv2` of their own but caves do, and a mesh needs one per vertex, so the gap is
  // filled from `uv`.
  ASSERT_EQ(behindWall->uv2.size(), behindWall->vertices.size());
  EXPECT_EQ(behindWall->uv2[12], behindWall->uv[12]);

  SidewallMeshGeneratorHill longer;
  longer.sidewallLength = 300;
  longer.sidewallAngle = 0;
  auto m = buildBehind(hill, longer);
  // The length blends from the previous hill's 100 to 300 over the chunk, 200 / 4 = 50 more per
  // row. Added to the road's edge at -5, this runs from -105 to -305.
  for (size_t row = 0; row < 5; ++row) EXPECT_NEAR(m->vertices[row * 4].x, -105 - 50 * float(row), 1e-2);
}

}  // namespace game
