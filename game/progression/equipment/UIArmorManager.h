// Manages the heroes' armour. Many names in the code call it a weapon. Each hero's armour is an item: 1100, 1101 and so
// on. The level of the item is the evolution stage of the armour. The armour also has a level of its own, which is
// stored in the settings and determines the shots of the hero's mech in a run.
#pragma once
#include <memory>

#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"

namespace game {

class Item;
enum class PayPos : int;
struct PayPrice;

struct UIArmorConfig {  // a row of the table "UIArmorConfig"; the comma-separated lists have one entry per stage
  RECORD(UIArmorConfig, armorId, weaponDes, levelCount, levelInfo, buyPrice, evoPrice, oneKeyPrice, weaponModel,
         mainSkillId, mainSkillUnlockLevel, viceSkillId)
  int armorId = 0;
  std::string weaponDes;
  int levelCount = 0;
  std::string levelInfo;  // highest level of each stage
  int buyPrice = 0;
  std::string evoPrice;     // price ID for evolving from each stage to the next
  std::string oneKeyPrice;  // price ID for skipping straight from each stage to the next
  std::string weaponModel;  // model template for each stage
  int mainSkillId = 0;      // ID in the table "UISkillConfigs"
  int mainSkillUnlockLevel = 0;
  int viceSkillId = 0;  // ID in the table "UISkillConfigs"; not used

  void BindData();                            // parses the comma-separated strings
  int GetEvoPriceId(int evoLevel) const;      // returns a price ID; 0 at the last stage
  int GetOneKeyEvoPrice(int evoLevel) const;  // returns a price ID; 0 at the last stage
  int GetMaxEvoLevel() const { return int(levelInfos.size()); }
  int GetMaxLevelCurEvo(int evoLevel) const;
  const std::vector<std::string>& GetModelStr() const { return weaponModels; }
  std::vector<int> levelInfos, evoPrices, oneKeyPrices;
  std::vector<std::string> weaponModels;
};
struct UIArmorLevelConfig {  // a row of the table "UIArmorLevelConfig", which applies to all armour
  RECORD(UIArmorLevelConfig, levelId, starCount, upgradeCount, demage, crit, penetration, upgradePrice, quality)
  int levelId = 0, starCount = 0;
  int upgradeCount = 0;  // number of upgrade steps to the next level
  int demage = 0, crit = 0, penetration = 0;
  std::string upgradePrice;  // price of one upgrade step as item ID and count: "2_100"
  int quality = 0;
};

struct OnArmorUpgradeEvent : GameEvent {  // sent when an upgrade step has been bought
  static constexpr const char* Tag = "OnEquipmentUpgradeEvent";
  explicit OnArmorUpgradeEvent(int equipId) : GameEvent(Tag), EquipId(equipId) {}
  int EquipId;
};

class UIArmorManager final : public Component {
 public:
  COMPONENT(UIArmorManager, Component, GetArmorLevel, GetEvoLevel, GetUpgradeCount, GetArmorMaxLevel, OnBuyUpgradeCount,
            AddUpgradeCount, OnBuyEvoLevel, AddEvoLevel, OnBuyOneKeyEvole, IsEvolve, GetLevelCD)
  static inline Ref<UIArmorManager> instance;
  static constexpr int firstArmourId = 1100, GetArmorCount = 5, lastStage = 3;
  std::vector<std::shared_ptr<UIArmorConfig>> armorConfigs;
  std::vector<std::shared_ptr<UIArmorLevelConfig>> levelConfigs;
  void onCreate() override;
  void Initialize();

  // ---- Table rows and their values; null or 0 if there is no such row ----
  std::shared_ptr<UIArmorConfig> GetArmorConfig(int armorId) const;
  std::shared_ptr<UIArmorLevelConfig> GetLevelConfig(int weaponId, int level) const;
  int GetLevelDemage(int armorId, int level) const;
  int GetLevelCrit(int armorId, int level) const;
  int GetLevelPenetration(int armorId, int level) const;
  // Returns a cooldown in seconds, which the game doesn't use. Pass -1 for the current level.
  int GetLevelCD(int armorId, int level) const;

  // ---- The player's armour ----
  static int GetArmorIdByRole(int roleId) { return roleId + 1000; }
  static int GetWeaponIdByRole(int roleId) { return GetArmorIdByRole(roleId); }
  static int GetCurWeaponId();  // item ID of the current hero's armour
  bool IsGetCurArmor() const;
  bool IsGetAllArmor() const;
  bool IsAnyArmorGot() const;
  std::vector<int> GetLockedArmorId() const;
  std::vector<int> GetLoackdIds() const { return GetLockedArmorId(); }
  std::vector<int> GetUnLockedArmorId() const;
  int GetArmorLevel(int weaponId) const;
  void SetWeaponLevel(int weaponId, int level);
  int GetEvoLevel(int weaponID) const;
  int GetArmorMaxLevel(int evoLevel) const;  // highest level of a stage; the same for all armour
  int GetArmorMaxEvoLevel(int armorId) const;
  bool IsEvolve(int weaponId) const;          // true at the highest level of a stage, including the last stage
  bool GetCanEvolve(int weaponId) const;      // false at the last stage
  bool CanWeaponUpgrade(int weaponId) const;  // false at the highest level of the last stage
  bool IsCurWeaponMaxLevel() const;  // despite its name, true if the current hero's armour can still be upgraded
  bool IsCurWeaponMaxEvoLevel() const;

  // ---- Upgrade steps ----
  // Only armour that the player owns can be upgraded. Upgrade steps raise its level, up to the last level of the
  // current evolution stage.
  std::shared_ptr<Item> GetLevelUpgradeItem(int weaponId, int level) const;  // price of one upgrade step; may be null
  int GetUpgradeCount(int weaponId) const;  // number of steps paid for at the current level
  void SetUpgradeCount(int weapond, int upgradeCount);
  void OnBuyUpgradeCount(int weaponId, PayPos pos);
  void AddUpgradeCount(int weaponId);  // adds a step that has been paid for
  void AddLevel(int weaponId);

  // ---- Evolutions ----
  // Both `OnBuyEvoLevel` and `OnBuyOneKeyEvole` buy an evolution. Call `OnBuyEvoLevel` only if `IsEvolve` returns true.
  int GetWeaponEvoPriceId(int weaponId, int evoLevel) const;  // price ID; 0 at the last stage
  int GetWeaponOneKeyEvoPrice(int weaponId, int evoLevel) const;
  PayPrice GetBuyEvolevelPrice(int weaponId) const;
  void OnBuyEvoLevel(int weaponId, PayPos pos);
  void OnBuyOneKeyEvole(int armorId);
  void AddEvoLevel(int weaponId);  // grants an evolution that has been paid for

  // ---- Models; functions named "…Model" create one, functions named "…Prefab" return its template ----
  Ref<SceneObject> GetArmorModel(int weaponId) const;
  Ref<SceneObject> GetArmorPrefab(int weaponId) const;
  Ref<SceneObject> GetLevelModel(int armorId, int level) const;  // `level` is the evolution stage
  Ref<SceneObject> GetLevelPrefab(int armorId, int level) const;
  static std::string GetQualitySprite(int level);

  // ---- Developer tools that write sample tables ----
  static constexpr const char *armourTable = "UIArmorConfig", *levelTable = "UIArmorLevelConfig";
  static void CreateWeaponConfig();
  void CreateLevelConfig();
  static void ChangeWeaponConfig();

 private:
  void OnCfgUpdate(const std::string& fileName);
  int valueAt(int level, int UIArmorLevelConfig::* value) const;
  std::string modelPathForStage(int armorId, int stage) const;
  void logPurchaseIntent(int weaponId, PayPos pos) const;
};

}  // namespace game
