// A GL context without a display or a window.
#pragma once

namespace engine {

class OffScreen {
 public:
  // Creates a GL ES 3.0 context or, if `embedded` is false, a GL 3.3 core context, and makes it current. Logs an error
  // and returns false if this fails.
  static bool open(bool embedded = true);
  static void close();
};

}  // namespace engine
