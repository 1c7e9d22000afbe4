#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace engine {

std::string toBase64(std::string_view bytes);
std::optional<std::string> fromBase64(std::string_view text);  // none if it is malformed

}  // namespace engine
