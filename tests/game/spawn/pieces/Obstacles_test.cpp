// Tests that a road piece shows one of its obstacle layouts and returns to its pool when the layout is removed.
#include "game/spawn/pieces/Obstacles.h"

#include "game/obstacles/layout/ObstacleGroup.h"
#include "game/road/model/Segment.h"
#include "game/spawn/pieces/AssetManager.h"
#include "game/spawn/pieces/BuildGroup.h"
#include "tests/game/spawn/pieces/Segments.h"

namespace game {

struct Layouts : testing::Test {
  Ref<AssetManager> pools = SceneObject::create("Assets")->add<AssetManager>();
  Ref<SceneObject> piece = SceneObject::create("Road_1_3");
  Ref<Obstacles> layouts = piece->add<Obstacles>();
  Layouts() {
    for (int i = 1; i <= 3; ++i) {
      layouts->obstacle.push_back(SceneObject::create("障碍方案" + std::to_string(i), piece));
      layouts->obstacle.back()->add<ObstacleGroup>();
    }
  }
  ~Layouts() override { world.clear(); }
  std::vector<bool> shown() const {
    std::vector<bool> on;
    for (auto& layout : layouts->obstacle) on.push_back(layout->isSelfActive());
    return on;
  }
  size_t idle() { return pools->dicArrys[0]["Road_1_3"].size(); }
};

TEST_F(Layouts, SwitchWithinTwoFrames) {
  layouts->obstacle[1]->setActive(false);
  layouts->SetObstacleID(2, 0, BuildLoadType{});
  EXPECT_EQ(shown(), (std::vector<bool>{false, false, false}));
  world.frame(0.02);
  EXPECT_EQ(shown(), (std::vector<bool>{false, true, false}));
  EXPECT_EQ(layouts->GetObstacleName(), "Road_1_3障碍方案2");

  layouts->OnDisableObstacle();
  layouts->OnDisableObstacle();
  EXPECT_EQ(idle(), 1u);
  EXPECT_EQ(shown(), (std::vector<bool>{false, false, false}));
}

TEST_F(Layouts, PieceWithoutObstaclesReturnsImmediately) {
  layouts->SetObstacleID(0, 7, BuildLoadType{});
  world.frame(0.02);
  EXPECT_EQ(shown(), (std::vector<bool>{false, false, false}));
  EXPECT_EQ(layouts->GetObstacleName(), "Road_1_3");
  layouts->OnDisableObstacle();
  EXPECT_EQ(idle(), 1u);

  // The piece is reused, then removed before its layouts are active.
  auto again = pools->getObject("Road_1_3");
  again->setActive(true);
  layouts->SetObstacleID(1, 0, BuildLoadType{});
  layouts->OnDisableObstacle();
  EXPECT_EQ(idle(), 1u);
  world.frame(0.02);
  EXPECT_EQ(shown(), (std::vector<bool>{false, false, false}));
}

TEST_F(Layouts, ManualLayoutsAreNumberedWithoutGaps) {
  auto holder = SceneObject::create("Obstacles", piece);
  for (auto name : {"3-a", "1-b", "12-c-d"}) SceneObject::create(name, holder);
  layouts->InitObstacleGroups();
  std::vector<std::string> names;
  for (auto& layout : layouts->obstacle) names.push_back(layout->name);
  EXPECT_EQ(names, (std::vector<std::string>{"1-b", "2-a", "3-c-d"}));
}

}  // namespace game
