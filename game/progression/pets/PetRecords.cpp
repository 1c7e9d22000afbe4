/*
 * Turns the text lists of the pet tables into numbers and registers the row types. InitData has to
 * run after a row has been read, because getters such as GetSkillPartisCount use the parsed lists.
 * Whether a skill is usable isn't part of its row: PetSkill keeps that in the player's settings.
 */
#include "game/progression/pets/PetRecords.h"

#include <cstdlib>

#include "engine/core/Text.h"
#include "game/common/config/ConfigAnalyse.h"
#include "game/progression/equipment/Equipment.h"
#include "game/progression/pets/PetManager.h"

namespace game {

REGISTER(PetConfig)
REGISTER(PetLevel)
REGISTER(PetSkill)
REGISTER(PetFood)
REGISTER(FoodPack)
REGISTER(PetBuff)
REGISTER(PetEvolutionData)
REGISTER(PetConfigs)

// ---- A pet ---------------------------------------------------------------------------------------
// Returns a list with entries for 30 levels, ten per line.
template <class F> static std::string listForThirtyLevels(F entry) {
  std::string list = entry(1);
  // The separator goes in front of entries 2 to 30, so there is no trailing comma. Entries 11 and
  // 21 start a new line.
  for (int i = 2; i <= 30; ++i) list += (i % 10 == 1 ? ",\n    " : ", ") + entry(i);
  return list;
}
PetConfig::PetConfig()
    : m_StrExpByLevel(listForThirtyLevels([](int level) { return std::to_string(100 * level); })),
      m_FoodPackByLevel(listForThirtyLevels([](int) { return std::string("72_5"); })) {}

void PetConfig::InitData() {
  skillIdsArr = ConfigAnalyse::ChangeStringToIntList(m_SkillIds);
  stages = GrowthStages::read(levelIds, m_EvolutionByLevel, m_StrEvolutionLevelPrice, m_StrEvolutionPrice);
}
int PetConfig::NumberIn(const std::string& list, int entry, int part) {
  // For "5_1, 10_2" and entry 1, part 1 gives 2. Part 0 gives 10, because strtol skips the space.
  // Text that isn't a number gives 0.
  auto entries = splitText(list, ',');
  if (entry < 0 || entry >= int(entries.size())) return 0;
  auto parts = splitText(entries[size_t(entry)], '_');
  return part < int(parts.size()) ? int(std::strtol(parts[size_t(part)].c_str(), nullptr, 10)) : 0;
}

// ---- A skill -------------------------------------------------------------------------------------
static std::string usableKey(int skill) { return "skill_useable_" + std::to_string(skill); }
// `m_Id` must be set before this, because the key contains it. A skill without a stored value
// starts as not usable, and that is stored at once.
void PetSkill::Init() {
  isUsable = PlayerUtils::GetString(usableKey(m_Id), "u_0") == "u_1";
  if (!PlayerUtils::HasKey(usableKey(m_Id))) Save();
}
void PetSkill::Save() const { PlayerUtils::Save(usableKey(m_Id), isUsable ? "u_1" : "u_0"); }
void PetSkill::SetIsUsable(bool is) {
  isUsable = is;
  Save();
}
void PetSkill::InitData() { countList = ConfigAnalyse::ChangeStringToIntList(m_PartisCount); }
int PetSkill::GetSkillPartisCount(int stage) const { return countList.empty() ? 1 : atLevel(countList, stage); }

FoodPack::FoodPack(int foodItemId, int count) : mCount(count) {
  // The food is looked up only here, so a pack created before the PetManager exists keeps a null
  // `mFood`.
  if (auto pets = PetManager::SharedPetManager()) mFood = pets->GetPetFoodByItemId(foodItemId);
}

}  // namespace game
