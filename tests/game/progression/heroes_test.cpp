#include "game/progression/heroes/RoleManager.h"
#include "tests/game/progression/Progression.h"

namespace game {

struct Heroes : Progression {
  RoleManager& roles = RoleManager::instance();
  void SetUp() override {
    Progression::SetUp();
    roles.Initialize();
  }
  static void choose(int role) { GameDataManager::setVal(G_DataType::Role_Id, role); }
};

TEST_F(Heroes, HaveAllLevels) {
  ASSERT_EQ(roles.GetRoleCount(), 7);
  for (int role = 0; role < 7; ++role)
    for (int level = 1; level <= roles.GetRoleMaxLevel(); ++level)
      ASSERT_TRUE(roles.getRoleLevelAttr(role, level)) << role;
  EXPECT_EQ(roles.getRoleAttr(3), roles.getRoleAttr(103));
  EXPECT_EQ(roles.getRoleLevelAttr(3, 2), roles.getRoleLevelAttr(103, 2));
  EXPECT_FALSE(roles.getRoleLevelAttr(0, 0));
  EXPECT_FALSE(roles.getRoleLevelAttr(0, 6));
  EXPECT_FALSE(roles.getRoleLevelAttr(7, 1));

  RoleAttr damaged;
  damaged.levelInfoIdsStr = "1,2,x,4";
  damaged.Init();
  EXPECT_EQ(damaged.levelInfoIds, (std::vector{1, 2, 4}));
}

TEST_F(Heroes, CanBeOwnedAndUpgraded) {
  for (int role = 100; role < 107; ++role) {
    EXPECT_FALSE(roles.IsAllRoleUnlock());
    EXPECT_EQ(roles.GetLockedRoleIds().front(), role);
    give(ItemID(role), 1);
    EXPECT_TRUE(roles.IsRoleUnlock(role - 100));
  }
  EXPECT_TRUE(roles.IsAllRoleUnlock());

  choose(102);
  ItemManager::instance->UpgradeItemTo(102, 0);
  EXPECT_EQ(roles.GetRoleLevel(102), 1);
  EXPECT_TRUE(roles.IsCruRoleMaxLevel());
  float before = roles.PlayerUserPropTimeAdd();
  ItemManager::instance->UpgradeItemTo(102, 5);
  EXPECT_FALSE(roles.IsCruRoleMaxLevel());
  EXPECT_GT(roles.PlayerUserPropTimeAdd(), before);
}

TEST_F(Heroes, HaveTheirOwnBonusesInRun) {
  for (int role = 100; role < 107; ++role) {
    choose(role);
    EXPECT_EQ(roles.PlayerScoreAdd() > 0, role == 102);
    EXPECT_EQ(roles.PlayerItemDropAdd() > 0, role == 103);
    EXPECT_EQ(roles.PlayerResurrectAdd(0), role == 105);
    EXPECT_FALSE(roles.PlayerResurrectAdd(1));
    auto model = roles.getRoleModel(role);
    ASSERT_TRUE(model);
    EXPECT_EQ(model->childCount(), 1u);
    EXPECT_TRUE(roles.GetRoleModelWithWeapon(role)) << role;
  }
}

TEST_F(Heroes, AdoptUpdatedTable) {
  update("roleAttrs", "<RoleAttr><roleId>100</roleId><levelInfoIdsStr>2</levelInfoIdsStr></RoleAttr>");
  EXPECT_EQ(roles.GetRoleCount(), 1);
  EXPECT_EQ(roles.getRoleLevelAttr(0, 1)->id, 2);
  give(ItemID(102), 1);
  update("roleAttrs", "<RoleAttr><roleId>100</roleId></RoleAttr>");
  EXPECT_EQ(roles.GetRoleCount(), 3) << "heroes up to the last owned one must be kept";
  EXPECT_NE(roles.getRoleAttr(102)->prefabName, "");
  EXPECT_EQ(roles.getRoleLevelAttr(100, 5)->id, 5) << "levels that were paid for must be kept";
  give(ItemID(104), 1);
  EXPECT_TRUE(roles.getRoleAttr(104)) << "heroes acquired later must be available as well";
}

}  // namespace game
