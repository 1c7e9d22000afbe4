/*
 * Covers three progression screens: the lines between nodes of a level map, stamina that refills
 * while its display is shown, and the guns a driver holds. The fixture supplies object creation
 * and item counts, while each test builds the managers its screen relies on. Time passes only
 * through world frames and the test clock.
 */
#include "tests/game/progression/Progression.h"

#include "game/progression/equipment/UIArmorManager.h"
#include "game/progression/levels/ModelLevelManager.h"
#include "game/progression/stamina/PhysicalSystem.h"
#include "game/spare/progression/LevelMap.h"
#include "game/spare/progression/StaminaWidgets.h"
#include "game/spare/progression/WeaponDriver.h"

namespace game {

using SpareProgression = Progression;

TEST_F(SpareProgression, LevelsOnMapAreConnectedByLines) {
  auto map = make<ModelLevelPosition>();
  map->lparent = SceneObject::create("Nodes");
  map->levelNodesPos = {{0, 0}, {10, 10}, {10, 20}, {0, 10}, {10, 0}};
  for (size_t i = 0; i < map->levelNodesPos.size(); ++i)
    SceneObject::create("Sprite", SceneObject::create("Node", map->lparent));
  map->refreshLine();
  // Each angle points from the next node back to this one. From (10, 10) to (0, 0) the offset is
  // (-10, -10), which gives -135 degrees. The last node has no successor and stays at 0.
  std::vector<float> expected{-135, -90, 45, 135, 0};
  for (int i = 0; i < 5; ++i) {
    Quat turned = map->lparent->child(i)->child(0)->localRotation();
    EXPECT_LT(angle(turned, Quat::fromEuler({0, 0, expected[size_t(i)]})), 0.1f) << i;
  }
}

TEST_F(SpareProgression, StaminaRecoversWhileDisplayed) {
  make<ModelLevelManager>();
  auto shown = make<UI_Physical>();
  shown->button = SceneObject::create("Buy");
  auto& stamina = PhysicalSystem::instance();
  stamina.Read();
  stamina.costPhysicalPoint(50);
  // Moves the test clock on by 300 seconds, enough for one point. The frames that follow let the
  // display notice it.
  DateUtil::standsAt += 300;
  for (int i = 0; i < 30; ++i) world.frame(1 / 60.);
  EXPECT_EQ(count(ItemID::Physical), 51);
  EXPECT_TRUE(shown->button->isActive());
  stamina.buyPermanent();
  for (int i = 0; i < 30; ++i) world.frame(1 / 60.);
  // Once stamina is bought for good, there is nothing left to buy and the button disappears.
  EXPECT_FALSE(shown->button->isActive());
}

TEST_F(SpareProgression, DriverHoldsGunsOfHisArmour) {
  make<UIArmorManager>();
  auto driver = make<WeaponDriver>();
  driver->gunPos1 = SceneObject::create("Left");
  driver->PlayAni(1100);
  auto before = driver->gunPos1->child(0);
  ItemManager::instance->UpgradeItemTo(1100, 2);
  driver->PlayUpgeade();
  // The gun is exchanged in this halfway step, which the test calls itself. The old gun is gone
  // after the next frame, so exactly one child remains.
  driver->OnGunUpgradeHalf();
  world.frame(0.02);
  EXPECT_FALSE(before);
  ASSERT_EQ(driver->gunPos1->childCount(), 1u);
  EXPECT_NE(driver->gunPos1->child(0)->name, "Weapon1");
}

}  // namespace game
