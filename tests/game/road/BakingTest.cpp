#include <unistd.h>

#include <filesystem>

#include "engine/core/Program.h"
#include "engine/data/Base64.h"
#include "engine/data/Files.h"
#include "engine/picture/Renderer.h"
#include "game/leveldata/editor/SegmentGeneratorEditorBehavior.h"
#include "game/road/baking/RoadBakingReceiver.h"
#include "game/road/baking/RoadBakingTools.h"
#include "tests/game/road/Roads.h"

namespace game {

struct Baking : testing::Test {
  std::string content = Files::contentFolder;
  Baking() { Files::contentFolder = testing::TempDir() + "road_baking" + std::to_string(getpid()); }
  ~Baking() override {
    world.clear();
    world.frame(0);  // frees destroyed objects
    std::filesystem::remove_all(Files::contentFolder);
    Files::contentFolder = content;
    Program::isPlaying = true;
  }
};

TEST_F(Baking, LightMapsAreRestoredForEachRenderer) {
  auto receiver = SceneObject::create("Baking")->add<RoadBakingReceiver>();
  for (int buildId : {0, 1, 1}) {
    auto road = SceneObject::create("Road_1_1", &receiver->object());
    road->add<RoadBakingTools>()->buildId = buildId;
    auto model = SceneObject::create("model", road);
    for (int i = 0; i < 2; ++i) {
      auto renderer = SceneObject::create("chunk", model)->add<MeshRenderer>();
      renderer->lightMapIndex = buildId * 10 + i;
      renderer->lightMapScaleOffset = {0.5f, 0.5f, float(i) / 2, 0};
    }
  }
  receiver->SaveData();  // layout 1 exists twice; the second one is reported and skipped
  EXPECT_EQ(receiver->object().childCount(), 0);
  EXPECT_EQ(receiver->roadBakingDic["Road_1_1"].size(), 2u);

  world.clear();
  SceneObject::create("Baking")->add<RoadBakingReceiver>();
  auto baked = RoadBakingReceiver::Instance()->GetRoadBakingData("Road_1_1", 1);
  ASSERT_TRUE(baked);
  ASSERT_EQ(baked->roadBakingData.size(), 2u);
  EXPECT_EQ(baked->roadBakingData[1]->lightmapIndex, 11);
  EXPECT_EQ(baked->roadBakingData[1]->lightmapTilingOffset, (Vec4{0.5f, 0.5f, 0.5f, 0}));
  EXPECT_FALSE(RoadBakingReceiver::Instance()->GetRoadBakingData("Road_1_1", 2));
  EXPECT_FALSE(RoadBakingReceiver::Instance()->GetRoadBakingData("Road_1_2", 0));
}

TEST_F(Baking, ShowingRoadModelKeepsSegment) {
  Program::isPlaying = false;
  auto segment =
      segmentOf({{chunkOf({waypoint({}), waypoint({0, 0, 30})}), chunkOf({waypoint({}), waypoint({0, 0, 20})})}});
  segment->builds = {std::make_shared<BuildGroupData>()};
  auto road = SceneObject::create("Road_1_1");
  auto holder = road->add<SegmentGeneratorEditorBehavior>();
  holder->segmentGenerator = segment;
  std::string before = DataSerializer::Serialize(*segment, SegmentFactory::Instance());
  auto tools = road->add<RoadBakingTools>();
  EXPECT_EQ(tools->GetBuildGroupCount(), 1);

  tools->CreateRoadModel();
  ASSERT_TRUE(road->find("model/track1/chunk2"));
  expectNear(road->find("model/track1/chunk2")->position(), {0, 0, 30});
  EXPECT_FALSE(road->find("Chunks")->isActive());
  EXPECT_TRUE(tools->GetBuildLayout());
  tools->SaveRoadModel();
  EXPECT_EQ(road->childCount(), 0);
  EXPECT_EQ(DataSerializer::Serialize(*holder->segmentGenerator, SegmentFactory::Instance()), before);
}

}  // namespace game
