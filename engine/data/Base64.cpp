#include "engine/data/Base64.h"

#include <array>
#include <cstdint>

namespace engine {

static constexpr std::string_view digits = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

std::string toBase64(std::string_view bytes) {
  std::string text;
  text.reserve((bytes.size() + 2) / 3 * 4);
  for (size_t i = 0; i < bytes.size(); i += 3) {
    size_t n = std::min<size_t>(3, bytes.size() - i);
    uint32_t group = 0;
    for (size_t j = 0; j < 3; ++j) group = group << 8 | (j < n ? uint8_t(bytes[i + j]) : 0);
    for (size_t j = 0; j < 4; ++j) text += j <= n ? digits[group >> (18 - 6 * j) & 63] : '=';
  }
  return text;
}

std::optional<std::string> fromBase64(std::string_view text) {
  static const auto values = [] {
    std::array<int8_t, 256> v;
    v.fill(-1);
    for (size_t i = 0; i < digits.size(); ++i) v[uint8_t(digits[i])] = int8_t(i);
    return v;
  }();
  std::string bytes;
  bytes.reserve(text.size() / 4 * 3);
  uint32_t group = 0;
  int count = 0, padding = 0;
  for (char c : text) {
    if (c == ' ' || c == '\t' || c == '\r' || c == '\n') continue;  // long Base64 strings may contain line breaks
    int value = values[uint8_t(c)];
    if (c == '=' && ++padding <= 2 && count >= 2)
      value = 0;
    else if (value < 0 || padding)
      return std::nullopt;
    group = group << 6 | uint32_t(value);
    if (++count < 4) continue;
    for (int i = 0; i < 3 - padding; ++i) bytes += char(group >> (16 - 8 * i));
    count = 0, group = 0;
  }
  if (count) return std::nullopt;
  return bytes;
}

}  // namespace engine
