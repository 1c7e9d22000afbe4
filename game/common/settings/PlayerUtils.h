// Loads and saves the player's data in the settings. Keys and values are scrambled. Everything that is saved during a
// frame is written to disk together at the end of the frame.
#pragma once
#include <string>

#include "engine/core/Names.h"
#include "engine/core/Type.h"

namespace game {

class PlayerUtils {
 public:
  RECORD(PlayerUtils, imei, GetString, GetInt, GetFloat, HasKey,
         (Save, engine::overload<void(const std::string&, const std::string&)>))
  static std::string imei;  // ID of this installation; empty until this class first accesses a setting

  static void Save(const std::string& key, const std::string& value);
  static void Save(const std::string& key, const char* value) { Save(key, std::string(value)); }
  static void Save(const std::string& key, int value);
  static void Save(const std::string& key, float value);
  static void Save(const std::string& key);  // ignores `key` and writes all pending changes to disk

  static std::string GetString(const std::string& key, const std::string& defaultValue);
  static int GetInt(const std::string& key, int defaultValue);
  static float GetFloat(const std::string& key, float defaultValue);
  static bool HasSavedSettings();  // whether the settings contain anything that was saved by this class
  static bool HasKey(const std::string& key);
  static std::string GetKey(const std::string& key);                                     // returns the scrambled key
  static std::string _GetString(const std::string& key, const std::string& defaultVal);  // returns the scrambled value

 private:
  static void EnsureImeiLoaded();
};

}  // namespace game
