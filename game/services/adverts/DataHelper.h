// Stores the key-value pairs of the advert module in a separate file. Entries whose keys contain a date, such as the
// counters of today's adverts, are deleted the next day.
#pragma once
#include <map>
#include <memory>
#include <optional>

#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/utility/DateUtil.h"

namespace game {

class AdTimer;

class DataHelper {
 public:
  RECORD(DataHelper, GetInt, GetString, SetInt, SetString, load, save)
  static int GetInt(const std::string& key, int defaultValue = 0);
  static std::string GetString(const std::string& key, const std::string& defaultValue = {});
  static void SetInt(const std::string& key, int value) { SetString(key, std::to_string(value)); }
  static void SetString(const std::string& key, const std::string& value);

  static void load();
  static void save();   // writes the file, but at most once per second; a timer writes the remaining changes
  static void flush();  // writes any changes immediately
  static const std::string& SAVER_PATH();
  static std::string GetDayKey(DateTime = DateUtil::Now());  // "2024-05-03"

 private:
  static std::map<std::string, std::string>& getMap();
  static void deleteOldEntries();
  static void scheduleAutosave();
  static inline std::optional<std::map<std::string, std::string>> configMap;
  static inline std::string mConfigPath;
  static inline double LastSaveTime = 0;
  static inline bool hasChanged = false;
  static inline std::shared_ptr<AdTimer> saveTimer;
};

}  // namespace game
