// Tests road chunks as scene objects: their meshes and their colliders.
#include "engine/core/Log.h"
#include "engine/core/Program.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Picture.h"
#include "engine/picture/Renderer.h"
#include "game/road/baking/GroundWave.h"
#include "game/road/baking/RoadBakingTools.h"
#include "game/road/mesh/RoadShoulder.h"
#include "game/road/mesh/Sidewall.h"
#include "game/road/mesh/TrackFloor.h"
#include "tests/game/road/Roads.h"

namespace game {

struct ChunkModel : testing::Test {
  Ref<SceneObject> factory = SceneObject::create("TrackMaterials");
  Ref<TrackMaterial> snow = addMaterial(TrackMaterialType::Snow), river = addMaterial(TrackMaterialType::River);

  ChunkModel() { factory->add<TrackMaterialFactory>(); }
  ~ChunkModel() override {
    world.clear();
    world.frame(0);  // frees destroyed objects
  }

  Ref<TrackMaterial> addMaterial(TrackMaterialType type) {
    auto m = SceneObject::create("Material", factory)->add<TrackMaterial>();
    m->type = type;
    m->rightRoadShoulder = {{{0, 0, 64, 64}, 32, 3, 0}};
    return m;
  }
  static std::shared_ptr<TrackChunk> chunk(TrackMaterialType type, std::shared_ptr<TrackMeshGenerator> floor) {
    TrackWaypoint start = waypoint({}, 0, 6), end = waypoint({0, 0, 40}, 0, 6);
    start.leftSegment.y = start.rightSegment.y = end.leftSegment.y = end.rightSegment.y =
        type == TrackMaterialType::River ? -1 : 0;
    auto c = chunkOf({start, end});
    c->trackType = type;
    c->trackMeshGenerator = floor;
    c->Init(8, false);
    return c;
  }
  static void init(Ref<TrackChunkBehavior> model, std::shared_ptr<TrackChunk> c) {
    model->Init(c, *TrackPointGeneratorFactory::GetGenerator(1), nullptr);
  }
  static float floorAt(float x, float z) {  // returns the floor's height, or -99 if there is none
    auto hit = Physics::ray({x, 20, z}, Vec3::down, 40, 1u << Layer::Ground);
    return hit ? hit->point.y : -99;
  }
  static Ref<Mesh> shown(Ref<SceneObject> part) { return part->get<MeshFilter>()->mesh; }
};

TEST_F(ChunkModel, HasColliderWhenReusedAfterRiver) {
  auto model = SceneObject::create("chunk1")->add<TrackChunkBehavior>();
  init(model, chunk(TrackMaterialType::River, std::make_shared<TrackMeshGeneratorDefault>()));
  model->AddGroundWave(nullptr);
  auto track = model->trackObj;
  EXPECT_EQ(track->path(), "chunk1/Track");
  EXPECT_GT(shown(track)->vertices.size(), 24u);
  for (float z : {1, 20, 39}) EXPECT_NEAR(floorAt(0, z), -1, 1e-3) << z;  // the river bed

  init(model, chunk(TrackMaterialType::Snow, std::make_shared<TrackMeshGeneratorDefault>()));
  EXPECT_EQ(model->trackObj, track);
  EXPECT_FALSE(track->get<GroundWave>());
  EXPECT_EQ(shown(track)->vertices.size(), 24u);
  for (float z : {1, 20, 39}) EXPECT_NEAR(floorAt(0, z), 0, 1e-3) << z;

  auto bare = std::make_shared<TrackMeshGeneratorDefault>();
  bare->dontNeedCollider = true;
  init(model, chunk(TrackMaterialType::Snow, bare));
  EXPECT_EQ(floorAt(0, 20), -99);

  auto unseen = std::make_shared<TrackMeshGeneratorEmpty>();
  unseen->needCollider = true;
  init(model, chunk(TrackMaterialType::Snow, unseen));
  EXPECT_FALSE(shown(track));
  EXPECT_NEAR(floorAt(0, 20), 0, 1e-3);
}

TEST_F(ChunkModel, ShowsOnlyPartsThatChunkNeeds) {
  auto model = SceneObject::create("chunk1")->add<TrackChunkBehavior>();
  auto full = chunk(TrackMaterialType::Snow, std::make_shared<TrackMeshGeneratorDefault>());
  full->roadShoulderMeshGenerator = std::make_shared<RoadShoulderMeshGeneratorDefult>();
  full->sidewallMeshGenerator = std::make_shared<SidewallMeshGeneratorWall>();
  init(model, full);
  ASSERT_TRUE(model->roadShoulder && model->sidewall);
  EXPECT_FALSE(model->extraSidewall);
  expectNear(shown(model->sidewall)->vertices[2], {9, 0, 0});  // the side wall starts where the shoulder ends
  auto strips = model->roadShoulder;

  init(model, chunk(TrackMaterialType::Snow, std::make_shared<TrackMeshGeneratorDefault>()));
  EXPECT_FALSE(strips->isActive() || model->sidewall->isActive());

  auto hiding = std::make_shared<RoadShoulderMeshGeneratorDefult>();
  hiding->hideIds = "1,2;1";
  snow->leftRoadShoulder = {snow->rightRoadShoulder[0], snow->rightRoadShoulder[0]};
  full->roadShoulderMeshGenerator = hiding;
  init(model, full);
  ASSERT_EQ(strips->childCount(), 3);
  for (auto strip : strips->children()) EXPECT_FALSE(shown(strip));
  expectNear(shown(model->sidewall)->vertices[1], {-12, 0, 0});  // hidden strips still take up space
  expectNear(shown(model->sidewall)->vertices[2], {9, 0, 0});
  full->roadShoulderMeshGenerator = std::make_shared<RoadShoulderMeshGeneratorDefult>();

  snow->leftRoadShoulder = snow->rightRoadShoulder;
  init(model, full);
  EXPECT_TRUE(strips->isActive());
  EXPECT_TRUE(shown(strips->child(1)));
  EXPECT_FALSE(shown(strips->child(2)));  // one strip fewer than before
  snow->leftRoadShoulder.clear();
  init(model, full);
  EXPECT_FALSE(shown(strips->child(1)));

  auto unknown = chunk(TrackMaterialType::kuang, std::make_shared<TrackMeshGeneratorDefault>());
  init(model, unknown);  // reports an error, but doesn't throw
  EXPECT_FALSE(shown(model->trackObj) || shown(strips->child(0)) || shown(model->sidewall));
  EXPECT_EQ(floorAt(0, 20), -99);
}

TEST_F(ChunkModel, StripsAreMergedUnlessLightIsBaked) {
  auto drawn = [](TrackChunkBehavior& model) {  // returns the visible renderers, including the floor's
    auto all = model.object().getAllInChildren<MeshRenderer>();
    std::erase_if(all, [](auto& r) { return !r->isEnabled() || !shown(&r->object()); });
    return all;
  };
  river->material = Material::create("Water");
  for (bool isPlaying : {true, false}) {
    Program::isPlaying = isPlaying;
    auto model = SceneObject::create("chunk1")->add<TrackChunkBehavior>();
    // the same object is reused for the second type
    for (auto type : {TrackMaterialType::Snow, TrackMaterialType::River}) {
      auto full = chunk(type, std::make_shared<TrackMeshGeneratorDefault>());
      full->roadShoulderMeshGenerator = std::make_shared<RoadShoulderMeshGeneratorDefult>();
      full->sidewallMeshGenerator = std::make_shared<SidewallMeshGeneratorWall>();
      init(model, full);
      auto parts = drawn(*model);
      ASSERT_EQ(parts.size(), isPlaying ? 2u : 3u);
      EXPECT_EQ(parts[1]->material, model->trackMaterial->material);
      size_t corners = 0;
      for (size_t i = 1; i < parts.size(); ++i) corners += shown(&parts[i]->object())->vertices.size();
      EXPECT_EQ(corners,
                shown(model->sidewall)->vertices.size() + shown(model->roadShoulder->child(0))->vertices.size());
    }
    model->ShowStripsSeparately();
    EXPECT_EQ(drawn(*model).size(), 3u);
    // there must be as many renderers as recorded light maps
    EXPECT_EQ(model->object().getAllInChildren<MeshRenderer>(!isPlaying).size(), 3u);
  }
  Program::isPlaying = true;
}

TEST_F(ChunkModel, RiverMeshStaysValidWithInvalidRow) {
  auto river = chunk(TrackMaterialType::River, std::make_shared<TrackMeshGeneratorDefault>());
  river->interpolatedWaypoints[0].rotation.x = std::nanf("");
  auto model = SceneObject::create("chunk1")->add<TrackChunkBehavior>();
  init(model, river);
  auto mesh = shown(model->trackObj);
  ASSERT_GT(mesh->triangles.size(), 0u);
  for (int corner : mesh->triangles) EXPECT_TRUE(corner >= 0 && corner < int(mesh->vertices.size()));
}

TEST_F(ChunkModel, WavesMoveOnlyVisibleMiddleOfRiver) {
  auto curve = SceneObject::create("Waves")->add<WaveCurve>();
  curve->Curve1 = curve->Curve_H = Curve::constant(0.5f);
  auto eye = SceneObject::create("Camera");
  eye->setPosition({0, 3, -5});
  auto model = SceneObject::create("chunk1")->add<TrackChunkBehavior>();
  init(model, chunk(TrackMaterialType::River, std::make_shared<TrackMeshGeneratorDefault>()));
  model->AddGroundWave(eye->add<Camera>());
  auto wave = model->trackObj->get<GroundWave>();
  auto& vertices = shown(model->trackObj)->vertices;
  auto flat = vertices;
  int row = wave->verticlesCountInRow, rows = wave->waypointsLength;
  ASSERT_EQ(rows, 6);
  auto heights = [&] {  // height of each row above the flat river
    std::vector<float> all;
    for (int r = 0; r < rows; ++r) all.push_back(vertices[size_t(r * row)].y - flat[size_t(r * row)].y);
    return all;
  };
  wave->UpdateCurve();
  EXPECT_EQ(heights(), std::vector<float>(6, 0));
  wave->Enabled = true;
  wave->UpdateCurve();
  EXPECT_EQ(heights(), (std::vector<float>{0, 1, 1, 1, 1, 0}));
  eye->setPosition({0, 3, 12});  // the first rows are behind the camera
  wave->UpdateCurve();
  EXPECT_EQ(heights(), (std::vector<float>{0, 0, 1, 1, 1, 0}));
  EXPECT_NEAR(floorAt(0, 20), -1, 1e-3);        // the river bed doesn't move
  model->object().setEulerAngles({0, 180, 0});  // the result is the same if the road runs the other way
  eye->setPosition({0, 3, -12});
  eye->setEulerAngles({0, 180, 0});
  wave->UpdateCurve();
  EXPECT_EQ(heights(), (std::vector<float>{0, 0, 1, 1, 1, 0}));
  wave->onBecameInvisible();
  eye->setPosition({0, 3, -5});
  wave->UpdateCurve();
  EXPECT_EQ(heights(), (std::vector<float>{0, 0, 1, 1, 1, 0}));  // unchanged since the river was last visible
}

TEST_F(ChunkModel, WavesRunOnlyWhileRiverIsVisible) {
  Picture::start(Picture::Mode::None);
  auto eye = SceneObject::create("Camera");
  eye->setPosition({0, 3, -5});
  auto camera = eye->add<Camera>();
  auto model = SceneObject::create("chunk1")->add<TrackChunkBehavior>();
  auto buildRiver = [&] {
    init(model, chunk(TrackMaterialType::River, std::make_shared<TrackMeshGeneratorDefault>()));
    model->AddGroundWave(camera);
    return model->trackObj->get<GroundWave>();
  };
  auto isRunning = [](Ref<GroundWave> wave) {
    world.frame(0.01);
    world.frame(0.01);
    return wave->Enabled;
  };
  EXPECT_TRUE(isRunning(buildRiver()));
  auto wave = buildRiver();  // replaces the river that is in view
  EXPECT_TRUE(isRunning(wave));
  eye->setEulerAngles({0, 180, 0});
  EXPECT_FALSE(isRunning(wave));
  Picture::stop();
}

TEST_F(ChunkModel, ChunksOfTrackAreConnected) {
  auto bend = chunkOf({waypoint({}), waypoint({0, 0, 30}, 90)});
  auto straight = chunkOf({waypoint({}), waypoint({0, 0, 10})});
  auto root = SceneObject::create("model");
  RoadBakingTools::CreateSegments(segmentOf({{bend, straight, straight}, {straight, straight}}), root);
  ASSERT_EQ(root->childCount(), 2);
  EXPECT_EQ(root->find("track2")->childCount(), 2);
  expectNear(root->find("track1/chunk2")->position(), {0, 0, 30});
  expectNear(root->find("track1/chunk3")->position(), {10, 0, 30});
  expectNear(root->find("track1/chunk3")->forward(), Vec3::right);

  RoadBakingTools::CreateSegments(segmentOf({{chunkOf({waypoint({})})}}), root);  // reports an error and adds no chunk
  EXPECT_EQ(root->child(2)->childCount(), 0);
}

}  // namespace game
