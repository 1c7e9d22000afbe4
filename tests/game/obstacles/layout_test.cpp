// Tests when a layout shows its objects and what remains after it has been removed.
#include "tests/game/obstacles/Layout.h"

#include "game/combat/pickups/PickupSpawnGroup.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/enemies/monster/MonsterControl.h"
#include "game/enemies/monster/MonsterManager.h"
#include "game/obstacles/movement/BaseObstacleMoveAttribute.h"
#include "game/obstacles/scripts/ObstacleTrigger.h"
#include "game/run/movement/CharacterEvents.h"
#include "game/spawn/pieces/Obstacles.h"

namespace game {

// ---- Records ----------------------------------------------------------------------------------------
struct Filler : DataFieldVisitor {  // sets flags to true and most other fields to unique values
  int next = 100;
  void OnValue(std::string_view, Type& t, void* field, bool* isPresent) override {
    if (isPresent) *isPresent = true;
    fill(t, field);
  }
  void OnRecords(std::string_view, const DataRecordField& field) override {
    DataRecordField::Row row;
    for (int i = 0; i < (field.type == DataType::Object ? 1 : 2); ++i) {
      row.push_back(field.factory.GetInstance(0));
      DataSerializer::Visit(*row.back(), *this);
    }
    field.set({row});
  }
  void fill(Type& t, void* value) {
    if (t.kind == Kind::Bool) *static_cast<bool*>(value) = true;
    if (t.kind == Kind::Int) *static_cast<int*>(value) = next++;
    if (t.kind == Kind::Real) *static_cast<float*>(value) = float(next++) / 4;
    if (t.kind == Kind::Text) *static_cast<std::string*>(value) = "text" + std::to_string(next++);
    if (t.kind == Kind::Record)
      for (auto& f : t.fields) fill(*f.type, f.in(value));
    if (t.kind != Kind::List) return;
    t.resize(value, 3);
    for (size_t i = 0; i < 3; ++i) fill(*t.item, t.at(value, i));
  }
};

TEST_F(Layout, WritesAllFieldsOfItsRecords) {
  ObstacleGroupData full;
  Filler filler;
  DataSerializer::Visit(full, filler);
  // Layouts don't use these lists.
  ObstacleGroupData unused;
  std::swap(full.buffPropInfos, unused.buffPropInfos);
  std::swap(full.cameraParameterRecord, unused.cameraParameterRecord);
  std::swap(full.enemys, unused.enemys);
  std::swap(full.roadModes, unused.roadModes);
  std::swap(full.storyControl, unused.storyControl);
  std::swap(full.tutorialShow, unused.tutorialShow);
  std::swap(full.bossList, unused.bossList);
  std::swap(full.plebs, unused.plebs);
  std::swap(full.enemyContainer, unused.enemyContainer);
  for (auto& group : full.pickupGroups) group->spawnGroupTriggerType = int(SpawnGroupTriggerType::触发器激活);
  for (auto& monster : full.monsterInfoList) {  // monsters don't use these fields
    auto& path = *monster->idleMoveInfo;
    path.durations.Remove();
    path.changePointExMotions.Remove();
    path.startSpeed = 0;
  }
  for (auto& trigger : full.obstacleTriggerInfoList)  // movement paths in scripts don't use `ActiveType`
    for (auto& path : trigger->movePathInfoDatas) path->ActiveType = 0;

  layout->CreateObstacleGroup(full, true);
  ObstacleGroupData back;
  layout->WriteObstacleGroup(back);
  auto bytes = [](auto& record) { return DataSerializer::Serialize(record); };
  for (size_t i = 0; i < 2; ++i) {
    EXPECT_EQ(bytes(*back.obstacleInfoList[i]), bytes(*full.obstacleInfoList[i]));
    EXPECT_EQ(bytes(*back.obstacleContainerList[i]), bytes(*full.obstacleContainerList[i]));
    EXPECT_EQ(bytes(*back.pickupGroups[i]), bytes(*full.pickupGroups[i]));
    EXPECT_EQ(bytes(*back.monsterInfoList[i]), bytes(*full.monsterInfoList[i]));
    EXPECT_EQ(bytes(*back.obstacleTriggerInfoList[i]), bytes(*full.obstacleTriggerInfoList[i]));
  }
  EXPECT_EQ(bytes(back), bytes(full));
}

TEST_F(Layout, DoesntWriteMissingFields) {
  auto obstacle = addObstacle(Hurdle, {0, 0, 10});
  auto trigger = addTo(data.obstacleTriggerInfoList, {}, &ObstacleTriggerInfoData::ObstacleID, int(Moment));
  trigger->RC_EndName = "End";  // the trigger has no fork, so this field isn't written
  layout->CreateObstacleGroup(data, true);
  ObstacleGroupData back;
  layout->WriteObstacleGroup(back);
  EXPECT_EQ(DataSerializer::Serialize(*back.obstacleInfoList[0]), DataSerializer::Serialize(*obstacle));
  EXPECT_FALSE(back.monsterInfoList.IsPresent() || back.obstacleInfoList[0]->splineNodePos.IsPresent());
  EXPECT_FALSE(back.obstacleTriggerInfoList[0]->RC_EndName.IsPresent());
}

// ---- Distances --------------------------------------------------------------------------------------
TEST_F(Layout, ShowsNearObstaclesAndRemovesPassedOnes) {
  addObstacle(Hurdle, {0, 0, 400});
  auto own = addObstacle(Hurdle, {0, 0, 401});
  own->useOwnShowDistance = own->useOwnHideDistance = true;
  own->showDistance = own->OwnHideDistance = 50;
  show();
  look({0, 0, 100});
  EXPECT_FALSE(isOut());
  look({0, 0, 100.1f});
  EXPECT_TRUE(isOut());
  EXPECT_FALSE(isOut(1));
  look({0, 0, 351.5f});
  EXPECT_TRUE(isOut(1));
  look({0, 0, 452});
  EXPECT_TRUE(isOut());
  EXPECT_FALSE(isOut(1));
  look({0, 0, 600});
  EXPECT_TRUE(isOut());
  look({0, 0, 600.1f});
  EXPECT_FALSE(isOut());
  EXPECT_EQ(pools->idleCount("Hurdle"), 2);
  look({0, 0, 400});  // an obstacle that was removed doesn't appear again
  EXPECT_FALSE(isOut());
  layout->PutbackObstacles();
  EXPECT_EQ(pools->idleCount("Hurdle"), 2);
}

TEST_F(Layout, AdditionalLayoutIsRemovedWithItsRoadPiece) {
  addObstacle(Hurdle, {0, 0, 20});
  layout->CreateObstacleGroup(data, true);
  auto piece = layout->object().parent();
  auto further = SceneObject::create("障碍方案2", piece)->add<ObstacleGroup>();
  further->CreateObstacleGroup(data, true);
  auto layouts = piece->add<Obstacles>();
  layouts->obstacle = {&layout->object(), &further->object()};
  for (int use = 0; use < 2; ++use) {
    layouts->SetObstacleID(1, 0, {});
    world.frame(0.02);
    world.frame(0.02);
    EXPECT_FALSE(further->startShow);
    layouts->showAdditionalLayout(2);
    world.frame(0.02);
    EXPECT_TRUE(isOut() && further->obstacleObjs[0]);
    layouts->OnDisableObstacle();
    EXPECT_EQ(pools->idleCount("Hurdle"), 2);
    EXPECT_FALSE(further->object().isActive());
  }
}

// On a reversed road, the hero runs backwards, so obstacles appear behind him.
TEST_F(Layout, UsesOtherDistancesOnReversedRoad) {
  addObstacle(Hurdle, {0, 0, 20});
  addObstacle(Hurdle, {0, 0, 300});
  addTo(data.monsterInfoList, {0, 0, 230}, &MonsterFieldInfoData::monsterID, 1)->showDistance = 80;
  road->isReverse = true;
  show();
  EXPECT_EQ(layout->obstacleInfoList[0]->localPosition.z, 300);  // sorted in the order the hero reaches them
  look({0, 0, 340});
  EXPECT_FALSE(isOut(0));
  look({0, 0, 339});
  EXPECT_TRUE(isOut(0));
  EXPECT_FALSE(isOut(1));
  look({0, 0, 190});
  EXPECT_FALSE(layout->monsterObjs[0]);  // the monster only appears if it is more than 40 units in front of the hero
  look({0, 0, 189});
  EXPECT_TRUE(layout->monsterObjs[0]);
  look({0, 0, 180});
  EXPECT_TRUE(isOut(0));
  look({0, 0, 179});
  EXPECT_FALSE(isOut(0));
  layout->PutbackObstacles();
  road->isReverse = false;
  layout->ShowObstacles();
  EXPECT_EQ(layout->obstacleInfoList[0]->localPosition.z, 20);
}

TEST_F(Layout, StopDoesntWaitForMissingMonsters) {
  constexpr int walker = 2;
  GameDataManager::Initialize();
  SceneObject::create("Monsters")->add<MonsterManager>();
  for (float near : {80.f, 80.f, 10.f})
    addTo(data.monsterInfoList, {0, 0, 50}, &MonsterFieldInfoData::monsterID, walker)->showDistance = near;
  addTo(data.obstacleTriggerInfoList, {0, 0, 500}, &ObstacleTriggerInfoData::ObstacleID, int(Moment));
  show();
  look({});
  EXPECT_FALSE(layout->monsterObjs[2]);
  EXPECT_EQ(layout->showTargets({walker}, 3), 3);
  for (int i = 0; i < 5; ++i) world.frame(0.02);
  for (auto& monster : layout->monsterObjs) EXPECT_TRUE(monster->get<MonsterControl>()->monsterTrans->isActive());
  EXPECT_EQ(layout->showTargets({99}, 3), 3) << "must return the wanted number if the layout has no such monsters";

  layout->monsterObjs[0]->get<MonsterControl>()->RecycleAsset();
  EXPECT_EQ(layout->showTargets({walker}, 3), 2);
  for (int i : {1, 2}) layout->monsterObjs[size_t(i)]->get<MonsterControl>()->RecycleAsset();
  ExecuteConfig stop;
  stop.executeType = ObstacleExecuteType::停下来消灭特定怪物;
  stop.TargetIDs = "2";
  stop.TargetNum = 3;
  layout->obstacleTriggerList[0]->Execute(stop);
  EXPECT_EQ(Master::gameMode, GameMode::NormalRun) << "must not stop for monsters that a skill has already killed";
}

TEST_F(Layout, ShowsAndHidesOneObstaclePerUpdate) {
  for (int i = 0; i < 3; ++i) addObstacle(Hurdle, {0, 0, float(i)});
  show();
  auto outNow = [&] { return isOut(0) * 100 + isOut(1) * 10 + isOut(2); };
  layout->UpdateShowObstacles();
  layout->UpdateShowObstacles();
  EXPECT_EQ(outNow(), 110);
  player->object().setPosition({0, 0, 250});
  layout->UpdateHideObstacles();
  EXPECT_EQ(outNow(), 10);
}

TEST_F(Layout, ShowsObjectsByChance) {
  for (int i = 0; i < 300; ++i) {
    addObstacle(Hurdle, {0, 0, 10})->showRate = 0.3f;
    addTo(data.propSpawnInfos, {0, 1, 10}, &PropSpawnInfoData::spawnID, 1)->showRate = i < 150;
  }
  show();
  look({});
  auto shown = [](auto& objects) {
    return std::count_if(objects.begin(), objects.end(), [](auto& o) { return bool(o); });
  };
  EXPECT_NEAR(shown(layout->obstacleObjs), 90, 40);
  EXPECT_NEAR(shown(layout->props), 148, 10);
}

// ---- Reuse ------------------------------------------------------------------------------------------
TEST_F(Layout, LeavesNoObjectsBehindWhenShownRepeatedly) {
  auto registry = SceneObject::create("Monsters")->add<MonsterManager>();
  for (int i = 0; i < 10; ++i) addObstacle(1 + i % 12, {0, 0, float(10 * i)});
  for (int i = 0; i < 3; ++i) {
    addTo(data.monsterInfoList, {0, 0, 50}, &MonsterFieldInfoData::monsterID, 1)->showDistance = 80;
    addTo(data.obstacleTriggerInfoList, {0, 0, 500}, &ObstacleTriggerInfoData::ObstacleID, int(Moment));
  }
  // there is no template with this ID
  addTo(data.obstacleTriggerInfoList, {}, &ObstacleTriggerInfoData::ObstacleID, 99);
  addTo(data.propSpawnInfos, {0, 9, 30}, &PropSpawnInfoData::spawnID, 1)->showRate = 2;
  auto coins = addTo(data.pickupGroups, {0, 9, 30}, &PickupSpawnGroupData::spawnID, 1);
  coins->position = std::vector<Vec3>(8);
  layout->CreateObstacleGroup(data, true);
  size_t objects = 0;
  for (int round = 0; round < 50; ++round) {
    layout->ShowObstacles();
    for (int i = 0; i < 12; ++i) world.frame(0.02);
    layout->ShowObstacles();  // a second call has no effect
    ASSERT_EQ(registry->monsters.size(), 3u);
    ASSERT_EQ(layout->object().getAllInChildren<ObstacleTrigger>().size(), 3u);
    ASSERT_EQ(layout->pickupGroups[0]->object().childCount(), 8);
    layout->PutbackObstacles();
    EXPECT_TRUE(registry->monsters.empty() && registry->monsterInGroundList.empty());
    world.frame(0.02);
    ASSERT_EQ(layout->object().childCount(), 1);  // only the coin group is left
    if (!round) objects = world.objectCount();
    ASSERT_EQ(world.objectCount(), objects);
  }
}

TEST_F(Layout, CanBeRemovedDuringContactEvent) {
  addObstacle(Hurdle, {0, 0, 20});
  auto strip = addObstacle(5, {0, 0, 30});
  strip->triggerResult = int(TriggerResult::加速);
  show();
  look({});
  struct Ending {
    Ref<ObstacleGroup> layout;
    void end(Ref<Object>, const GameEvent&) { layout->PutbackObstacles(); }
  };
  static Ending ending;
  ending.layout = layout;
  GameEventDispatcher::addListener(CharacterAccEvent::Name, {&ending, &Ending::end});
  auto touched = layout->obstacleObjs[1];
  touched->get<ObstacleComponent>()->GetObstacle(player);
  GameEventDispatcher::removeListener(CharacterAccEvent::Name, {&ending, &Ending::end});
  EXPECT_EQ(pools->idleCount("Hurdle") + pools->idleCount("SpeedStrip"), 2);
  EXPECT_FALSE(touched->isActive());
}

// ---- Carriers ---------------------------------------------------------------------------------------
struct Carriers : Layout {
  std::shared_ptr<ObstacleContainerFieldInfoData> carrier;
  Carriers() {
    carrier = addTo(data.obstacleContainerList, {0, 0, 100}, &ObstacleContainerFieldInfoData::containerId, 4);
    carrier->activeType = int(ActiveType::主角距离);
    carrier->activeDistance = 50;
    carrier->moveSpeed = 10;
    carrier->PointB = {0, 0, 20};
    addObstacle(Hurdle, {3, 0, 0})->containerId = 4;
  }
  void run(Vec3 from, float seconds = 1) {
    player->object().setPosition(from);
    for (int i = 0; i < int(seconds * 50); ++i) world.frame(0.02);
  }
  Vec3 place() const { return layout->obstacleObjs[0]->position(); }
};

TEST_F(Carriers, WaitForHeroAndMoveTheirObstacles) {
  show();
  run({0, 0, 49});
  EXPECT_EQ(place(), Vec3(3, 0, 100));
  run({0, 0, 51});
  EXPECT_NEAR(place().z, 110, 0.5f);
  run({0, 0, 51}, 2);
  EXPECT_NEAR(place().z, 120, 0.01f);
  layout->PutbackObstacles();
  layout->ShowObstacles();  // everything starts over when the layout is shown again
  run({0, 0, 40});
  EXPECT_EQ(place(), Vec3(3, 0, 100));
}

TEST_F(Carriers, AreRemovedWithTheirObstaclesAndReused) {
  carrier->type = int(ObstacleContainerType::曲线移动);
  carrier->splineNodePos = std::vector<Vec3>{{0, 0, 0}, {0, 0, 10}, {0, 0, 20}};
  carrier->splineNodeRot = std::vector<Quat>(3);
  carrier->needDestroyWhenMoveEnd = true;
  show();
  run({0, 0, 20});
  EXPECT_EQ(layout->obstacleObjs[0]->parent()->name, "Spline_Child");
  run({0, 0, 60}, 5);
  EXPECT_FALSE(layout->obstacleObjs[0]);
  layout->PutbackObstacles();
  layout->ShowObstacles();
  run({0, 0, 20});
  EXPECT_EQ(place(), Vec3(3, 0, 100));
}

// ---- Pickups ----------------------------------------------------------------------------------------
TEST_F(Layout, CoinsAreCollectedOnce) {
  auto coins = addTo(data.pickupGroups, {0, 0, 10}, &PickupSpawnGroupData::spawnID, 1);
  coins->position = std::vector<Vec3>{{0, 1, 0}, {0, 1, 30}, {0, 1, 60}};
  auto onTouch = addTo(data.pickupGroups, {0, 0, 10}, &PickupSpawnGroupData::spawnID, 2);
  onTouch->spawnGroupTriggerType = int(SpawnGroupTriggerType::触发器激活);
  show();
  GameDataManager::Initialize();
  for (int i = 0; i < 10; ++i) world.frame(0.02);
  EXPECT_FALSE(layout->pickupGroups[1]->isSpawned);
  player->object().setPosition({0, 0, 10});
  for (int i = 0; i < 10; ++i) world.frame(0.02);
  EXPECT_EQ(GameDataManager::getVali(G_DataType::Coin_Collection), 1);
  EXPECT_EQ(layout->pickupGroups[0]->object().childCount(), 2);
  layout->PutbackObstacles();
  EXPECT_EQ(pools->idleCount("Coin"), 3);
}

}  // namespace game
