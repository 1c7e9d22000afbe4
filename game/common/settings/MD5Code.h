// Scrambles a text into printable characters and back. It hides numbers from a casual look and protects
// nothing: no password or token may rely on it.
#pragma once
#include <string>
#include <string_view>

namespace game {

class MD5Code {
 public:
  static std::string Encode(std::string_view source);
  static std::string Decode(std::string_view source);
};

}  // namespace game
