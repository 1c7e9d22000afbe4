#include "game/common/settings/MD5Code.h"

#include <cstdint>

namespace game {

static constexpr char first = 63;  // the characters with the codes 63 to 126 stand for the values 0 to 63

std::string MD5Code::Encode(std::string_view source) {
  std::string text;
  text.reserve(source.size() * 4 / 3 + 1);
  uint32_t bits = 0;
  int count = 0;
  for (char c : source) {
    bits = bits << 8 | uint8_t(c);
    for (count += 8; count >= 6; count -= 6) text += char(first + (bits >> (count - 6) & 63));
  }
  if (count) text += char(first + (bits << (6 - count) & 63));
  return text;
}

std::string MD5Code::Decode(std::string_view source) {
  std::string bytes;
  bytes.reserve(source.size() * 3 / 4);
  uint32_t bits = 0;
  int count = 0;
  for (char c : source) {
    bits = bits << 6 | (uint8_t(c - first) & 63u);
    if ((count += 6) < 8) continue;
    count -= 8;
    bytes += char(bits >> count);
  }
  return bytes;
}

}  // namespace game
