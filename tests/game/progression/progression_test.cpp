#include "game/common/config/FileUtil.h"
#include "game/progression/ModelLevelManager.h"
#include "game/progression/RoleManager.h"
#include "tests/game/common/Fixture.h"

namespace game {

struct Progression : Game {
  void SetUp() override {
    Game::SetUp();
    Files::contentFolder = content;  // the game's own tables
    make<FileUtil>();
  }
};

TEST_F(Progression, LevelsComeFromTheTable) {
  auto levels = make<ModelLevelManager>();
  ASSERT_EQ(ModelLevelManager::instance(), levels);
  auto first = levels->getModelLevelMessage();
  ASSERT_TRUE(first);
  EXPECT_EQ(first->getFinishGameNumber(), first->getStarCondition().back());
  EXPECT_EQ(first->GetTargetIdArry(), std::vector{-1});
  levels->curLevelID = 9999;
  EXPECT_FALSE(levels->getModelLevelMessage());
}

TEST_F(Progression, EveryRoleHasItsLevels) {
  for (int role = 0; role < 7; ++role)
    for (int level = 1; level <= 5; ++level) ASSERT_TRUE(RoleManager::instance().getRoleLevelAttr(role, level)) << role;
  EXPECT_EQ(RoleManager::instance().getRoleLevelAttr(3, 2), RoleManager::instance().getRoleLevelAttr(103, 2));
  EXPECT_FALSE(RoleManager::instance().getRoleLevelAttr(0, 0));
  EXPECT_FALSE(RoleManager::instance().getRoleLevelAttr(0, 6));
  EXPECT_FALSE(RoleManager::instance().getRoleLevelAttr(7, 1));
}

}  // namespace game
