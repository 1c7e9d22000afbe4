// A decoded image file and its mipmaps.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"

namespace engine {

struct Pixels {
  struct Level {
    int width = 0, height = 0;
    std::vector<Colour8> rows = {};  // all pixels, row by row from bottom to top
  };
  // The full image, followed by its mipmaps. Empty if the file isn't a valid PNG or JPEG, or is too large.
  std::vector<Level> levels;

  // The next two functions return false if the file isn't a valid PNG or JPEG, or is too large.
  static bool readSize(std::string_view file, int& width, int& height);         // `file` is the data, not a path
  static bool readImageSize(const std::string& path, int& width, int& height);  // reads only the beginning of the file
  static Pixels decode(std::string_view file);                                  // doesn't create mipmaps
  void addMipmaps();
};

}  // namespace engine
