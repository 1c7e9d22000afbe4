// The stored settings as the game uses them: keys and values are scrambled, and what a frame saves is on disk together
// when it is over.
#pragma once
#include <string>

#include "engine/core/Names.h"
#include "engine/core/Type.h"

namespace game {

class PlayerUtils {
 public:
  RECORD(PlayerUtils, imei, GetString, GetInt, GetFloat, HasKey,
         (Save, engine::overload<void(const std::string&, const std::string&)>))
  static std::string imei;  // this installation's id, fixed at the first use

  static void Save(const std::string& key, const std::string& value);
  static void Save(const std::string& key, const char* value) { Save(key, std::string(value)); }
  static void Save(const std::string& key, int value);
  static void Save(const std::string& key, float value);
  static void Save(const std::string& key);  // only flushes

  static std::string GetString(const std::string& key, const std::string& defaultValue);
  static int GetInt(const std::string& key, int defaultValue);
  static float GetFloat(const std::string& key, float defaultValue);
  static bool HasSaved();  // whether anything was, ever
  static bool HasKey(const std::string& key);
  static std::string GetKey(const std::string& key);                                     // the scrambled one
  static std::string _GetString(const std::string& key, const std::string& defaultVal);  // still scrambled

 private:
  static void CheckImei();
};

}  // namespace game
