// A picture as it comes out of a file, with ever smaller copies for when it is far away.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"

namespace engine {

struct Pixels {
  struct Level {
    int width = 0, height = 0;
    std::vector<Colour8> rows = {};  // from the bottom up
  };
  std::vector<Level> levels;  // the picture itself first; none if the file is no PNG or JPEG, or far too large

  // False for such a file. Of one on the disk only the beginning is read.
  static bool readSize(std::string_view file, int& width, int& height);
  static bool readSizeOf(const std::string& path, int& width, int& height);
  static Pixels decode(std::string_view file);  // without copies
  void addCopies();
};

}  // namespace engine
