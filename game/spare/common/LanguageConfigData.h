/*
 * Holds the language list as plain records, each a tag with a path, plus an index that starts at
 * 0.
 */
#pragma once
#include <string>

#include "engine/core/Names.h"

namespace game {

struct LanguageConfigItem {
  RECORD(LanguageConfigItem, tag, path)
  std::string tag, path;
};

// The available languages.
struct LanguageConfigData {
  RECORD(LanguageConfigData, usedIndex, languageConfigs)
  int usedIndex = 0;
  std::vector<LanguageConfigItem> languageConfigs;
};

}  // namespace game
