// The heroes: what they are like at each level. Ids below 100 are indices.
#pragma once
#include <map>

#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

struct RoleAttr {  // a row of the table "roleAttrs"
  RECORD(RoleAttr, roleId, levelInfoIdsStr, prefabName)
  int roleId = 0;
  std::string levelInfoIdsStr;  // the rows of "roleLevelAttrs" for levels 1, 2, …: "1,2,3"
  std::string prefabName;       // the template of its model
};

struct RoleLevelAttr {  // a row of the table "roleLevelAttrs"
  RECORD(RoleLevelAttr, id, blood, damage, crit, propDropAddRate, upgradePayConfigId)
  int id = -1;
  float blood = 0;  // the base of the hero's hit points
  float damage = 0, crit = 0, propDropAddRate = 0;
  int upgradePayConfigId = 0;
};

class RoleManager {
 public:
  static RoleManager& instance();  // reads the tables when first asked for

  Ref<SceneObject> GetPlayerModel(int roleId) const;  // a new one
  // None, and a line in the log, if a row is missing.
  std::shared_ptr<RoleLevelAttr> getRoleLevelAttr(int roleId, int level) const;
  bool IsAllRoleUnlock() const;
  bool PlayerResurrectAdd(int resurrectCount) const;  // may the current role revive for nothing?

 private:
  void Initialize();
  std::map<int, RoleAttr> mRoleAttrs;
  std::map<int, std::shared_ptr<RoleLevelAttr>> mRoleLevelAttrs;
};

}  // namespace game
