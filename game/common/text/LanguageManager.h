// Looks up strings of the user interface by key. They are loaded from content/Language/LanguageConfig.txt, which
// consists of lines in the form "key=value". "/n" in a value is a line break.
#pragma once
#include <map>
#include <string>

#include "engine/core/Names.h"
#include "engine/core/Type.h"

namespace game {

class LanguageManager {
 public:
  RECORD(LanguageManager, isInit, GetString, HasString, AddString, RemoveString, GetCount)
  static constexpr const char *configPath = "Language/LanguageConfig", *NEW_LINE_STR = "/n";
  static inline bool isInit = false;

  // If the key is missing, logs an error and returns an empty string.
  static std::string GetString(const std::string& _key);
  static bool HasString(const std::string& _key);  // also logs an error if the key is missing
  static void AddString(const std::string& _key, const std::string& _value);  // logs an error if the key exists
  static void RemoveString(const std::string& _key);
  static const std::map<std::string, std::string>& GetAll();
  static int GetCount();
  static const std::string& GetTextResource();
  static void Init();
  static void CheckInit();

 private:
  static void LoadLocalConfig();
  static inline std::string data;
  static inline std::map<std::string, std::string> lanDic;
};

}  // namespace game
