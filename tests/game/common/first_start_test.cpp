#include "game/common/settings/FirstStart.h"
#include "tests/game/common/Fixture.h"

namespace game {

struct FirstStarts : Game {};

TEST_F(FirstStarts, ClearOnceWhatWasLeft) {
  Settings::setInt("IsTutorial", 0);
  Settings::setText("left", "over");
  make<FirstStart>();
  EXPECT_EQ(Settings::getInt("IsTutorial"), 1);
  EXPECT_EQ(Settings::keys().size(), 2u);
  Settings::setText("progress", "kept");
  make<FirstStart>();
  EXPECT_EQ(Settings::getText("progress"), "kept");
}

}  // namespace game
