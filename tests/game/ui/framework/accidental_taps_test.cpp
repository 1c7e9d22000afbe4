/*
 * Checks which taps are rejected because they follow a change on the screen or another tap too
 * quickly. The tests feed touches and keys into simulated frames, report changes with `noteChange`
 * or `noteExpectedChange`, and then ask `reject`. The state is static and shared by all tests, so
 * each begins with a change or a long pause.
 */
#include "game/ui/framework/AccidentalTaps.h"
#include "tests/game/common/Fixture.h"
#include "tests/game/common/TapScreen.h"

namespace game {

// Taps six times and returns how many taps may buy something. Some touches last longer than others.
static int countAccepted(double apart, int rate) {
  world.frame(0.001);
  AccidentalTaps::noteChange();
  int count = 0;
  double time = 0;
  auto touchAt = [&](double moment, TouchPhase phase) {
    for (; time < moment; time += 1. / rate) {
      // Sends the touch just before the frame that reaches `moment`, so it is at most one frame
      // early at low rates.
      if (time + 1. / rate >= moment) Input::touch(1, phase, {});
      world.frame(1. / rate);
    }
  };
  for (int i = 1; i <= 6; ++i) {
    touchAt(i * apart, TouchPhase::Began);
    touchAt(i * apart + (i % 2 ? 0.07 : 0.25), TouchPhase::Ended);
    if (AccidentalTaps::reject()) continue;
    AccidentalTaps::noteExpectedChange();
    ++count;
  }
  return count;
}
TEST(AccidentalTaps, AreQuickerThanSteadyTaps) {
  for (int rate : {144, 60, 30, 15}) {
    // Even the sixth tap, 1.8 s after the change, is rejected, so rejected taps must restart the
    // waiting time too.
    EXPECT_EQ(countAccepted(0.3, rate), 0) << rate << " frames per second";
    EXPECT_EQ(countAccepted(0.45, rate), 6) << rate << " frames per second";
  }
}
TEST(AccidentalTaps, IncludeBouncingFinger) {
  world.frame(2);
  auto touch = [](double seconds) {
    Input::touch(1, TouchPhase::Began, {});
    for (double time = 0; time < seconds; time += 0.02) world.frame(0.02);
    Input::touch(1, TouchPhase::Ended, {});
    world.frame(0.02);
    return !AccidentalTaps::reject();
  };
  EXPECT_TRUE(touch(0.5));
  AccidentalTaps::noteExpectedChange();
  world.frame(0.02);
  EXPECT_FALSE(touch(0.02));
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
  // Space follows 0.4 s after the change but only 0.2 s after the last arrow key, so it would be
  // rejected if arrows counted as taps.
  press(Key::Right), press(Key::Right);
  Input::key(Key::Space, true);
  world.frame(0.1);
  EXPECT_FALSE(AccidentalTaps::reject()) << "the player has only selected the button";
}

}  // namespace game
