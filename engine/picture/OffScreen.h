// A GL context without a display or a window.
#pragma once

namespace engine {

class OffScreen {
 public:
  static bool open(bool embedded = true);  // creates a context for GL ES 3.0 or GL 3.3 core and makes it current
  static void close();
};

}  // namespace engine
