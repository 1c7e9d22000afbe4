#include "game/progression/equipment/UISkillManager.h"

#include "game/common/config/TableRows.h"
#include "game/common/utility/StartUp.h"
#include "game/progression/equipment/Equipment.h"

namespace game {

REGISTER(UISkillConfig)
REGISTER(UISkillManager)

static constexpr const char* table = "UISkillConfigs";

static StartUp start(StartStep::UISkillManager, [] {
  if (UISkillManager::instance) UISkillManager::instance->Iniatialize();
});
void UISkillManager::Iniatialize() { loadRows(table, skills, nullptr, this, &UISkillManager::OnCFGUpdate); }
void UISkillManager::OnCFGUpdate(const std::string& fileName) {
  if (fileName == table) Iniatialize();
}
std::shared_ptr<UISkillConfig> UISkillManager::GetSkillConfig(int skillId) const {
  return rowOf(skills, &UISkillConfig::skillId, skillId);
}
void UISkillManager::WriteConfig() {
  std::vector<UISkillConfig> rows;
  for (int id = 1; id <= 7; ++id)
    rows.push_back({id, "技能" + std::to_string(id), 20, 2, "这里是技能描述", "weapon_skill1"});
  FileUtil::writeConfigToFile(table, rows, false);
  skills.clear();
  for (auto& row : rows) skills.push_back(std::make_shared<UISkillConfig>(row));
}

}  // namespace game
