/*
 * Checks how the records of level layouts turn into bytes and back: which keys are written and in
 * what order, what a field holds when its key is missing, and what a copy shares with its source.
 * Tests of reading build a small DataObject tree and pass it through read, which returns a typed
 * record. keysOf works in the other direction and lists the keys that a record writes. Filler runs
 * before it, so that optional fields show up in the list too. Two tests fill nested records by
 * hand and check them after a round trip or a SetData call.
 */
#include <gtest/gtest.h>

#include "game/leveldata/format/DataSerializer.h"
#include "game/leveldata/records/BuildGroupData.h"
#include "game/leveldata/records/ObstacleComponentFieldInfoData1.h"
#include "game/leveldata/records/ObstacleGroupData.h"

namespace game {
namespace {

// Turns the tree into bytes first, so that a test also covers the byte parser. The cast gives null
// if the factory makes something other than a T, and the tests use the result without checking it.
template <class T> std::shared_ptr<T> read(const DataObject& tree) {
  return std::dynamic_pointer_cast<T>(
      DataSerializer::Deserialize(DataObject::ToBytes(tree), DefaultDataSerializableFactory<T>::Instance()));
}
// Returns the top level keys in the order in which they were written. Keys inside nested records
// aren't listed.
template <class T> std::vector<std::string> keysOf(T& record) {
  std::vector<std::string> keys;
  for (auto& v : DataObject::FromBytes(DataSerializer::Serialize(record))->data) keys.push_back(v.key);
  return keys;
}

// Makes all optional fields present, except those of nested records.
struct Filler : DataFieldVisitor {
  // The pointer is null for fields that have no presence flag, so it must be checked first.
  void OnValue(std::string_view, Type&, void*, bool* isPresent) override {
    if (isPresent) *isPresent = true;
  }
  // An empty record field gets one new record from the factory. The visitor doesn't go into it, so
  // its own optional fields stay as they were created.
  void OnRecords(std::string_view, const DataRecordField& field) override {
    if (!field.get()) field.set({{field.factory.GetInstance(0)}});
  }
};

TEST(Records, HaveExpectedKeysInOrder) {
  ObstacleComponentFieldInfoData obstacle;
  ObstacleGroupData layout;
  Filler filler;
  DataSerializer::Visit(obstacle, filler);
  DataSerializer::Visit(layout, filler);
  auto keys = keysOf(obstacle);
  ASSERT_EQ(keys.size(), 79u);
  // The trailing space is part of these 17 stored keys. Trimming it would make old layouts lose
  // the values, since keys are compared exactly.
  EXPECT_EQ(std::count_if(keys.begin(), keys.end(), [](auto& k) { return k.ends_with(' '); }), 17);
  EXPECT_EQ(keys[12], "needDestroyWhenMoveEnd ");
  EXPECT_EQ(keys[55], "showRate ");
  EXPECT_EQ(keys[69], "useOwnShowDistance");
  EXPECT_EQ(keys[78], "cannotBeHitFly");
  EXPECT_EQ(keysOf(layout),
            (std::vector<std::string>{"canUseDriver", "ShowDistance", "obstacleInfoList", "obstacleContainerList",
                                      "propSpawnInfos", "buffPropInfos", "pickupGroups", "cameraParameterRecord",
                                      "enemys", "roadModes", "storyControl", "tutorialShow", "bossList", "plebs",
                                      "enemyContainer", "monsterInfoList", "obstacleTriggerInfoList"}));
}

TEST(Records, HaveExpectedDefaults) {
  DataObject tree;
  tree.SetInt("obstacleID", 4);
  tree.SetFloat("showRate", 0.25f);  // a different key, because the key of the field ends with a space
  auto o = read<ObstacleComponentFieldInfoData>(tree);
  EXPECT_EQ(o->obstacleID, 4);
  EXPECT_TRUE(o->AutoClose);
  // upspeed and upSpeed are two fields with different defaults, 10 and 15. showRate stays at 1,
  // because the 0.25 above was stored under the key without the space.
  for (auto [value, wanted] : std::vector<std::pair<float, float>>{{o->paraCurveMoveTime, 2},
                                                                   {o->upspeed, 10},
                                                                   {o->newObjTime, 1},
                                                                   {o->flyTime, 1},
                                                                   {o->upSpeed, 15},
                                                                   {o->flySpeed, 15},
                                                                   {o->gravity, 15},
                                                                   {o->accTime, 0.7f},
                                                                   {o->showRate, 1},
                                                                   {o->activeDistance, 0}})
    EXPECT_EQ(value, wanted);
  // An identity rotation has a w of 1, so a missing rotation isn't read as identity.
  EXPECT_EQ(o->localRotation.w, 0);
  EXPECT_FALSE(o->splineNodePos.IsPresent() || o->showAnimClips.IsPresent() || o->triggerTargetInfo);

  // With an empty tree, each value below is the default of its field.
  DataObject none;
  auto layout = read<ObstacleGroupData>(none);
  EXPECT_TRUE(layout->canUseDriver);
  EXPECT_EQ(layout->ShowDistance, 300);
  EXPECT_FALSE(layout->obstacleInfoList.IsPresent() || layout->obstacleTriggerInfoList.IsPresent());
  auto trigger = read<ObstacleTriggerInfoData>(none);
  // Unlike the lists of a layout above, these count as present even if the tree has no keys for
  // them.
  EXPECT_TRUE(trigger->ecfgs.IsPresent() && trigger->afterDefenseEcfgs.IsPresent() &&
              trigger->camPathNames.IsPresent());
  // The same field name has different defaults in the two generator records, so they can't share
  // one definition without care.
  EXPECT_EQ(read<SimpleMonsterGeneratorInfoData>(none)->monsterScale, 1);
  EXPECT_EQ(read<MonsterGeneratorInfoData>(none)->monsterScale, 0);
  auto path = read<BaseMovePathInfoData>(none);
  // PointB and pointB are separate fields whose names differ only in case.
  EXPECT_EQ(path->PointB, Vec3(0, 0, -2));
  EXPECT_EQ(path->pointB, Vec3());
  EXPECT_EQ(read<ChangeCameraAttriInfoData>(none)->configName, "相机参数");
  EXPECT_EQ(read<PlebDataPickupVO>(none)->type, PlebDataPickupType::积分);
  EXPECT_TRUE(read<PlebData>(none)->animName.IsPresent());
  // The nested record exists although the tree doesn't mention it, so it can be used without a
  // null check here.
  EXPECT_EQ(read<ObstacleComponentFieldInfoData1>(none)->multiAnimTriggerData->activeTime, 2);
}

TEST(Records, CanStoreFieldsUnderOtherKeys) {
  DataObject tree;
  // The value 5 is ignored, because this record reads its ShowDistance from the key
  // BuildShowDistance. The tree then holds both keys, and the field becomes 6.
  tree.SetFloat("ShowDistance", 5);
  EXPECT_EQ(read<BuildGroupData>(tree)->ShowDistance, 0);
  tree.SetFloat("BuildShowDistance", 6);
  EXPECT_EQ(read<BuildGroupData>(tree)->ShowDistance, 6);
  BaseMovePathInfoData path;
  path.paraTarget = {1, 2, 3};
  EXPECT_TRUE(DataObject::FromBytes(DataSerializer::Serialize(path))->FindValue("paraTargetPos"));
}

TEST(Records, KeepListsThatTheGameDoesntUse) {
  ObstacleGroupData layout;
  // Two bosses with different values show that order is kept and that the second isn't a
  // repetition of the first.
  for (int life : {10, 20}) {
    auto boss = std::make_shared<BossData>();
    boss->life = life;
    auto drop = std::make_shared<BossDataDropVO>();
    drop->itemList.push_back(std::make_shared<BossDataDropItemVO>());
    drop->itemList[0]->obsType = BossDataDropItemObsType::收集物;
    boss->itemList.push_back(drop);
    layout.bossList.push_back(boss);
  }
  layout.plebs.push_back(std::make_shared<PlebData>());
  layout.plebs[0]->selfSpawnDataList.push_back(std::make_shared<PlebDataPickupVO>());
  auto file = DataSerializer::Serialize(layout);
  ObstacleGroupData back;
  DataSerializer::Deserialize(back, file);
  EXPECT_EQ(back.bossList[1]->life, 20);
  EXPECT_EQ(back.bossList[1]->itemList[0]->itemList[0]->obsType, BossDataDropItemObsType::收集物);
  EXPECT_EQ(back.plebs[0]->selfSpawnDataList.size(), 1u);
  // Writing the loaded layout again must give identical bytes, which also covers the fields that
  // aren't compared one by one.
  EXPECT_EQ(DataSerializer::Serialize(back), file);
  EXPECT_NE(file.find("收集物"), file.npos);  // enum values are stored by name
}

TEST(Records, SetDataCopiesDeeply) {
  BossData boss, copy;
  boss.itemList.push_back(std::make_shared<BossDataDropVO>());
  boss.itemList[0]->itemList.push_back(std::make_shared<BossDataDropItemVO>());
  copy.SetData(boss);
  // The change is made two levels down. If SetData copied only the pointers of either list, the
  // original would change from 1 to 9 as well.
  copy.itemList[0]->itemList[0]->obsId = 9;
  EXPECT_EQ(boss.itemList[0]->itemList[0]->obsId, 1);
  PlebData pleb, other;
  pleb.isHitSpawnTest = true;
  other.plebId = 4;
  pleb.SetData(other);
  // The target keeps its own isHitSpawnTest, while plebId is overwritten with the 4 of the other
  // record.
  EXPECT_TRUE(pleb.isHitSpawnTest);
  EXPECT_EQ(pleb.plebId, 4);
}

TEST(Records, AcceptBothNamesOfWrapMode) {
  // Stored layouts may use either name, and both must load as the same enum value.
  for (auto name : {"Once", "Clamp"}) {
    DataObject tree;
    tree.SetString("wrapMode", std::make_shared<std::string>(name));
    EXPECT_EQ(read<ObstacleMultiAnimData>(tree)->wrapMode, AnimationWrapMode::Once);
  }
}

}  // namespace
}  // namespace game
