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
  // The image and, after `addMipmaps`, its mipmaps. Empty if the file isn't a valid PNG or JPEG, or is too large.
  std::vector<Level> levels;

  // These two functions read only the file's header. They return false if it is invalid or the image is too large.
  static bool decodeSize(std::string_view file, int& width, int& height);  // `file` is the data, not a path
  static bool readImageSize(const std::string& path, int& width, int& height);
  static Pixels decode(std::string_view file);  // doesn't create mipmaps
  void addMipmaps();
};

}  // namespace engine
