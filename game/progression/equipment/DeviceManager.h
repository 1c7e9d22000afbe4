// Manages the heroes' gadgets, which are called devices in the code. A gadget gives its hero an additional skill.
// Gadgets are items 300, 301 and so on, and have levels 1 to 5.
#pragma once
#include <memory>

#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class Item;

struct DeviceConfig {  // a row of the table "DeviceConfig"
  RECORD(DeviceConfig, m_DeviceId, m_Name, payConfigId, targetRoleId, QualityImg, m_DeviceDescription, OneKeyPriceID,
         SkillName, SkillIcon, SkillDescription, LevelUpPrices, LevelCDs, GetLevelCd, GetLevelUpgradePrice)
  int m_DeviceId = 0;
  std::string m_Name = "耀晶杖名称";
  int payConfigId = 0;  // price ID of the gadget
  int targetRoleId = 0;
  std::string QualityImg, m_DeviceDescription;
  int OneKeyPriceID = 0;  // price ID for upgrading straight to the highest level
  std::string SkillName, SkillIcon, SkillDescription;
  std::string LevelUpPrices;  // price IDs for upgrading from levels 1, 2, …, separated by ','
  std::string LevelCDs;       // the skill's cooldown in seconds at levels 1, 2, …

  void InitData();  // parses `LevelUpPrices` and `LevelCDs`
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

  // ---- Functions that accept an item ID or an index (0 is item 300) ----
  static int GetDeviceItemId(int id) { return id < DeviceStartId ? id + DeviceStartId : id; }
  static std::shared_ptr<Item> GetDeviceItem(int id);
  std::shared_ptr<DeviceConfig> GetDeviceConfig(int deviceId) const;  // null if there is no such gadget

  // ---- Functions that accept only item IDs ----
  int DeviceCount() const { return int(configList.size()); }
  // Creates a model with a UIDeviceModelCtrl.
  Ref<SceneObject> GetDeviceModel(int deviceId, Ref<SceneObject> parent) const;
  bool IsDeviceMaxLevel(int deviceId) const;
  bool IsAllDeviceGot() const;
  bool IsAnyDeviceGot() const;
  std::vector<int> GetLockedDeviceId() const;

  // ---- The current hero's gadget ----
  static int GetDeviceIdByRole(int roleId) { return roleId + 200; }
  static int GetCurrentDeviceId();
  bool IsGetCurrentDevice() const;
  bool IsCurDeviceMaxLevel(int deviceId) const;  // pass -1 for the current hero's gadget
  int GetCurDeviceCD() const;                    // cooldown in seconds

  static constexpr const char* table = "DeviceConfig";
  static void CreateDeviceConfigs();  // developer tool: writes a sample table

 private:
  void loadData();
  void OnLoadDataEnd(const std::string& cfgName);
};

}  // namespace game
