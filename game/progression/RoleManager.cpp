/*
 * Loads the heroes and their level values from two tables into maps and answers lookups from them.
 * Role IDs are first turned into item IDs, so an index of 5 and the ID 105 find the same hero. A
 * level lookup goes from the hero's row through its list of row IDs to the level row.
 */
#include "game/progression/RoleManager.h"

#include <algorithm>

#include "engine/core/Text.h"
#include "engine/data/Templates.h"
#include "game/common/config/FileUtil.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/VelkarLog.h"

namespace game {

REGISTER(RoleAttr)
REGISTER(RoleLevelAttr)

static int itemId(int roleId) { return roleId < 100 ? roleId + 100 : roleId; }

RoleManager& RoleManager::instance() {
  static RoleManager manager;
  // Loading is tried again on later calls for as long as no role has been read.
  if (manager.mRoleAttrs.empty()) manager.Initialize();
  return manager;
}

void RoleManager::Initialize() {
  std::vector<RoleAttr> roles;
  FileUtil::loadConfig("roleAttrs", roles);
  for (auto& role : roles) mRoleAttrs[role.roleId] = role;
  std::vector<RoleLevelAttr> levels;
  FileUtil::loadConfig("roleLevelAttrs", levels);
  for (auto& level : levels) mRoleLevelAttrs[level.id] = std::make_shared<RoleLevelAttr>(level);
}

Ref<SceneObject> RoleManager::GetPlayerModel(int roleId) const {
  auto role = mRoleAttrs.find(itemId(roleId));
  if (role != mRoleAttrs.end()) return spawn(role->second.prefabName);
  VelkarLog::Error("try to get modelid " + std::to_string(itemId(roleId)));
  return nullptr;
}

std::shared_ptr<RoleLevelAttr> RoleManager::getRoleLevelAttr(int roleId, int level) const {
  roleId = itemId(roleId);
  if (auto role = mRoleAttrs.find(roleId); role != mRoleAttrs.end()) {
    std::vector<int> rows;
    readText(rows, role->second.levelInfoIdsStr);
    // Levels count from 1: with "11,12,13", level 2 takes rows[1], which is row 12. Levels 0 and 4
    // end in the log entry below.
    if (level >= 1 && level <= int(rows.size()))
      if (auto row = mRoleLevelAttrs.find(rows[size_t(level) - 1]); row != mRoleLevelAttrs.end()) return row->second;
  }
  VelkarLog::Log("没有找到角色ID为 ： " + std::to_string(roleId) + ",等级 " + std::to_string(level) + " 的等级属性");
  return nullptr;
}

bool RoleManager::IsAllRoleUnlock() const {
  // With no roles loaded the result is true if there is an ItemManager, because all_of accepts an
  // empty range.
  return ItemManager::instance && std::all_of(mRoleAttrs.begin(), mRoleAttrs.end(), [](auto& role) {
           return ItemManager::instance->GetItem(role.first)->Count() > 0;
         });
}

bool RoleManager::PlayerResurrectAdd(int resurrectCount) const {
  return ItemManager::instance && GameDataManager::getCurrentRoleId() == 105 && resurrectCount <= 0;
}

}  // namespace game
