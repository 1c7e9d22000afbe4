// Tests the parts of a road piece that are created from its segment: paths, markers and layouts.
#include "engine/core/Program.h"
#include "game/leveldata/editor/SegmentGeneratorEditorBehavior.h"
#include "game/obstacles/layout/ObstacleGroup.h"
#include "game/road/splines/Spline.h"
#include "game/spawn/ground/Ground.h"
#include "game/spawn/pieces/BuildGroup.h"
#include "game/spawn/pieces/Obstacles.h"
#include "game/spawn/pieces/RoadModelConfig.h"
#include "game/spawn/pieces/RoadModelGenerator.h"
#include "tests/game/spawn/pieces/Segments.h"

namespace game {

// Offers an empty piece with an old model below it. build turns a segment into the contents of
// both, and the tests then look at the objects and at the data in Ground.
struct Assembly : testing::Test {
  Ref<SceneObject> root = SceneObject::create("Road_1_1"), model = SceneObject::create("model", root);
  Assembly() { spawn("Road/TrackMaterials"); }
  ~Assembly() override { world.clear(); }
  bool build(const std::shared_ptr<Segment>& segment) {
    return RoadModelConfig::CreateChunkFromSegmentGenerators(segment, root, model);
  }
  Ref<Ground> ground() const { return root->get<Ground>(); }
};

TEST_F(Assembly, ChunksShareTheirJoints) {
  // Neighbouring chunks have one waypoint in common, which must appear once in the path: 5 + 4 + 6
  // - 2 = 13.
  auto segment = segmentOf({{straightOf(5), straightOf(4), straightOf(6)}});
  segment->chunks[0][0]->keepRoadID = 2;
  segment->chunks[0][1]->useSpline = true;
  segment->endPathID = 1;
  ASSERT_TRUE(build(segment));
  auto& path = ground()->trackNodes.at(0);
  ASSERT_EQ(path.waypoints.size(), 13u);
  ASSERT_EQ(path.nodes.size(), 13u);
  // The waypoints of a straight chunk are 8 apart, so an even spacing also shows that no joint is
  // doubled or missing.
  for (size_t i = 0; i < 13; ++i) EXPECT_NEAR(path.nodes[i]->position().z, float(i) * 8, 1e-3) << i;
  EXPECT_EQ(path.nodes.front()->name, "Point_A");
  EXPECT_EQ(path.nodes[3]->path(), "Road_1_1/model/WayPoints/WayPoints1/point_3");
  EXPECT_EQ(path.nodes.back(), root->find("Point_B"));

  auto& chunks = ground()->trackChunks.at(0);
  ASSERT_EQ(chunks.size(), 3u);
  // A chunk's ID is the index of its first waypoint in the whole path. The second starts at 4,
  // where the first ends, and the third at 4 + 3 = 7.
  EXPECT_EQ(chunks[0].id, 0);
  EXPECT_EQ(chunks[1].id, 4);
  EXPECT_EQ(chunks[2].id, 7);
  // The key is the path, counted from 1. The section is that of the second chunk, the one with
  // useSpline, from node 4 to node 7.
  EXPECT_EQ(ground()->splineSegmentInfo, (RoadModelConfig::Sections{{1, {{4, 7, 0}}}}));
  EXPECT_TRUE(root->get<Spline>());
  EXPECT_EQ(ground()->keepRoadIDs, std::vector<int>{2});
  EXPECT_EQ(ground()->endPathID, 1);
  EXPECT_TRUE(root->find("model/track1/model3"));
  EXPECT_FALSE(root->find("model/track1/model4"));
  EXPECT_FALSE(root->get<Obstacles>());  // there are no layouts
}

TEST_F(Assembly, NextModelFacesEndOfPreviousChunk) {
  // The first chunk ends heading towards positive x and rolled by 30 degrees. The model after it
  // takes over the heading but not the roll, hence {0, 90, 0} below.
  Quat rolled = Quat::looking(Vec3::right) * Quat::fromEuler(0, 0, 30);
  ASSERT_TRUE(build(segmentOf({{chunkTo({0, 0, 10}, rolled), straightOf(3)}})));
  auto second = root->find("model/track1/model2");
  EXPECT_EQ(second->localPosition(), (Vec3{0, 0, 10}));
  EXPECT_LT(distance(second->localEulerAngles(), {0, 90, 0}), 0.01f);
  // Three waypoints make a length of 16, which now runs along x from the joint at {0, 0, 10}.
  EXPECT_LT(distance(root->find("Point_B")->position(), {16, 0, 10}), 0.01f);
  EXPECT_FALSE(root->get<Spline>());
}

TEST_F(Assembly, ChunkWithoutCrossSectionsIsReported) {
  auto line = chunkTo({0, 0, 80});
  line->waypoints->insert(line->waypoints->begin() + 1, line->waypoints->front());
  (*line->waypoints)[1].position = {0, 0, 40};
  line->waypointInterpolatorType = WaypointInterpolatorType::圆弧曲线;
  LogLines log;
  // The chunk is reported, but the piece is still built. Both numbers in the message count from 1.
  ASSERT_TRUE(build(segmentOf({{straightOf(3), line}})));
  EXPECT_EQ(log.count("track 1, chunk 2 has no cross-sections"), 1);
}

TEST_F(Assembly, WaypointRotationIsAppliedBeforeModelRotation) {
  TrackWaypoint w;
  w.position = {0, 0, 5};
  w.rotation = Quat::fromEuler(-20, 0, 0);
  w.modelPosition = {1, 2, 3};
  w.modelRotation = Quat::fromEuler(0, 90, 0);
  // The model's rotation turns {0, 0, 5} into {5, 0, 0}, and its position of {1, 2, 3} is added
  // after that.
  EXPECT_LT(distance(RoadModelConfig::GetWaypointPosition(w), {6, 2, 3}), 1e-4f);
  // a slope after a turn leads upwards instead of tilting sideways
  Quat turned = RoadModelConfig::GetWaypointRotation(w);
  // Euler angles come out between 0 and 360, so -20 is read as 340. With the two rotations
  // multiplied the other way round, forward would stay level at {1, 0, 0}.
  EXPECT_LT(distance(turned.toEuler(), {340, 90, 0}), 1e-3f);
  EXPECT_LT(distance(turned * Vec3::forward, {std::cos(20 * radiansPerDegree), std::sin(20 * radiansPerDegree), 0}),
            1e-4f);
}

TEST_F(Assembly, OnlyFirstPathHasEndMarkersAndLayoutsAreInactive) {
  auto segment = segmentOf({{straightOf(3)}, {straightOf(4)}});
  segment->obstacles = {std::make_shared<ObstacleGroupData>(), std::make_shared<ObstacleGroupData>()};
  ASSERT_TRUE(build(segment));
  auto& second = ground()->trackNodes.at(1).nodes;
  ASSERT_EQ(second.size(), 4u);
  // The second path uses numbered points even at its ends, while Point_A and Point_B belong to the
  // first path.
  for (int i = 0; i < 4; ++i)
    EXPECT_EQ(second[size_t(i)], root->find("model/WayPoints/WayPoints2/point_" + std::to_string(i)));
  auto layouts = root->get<Obstacles>();
  EXPECT_EQ(root->get<Ground>()->obstacles, layouts);
  ASSERT_TRUE(layouts);
  EXPECT_TRUE(layouts->build.empty());
  ASSERT_EQ(layouts->obstacle.size(), 2u);
  // The layouts are numbered from 1 in their names, so index 1 has the number 2.
  EXPECT_EQ(layouts->obstacle[1]->name, "障碍方案2");
  for (auto& layout : layouts->obstacle) {
    EXPECT_FALSE(layout->isActive());
    EXPECT_TRUE(layout->get<ObstacleGroup>());
  }
}

TEST_F(Assembly, DamagedTrackIsRejected) {
  // One chunk without content is enough to reject the whole segment, even if the chunk before it
  // is intact.
  auto segment = segmentOf({{straightOf(3), std::make_shared<TrackChunk>()}});
  EXPECT_FALSE(build(segment));
  EXPECT_FALSE(build(segmentOf({})));
  EXPECT_FALSE(build(nullptr));
}

TEST_F(Assembly, TemplateWithSegmentIsBuiltOnce) {
  auto holder = SceneObject::create("Segment", root);
  // The height of the holder must carry over to the piece, which is why Point_B is expected at y =
  // 3.
  holder->setLocalPosition({0, 3, 0});
  holder->add<SegmentGeneratorEditorBehavior>()->segmentGenerator = segmentOf({{straightOf(3)}});
  auto generator = root->add<RoadModelGenerator>();
  // The generator does its work during this frame, without being called by the test.
  world.frame(0.02);
  EXPECT_TRUE(generator->isCreated);
  EXPECT_FALSE(holder);
  EXPECT_FALSE(model);  // the old model has been replaced
  ASSERT_TRUE(ground());
  EXPECT_EQ(root->find("Point_B")->position(), (Vec3{0, 3, 16}));
  auto built = root->find("model");
  generator->CreateRoadModel();
  // The generator has already created its model, so another call must keep the same object instead
  // of building a new one.
  EXPECT_EQ(root->find("model"), built);

  // Outside play mode, the model is built and deleted by direct calls, with no frame in between.
  // The flag is static and has to be set back for the tests that follow.
  Program::isPlaying = false;
  auto edited = SceneObject::create("Road_1_2");
  edited->add<SegmentGeneratorEditorBehavior>()->segmentGenerator = segmentOf({{straightOf(3)}});
  auto inEdit = edited->add<RoadModelGenerator>();
  inEdit->CreateRoadModel();
  EXPECT_TRUE(edited->get<Ground>());
  inEdit->DeleteRoadMode();
  Program::isPlaying = true;
  EXPECT_FALSE(edited->get<Ground>());
  EXPECT_FALSE(edited->find("model"));
  // Deleting removes what was generated, but leaves the object itself in place and active.
  EXPECT_TRUE(edited->isActive());
}

}  // namespace game
