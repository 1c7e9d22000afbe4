// Layouts as the level editor handles them.
#include "game/combat/pickups/PickupSpawnGroup.h"
#include "game/leveldata/editor/DataSerializableProxyBehavior.h"
#include "game/obstacles/layout/SpawnCreater.h"
#include "game/run/level/QualityManager.h"
#include "tests/game/obstacles/Layout.h"

namespace game {

struct Editing : Layout {
  std::shared_ptr<ObstacleGroupData> record = std::make_shared<ObstacleGroupData>();
  Editing() { layout->object().add<DataSerializableProxyBehavior>()->SetDataSerializable(record); }
  ~Editing() override { QualityManager::isLow = false; }
};

TEST_F(Editing, WhatIsPlacedBecomesRecordsAndComesBack) {
  layout->CreateObstacleContainer();
  layout->CreateObstacleContainer();
  layout->CreateCoinSpline();
  layout->pickupGroups[0]->spawnGroupType = SpawnGroupType::手动;
  SceneObject::create("Coin", Ref(&layout->pickupGroups[0]->object()))->setLocalPosition({0, 1, 7});
  auto place = [&](float z, Ref<SceneObject> holder) {
    auto made = pools->GetSpawnObjectInEdit(Hurdle);
    made->setParent(holder);
    made->setLocalPosition({0, 0, z});
    return made->get<ObstacleComponent>();
  };
  place(9, Ref(&layout->object()));
  auto nameless = place(4, Ref(&layout->obstacleContainers[1]->object()));
  nameless->obstacleID = 0;
  layout->SerializeObstacles();
  EXPECT_TRUE(record->obstacleInfoList.empty()) << "one obstacle has no number";
  nameless->obstacleID = Hurdle;
  layout->SerializeObstacles();
  ASSERT_EQ(record->obstacleInfoList.size(), 2u);
  EXPECT_EQ(record->obstacleInfoList[0]->localPosition.z, 4);
  EXPECT_EQ(record->obstacleInfoList[0]->containerId, 2);
  EXPECT_EQ(record->obstacleInfoList[1]->containerId, 0);
  EXPECT_EQ(record->obstacleContainerList.size(), 2u);
  EXPECT_EQ(record->pickupGroups[0]->position, std::vector<Vec3>{Vec3(0, 1, 7)});
  EXPECT_FALSE(layout->object().getInChildren<ObstacleComponent>(true));

  layout->DeserializeObstacles();
  layout->DeserializeObstacles();
  auto placed = layout->object().getAllInChildren<ObstacleComponent>(true);
  ASSERT_EQ(placed.size(), 2u);
  EXPECT_EQ(placed[0]->object().parent()->name, "障碍组容器2");
}

TEST_F(Editing, CoinsLieAlongACurve) {
  layout->CreateCoinSpline();
  auto group = layout->pickupGroups[0];
  auto line = group->get<SpawnCreater>();
  group->spawnID = 1;
  group->position = std::vector<Vec3>(5);
  group->splinePointsPos = std::vector<Vec3>{{0, 0, 0}, {0, 0, 10}, {0, 0, 20}};
  line->CreateSpawnCreater();
  line->ShowSpineController();
  ASSERT_TRUE(line->CreateSpawn());
  ASSERT_EQ(line->golds.size(), 5u);
  for (int i = 0; i < 5; ++i) EXPECT_NEAR(line->golds[size_t(i)]->position().z, 5 * i, 0.7f);
  line->splinePoints[1]->setLocalPosition({3, 0, 10});
  line->HideSplineController();
  EXPECT_EQ(group->splinePointsPos[1], Vec3(3, 0, 10));
  QualityManager::isLow = true;
  line->normalGoldCount = 1;
  EXPECT_FALSE(line->CreateSpawn());
}

}  // namespace game
