/*
 * Runs the real window loop while a component inside the world plays both sides: it pushes SDL
 * events at chosen frames and logs what arrives through Input and the pause callback.
 * Window::run() returns only after that component quits at frame 12, and the log is then compared
 * as one string. The window, the input settings and the quit flag are global, so the order of
 * opening, running and cleaning up matters. Without a display the test is skipped.
 */
#include "engine/platform/Window.h"

#include <SDL.h>
#include <gtest/gtest.h>
#ifdef __SANITIZE_ADDRESS__
#include <sanitizer/lsan_interface.h>
#endif

#include "engine/core/Program.h"
#include "engine/input/Input.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Picture.h"

using namespace engine;

// Simulates a player: sends events like a window system, and records what the game receives.
struct Player : Component {
  COMPONENT(Player, Component, seen)
  std::string seen;
  int frame = 0;

  // SDL counts y from the top and the game from the bottom: in a window 400 high, 50 arrives as
  // 350 and 150 as 250.
  static void button(Uint32 type, int x, int y) {
    SDL_Event e{};
    e.type = type;
    e.button.button = SDL_BUTTON_LEFT;
    e.button.x = x, e.button.y = y;
    SDL_PushEvent(&e);
  }
  // Finger positions are fractions of the window: 0.5 and 0.25 of 200 by 400 give 100,100 from the
  // top, which the game sees as 100,300.
  static void finger(float x, float y) {  // touches the screen and is never lifted
    SDL_Event e{};
    e.type = SDL_FINGERDOWN;
    e.tfinger.x = x, e.tfinger.y = y;
    SDL_PushEvent(&e);
  }
  static void key(Uint32 type, SDL_Keycode code) {
    SDL_Event e{};
    e.type = type;
    e.key.keysym.sym = code;
    SDL_PushEvent(&e);
  }
  static void focus(Uint8 what) {
    SDL_Event e{};
    e.type = SDL_WINDOWEVENT;
    e.window.event = what;
    SDL_PushEvent(&e);
  }
  void onFrame() override {
    for (auto& t : Input::touches())
      if (t.phase != TouchPhase::Stationary)
        seen += std::string(typeOf<TouchPhase>()->enumeratorName(int64_t(t.phase))) + " " +
                std::to_string(int(t.position.x)) + "," + std::to_string(int(t.position.y)) + "; ";
    for (auto k : {Key::Up, Key::Escape, Key::W})
      if (Input::wasPressed(k)) seen += std::string(typeOf<Key>()->enumeratorName(int64_t(k))) + "; ";
    // Runs after the logging above, so an event sent here shows up in a later frame. The gaps
    // between the cases keep the steps apart.
    switch (++frame) {
      case 1: finger(0.5f, 0.25f); break;
      // Only one touch is allowed at a time, so the button replaces the finger that is still down.
      // That explains "Cancelled" before the second "Began".
      case 3: button(SDL_MOUSEBUTTONDOWN, 30, 50); break;
      case 5: button(SDL_MOUSEBUTTONUP, 30, 150); break;
      // The back key of a phone must arrive as Escape.
      case 7: key(SDL_KEYDOWN, SDLK_UP), key(SDL_KEYDOWN, SDLK_AC_BACK), key(SDL_KEYDOWN, SDLK_w); break;
      case 9: focus(SDL_WINDOWEVENT_FOCUS_LOST), focus(SDL_WINDOWEVENT_FOCUS_GAINED); break;
      case 12: Program::quit(); break;
    }
  }
  void onProgramPause(bool paused) override { seen += paused ? "pause; " : "resume; "; }
};
REGISTER(Player)

TEST(Windows, PassInputAndEventsToTheWorldAndShowThePicture) {
  if (!getenv("DISPLAY") && !getenv("WAYLAND_DISPLAY")) GTEST_SKIP() << "needs a display";
#ifdef __SANITIZE_ADDRESS__
  __lsan::ScopedDisabler theirs;  // the window system's libraries leak memory
#endif
  ASSERT_TRUE(Window::open("test", 200, 400));
  EXPECT_EQ(Picture::size(), Vec2(200, 400));
  auto camera = SceneObject::create("camera")->add<Camera>();
  camera->background = {1, 0, 0, 1};
  auto player = SceneObject::create("player")->add<Player>();
  Input::isMultiTouch = false;
  Window::run();
  EXPECT_EQ(player->seen,
            "Began 100,300; Cancelled 100,300; Began 30,350; Ended 30,250; Up; Escape; W; pause; resume; ");
  auto pixels = Picture::pixels();
  ASSERT_EQ(pixels.size(), 200u * 400u);
  // Row 200 of 400 and column 100 of 200 is the middle of the window, where only the red
  // background is drawn.
  EXPECT_GT(pixels[200 * 200 + 100].r, 200);
  EXPECT_LT(pixels[200 * 200 + 100].g, 50);
  Window::close();
  // A quit flag left set would carry over into later tests in the same process.
  Program::hasQuit = false;
  world.clear();
  world.frame(0);
}
