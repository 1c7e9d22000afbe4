#include "engine/input/Input.h"

#include <gtest/gtest.h>

using namespace engine;

static void frame() { world.frame(1 / 60.); }

struct Fingers : testing::Test {
  void TearDown() override {
    Input::isMultiTouch = true;
    Input::releaseAll();
    frame(), frame();
  }
  static std::string phases() {  // the ID of each touch and the first letter of its phase, such as "1B 2M"
    std::string s;
    for (auto& t : Input::touches())
      s += (s.empty() ? "" : " ") + std::to_string(t.id) + typeOf<TouchPhase>()->enumeratorName(int64_t(t.phase))[0];
    return s;
  }
};

TEST_F(Fingers, ATapBetweenTwoFramesBeginsAndEnds) {
  Input::touch(1, TouchPhase::Began, {10, 20});
  Input::touch(1, TouchPhase::Ended, {10, 20});
  Input::touch(1, TouchPhase::Began, {50, 20});
  EXPECT_EQ(phases(), "");  // the events are processed in the next frame
  frame();
  EXPECT_EQ(phases(), "1B");
  EXPECT_TRUE(Input::wasPointerPressed());
  frame();
  EXPECT_EQ(phases(), "1E");
  EXPECT_TRUE(Input::wasPointerReleased() && !Input::isPointerDown());
  frame();
  EXPECT_EQ(phases(), "1B");  // the second tap isn't lost
  EXPECT_EQ(Input::pointer(), Vec2(50, 20));
}

TEST_F(Fingers, MovesWithinAFrameAddUpAfterTheFirstPosition) {
  Input::touch(1, TouchPhase::Began, {10, 10});
  Input::touch(1, TouchPhase::Moved, {15, 10});
  Input::touch(1, TouchPhase::Moved, {30, 10});
  frame();
  EXPECT_EQ(Input::touches()[0].position, Vec2(10, 10));
  frame();
  EXPECT_EQ(phases(), "1M");
  EXPECT_EQ(Input::touches()[0].delta, Vec2(20, 0));
  frame();
  EXPECT_EQ(phases(), "1S");
  EXPECT_EQ(Input::touches()[0].delta, Vec2());
}

TEST_F(Fingers, OnlyTheFirstFingerCountsWithoutMultiTouch) {
  Input::isMultiTouch = false;
  Input::touch(1, TouchPhase::Began, {});
  Input::touch(2, TouchPhase::Began, {});
  frame();
  EXPECT_EQ(phases(), "1B");
  Input::touch(2, TouchPhase::Moved, {5, 5});
  Input::touch(1, TouchPhase::Ended, {});
  Input::touch(3, TouchPhase::Began, {});
  frame();
  EXPECT_EQ(phases(), "1E");
  frame();
  EXPECT_EQ(phases(), "3B");  // touch 3 began after touch 1 had ended
}

TEST_F(Fingers, ASwipeTakesSeveralFrames) {
  Input::swipe({100, 100}, {300, 100}, 2);
  std::string seen;
  for (int i = 0; i < 5; ++i) {
    frame();
    seen += phases().substr(0, 5) + (Input::touchCount() ? std::to_string(int(Input::pointer().x)) + " " : "-");
  }
  EXPECT_EQ(seen, "1000B100 1000M200 1000M300 1000E300 -");
}

TEST_F(Fingers, LosingTheFocusEndsAllTouches) {
  Input::touch(1, TouchPhase::Began, {});
  Input::key(Key::A, true);
  frame();
  Input::releaseAll();
  frame();
  EXPECT_EQ(phases(), "1C");
  EXPECT_TRUE(Input::wasReleased(Key::A) && !Input::isDown(Key::A));
}

TEST(Keys, CountOncePerPressAndAreNeverLost) {
  Input::key(Key::Left, true);
  frame();
  EXPECT_TRUE(Input::isDown(Key::Left) && Input::wasPressed(Key::Left));
  Input::key(Key::Left, true);  // a key-repeat event
  frame();
  EXPECT_TRUE(Input::isDown(Key::Left) && !Input::wasPressed(Key::Left));
  Input::key(Key::Left, false);
  for (bool isDown : {true, false, true, false}) Input::key(Key::Space, isDown);  // pressed twice since the last frame
  frame();
  EXPECT_TRUE(Input::wasReleased(Key::Left));
  for (int press = 0; press < 2; ++press, frame()) {
    EXPECT_TRUE(Input::wasPressed(Key::Space) && Input::isDown(Key::Space))
        << "even a very short press must be reported";
    frame();
    EXPECT_TRUE(Input::wasReleased(Key::Space) && !Input::isDown(Key::Space));
  }
}

TEST(Keys, HaveNamesAndCodes) {
  EXPECT_TRUE(Input::key("escape", true));
  EXPECT_TRUE(Input::key("w", true));
  EXPECT_FALSE(Input::key("nonsense", true));
  EXPECT_FALSE(Input::key("None", true));
  frame();
  EXPECT_TRUE(Input::wasPressed(Key::Back) && Input::wasPressed(Key(119)));
  const std::pair<Key, int> codes[] = {{Key::Down, 274}, {Key::Right, 275},           {Key::Left, 276},
                                       {Key::O, 111},    {Key::JoystickButton0, 330}, {Key::Joystick1Button0, 350}};
  for (auto [key, code] : codes) EXPECT_EQ(int(key), code);
  Input::releaseAll();
  frame();
}
