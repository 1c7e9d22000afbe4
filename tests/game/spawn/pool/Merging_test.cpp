// Tests decorations that are merged into one mesh, and their light maps.
#include "engine/picture/Renderer.h"
#include "game/spawn/pool/CombineBuildMaterial.h"
#include "game/spawn/pool/SpawnManager.h"
#include "tests/game/spawn/pieces/Segments.h"

namespace game {

static Ref<Mesh> triangle() {  // in the plane z = 0, facing the -z direction
  auto mesh = Mesh::create("triangle");
  mesh->vertices = {{0, 0, 0}, {0, 1, 0}, {1, 0, 0}};
  mesh->uv2 = {{0, 0}, {0, 1}, {1, 0}};
  mesh->triangles = {0, 1, 2};
  mesh->changed();
  return mesh;
}

struct Merging : testing::Test {
  Ref<SpawnManager> pools = SceneObject::create("Spawns")->add<SpawnManager>();
  Ref<SceneObject> group = SceneObject::create("Rock"), prefab = piece("Rock", nullptr, triangle());
  Merging() { pools->builds = {prefab}; }
  ~Merging() override {
    world.clear();
    SpawnManager::lightList.reset();
  }
  static Ref<SceneObject> piece(const std::string& name, Ref<SceneObject> parent, Ref<Mesh> mesh) {
    auto made = SceneObject::create(name, parent);
    made->add<MeshFilter>()->mesh = mesh;
    made->add<MeshRenderer>();
    return made;
  }
};

TEST_F(Merging, KeepsFacesAndLightMaps) {
  group->setPosition({5, 0, 0});
  for (int i = 0; i < 3; ++i) {
    auto rock = piece("Rock", group, triangle());
    rock->setLocalPosition({0, 0, float(i)});
    rock->get<MeshRenderer>()->lightMapIndex = 2;
    rock->get<MeshRenderer>()->lightMapScaleOffset = {0.25f, 0.25f, 0.25f * float(i), 0.5f};
  }
  group->child(1)->setLocalScale({-1, 1, 1});
  group->child(2)->get<MeshFilter>()->mesh = Mesh::load("Sphere");  // has more vertices than the first child's mesh
  auto merge = group->add<CombineBuildMaterial>();
  merge->CombineWithLightMap();

  auto merged = group->get<MeshFilter>()->mesh;
  size_t sphere = Mesh::load("Sphere")->vertices.size();
  ASSERT_EQ(merged->vertices.size(), 6 + sphere);
  EXPECT_EQ(merged->uv2.size(), merged->vertices.size());
  EXPECT_EQ(group->get<MeshRenderer>()->lightMapIndex, 2);
  EXPECT_EQ(merged->vertices[5], (Vec3{-1, 0, 1}));
  EXPECT_EQ(merged->uv2[4], (Vec2{0.25f, 0.75f}));
  for (size_t i : {0, 3}) {  // both triangles must still face the -z direction
    auto& t = merged->triangles;
    auto corner = [&](size_t k) { return merged->vertices[size_t(t[i + k])]; };
    EXPECT_LT(cross(corner(1) - corner(0), corner(2) - corner(0)).z, 0) << i;
  }
  EXPECT_FALSE(group->child(0)->get<MeshRenderer>() || group->child(0)->get<MeshFilter>());

  merge->ResetChildMaterial();
  for (auto& rock : group->children()) {
    EXPECT_EQ(rock->get<MeshFilter>()->mesh, prefab->get<MeshFilter>()->mesh);
    EXPECT_TRUE(rock->get<MeshRenderer>());
  }
  destroyNow(group);
  world.frame(0.02);
  EXPECT_FALSE(merged);  // the merged mesh must be freed with its group
}

TEST_F(Merging, OfNothingDoesntChangeGroup) {
  auto own = triangle();
  piece("own", group, own)->setActive(false);
  group->add<CombineBuildMaterial>()->CombineWithLightMap();
  EXPECT_FALSE(group->get<MeshFilter>()->mesh);
  EXPECT_TRUE(group->child(0)->get<MeshFilter>());
}

TEST_F(Merging, LightDataIsAppliedByTemplate) {
  RoadFiles files;
  auto record = [](std::string name, std::string indices, int offsets) {
    std::string text = "<PrefabLightData><prefabName>" + name + "</prefabName><lightmapIndex>" + indices +
                       "</lightmapIndex><lightmapScaleOffset>";
    for (int i = 0; i < offsets; ++i)
      text += "<Vector4><x>0.5</x><y>0.25</y><z>0.1</z><w>" + std::to_string(i) + "</w></Vector4>";
    return text + "</lightmapScaleOffset></PrefabLightData>";
  };
  Files::write(files.folder + "/" + PrefabLightData::file + ".xml",
               "<ArrayOfPrefabLightData>" + record("Rock", "<int>4</int><int>5</int>", 2) +
                   record("Few", "<int>4</int><int>5</int>", 1) + record("Tree", "<int>4</int>", 1) +
                   "</ArrayOfPrefabLightData>");
  pools->ImportLightData();
  piece("inner", prefab, triangle())->setActive(false);
  auto rock = pools->GetSpawnObjectByPrefab(prefab, true);
  EXPECT_EQ(rock->get<MeshRenderer>()->lightMapIndex, 4);
  EXPECT_EQ(rock->child(0)->get<MeshRenderer>()->lightMapIndex, 5);
  EXPECT_EQ(rock->child(0)->get<MeshRenderer>()->lightMapScaleOffset, (Vec4{0.5f, 0.25f, 0.1f, 1}));

  LogLines log;
  for (auto name : {"Few(Clone)", "Tree", "Unknown"}) {
    auto other = piece(name, nullptr, triangle());
    piece("inner", other, triangle());
    pools->AddLightData(other);
    EXPECT_EQ(other->get<MeshRenderer>()->lightMapIndex, -1) << name;
  }
  EXPECT_EQ(log.count("灯光数据错误"), 2);
}

}  // namespace game
