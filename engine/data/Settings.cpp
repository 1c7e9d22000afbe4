#include "engine/data/Settings.h"

#include <sqlite3.h>

#include <cmath>
#include <map>
#include <random>
#include <set>
#include <variant>

#include "engine/core/Log.h"
#include "engine/data/Files.h"

namespace engine {

namespace {

using Value = std::variant<int, float, std::string>;

struct Store {
  std::string folder, id;
  sqlite3* file = nullptr;
  std::map<std::string, Value, std::less<>> values;
  std::set<std::string, std::less<>> changed;  // since the last flush; those without a value were removed
  bool wasCleared = false;
};
Store store;

class Statement {
 public:
  explicit Statement(const char* text) { code_ = sqlite3_prepare_v2(store.file, text, -1, &statement_, nullptr); }
  Statement(const Statement&) = delete;
  ~Statement() { sqlite3_finalize(statement_); }
  bool hasRow() { return statement_ && (code_ = sqlite3_step(statement_)) == SQLITE_ROW; }
  bool run() {
    hasRow();
    if (statement_) sqlite3_reset(statement_);
    return code_ == SQLITE_DONE || code_ == SQLITE_ROW;
  }
  int code() const { return code_; }

  void bindText(int i, std::string_view s) {
    sqlite3_bind_text(statement_, i, s.data(), int(s.size()), SQLITE_TRANSIENT);
  }
  void bind(int i, const Value& v) {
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
  Value value(int i) {
    switch (sqlite3_column_type(statement_, i)) {
      case SQLITE_INTEGER: return sqlite3_column_int(statement_, i);
      case SQLITE_FLOAT: return float(sqlite3_column_double(statement_, i));
      case SQLITE_NULL: return NAN;  // the file knows no such number
      default: return text(i);
    }
  }

 private:
  sqlite3_stmt* statement_ = nullptr;
  int code_ = SQLITE_OK;
};

bool run(const char* text) { return Statement(text).run(); }

void closeFile() {
  sqlite3_close(store.file);
  store.file = nullptr;
}

int readFile(const std::string& path) {  // SQLite's result code
  int code = sqlite3_open_v2(path.c_str(), &store.file, SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE, nullptr);
  if (code != SQLITE_OK) return code;
  sqlite3_busy_timeout(store.file, 2000);
  // With a log beside the file a flush is one write and one sync, and a cut-off one is as if it had not begun.
  for (auto* text : {"PRAGMA journal_mode = WAL", "PRAGMA synchronous = FULL",
                     "CREATE TABLE IF NOT EXISTS settings (key TEXT PRIMARY KEY, value) WITHOUT ROWID"}) {
    Statement s(text);
    if (!s.run()) return s.code();
  }
  Statement all("SELECT key, value FROM settings");
  while (all.hasRow()) store.values[all.text(0)] = all.value(1);
  return all.code() == SQLITE_DONE ? SQLITE_OK : all.code();
}

bool writeChanges() {
  if (!run("BEGIN IMMEDIATE")) return false;
  if (store.wasCleared && !run("DELETE FROM settings")) return false;
  Statement put("INSERT OR REPLACE INTO settings VALUES (?, ?)"), drop("DELETE FROM settings WHERE key = ?");
  for (auto& key : store.changed) {
    auto i = store.values.find(key);
    Statement& s = i == store.values.end() ? drop : put;
    s.bindText(1, key);
    if (i != store.values.end()) s.bind(2, i->second);
    if (!s.run()) return false;
  }
  return run("COMMIT");
}

template <class V> V get(std::string_view key, V otherwise) {
  auto i = store.values.find(key);
  auto* v = i == store.values.end() ? nullptr : std::get_if<V>(&i->second);
  return v ? *v : otherwise;
}
void set(std::string_view key, Value v) {
  auto i = store.values.find(key);
  if (i == store.values.end())
    store.values.emplace(key, std::move(v));
  else if (i->second == v)
    return;
  else
    i->second = std::move(v);
  if (!store.changed.contains(key)) store.changed.emplace(key);
}

}  // namespace

void Settings::open(const std::string& folder) {
  close();
  store.folder = folder;
  std::string path = folder + "/settings.db";
  if (!Files::exists(path) && !Files::write(path, "")) return;  // makes the folder
  int code = readFile(path);
  if (code == SQLITE_NOTADB || code == SQLITE_CORRUPT) {
    Log::error(path + " is damaged: it is put aside, and the settings begin anew");
    closeFile();
    store.values.clear();
    Files::move(path, path + ".damaged");
    Files::remove(path + "-wal");
    Files::remove(path + "-shm");
    code = readFile(path);
  }
  if (code == SQLITE_OK) return;
  Log::error("cannot open " + path + ": " + sqlite3_errstr(code));
  closeFile();
}
void Settings::close() {
  flush();
  closeFile();
  store = {};
}
void Settings::flush() {
  if (store.changed.empty() && !store.wasCleared) return;
  if (store.file && !writeChanges()) {
    Log::error(std::string("the settings cannot be written: ") + sqlite3_errmsg(store.file));
    run("ROLLBACK");
    return;  // the next flush tries them again
  }
  store.changed.clear();
  store.wasCleared = false;
}

int Settings::getInt(std::string_view key, int otherwise) { return get(key, otherwise); }
float Settings::getFloat(std::string_view key, float otherwise) { return get(key, otherwise); }
std::string Settings::getText(std::string_view key, std::string otherwise) { return get(key, std::move(otherwise)); }
void Settings::setInt(std::string_view key, int v) { set(key, v); }
void Settings::setFloat(std::string_view key, float v) { set(key, v); }
void Settings::setText(std::string_view key, std::string_view v) { set(key, std::string(v)); }
bool Settings::has(std::string_view key) { return store.values.contains(key); }
void Settings::remove(std::string_view key) {
  auto i = store.values.find(key);
  if (i == store.values.end()) return;
  store.values.erase(i);
  store.changed.emplace(key);
}
void Settings::clear() {
  store.values.clear();
  store.changed.clear();
  store.wasCleared = true;
}
std::vector<std::string> Settings::keys() {
  std::vector<std::string> all;
  for (auto& [key, value] : store.values) all.push_back(key);
  return all;
}

std::string Settings::installationId() {
  constexpr size_t length = 32;
  if (!store.id.empty()) return store.id;
  std::string path = store.folder + "/installation";
  if (!store.folder.empty()) store.id = Files::read(path).value_or("");
  if (store.id.size() == length) return store.id;
  store.id.clear();
  std::random_device source;
  while (store.id.size() < length) store.id += "0123456789abcdef"[source() & 15];
  if (!store.folder.empty()) Files::write(path, store.id);
  return store.id;
}

}  // namespace engine
