// Reads a list of numbers from a string, such as "1,4,2". Invalid entries are skipped.
#pragma once
#include <charconv>

#include "engine/core/Text.h"

namespace game {

inline std::vector<int> parseIds(std::string_view text) {
  std::vector<int> ids;
  for (auto& part : engine::splitText(text, ',')) {
    size_t first = part.find_first_not_of(' '), last = part.find_last_not_of(' ');
    if (first == part.npos) continue;
    int id = 0;
    auto* end = part.data() + last + 1;
    auto [stop, error] = std::from_chars(part.data() + first, end, id);
    if (stop == end && error == std::errc()) ids.push_back(id);
  }
  return ids;
}

}  // namespace game
