#include "game/progression/heroes/RolePropertyManager.h"
#include "game/services/logs/LogSender.h"
#include "tests/game/progression/Progression.h"

namespace game {

struct HeroProperties : Progression {
  void SetUp() override {
    Progression::SetUp();
    make<RolePropertyManager>()->Initialize();
  }
  static RolePropertyConfig& hero(int id = 100) { return *RolePropertyManager::instance->GetRoleProperty(id); }
  static int attack() { return hero().GetPropertyLevel(int(RolePropertyId::attack)); }
  // Replaces the table of hero properties. Each of the 30 levels takes one upgrade step, and only attack and critical
  // hit rate have a price.
  static void setPrice(const std::string& price, PropertyUnlockLevel unlock) {
    RolePropertyConfig row;
    row.roleId = 100;
    row.unLevel = unlock;
    for (int level = 1; level <= 30; ++level) {
      row.pConfigs.push_back({.level = level, .experence = 900 + 100 * level, .upgradeCount = 1});
      auto& added = row.pConfigs.back();
      added.attackPrice = added.critRatePrice = price;
    }
    FileUtil::writeConfigToFile("RolePropertysConfig", std::vector{row}, false);
    FileUtil::ReloadConfig("RolePropertysConfig");
  }
};

TEST_F(HeroProperties, UpgradeTogetherAtDiscount) {
  setPrice("2_100", {0, 5, 99, 99, 99});
  hero().SetRoleLevel(6);
  EXPECT_EQ(hero().GetOneKeyUpgradePrice(), 1000);
  EXPECT_EQ(hero().GetOnekeyUpgradeCount(), 10);
  give(ItemID::Coin, 900);
  int fightValue = hero().FightValue();
  EXPECT_TRUE(hero().OnekeyUpgradeProperty(100, PayPos::选人界面));

  start();
  make<RolePropertyManager>()->Initialize();
  EXPECT_EQ(count(ItemID::Coin), 100);
  EXPECT_EQ(hero().FightValue(), fightValue + 315);
  EXPECT_EQ(attack(), 6);
  EXPECT_EQ(hero().GetPropertyLevel(1), 6);
  EXPECT_EQ(hero().GetPropertyLevel(2), 1);
  EXPECT_TRUE(hero().IsAllPropertyMaxLevel());
  EXPECT_FALSE(hero().OnekeyUpgradeProperty(100, PayPos::选人界面)) << "there is nothing left to upgrade";

  hero().SetRoleLevel(7);
  EXPECT_EQ(hero().GetUnMaxProperty(), (std::vector{0, 1}));
  setPrice("1_2", {0, 99, 99, 99, 99});
  EXPECT_EQ(hero().GetOneKeyUpgradePrice(), 2000) << "a diamond counts as 1000 coins";
}

TEST_F(HeroProperties, UpgradeInStepsUpToLastLevel) {
  hero().SetPropertyLevel(0, 11);  // levels 11 to 20 take two upgrade steps each
  hero().AddUpgradeCount(1, 0);
  EXPECT_EQ(attack(), 11);
  hero().AddUpgradeCount(2, 0);
  EXPECT_EQ(attack(), 12);
  EXPECT_EQ(hero().GetUpgradeCount(0), 1);
  EXPECT_FLOAT_EQ(hero().GetPropertyAdd(0), 1);

  hero().SetPropertyLevel(0, 29);
  hero().AddUpgradeCount(3, 0);
  for (int more = 0; more < 3; ++more) {
    EXPECT_EQ(attack(), 30);
    EXPECT_EQ(hero().GetUpgradeCount(0), 8);
    hero().AddUpgradeCount(5, 0);
  }
}

TEST_F(HeroProperties, ExperienceRaisesHeroLevel) {
  auto& heroes = *RolePropertyManager::instance;
  heroes.AddExerperience(1500);
  EXPECT_EQ(heroes.GetRoleLevel(), 2);
  EXPECT_EQ(heroes.GetExperence(), 500);
  heroes.AddExerperience(650);
  EXPECT_EQ(heroes.GetRoleLevel(), 3);
  EXPECT_EQ(heroes.GetExperence(), 50);
  hero().SetRoleLevel(2);
  hero().SetRoleLevel(31);
  EXPECT_EQ(heroes.GetRoleLevel(), 3);
  heroes.AddExerperience(1000000);
  EXPECT_EQ(heroes.GetRoleLevel(), 30);
  EXPECT_EQ(heroes.GetExperence(), 3900);
}

TEST_F(HeroProperties, FightValueIsSumOfItsParts) {
  EXPECT_EQ(hero(101).FightValue(), 10);
  hero(101).AddFightValue(100);
  EXPECT_EQ(hero(101).FightValue(), 55);

  FightValueConfig value;
  value.BaseValue = "10,20,30";
  value.PetAddition = "5,9";
  value.DeviceAddition = "1,2,3,4,5";
  value.WeaponAddition = "7,8,9";
  value.InitData();
  EXPECT_EQ(value.GetTotalValue(), 53);
  EXPECT_EQ(value.GetBaseValue(2) + value.GetWeaponAddition(3), 29);
  EXPECT_EQ(RolePropertyManager::instance->GetFightValueConfig(100)->GetTotalValue(), 1060);
}

}  // namespace game
