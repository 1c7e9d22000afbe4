/*
 * Combines table rows with the player's saved progress to work out the level, value and price of a
 * hero's five properties. The rows supply values, prices and step counts for each level, while
 * progress is kept in PlayerUtils, so a row can be replaced without losing any. Property levels,
 * upgrade steps and fight value are saved per hero, role level and experience once for all heroes.
 * The role level decides which properties are unlocked and how far the one-key upgrade raises
 * them. Initialize has to load the tables before a hero can be looked up.
 */
#include "game/progression/heroes/RolePropertyManager.h"

#include "engine/core/Text.h"
#include "game/common/config/TableRows.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/settings/PlayerUtils.h"
#include "game/common/utility/StartUp.h"
#include "game/progression/equipment/Equipment.h"
#include "game/progression/purchase/PayTools.h"

namespace game {

REGISTER(LevelPropertyConfig)
REGISTER(PropertyUnlockLevel)
REGISTER(RoleProperty)
REGISTER(RolePropertyConfig)
REGISTER(FightValueConfig)
REGISTER(RolePropertyManager)

namespace {

// Pointers to members let GetRoleProperty and unlocked pick a property's fields by its ID, without
// a branch for each property.
struct Column {  // a property's name and its fields in the table
  const char* name;
  float LevelPropertyConfig::* value;
  std::string LevelPropertyConfig::* price;
  int PropertyUnlockLevel::* unlockLevel;
};
using Level = LevelPropertyConfig;
using Unlock = PropertyUnlockLevel;
// The position in this array is the property's ID, so the order must match RolePropertyId, and a
// new property needs the same position in both.
constexpr Column columns[] = {  // indexed by RolePropertyId
    {"攻击力", &Level::attackValue, &Level::attackPrice, &Unlock::attackUnlockLevel},
    {"暴击率", &Level::critRate, &Level::critRatePrice, &Unlock::critRateUnlockLevel},
    {"暴击伤害", &Level::critDemage, &Level::critDemagePrice, &Unlock::critDemageUnlockLevel},
    {"道具持续时间", &Level::propDuration, &Level::propDurationPrice, &Unlock::propDuratuonUnlockLevel},
    {"金币加成", &Level::coinAddition, &Level::coinAdditionPrice, &Unlock::coinAdditionUnlockLevel}};
// Returns null for an ID outside 0 to 4, so callers must check the result.
const Column* findColumn(int id) { return id >= 0 && id < int(std::size(columns)) ? &columns[id] : nullptr; }

}  // namespace

// ---- One property --------------------------------------------------------------------------------
std::shared_ptr<Item> RoleProperty::GetPriceItem() const { return parsePrice(price); }

// Saved progress is found by this key, so changing its format would put the properties back to
// level 1. Property 0 of hero 100 has the key "100ROLEPROPERTY0".
static std::string levelKey(int role, int id) { return std::to_string(role) + "ROLEPROPERTY" + std::to_string(id); }
static std::string stepsKey(int role, int id) {
  return std::to_string(role) + "PropertyUpgradeCount" + std::to_string(id);
}

std::string RolePropertyConfig::GetPropertyName(int id) {
  if (auto column = findColumn(id)) return column->name;
  VelkarLog::Error("id is out of range");
  return {};
}
// Searches by the row's own level number, so the order of the rows doesn't matter. The result
// points into `pConfigs` and must not outlive it.
const LevelPropertyConfig* RolePropertyConfig::GetLvelPropertyByLevel(int level) const {
  auto found = std::ranges::find(pConfigs, level, &LevelPropertyConfig::level);
  if (found != pConfigs.end()) return &*found;
  VelkarLog::Error("level is out of range");
  return nullptr;
}
// A level without a row gives null. An unknown property ID still gives an object, but its name,
// value, price and unlock level keep their defaults. `nowCount` isn't filled in.
std::shared_ptr<RoleProperty> RolePropertyConfig::GetRoleProperty(int propertyId, int _level) const {
  if (_level == -1) _level = GetPropertyLevel(propertyId);
  auto row = GetLvelPropertyByLevel(_level);
  if (!row) return nullptr;
  auto property = std::make_shared<RoleProperty>();
  property->id = propertyId;
  property->level = _level;
  property->upgradeCount = row->upgradeCount;
  property->Name = GetPropertyName(propertyId);
  if (auto column = findColumn(propertyId)) {
    property->value = row->*column->value;
    property->price = row->*column->price;
    property->unlockLevel = unLevel.*column->unlockLevel;
  } else {
    VelkarLog::Error(" id is out of range " + std::to_string(propertyId));
  }
  return property;
}
// Level 1 has no level before it, so it gives 0. If the value is 10 at level 2 and 12.5 at level
// 3, a property at level 3 gives 2.5.
float RolePropertyConfig::GetPropertyAdd(int propertyId) const {
  int level = GetPropertyLevel(propertyId);
  if (level <= 1) return 0;
  auto now = GetRoleProperty(propertyId, level), before = GetRoleProperty(propertyId, level - 1);
  return now && before ? now->value - before->value : 0;
}

int RolePropertyConfig::GetPropertyLevel(int id) const { return PlayerUtils::GetInt(levelKey(roleId, id), 1); }
void RolePropertyConfig::SetPropertyLevel(int id, int level) {
  if (level == GetPropertyLevel(id)) return;
  // Replaces any steps carried over from the last upgrade with the fixed count for the highest
  // level.
  if (level >= MaxLvel()) SetUpgradeCount(stepsAtMaxLevel, id);
  PlayerUtils::Save(levelKey(roleId, id), level);
  // Sent after saving, so listeners that ask for the level get the new one.
  GameEventDispatcher::dispatcherEvent(nullptr, UI_RolePropertyUpgradeEvent(id));
}
int RolePropertyConfig::GetUpgradeCount(int propertyId) const {
  return PlayerUtils::GetInt(stepsKey(roleId, propertyId), 0);
}
void RolePropertyConfig::SetUpgradeCount(int count, int propertyId) {
  PlayerUtils::Save(stepsKey(roleId, propertyId), count);
}
// Raises the property by at most one level per call and carries surplus steps over. If a level
// takes 5 steps and 3 are taken, adding 4 makes 7, so the level rises and 2 steps remain.
void RolePropertyConfig::AddUpgradeCount(int count, int propertyId) {
  int level = GetPropertyLevel(propertyId), steps = GetUpgradeCount(propertyId) + count;
  if (level >= MaxLvel()) return;
  auto row = GetLvelPropertyByLevel(level);
  if (!row) return;
  if (steps < row->upgradeCount) return SetUpgradeCount(steps, propertyId);
  // Must come before SetPropertyLevel, which overwrites the remainder with `stepsAtMaxLevel` if
  // the new level is the highest.
  SetUpgradeCount(steps - row->upgradeCount, propertyId);
  SetPropertyLevel(propertyId, level + 1);
}

// ---- Upgrading all properties at once ------------------------------------------------------------
std::vector<int> RolePropertyConfig::unlocked() const {
  std::vector<int> ids;
  for (int id = 0; auto& column : columns) {
    if (unLevel.*column.unlockLevel <= GetRoleLevel()) ids.push_back(id);
    ++id;
  }
  return ids;
}
// The limit is the current role level, not the last row of the table, so a finished property can
// appear here again once the role level rises.
std::vector<int> RolePropertyConfig::GetUnMaxProperty() const {
  auto ids = unlocked();
  std::erase_if(ids, [&](int id) { return GetPropertyLevel(id) >= GetRoleLevel(); });
  return ids;
}
// A row holds the price and steps for leaving its level, so the entry for level 2 is the upgrade
// from 2 to 3. A property at level 2 with role level 4 gives entries for levels 2 and 3.
std::vector<std::shared_ptr<RoleProperty>> RolePropertyConfig::missingLevels() const {
  std::vector<std::shared_ptr<RoleProperty>> levels;
  for (int id : GetUnMaxProperty())
    for (int level = GetPropertyLevel(id); level < GetRoleLevel(); ++level)
      if (auto property = GetRoleProperty(id, level)) levels.push_back(property);
  return levels;
}
// Adds up step price times step count, converting diamonds into coins: 5 steps at 100 coins add
// 500, and 3 steps at 2 diamonds add 6000. A missing price or another currency is logged and adds
// nothing.
int RolePropertyConfig::GetOneKeyUpgradePrice() const {
  constexpr int coinsPerDiamond = 1000;
  int coins = 0;
  for (auto& level : missingLevels()) {
    auto price = level->GetPriceItem();
    ItemID currency = price ? ItemID(price->itemId) : ItemID::None;
    if (currency == ItemID::Coin)
      coins += price->Count() * level->upgradeCount;
    else if (currency == ItemID::Diamond)
      coins += price->Count() * level->upgradeCount * coinsPerDiamond;
    else
      VelkarLog::Error("这个人物属性的价格既不是金币也不是钻石");
  }
  return coins;
}
int RolePropertyConfig::GetOnekeyUpgradeCount() const {
  int steps = 0;
  for (auto& level : missingLevels()) steps += level->upgradeCount;
  for (int id : unlocked()) steps -= GetUpgradeCount(id);
  return steps;
}
// Puts the whole upgrade up for sale and leaves the raising of levels to the `grant` callback.
// True means that the sale was started, not that the player has paid. `role` is used only for the
// log; the upgrade goes to this object's own hero.
bool RolePropertyConfig::OnekeyUpgradeProperty(int role, PayPos pos) {
  constexpr int propertyUpgradeItem = 1010, maxTopUp = 500000;
  LogSender::SaveIntentPayInfo(PayReason::Upgrade_Role, propertyUpgradeItem, GetRoleLevel(), role, pos, "");
  // The discounted price is cut to whole coins: 1000 becomes 800, while 1 becomes 0 and so counts
  // as nothing to upgrade.
  int fullPrice = GetOneKeyUpgradePrice(), price = int(float(fullPrice) * GetOneKeyDisCount());
  if (price < 1) return false;
  // Captures the hero's ID, not this object, and looks the row up when it runs, because a table
  // update may have replaced it by then. The fight value grows by the full price, not the
  // discounted one.
  auto give = [=, own = roleId] {
    auto hero = RolePropertyManager::instance->GetRoleProperty(own);
    if (!hero) return;
    hero->AddFightValue(fullPrice);
    for (int id : hero->GetUnMaxProperty()) hero->SetPropertyLevel(id, hero->GetRoleLevel());
  };
  PayTools::Sell({.type = ChargeType::NONE,
                  .itemId = propertyUpgradeItem,
                  .price = PayPrice(*ItemManager::instance->CloneItem(int(ItemID::Coin), price)),
                  .topUpAmount = std::min(price, maxTopUp),
                  .grant = give});
  return true;
}

// ---- Role level ----------------------------------------------------------------------------------
static constexpr const char *roleLevelKey = "roleLvelInProperty", *experienceKey = "rolePropertyExperence";

int RolePropertyConfig::GetRoleLevel() const { return PlayerUtils::GetInt(roleLevelKey, 1); }
void RolePropertyConfig::SetRoleLevel(int level) {
  constexpr ItemID roleLevelItem{2002};
  if (level > MaxLvel() || level <= GetRoleLevel()) return;
  PlayerUtils::Save(roleLevelKey, level);
  GameEventDispatcher::dispatcherEvent(nullptr, ItemUpgradeEvent(roleLevelItem));
}
int RolePropertyConfig::Experience() const { return PlayerUtils::GetInt(experienceKey, 0); }
void RolePropertyConfig::SetExperience(int experience) { PlayerUtils::Save(experienceKey, experience); }
// Can raise several levels in one call. If levels 1 and 2 need 100 and 200, a new player who gains
// 350 reaches level 3 with 50 left. The remainder is saved once, when the loop ends.
void RolePropertyConfig::AddExperence(int exNum) {
  constexpr int experienceAtMaxLevel = 3900;
  int experience = Experience() + exNum, level = GetRoleLevel();
  while (level < MaxLvel()) {
    auto row = GetLvelPropertyByLevel(level);
    if (!row || experience < row->experence) return SetExperience(experience);
    experience -= row->experence;
    SetRoleLevel(++level);
  }
  // Reached only at the highest level, where a fixed amount replaces whatever has been collected.
  SetExperience(experienceAtMaxLevel);
}

// ---- Fight value ---------------------------------------------------------------------------------
static std::string fightValueKey(int role) { return std::to_string(role) + "RoleFightValue"; }

// Until a value is saved, the default depends on the hero's ID: 5 for hero 100, 10 for hero 101.
int RolePropertyConfig::FightValue() const { return PlayerUtils::GetInt(fightValueKey(roleId), 5 * roleId - 495); }
void RolePropertyConfig::SetFightValue(int value) { PlayerUtils::Save(fightValueKey(roleId), value); }
// Adds 30% of the coins plus 15, cut to a whole number: 1000 coins add 315.
void RolePropertyConfig::AddFightValue(int coinCount) {
  SetFightValue(FightValue() + int(float(coinCount) * 0.3f + 15));
}

// A single unreadable entry throws, so InitData then stops before the lists that follow.
static std::vector<float> readNumbers(const std::string& text) {
  std::vector<float> numbers;
  for (auto& part : splitText(text, ',')) {
    numbers.push_back(0);
    if (!readText(numbers.back(), part)) throw std::invalid_argument("invalid number '" + part + "' in a list");
  }
  return numbers;
}
void FightValueConfig::InitData() {
  base_value = readNumbers(BaseValue);
  pet_addition = readNumbers(PetAddition);
  device_addition = readNumbers(DeviceAddition);
  weapon_addition = readNumbers(WeaponAddition);
}
float FightValueConfig::GetBaseValue(int RoleLevel) const { return atLevel(base_value, RoleLevel); }
float FightValueConfig::GetPetAddition(int PetLevel) const { return atLevel(pet_addition, PetLevel); }
float FightValueConfig::GetDeviceAddition(int DeviceLevel) const { return atLevel(device_addition, DeviceLevel); }
float FightValueConfig::GetWeaponAddition(int WeaponLevel) const { return atLevel(weapon_addition, WeaponLevel); }
// Passes the length of each list as the level, so a list with 30 entries is read at level 30.
float FightValueConfig::GetTotalValue() const {
  auto last = [](auto& values) { return atLevel(values, int(values.size())); };
  return last(base_value) + last(pet_addition) + last(device_addition) + last(weapon_addition);
}

// ---- All heroes ----------------------------------------------------------------------------------
static StartUp start(StartStep::RolePropertyManager, [] {
  // `instance` is set in onCreate, so it is null if the component hasn't been created yet.
  if (RolePropertyManager::instance) RolePropertyManager::instance->Initialize();
});
// Runs at startup and again after table updates. The fight value rows need InitData because their
// lists arrive as text, while the getters read the parsed vectors.
void RolePropertyManager::Initialize() {
  loadRows(propertyTable, roleProConfigs, nullptr, this, &RolePropertyManager::OnCfgUpdate,
           &RolePropertyConfig::roleId);
  loadRows(fightTable, fightValueConfigs, &FightValueConfig::InitData, this, &RolePropertyManager::OnCfgUpdate,
           &FightValueConfig::RoleId);
}
void RolePropertyManager::OnCfgUpdate(const std::string& cfgName) {
  if (cfgName == propertyTable || cfgName == fightTable) Initialize();
}
std::shared_ptr<FightValueConfig> RolePropertyManager::GetFightValueConfig(int roleId) const {
  return findRow(fightValueConfigs, &FightValueConfig::RoleId, roleId);
}
// The shared pointer keeps the row alive for the caller even if a reload replaces the list.
std::shared_ptr<RolePropertyConfig> RolePropertyManager::GetRoleProperty(int roleId) const {
  auto hero = findRow(roleProConfigs, &RolePropertyConfig::roleId, roleId);
  if (!hero) VelkarLog::Error("can not find property " + std::to_string(roleId));
  return hero;
}
// Role level and experience are saved without a hero ID, so one hero's object can stand for all.
// The first hero's row supplies the experience needed per level; without that row, the experience
// is dropped.
void RolePropertyManager::AddExerperience(int exNum) {
  if (auto first = GetRoleProperty(firstHeroId)) first->AddExperence(exNum);
}
int RolePropertyManager::GetRoleLevel() const {
  auto first = GetRoleProperty(firstHeroId);
  return first ? first->GetRoleLevel() : 1;
}
int RolePropertyManager::GetExperence() const {
  auto first = GetRoleProperty(firstHeroId);
  return first ? first->Experience() : 0;
}
// Also true for an unknown hero, and for one whose unlocked properties have merely caught up with
// the role level.
bool RolePropertyManager::IsRolePropertyMaxLevel(int roleId) const {
  auto hero = GetRoleProperty(roleId);
  return !hero || hero->IsAllPropertyMaxLevel();
}
std::vector<int> RolePropertyManager::GetUnmaxProperty(int roleId) const {
  auto hero = GetRoleProperty(roleId);
  return hero ? hero->GetUnMaxProperty() : std::vector<int>();
}
Ref<SceneObject> RolePropertyManager::GetRolePropertyPrefab(Ref<SceneObject> parent) const {
  return spawnModel("UI/RolePropertyPrefab", parent);
}

}  // namespace game
