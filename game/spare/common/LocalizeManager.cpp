/*
 * Looks up strings by key for the current distribution channel, with the default channel as a
 * second source. The table is loaded once, on the first lookup, and split into two maps that later
 * lookups share. Two further functions write files: a sample table, and a header with one constant
 * per key.
 */
#include "game/spare/common/LocalizeManager.h"

#include <set>

#include "engine/data/Files.h"
#include "game/common/config/FileUtil.h"
#include "game/common/gamedata/GameDataManager.h"

namespace game {

REGISTER(LocalizeItem)
REGISTER(Localize)

static constexpr const char* table = "localize";

struct LocalizeManager::Maps {
  Texts mLocalizeMap, mDefaultLocalizeMap;  // strings for the current channel and the default channel
  Maps() {
    std::vector<Localize> all;
    FileUtil::loadConfig(table, all);
    std::string channel = GameDataManager::getValstr(G_DataType::Channel_ID);
    for (auto& entry : all) {
      if (entry.channel != channel && entry.channel != DefaultChannel) continue;
      // If the current channel is the default one, its entries go to mLocalizeMap and the other
      // map stays empty.
      auto& map = entry.channel == channel ? mLocalizeMap : mDefaultLocalizeMap;
      // emplace keeps the first value when a key occurs twice in a channel.
      for (auto& item : entry.items) map.emplace(item.key, item.value);
    }
  }
};
const LocalizeManager::Maps& LocalizeManager::maps() {
  // Built once, so a later change of channel or table has no effect until the program restarts.
  static const Maps loaded;
  return loaded;
}

std::string LocalizeManager::GetString(const std::string& key, const std::string& defaultVal) {
  // An empty string counts as missing: with "" in the current channel and "Shop" in the default
  // channel, the result is "Shop".
  for (auto* map : {&maps().mLocalizeMap, &maps().mDefaultLocalizeMap})
    if (auto found = map->find(key); found != map->end() && !found->second.empty()) return found->second;
  return defaultVal;
}

void LocalizeManager::CreateDefault() {
  std::vector<Localize> sample(2);
  for (auto& channel : sample) channel.items.resize(2);
  FileUtil::writeConfigToFile(table, sample, false);
}
void LocalizeManager::CreateResCls(const std::string& clsPath) {
  std::vector<Localize> all;
  FileUtil::loadConfig(table, all);
  // The set drops keys repeated across channels and sorts them, so the output order is stable.
  std::set<std::string> keys;
  for (auto& channel : all)
    for (auto& item : channel.items) keys.insert(item.key);
  std::string text = "#pragma once\n\nstruct Res {\n";
  // The key is pasted in unchanged as the constant's name, so it must be a valid C++ identifier.
  for (auto& key : keys) text += "  static constexpr const char* " + key + " = \"" + key + "\";\n";
  Files::write(clsPath + "/Res.h", text + "};\n");
}

}  // namespace game
