// Access to files: the game's content, which is read-only, and the data folder, where the game stores its own files.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class Files {
 public:
  static std::string contentFolder, dataFolder;  // without a '/' at the end; set them before using any files

  static std::optional<std::string> read(const std::string& path);
  // Writes a file, and creates its folder if necessary. Logs an error and returns false if this fails. The new content
  // is written to a temporary file first, which then replaces the old one, so the file is never incomplete.
  static bool write(const std::string& path, std::string_view bytes);
  // Adds bytes to the end of a file. Creates the file and its folder if necessary. Doesn't log errors.
  static bool append(const std::string& path, std::string_view bytes);
  static bool remove(const std::string& path);
  static bool move(const std::string& from, const std::string& to);  // replaces an existing file
  static bool exists(const std::string& path);                       // returns false for folders
  static std::vector<std::string> list(const std::string& folder);   // returns the names of the files, sorted
  // Locks the data folder until it is unlocked or the program ends. Several programs can share the lock, unless one of
  // them sets `isExclusive`. Returns false if another program's lock prevents this, after waiting for 2 s if `canWait`.
  // On network drives, programs on other computers usually aren't noticed.
  static bool lockDataFolder(bool isExclusive, bool canWait = true);
  static void unlockDataFolder();
  // Returns whether the disk supports file locks and shared memory, which SQLite needs if several programs use a file at
  // the same time. Some network drives don't. Also returns true if the file can't be opened for writing. Releases all
  // locks that this program has on the file.
  static bool canBeShared(const std::string& path);
  // Returns whether the text is a safe file name. For example, "..", "a/b" and "" aren't. Names that come from outside
  // the program must be checked with this function before they are used in a path.
  static bool isSafeName(std::string_view);
};

// Access to content files. For `text` and `file`, the extension can be omitted: `text("data/items")` reads the file
// content/data/items.xml or, if there is none, items.txt, items.json …
class Resources {
 public:
  static std::optional<std::string> text(std::string_view path);   // removes a byte order mark
  static std::optional<std::string> bytes(std::string_view path);  // the path must include the file extension
  static std::string file(std::string_view path);                  // returns the full path, or "" if there is no file
  static std::vector<std::string> list(std::string_view folder);   // returns the paths without file extensions
};

}  // namespace engine
