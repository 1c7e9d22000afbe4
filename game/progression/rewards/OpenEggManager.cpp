/*
 * Picks rewards from a table that is grouped by source and then by `itemId`. LoadConfig parses the
 * rows and builds the groups, so Initialize has to run before the first draw. GetOpenEggItem isn't
 * random: it goes through the rows of a group in table order, and its cursor is kept in the
 * settings, so the sequence continues after a restart. GetSingleItem is random, uses only the
 * first row of group 0 and leaves the cursor alone.
 */
#include "game/progression/rewards/OpenEggManager.h"

#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "game/common/config/FileUtil.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/settings/PlayerUtils.h"
#include "game/common/utility/GameUtil.h"

namespace game {

REGISTER(OpenEggItem)
REGISTER(OpenEggPriceCfg)
REGISTER(OpenEggManager)

// ---- Rows ----------------------------------------------------------------------------------------
// Returns 0 if the part is missing or isn't a number.
static int numberAt(const std::vector<std::string>& parts, size_t i) {
  int number = 0;
  return i < parts.size() && readText(number, parts[i]) ? number : 0;
}
void OpenEggItem::Parse() {
  items.clear();
  for (auto& entry : splitText(content, ',')) {
    auto parts = splitText(entry, '_');
    int reward = numberAt(parts, 0), count = numberAt(parts, 1), weight = numberAt(parts, 2);
    // The weight is stored as the item's level, which GetSingleItem reads back: "2_800_30" gives
    // item 2 with count 800 and level 30. Entries without a positive ID are skipped.
    if (reward > 0) items.push_back(ItemManager::instance->CloneItem(reward, weight, count));
  }
}
static std::shared_ptr<Item> readPrice(const std::string& text) {
  auto parts = splitText(text, '_');
  int currency = numberAt(parts, 0), count = numberAt(parts, 1);
  // "1_160" means 160 of item 1, while "-1_6" has no positive item ID and becomes an amount of 6
  // in real money.
  if (currency > 0) return ItemManager::instance->CloneItem(currency, count);
  auto money = std::make_shared<Item>(-1);
  money->SetCount(count);
  return money;
}
void OpenEggPriceCfg::Parse() {
  normalPrice = readPrice(priceInNormal);
  superPrice = readPrice(priceInSuper);
}

// ---- Tables --------------------------------------------------------------------------------------
OpenEggManager& OpenEggManager::Instance() {
  static OpenEggManager all;
  return all;
}
void OpenEggManager::Initialize(std::shared_ptr<OpenEggInf> inf) {
  mInf = std::move(inf);
  LoadConfig();
}
void OpenEggManager::LoadConfig() {
  auto reload = [](const std::string& table) { Instance().OnCfgUpdate(table); };
  std::vector<OpenEggItem> rows;
  FileUtil::loadConfig(contents, rows, reload);
  // If no rows were loaded, keep the old ones. Otherwise clear them first, because the loop below
  // appends, and a reload would double each group.
  if (!rows.empty()) items.clear();
  for (auto& row : rows) {
    row.Parse();
    row.itemId = std::max(row.itemId, -1);
    items[row.type][row.itemId].push_back(std::make_shared<OpenEggItem>(row));
  }
  std::vector<OpenEggPriceCfg> priceRows;
  FileUtil::loadConfig(prices, priceRows, reload);
  if (!priceRows.empty()) priceMap.clear();
  for (auto& priceRow : priceRows) {
    priceRow.Parse();
    priceMap[priceRow.type] = priceRow;
  }
}
void OpenEggManager::OnCfgUpdate(const std::string& table) {
  if (table == contents) LoadConfig();
}
const OpenEggManager::Rows& OpenEggManager::rows(OpenEggFrom from, int itemId) const {
  // The function returns a reference, so the empty list for unknown keys must outlive the call.
  static const Rows none;
  auto source = items.find(int(from));
  if (source == items.end()) return none;
  auto found = source->second.find(itemId);
  return found == source->second.end() ? none : found->second;
}

// ---- Draws ---------------------------------------------------------------------------------------
static std::string cursorKey(OpenEggFrom from, int itemId) {
  return "open_egg_cursor_" + toString(from) + "__" + std::to_string(itemId) + "____";
}
int OpenEggManager::GetCursor(OpenEggFrom from, int itemId) const {
  int count = int(rows(from, itemId).size());
  // The remainder makes the cursor wrap around: with three rows, a saved 3 means row 0. It also
  // keeps the index valid if the table has become shorter, so a saved 5 gives row 2.
  return count ? std::max(PlayerUtils::GetInt(cursorKey(from, itemId), 0), 0) % count : 0;
}
void OpenEggManager::AddCursor(OpenEggFrom from, int itemId) {
  PlayerUtils::Save(cursorKey(from, itemId), GetCursor(from, itemId) + 1);
}
std::shared_ptr<OpenEggItem> OpenEggManager::GetOpenEggItem(OpenEggFrom from, int itemId) {
  auto& packs = rows(from, itemId);
  if (packs.empty()) return nullptr;
  // Read the cursor before advancing it, or the first row would be skipped on the first draw.
  auto pack = packs[size_t(GetCursor(from, itemId))];
  AddCursor(from, itemId);
  return pack;
}
std::shared_ptr<Item> OpenEggManager::GetSingleItem(OpenEggFrom from) const {
  auto& chances = rows(from, 0);
  if (chances.empty() || chances[0]->items.empty()) return nullptr;
  auto& rewards = chances[0]->items;
  std::vector<int> weights;
  for (auto& reward : rewards) weights.push_back(reward->Level());
  // The result is an index into `weights`, which works for `rewards` because both have the same
  // order.
  return rewards[size_t(GameUtil::GetIDByRateArray(weights, Random::range(0, 100)))];
}

}  // namespace game
