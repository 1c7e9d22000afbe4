// Tests decorations: when they appear and disappear, how they are merged, and how they move.
#include "engine/core/Program.h"
#include "engine/picture/Renderer.h"
#include "game/leveldata/editor/DataSerializableProxyBehavior.h"
#include "game/road/baking/RoadBakingData.h"
#include "game/road/model/Segment.h"
#include "game/run/level/DeadTrigger.h"
#include "game/run/player/PlayerControl.h"
#include "game/spawn/pieces/BuildGroup.h"
#include "game/spawn/pool/CombineBuildMaterial.h"
#include "game/spawn/pool/SpawnManager.h"
#include "tests/game/spawn/pieces/Segments.h"

namespace game {

struct Builds : testing::Test {
  Ref<SpawnManager> pools = SceneObject::create("Spawns")->add<SpawnManager>();
  Ref<SceneObject> hero = SceneObject::create("Player"), piece = SceneObject::create("Road_1_1");
  Ref<BuildGroup> layout = SceneObject::create("装饰方案1", piece)->add<BuildGroup>();
  Builds() { hero->add<PlayerControl>()->setEnabled(false); }
  ~Builds() override { world.clear(); }

  Ref<SceneObject> offer(const std::string& name, const std::string& tag = "") {
    auto made = SceneObject::create(name);
    made->tag = tag;
    made->add<MeshFilter>()->mesh = Mesh::load("Box");
    made->add<MeshRenderer>();
    made->setActive(false);
    pools->builds.push_back(made);
    return made;
  }
  void want(const std::string& name, Vec3 at) { layout->buildList.push_back({name, at, {}, Vec3::one, nullptr}); }
  // There is no `GroundManager` in these tests, so only `type` decides whether all decorations are loaded at once.
  void show(BuildLoadType type = BuildLoadType::允许动态加载) {
    layout->Init(type);
    if (layout->IsBuildLoadStatic()) layout->ShowBuild();
  }
  std::vector<bool> shown() {
    world.frame(0.02);
    std::vector<bool> on;
    for (auto& build : layout->builds) on.push_back(bool(build));
    return on;
  }
};

TEST_F(Builds, AppearAheadOfHeroAndDisappearBehindHim) {
  offer("Tree");
  want("Tree", {0, 0, 299.9f});
  want("Tree", {0, 0, 300});
  want("Missing", {0, 0, 10});
  show();
  EXPECT_EQ(shown(), (std::vector<bool>{true, false, false}));
  auto tree = layout->builds[0];
  EXPECT_EQ(tree->name, "Tree");
  EXPECT_EQ(tree->parent(), &layout->object());

  struct Case {
    Vec3 hero;
    float yaw;
    bool stays;
  };
  for (auto [at, yaw, stays] : {Case{{0, 0, 449.9f}, 0, true},    // the tree is 150 units behind the hero
                                Case{{250, 0, 299.9f}, 0, true},  // the tree is 250 units beside him
                                Case{{0, 0, 549.9f}, 0, false}, Case{{0, 0, 290}, 180, false}}) {
    hero->setPosition(at);
    hero->setEulerAngles({0, yaw, 0});
    EXPECT_EQ(shown()[0], stays) << at.x << ' ' << at.z;
  }
  EXPECT_FALSE(tree->isSelfActive());

  layout->DestroyBuild();
  EXPECT_FALSE(layout->object().isSelfActive());
  layout->object().setActive(true);  // the piece is reused
  show();
  EXPECT_TRUE(shown()[0]);
}

TEST_F(Builds, OfSameTemplateAreMerged) {
  for (auto name : {"Rock", "Reed"}) offer(name, "Combine");
  want("Rock", {0, 0, 10});
  want("Rock", {0, 0, 20});
  want("Reed", {0, 0, 5000});
  want("Missing", {});
  auto model = SceneObject::create("model", piece);
  for (int i = 0; i < 2; ++i) SceneObject::create("part", model)->add<MeshRenderer>()->lightMapIndex = 5;
  auto baked = std::make_shared<RoadBakingData>();
  baked->roadBakingData = {std::make_shared<LightmapBakingData>()};  // fewer entries than the road has parts
  baked->roadBakingData[0]->lightmapIndex = 3;
  layout->SetRoadBakingData(baked);
  LogLines log;
  show(BuildLoadType::仅允许静态加载);
  EXPECT_EQ(log.count("建筑对象\"Missing\"不存在!"), 1);
  EXPECT_EQ(model->child(0)->get<MeshRenderer>()->lightMapIndex, 3);
  EXPECT_EQ(model->child(1)->get<MeshRenderer>()->lightMapIndex, -1);
  EXPECT_EQ(shown(), (std::vector<bool>{true, true, true, false}));
  ASSERT_EQ(layout->combines.size(), 2u);
  EXPECT_EQ(layout->combines[0]->childCount(), 2);
  EXPECT_TRUE(layout->combines[0]->get<CombineBuildMaterial>());
  EXPECT_FALSE(layout->combines[1]->get<CombineBuildMaterial>());

  auto rock = layout->builds[0];
  layout->DestroyBuild();
  world.frame(0.02);
  ASSERT_TRUE(rock);  // back in its pool, with its own renderer
  EXPECT_TRUE(rock->get<MeshRenderer>());
  EXPECT_EQ(layout->object().childCount(), 0);
}

TEST_F(Builds, SerializationKeepsRecords) {
  auto data = std::make_shared<BuildGroupData>();
  auto zone = std::make_shared<DeadTriggerData>();
  zone->name = "Gap";
  zone->localPosition = {0, -4, 65};
  zone->localScale = Vec3::one;
  zone->colliderSize = {40, 2, 10};
  zone->resurrectPosition = {0, 4.5f, -15};
  data->deadZone = {zone};
  data->ShowDistance = 120;
  layout->CreateBuildGroup(data);
  ASSERT_EQ(layout->deadZone.size(), 1u);
  EXPECT_EQ(layout->deadZone[0]->object().name, "Gap");
  EXPECT_EQ(layout->deadZone[0]->rescurrectPoint->position(), (Vec3{0, 0.5f, 50}));

  layout->CreateCollision();
  layout->CreateRoadChangeTrigger();
  layout->CreateRoadSplineTrigger();
  EXPECT_FALSE(layout->CheckBuilds());
  for (auto name : {"Tree_01 (3)", "(old) Tree"})
    SceneObject::create(name, &layout->object())->setLocalPosition({1, 2, 3});
  auto door = SceneObject::create("Door", &layout->object())->add<BuildComponent>();
  door->target = {0, 4, 0};
  EXPECT_TRUE(layout->CheckBuilds());
  auto proxy = layout->object().add<DataSerializableProxyBehavior>();
  auto saved = std::make_shared<BuildGroupData>();
  proxy->SetDataSerializable(saved);
  layout->SerializeBuilds();
  EXPECT_EQ(layout->object().childCount(), 4);  // only the trigger and collider volumes are left
  ASSERT_EQ(saved->buildList.size(), 3u);
  EXPECT_EQ(saved->buildList[0]->buildName, "Tree_01");
  EXPECT_EQ(saved->buildList[0]->localPosition, (Vec3{1, 2, 3}));
  EXPECT_EQ(saved->buildList[1]->buildName, "(old) Tree");
  EXPECT_FALSE(saved->buildList[0]->buildCompInfo);
  EXPECT_EQ(saved->buildList[2]->buildCompInfo->target, (Vec3{0, 4, 0}));
  EXPECT_EQ(saved->deadZone.size() + saved->boxCollider.size() + saved->roadChange.size() + saved->roadSpline.size(),
            4u);
  EXPECT_EQ(saved->deadZone[0]->resurrectPosition, zone->resurrectPosition);
  EXPECT_EQ(saved->ShowDistance, 120);
}

struct Moving : Builds {
  Ref<BuildComponent> build = SceneObject::create("Door")->add<BuildComponent>();
  void play(float seconds) {
    for (int i = 0; i < int(std::lround(seconds * 50)); ++i) world.frame(0.02);
  }
};

TEST_F(Moving, StartsWhenHeroIsNear) {
  build->object().setPosition({0, 0, 100});
  build->target = {0, 0, 10};
  build->speed = 5;
  build->activeDis = 50;
  play(1);
  EXPECT_FALSE(build->showEffect);
  hero->setPosition({200, 0, 60});  // on another stretch of the road, before a bend
  play(0.02f);
  EXPECT_FALSE(build->showEffect);
  hero->setPosition({0, 0, 60});
  play(0.02f);
  ASSERT_TRUE(build->showEffect);
  play(1);
  EXPECT_NEAR(build->object().position().z, 105, 0.01);
  play(1.1f);
  EXPECT_TRUE(build->isMoveEnd);
  EXPECT_EQ(build->object().position(), (Vec3{0, 0, 110}));
  build->object().setActive(false);  // simulates a return to the pool; the next use must start from scratch
  EXPECT_FALSE(build->showEffect || build->isMoveEnd);
}

TEST_F(Moving, AcceleratesAndRotates) {
  build->target = {0, 0, 100};
  build->speed = 5;
  build->acceration = 2;
  play(1.02f);
  EXPECT_NEAR(build->startSpeed, 7, 0.01);
  EXPECT_NEAR(build->object().position().z, 6, 0.01);

  auto wheel = SceneObject::create("Wheel")->add<BuildComponent>();
  wheel->object().setEulerAngles({0, 90, 0});
  wheel->moveType = BuildComponent::MoveType::旋转;
  wheel->speed = pi / 2;
  play(1.02f);  // turns around its own x axis, which points along the world's -z axis
  EXPECT_LT(distance(wheel->object().right(), {0, 0, -1}), 0.01f);
  EXPECT_LT(distance(wheel->object().forward(), {0, -1, 0}), 0.05f);
  EXPECT_FALSE(wheel->isMoveEnd);
}

}  // namespace game
