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

constexpr std::string_view table = "TABLE settings (key TEXT PRIMARY KEY, value) WITHOUT ROWID";
bool isTableOurs() {
  Statement s("SELECT sql FROM sqlite_master WHERE name = 'settings'");
  return s.hasRow() && s.text(0).ends_with(table);
}

int readFile(const std::string& path) {  // SQLite's result code; SQLITE_MISMATCH: the table isn't ours
  int code = sqlite3_open_v2(path.c_str(), &store.file, SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE, nullptr);
  if (code != SQLITE_OK) return code;
  sqlite3_busy_timeout(store.file, 2000);
  // With a log beside the file a flush is one write and one sync, and a cut-off one is as if it had not begun.
  for (auto* text : {"PRAGMA journal_mode = WAL", "PRAGMA synchronous = FULL", "SELECT name FROM sqlite_master"}) {
    Statement s(text);
    if (!s.run()) return s.code();
  }
  run(("CREATE " + std::string(table)).c_str());
  Statement all("SELECT key, value FROM settings");
  while (all.hasRow()) store.values[all.text(0)] = all.value(1);
  if (!isTableOurs()) return SQLITE_MISMATCH;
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
  if (code == SQLITE_NOTADB || code == SQLITE_CORRUPT || code == SQLITE_MISMATCH) {
    bool isReadable = code == SQLITE_MISMATCH;
    Log::error(path + (isReadable ? " has another shape: it is put aside, and the settings go on with what it tells"
                                  : " is damaged: it is put aside, and the settings begin anew"));
    closeFile();
    if (!isReadable) store.values.clear();
    for (auto& [key, value] : store.values) store.changed.insert(key);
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
  if (Together::alive_ || (store.changed.empty() && !store.wasCleared)) return;
  if (store.file && !writeChanges()) {
    Log::error(std::string("the settings cannot be written: ") + sqlite3_errmsg(store.file));
    run("ROLLBACK");
    return;  // the next flush tries them again
  }
  store.changed.clear();
  store.wasCleared = false;
}

Settings::Together::~Together() {
  --alive_;
  flush();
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

[[maybe_unused]] static const bool isAttached = (world.at(World::End, Settings::flush), true);

static std::string idPath() { return store.folder + "/installation"; }
std::string Settings::installationId() {
  if (store.id.empty() && !store.folder.empty()) store.id = Files::read(idPath()).value_or("");
  if (!store.id.empty()) return store.id;
  std::random_device source;
  std::string id;
  while (id.size() < 32) id += "0123456789abcdef"[source() & 15];
  keepInstallationId(id);
  return id;
}
void Settings::keepInstallationId(const std::string& id) {
  store.id = id;
  if (!store.folder.empty()) Files::write(idPath(), id);
}

}  // namespace engine
