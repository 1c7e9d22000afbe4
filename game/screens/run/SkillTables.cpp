#include "game/screens/run/SkillTables.h"

#include <algorithm>

#include "engine/core/Text.h"
#include "game/common/config/FileUtil.h"

namespace game {
namespace {

struct Owner {  // a pet
  RECORD(Owner, m_PetId, m_SkillIds, levelIds)
  int m_PetId = 0;
  std::string m_SkillIds, levelIds;
};
struct SkillRow {
  RECORD(SkillRow, m_Id, m_InitCD, m_Duration, skillSpriteName, m_PartisCount, m_PartisInterval)
  int m_Id = 0;
  float m_InitCD = 0, m_Duration = 0, m_PartisInterval = 0;
  std::string skillSpriteName;
  std::string m_PartisCount;
};
struct LevelRow {
  RECORD(LevelRow, levelId, cdBuff)
  int levelId = 0;
  float cdBuff = 0;
};
REGISTER(Owner)
REGISTER(SkillRow)
REGISTER(LevelRow)

// As the tables call them.
struct PetConfig : Owner {
  RECORD_OF(PetConfig, Owner)
};
struct PetSkill : SkillRow {
  RECORD_OF(PetSkill, SkillRow)
};
struct PetLevel : LevelRow {
  RECORD_OF(PetLevel, LevelRow)
};
REGISTER(PetConfig)
REGISTER(PetSkill)
REGISTER(PetLevel)

template <class T, class Row = T> std::vector<Row> load(const char* table) {
  std::vector<T> rows;
  FileUtil::loadConfig(table, rows);
  return {rows.begin(), rows.end()};
}
template <class T> const T* rowOf(const std::vector<T>& rows, int T::*key, int value) {
  auto found = std::ranges::find(rows, value, key);
  return found == rows.end() ? nullptr : &*found;
}
int atLevel(const std::string& list, int level) {  // of "40,35,30", from level 1; the last one's from there on
  std::vector<int> values;
  readText(values, list);
  return values.empty() ? 0 : values[size_t(std::clamp(level, 1, int(values.size())) - 1)];
}

struct Tables {
  std::vector<Owner> owners;
  std::vector<SkillRow> skills;
  std::vector<LevelRow> levels;

  SkillUse use(const Owner* owner, int skillId, int level, int evolution = 1) const {
    const SkillRow* skill = owner ? rowOf(skills, &SkillRow::m_Id, skillId) : nullptr;
    if (!skill) return {};
    const LevelRow* row = rowOf(levels, &LevelRow::levelId, atLevel(owner->levelIds, level));
    int count = std::max(atLevel(skill->m_PartisCount, evolution), 1);
    return {skill->skillSpriteName, skill->m_InitCD - (row ? row->cdBuff : 0), count, skill->m_PartisInterval,
            skill->m_Duration};
  }
};
const Tables& pets() {
  static const Tables all{load<PetConfig, Owner>("petConfigList"), load<PetSkill, SkillRow>("petSkillList"),
                          load<PetLevel, LevelRow>("PetLevelConfig")};
  return all;
}

}  // namespace

SkillUse skillOfPet(int petId, int level, int evolution) {
  const Owner* pet = rowOf(pets().owners, &Owner::m_PetId, petId);
  return pets().use(pet, pet ? atLevel(pet->m_SkillIds, 1) : 0, level, evolution);
}
int numberOfPets() { return int(pets().owners.size()); }

}  // namespace game
