#include "engine/data/Settings.h"

#include <chrono>
#include <random>

#include "engine/core/World.h"
#include "engine/data/Files.h"
#include "engine/data/SettingsFile.h"

namespace engine {

namespace {

using Clock = std::chrono::steady_clock;

struct Store {
  std::string folder, id;
  SettingsFile file;
  SettingsRows values;
  SettingsKeys changed;  // keys of the settings that have changed since the last successful flush
  bool hasWriteFailed = false;
  Clock::time_point failedAt;
};
Store store;

template <class V> V get(std::string_view key, V fallback) {
  auto i = store.values.find(key);
  auto* v = i == store.values.end() ? nullptr : std::get_if<V>(&i->second);
  return v ? *v : fallback;
}
void set(std::string_view key, SettingsValue v) {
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
  store.values = store.file.open(folder + "/settings.db");
}
void Settings::close() {
  flush();
  store.file.close();
  store.folder.clear();
  store.id.clear();
  store.values.clear();
  store.changed.clear();
  store.hasWriteFailed = false;
}

bool Settings::flush() {
  if (store.folder.empty()) store.changed.clear();
  if (store.changed.empty()) return true;
  store.hasWriteFailed = !store.file.write(store.values, store.changed);
  if (store.hasWriteFailed) return store.failedAt = Clock::now(), false;
  store.changed.clear();
  return true;
}
bool Settings::hasFlushFailed() { return store.hasWriteFailed; }
void Settings::mergeLog() { store.file.checkpointLog(); }

static void flushAtFrameEnd() {
  // After a failure, writing isn't retried every frame, because each attempt may take a long time.
  constexpr auto retryInterval = std::chrono::seconds(5);
  if (!store.hasWriteFailed || Clock::now() - store.failedAt > retryInterval) Settings::flush();
}
[[maybe_unused]] static const bool isRegistered = (world.addStageCallback(World::End, flushAtFrameEnd), true);

int Settings::getInt(std::string_view key, int fallback) { return get(key, fallback); }
float Settings::getFloat(std::string_view key, float fallback) { return get(key, fallback); }
std::string Settings::getText(std::string_view key, std::string fallback) { return get(key, std::move(fallback)); }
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
  for (auto& [key, value] : store.values) store.changed.insert(key);
  store.values.clear();
}
std::vector<std::string> Settings::keys() {
  std::vector<std::string> all;
  for (auto& [key, value] : store.values) all.push_back(key);
  return all;
}

static std::string idPath() { return store.folder + "/installation"; }
std::string Settings::installationId() {
  if (store.id.empty() && !store.folder.empty()) store.id = Files::read(idPath()).value_or("");
  if (!store.id.empty()) return store.id;
  std::random_device source;
  std::string id;
  while (id.size() < 32) id += "0123456789abcdef"[source() & 15];
  setInstallationId(id);
  return id;
}
void Settings::setInstallationId(const std::string& id) {
  store.id = id;
  if (!store.folder.empty()) Files::write(idPath(), id);
}

}  // namespace engine
