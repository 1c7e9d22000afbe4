/*
 * Loads the skill rows at a set start-up step, and again when their table is reported as updated,
 * so that `GetSkillConfig` can find them by ID.
 */
#include "game/progression/equipment/UISkillManager.h"

#include "game/common/config/TableRows.h"
#include "game/common/utility/StartUp.h"
#include "game/progression/equipment/Equipment.h"

namespace game {

REGISTER(UISkillConfig)
REGISTER(UISkillManager)

static StartUp start(StartStep::UISkillManager, [] {
  // Without an instance, which `onCreate` sets, this step loads nothing.
  if (UISkillManager::instance) UISkillManager::instance->Iniatialize();
});
void UISkillManager::Iniatialize() { loadRows(table, skills, nullptr, this, &UISkillManager::OnCFGUpdate); }
void UISkillManager::OnCFGUpdate(const std::string& fileName) {
  if (fileName == table) Iniatialize();
}
std::shared_ptr<UISkillConfig> UISkillManager::GetSkillConfig(int skillId) const {
  return findRow(skills, &UISkillConfig::skillId, skillId);
}

}  // namespace game
