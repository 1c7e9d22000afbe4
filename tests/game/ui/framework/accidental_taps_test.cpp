#include "game/ui/framework/AccidentalTaps.h"
#include "tests/game/common/Fixture.h"
#include "tests/game/common/TapScreen.h"

namespace game {

// Taps five times and returns how many taps may cost something. Each of these changes what the next tap does, for
// example by opening a dialog.
static int countAccepted(double apart, int rate) {
  AccidentalTaps::noteChange();
  int count = 0;
  double time = 0;
  for (int i = 1; i <= 5; ++i) {
    for (; time < i * apart; time += 1. / rate) world.frame(1. / rate);
    tapScreen();
    if (AccidentalTaps::reject()) continue;
    AccidentalTaps::noteChange();
    ++count;
  }
  return count;
}
TEST(AccidentalTaps, AreQuickerThanSteadyTaps) {
  for (int rate : {144, 60, 30, 15}) {
    EXPECT_EQ(countAccepted(0.3, rate), 0) << rate << " frames per second";
    EXPECT_EQ(countAccepted(0.45, rate), 5) << rate << " frames per second";
  }
}
TEST(AccidentalTaps, ArentAcceptedAfterLongFrame) {
  AccidentalTaps::noteChange();
  world.frame(2);
  tapScreen();
  EXPECT_TRUE(AccidentalTaps::reject()) << "the player hasn't seen the change yet";
}
TEST(AccidentalTaps, DontIncludeArrowKeys) {
  AccidentalTaps::noteChange();
  auto press = [](Key key) {
    for (bool isDown : {true, false}) Input::key(key, isDown), world.frame(0.1);
  };
  press(Key::Right), press(Key::Right);
  Input::key(Key::Space, true);
  world.frame(0.1);
  EXPECT_FALSE(AccidentalTaps::reject()) << "the player has only selected the button";
}

}  // namespace game
