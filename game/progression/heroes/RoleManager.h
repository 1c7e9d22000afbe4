// The heroes: who is owned, what they are like at each level, and what some of them bring to a run. Their items are 100,
// 101, …; ids below 100 are indices.
#pragma once
#include <map>

#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

struct RoleAttr {  // a row of the table "roleAttrs"
  RECORD(RoleAttr, roleId, unlockPayConfigId, levelInfoIdsStr, attr1, attr2, attr3, attr4, attr5, oneKeyUpgradePrice,
         skill, prefabName, name, levelInfoIds, QualityImg)
  int roleId = 0;
  int unlockPayConfigId = 0;                      // its price
  std::string levelInfoIdsStr;                    // the rows of "roleLevelAttrs" for levels 1, 2, …: "1,2,3"
  std::string attr1, attr2, attr3, attr4, attr5;  // texts
  int oneKeyUpgradePrice = 0;                     // of all upgrades at once
  std::string skill;
  std::string prefabName;  // the template of its model
  std::string name;
  std::vector<int> levelInfoIds;  // read from `levelInfoIdsStr`
  std::string QualityImg;
  void Init();
};

struct RoleLevelAttr {  // a row of the table "roleLevelAttrs"
  RECORD(RoleLevelAttr, id, blood, damage, crit, propDropAddRate, upgradePayConfigId)
  int id = -1;
  float blood = 0;  // the base of the hero's hit points
  float damage = 0;
  float crit = 0;  // how much longer props last
  float propDropAddRate = 0;
  int upgradePayConfigId = 0;  // the price of the next level
};

class RoleManager {
 public:
  static constexpr const char *Role_Att_File_Name = "roleAttrs", *Role_Level_Attr_File_Name = "roleLevelAttrs";
  static RoleManager& instance();  // reads the tables when first asked for
  void Initialize();

  // ---- Tables; none, and a line in the log, if a row is missing ----
  std::shared_ptr<RoleAttr> getRoleAttr(int roleId) const;
  std::shared_ptr<RoleAttr> GetRoleAttrsByItemID(int _itemId) const { return mRoleAttrs.at(_itemId); }
  std::shared_ptr<RoleLevelAttr> getRoleLevelAttr(int roleId, int level) const;
  int GetRoleCount() const { return int(mRoleAttrs.size()); }

  // ---- What the player has ----
  bool IsRoleUnlock(int roleId) const;
  bool IsAllRoleUnlock() const { return GetLockedRoleIds().empty(); }
  std::vector<int> GetLockedRoleIds() const;
  int GetRoleLevel(int roleId) const;  // 1 to the highest
  int GetRoleMaxLevel() const { return 5; }
  bool IsCruRoleMaxLevel() const;  // the opposite: can the current role still be upgraded?
  bool IsAllRoleUpgradeToMax() const;

  // ---- What the current role brings to a run ----
  float PlayerScoreAdd() const;
  float PlayerItemDropAdd() const;
  bool PlayerResurrectAdd(int resurrectCount);  // does it revive for nothing?
  float PlayerSingleRoundCoinAdd() const;
  float PlayerUserPropTimeAdd() const;
  float PlayerRideSharkTimeAdd() const { return 0; }

  // ---- Models ----
  Ref<SceneObject> GetPlayerModel(int roleId) const;          // a new one
  Ref<SceneObject> GetPlayerPrefab() const;                   // a new container for one
  Ref<SceneObject> GetPlayerPrefab(int roleId) const;         // the model's template
  Ref<SceneObject> getRoleModel(int roleId) const;            // a new one in its container
  Ref<SceneObject> GetRoleModelWithWeapon(int roleId) const;  // a template
  std::string GetHalfBodySprite(int roleId) const { return "vortan_role_" + std::to_string(roleId - 99); }

 private:
  void OnCfgUpdateResult(const std::string& name);
  std::shared_ptr<RoleLevelAttr> present() const;  // the current role's row; none without an inventory
  std::string modelPath(int roleId) const;
  int curRoleId = 0;  // that of the last PlayerResurrectAdd
  std::map<int, std::shared_ptr<RoleAttr>> mRoleAttrs;
  std::map<int, std::shared_ptr<RoleLevelAttr>> mRoleLevelAttrs;
};

}  // namespace game
