// The interface's texts by key, from the lines "key=value" of content/Language/LanguageConfig.txt.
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

  // A missing key is logged and reads as the empty text.
  static std::string GetString(const std::string& _key);
  static bool HasString(const std::string& _key);
  static void AddString(const std::string& _key, const std::string& _value);  // the first text of a key stays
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
