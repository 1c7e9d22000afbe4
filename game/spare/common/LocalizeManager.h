// Strings that depend on the distribution channel. They are stored in the table "localize".
#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/core/Names.h"
#include "engine/core/Type.h"

namespace game {

struct LocalizeItem {
  RECORD(LocalizeItem, key, value)
  std::string key, value;
};
struct Localize {
  RECORD(Localize, channel, items)
  std::string channel;
  std::vector<LocalizeItem> items;
};

class LocalizeManager {
 public:
  // Other channels fall back on this channel's strings.
  static constexpr const char* DefaultChannel = "9999999";
  static std::string GetString(const std::string& key, const std::string& defaultVal);
  static void CreateDefault();                           // writes a sample table
  static void CreateResCls(const std::string& clsPath);  // writes all keys to Res.h in the folder `clsPath`

 private:
  using Texts = std::map<std::string, std::string>;
  struct Maps;
  static const Maps& maps();
};

}  // namespace game
