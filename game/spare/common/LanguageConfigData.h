#pragma once
#include <string>

#include "engine/core/Names.h"

namespace game {

struct LanguageConfigItem {
  RECORD(LanguageConfigItem, tag, path)
  std::string tag, path;
};
struct LanguageConfigData {  // the languages there are
  RECORD(LanguageConfigData, usedIndex, languageConfigs)
  int usedIndex = 0;
  std::vector<LanguageConfigItem> languageConfigs;
};

}  // namespace game
