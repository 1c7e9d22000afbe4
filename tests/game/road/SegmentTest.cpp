#include "game/road/mesh/Sidewall.h"
#include "game/road/mesh/TrackFloor.h"
#include "tests/game/road/Roads.h"

namespace game {

TEST(RandomGenerator, ProducesSameNumbersOnAllPlatforms) {
  RandomGenerator r;
  r.Init(1);
  for (uint64_t expected : {16807, 282475249, 1622650073}) EXPECT_EQ(r.NextRandom(), expected);
  r.Init(-1);
  EXPECT_EQ(r.NextRandom(), 2147466844u);
  r.Init(0);
  EXPECT_EQ(r.value(), 0);
}

TEST(Segment, ReturnsClonesThatShareWaypoints) {
  auto stored = [] { return chunkOf({waypoint({}), waypoint({0, 0, 20})}); };
  auto segment = segmentOf({{stored(), stored(), stored()}, {stored(), stored()}});
  segment->Init(0);
  for (int i = 0; i < 3; ++i) EXPECT_EQ(segment->GetNextChunk(0)->debugInfo.chunkNumber, i);
  EXPECT_FALSE(segment->HasNextChunk(1));
  segment->Init(0);
  auto a = segment->GetNextChunk(1);
  segment->Init(0);
  auto b = segment->GetNextChunk(1);
  EXPECT_NE(a, b);
  EXPECT_EQ(a->waypoints, b->waypoints);

  a->Init(8, false);
  EXPECT_FLOAT_EQ(b->Length(), 20);  // no matter which clone was initialised
  b->Init(8, false);
  ASSERT_EQ(a->interpolatedWaypoints.size(), b->interpolatedWaypoints.size());
  for (size_t i = 0; i < a->interpolatedWaypoints.size(); ++i) {
    expectNear(a->interpolatedWaypoints[i].position, b->interpolatedWaypoints[i].position, 1e-9f);
    EXPECT_EQ(a->interpolatedWaypoints[i].trackDistanceAbsolute, b->interpolatedWaypoints[i].trackDistanceAbsolute);
  }
}

TEST(Segment, SerializationKeepsAllFields) {
  auto chunk = chunkOf({waypoint({}), waypoint({0, 1, 30}, 10)}, WaypointInterpolatorType::贝塞尔曲线);
  chunk->startPosition.position = {1, 2, 3};
  chunk->trackType = TrackMaterialType::kuang;
  chunk->useSpline = true;
  chunk->keepRoadID = 4;
  chunk->trackMeshGenerator = TrackMeshGeneratorFactory::GetGenerator(2);  // type 2 has no class of its own
  auto cave = std::make_shared<SidewallMeshGeneratorCave>();
  cave->roofHeight = 7;
  chunk->sidewallMeshGenerator = cave;
  chunk->waypointModifier = std::make_shared<WaypointModifierCaveLighting>();
  auto segment = segmentOf({{chunk}, {chunk, chunk}});
  segment->isForceVerticalY = true;
  segment->buildLoadType = BuildLoadType::仅允许静态加载;
  segment->endPathID = 3;

  std::string bytes = DataSerializer::Serialize(*segment, SegmentFactory::Instance());
  auto read =
      std::dynamic_pointer_cast<SegmentSequence>(DataSerializer::Deserialize(bytes, SegmentFactory::Instance()));
  ASSERT_TRUE(read);
  EXPECT_EQ(DataSerializer::Serialize(*read, SegmentFactory::Instance()), bytes);
  EXPECT_EQ(read->GetTrackCount(), 2);
  EXPECT_TRUE(read->isForceVerticalY);
  EXPECT_EQ(read->buildLoadType, BuildLoadType::仅允许静态加载);
  EXPECT_EQ(read->endPathID, 3);
  auto& c = *read->chunks[1][1];
  EXPECT_EQ(c.waypointInterpolatorType, WaypointInterpolatorType::贝塞尔曲线);
  EXPECT_EQ(c.trackType, TrackMaterialType::kuang);
  EXPECT_TRUE(c.useSpline);
  EXPECT_EQ(c.keepRoadID, 4);
  expectNear(c.startPosition.position, {1, 2, 3});
  expectNear(c.waypoints->back().position, {0, 1, 30});
  EXPECT_EQ(c.trackMeshGenerator->type, TrackMeshGeneratorType::None);
  ASSERT_EQ(c.sidewallMeshGenerator->type, SidewallMeshGeneratorType::Cave);
  EXPECT_EQ(static_cast<SidewallMeshGeneratorCave&>(*c.sidewallMeshGenerator).roofHeight, 7);
  EXPECT_EQ(c.waypointModifier->type, WaypointModifierType::CaveLighting);
  EXPECT_FALSE(c.extraSidewallMeshGenerator);
}

TEST(TrackChunk, IsPlacedBehindPreviousChunk) {
  auto first = chunkOf({waypoint({}), waypoint({0, 0, 40}, 90)}),
       second = chunkOf({waypoint({}), waypoint({0, 0, 10})});
  first->InitPosition(nullptr, {5, 0, 0});
  first->Init(8, false);
  second->InitPosition(first.get());
  expectNear(second->position, {5, 0, 40});
  expectNear(second->rotation * Vec3::forward, Vec3::right);
  EXPECT_FLOAT_EQ(second->absoluteDistance, first->Length());
  expectNear(second->TransformGlobalPositionToLocal(second->TransformLocalPositionToGlobal({1, 2, 3})), {1, 2, 3});

  second->Init(8, false);
  TrackChunkHitInfo hit;
  ASSERT_TRUE(second->IsPointInside(second->TransformLocalPositionToGlobal({1, 3, 5}), hit));
  EXPECT_NEAR(hit.pathTangetDistance, 1, 1e-3);
  EXPECT_NEAR(hit.hitDistance, 3, 1e-3);
  EXPECT_NEAR(hit.pathDistanceAbsolute, first->Length() + 5, 1e-3);
  EXPECT_FALSE(second->IsPointInside(second->TransformLocalPositionToGlobal({0, 0, 50})));
}

TEST(TrackChunk, FlipAndMatchDontChangeStoredRecord) {
  auto stored = chunkOf({waypoint({1, 0, 0}), waypoint({0, 0, 40})});
  (*stored->waypoints)[0].leftSegment = {-3, 1};
  (*stored->waypoints)[0].rightSegment = {4, 2};
  auto clone = stored->CloneConfiguration();
  clone->Flip();
  expectNear(clone->FirstWaypoint().position, {-1, 0, 0});
  EXPECT_EQ(clone->FirstWaypoint().leftSegment, (Vec2{-4, 2}));
  EXPECT_EQ(clone->FirstWaypoint().rightSegment, (Vec2{3, 1}));
  EXPECT_EQ(stored->FirstWaypoint().leftSegment, (Vec2{-3, 1}));

  auto wide = chunkOf({waypoint({}), waypoint({0, 0, 9}, 0, 8)}), next = stored->CloneConfiguration();
  next->MatchLastChunkLastWaypoint(wide.get());
  EXPECT_EQ(next->FirstWaypoint().halfWidth, 8);
  expectNear(next->FirstWaypoint().position, {1, 0, 0});
  EXPECT_EQ(stored->FirstWaypoint().halfWidth, 2);
}

TEST(TrackWaypoint, ReturnsPositionsAndNormalsOfProfile) {
  TrackWaypoint w = waypoint({}, 0, 5);
  w.leftSegment = {-3, -1};
  w.rightSegment = {3, -1};
  expectNear(w.GetTrackPosition(0), {0, -1, 0});
  expectNear(w.GetTrackPosition(4), {4, -0.5f, 0});
  expectNear(w.GetTrackPosition(-4), {-4, -0.5f, 0});
  expectNear(w.GetTrackPosition(6), {6, 0.5f, 0});
  expectNear(w.GetTrackNormal(4), {-0.4472f, 0.8944f, 0});
  EXPECT_FLOAT_EQ(w.GetFloorCeilDistance(0), 18);
}

TEST(WaypointModifier, LightsCavesInBands) {
  TrackChunk chunk;
  for (float d : {0, 10, 21, 30, 42, 50}) {
    chunk.interpolatedWaypoints.push_back(waypoint({0, 0, d}));
    chunk.interpolatedWaypoints.back().trackDistanceAbsolute = d;
  }
  WaypointModifierCaveLighting().Modify(chunk);
  for (size_t i = 0; i < 6; ++i) EXPECT_EQ(chunk.interpolatedWaypoints[i].trackColor.r, i % 2 ? 127 : 255) << i;
}

}  // namespace game
