// Tests how a road's data is edited as scene objects.
#include <gtest/gtest.h>

#include "engine/core/Log.h"
#include "engine/core/Program.h"
#include "engine/data/Base64.h"
#include "engine/picture/Renderer.h"
#include "game/leveldata/editor/DataSerializableProxyBehavior.h"
#include "game/leveldata/editor/SceneView.h"
#include "game/leveldata/editor/SegmentGeneratorEditorBehavior.h"
#include "game/road/baking/RoadBakingTools.h"

namespace game {
namespace {

std::shared_ptr<TrackChunk> chunk(std::vector<TrackWaypoint> waypoints) {
  auto c = std::make_shared<TrackChunk>();
  c->waypoints = std::make_shared<Waypoints>(waypoints);
  c->waypointInterpolatorType = WaypointInterpolatorType::直线;
  c->trackMeshGenerator = TrackMeshGeneratorFactory::GetGenerator(int(TrackMeshGeneratorType::Default));
  return c;
}
TrackWaypoint waypoint(Vec3 position, Quat rotation = {}) {
  TrackWaypoint w;
  w.position = position;
  w.rotation = rotation;
  return w;
}
std::string sampleRoad() {
  SegmentSequence road;
  road.chunks = emptyValue;
  road.chunks.push_back({chunk({waypoint({}), waypoint({0, 0, 30})}), chunk({waypoint({}), waypoint({0, 0, 20})}),
                         chunk({waypoint({}), waypoint({0, 0, 10})})});
  road.obstacles = {std::make_shared<ObstacleGroupData>(), std::make_shared<ObstacleGroupData>()};
  road.obstacles[0]->ShowDistance = 100;
  road.obstacles[1]->ShowDistance = 200;
  return DataSerializer::Serialize(road, SegmentFactory::Instance());
}
std::shared_ptr<SegmentSequence> decoded(const std::string& text) {
  return std::dynamic_pointer_cast<SegmentSequence>(
      DataSerializer::Deserialize(*fromBase64(text), SegmentFactory::Instance()));
}
void frames(int n) {
  while (n-- > 0) world.frame(1 / 60.0);
}

void addMaterials() {
  auto materials = SceneObject::create("TrackMaterials");
  SceneObject::create("Snow", materials)->add<TrackMaterial>();
  materials->add<TrackMaterialFactory>();
}

struct Editing : testing::Test {
  Ref<SegmentGeneratorEditorBehavior> holder;

  Editing() {
    Program::isPlaying = false;
    addMaterials();
    DataSerializableBehavior::editorEvent = [](Ref<DataSerializableBehavior> b) {
      b->encodedData = b->SaveEncodedData();
    };
    holder = SceneObject::create("Road")->add<SegmentGeneratorEditorBehavior>();
    holder->encodedData = toBase64(sampleRoad());
    holder->Init();
    holder->CreateProxyObjects();
    frames(2);
  }
  ~Editing() override {
    world.clear();
    Program::isPlaying = true;
    DataSerializableBehavior::editorEvent = nullptr;
  }
  Ref<SceneObject> at(const char* path) {
    auto o = holder->object().find(path);
    EXPECT_TRUE(o) << path;
    return o;
  }
};

TEST_F(Editing, CreatesObjectsForRecordAndKeepsChunksOnRoad) {
  for (auto path : {"Chunks/0-Chunks/2-TrackChunk/Waypoints/1-TrackWaypoint",
                    "Chunks/0-Chunks/0-TrackChunk/Start Position", "Obstacles/1-ObstacleGroupData", "Builds"})
    at(path);
  EXPECT_EQ(at("Chunks/0-Chunks/2-TrackChunk")->localPosition(), Vec3(0, 0, 50));
  at("Obstacles/1-ObstacleGroupData")->setLocalPosition({5, 0, 0});
  at("Chunks/0-Chunks/1-TrackChunk")->setLocalPosition({5, 0, 0});
  frames(1);
  EXPECT_EQ(at("Obstacles/1-ObstacleGroupData")->localPosition(), Vec3());
  EXPECT_EQ(at("Chunks/0-Chunks/1-TrackChunk")->localPosition(), Vec3(0, 0, 30));
  EXPECT_FALSE(decoded(holder->encodedData)->builds.IsPresent());
}

TEST_F(Editing, DeletingObjectRemovesOnlyItsElement) {
  auto wanted = decoded(holder->SaveEncodedData());
  wanted->obstacles.erase(wanted->obstacles.begin());
  destroy(at("Obstacles/0-ObstacleGroupData"));
  frames(2);
  EXPECT_EQ(*fromBase64(holder->encodedData), DataSerializer::Serialize(*wanted, SegmentFactory::Instance()));
  EXPECT_EQ(at("Obstacles/0-ObstacleGroupData")->get<DataSerializableBehavior>()->GetFieldValue("ShowDistance", 0.f),
            200);

  wanted->chunks[0].pop_back();
  destroy(at("Chunks/0-Chunks/2-TrackChunk"));
  frames(2);
  EXPECT_EQ(*fromBase64(holder->encodedData), DataSerializer::Serialize(*wanted, SegmentFactory::Instance()));
}

TEST(Reflection, ReadsAllFieldTypes) {
  struct Plain : IDataSerializable {
    std::string name = "a name that is too long to be kept within the text itself";
    std::vector<int32_t> numbers{1, 2, 3};
    DataText remark = "none";
    void Serialize(DataSerializer& s) override {
      s.Serialize("name", name);
      s.Serialize("numbers", numbers);
      s.Serialize("remark", remark);
    }
  } record;
  EXPECT_EQ(ReflectionUtils::GetField<std::string>(&record, "name"), &record.name);
  EXPECT_EQ(ReflectionUtils::GetFieldValue(&record, "name", std::string()), record.name);
  EXPECT_EQ(ReflectionUtils::GetFieldValue(&record, "numbers", std::vector<int32_t>()), record.numbers);
  EXPECT_EQ(ReflectionUtils::GetFieldValue(&record, "remark", std::string()), "none");
  // the field isn't a number, so the default is returned
  EXPECT_EQ(ReflectionUtils::GetFieldValue(&record, "numbers", 7), 7);
}

TEST_F(Editing, AddsNewElements) {
  auto proxy = at("Obstacles")->get<DataSerializableArrayBehavior>()->AddEmptyProxy();
  EXPECT_TRUE(proxy->GetDataSerializable());
  frames(2);
  EXPECT_EQ(decoded(holder->encodedData)->obstacles.size(), 3u);

  auto list = SceneObject::create("List")->add<DataSerializableArrayBehavior>();
  list->factoryReflectionType = "std::system";
  EXPECT_FALSE(list->AddEmptyProxy());
  list->factoryReflectionType = "TrackMeshGeneratorFactory";  // the factory has several types, so no record is created
  EXPECT_EQ(list->AddEmptyProxy()->objectName(), "0-null");
}

TEST_F(Editing, EnforcesWaypointRules) {
  auto move = [&](const char* path, Vec3 position, Vec3 angles) {
    at(path)->setLocalPosition(position);
    at(path)->setLocalEulerAngles(angles);
    frames(2);
  };
  auto angles = [&](const char* path) {
    Vec3 a = at(path)->localEulerAngles();
    return Vec3{deltaAngle(0, a.x), deltaAngle(0, a.y), deltaAngle(0, a.z)};
  };
  struct {
    const char* path;
    Vec3 given, wanted;
  } cases[] = {
      {"Chunks/0-Chunks/0-TrackChunk/Waypoints/0-TrackWaypoint", {10, 20, 30}, {0, 0, 0}},
      {"Chunks/0-Chunks/0-TrackChunk/Waypoints/1-TrackWaypoint", {10, 20, 30}, {0, 20, 30}},
      {"Chunks/0-Chunks/1-TrackChunk/Waypoints/0-TrackWaypoint", {10, 20, 5}, {0, 0, 30}},
      {"Chunks/0-Chunks/2-TrackChunk/Waypoints/1-TrackWaypoint", {10, 20, 30}, {0, 20, 0}},
  };
  for (auto& c : cases) {
    bool isFirst = std::string(c.path).find("/0-TrackWaypoint") != std::string::npos;
    move(c.path, {1, 2, 3}, c.given);
    EXPECT_LT(distance(angles(c.path), c.wanted), 0.01f) << c.path;
    EXPECT_EQ(at(c.path)->localPosition(), isFirst ? Vec3() : Vec3(1, 2, 3)) << c.path;
  }
  auto saved = decoded(holder->encodedData);
  EXPECT_EQ(saved->chunks[0][0]->waypoints->front().position, Vec3());
  EXPECT_EQ(saved->chunks[0][0]->waypoints->back().position, Vec3(1, 2, 3));
}

TEST_F(Editing, DrawsRulers) {
  frames(1);
  for (auto& l : SceneView::lines) EXPECT_NE(l.colour, Colour::green);
  holder->useTimeLine = true;
  holder->speed = 5;
  holder->interval = 3;
  frames(1);
  std::vector<float> ticks;
  for (auto& l : SceneView::lines)
    if (l.colour == Colour::green && std::abs(l.from.x - l.to.x) > 1) ticks.push_back(l.from.z);
  ASSERT_EQ(ticks.size(), 5u);  // every 15 units, from 0 to 60
  for (int i = 0; i < 5; ++i) EXPECT_NEAR(ticks[size_t(i)], i * 15, 1e-3);
}

TEST_F(Editing, DrawsAtMost32Chunks) {
  auto road = std::dynamic_pointer_cast<SegmentSequence>(holder->segmentGenerator);
  auto& track = road->chunks[0];
  frames(1);
  ASSERT_EQ(SceneView::meshes.size(), 3u);
  EXPECT_EQ(SceneView::meshes[2].position, Vec3(0, 0, 50));
  EXPECT_FALSE(SceneView::meshes[2].mesh->triangles.empty());
  while (track.size() < 40) track.push_back(track[0]);
  frames(1);
  EXPECT_EQ(SceneView::meshes.size(), 32u);
  at("Chunks")->setActive(false);
  frames(1);
  EXPECT_TRUE(SceneView::meshes.empty());
}

TEST(RecordHolder, CopyKeepsRecordInRunningGame) {
  addMaterials();
  auto original = SceneObject::create("Road");
  auto holder = original->add<SegmentGeneratorEditorBehavior>();
  holder->encodedData = toBase64(sampleRoad());
  auto placed = copy(original)->get<SegmentGeneratorEditorBehavior>();
  ASSERT_TRUE(placed->segmentGenerator);
  EXPECT_EQ(placed->SaveEncodedData(), holder->encodedData);
  auto model = SceneObject::create("model", &placed->object());
  RoadBakingTools::CreateSegments(placed->segmentGenerator, model);
  EXPECT_FALSE(model->find("track1/chunk3/Track")->get<MeshFilter>()->mesh->triangles.empty());
  EXPECT_EQ(ReflectionUtils::NiceFieldName("obstacleInfoList"), "Obstacle Info List");
  world.clear();
}

}  // namespace
}  // namespace game
