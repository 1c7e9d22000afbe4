// Tests the pools of road pieces and how they are filled before a run.
#include "game/spawn/pieces/AssetManager.h"

#include "engine/picture/Renderer.h"
#include "game/enemies/defence/Defense.h"
#include "game/road/maps/MapRandom.h"
#include "game/road/mesh/TrackFloor.h"
#include "game/run/level/QualityManager.h"
#include "game/services/centre/SDKManager.h"
#include "game/spawn/ground/GroundManager.h"
#include "tests/game/spawn/pieces/Segments.h"

namespace game {

struct Pools : testing::Test {
  RoadFiles files;
  Ref<AssetManager> pools = SceneObject::create("Assets")->add<AssetManager>();
  ~Pools() override { world.clear(); }
  Ref<SceneObject> put(const std::string& name) {
    auto piece = SceneObject::create(name);
    pools->addObject(piece, true);
    return piece;
  }
  size_t idle(int theme, const std::string& road) { return pools->dicArrys[size_t(theme) - 1][road].size(); }
};

TEST_F(Pools, LongestIdlePieceIsReusedFirst) {
  files.add("Road_3_7", segmentOf({{straightOf(3)}}));
  auto first = put("Road_3_7(Clone)"), second = put("Road_3_7");
  EXPECT_EQ(first->name, "Road_3_7");
  EXPECT_EQ(first->position(), (Vec3{0, 10000, 0}));
  EXPECT_EQ(first->parent()->path(), "Assets/Map3");
  EXPECT_FALSE(first->isSelfActive());

  LogLines log;
  pools->addObject(first, true);  // returned twice, but kept only once
  EXPECT_EQ(log.count("already exist"), 1);
  EXPECT_EQ(pools->GetRoad(3, 7), first);
  EXPECT_FALSE(first->parent());
  EXPECT_FALSE(first->isSelfActive());
  EXPECT_EQ(pools->getObject("Road_3_7"), second);
  auto built = pools->getObject("Road_3_7");
  ASSERT_TRUE(built);
  EXPECT_TRUE(built != first && built != second && built->isActive() && built->find("start"));
  EXPECT_FALSE(pools->getObject("Road_3_8"));
  EXPECT_EQ(log.count("Scene3/Road_3_8 不存在!"), 1);
}

TEST_F(Pools, OtherObjectsArentPooled) {
  auto tutorial = put("Tutorial_1"), plain = put("Bridge"), unknown = put("Road_9_1");
  world.frame(0.02);
  EXPECT_FALSE(tutorial);
  EXPECT_FALSE(unknown);
  ASSERT_TRUE(plain);
  EXPECT_TRUE(plain->isActive());
  EXPECT_EQ(plain->position(), (Vec3{0, 10000, 0}));
  auto lost = put("Road_1_1");
  destroyNow(lost);
  EXPECT_FALSE(pools->getObject("Road_1_1"));  // a piece that was destroyed in the pool is skipped
}

TEST_F(Pools, LowQualityKeepsOneCopy) {
  SceneObject::create("SDK")->add<SDKManager>()->lowDevice = true;
  QualityManager::isLow = true;
  auto first = put("Road_1_1"), second = put("Road_1_1");
  pools->addObject(first, true);  // doesn't count as another copy
  QualityManager::isLow = false;
  world.frame(0.02);
  EXPECT_TRUE(first);
  EXPECT_FALSE(second);
  EXPECT_EQ(idle(1, "Road_1_1"), 1u);
}

struct Loading : Pools {
  Ref<MapRandom> plan;
  bool isLoaded = false;
  Loading() {
    auto object = SceneObject::create("GroundManager");
    plan = object->add<MapRandom>();
    plan->mapContentArrList.clear();
    object->add<GroundManager>()->mapRandom = plan;
  }
  void load() {
    pools->LoadAsset([this] { isLoaded = true; });
  }
};

TEST_F(Loading, EmptyPlanFinishesImmediately) {
  load();
  EXPECT_TRUE(isLoaded);
  EXPECT_FLOAT_EQ(pools->loadPercent, 0.6f);
}

TEST_F(Loading, BuildsOneRoadPerFrame) {
  auto road = segmentOf({{straightOf(3)}});
  files.add("Road_1_1", road);
  files.add("Road_1_3", road);
  std::vector<MapContent> entries;
  for (int map : {1, 2, 3, 3, 3, 3}) entries.emplace_back(MapType::指定, map, 0, 30.f, 0, 1);
  plan->mapContentArrList = {{entries, 1}};
  LogLines log;
  load();
  EXPECT_FLOAT_EQ(pools->loadPercent, 0.2f);
  world.frame(0.02);
  EXPECT_FALSE(isLoaded);
  world.frame(0.02);
  EXPECT_TRUE(isLoaded);
  EXPECT_EQ(pools->loadPercent, 0.6f);
  EXPECT_EQ(log.count("Scene1/Road_1_2 不存在！"), 1);
  EXPECT_EQ(idle(1, "Road_1_1"), 1u);
  EXPECT_EQ(idle(1, "Road_1_3"), 3u);
}

TEST_F(Pools, CopiesShareLoadedDataAndLookTheSame) {
  auto turning = chunkTo({4, 0, 24}, Quat::fromEuler({0, 20, 0}));
  turning->trackMeshGenerator = std::make_shared<TrackMeshGeneratorDefault>();
  files.add("Road_1_1", segmentOf({{straightOf(3), turning}}));
  auto first = pools->GetRoadSystemObj("Road_1_1");
  files.add("Road_1_1", segmentOf({{straightOf(9)}}));
  auto second = pools->GetRoadSystemObj("Road_1_1");
  ASSERT_TRUE(first && second);
  auto corners = [](Ref<SceneObject> road) {
    std::vector<Vec3> all;
    for (auto& shape : road->getAllInChildren<MeshFilter>(true))
      if (shape->mesh) all.insert(all.end(), shape->mesh->vertices.begin(), shape->mesh->vertices.end());
    return all;
  };
  EXPECT_GT(corners(first).size(), 10u);
  EXPECT_TRUE(corners(first) == corners(second));

  destroyNow(first), destroyNow(second);
  world.frame(0.02);
  auto reloaded = std::dynamic_pointer_cast<SegmentSequence>(AssetManager::LoadRoadSystemSegment("Road_1_1"));
  EXPECT_EQ(reloaded->chunks[0].size(), 1u);  // loaded again, because it was no longer in use
}

TEST_F(Pools, DefenceLevelHasLightMaps) {
  Files::write(files.folder + "/Scenes/Level_3.xml",
               "<object name='Fort'><PrefabLightObj prefabLightObj='Walls'/>"
               "<object name='Walls'><MeshRenderer/></object></object>");
  Files::write(files.folder + "/R3D Tools/AssetDataUtils/PrefabLightConfig.xml",
               "<ArrayOfPrefabLightData><PrefabLightData><prefabName>Walls</prefabName>"
               "<lightmapIndex><int>4</int></lightmapIndex></PrefabLightData></ArrayOfPrefabLightData>");
  SceneObject::create("Levels")->add<DefenseLevelConfigManager>()->levelConfig.id = 3;
  bool isLoaded = false;
  pools->assetLoadedCallBack = [&] { isLoaded = true; };
  pools->startRoutine("LoadDefenseSceneAsset");
  for (int i = 0; i < 10; ++i) world.frame(0.02);
  EXPECT_TRUE(isLoaded);
  EXPECT_FLOAT_EQ(pools->loadPercent, 0.9f);
  auto walls = world.find("Fort/Walls");
  ASSERT_TRUE(walls);
  EXPECT_EQ(walls->get<MeshRenderer>()->lightMapIndex, 4);
}

}  // namespace game
