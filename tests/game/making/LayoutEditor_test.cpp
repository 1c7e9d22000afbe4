// Tests layouts in the level editor.
#include "engine/core/Program.h"
#include "game/combat/pickups/PickupSpawnGroup.h"
#include "game/enemies/monster/MonsterFieldInfo.h"
#include "game/leveldata/editor/DataSerializableProxyBehavior.h"
#include "game/leveldata/editor/SceneView.h"
#include "game/making/SpawnCreater.h"
#include "game/run/level/QualityManager.h"
#include "tests/game/obstacles/Layout.h"

namespace game {

// Attaches a record to the layout through the proxy, so that SerializeObstacles has somewhere to
// save and DeserializeObstacles something to load. The destructor resets isLow because it is
// static and would otherwise affect later tests.
struct Editing : Layout {
  std::shared_ptr<ObstacleGroupData> record = std::make_shared<ObstacleGroupData>();
  Editing() { layout->object().add<DataSerializableProxyBehavior>()->SetDataSerializable(record); }
  ~Editing() override { QualityManager::isLow = false; }
};

TEST_F(Editing, PlacedObjectsAreSavedAndRestored) {
  layout->CreateObstacleContainer();
  layout->CreateObstacleContainer();
  layout->CreateCoinSpline();
  layout->pickupGroups[0]->spawnGroupType = SpawnGroupType::手动;
  SceneObject::create("Coin", Ref(&layout->pickupGroups[0]->object()))->setLocalPosition({0, 1, 7});
  // Takes a hurdle from the pools in edit mode. The position is relative to the holder, which is
  // either the layout or one of its containers.
  auto place = [&](float z, Ref<SceneObject> holder) {
    auto made = pools->GetSpawnObjectInEdit(Hurdle);
    made->setParent(holder);
    made->setLocalPosition({0, 0, z});
    return made->get<ObstacleComponent>();
  };
  place(9, Ref(&layout->object()));
  auto nameless = place(4, Ref(&layout->obstacleContainers[1]->object()));
  // An ID of 0 counts as no ID. One such obstacle stops the whole save, including the valid
  // obstacle at z 9.
  nameless->obstacleID = 0;
  layout->SerializeObstacles();
  EXPECT_TRUE(record->obstacleInfoList.empty()) << "must not be saved while an obstacle has no ID";
  nameless->obstacleID = Hurdle;
  layout->SerializeObstacles();
  ASSERT_EQ(record->obstacleInfoList.size(), 2u);
  // The obstacle in the container comes first although it was placed last. containerId counts from
  // 1, so obstacleContainers[1] gives 2, and 0 means directly under the layout.
  EXPECT_EQ(record->obstacleInfoList[0]->localPosition.z, 4);
  EXPECT_EQ(record->obstacleInfoList[0]->containerId, 2);
  EXPECT_EQ(record->obstacleInfoList[1]->containerId, 0);
  EXPECT_EQ(record->obstacleContainerList.size(), 2u);
  EXPECT_EQ(record->pickupGroups[0]->position, std::vector<Vec3>{Vec3(0, 1, 7)});
  // Saving also takes the placed obstacles out of the scene.
  EXPECT_FALSE(layout->object().getInChildren<ObstacleComponent>(true));

  // Loading twice must replace the objects of the first call, so there are two obstacles
  // afterwards and not four.
  layout->DeserializeObstacles();
  layout->DeserializeObstacles();
  auto placed = layout->object().getAllInChildren<ObstacleComponent>(true);
  ASSERT_EQ(placed.size(), 2u);
  EXPECT_EQ(placed[0]->object().parent()->name, "障碍组容器2");
}

struct Fill : DataFieldVisitor {  // sets flags to true and most other fields to unique values
  void OnValue(std::string_view, Type& type, void* field, bool* isPresent) override {
    // Writes only if the field has exactly the type T, so at most one of the calls below takes
    // effect. A field of a type that isn't listed, such as an enum, keeps its value.
    auto set = [&]<class T>(const T& value) {
      if (&type == typeOf<T>()) *static_cast<T*>(field) = value;
    };
    // For the third value visited, n is 3 and place is (3, 3.25, 3.5). Fields or components that
    // get mixed up on the way therefore show up in the comparison.
    float n = float(++count);
    Vec3 place{n, n + 0.25f, n + 0.5f};
    Quat turn{n, 1, 2, 3};
    set(true), set(count), set(n), set(place), set(turn), set(Colour{n, 0, 0, 1}), set(std::to_string(count));
    set(std::vector{n, 0.5f}), set(std::vector{place, Vec3()}), set(std::vector{turn, Quat()});
    set(std::vector{std::to_string(count)});
    if (isPresent) *isPresent = true;
  }
  // Fills the nested record with the same visitor, so the count goes on and values stay unique
  // across levels. A record type that contained itself would make this recurse without end.
  void OnRecords(std::string_view, const DataRecordField& field) override {
    auto record = field.factory.GetInstance(0);
    DataSerializer::Visit(*record, *this);
    field.set({{record}});
  }
  int count = 0;
};

TEST_F(Editing, RunKeepsAllStoredFields) {
  Fill fill;
  // Gives a list two records, so that one can differ from the other, as the second trigger does
  // below.
  auto add = [&]<class T>(DataRecords<T>& list) {
    list = {std::make_shared<T>(), std::make_shared<T>()};
    for (auto& record : list) DataSerializer::Visit(*record, fill);
  };
  add(data.obstacleInfoList), add(data.propSpawnInfos), add(data.monsterInfoList), add(data.obstacleTriggerInfoList);
  // A null entry must keep its place in the list. The bytes lambda writes it as "none", so a
  // dropped entry would be noticed.
  data.obstacleInfoList.push_back(nullptr);
  auto& plain = *data.obstacleTriggerInfoList[1];
  // The second trigger has these features switched off. Their data isn't expected to survive,
  // which is why it is reset to defaults before the comparison.
  plain.useRoadChooser = plain.useChangeShootAttri = plain.useSimpleMonsterGenerator = plain.useChangeCameraAttri =
      plain.useMonsterGeneratorManager = false;
  layout->CreateObstacleGroup(data, true);
  layout->obstacleInfoList[0]->isHide = false;
  layout->monsterInfoList[0]->isHide = false;
  EXPECT_TRUE(data.obstacleInfoList[0]->isHide && data.monsterInfoList[0]->isHide)
      << "must not change, because the road's records are shared";
  // Sets the flags back to the filled value, since the written records are compared with the data
  // at the end.
  layout->obstacleInfoList[0]->isHide = layout->monsterInfoList[0]->isHide = true;
  ObstacleGroupData written;
  layout->WriteObstacleGroup(written);

  for (auto& monster : data.monsterInfoList) {  // monsters don't use these fields
    monster->idleMoveInfo->changePointExMotions.Remove();
    monster->idleMoveInfo->durations.Remove();
    monster->idleMoveInfo->startSpeed = 0;
  }
  for (auto& trigger : data.obstacleTriggerInfoList) trigger->movePathInfoDatas[0]->ActiveType = 0;
  ObstacleTriggerInfoData none;
  // Assigning through a reference to the base class resets only the fields of that base and leaves
  // the rest of the trigger filled.
  static_cast<RoadChoiceData&>(plain) = none;
  static_cast<ShootChangeData&>(plain) = none;
  plain.smgInfoDatas = emptyValue;
  plain.changeCameraData = emptyValue;
  plain.mgCfgs = emptyValue;
  plain.finishDelyTime = 0;
  // Joins the serialized records of a list into one string. Comparing the lists themselves would
  // compare pointers, which differ after a copy.
  auto bytes = [](auto& list) {
    std::string all;
    for (auto& record : list) all += record ? DataSerializer::Serialize(*record) : "none";
    return all;
  };
  EXPECT_EQ(bytes(written.obstacleInfoList), bytes(data.obstacleInfoList));
  EXPECT_EQ(bytes(written.propSpawnInfos), bytes(data.propSpawnInfos));
  EXPECT_EQ(bytes(written.monsterInfoList), bytes(data.monsterInfoList));
  EXPECT_EQ(bytes(written.obstacleTriggerInfoList), bytes(data.obstacleTriggerInfoList));
}

TEST_F(Editing, CoinsFollowCurve) {
  layout->CreateCoinSpline();
  auto group = layout->pickupGroups[0];
  auto line = group->get<SpawnCreater>();
  group->spawnID = 1;
  // The number of positions sets the number of coins. Five coins on a curve from z 0 to 20 are 5
  // units apart, and the tolerance allows for small deviations of the curve.
  group->position = std::vector<Vec3>(5);
  group->splinePointsPos = std::vector<Vec3>{{0, 0, 0}, {0, 0, 10}, {0, 0, 20}};
  line->CreateSpawnCreater();
  line->ShowSpineController();
  ASSERT_TRUE(line->CreateSpawn());
  ASSERT_EQ(line->golds.size(), 5u);
  for (int i = 0; i < 5; ++i) EXPECT_NEAR(line->golds[size_t(i)]->position().z, 5 * i, 0.7f);
  Program::isPlaying = false;
  for (int coins : {5, 1}) {  // a single coin isn't on the curve
    // Moving the group checks that the drawn line is in world space like the coins: its end must
    // stay 0.3 units from the last coin.
    group->object().setLocalPosition({2, 0, 0});
    line->goldNum = coins;
    ASSERT_TRUE(line->CreateSpawn());
    line->onFrame();
    EXPECT_NEAR(distance(SceneView::lines.back().to, line->golds.back()->position()), 0.3f, 0.01f) << coins;
  }
  Program::isPlaying = true;
  group->object().setLocalPosition({});
  // A moved curve point is stored in the group only when the controls are hidden. The group is
  // back at the origin by then.
  line->splinePoints[1]->setLocalPosition({3, 0, 10});
  line->HideSplineController();
  EXPECT_EQ(group->splinePointsPos[1], Vec3(3, 0, 10));
  ObstacleGroupData written;
  layout->WriteObstacleGroup(written);
  // The component for editing coin lines must exist only if the layout is created outside of play.
  for (bool isPlaying : {true, false}) {
    layout->CreateObstacleGroup(written, isPlaying);
    EXPECT_EQ(bool(layout->pickupGroups[0]->get<SpawnCreater>()), !isPlaying);
  }
  QualityManager::isLow = true;
  line->normalGoldCount = 1;
  EXPECT_FALSE(line->CreateSpawn());
}

}  // namespace game
