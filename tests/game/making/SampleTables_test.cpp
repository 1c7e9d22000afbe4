/*
 * Calls each method of the registered type SampleTables and expects it to write an XML file with
 * its own name. New methods are thus tested without a change here.
 */
#include "engine/core/Message.h"
#include "game/common/config/ConfigUpdateManager.h"
#include "game/progression/equipment/UIArmorManager.h"
#include "game/progression/equipment/UISkillManager.h"
#include "game/progression/levels/ModelLevelManager.h"
#include "game/progression/rewards/ElectricManager.h"
#include "game/progression/vip/VipManager.h"
#include "tests/game/common/Fixture.h"

namespace game {

using SampleTables = Game;

TEST_F(SampleTables, AreWrittenUnderTheirNames) {
  make<ConfigUpdateManager>();
  make<ElectricManager>();
  make<ModelLevelManager>();
  make<UIArmorManager>();
  make<UISkillManager>();
  make<VipManager>();
  auto* samples = Type::find("SampleTables");
  ASSERT_TRUE(samples);
  samples->link();
  for (auto& table : samples->methods) {
    // Methods are called without an object or arguments, so they must need neither. A missing file
    // reads as empty text and fails the check.
    engine::callMethod(nullptr, *samples, table, {});
    std::string file = Files::dataFolder + "/XML/" + std::string(table.name) + ".xml";
    EXPECT_TRUE(Files::read(file).value_or("").starts_with("<")) << file;
  }
}

}  // namespace game
