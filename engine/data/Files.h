// Files: the game's content, which is only read, and the writable data folder.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class Files {
 public:
  static std::string contentFolder, dataFolder;  // without a trailing '/'; set before anything is read

  static std::optional<std::string> read(const std::string& path);
  // The new file is written beside the old one, flushed and renamed: there is always a whole one.
  static bool write(const std::string& path, std::string_view bytes);   // makes its folder; logs a failure
  static bool append(const std::string& path, std::string_view bytes);  // makes its folder; a failure stays untold
  static bool remove(const std::string& path);
  static bool move(const std::string& from, const std::string& to);  // replaces what is there
  static bool exists(const std::string& path);
  static std::vector<std::string> list(const std::string& folder);  // names of files, sorted
  // Keeps the data folder until the program ends, however it ends: alone, or beside others that don't need it alone.
  static bool takeDataFolder(bool isAlone);  // false: somebody else has it
  // One path component: no separator, "..", NUL or nothing at all. Names from outside must pass it.
  static bool isPlainName(std::string_view);
};

// Content by path without its ending: `Resources::text("data/items")` is content/data/items.xml or .txt, .json …
class Resources {
 public:
  static std::optional<std::string> text(
      std::string_view path);  // none if there is no such file; without a byte-order mark
  static std::optional<std::string> bytes(std::string_view path);  // with its ending, as it stands
  static std::string file(std::string_view path);                  // the whole path; empty if there is none
  static std::vector<std::string> list(std::string_view folder);   // resource paths in it
};

}  // namespace engine
