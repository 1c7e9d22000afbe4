// Runs the game in a window. Passes input, elapsed time and pauses from the operating system to the game.
#pragma once
#include <string>

namespace engine {

class Window {
 public:
  // Opens the window and starts drawing and sound. By default, the window has the proportions of a phone or a TV and is
  // almost as large as the screen allows. If the window can't be opened, logs an error and returns false.
  static bool open(const std::string& title, int width = 0, int height = 0);
  // Runs one frame after another until the player closes the window or `Program::quit` is called. Pauses when the
  // window loses the focus, and resumes when it regains it. After `run`, the caller must call `World::notifyQuit`.
  static void run();
  static void setPaused(bool);  // pauses or resumes the game, for example when the focus changes
  static void close();
};

}  // namespace engine
