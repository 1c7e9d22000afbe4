#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace engine {

std::string toBase64(std::string_view bytes);
std::optional<std::string> fromBase64(std::string_view text);  // returns std::nullopt if the text is malformed

}  // namespace engine
