/*
 * Checks what is set up around the road: the plan that a level brings along, the road and its
 * manager as loaded from templates, and the sway of the picture. The tests use Road directly,
 * whose constructor has already run one frame, so the plan of the fixture has started before a
 * level replaces it.
 */
#include "engine/data/Templates.h"
#include "engine/picture/Material.h"
#include "game/spawn/ground/CurveViewManager.h"
#include "game/spawn/ground/LevelConfigManager.h"
#include "game/spawn/pieces/RoadAssetInfo.h"
#include "tests/game/spawn/ground/Pieces.h"

namespace game {

TEST_F(Road, LevelsBringTheirOwnPlans) {
  auto levels = road->object().add<LevelConfigManager>();
  for (int i : {1, 2}) {
    auto level = SceneObject::create("Level" + std::to_string(i), &road->object());
    auto levelPlan = level->add<MapRandom>();
    // Any number but 0 will do, as InitLevelModel must put it back to 0 when it takes over the
    // plan.
    levelPlan->SceneMapId = 5;
    level->setActive(false);
  }
  road->InitLevelModel(2);
  EXPECT_EQ(road->mapRandom, road->object().find("Level2")->get<MapRandom>());
  EXPECT_EQ(road->mapRandom->SceneMapId, 0);
  road->InitLevelModel(7);  // has none: the plan stays
  EXPECT_EQ(road->levelID, 7);
  EXPECT_EQ(road->mapRandom, road->object().find("Level2")->get<MapRandom>());

  levels->AddLevelConfig();
  EXPECT_EQ(levels->InitLevelConfig(1), road->object().find("Level1")->get<MapRandom>());
  // Levels are counted from 1 and there are two of them, so these are the numbers just outside the
  // range.
  for (int unknown : {0, 3}) EXPECT_FALSE(levels->InitLevelConfig(unknown));
  levels->InitRoadAssetInfo();
  // The second call must not add a second component to the level.
  levels->InitRoadAssetInfo();
  EXPECT_EQ(road->object().find("Level1")->getAll<RoadAssetInfo>().size(), 1u);
}

TEST_F(Road, TheScenesFirstPieceIsRunAtOnce) {
  auto piece = spawn("Road/FirstGround", {100, 0, 0})->get<Ground>();
  road->curGround = piece;
  Vec3 way = piece->EndPoint()->position() - piece->StartPoint()->position();
  // The hero is 1 beside and 1 above the middle of the piece, which must not change the progress
  // of 0.5.
  auto info = road->GetMoveDirection(Vec3{101, 1, 0} + way * 0.5f, true, player);
  EXPECT_EQ(info->direct, way);
  EXPECT_EQ(info->percent, 0.5f);
  EXPECT_TRUE(road->InGround(piece, {101, 1, 30}));

  auto made = spawn("Road/GroundManager");
  EXPECT_EQ(made->get<MapRandom>()->GetRoadCount(1), 4);
  EXPECT_TRUE(made->find("Level1")->get<MapRandom>()->GetNextMapContent());
}

TEST_F(Road, TheWorldSwaysByTheOffsetOfTheFrameBefore) {
  auto view = SceneObject::create("View")->add<CurveViewManager>();
  auto material = Material::create("Lit");
  view->materials = {material};
  view->range = 2;
  view->damp = 1;
  view->distance = 50;
  world.frame(0.1);
  EXPECT_EQ(material->getVector("_QOffset").x, 0);
  world.frame(0.1);
  // The second frame writes what the first one calculated: the range of 2 times the sine of 0.1
  // seconds, about 0.2.
  EXPECT_NEAR(material->getVector("_QOffset").x, 2 * std::sin(0.1f), 1e-4f);
  EXPECT_EQ(material->getFloat("_Dist"), 50);
  view->Reset();
  view->range = 0;
  world.frame(0.1);
  EXPECT_EQ(material->getVector("_QOffset").x, 0);
  destroy(material);
}

}  // namespace game
