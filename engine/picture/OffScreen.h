// A GL context without a display or a window.
#pragma once

namespace engine {

class OffScreen {
 public:
  static bool open(bool embedded = true);  // ES 3.0, or GL 3.3 core; current from then on
  static void close();
};

}  // namespace engine
