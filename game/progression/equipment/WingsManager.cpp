/*
 * Keeps the table of wings in memory and combines it with the player's items to tell which wings
 * are owned and at what level. `onCreate` publishes the manager and loads the rows, and a report
 * that the table has changed loads them again. The ownership checks use the number of rows as the
 * length of the ID range from 500, so the rows' IDs must follow one another without gaps.
 */
#include "game/progression/equipment/WingsManager.h"

#include "game/common/config/ConfigAnalyse.h"
#include "game/common/config/TableRows.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/progression/equipment/Equipment.h"

namespace game {

REGISTER(WingsConfig)
REGISTER(WingsManager)

void WingsConfig::InitData() {
  ConfigAnalyse::StrToIntArry(LevelUpPrices, upgradePrices);
  ConfigAnalyse::StrToIntArry(LevelValues, levelValues);
}
int WingsConfig::GetLevelValue(int level) const { return atLevel(levelValues, level); }
int WingsConfig::GetCurLevelValue() const { return GetLevelValue(ownedLevel(m_WingsId)); }
// The last upgrade starts at level 4, so level 5 reads the entry for level 4 and not one beyond
// it.
int WingsConfig::GetLevelUpgradePrice(int level) const { return atLevel(upgradePrices, std::min(level, 4)); }

void WingsManager::onCreate() {
  instance = this;
  loadData();
}
void WingsManager::loadData() {
  loadRows(table, configList, &WingsConfig::InitData, this, &WingsManager::OnLoadDataEnd, &WingsConfig::m_WingsId,
           MissingRows::Owned);
}
void WingsManager::OnLoadDataEnd(const std::string& cfgName) {
  if (cfgName == table) loadData();
}

std::shared_ptr<Item> WingsManager::GetWingsItem(int id) { return ItemManager::instance->GetItem(GetWingsItemId(id)); }
std::shared_ptr<WingsConfig> WingsManager::GetWingsConfig(int wingsId) const {
  // Index 2 and item ID 502 find the same row.
  return findRow(configList, &WingsConfig::m_WingsId, GetWingsItemId(wingsId));
}
bool WingsManager::IsWingsMaxLevel(int wingsId) const { return ownedLevel(wingsId) >= WingsMaxLevel; }
bool WingsManager::IsAllWingsGot() const { return ItemRange{WingsStartId, WingsCount()}.ownsAll(); }
bool WingsManager::IsAnyWingsGot() const { return ItemRange{WingsStartId, WingsCount()}.ownsAny(); }
std::vector<int> WingsManager::GetLockedWingsId() const { return ItemRange{WingsStartId, WingsCount()}.missing(); }

// Hero 100 has wings 500.
int WingsManager::GetCurrentWingsId() { return GetWingsIdByRole(GameDataManager::getCurrentRoleId()); }
bool WingsManager::IsGetCurrentWings() const { return hasItem(GetCurrentWingsId()); }
bool WingsManager::IsCurWingsMaxLevel() const { return IsWingsMaxLevel(GetCurrentWingsId()); }

}  // namespace game
