/*
 * Loads the shot properties of heroes and mechs from two tables and looks them up by owner and
 * level. Both managers work alike: they load their table on creation and load it again when an
 * update names that table.
 */
#include "game/progression/equipment/BulletLevelPropertyConfig.h"

#include "game/common/config/TableRows.h"

namespace game {

REGISTER(BulletLevelPropertyConfig)
REGISTER(MechLevelPropertyConfig)
REGISTER(RoleBulletPropertyConfig)
REGISTER(MechPropertyConfig)
REGISTER(RoleBulletPropertyManager)
REGISTER(MechPropertyManager)

template <class Level, class Row>
static std::shared_ptr<Level> find(const std::vector<Row>& rows, int Row::* owner, int id, int level) {
  // The first matching row wins if there are duplicates. The result is a copy without the owner's
  // ID, so callers can change it without touching the table, and it outlives a reload.
  for (auto& row : rows)
    if (row.*owner == id && row.level == level) return std::make_shared<Level>(row);
  return nullptr;
}

void RoleBulletPropertyManager::onCreate() {
  instance = this;
  Initialize();
}
void RoleBulletPropertyManager::Initialize() {
  loadRows(table, bulletProConfigs, nullptr, this, &RoleBulletPropertyManager::OnCfgUpdateResult);
}
void RoleBulletPropertyManager::OnCfgUpdateResult(const std::string& cfgName) {
  if (cfgName == table) Initialize();
}
std::shared_ptr<BulletLevelPropertyConfig> RoleBulletPropertyManager::GetBulletPropertyConfig(int roleId,
                                                                                              int level) const {
  // The ID is compared as it stands, with no conversion from an item ID.
  return find<BulletLevelPropertyConfig>(bulletProConfigs, &RoleBulletPropertyConfig::roleId, roleId, level);
}

void MechPropertyManager::onCreate() {
  instance = this;
  Initialize();
}
void MechPropertyManager::Initialize() {
  loadRows(table, mechProConfigs, nullptr, this, &MechPropertyManager::OnCfgUpdateResult);
}
void MechPropertyManager::OnCfgUpdateResult(const std::string& cfgName) {
  if (cfgName == table) Initialize();
}
std::shared_ptr<MechLevelPropertyConfig> MechPropertyManager::GetMechPropertyConfig(int mechId, int level) const {
  return find<MechLevelPropertyConfig>(mechProConfigs, &MechPropertyConfig::mechId, mechId, level);
}

}  // namespace game
