// The skills of the armour, from the table "UISkillConfigs".
#pragma once
#include <memory>

#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

struct UISkillConfig {
  RECORD(UISkillConfig, skillId, skillName, initCD, skillUnlockLevel, skillDes, spriteName)
  int skillId = 0;
  std::string skillName;
  int initCD = 0;            // not used
  int skillUnlockLevel = 0;  // the upgrade screen shows the skill as locked below this armour level
  std::string skillDes, spriteName;
};

class UISkillManager final : public Component {
 public:
  COMPONENT(UISkillManager, Component, skills)
  static inline Ref<UISkillManager> instance;
  std::vector<std::shared_ptr<UISkillConfig>> skills;
  void onCreate() override { instance = this; }
  void Iniatialize();
  std::shared_ptr<UISkillConfig> GetSkillConfig(int skillId) const;  // null if there is no such skill
  static constexpr const char* table = "UISkillConfigs";
  void WriteConfig();  // developer tool: writes a sample table

 private:
  void OnCFGUpdate(const std::string& fileName);
};

}  // namespace game
