// Manages the heroes: which ones the player owns, their attributes at each level, and their bonuses in a run. Heroes
// are items 100, 101 and so on. Most functions also accept an index, where 0 is item 100.
#pragma once
#include <map>

#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

struct RoleAttr {  // a row of the table "roleAttrs"
  RECORD(RoleAttr, roleId, unlockPayConfigId, levelInfoIdsStr, attr1, attr2, attr3, attr4, attr5, oneKeyUpgradePrice,
         skill, prefabName, name, levelInfoIds, QualityImg)
  int roleId = 0;
  int unlockPayConfigId = 0;                      // price ID of the hero
  std::string levelInfoIdsStr;                    // row IDs in the table "roleLevelAttrs" for levels 1, 2, …: "1,2,3"
  std::string attr1, attr2, attr3, attr4, attr5;  // descriptions of levels 1 to 5
  int oneKeyUpgradePrice = 0;                     // price ID for upgrading straight to the highest level
  std::string skill;
  std::string prefabName;  // template of the hero's model
  std::string name;
  std::vector<int> levelInfoIds;  // parsed from `levelInfoIdsStr`
  std::string QualityImg;
  void Init();
};

struct RoleLevelAttr {  // a row of the table "roleLevelAttrs"
  RECORD(RoleLevelAttr, id, blood, damage, crit, propDropAddRate, upgradePayConfigId)
  int id = -1;
  float blood = 0;  // multiply by `Healthy::hpScale` to get the number of hit points
  float damage = 0;
  float crit = 0;  // how much longer the shield and the magnet last, as a fraction
  float propDropAddRate = 0;
  int upgradePayConfigId = 0;  // price ID for upgrading to the next level
};

class RoleManager {
 public:
  static constexpr const char *Role_Att_File_Name = "roleAttrs", *Role_Level_Attr_File_Name = "roleLevelAttrs";
  static RoleManager& instance();  // loads the tables on the first call
  void Initialize();

  // ---- Table rows; if a row is missing, these functions log an error and return null ----
  std::shared_ptr<RoleAttr> getRoleAttr(int roleId) const;
  // Unlike the other functions, throws an exception if the row is missing.
  std::shared_ptr<RoleAttr> GetRoleAttrsByItemID(int _itemId) const { return mRoleAttrs.at(_itemId); }
  std::shared_ptr<RoleLevelAttr> getRoleLevelAttr(int roleId, int level) const;
  int GetRoleCount() const { return int(mRoleAttrs.size()); }

  // ---- The player's heroes ----
  bool IsRoleUnlock(int roleId) const;
  bool IsAllRoleUnlock() const { return GetLockedRoleIds().empty(); }
  std::vector<int> GetLockedRoleIds() const;
  int GetRoleLevel(int roleId) const;  // from 1 to `GetRoleMaxLevel()`
  int GetRoleMaxLevel() const { return 5; }
  bool IsCruRoleMaxLevel() const;      // despite its name, true if the current hero can still be upgraded
  bool IsAllRoleUpgradeToMax() const;  // checks only the first five heroes

  // ---- Bonuses of the current hero in a run ----
  float PlayerScoreAdd() const;
  float PlayerItemDropAdd() const;
  // Returns true if the hero is revived for free. `resurrectCount` is the number of revives so far in this run.
  bool PlayerResurrectAdd(int resurrectCount);
  float PlayerSingleRoundCoinAdd() const;
  float PlayerUserPropTimeAdd() const;
  float PlayerRideSharkTimeAdd() const { return 0; }

  // ---- Models ----
  Ref<SceneObject> GetPlayerModel(int roleId) const;          // creates a model
  Ref<SceneObject> GetPlayerPrefab() const;                   // creates an empty container for a model
  Ref<SceneObject> GetPlayerPrefab(int roleId) const;         // template of the model
  Ref<SceneObject> getRoleModel(int roleId) const;            // creates a container with the model in it
  Ref<SceneObject> GetRoleModelWithWeapon(int roleId) const;  // template of the model shown on UI screens
  std::string GetHalfBodySprite(int roleId) const { return "vortan_role_" + std::to_string(roleId - 99); }

 private:
  void OnCfgUpdateResult(const std::string& name);
  // Attributes of the current hero at his current level; null if there is no inventory or no such row.
  std::shared_ptr<RoleLevelAttr> currentLevelAttributes() const;
  std::string modelPath(int roleId) const;
  int curRoleId = 0;  // only used by PlayerResurrectAdd
  std::map<int, std::shared_ptr<RoleAttr>> mRoleAttrs;
  std::map<int, std::shared_ptr<RoleLevelAttr>> mRoleLevelAttrs;
};

}  // namespace game
