#pragma once
#include <map>
#include <set>
#include <string>
#include <variant>

namespace engine {

using SettingsValue = std::variant<int, float, std::string>;
using SettingsRows = std::map<std::string, SettingsValue, std::less<>>;
using SettingsKeys = std::set<std::string, std::less<>>;

// The rows of a settings file, read from its pages without the database: also of one that is damaged, locked or held by
// another program, and without a write. A damaged page costs its own rows.
SettingsRows readPages(std::string file, const std::string& log);

}  // namespace engine
