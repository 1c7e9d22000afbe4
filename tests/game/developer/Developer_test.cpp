/*
 * Checks that the developer panels stay disabled until they are opened and that the log switches
 * follow one component. Both tests change static flags and create objects that could outlive them,
 * so they end by resetting flags and destroying those objects.
 */
#include "game/developer/Developer.h"

#include <gtest/gtest.h>

#include "game/common/log/Log.h"
#include "game/common/log/VelkarLog.h"

namespace game {

TEST(Developer, PanelsAreActiveOnlyAfterOpen) {
  auto carried = SceneObject::create("Scene");
  EXPECT_FALSE(carried->add<game::Test>()->isEnabled());
  EXPECT_FALSE(carried->add<Test1>()->isEnabled());
  EXPECT_FALSE(world.find("Developer(Clone)"));
  Developer::open();
  // The second call must not add another set of panels.
  Developer::open();
  world.clear();  // the panels survive a scene change
  EXPECT_EQ(world.findAll<Test1>().size(), 1u);
  EXPECT_TRUE(world.findFirst<Test1>()->isEnabled());
  world.frame(0.02);
  Developer::isOn = false;
  destroyNow(refTo(&world.findFirst<Test1>()->object()));
}

TEST(Developer, LogSettingsChangeTogether) {
  auto logs = SceneObject::create("Logs")->add<DebugLogClose>();
  EXPECT_FALSE(VelkarLog::isOpen);
  // The fields change while the component is disabled; enabling it applies them.
  logs->setEnabled(false);
  logs->showLog = logs->ShowSDKLog = true;
  logs->setEnabled(true);
  EXPECT_TRUE(VelkarLog::isOpen);
  EXPECT_TRUE(Log::isShownDebug && Log::isShownWarning && Log::isShowError);
  Log::SetPrintLogTypes(PrintLogLevel::NONE);
  destroyNow(refTo(&logs->object()));
}

}  // namespace game
