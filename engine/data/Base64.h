#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace engine {

std::string toBase64(std::string_view bytes);
std::optional<std::string> fromBase64(std::string_view text);  // returns nothing if the text is malformed

}  // namespace engine
