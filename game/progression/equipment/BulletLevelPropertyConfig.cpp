#include "game/progression/equipment/BulletLevelPropertyConfig.h"

#include "game/common/config/TableRows.h"

namespace game {

REGISTER(BulletLevelPropertyConfig)
REGISTER(MechLevelPropertyConfig)
REGISTER(RoleBulletPropertyConfig)
REGISTER(MechPropertyConfig)
REGISTER(RoleBulletPropertyManager)
REGISTER(MechPropertyManager)

constexpr const char *roleTable = "RoleBulletPropertysConfig", *mechTable = "MechPropertysConfig";

template <class Level, class Row>
static std::shared_ptr<Level> find(const std::vector<Row>& rows, int Row::*owner, int id, int level) {
  for (auto& row : rows)
    if (row.*owner == id && row.level == level) return std::make_shared<Level>(row);
  return nullptr;
}

// Ten levels for each of six owners, who count from 1 as those who ask do.
template <class Row> static void writeSample(const char* table, int Row::*owner) {
  std::vector<Row> rows(60);
  for (int i = 0; auto& row : rows) {
    row.*owner = 1 + i / 10;
    row.level = i++ % 10 + 1;
    row.bulletDamage = 1;
    row.bulletNumber = 6;
    row.shootRate = 0.1f;
    row.bulletOffsets = "2,1,0,-1,-2,0";
  }
  FileUtil::writeConfigToFile(table, rows, false);
}

void RoleBulletPropertyManager::onCreate() {
  instance = this;
  Initialize();  // the first emitters ask in their own `onCreate`
}
void RoleBulletPropertyManager::Initialize() {
  loadRows(roleTable, bulletProConfigs, nullptr, this, &RoleBulletPropertyManager::OnCfgUpdateResult);
}
void RoleBulletPropertyManager::OnCfgUpdateResult(const std::string& cfgName) {
  if (cfgName == roleTable) Initialize();
}
std::shared_ptr<BulletLevelPropertyConfig> RoleBulletPropertyManager::GetBulletPropertyConfig(int roleId,
                                                                                              int level) const {
  return find<BulletLevelPropertyConfig>(bulletProConfigs, &RoleBulletPropertyConfig::roleId, roleId, level);
}

void RoleBulletPropertyManager::CreateBulletPropertyConfig() {
  writeSample(roleTable, &RoleBulletPropertyConfig::roleId);
}

void MechPropertyManager::onCreate() {
  instance = this;
  Initialize();
}
void MechPropertyManager::Initialize() {
  loadRows(mechTable, mechProConfigs, nullptr, this, &MechPropertyManager::OnCfgUpdateResult);
}
void MechPropertyManager::OnCfgUpdateResult(const std::string& cfgName) {
  if (cfgName == mechTable) Initialize();
}
std::shared_ptr<MechLevelPropertyConfig> MechPropertyManager::GetMechPropertyConfig(int mechId, int level) const {
  return find<MechLevelPropertyConfig>(mechProConfigs, &MechPropertyConfig::mechId, mechId, level);
}
void MechPropertyManager::CreateMechPropertyConfig() { writeSample(mechTable, &MechPropertyConfig::mechId); }

}  // namespace game
