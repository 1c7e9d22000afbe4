/*
 * Describes the heroes by joining two tables: a hero's row lists the IDs of its level rows, in
 * order from level 1. `Initialize` builds both maps, and the level held in `ItemManager` then
 * selects the row that supplies the current hero's bonuses. Most lookups accept a hero's item ID
 * or its index. Unknown heroes and levels are logged and give null, an empty path or a bonus of 0,
 * so callers that use the rows or models directly must check for null.
 */
#include "game/progression/heroes/RoleManager.h"

#include <algorithm>

#include "engine/core/Text.h"
#include "engine/data/Templates.h"
#include "game/common/config/TableRows.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/VelkarLog.h"
#include "game/common/utility/StartUp.h"

namespace game {

REGISTER(RoleAttr)
REGISTER(RoleLevelAttr)

static StartUp start(StartStep::RoleManager, [] { RoleManager::instance().Initialize(); });

static constexpr int firstHeroId = 100;
// Both 2 and 102 give 102.
static int itemId(int roleId) { return roleId < firstHeroId ? roleId + firstHeroId : roleId; }

void RoleAttr::Init() {
  // The loop below appends without clearing `levelInfoIds`, so `Init` should run only once for
  // each loaded row.
  if (levelInfoIdsStr.empty()) return;
  for (auto& text : splitText(levelInfoIdsStr, ','))
    if (int id = 0; readText(id, text))
      levelInfoIds.push_back(id);
    else
      VelkarLog::Error("解析人物等级信息出错");
}

// ---- Tables --------------------------------------------------------------------------------------
RoleManager& RoleManager::instance() {
  static RoleManager manager;
  // Loads the tables on first use, even if that comes before the start step. While no heroes are
  // loaded, each call tries again.
  if (manager.mRoleAttrs.empty()) manager.Initialize();
  return manager;
}

// If an updated table defines fewer levels for a hero than the built-in one, adds the missing levels from the built-in
// table. The player may have paid for them.
static void addMissingLevels(std::vector<RoleAttr>& roles) {
  if (!FileUtil::hasInstalledUpdate(RoleManager::Role_Att_File_Name)) return;
  std::vector<RoleAttr> builtInRoles;
  FileUtil::loadConfig(RoleManager::Role_Att_File_Name, builtInRoles, CallBack_Void_S(), true);
  for (auto& role : roles) {
    auto builtIn = std::ranges::find(builtInRoles, role.roleId, &RoleAttr::roleId);
    // A hero that only the update defines has no built-in levels to restore.
    if (builtIn == builtInRoles.end()) continue;
    builtIn->Init();
    auto &levels = role.levelInfoIds, &all = builtIn->levelInfoIds;
    // With 3 levels in the update and 5 built in, this appends the built-in IDs of levels 4 and 5.
    // Levels 1 to 3 keep the updated IDs.
    if (levels.size() < all.size()) levels.insert(levels.end(), all.begin() + ptrdiff_t(levels.size()), all.end());
  }
}

void RoleManager::Initialize() {
  auto onUpdate = [this](const std::string& name) { OnCfgUpdateResult(name); };
  std::vector<RoleAttr> roles;
  FileUtil::loadConfig(Role_Att_File_Name, roles, onUpdate);
  addMissingRows(Role_Att_File_Name, roles, &RoleAttr::roleId, MissingRows::Owned);
  if (roles.empty()) VelkarLog::Error("加载人物配置文件出错");
  mRoleAttrs.clear();
  // The ID lists must be parsed before `addMissingLevels` compares their lengths, and the map must
  // be filled after it, because it receives copies of the rows.
  for (auto& role : roles) role.Init();
  addMissingLevels(roles);
  for (auto& role : roles) mRoleAttrs[role.roleId] = std::make_shared<RoleAttr>(role);
  std::vector<RoleLevelAttr> levels;
  FileUtil::loadConfig(Role_Level_Attr_File_Name, levels, onUpdate);
  addMissingRows(Role_Level_Attr_File_Name, levels, &RoleLevelAttr::id, MissingRows::All);
  if (levels.empty()) VelkarLog::Error("加载人物等级配置文件出错");
  mRoleLevelAttrs.clear();
  // If an ID occurs twice, the later row wins. Each reload creates new row objects, so a pointer
  // obtained earlier keeps the old values.
  for (auto& level : levels) mRoleLevelAttrs[level.id] = std::make_shared<RoleLevelAttr>(level);
}
void RoleManager::OnCfgUpdateResult(const std::string& name) {
  // Either table reloads both, since heroes refer to level rows by ID.
  if (name == Role_Att_File_Name || name == Role_Level_Attr_File_Name) Initialize();
}

std::shared_ptr<RoleAttr> RoleManager::getRoleAttr(int roleId) const {
  auto role = mRoleAttrs.find(itemId(roleId));
  if (role != mRoleAttrs.end()) return role->second;
  VelkarLog::Error("没有找到ID为 ： " + std::to_string(itemId(roleId)) + " 的人物属性");
  return nullptr;
}
std::shared_ptr<RoleLevelAttr> RoleManager::getRoleLevelAttr(int roleId, int level) const {
  auto role = getRoleAttr(roleId);
  if (!role) return nullptr;
  // Levels count from 1 but the list from 0, so level 3 reads entry 2. Level 0, a level beyond the
  // list and an ID without a row all end in the error below.
  if (level >= 1 && level <= int(role->levelInfoIds.size()))
    if (auto row = mRoleLevelAttrs.find(role->levelInfoIds[size_t(level) - 1]); row != mRoleLevelAttrs.end())
      return row->second;
  VelkarLog::Error("没有找到角色ID为 ： " + std::to_string(itemId(roleId)) + ",等级 " + std::to_string(level) +
                   " 的等级属性");
  return nullptr;
}

// ---- The player's heroes -------------------------------------------------------------------------
bool RoleManager::IsRoleUnlock(int roleId) const {
  // Until `ItemManager` exists, heroes count as locked.
  return ItemManager::instance && ItemManager::instance->GetItem(itemId(roleId))->Count() > 0;
}
std::vector<int> RoleManager::GetLockedRoleIds() const {
  std::vector<int> locked;
  for (int role = firstHeroId; role < firstHeroId + GetRoleCount(); ++role)
    if (!IsRoleUnlock(role)) locked.push_back(role);
  return locked;
}
int RoleManager::GetRoleLevel(int roleId) const {
  int level = ItemManager::instance ? ItemManager::instance->GetItem(itemId(roleId))->Level() : 1;
  // An item level of 0 becomes 1, and one above the maximum is lowered to it.
  return std::clamp(level, 1, GetRoleMaxLevel());
}
bool RoleManager::IsCruRoleMaxLevel() const {
  return GetRoleLevel(GameDataManager::getCurrentRoleId()) < GetRoleMaxLevel();
}
bool RoleManager::IsAllRoleUpgradeToMax() const {
  for (int role = firstHeroId; role <= 104; ++role)
    if (GetRoleLevel(role) < GetRoleMaxLevel()) return false;
  return true;
}

// ---- Bonuses of the current hero in a run --------------------------------------------------------
float RoleManager::PlayerScoreAdd() const { return GameDataManager::getCurrentRoleId() == 102 ? 0.3f : 0; }
float RoleManager::PlayerItemDropAdd() const { return GameDataManager::getCurrentRoleId() == 103 ? 0.3f : 0; }
bool RoleManager::PlayerResurrectAdd(int resurrectCount) {
  if (!ItemManager::instance) return false;
  curRoleId = GameDataManager::getCurrentRoleId();
  // For hero 105, a count of 0 gives true and a count of 1 gives false. `curRoleId` is updated
  // whichever hero is playing.
  return curRoleId == 105 && resurrectCount <= 0;
}
std::shared_ptr<RoleLevelAttr> RoleManager::currentLevelAttributes() const {
  int role = GameDataManager::getCurrentRoleId();
  // Null before `ItemManager` exists or if the level has no row; the two bonuses below are then 0.
  return ItemManager::instance ? getRoleLevelAttr(role, GetRoleLevel(role)) : nullptr;
}
float RoleManager::PlayerSingleRoundCoinAdd() const {
  auto attributes = currentLevelAttributes();
  // The value comes from the level row's `blood` field, just as `PlayerUserPropTimeAdd` uses
  // `crit`.
  return attributes ? attributes->blood : 0;
}
float RoleManager::PlayerUserPropTimeAdd() const {
  auto attributes = currentLevelAttributes();
  return attributes ? attributes->crit : 0;
}

// ---- Models --------------------------------------------------------------------------------------
std::string RoleManager::modelPath(int roleId) const {
  // Searches the map directly, so that a failure logs only the message below and not the one in
  // `getRoleAttr` too.
  auto role = mRoleAttrs.find(itemId(roleId));
  if (role != mRoleAttrs.end()) return role->second->prefabName;
  VelkarLog::Error("try to get modelid " + std::to_string(itemId(roleId)));
  return {};
}
Ref<SceneObject> RoleManager::GetPlayerModel(int roleId) const {
  auto path = modelPath(roleId);
  return path.empty() ? nullptr : spawn(path);
}
Ref<SceneObject> RoleManager::GetPlayerPrefab(int roleId) const {
  auto path = modelPath(roleId);
  return path.empty() ? nullptr : loadTemplate(path);
}
// Creates an object, unlike the overload with an ID, which returns a template. `getRoleModel` uses
// it as the container.
Ref<SceneObject> RoleManager::GetPlayerPrefab() const { return spawn("Players/PlayerPrefab/PlayerPrefab"); }
Ref<SceneObject> RoleManager::getRoleModel(int roleId) const {
  auto container = GetPlayerPrefab(), model = GetPlayerModel(roleId);
  if (container && model) {
    model->setParent(container, false);
    // Puts the model at the container's origin. If the hero has no model, the container is
    // returned without one.
    model->setLocalPosition({});
  }
  return container;
}
Ref<SceneObject> RoleManager::GetRoleModelWithWeapon(int roleId) const {
  roleId = itemId(roleId);
  // An ID beyond the last hero is logged, but the lookup still goes ahead. Hero 100 uses
  // "PlayerPrefab1", since 100 - 99 = 1.
  if (roleId >= firstHeroId + GetRoleCount()) VelkarLog::Error("try to get modelid " + std::to_string(roleId));
  auto path = "Players/PlayerModel/PlayerPrefab" + std::to_string(roleId - 99);
  return findTemplate(path);
}

}  // namespace game
