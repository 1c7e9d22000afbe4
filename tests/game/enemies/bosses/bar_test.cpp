#include "engine/data/Templates.h"
#include "engine/interface/Label.h"
#include "game/enemies/bosses/BossBar.h"
#include "game/screens/run/GameRunUI.h"
#include "game/ui/bridge/BossReports.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "tests/game/run/player/Hero.h"

namespace game {

TEST_F(Hero, BossBarReplacesGoalWhileShown) {
  SceneObject::create("Screens")->add<KVUIInterface>();
  auto screen = spawn("UI/GameRunPanel")->get<GameRunUI>();
  ASSERT_TRUE(screen);
  auto goal = screen->TargetProgress;
  goal->setActive(true);
  BossBar bar;
  for (int i = 0; i < 2; ++i) bar.show(10, BossType::Boss1);
  EXPECT_FALSE(goal->isSelfActive());
  bar.update(-50, 10, BossType::Boss1);
  EXPECT_EQ(screen->BossHealthLbl->text, "0 / 10");
  bar.hide();
  EXPECT_TRUE(goal->isSelfActive());
  EXPECT_FALSE(screen->BossHealthObj->isSelfActive());
}

}  // namespace game
