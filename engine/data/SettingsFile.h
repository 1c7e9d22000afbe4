#pragma once
#include <sys/types.h>

#include "engine/data/SettingsRows.h"

struct sqlite3;

namespace engine {

// The SQLite database that stores the settings. It can handle missing, damaged and locked files as well as full disks.
class SettingsFile {
 public:
  SettingsFile() = default;
  SettingsFile(const SettingsFile&) = delete;
  ~SettingsFile() { close(); }
  SettingsRows open(const std::string& path);  // returns all rows that can be read, even from a damaged or locked file
  // Writes the rows of the `changed` keys, and deletes those that `all` doesn't contain. If this fails, nothing
  // changes. If the file is missing or damaged, a new one with all rows is written, and the damaged one is kept under
  // another name.
  bool write(const SettingsRows& all, const SettingsKeys& changed);
  void checkpointLog();  // moves all changes from the log file to the database file
  void close();

 private:
  int connect(SettingsRows& rows);
  bool isFileGone() const;
  int update(const SettingsRows& all, const SettingsKeys& changed);
  bool replace(const SettingsRows& all);
  void finishReplacing();

  std::string path_;
  sqlite3* database_ = nullptr;
  ino_t inode_ = 0;                 // identifies the file that `database_` has opened
  bool shouldReplaceFile_ = false;  // the file is damaged or doesn't exist yet
  bool isUnreadable_ = false;       // the file couldn't be read, so `write` fails until `open` is called again
};

}  // namespace engine
