#pragma once
#include "engine/data/SettingsRows.h"

struct sqlite3;

namespace engine {

// The file behind the settings: an SQLite database, which may be new, damaged or locked, or on a full disk.
class SettingsFile {
 public:
  SettingsFile() = default;
  SettingsFile(const SettingsFile&) = delete;
  ~SettingsFile() { close(); }
  SettingsRows open(const std::string& path);  // gives all rows that can be read, whatever state it is in
  // These keys become in the file what they are in `all`, there or gone: all of them or nothing. A damaged file is put
  // aside, and a new one holds all.
  bool write(const SettingsRows& all, const SettingsKeys& changed);
  void emptyLog();  // into the file itself
  void close();

 private:
  int connect(SettingsRows& rows);
  bool isGone() const;
  int update(const SettingsRows& all, const SettingsKeys& changed);
  bool replace(const SettingsRows& all);
  void finishReplacing();

  std::string path_;
  sqlite3* database_ = nullptr;
  bool isToBeReplaced_ = false;  // it is damaged, or isn't there yet
  bool isUnknown_ = false;       // it couldn't be read: nothing may be written over it until it is opened anew
};

}  // namespace engine
