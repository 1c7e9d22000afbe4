/*
 * Combines the table of gadgets with the player's items to tell which gadgets are owned, their
 * levels and their cooldowns. Table rows and inventory items share the same IDs, and the current
 * hero's gadget is derived from the role ID.
 */
#include "game/progression/equipment/DeviceManager.h"

#include "game/common/config/ConfigAnalyse.h"
#include "game/common/config/TableRows.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/progression/equipment/Equipment.h"

namespace game {

REGISTER(DeviceConfig)
REGISTER(DeviceManager)

void DeviceConfig::InitData() {
  // The level lookups below use only the parsed arrays, so this must run before them.
  ConfigAnalyse::StrToIntArry(LevelUpPrices, upgradePrices);
  ConfigAnalyse::StrToIntArry(LevelCDs, levelCD);
}
int DeviceConfig::GetLevelCd(int level) const { return atLevel(levelCD, level); }
int DeviceConfig::GetCurLevelCD() const { return GetLevelCd(ownedLevel(m_DeviceId)); }
// Four upgrades lead to level 5, so at level 5 this still gives the price of going from 4 to 5.
int DeviceConfig::GetLevelUpgradePrice(int level) const { return atLevel(upgradePrices, std::min(level, 4)); }

void DeviceManager::onCreate() {
  instance = this;
  loadData();
}
void DeviceManager::loadData() {
  loadRows(table, configList, &DeviceConfig::InitData, this, &DeviceManager::OnLoadDataEnd, &DeviceConfig::m_DeviceId,
           MissingRows::Owned);
}
void DeviceManager::OnLoadDataEnd(const std::string& cfgName) {
  if (cfgName == table) loadData();
}

std::shared_ptr<Item> DeviceManager::GetDeviceItem(int id) {
  // ItemManager must exist before this is called.
  return ItemManager::instance->GetItem(GetDeviceItemId(id));
}
std::shared_ptr<DeviceConfig> DeviceManager::GetDeviceConfig(int deviceId) const {
  return findRow(configList, &DeviceConfig::m_DeviceId, GetDeviceItemId(deviceId));
}
Ref<SceneObject> DeviceManager::GetDeviceModel(int deviceId, Ref<SceneObject> parent) const {
  // Model numbers start at 1, so item 300 uses yjz_Game_1.
  return spawnModel("yaojingzhang/model/yjz_Game_" + std::to_string(deviceId - 299), parent);
}
bool DeviceManager::IsDeviceMaxLevel(int deviceId) const { return ownedLevel(deviceId) >= DeviceMaxLevel; }
// Relies on the table's IDs running from 300 without gaps: 5 rows stand for items 300 to 304.
bool DeviceManager::IsAllDeviceGot() const { return ItemRange{DeviceStartId, DeviceCount()}.ownsAll(); }
bool DeviceManager::IsAnyDeviceGot() const { return ItemRange{DeviceStartId, DeviceCount()}.ownsAny(); }
std::vector<int> DeviceManager::GetLockedDeviceId() const { return ItemRange{DeviceStartId, DeviceCount()}.missing(); }

// Role 105 has gadget 305.
int DeviceManager::GetCurrentDeviceId() { return GetDeviceIdByRole(GameDataManager::getCurrentRoleId()); }
bool DeviceManager::IsGetCurrentDevice() const { return hasItem(GetCurrentDeviceId()); }
bool DeviceManager::IsCurDeviceMaxLevel(int deviceId) const {
  if (deviceId == -1) deviceId = GetCurrentDeviceId();
  // An ID below 300 is never at the highest level, so an index gives false.
  return deviceId >= DeviceStartId && IsDeviceMaxLevel(deviceId);
}
int DeviceManager::GetCurDeviceCD() const {
  auto device = GetDeviceConfig(GetCurrentDeviceId());
  return device ? device->GetCurLevelCD() : 0;
}

}  // namespace game
