#include "engine/data/SettingsFile.h"

#include <sqlite3.h>
#include <sys/stat.h>

#include <cmath>

#include "engine/core/Log.h"
#include "engine/data/Files.h"

namespace engine {

namespace {

class Statement {
 public:
  Statement(sqlite3* database, const char* text) {
    code_ = sqlite3_prepare_v2(database, text, -1, &statement_, nullptr);
  }
  Statement(const Statement&) = delete;
  ~Statement() { sqlite3_finalize(statement_); }
  bool fetchRow() { return statement_ && (code_ = sqlite3_step(statement_)) == SQLITE_ROW; }
  int run() {
    fetchRow();
    if (statement_) sqlite3_reset(statement_);
    return code_ == SQLITE_DONE || code_ == SQLITE_ROW ? SQLITE_OK : code_;
  }
  int code() const { return code_; }

  void bindText(int i, std::string_view s) {
    sqlite3_bind_text(statement_, i, s.data(), int(s.size()), SQLITE_TRANSIENT);
  }
  void bind(int i, const SettingsValue& v) {
    if (auto* whole = std::get_if<int>(&v))
      sqlite3_bind_int(statement_, i, *whole);
    else if (auto* real = std::get_if<float>(&v))
      sqlite3_bind_double(statement_, i, double(*real));
    else
      bindText(i, std::get<std::string>(v));
  }
  std::string text(int i) {
    auto* s = reinterpret_cast<const char*>(sqlite3_column_text(statement_, i));
    return s ? std::string(s, size_t(sqlite3_column_bytes(statement_, i))) : std::string();
  }
  SettingsValue value(int i) {
    switch (sqlite3_column_type(statement_, i)) {
      case SQLITE_INTEGER: return sqlite3_column_int(statement_, i);
      case SQLITE_FLOAT: return float(sqlite3_column_double(statement_, i));
      case SQLITE_NULL: return NAN;  // SQLite stores NaN as NULL
      default: return text(i);
    }
  }

 private:
  sqlite3_stmt* statement_ = nullptr;
  int code_ = SQLITE_OK;
};

int run(sqlite3* database, const char* text) { return Statement(database, text).run(); }

constexpr const char *create = "CREATE TABLE settings (key TEXT PRIMARY KEY, value) WITHOUT ROWID",
                     *put = "INSERT OR REPLACE INTO settings VALUES (?, ?)";

bool isCorruptionError(int code) { return code == SQLITE_NOTADB || code == SQLITE_CORRUPT || code == SQLITE_MISMATCH; }

// Returns SQLITE_MISMATCH if the table wasn't created by this class.
int readRows(sqlite3* database, SettingsRows& rows) {
  Statement all(database, "SELECT key, value FROM settings");
  bool isSorted = true;
  while (all.fetchRow()) {
    isSorted &= rows.empty() || rows.rbegin()->first < all.text(0);
    rows[all.text(0)] = all.value(1);
  }
  Statement table(database, "SELECT sql FROM sqlite_master WHERE name = 'settings'");
  if (!table.fetchRow()) return isCorruptionError(table.code()) ? table.code() : SQLITE_MISMATCH;
  if (table.text(0) != create) return SQLITE_MISMATCH;
  if (all.code() != SQLITE_DONE) return all.code();
  return isSorted ? SQLITE_OK : SQLITE_CORRUPT;  // SQLite can't find all rows if they aren't sorted
}

// Returns the number that identifies the file on its disk, or 0 if the file is missing.
ino_t inode(const std::string& path) {
  struct stat about;
  return ::stat(path.c_str(), &about) ? 0 : about.st_ino;
}

// Returns the bytes of a new database file, so that the file can be written in one go.
std::string databaseBytes(const SettingsRows& rows) {
  sqlite3* database = nullptr;
  sqlite3_open(":memory:", &database);
  run(database, create);
  run(database, "BEGIN");
  {
    Statement row(database, put);
    for (auto& [key, value] : rows) {
      row.bindText(1, key);
      row.bind(2, value);
      row.run();
    }
  }
  run(database, "COMMIT");
  sqlite3_int64 size = 0;
  auto* bytes = sqlite3_serialize(database, "main", &size, 0);
  std::string file(reinterpret_cast<char*>(bytes), bytes ? size_t(size) : 0);
  sqlite3_free(bytes);
  sqlite3_close(database);
  constexpr size_t formats = 18;  // offset of the format's write and read versions; 2 means write-ahead logging
  if (file.size() > formats + 1) file[formats] = file[formats + 1] = 2;
  return file;
}

}  // namespace

// ---- Opening -------------------------------------------------------------------------------------
SettingsRows SettingsFile::open(const std::string& path) {
  close();
  path_ = path;
  finishReplacing();
  isUnreadable_ = false;
  shouldReplaceFile_ = !Files::exists(path);
  if (shouldReplaceFile_) return {};
  SettingsRows rows;
  int code = connect(rows);
  if (code == SQLITE_OK) return rows;
  shouldReplaceFile_ = isCorruptionError(code);
  if (code != SQLITE_MISMATCH || rows.empty()) {
    auto file = Files::read(path);
    isUnreadable_ = !file;
    rows = recoverRows(file.value_or(""), Files::read(path + "-wal").value_or(""));
  }
  Log::error((shouldReplaceFile_ ? "damaged settings file " : "cannot open ") + path + " (" + sqlite3_errstr(code) +
             "): " + std::to_string(rows.size()) + " settings could be read" +
             (shouldReplaceFile_ ? " and will be written to a new file" : ""));
  return rows;
}

int SettingsFile::connect(SettingsRows& rows) {
  if (database_) return SQLITE_OK;
  bool isShared = Files::canBeShared(path_);
  // If only one program uses the file, SQLite needs neither locks nor shared memory.
  int code = sqlite3_open_v2(path_.c_str(), &database_, SQLITE_OPEN_READWRITE, isShared ? nullptr : "unix-none");
  inode_ = inode(path_);
  if (code == SQLITE_OK && !isShared) code = run(database_, "PRAGMA locking_mode = EXCLUSIVE");
  if (code == SQLITE_OK && sqlite3_db_readonly(database_, "main")) code = SQLITE_READONLY;
  sqlite3_busy_timeout(database_, 500);
  // With a log file, a flush usually needs only one sync, and takes effect either completely or not at all.
  for (auto* text : {"PRAGMA journal_mode = WAL", "PRAGMA synchronous = FULL", "SELECT name FROM sqlite_master"})
    if (code == SQLITE_OK) code = run(database_, text);
  if (code == SQLITE_OK) code = readRows(database_, rows);
  if (code != SQLITE_OK) close();
  return code;
}
void SettingsFile::close() {
  sqlite3_close(database_);
  database_ = nullptr;
}

// ---- Writing -------------------------------------------------------------------------------------
// Returns whether the file is missing or, while the database is open, has been replaced by another program.
bool SettingsFile::isFileGone() const {
  ino_t now = inode(path_);  // SQLite can't check this if it doesn't use locks
  return !now || (database_ && now != inode_);
}
bool SettingsFile::write(const SettingsRows& all, const SettingsKeys& changed) {
  if (isUnreadable_) return false;
  if (shouldReplaceFile_ || isFileGone()) return replace(all);
  SettingsRows known;
  int code = connect(known);
  if (code == SQLITE_OK) code = update(all, changed);
  if (code == SQLITE_OK) return true;
  if (isCorruptionError(code)) return replace(all);
  close();  // the next attempt opens the file again, which shows whether it is damaged
  Log::error("cannot write " + path_ + ": " + sqlite3_errstr(code));
  return false;
}

int SettingsFile::update(const SettingsRows& all, const SettingsKeys& changed) {
  if (int code = run(database_, "BEGIN IMMEDIATE")) return code;
  Statement set(database_, put), drop(database_, "DELETE FROM settings WHERE key = ?");
  for (auto& key : changed) {
    auto row = all.find(key);
    Statement& change = row == all.end() ? drop : set;
    change.bindText(1, key);
    if (row != all.end()) change.bind(2, row->second);
    if (int code = change.run()) return code;
  }
  return run(database_, "COMMIT");
}

void SettingsFile::checkpointLog() {
  SettingsRows known;
  if (isUnreadable_ || shouldReplaceFile_ || connect(known)) return;
  run(database_, "PRAGMA wal_checkpoint(TRUNCATE)");
  // Starts the new log now, so that the next flush doesn't need an additional sync for this.
  run(database_, "PRAGMA user_version = 1");
}

// ---- Replacing -----------------------------------------------------------------------------------
static constexpr const char *replacement = ".new", *damaged = ".damaged";

bool SettingsFile::replace(const SettingsRows& all) {
  close();
  bool isFirst = !Files::exists(path_) && !Files::exists(path_ + "-wal");
  if (!Files::write(isFirst ? path_ : path_ + replacement, databaseBytes(all))) return false;
  finishReplacing();
  shouldReplaceFile_ = false;
  return true;
}
// Replaces the old file with the new one, which has already been written completely. If the program is killed before
// this is done, `open` finishes it at the next start.
void SettingsFile::finishReplacing() {
  if (!Files::exists(path_ + replacement)) return;
  for (std::string part : {"-wal", "-shm", ""})
    if (Files::exists(path_ + part)) Files::move(path_ + part, path_ + damaged + part);
  Files::move(path_ + replacement, path_);
}

}  // namespace engine
