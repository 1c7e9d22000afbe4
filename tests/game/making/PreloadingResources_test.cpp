// Tests the object counts in a level's preloading table.
#include "game/making/PreloadingResources.h"

#include "game/leveldata/util/XMLReader.h"
#include "game/road/maps/MapRandom.h"
#include "game/spawn/pool/PreloadingData.h"
#include "game/spawn/pool/SpawnManager.h"
#include "tests/game/spawn/pieces/Segments.h"

namespace game {

// Writes road pieces to files, lists them in a plan, lets the tool calculate the table and reads
// it back. A test calls road first, then follow, then exported. The plan starts with a single
// empty entry, to which follow adds.
struct Exporter : testing::Test {
  RoadFiles files;
  Ref<PreloadingResources> tool = SceneObject::create("Tool")->add<PreloadingResources>();
  Ref<MapRandom> plan = SceneObject::create("Level1", &tool->object())->add<MapRandom>();
  Exporter() { plan->mapContentArrList = {{{}, 1}}; }
  ~Exporter() override { world.clear(); }

  // Creates a straight road piece with an obstacle and a decoration in the middle.
  std::shared_ptr<SegmentSequence> road(int id, int rows, int obstacle, const std::string& build) {
    auto segment = segmentOf({{straightOf(rows)}});
    // Rows are 8 units apart, so a piece is (rows - 1) * 8 long and half of that is the factor 4.
    // With 101 rows, it is 800 long and its middle is at z 400.
    Vec3 middle{0, 0, float(rows - 1) * 4};
    auto obstacles = std::make_shared<ObstacleGroupData>();
    obstacles->obstacleInfoList = {std::make_shared<ObstacleComponentFieldInfoData>()};
    obstacles->obstacleInfoList[0]->obstacleID = obstacle;
    obstacles->obstacleInfoList[0]->localPosition = middle;
    segment->obstacles = {obstacles};
    auto builds = std::make_shared<BuildGroupData>();
    builds->ShowDistance = 300;
    builds->buildList = {std::make_shared<BuildInfoData>()};
    builds->buildList[0]->buildName = build;
    builds->buildList[0]->localPosition = middle;
    segment->builds = {builds};
    save(id, segment);
    return segment;
  }
  // The tool looks for pieces under this name. road has already saved its segment, so a test that
  // changes it afterwards calls this again with the same ID.
  void save(int id, const std::shared_ptr<SegmentSequence>& segment) {
    files.add("Road_1_" + std::to_string(id), segment);
  }
  // The 1 after the ID selects the first layout of the piece. A speed of 0 makes the entry
  // invalid.
  void follow(MapType type, int id, float speed = 25) {
    plan->mapContentArrList[0].mapContents.emplace_back(type, id, 1, speed, 1, 1);
  }

  // The result is empty if no table was written. The level name must be the same in both calls, as
  // it forms the file name.
  std::optional<PreloadingData> exported(bool isStatic = false) {
    tool->Calculate(plan, "Level1", isStatic);
    return XMLReader<PreloadingData>::ImportXMLDataInPlayingMode("PreloadingData/Level1");
  }
  // A missing table and a table without obstacles both give an empty map, so a test that must tell
  // them apart checks the table itself.
  static std::map<int, int> obstacles(const std::optional<PreloadingData>& table) {
    std::map<int, int> counts;
    if (table)
      for (auto& o : table->obstacleDataList) counts[o.obstacleID] = o.count;
    return counts;
  }
};

TEST_F(Exporter, CountsReusedObjectsOnce) {
  road(1, 101, 1, "Tree");  // 800 units long
  road(2, 101, 2, "Tree");
  road(3, 101, 1, "Rock");
  // Obstacle 1 is at z 400 on the first piece and at 2000 on the third. They are 1600 units apart,
  // so one object can serve both.
  for (int id : {1, 2, 3}) follow(MapType::指定, id);
  auto table = exported();
  EXPECT_EQ(obstacles(table), (std::map<int, int>{{1, 1}, {2, 1}}));
  ASSERT_EQ(table->buildDataList.size(), 2u);
  EXPECT_EQ(table->buildDataList[0].buildName, "Tree");
  EXPECT_EQ(table->buildDataList[0].count, 1);
  ASSERT_TRUE(exported(true));
  EXPECT_EQ(exported(true)->buildDataList[0].count, 2);  // the two road pieces with a tree exist at the same time
}

TEST_F(Exporter, ReportsMissingTemplatesAndData) {
  auto registry = SceneObject::create("Spawns")->add<SpawnManager>();
  // With a single obstacle template, ID 1 is valid and ID 2 is out of range. There are no monster
  // templates, so any monster is reported.
  registry->prefabs = {SceneObject::create("Hurdle")};
  Files::write(files.folder + "/装饰物/Test/Tree.xml", "<object/>");
  road(1, 101, 1, "Tree");
  follow(MapType::指定, 1);
  // A correct plan must give no message with the level's prefix, so the counts further down come
  // from the faulty piece alone.
  LogLines log;
  ASSERT_TRUE(exported());
  EXPECT_EQ(log.count("Level1: "), 0);
  auto faulty = road(2, 101, 2, "Tre");
  faulty->obstacles[0]->monsterInfoList = {std::make_shared<MonsterFieldInfoData>()};
  faulty->obstacles[0]->monsterInfoList[0]->monsterID = 3;
  save(2, faulty);
  follow(MapType::指定, 2);
  ASSERT_TRUE(exported());
  EXPECT_EQ(log.count("Level1: a road uses obstacle 2, but Spawns/SpawnManager.xml has only 1"), 1);
  EXPECT_EQ(log.count("Level1: a road uses monster 3, but Spawns/SpawnManager.xml has only 0"), 1);
  EXPECT_GE(log.count("Level1: monster 3 in layout 1 of a road has no health or no showDistance"), 1);
  EXPECT_EQ(log.count("Level1: scenery 'Tre' not found"), 1);
}

// Obstacles appear 300 units ahead of the hero. On short road pieces, they disappear with their piece, which is removed
// up to one second after it is 283 units behind him. If the obstacles are 80 units apart, at most nine of them exist at
// the same time.
TEST_F(Exporter, CoversRunOverShortPieces) {
  // A piece of 11 rows is 80 units long, with its obstacle 40 before the end. The obstacle exists
  // from 300 units ahead to 283 + 40 behind, plus up to 25 for one second at speed 25. That is 648
  // units, or 8.1 spacings, so up to nine exist together.
  road(1, 11, 1, "Tree");
  follow(MapType::指定, 1);
  plan->useLoop = true;
  EXPECT_EQ(obstacles(exported()), (std::map<int, int>{{1, 9}}));
}

TEST_F(Exporter, CoversAllRandomChoices) {
  for (int id : {1, 2, 3, 4}) road(id, 101, id, "Tree");
  // The random entries may draw any of the pieces 1 to 3, so the table needs the obstacles of all
  // three, even if a run shows fewer. Obstacle 4 comes only from the fixed entry and disappears
  // with it.
  plan->mapLib = {{"1_1_1,2_1_1,3_1_1", "any"}};
  follow(MapType::随机, 1);
  follow(MapType::特殊, 1);
  follow(MapType::指定, 4);
  EXPECT_EQ(obstacles(exported()), (std::map<int, int>{{1, 1}, {2, 1}, {3, 1}, {4, 1}}));
  plan->mapContentArrList[0].mapContents.pop_back();
  EXPECT_EQ(obstacles(exported()).size(), 3u);
}

TEST_F(Exporter, FollowsEachScriptOnce) {
  auto segment = road(1, 101, 1, "Tree");
  auto& first = *segment->obstacles[0];
  auto trigger = std::make_shared<ObstacleTriggerInfoData>();
  // The obstacleID of such a step holds the number of a layout. Layout 1 is the one that contains
  // the script, 2 adds obstacle 8 and monster 3, and 9 exceeds the two layouts and is logged.
  for (int shown : {1, 2, 9}) {
    auto step = trigger->ecfgs.emplace_back(std::make_shared<ExecuteConfigInfoData>());
    step->executeType = ObstacleExecuteType::显示障碍方案;
    step->obstacleID = shown;
  }
  auto wave = trigger->mgCfgs.emplace_back(std::make_shared<MonsterGeneratorConfigInfoData>());
  // Monster 5 appears twice but is listed once. The table keeps the order of first use: 5 and 2
  // from the generators, then 3 from the second layout.
  for (int monster : {5, 2, 5})
    wave->generators.emplace_back(std::make_shared<MonsterGeneratorInfoData>())->MonsterID = monster;
  first.obstacleTriggerInfoList = {trigger};
  auto second = std::make_shared<ObstacleGroupData>();
  second->obstacleInfoList = {std::make_shared<ObstacleComponentFieldInfoData>()};
  second->obstacleInfoList[0]->obstacleID = 8;
  second->monsterInfoList = {std::make_shared<MonsterFieldInfoData>()};
  second->monsterInfoList[0]->monsterID = 3;
  // The second layout has the same script, which leads back to both layouts. Following it again
  // each time would never end.
  second->obstacleTriggerInfoList = {trigger};
  segment->obstacles.push_back(second);
  save(1, segment);
  follow(MapType::指定, 1);
  LogLines log;
  auto table = exported();
  EXPECT_EQ(obstacles(table), (std::map<int, int>{{1, 1}, {8, 1}}));
  EXPECT_EQ(table->monsterDataList, (std::vector<int>{5, 2, 3}));
  EXPECT_GT(log.count("有个显示障碍方案的Id超过了障碍方案数量"), 0);
}

TEST_F(Exporter, ReportsInvalidPlanEntries) {
  EXPECT_FALSE(exported());  // the road plan is empty, so no file is written
  road(1, 101, 1, "Tree");
  // The three entries are each invalid in one way: no speed, a piece that was never saved, and
  // layout 3 of a piece with one layout. A table is still written, but it has no obstacles.
  follow(MapType::指定, 1, 0);
  follow(MapType::指定, 2);
  plan->mapContentArrList[0].mapContents.emplace_back(MapType::指定, 1, 3, 25, 1, 1);
  LogLines log;
  auto table = exported();
  ASSERT_TRUE(table);
  EXPECT_TRUE(table->obstacleDataList.empty());
  EXPECT_EQ(log.count("1_1_1速度不大于0"), 1);
  EXPECT_EQ(log.count("Road_1_2不存在"), 1);
  EXPECT_GE(log.count("1_3_1不存在"), 1);
  for (auto* fault : {"Road_1_1 has no speed", "Road_1_2 not found", "Road_1_1 has no layout 3, only 1"})
    EXPECT_EQ(log.count(std::string("Level1: ") + fault), 1) << fault;
}

}  // namespace game
