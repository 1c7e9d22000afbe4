#include "game/common/settings/FirstStart.h"
#include "game/common/settings/PlayerUtils.h"
#include "tests/game/common/Fixture.h"

namespace game {

struct FirstStarts : Game {};

TEST_F(FirstStarts, ClearsOldSettingsOnlyOnce) {
  Settings::clear();  // removes the fixture's settings
  Settings::setInt("IsTutorial", 0);
  Settings::setText("left", "over");
  make<FirstStart>();
  EXPECT_EQ(Settings::getInt("IsTutorial"), 1);
  EXPECT_EQ(Settings::keys().size(), 2u);
  Settings::setText("progress", "kept");
  make<FirstStart>();
  EXPECT_EQ(Settings::getText("progress"), "kept");
}

TEST_F(FirstStarts, DamagedMarkerOrIdDoesntLoseData) {
  make<FirstStart>();
  PlayerUtils::imei.clear();
  PlayerUtils::Save("coins", 5);
  std::string id = PlayerUtils::imei;
  for (auto* damaged : {"JiJiaVortanFirstPlay", "imei", "old_imei"}) {
    for (auto* value : {"", "x", "another id"}) {
      SCOPED_TRACE(std::string(damaged) + " is '" + value + "'");
      *value ? Settings::setText(damaged, value) : Settings::remove(damaged);
      PlayerUtils::imei.clear();
      make<FirstStart>();
      EXPECT_EQ(PlayerUtils::GetInt("coins", 0), 5);
      EXPECT_EQ(Settings::getText("imei"), id);
    }
  }
}

}  // namespace game
