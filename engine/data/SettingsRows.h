#pragma once
#include <map>
#include <set>
#include <string>
#include <variant>

namespace engine {

using SettingsValue = std::variant<int, float, std::string>;
using SettingsRows = std::map<std::string, SettingsValue, std::less<>>;
using SettingsKeys = std::set<std::string, std::less<>>;

// Reads the rows of a settings file without SQLite, so that it works even if the file is damaged, locked or used by
// another program. Rows on damaged pages may be lost. `file` and `log` are the contents of the database file and its
// log file.
SettingsRows recoverRows(std::string file, const std::string& log);

}  // namespace engine
