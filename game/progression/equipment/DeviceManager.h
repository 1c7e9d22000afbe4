// The devices with which heroes change: items 300, 301, … with levels 1 to 5.
#pragma once
#include <memory>

#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class Item;

struct DeviceConfig {  // a row of the table
  RECORD(DeviceConfig, m_DeviceId, m_Name, payConfigId, targetRoleId, QualityImg, m_DeviceDescription, OneKeyPriceID,
         SkillName, SkillIcon, SkillDescription, LevelUpPrices, LevelCDs, GetLevelCd, GetLevelUpgradePrice)
  int m_DeviceId = 0;
  std::string m_Name = "耀晶杖名称";
  int payConfigId = 0;  // the price of the device itself
  int targetRoleId = 0;
  std::string QualityImg, m_DeviceDescription;
  int OneKeyPriceID = 0;  // of all levels at once
  std::string SkillName, SkillIcon, SkillDescription;
  std::string LevelUpPrices;  // to leave level 1, 2, …
  std::string LevelCDs;       // seconds between two uses of the skill, by level

  void InitData();  // reads the lists
  int GetLevelCd(int level) const;
  int GetCurLevelCD() const;
  int GetLevelUpgradePrice(int level) const;
  std::vector<int> upgradePrices, levelCD;
};

class DeviceManager final : public Component {
 public:
  COMPONENT(DeviceManager, Component, configList, IsAllDeviceGot, IsGetCurrentDevice, GetCurDeviceCD, GetLockedDeviceId)
  static inline Ref<DeviceManager> instance;
  static constexpr int DeviceStartId = 300, DeviceMaxLevel = 5;
  std::vector<std::shared_ptr<DeviceConfig>> configList;
  void onCreate() override;

  // ---- Ids below 300 count from 0 ----
  static int GetDeviceItemId(int id) { return id < DeviceStartId ? id + DeviceStartId : id; }
  static std::shared_ptr<Item> GetDeviceItem(int id);
  std::shared_ptr<DeviceConfig> GetDeviceConfig(int deviceId) const;  // none if there is no such device

  // ---- From here on ids are items ----
  int DeviceCount() const { return int(configList.size()); }
  Ref<SceneObject> GetDeviceModel(int deviceId, Ref<SceneObject> parent) const;  // a new one, with a UIDeviceModelCtrl
  bool IsDeviceMaxLevel(int deviceId) const;
  bool IsAllDeviceGot() const;
  bool IsAnyDeviceGot() const;
  std::vector<int> GetLockedDeviceId() const;

  // ---- The current role's ----
  static int GetDeviceIdByRole(int roleId) { return roleId + 200; }
  static int GetCurrentDeviceId();
  bool IsGetCurrentDevice() const;
  bool IsCurDeviceMaxLevel(int deviceId) const;  // -1: the current role's
  int GetCurDeviceCD() const;                    // seconds

  static constexpr const char* table = "DeviceConfig";
  static void CreateDeviceConfigs();  // a sample, for authors of tables

 private:
  void loadData();
  void OnLoadDataEnd(const std::string& cfgName);
};

}  // namespace game
