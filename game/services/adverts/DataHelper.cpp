/*
 * Keeps the advert module's settings and counters as strings in a map, which is loaded from a JSON
 * file on first use. Setting a value marks the map as changed and calls `save`, which passes on to
 * `flush` at most once per second. What it holds back is written by a later `save`, at the latest
 * by the timer that repeats every 30 seconds.
 */
#include "game/services/adverts/DataHelper.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/data/Settings.h"
#include "engine/platform/JavaBridge.h"
#include "game/common/utility/NewDay.h"
#include "game/services/adverts/Handler.h"
#include "game/services/adverts/LogHelper.h"

namespace game {

REGISTER(DataHelper)

static constexpr const char* lastDayKey = "ads__last_day";

// ---- Reading and setting -------------------------------------------------------------------------
std::map<std::string, std::string>& DataHelper::getMap() {
  if (!configMap) load();
  return *configMap;
}
std::string DataHelper::GetString(const std::string& key, const std::string& defaultValue) {
  auto& map = getMap();
  auto found = map.find(key);
  return found == map.end() ? defaultValue : found->second;
}
int DataHelper::GetInt(const std::string& key, int defaultValue) {
  auto& map = getMap();
  auto found = map.find(key);
  if (found == map.end()) return defaultValue;
  int value = 0;
  // The default value is for missing keys. A stored text that isn't a number gives 0.
  return readText(value, found->second) ? value : 0;
}
void DataHelper::SetString(const std::string& key, const std::string& value) {
  getMap()[key] = value;
  hasChanged = true;
  save();
}

// ---- The file ------------------------------------------------------------------------------------
static std::string privateFolder() {
  // If Java returns no folder or the call throws, the engine's data folder is used instead.
  try {
    Json folder = JavaBridge::call(JavaBridge::activity(), "getDir", {"configs", 0});
    std::string path = folder.isNull() ? "" : JavaBridge::call(folder, "getAbsolutePath").toText();
    if (!path.empty()) return path;
  } catch (const std::exception& e) { Log::warning(e.what()); }
  return Files::dataFolder;
}
const std::string& DataHelper::SAVER_PATH() {
  if (mConfigPath.empty()) mConfigPath = privateFolder() + "/__sdk_ads.conf";
  return mConfigPath;
}
void DataHelper::load() {
  // The map has to exist before the rest runs, because `getMap` would otherwise call `load` again,
  // and deleteOldEntries accesses the map directly.
  auto& map = configMap.emplace();
  auto text = Files::read(SAVER_PATH());
  if (!text && Files::exists(SAVER_PATH())) return LogHelper::logI("e: can't read " + SAVER_PATH());

  Json stored = Json::parse(text.value_or(""));
  for (auto& key : stored.keys()) map[key] = stored[key].toText();
  onNewDay(deleteOldEntries);
  scheduleAutosave();
}
void DataHelper::deleteOldEntries() {
  std::string lastDay = Settings::getText(lastDayKey), today = GetDayKey();
  if (lastDay == today) return;
  Settings::setText(lastDayKey, today);
  // There is no earlier day to clean up after. Going on would delete everything, because an empty
  // text is found in every key.
  if (lastDay.empty()) return;
  std::erase_if(*configMap, [&](auto& entry) {
    // If the last day was 2024-05-03, this matches "position_-2_2024-05-03" but not "batchSize_1".
    bool isCount = entry.first.find(lastDay) != entry.first.npos;
    if (isCount) LogHelper::logI("skip: " + entry.first), hasChanged = true;
    return isCount;
  });
}
void DataHelper::scheduleAutosave() {
  // Stops the previous timer, so that another `load` doesn't start a second chain of saves.
  if (saveTimer) saveTimer->stop();
  saveTimer = GHandler::WaitForMillSeconds(30'000, [] {
    save();
    scheduleAutosave();
  });
}
void DataHelper::save() {
  constexpr double pause = 1;
  if (Time::realNow - LastSaveTime >= pause) flush();
}
void DataHelper::flush() {
  if (!hasChanged) return;
  // Set before writing, so that a failing write is also repeated at most once per second by
  // `save`. The changes stay marked until a write succeeds.
  LastSaveTime = Time::realNow;
  Json all = Json::object();
  for (auto& [key, value] : *configMap) all.set(key, value);
  hasChanged = !Files::write(SAVER_PATH(), all.write());
}

std::string DataHelper::GetDayKey(DateTime date) {
  std::chrono::year_month_day day(std::chrono::floor<std::chrono::days>(date));
  char text[32];
  std::snprintf(text, sizeof text, "%04d-%02u-%02u", int(day.year()), unsigned(day.month()), unsigned(day.day()));
  return text;
}

}  // namespace game
