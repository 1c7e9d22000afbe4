// The program in a window: touches, keys, time and the life of the device reach the world from here.
#pragma once
#include <string>

namespace engine {

class Window {
 public:
  // Opens it, as large as the screen allows unless told, and starts the picture and the sound. False, with a log line, if
  // there is no display to open it on.
  static bool open(const std::string& title, int width = 0, int height = 0);
  // Plays on until the window is closed or the program told to quit, of which the caller then tells the world. In
  // the background the world stands still.
  static void run();
  static void setPaused(bool);  // the program goes to the background, or comes back
  static void close();
};

}  // namespace engine
