#include "engine/input/Input.h"
#include "game/ui/framework/AccidentalTaps.h"
#include "tests/game/common/Fixture.h"

namespace game {

// Each tap changes what the next one does, for example by opening a dialog.
TEST(AccidentalTaps, AreQuickerThanSteadyTaps) {
  struct Case {
    double apart;  // seconds from one tap to the next
    int accepted;  // how many of five taps may cost something
    int paid;      // how many of them may cost real money
  };
  for (int rate : {60, 30, 15})
    for (auto [apart, accepted, paid] : {Case{0.3, 1, 1}, Case{0.45, 5, 1}, Case{0.7, 5, 5}}) {
      SCOPED_TRACE(std::to_string(apart) + " seconds apart at " + std::to_string(rate) + " frames per second");
      double time = 0;
      auto wait = [&](double until) {
        for (; time < until; time += 1. / rate) world.frame(1. / rate);
      };
      auto touch = [&](TouchPhase phase) {
        Input::touch(1, phase, {50, 50});
        wait(time + 0.5 / rate);  // the touch is noticed in the next frame
      };
      AccidentalTaps::noteChange();
      for (int i = 0; i < 5; ++i) {
        wait(2 + i * apart);
        touch(TouchPhase::Began);
        wait(2 + i * apart + 0.1);
        touch(TouchPhase::Ended);
        accepted -= !AccidentalTaps::reject();
        paid -= !AccidentalTaps::rejectPayment();
        AccidentalTaps::noteChange();
      }
      EXPECT_EQ(accepted, 0);
      EXPECT_EQ(paid, 0);
    }
}

}  // namespace game
