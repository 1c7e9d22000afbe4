// The heroes' armour, which many names call a weapon: items 1100, 1101, … An item's level is the stage of its evolution;
// the armour's own level is a setting. It decides what the mech's shots are like in a run.
#pragma once
#include <memory>

#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"

namespace game {

class Item;
enum class PayPos : int;
struct PayPrice;

struct UIArmorConfig {  // a row of the table; lists are by stage
  RECORD(UIArmorConfig, armorId, weaponDes, levelCount, levelInfo, buyPrice, evoPrice, oneKeyPrice, weaponModel,
         mainSkillId, mainSkillUnlockLevel, viceSkillId)
  int armorId = 0;
  std::string weaponDes;
  int levelCount = 0;
  std::string levelInfo;  // the highest level of each
  int buyPrice = 0;
  std::string evoPrice, oneKeyPrice;                               // to leave it, and to skip it
  std::string weaponModel;                                         // templates
  int mainSkillId = 0, mainSkillUnlockLevel = 0, viceSkillId = 0;  // in "UISkillConfigs"

  void BindData();                        // reads the lists
  int GetEvoPriceId(int evoLevel) const;  // 0 at the last stage
  int GetOneKeyEvoPrice(int evoLevel) const;
  int GetMaxEvoLevel() const { return int(levelInfos.size()); }
  int GetMaxLevelCurEvo(int evoLevel) const;
  const std::vector<std::string>& GetModelStr() const { return weaponModels; }
  std::vector<int> levelInfos, evoPrices, oneKeyPrices;
  std::vector<std::string> weaponModels;
};
struct UIArmorLevelConfig {  // a row of the table, for all armour
  RECORD(UIArmorLevelConfig, levelId, starCount, upgradeCount, demage, crit, penetration, upgradePrice, quality)
  int levelId = 0, starCount = 0;
  int upgradeCount = 0;  // steps to the next level
  int demage = 0, crit = 0, penetration = 0;
  std::string upgradePrice;  // of one step: "2_100"
  int quality = 0;
};

struct OnArmorUpgradeEvent : GameEvent {  // a step was paid
  static constexpr const char* Tag = "OnEquipmentUpgradeEvent";
  explicit OnArmorUpgradeEvent(int equipId) : GameEvent(Tag), EquipId(equipId) {}
  int EquipId;
};

class UIArmorManager final : public Component {
 public:
  COMPONENT(UIArmorManager, Component, GetArmorLevel, GetEvoLevel, GetUpgradeCount, GetArmorMaxLevel, OnBuyUpgradeCount,
            AddUpgradeCount, OnBuyEvoLevel, AddEvoLevel, OnBuyOneKeyEvole, IsEvolve, GetLevelCD)
  static inline Ref<UIArmorManager> instance;
  static constexpr int firstArmour = 1100, GetArmorCount = 5, lastStage = 3;
  std::vector<std::shared_ptr<UIArmorConfig>> armorConfigs;
  std::vector<std::shared_ptr<UIArmorLevelConfig>> levelConfigs;
  void onCreate() override;
  void Initialize();

  // ---- Rows; none if there is no such one ----
  std::shared_ptr<UIArmorConfig> GetArmorConfig(int armorId) const;
  std::shared_ptr<UIArmorLevelConfig> GetLevelConfig(int weaponId, int level) const;
  int GetLevelDemage(int armorId, int level) const;
  int GetLevelCrit(int armorId, int level) const;
  int GetLevelPenetration(int armorId, int level) const;
  int GetLevelCD(int armorId, int level) const;  // seconds; level -1: the present one

  // ---- What the player has ----
  static int GetArmorIdByRole(int roleId) { return roleId + 1000; }
  static int GetWeaponIdByRole(int roleId) { return GetArmorIdByRole(roleId); }
  static int GetCurWeaponId();  // the current role's
  bool IsGetCurArmor() const;
  bool IsGetAllArmor() const;
  bool IsAnyArmorGot() const;
  std::vector<int> GetLockedArmorId() const;
  std::vector<int> GetLoackdIds() const { return GetLockedArmorId(); }
  std::vector<int> GetUnLockedArmorId() const;
  int GetArmorLevel(int weaponId) const;
  void SetWeaponLevel(int weaponId, int level);
  int GetEvoLevel(int weaponID) const;
  int GetArmorMaxLevel(int evoLevel) const;  // the highest one of a stage, for all armour; of 3: the highest of all
  int GetArmorMaxEvoLevel(int armorId) const;
  bool IsEvolve(int weaponId) const;  // does it wait for its evolution?
  bool GetCanEvolve(int weaponId) const;
  bool CanWeaponUpgrade(int weaponId) const;
  bool IsCurWeaponMaxLevel() const;  // the opposite: can the current role's still be upgraded?
  bool IsCurWeaponMaxEvoLevel() const;

  // ---- A step, for whoever has the armour: below the stage's highest level ----
  std::shared_ptr<Item> GetLevelUpgradeItem(int weaponId, int level) const;  // its price; may be none
  int GetUpgradeCount(int weaponId) const;                                   // steps paid at this level
  void SetUpgradeCount(int weapond, int upgradeCount);
  void OnBuyUpgradeCount(int weaponId, PayPos pos);
  void AddUpgradeCount(int weaponId);  // one was paid
  void AddLevel(int weaponId);

  // ---- An evolution: at the stage's highest level, or with one key from any ----
  int GetWeaponEvoPriceId(int weaponId, int evoLevel) const;  // 0 at the last stage
  int GetWeaponOneKeyEvoPrice(int weaponId, int evoLevel) const;
  PayPrice GetBuyEvolevelPrice(int weaponId) const;
  void OnBuyEvoLevel(int weaponId, PayPos pos);
  void OnBuyOneKeyEvole(int armorId);
  void AddEvoLevel(int weaponId);  // it was paid

  // ---- Models: a new one, or its template ----
  Ref<SceneObject> GetArmorModel(int weaponId) const;
  Ref<SceneObject> GetArmorPrefab(int weaponId) const;
  Ref<SceneObject> GetLevelModel(int armorId, int level) const;  // of a stage
  Ref<SceneObject> GetLevelPrefab(int armorId, int level) const;
  static std::string GetQualitySprite(int level);

  // ---- Samples, for authors of tables ----
  static constexpr const char *armourTable = "UIArmorConfig", *levelTable = "UIArmorLevelConfig";
  static void CreateWeaponConfig();
  void CreateLevelConfig();
  static void ChangeWeaponConfig();

 private:
  void OnCfgUpdate(const std::string& fileName);
  int valueAt(int level, int UIArmorLevelConfig::*value) const;
  std::string modelOfStage(int armorId, int stage) const;
  void saveIntent(int weaponId, PayPos pos) const;
};

}  // namespace game
