// Encodes text as scrambled, printable characters and decodes it. Despite the name, it has nothing to do with MD5. This
// isn't encryption and must not be used for passwords or tokens: it only makes values harder to recognise.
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
