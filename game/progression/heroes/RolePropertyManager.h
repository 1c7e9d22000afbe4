// What heroes are worth in a fight, and five properties of each that grow by paid steps. A property rises as far as the
// role level of this system, which all heroes share and which experience raises.
#pragma once
#include <memory>

#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"

namespace game {

class Item;
enum class PayPos : int;

ENUM(RolePropertyId, attack, critRate, critDemage, propDuration, coinAdition)

// ---- The table "RolePropertysConfig" -------------------------------------------------------------
struct LevelPropertyConfig {
  RECORD(LevelPropertyConfig, level, experence, upgradeCount, attackValue, attackPrice, critRate, critRatePrice,
         critDemage, critDemagePrice, propDuration, propDurationPrice, coinAddition, coinAdditionPrice)
  int level = 0;
  int experence = 0;     // to leave this role level
  int upgradeCount = 0;  // steps from this level to the next
  // Each property, and the price of a step: "2_100".
  float attackValue = 0;
  std::string attackPrice;
  float critRate = 0;
  std::string critRatePrice;
  float critDemage = 0;
  std::string critDemagePrice;
  float propDuration = 0;
  std::string propDurationPrice;
  float coinAddition = 0;
  std::string coinAdditionPrice;
};
struct PropertyUnlockLevel {  // the role level from which a property can rise
  RECORD(PropertyUnlockLevel, attackUnlockLevel, critRateUnlockLevel, critDemageUnlockLevel, propDuratuonUnlockLevel,
         coinAdditionUnlockLevel)
  int attackUnlockLevel = 0, critRateUnlockLevel = 0, critDemageUnlockLevel = 0, propDuratuonUnlockLevel = 0,
      coinAdditionUnlockLevel = 0;
};

struct RoleProperty {  // one property at one level, to show
  RECORD(RoleProperty, id, level, value, price, Name, unlockLevel, upgradeCount, nowCount)
  int id = 0, level = 0;
  float value = 0;
  std::string price, Name;
  int unlockLevel = 0, upgradeCount = 0, nowCount = 0;
  std::shared_ptr<Item> GetPriceItem() const;  // of a step
};

struct UI_RolePropertyUpgradeEvent : GameEvent {
  static constexpr const char* Tag = "RolePropertyUpgradeEvent";
  explicit UI_RolePropertyUpgradeEvent(int propertyId) : GameEvent(Tag), propertyId(propertyId) {}
  int propertyId;
};

class RolePropertyConfig {  // a hero's row, and what the player has made of him
 public:
  RECORD(RolePropertyConfig, roleId, pConfigs, unLevel, GetPropertyLevel, SetRoleLevel, AddExperence, AddUpgradeCount,
         SetPropertyLevel, GetOneKeyUpgradePrice, GetOnekeyUpgradeCount, OnekeyUpgradeProperty, FightValue,
         AddFightValue)
  int roleId = 0;
  std::vector<LevelPropertyConfig> pConfigs;  // by level
  PropertyUnlockLevel unLevel;

  // ---- Properties, by their RolePropertyId ----
  std::shared_ptr<RoleProperty> GetRoleProperty(int propertyId, int _level = -1) const;  // -1: at its present level
  int GetPropertyLevel(int id) const;
  void SetPropertyLevel(int id, int level);
  static std::string GetPropertyName(int id);
  const LevelPropertyConfig* GetLvelPropertyByLevel(int level) const;  // null outside the table
  int MaxLvel() const { return int(pConfigs.size()); }
  float GetPropertyAdd(int propertyId) const;  // what its last level has brought
  int GetUpgradeCount(int propertyId) const;   // steps paid at its level
  void SetUpgradeCount(int count, int propertyId);
  void AddUpgradeCount(int count, int propertyId);
  bool IsAllPropertyMaxLevel() const { return GetUnMaxProperty().empty(); }
  std::vector<int> GetUnMaxProperty() const;  // those that can rise now

  // ---- All of them at once, up to the role level ----
  int GetOneKeyUpgradePrice() const;  // in coins, before the discount
  int GetOnekeyUpgradeCount() const;
  float GetOneKeyDisCount() const { return 0.8f; }
  bool OnekeyUpgradeProperty(int roleId, PayPos pos);  // false if there is nothing to pay for

  // ---- The role level ----
  int GetRoleLevel() const;
  void SetRoleLevel(int level);  // only upwards
  int Experience() const;
  void SetExperience(int);
  void AddExperence(int exNum);

  int FightValue() const;  // stored; the screens show that of `FightValueConfig`
  void SetFightValue(int value);
  void AddFightValue(int coinCount);

 private:
  static constexpr int stepsAtTheTop = 8;
  std::vector<int> unlocked() const;
  std::vector<std::shared_ptr<RoleProperty>> missingLevels() const;  // up to the role level
};

// ---- The table "FightValueConfig" ----------------------------------------------------------------
struct FightValueConfig {  // what each part adds, by its level or stage from 1
  RECORD(FightValueConfig, RoleId, BaseValue, PetAddition, DeviceAddition, WeaponAddition, GetTotalValue)
  int RoleId = 0;
  std::string BaseValue, PetAddition, DeviceAddition, WeaponAddition;

  void InitData();  // reads the lists
  float GetBaseValue(int RoleLevel) const;
  float GetPetAddition(int PetLevel) const;
  float GetDeviceAddition(int DeviceLevel) const;
  float GetWeaponAddition(int WeaponLevel) const;
  float GetTotalValue() const;  // the most there is
  std::vector<float> base_value, pet_addition, device_addition, weapon_addition;
};

class RolePropertyManager final : public Component {
 public:
  COMPONENT(RolePropertyManager, Component, roleProConfigs, fightValueConfigs, AddExerperience, GetRoleLevel,
            GetExperence, IsRolePropertyMaxLevel, GetUnmaxProperty)
  static inline Ref<RolePropertyManager> instance;
  std::vector<std::shared_ptr<RolePropertyConfig>> roleProConfigs;
  std::vector<std::shared_ptr<FightValueConfig>> fightValueConfigs;
  void onCreate() override { instance = this; }
  void Initialize();

  std::shared_ptr<FightValueConfig> GetFightValueConfig(int roleId) const;  // none if there is no such hero
  std::shared_ptr<RolePropertyConfig> GetRoleProperty(int roleId) const;
  void AddExerperience(int exNum);
  int GetRoleLevel() const;  // the one that all heroes share
  int GetExperence() const;
  bool IsRolePropertyMaxLevel(int roleId) const;
  std::vector<int> GetUnmaxProperty(int roleId) const;
  Ref<SceneObject> GetRolePropertyPrefab(Ref<SceneObject> parent) const;  // a new one
  void UpgradeProperty(int /*roleId*/, int /*propertyId*/, PayPos) {}
  void OnLackOfCurrency(bool /*result*/, int /*cid*/, int /*num*/) {}
  static constexpr int firstRole = 100;
  static constexpr const char *propertyTable = "RolePropertysConfig", *fightTable = "FightValueConfig";
  static void CreateRolePropertyConfig();  // a sample, for authors of tables

 private:
  void OnCfgUpdate(const std::string& cfgName);
};

}  // namespace game
