// Manages the heroes' fight value (overall strength), and five properties of each hero that can be upgraded in paid
// steps. Each property is unlocked at a certain role level. All heroes share this level, which rises with experience
// and isn't the hero's own level in RoleManager.
//
// The game currently uses only the table "FightValueConfig". No screen sells the upgrades, and the properties have no
// effect in a run.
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
  int experence = 0;     // experience needed to reach the next role level
  int upgradeCount = 0;  // number of upgrade steps that raise a property from this level to the next
  // The value of each property at this level, and the price of an upgrade step as item ID and count: "2_100".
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
struct PropertyUnlockLevel {  // the role level at which each property is unlocked
  RECORD(PropertyUnlockLevel, attackUnlockLevel, critRateUnlockLevel, critDemageUnlockLevel, propDuratuonUnlockLevel,
         coinAdditionUnlockLevel)
  int attackUnlockLevel = 0, critRateUnlockLevel = 0, critDemageUnlockLevel = 0, propDuratuonUnlockLevel = 0,
      coinAdditionUnlockLevel = 0;
};

struct RoleProperty {  // a hero's property, such as his attack, at one level
  RECORD(RoleProperty, id, level, value, price, Name, unlockLevel, upgradeCount, nowCount)
  int id = 0, level = 0;
  float value = 0;
  std::string price, Name;
  int unlockLevel = 0, upgradeCount = 0, nowCount = 0;
  std::shared_ptr<Item> GetPriceItem() const;  // price of one upgrade step
};

struct UI_RolePropertyUpgradeEvent : GameEvent {
  static constexpr const char* Tag = "RolePropertyUpgradeEvent";
  explicit UI_RolePropertyUpgradeEvent(int propertyId) : GameEvent(Tag), propertyId(propertyId) {}
  int propertyId;
};

class RolePropertyConfig {  // a hero's table row and upgrade progress
 public:
  RECORD(RolePropertyConfig, roleId, pConfigs, unLevel, GetPropertyLevel, SetRoleLevel, AddExperence, AddUpgradeCount,
         SetPropertyLevel, GetOneKeyUpgradePrice, GetOnekeyUpgradeCount, OnekeyUpgradeProperty, FightValue,
         AddFightValue)
  int roleId = 0;
  std::vector<LevelPropertyConfig> pConfigs;  // one row per level, for both role levels and property levels
  PropertyUnlockLevel unLevel;

  // ---- Properties; `id` and `propertyId` are values of RolePropertyId ----
  std::shared_ptr<RoleProperty> GetRoleProperty(int propertyId, int _level = -1) const;  // -1 for the current level
  int GetPropertyLevel(int id) const;
  void SetPropertyLevel(int id, int level);
  static std::string GetPropertyName(int id);
  const LevelPropertyConfig* GetLvelPropertyByLevel(int level) const;  // null if there is no such level
  int MaxLvel() const { return int(pConfigs.size()); }
  float GetPropertyAdd(int propertyId) const;  // how much higher the value is than at the previous level
  int GetUpgradeCount(int propertyId) const;   // upgrade steps taken towards the next level; 8 at the highest level
  void SetUpgradeCount(int count, int propertyId);
  void AddUpgradeCount(int count, int propertyId);
  bool IsAllPropertyMaxLevel() const { return GetUnMaxProperty().empty(); }
  std::vector<int> GetUnMaxProperty() const;  // unlocked properties whose level is below the role level

  // ---- Upgrading all properties to the role level at once ----
  int GetOneKeyUpgradePrice() const;  // in coins, before the discount
  int GetOnekeyUpgradeCount() const;
  float GetOneKeyDisCount() const { return 0.8f; }     // the player pays this fraction of the price
  bool OnekeyUpgradeProperty(int roleId, PayPos pos);  // returns false if there is nothing to upgrade

  // ---- Role level ----
  int GetRoleLevel() const;
  void SetRoleLevel(int level);  // ignored unless the level exists and is higher than the current one
  int Experience() const;
  void SetExperience(int);
  void AddExperence(int exNum);

  int FightValue() const;  // this value is stored but not displayed; the screens use `FightValueConfig` instead
  void SetFightValue(int value);
  void AddFightValue(int coinCount);

 private:
  static constexpr int stepsAtMaxLevel = 8;
  std::vector<int> unlocked() const;
  // Returns the upgrades needed to raise all unlocked properties to the role level: one entry per property and level.
  std::vector<std::shared_ptr<RoleProperty>> missingLevels() const;
};

// ---- The table "FightValueConfig" ----------------------------------------------------------------
// How much the hero, the pet, the gadget and the weapon add to the fight value (overall strength). Each string is a
// list with an entry for every level (hero, gadget) or evolution stage (pet, weapon).
struct FightValueConfig {
  RECORD(FightValueConfig, RoleId, BaseValue, PetAddition, DeviceAddition, WeaponAddition, GetTotalValue)
  int RoleId = 0;
  std::string BaseValue, PetAddition, DeviceAddition, WeaponAddition;

  void InitData();  // parses the strings above
  float GetBaseValue(int RoleLevel) const;
  float GetPetAddition(int PetLevel) const;
  float GetDeviceAddition(int DeviceLevel) const;
  float GetWeaponAddition(int WeaponLevel) const;
  float GetTotalValue() const;  // highest possible fight value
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

  std::shared_ptr<FightValueConfig> GetFightValueConfig(int roleId) const;  // null if there is no such hero
  std::shared_ptr<RolePropertyConfig> GetRoleProperty(int roleId) const;
  void AddExerperience(int exNum);
  int GetRoleLevel() const;  // shared by all heroes
  int GetExperence() const;
  bool IsRolePropertyMaxLevel(int roleId) const;
  std::vector<int> GetUnmaxProperty(int roleId) const;
  // Creates a copy of the template "UI/RolePropertyPrefab".
  Ref<SceneObject> GetRolePropertyPrefab(Ref<SceneObject> parent) const;
  void UpgradeProperty(int /*roleId*/, int /*propertyId*/, PayPos) {}
  void OnLackOfCurrency(bool /*result*/, int /*cid*/, int /*num*/) {}
  static constexpr int firstHeroId = 100;
  static constexpr const char *propertyTable = "RolePropertysConfig", *fightTable = "FightValueConfig";
  static void CreateRolePropertyConfig();  // developer tool: writes a sample table

 private:
  void OnCfgUpdate(const std::string& cfgName);
};

}  // namespace game
