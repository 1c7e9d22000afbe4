/*
 * Loads and saves the player's progress with one pet, and works out its bonus, skill effects and
 * cooldown from table rows and the current level. It also supplies `Growth` with what is specific
 * to pets: the ID, the stages, the rows and the steps after a change. `m_Config` must be set
 * before nearly anything is called, since the storage keys and skill IDs come from it. Without a
 * pet manager, there are no buff, skills or level rows, and the getters for these return zero,
 * null or an empty text.
 */
#include "game/progression/pets/PetAttribute.h"

#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/progression/equipment/Equipment.h"
#include "game/progression/pets/PetEvents.h"
#include "game/progression/pets/PetManager.h"
#include "game/progression/purchase/PayTools.h"

namespace game {

REGISTER(PetAttribute)

// ---- Storage -------------------------------------------------------------------------------------
std::string PetAttribute::key(const char* what) const { return what + std::to_string(m_Config->m_PetId); }

PetAttribute::PetAttribute(std::shared_ptr<PetConfig> config) : m_Config(std::move(config)) {
  if (auto pets = PetManager::SharedPetManager()) {
    m_PetBuff = pets->GetPetBuff(m_Config->m_PetId);
    m_PetSkills = pets->GetPetSkills(m_Config->m_PetId);
  }
  m_Exp = PlayerUtils::GetInt(key("PetAttribute.m_Exp"), 0);
  m_Age = PlayerUtils::GetInt(key("PetAttribute.m_Age"), 0);
  m_IsOnBoat = PlayerUtils::GetInt(key("PetAttribute.m_IsOnBoat"), 0) == 1;
  // A pet with nothing stored starts at evolution level 1, while the other values start at 0.
  m_EvoLevel = PlayerUtils::GetInt(key("PetAttribute.m_EvoLevel"), 1);
}
void PetAttribute::Save() const {
  // These names must match those in the constructor. The pet's ID is appended, so pet 5 uses
  // "PetAttribute.m_Exp5".
  PlayerUtils::Save(key("PetAttribute.m_Exp"), m_Exp);
  PlayerUtils::Save(key("PetAttribute.m_Age"), m_Age);
  PlayerUtils::Save(key("PetAttribute.m_IsOnBoat"), int(m_IsOnBoat));
  PlayerUtils::Save(key("PetAttribute.m_EvoLevel"), m_EvoLevel);
}

// ---- Skills and buff -----------------------------------------------------------------------------
float PetAttribute::GetBuffBonus(int stage) const {
  // Stage 1 gives the initial bonus alone. With 0.1 and an increment of 0.05, stage 3 gives 0.1 +
  // 0.05 * 2 = 0.2.
  return m_PetBuff ? m_PetBuff->m_InitBonus + m_PetBuff->m_BonusIncrement * float(stage - 1) : 0;
}
std::string PetAttribute::GetBuffDescription() const { return m_PetBuff ? m_PetBuff->m_Description : std::string(); }
std::shared_ptr<PetSkill> PetAttribute::GetSkill(int index) const {
  if (m_PetSkills.empty()) return nullptr;
  auto& ids = m_Config->GetSkillIds();
  // Looks the skill up by ID, because its position in `m_PetSkills` may differ from its index in
  // the configuration. Index 0 skips the search.
  if (index > 0 && index < int(ids.size()))
    for (auto& skill : m_PetSkills)
      if (skill->m_Id == ids[size_t(index)]) return skill;
  return m_PetSkills[0];
}
float PetAttribute::GetPassive(int index) const {
  auto& ids = m_Config->GetSkillIds();
  auto skill = GetSkill(index);  // the active skill if the requested one is missing
  // Comparing the IDs detects that fallback; otherwise the active skill's effect would count as a
  // passive bonus.
  bool has = skill && index > 0 && index < int(ids.size()) && skill->m_Id == ids[size_t(index)];
  return has ? skill->EffectAt(Level()) : 0;
}
float PetAttribute::GetSkillCD(int level, int index) const {
  auto skill = GetSkill(index);
  auto row = GetPetLevel(level == -1 ? Level() : level);
  // The level's row shortens the cooldown: 10 seconds with a `cdBuff` of 2 gives 8. A level
  // without a row leaves it at 10.
  return skill ? skill->m_InitCD - (row ? row->cdBuff : 0) : 0;
}

// ---- Levels --------------------------------------------------------------------------------------
std::shared_ptr<PetLevel> PetAttribute::GetPetLevel(int level) const {
  auto pets = PetManager::SharedPetManager();
  int row = rowIdForLevel(level);
  // A row ID of 0 means that the level has no row.
  return pets && row ? pets->GetPetLevls(row) : nullptr;
}
std::shared_ptr<Item> PetAttribute::GetChargeCostItem() const {
  return ItemManager::instance->CloneItem(m_Config->buyFragmentId, m_Config->priceInFragement);
}

std::shared_ptr<Growth> PetAttribute::current() const {
  // Asks the manager by ID, so the result needn't be this object.
  auto pets = PetManager::SharedPetManager();
  return pets ? pets->GetPetAttribute(itemId()) : nullptr;
}
void PetAttribute::showInCurrencyDialog() const {
  if (auto pets = PetManager::SharedPetManager())
    pets->mPetInf->SetShowSpecialUserBuyItem(itemId(), PayReason::Upgrade_Role);
}
void PetAttribute::saveAndNotify() {
  // `Save` runs only after the dispatch returns, so listeners should read the object rather than
  // the stored values.
  GameEventDispatcher::dispatcherEvent(nullptr, PetUpgradeChangeEvent(itemId()));
  Save();
}

}  // namespace game
