// The sample levels' preloading tables, against runs through these levels. After a change to their roads or
// plans tools/make_preloading.sh writes them anew.
#include "engine/data/Templates.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/leveldata/util/XMLReader.h"
#include "game/road/maps/MapRandom.h"
#include "game/run/level/GameControl.h"
#include "game/run/level/LevelModelManager.h"
#include "game/run/movement/Character.h"
#include "game/run/movement/Master.h"
#include "game/run/player/PlayerControl.h"
#include "game/spawn/ground/GroundManager.h"
#include "game/spawn/pieces/AssetManager.h"
#include "game/spawn/pool/PreloadingData.h"
#include "game/spawn/pool/SpawnManager.h"
#include "tests/game/spawn/pieces/Segments.h"

namespace game {

// Merged ones have a parent of their name.
static int countNamed(const std::vector<Ref<SceneObject>>& objects, const std::string& name) {
  int count = 0;
  for (auto& o : objects) count += int(o->name == name && !o->find(name)) + countNamed(o->children(), name);
  return count;
}

class SampleLevel : public testing::TestWithParam<int> {
 protected:
  ~SampleLevel() override {
    world.clear();
    Master::SetState(GameState::None);
  }
  template <class T> static Ref<T> idle(const std::string& name) {  // as it stands, without a life of its own
    auto made = SceneObject::create(name)->add<T>();
    made->setEnabled(false);
    return made;
  }
};

TEST_P(SampleLevel, TablesCoverARun) {
  GameDataManager::Initialize();
  spawn("Road/TrackMaterials");
  idle<GameControl>("Game")->isLevelMode = true;
  idle<LevelModelManager>("Goal")->levelID = GetParam();
  SceneObject::create("Assets")->add<AssetManager>();
  auto player = idle<PlayerControl>("Player");
  player->character = player->object().add<Character>();
  player->character->setEnabled(false);
  player->changeCurGround = true;
  auto hero = &player->object();
  spawn("Road/FirstGround", SceneObject::create("Grounds"));
  auto road = spawn("Road/GroundManager")->get<GroundManager>();
  auto pools = spawn("Spawns/SpawnManager")->get<SpawnManager>();
  road->InitLevelModel(GetParam());
  bool isLoaded = false;
  pools->Initialize([&] { isLoaded = true; });
  for (int i = 0; i < 100 && !isLoaded; ++i) world.frame(0.02);
  ASSERT_TRUE(isLoaded);
  road->Initialize();
  Master::SetState(GameState::Running);

  auto table =
      XMLReader<PreloadingData>::ImportXMLDataInPlayingMode("PreloadingData/Level" + std::to_string(GetParam()));
  ASSERT_TRUE(table && !table->buildDataList.empty() && !table->obstacleDataList.empty());
  int mostInUse = 0;
  std::set<std::string> seen;
  auto isAtEnd = [&] {  // of a level that ends
    auto last = road->curGround;
    return !last->nextGround && distance(last->EndPoint()->position(), hero->position()) < 10;
  };
  for (float run = 0; run < 3000 && !isAtEnd();) {
    auto info = road->GetMoveDirection(hero->position(), true, player);
    Vec3 at = hero->position(), ahead = info->direct.normalized();
    Vec3 middle = info->start + ahead * dot(at - info->start, ahead);
    ASSERT_LT(distance(at, middle), 3) << "off the road after " << run << " on " << road->curGround->object().name;
    hero->setForward(ahead);
    hero->setPosition(middle + ahead * 1.5f);
    run += 1.5f;
    seen.insert(road->curGround->object().name);
    world.frame(0.05);
    int inUse = 0;
    for (auto& build : table->buildDataList) inUse += build.count - pools->idleCount(build.buildName);
    mostInUse = std::max(mostInUse, inUse);
  }
  auto& last = road->mapRandom->mapContentArrList.back();
  EXPECT_TRUE(
      seen.contains("Road_" + std::to_string(last.SceneID) + "_" + std::to_string(last.mapContents.back().mapID)));
  EXPECT_GT(mostInUse, 10);
  for (auto& build : table->buildDataList)  // none had to be made
    EXPECT_EQ(countNamed(world.roots(), build.buildName), build.count) << build.buildName;
  for (auto& obstacle : table->obstacleDataList) {
    auto& name = pools->prefabNames[size_t(obstacle.obstacleID) - 1];
    EXPECT_EQ(countNamed(world.roots(), name), obstacle.count) << name;
  }
}

INSTANTIATE_TEST_SUITE_P(Levels, SampleLevel, testing::Values(1, 2));

}  // namespace game
