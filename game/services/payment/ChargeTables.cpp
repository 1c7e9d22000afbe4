#include "game/services/payment/ChargeTables.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Program.h"
#include "engine/core/Text.h"
#include "engine/data/Files.h"
#include "game/common/config/FileUtil.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/log/Log.h"
#include "game/services/payment/PaymentManager.h"

namespace game {

REGISTER(chargeConfig)
REGISTER(ChargeItemContent)
REGISTER(ChargeItemTmp)
REGISTER(ChargeTables)

ChargeItem ChargeItemTmp::Parse() const {
  ChargeItem item{id, itemId, type, tag};
  for (auto& entry : splitText(content, ',')) {
    if (entry.empty()) continue;
    auto fields = splitText(entry, '_');
    auto field = [&](size_t i) {
      int n = 0;
      return i < fields.size() && readText(n, fields[i]) ? n : 0;
    };
    item.content.push_back({field(0), field(1), field(2)});
  }
  return item;
}

// Maps each variant that `tableVariant` has chosen to its original table, such as "pay_config-vios" to "pay_config".
static std::map<std::string, std::string> baseTables;
std::string baseTable(const std::string& name) {
  auto chosen = baseTables.find(name);
  return chosen == baseTables.end() ? name : chosen->second;
}
std::string tableVariant(const std::string& name, const std::vector<std::string>& tags) {
  for (auto& tag : tags) {
    std::string variant = name + "-v" + tag;
    if (tag.empty() || !Files::isSafeName(tag) || !FileUtil::HasCfg(variant)) continue;
    baseTables[variant] = baseTable(name);
    return variant;
  }
  return name;
}

// ---- Loading -------------------------------------------------------------------------------------------
void ChargeTables::Initialize(const std::string& cardSymbol) {
  std::string script = GameDataManager::getValstr(G_DataType::Channel_ScriptDefineSymbol);
  Log::e("ScriptDefineSymbol => " + script);
  bool isIos = Program::platform == Platform::IPhone;
  for (auto* name : {&chargesFileName, &chargesForItemFileName}) {
    *name = tableVariant(baseTable(*name), {cardSymbol, script});
    if (isIos) *name = tableVariant(*name, {"ios"});
    Log::d((name == &chargesFileName ? "chargesFileName=" : "chargesForItemFileName=") + *name);
  }
  ChargesForItemsConfigLoadResult();
  ChagesConfigLoadResult();
}

void ChargeTables::OnCfgUpgrade(const std::string& cfgName) {
  if (cfgName == chargesFileName) ChagesConfigLoadResult();
  if (cfgName == chargesForItemFileName) ChargesForItemsConfigLoadResult();
}

static void logDuplicate(const std::string& table, int id) {
  engine::Log::error("duplicate ID " + std::to_string(id) + " in table " + table + ", using the first row");
}

void ChargeTables::ChargesForItemsConfigLoadResult() {
  std::vector<ChargeItemTmp> records;
  FileUtil::loadConfig(chargesForItemFileName, records, this, &ChargeTables::OnCfgUpgrade);
  if (records.empty()) return engine::Log::error("加载 " + chargesForItemFileName + "__出错，请修正");
  chargeIdToInfoMap.clear();
  chargeTypeToChageIdMap.clear();
  tagsToChargeIdMap.clear();
  for (auto& record : records) {
    auto item = std::make_shared<const ChargeItem>(record.Parse());
    if (!chargeIdToInfoMap.emplace(item->id, item).second) {
      logDuplicate(chargesForItemFileName, item->id);
      continue;
    }
    tagsToChargeIdMap.emplace(item->tag, item);
    chargeTypeToChageIdMap[ChargeType(item->type)].push_back(item->id);
    chargeTypeToChageIdMap[ChargeType::ALL].push_back(item->id);
  }
}

void ChargeTables::ChagesConfigLoadResult() {
  std::vector<chargeConfig> records;
  FileUtil::loadConfig(chargesFileName, records, this, &ChargeTables::OnCfgUpgrade);
  if (records.empty()) return engine::Log::error("加载 " + chargesFileName + "__出错，请修正");
  configs.clear();
  for (auto& record : records) {
    record.Init();
    if (!configs.emplace(record.chargeId, std::make_shared<const chargeConfig>(record)).second)
      logDuplicate(chargesFileName, record.chargeId);
  }
}

// ---- Lookups -------------------------------------------------------------------------------------------
template <class Map, class Key> static typename Map::mapped_type find(const Map& map, const Key& key) {
  auto found = map.find(key);
  return found == map.end() ? typename Map::mapped_type() : found->second;
}
ChargeTables::ChargeConfigPtr ChargeTables::getChargeItem(int chargeId) const { return find(configs, chargeId); }
ChargeTables::ChargeItemPtr ChargeTables::FindChargeItemByTag(const std::string& tag) const {
  return find(tagsToChargeIdMap, tag);
}

static bool isUpgrade(ChargeType type) { return type == ChargeType::UPGRADE || type == ChargeType::ONEKEY_UPGRADE; }

// Returns the row of the table "item_charge" for a purchase:
// - upgrades: a copy of the first row of that type, with the given `itemId`
// - packs: the first row of that type
// - other types: the item's row or, if there is none, the last row of that type
ChargeTables::ChargeItemPtr ChargeTables::findChargeItem(ChargeType type, int itemId) const {
  auto ids = chargeTypeToChageIdMap.find(type);
  if (ids == chargeTypeToChageIdMap.end()) return {};
  auto item = [&](int id) { return chargeIdToInfoMap.at(id); };
  if (isUpgrade(type)) {
    auto raised = std::make_shared<ChargeItem>(*item(ids->second.front()));
    raised->itemId = itemId;
    return raised;
  }
  if (type == ChargeType::MULTIPLE) return item(ids->second.front());
  for (int id : ids->second)
    if (item(id)->itemId == itemId) return item(id);
  return item(ids->second.back());
}

static auto findSufficientEntry(const ChargeItem& item, ChargeType type, int itemId, int nums) {
  return std::find_if(item.content.begin(), item.content.end(), [&](auto& entry) {
    return entry.nums >= nums && (type == ChargeType::ITEM || entry.itemId == itemId);
  });
}

ChargeTables::ChargeItemPtr ChargeTables::findNearestChargeItem(int itemId, int nums, ChargeType type,
                                                                std::optional<ChargeItemContent>* entry) const {
  auto item = findChargeItem(type, itemId);
  if (!item) return {};
  auto found = type == ChargeType::MULTIPLE ? item->content.begin() : findSufficientEntry(*item, type, itemId, nums);
  if (found == item->content.end()) {
    Log::d("没有找到匹配的计费点，将选择最合适的一个值(最大值)");
    if (type == ChargeType::ITEM && !item->content.empty()) --found;
  }
  if (entry) *entry = found == item->content.end() ? std::nullopt : std::optional(*found);
  return item;
}

ChargeTables::ChargeConfigPtr ChargeTables::getChargeConfig(ChargeType type, int itemId, int nums) const {
  auto item = type == ChargeType::ITEM || isUpgrade(type) ? findChargeItem(type, itemId) : nullptr;
  if (!item) return {};
  auto found = findSufficientEntry(*item, type, itemId, nums);
  return found == item->content.end() ? nullptr : getChargeItem(found->chargeId);
}
ChargeTables::ChargeConfigPtr ChargeTables::FindChargeConfig(ChargeType type, int, int, const std::string& tag) const {
  auto item = type == ChargeType::MULTIPLE ? FindChargeItemByTag(tag) : nullptr;
  return item && !item->content.empty() ? getChargeItem(item->content.front().chargeId) : nullptr;
}

ChargeTables::ChargeItemPtr ChargeTables::findItemByCharge(int chargeId) const {
  for (auto& [id, item] : chargeIdToInfoMap)
    for (auto& entry : item->content)
      if (entry.chargeId == chargeId) return item;
  return {};
}

bool ChargeTables::HasChargeInfo(ChargeType type, ItemID itemId, int count) const {
  auto item = findNearestChargeItem(int(itemId), count, type);
  if (!item || !(isUpgrade(type) || (type == ChargeType::ITEM && item->itemId == int(itemId)))) return false;
  return std::any_of(item->content.begin(), item->content.end(), [&](auto& entry) {
    return entry.nums == count && (type == ChargeType::ITEM || entry.itemId == int(itemId));
  });
}

static float priceOf(const ChargeTables::ChargeConfigPtr& charge) { return charge ? charge->money : -1; }
static float findPrice(ChargeType type, int itemId, int nums) {
  return PaymentManager::instance ? priceOf(PaymentManager::instance->getChargeConfig(type, itemId, nums)) : -1;
}
float ChargeTables::FindItemBuyMoney(int itemId, int count) { return findPrice(ChargeType::ITEM, itemId, count); }
float ChargeTables::FindItemUpgradeMoney(int itemId, int level) {
  return findPrice(ChargeType::UPGRADE, itemId, level);
}
float ChargeTables::FindItemQuickUpgradeMoney(int itemId) { return findPrice(ChargeType::ONEKEY_UPGRADE, itemId, 1); }
float ChargeTables::FindGiftMoney(const std::string& giftTag) {
  auto payment = PaymentManager::instance;
  return payment ? priceOf(payment->FindChargeConfig(ChargeType::MULTIPLE, 0, 0, giftTag)) : -1;
}

}  // namespace game
