#include "game/common/gamedata/ItemManager.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "game/common/config/TableRows.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/log/Log.h"
#include "game/common/settings/PlayerUtils.h"

namespace game {

REGISTER(ItemManager)
Ref<ItemManager> ItemManager::instance;

static constexpr const char* loadCountKey = "item_config_load_times";

static int sum(int64_t a, int64_t b) { return int(clamp<int64_t>(a + b, INT32_MIN, INT32_MAX)); }

void ItemManager::onCreate() {
  object().keepOnLoad();
  if (instance) return;
  instance = this;
  loadItems();
}

void ItemManager::loadItems() {
  std::vector<Item> table;
  FileUtil::loadConfig("items", table);
  addMissingRows("items", table, &Item::itemId, MissingRows::All);
  ItemDic.reserve(table.size());
  for (auto& record : table) {
    auto item = std::make_shared<Item>(record);
    item->Init();
    if (!ItemDic.emplace(item->itemId, item).second) {
      engine::Log::error("duplicate ID " + std::to_string(item->itemId) + " in table items, using the first row");
      continue;
    }
    items_.push_back(item);
    if (!item->tag.empty()) itemsByTag[item->tag].push_back(item);
  }
}

ItemManager::ItemPtr ItemManager::find(int id) const {
  auto found = ItemDic.find(id);
  return found == ItemDic.end() ? nullptr : found->second;
}
ItemManager::ItemPtr ItemManager::GetItem(int id) const {
  auto item = find(id);
  return item ? item : std::make_shared<Item>(id);
}
const std::vector<ItemManager::ItemPtr>* ItemManager::getItemsByTag(const std::string& tag) const {
  auto found = itemsByTag.find(tag);
  return found == itemsByTag.end() ? nullptr : &found->second;
}

bool ItemManager::UseItem(int id, int num) {
  if (GetItem(id)->Count() < num) return false;
  DealAddItem(id, sum(0, -int64_t(num)), true);
  return true;
}
bool ItemManager::UseItemWithoutLog(int id, int num) {
  if (GetItem(id)->Count() < num) return false;
  DealAddItem(id, sum(0, -int64_t(num)), false);
  return true;
}
bool ItemManager::UseItems(const std::vector<ItemPtr>& items) {
  std::unordered_map<int, int> wanted;  // total by ID, because `items` may contain an ID more than once
  for (auto& item : items) wanted[item->itemId] = sum(wanted[item->itemId], item->Count());
  for (auto& [id, num] : wanted)
    if (GetItem(id)->Count() < num) return false;
  for (auto& item : items) UseItem(item->itemId, item->Count());
  return true;
}

void ItemManager::DealAddItem(int id, int num, bool sendLog) {
  auto item = find(id);
  if (!item) return Log::w("Don't have item with id :" + std::to_string(id));
  item->SetCount(sum(item->Count(), num));
  item->Save();
  if (auto lacking = missingItemTables.find(id); lacking != missingItemTables.end() && item->Count() > 0)
    FileUtil::ReloadConfig(missingItemTables.extract(lacking).mapped());
  mItemCountChangeEvent.itemId = ItemID(id);
  mItemCountChangeEvent.isConsume = num < 0;
  mItemCountChangeEvent.needSendLog = sendLog;
  mItemCountChangeEvent.nums = num;
  GameEventDispatcher::dispatcherEvent(nullptr, mItemCountChangeEvent);
}
void ItemManager::addSecretly(int id, int num) {
  auto item = find(id);
  if (!item) return Log::w("Don't have item with id :" + std::to_string(id));
  item->secretCount = sum(item->secretCount, num);
  item->Save();
}
void ItemManager::revealItems() {
  for (auto& item : items_)
    if (int num = std::exchange(item->secretCount, 0)) AddItem(item->itemId, num);
}

void ItemManager::UpgradeItem(int id, int levels) {
  auto item = find(id);
  if (!item) return Log::w("Don't have item with id :" + std::to_string(id));
  int before = item->Level(), highest = HighestLevel(*item), level = sum(before, levels);
  item->SetLevel(highest && levels > 0 ? std::min(level, std::max(highest, before)) : level);
  item->Save();
  mItemUpgradeEvent.itemId = ItemID(id);
  GameEventDispatcher::dispatcherEvent(nullptr, mItemUpgradeEvent);
}
void ItemManager::UpgradeItemTo(int id, int levelTo) { UpgradeItem(id, sum(levelTo, -int64_t(GetItem(id)->Level()))); }

ItemManager::ItemPtr ItemManager::CloneItem(int id, int level, int count) const {
  auto original = GetItem(id), copy = std::make_shared<Item>(id);
  copy->name = original->name;
  copy->spriteName = original->spriteName;
  copy->description = original->description;
  copy->price = original->price;
  copy->quality = original->quality;
  copy->tag = original->tag;
  copy->SetLevel(level);
  copy->SetCount(count);
  return copy;
}

std::string ItemManager::GetItemDataString() const {
  std::string text;
  for (auto& item : items_)
    if (int count = item->Count(); count > 0)
      text += std::to_string(item->itemId) + "_" + std::to_string(count) + "_" + std::to_string(item->Level()) + ",";
  return text;
}

bool ItemManager::IsFristLoadItemConfig() const { return PlayerUtils::GetInt(loadCountKey, 0) <= 0; }
void ItemManager::AddItemConfigLoadTimes() {
  PlayerUtils::Save(loadCountKey, sum(PlayerUtils::GetInt(loadCountKey, 0), 1));
}

}  // namespace game
