// Tests the object pools and how they are filled before a run.
#include "engine/motion/Tween.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/run/level/LevelModelManager.h"
#include "game/run/level/QualityManager.h"
#include "game/spawn/pieces/AssetManager.h"
#include "game/spawn/pool/SpawnManager.h"
#include "tests/game/spawn/pieces/Segments.h"

namespace game {

struct SpawnPools : testing::Test {
  Ref<SpawnManager> pools = SceneObject::create("Spawns")->add<SpawnManager>();
  ~SpawnPools() override { world.clear(); }

  static Ref<SceneObject> named(const std::string& name) {
    auto made = SceneObject::create(name);
    made->setActive(false);
    return made;
  }
};

TEST_F(SpawnPools, StopTweensOfReturnedObjects) {
  auto coin = SceneObject::create("Coin"), face = SceneObject::create("Face", coin);
  engine::tween::localPosition(face, {9, 0, 0}, 1);
  pools->PutbackSpawnObject(coin);
  coin->setActive(true);  // the coin is reused
  for (int i = 0; i < 3; ++i) world.frame(0.1);
  EXPECT_EQ(face->localPosition().x, 0);
}

TEST_F(SpawnPools, ReuseLongestIdleObject) {
  pools->pickups = {named("Coin")};
  auto taken = pools->GetSpawnObject(SpawnType::收集物, 1);
  ASSERT_TRUE(taken);
  EXPECT_EQ(taken->name, "Coin");
  EXPECT_EQ(taken->position(), (Vec3{0, 1000, 0}));
  std::vector<Ref<SceneObject>> returned;
  for (int i = 0; i < 3; ++i) {
    auto coin = returned.emplace_back(SceneObject::create("Coin(Clone)"));
    pools->PutbackSpawnObject(coin);
    EXPECT_FALSE(coin->isSelfActive());
    EXPECT_EQ(coin->parent(), &pools->object());
  }
  LogLines log;
  pools->PutbackSpawnObject(returned[0]);
  EXPECT_EQ(log.count("already exist"), 0);
  pools->AddObjectToPool(returned[0]);
  EXPECT_EQ(log.count("Coin already exist"), 1);
  EXPECT_EQ(pools->idleCount("Coin"), 3);

  destroyNow(returned[1]);  // a destroyed object must not be reused
  for (int i : {0, 2}) {
    auto coin = pools->GetSpawnObject(SpawnType::收集物, 1);
    EXPECT_EQ(coin, returned[size_t(i)]);
    EXPECT_FALSE(coin->isSelfActive() || coin->parent());
  }
  EXPECT_EQ(pools->idleCount("Coin"), 0);
  pools->AddObjectToPool(SceneObject::create("Coin(Clone)"));
  EXPECT_EQ(pools->idleCount("Coin(Clone)"), 1);
}

TEST_F(SpawnPools, ReturnNullForUnknownTemplates) {
  pools->prefabs = {named("Hurdle"), nullptr};
  for (auto type : {SpawnType::障碍物, SpawnType::收集物, SpawnType::道具, SpawnType::怪物, SpawnType::Num})
    for (int id : {-1, 0, 2, 3}) EXPECT_FALSE(pools->GetSpawnObject(type, id)) << int(type) << ' ' << id;
  for (int id : {-1, 0, 2, 3}) {
    EXPECT_FALSE(pools->GetObjectFromPool(id)) << id;
    EXPECT_FALSE(pools->GetBossObject(id)) << id;
    EXPECT_FALSE(pools->GetEffectPrefabByID(id)) << id;
    EXPECT_FALSE(pools->GetSpawnObjectInEdit(id)) << id;
  }
  EXPECT_FALSE(pools->GetPlayerModelFromPool("Player_1"));

  auto hurdle = pools->GetObjectFromPool(1);
  ASSERT_TRUE(hurdle);
  pools->AddObjectToPool(hurdle);
  EXPECT_EQ(pools->GetObjectFromPool(1), hurdle);
  EXPECT_EQ(hurdle->parent(), &pools->object());
}

TEST_F(SpawnPools, AreCleanedOneTemplatePerFrame) {
  for (auto name : {"A", "A", "B"}) pools->AddObjectToPool(SceneObject::create(name));
  pools->Clean();
  EXPECT_EQ(pools->idleCount("A"), 0);
  EXPECT_EQ(pools->idleCount("B"), 1);
  pools->AddObjectToPool(SceneObject::create("B"));
  world.frame(0.02);
  EXPECT_EQ(pools->idleCount("B"), 0);
  world.frame(0.02);
  EXPECT_EQ(pools->object().childCount(), 0);
}

struct SpawnLoading : SpawnPools {
  RoadFiles files;
  Ref<AssetManager> roads = SceneObject::create("Roads")->add<AssetManager>();
  Ref<LevelModelManager> goal = SceneObject::create("Goal")->add<LevelModelManager>();
  bool isDone = false;
  int frames = 0;
  SpawnLoading() {
    for (auto path : {"装饰物/Test/Tree", "障碍物/场景装饰障碍/Hurdle", "障碍物/跑酷/Arch", "怪物/射击/正视角/Dummy"})
      Files::write(files.folder + "/" + path + ".xml", "<object/>");
    pools->pickups = {named("Coin")};
    pools->prefabNames = {"Hurdle", "Missing", "Arch"};
    pools->monsterNames = {"Dummy"};
    goal->levelID = 7;
    goal->setEnabled(false);
    roads->loadPercent = 0.6f;
    pools->Initialize([this] { isDone = true; });
  }
  ~SpawnLoading() override { QualityManager::isLow = false; }
  void step() {
    world.frame(0.02);
    ++frames;
  }
  void writeLevel(const std::string& lists) {
    Files::write(files.folder + "/PreloadingData/Level7.xml",
                 "<?xml version=\"1.0\"?><PreloadingData>" + lists + "</PreloadingData>");
  }
};

TEST_F(SpawnLoading, ContentCheckFindsInvalidTemplates) {
  auto write = [&](const std::string& file, const std::string& name, int number) {
    std::string path = "怪物/射击/正视角/" + file;
    Files::write(files.folder + "/" + path + ".xml",
                 "<object name='" + name + "'><MonsterControl monsterID='" + std::to_string(number) + "'/></object>");
    return engine::loadTemplate(path);
  };
  pools->monsterPrefabs = {write("Runner", "Runner", 1), write("Copied", "Runner", 1), write("Unasked", "Unasked", 0)};
  LogLines log;
  pools->onContentCheck();
  EXPECT_EQ(log.count("template 2 in Spawns/SpawnManager.xml has an object named 'Runner'"), 1);
  EXPECT_EQ(log.count("'Runner' has the number 1, but is number 2"), 1);
  EXPECT_EQ(log.count("SpawnManager.xml"), 2);
}

TEST_F(SpawnLoading, LimitsCopiesPerFrame) {
  EXPECT_EQ(pools->idleCount("Coin"), 200);
  EXPECT_NEAR(roads->loadPercent, 0.7f, 1e-5);
  writeLevel(
      "<buildDataList>"
      "<PreloadingBuildData><buildName>Tree</buildName><count>150</count></PreloadingBuildData>"
      "</buildDataList>"
      "<obstacleDataList>"
      "<PreloadingObstacleData><obstacleID>1</obstacleID><count>60</count></PreloadingObstacleData>"
      "<PreloadingObstacleData><obstacleID>3</obstacleID><count>10</count></PreloadingObstacleData>"
      "</obstacleDataList>");
  step();
  EXPECT_EQ(pools->idleCount("Hurdle"), 60);
  EXPECT_EQ(pools->idleCount("Arch"), 0);
  while (!isDone && frames < 40) step();
  EXPECT_EQ(pools->idleCount("Arch"), 10);
  EXPECT_EQ(frames, 3);
}

TEST_F(SpawnLoading, FillsPoolsFromLevelTable) {
  writeLevel(
      "<buildDataList>"
      "<PreloadingBuildData><buildName>Tree</buildName><count>2</count></PreloadingBuildData>"
      "</buildDataList>"
      "<obstacleDataList>"
      "<PreloadingObstacleData><obstacleID>1</obstacleID><count>12</count></PreloadingObstacleData>"
      "<PreloadingObstacleData><obstacleID>2</obstacleID><count>1</count></PreloadingObstacleData>"
      "<PreloadingObstacleData><obstacleID>3</obstacleID><count>0</count></PreloadingObstacleData>"
      "</obstacleDataList>");
  LogLines log;
  float percent = 0;
  while (!isDone && frames < 40) step(), percent = roads->loadPercent;
  ASSERT_TRUE(isDone);
  EXPECT_FLOAT_EQ(percent, 0.925f);
  EXPECT_EQ(log.count("Obstacle: 2"), 1);
  EXPECT_EQ(pools->idleCount("Tree"), 2);
  EXPECT_EQ(pools->idleCount("Hurdle"), 12);
  EXPECT_EQ(pools->idleCount("Arch"), 0);
  EXPECT_TRUE(pools->GetBuildPrefab("Tree"));
  EXPECT_TRUE(pools->prefabs[0] && !pools->prefabs[1] && pools->prefabs[2]);
  EXPECT_FALSE(pools->GetSpawnObject(SpawnType::怪物, 1));  // the level's table doesn't list this monster

  frames = 0;
  isDone = false;
  QualityManager::isLow = true;  // low-quality mode preloads fewer objects
  writeLevel(
      "<obstacleDataList>"
      "<PreloadingObstacleData><obstacleID>1</obstacleID><count>6</count></PreloadingObstacleData>"
      "<PreloadingObstacleData><obstacleID>3</obstacleID><count>3</count></PreloadingObstacleData>"
      "</obstacleDataList>"
      "<monsterDataList><int>1</int><int>2</int></monsterDataList>");
  pools->Initialize([this] { isDone = true; });
  while (!isDone && frames < 40) step();
  EXPECT_EQ(pools->idleCount("Coin"), 100);
  EXPECT_EQ(pools->idleCount("Hurdle"), 5);
  EXPECT_EQ(pools->idleCount("Arch"), 3);
  EXPECT_EQ(pools->idleCount("Dummy"), 1);
  EXPECT_EQ(log.count("Monster: 2"), 1);
}

TEST_F(SpawnLoading, RunStartsDespiteDamagedTable) {
  writeLevel("<monsterDataList><int>many</int>");
  while (!isDone && frames < 40) step();
  EXPECT_TRUE(isDone);
}

}  // namespace game
