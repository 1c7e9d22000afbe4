/*
 * Decodes PNG and JPEG data with stb_image into RGBA pixels and halves them step by step into
 * mipmaps. Both size functions and `decode` apply the same limit from `isSizeValid`, so an image
 * whose size is rejected isn't decoded either. On failure, `decode` returns an object without
 * levels, which `addMipmaps` leaves as it is.
 */
#include "engine/picture/Pixels.h"

#include <algorithm>
#include <fstream>

#define STB_IMAGE_IMPLEMENTATION
#define STB_IMAGE_STATIC
#define STBI_ONLY_PNG
#define STBI_ONLY_JPEG
#define STBI_NO_STDIO
#define STBI_MAX_DIMENSIONS 8192
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wunused-function"
#include <stb/stb_image.h>
#pragma GCC diagnostic pop

namespace engine {

// stb takes the length as an int, and a larger size could turn negative in the conversion.
static int sizeAsInt(std::string_view file) { return int(std::min<size_t>(file.size(), INT32_MAX)); }

static bool isSizeValid(int width, int height) {
  constexpr int most = 4096 * 4096;  // pixels; a downloaded file may be tiny but claim to contain a huge image
  // Dividing avoids the overflow that width * height could cause. A width of 8192 allows a height
  // of up to 2048.
  return width > 0 && height > 0 && height <= most / width;
}
bool Pixels::decodeSize(std::string_view file, int& width, int& height) {
  int channels = 0;
  return stbi_info_from_memory(reinterpret_cast<const stbi_uc*>(file.data()), sizeAsInt(file), &width, &height,
                               &channels) &&
         isSizeValid(width, height);
}
bool Pixels::readImageSize(const std::string& path, int& width, int& height) {
  std::ifstream file(path, std::ios::binary);
  static constexpr auto in = [](void* f) -> std::ifstream& { return *static_cast<std::ifstream*>(f); };
  // stb uses these to read, to skip and to ask whether the data has ended. If the file couldn't be
  // opened, no bytes arrive and the result is false.
  static constexpr stbi_io_callbacks calls = {
      [](void* f, char* to, int count) { return int(in(f).read(to, count).gcount()); },
      [](void* f, int count) { in(f).seekg(count, std::ios::cur); }, [](void* f) { return int(!in(f)); }};
  int channels = 0;
  return stbi_info_from_callbacks(&calls, &file, &width, &height, &channels) && isSizeValid(width, height);
}
Pixels Pixels::decode(std::string_view file) {
  int width = 0, height = 0, channels = 0;
  if (!decodeSize(file, width, height)) return {};
  // Gives the order from bottom to top that `Level::rows` requires. This variant affects only the
  // calling thread.
  stbi_set_flip_vertically_on_load_thread(1);
  auto* bytes = stbi_load_from_memory(reinterpret_cast<const stbi_uc*>(file.data()), sizeAsInt(file), &width, &height,
                                      &channels, 4);
  if (!bytes) return {};
  auto* first = reinterpret_cast<const Colour8*>(bytes);
  Pixels p;
  p.levels.push_back({width, height, {first, first + size_t(width) * size_t(height)}});
  stbi_image_free(bytes);
  return p;
}
void Pixels::addMipmaps() {
  // Odd sizes are rounded down: 5 × 2 becomes 2 × 1 and then 1 × 1.
  while (!levels.empty() && (levels.back().width > 1 || levels.back().height > 1)) {
    const Level& large = levels.back();
    Level small{std::max(large.width / 2, 1), std::max(large.height / 2, 1)};
    small.rows.resize(size_t(small.width) * size_t(small.height));
    // Offsets to the neighbouring pixels. They are 0 if the image is only one pixel wide or high,
    // so that a pixel is averaged with itself and nothing outside is read.
    size_t right = large.width > 1, above = large.height > 1 ? size_t(large.width) : 0;
    for (int y = 0; y < small.height; ++y) {
      const Colour8* from = &large.rows[size_t(y) * (above ? 2 : 1) * size_t(large.width)];
      for (int x = 0; x < small.width; ++x, from += 1 + right) {
        const Colour8 &a = from[0], &b = from[right], &c = from[above], &d = from[above + right];
        // Adding 2 rounds to the nearest value: 0, 0, 1 and 1 give 1 instead of 0.
        auto mean = [&](uint8_t Colour8::* part) { return uint8_t((a.*part + b.*part + c.*part + d.*part + 2) / 4); };
        small.rows[size_t(y) * size_t(small.width) + size_t(x)] = {mean(&Colour8::r), mean(&Colour8::g),
                                                                   mean(&Colour8::b), mean(&Colour8::a)};
      }
    }
    // This may move the levels in memory, so `large` must not be used afterwards.
    levels.push_back(std::move(small));
  }
}

}  // namespace engine
