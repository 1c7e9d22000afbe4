#include "game/progression/pets/PetAttribute.h"

#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/progression/ConfigAnalyse.h"
#include "game/progression/equipment/Equipment.h"
#include "game/progression/pets/PetEvents.h"
#include "game/progression/pets/PetManager.h"
#include "game/progression/purchase/PayTools.h"

namespace game {

template <class D> void PetAttribute::reflect(D&& d) {
  d("m_Config", &PetAttribute::m_Config);
  d("m_PetBuff", &PetAttribute::m_PetBuff);
  d("m_PetSkills", &PetAttribute::m_PetSkills);
  d("m_EvoLevel", &PetAttribute::m_EvoLevel);
  d("m_Exp", &PetAttribute::m_Exp);
  d("m_Age", &PetAttribute::m_Age);
  d("m_IsOnBoat", &PetAttribute::m_IsOnBoat);
  d.template property<&PetAttribute::Level, nullptr>("Level");
  d.template property<&PetAttribute::UpgradeCount, nullptr>("UpgradeCount");
  d("GetSkillCD", &PetAttribute::GetSkillCD);
  d("GetPetUpgradeItem", &PetAttribute::GetPetUpgradeItem);
  d("OnBuyUpgradeCount", &PetAttribute::OnBuyUpgradeCount);
  d("AddEvoLevel", &PetAttribute::AddEvoLevel);
  d("OneKeyUpgradePet", &PetAttribute::OneKeyUpgradePet);
}
REGISTER(PetAttribute)

// ---- What is stored ------------------------------------------------------------------------------
std::string PetAttribute::key(const char* what) const { return what + std::to_string(m_Config->m_PetId); }

PetAttribute::PetAttribute(std::shared_ptr<PetConfig> config) : m_Config(std::move(config)) {
  if (auto pets = PetManager::SharedPetManager()) {
    m_PetBuff = pets->GetPetBuff(m_Config->m_PetId);
    m_PetSkills = pets->GetPetSkills(m_Config->m_PetId);
  }
  m_Exp = PlayerUtils::GetInt(key("PetAttribute.m_Exp"), 0);
  m_Age = PlayerUtils::GetInt(key("PetAttribute.m_Age"), 0);
  m_IsOnBoat = PlayerUtils::GetInt(key("PetAttribute.m_IsOnBoat"), 0) == 1;
  m_EvoLevel = PlayerUtils::GetInt(key("PetAttribute.m_EvoLevel"), 1);
}
void PetAttribute::Save() const {
  PlayerUtils::Save(key("PetAttribute.m_Exp"), m_Exp);
  PlayerUtils::Save(key("PetAttribute.m_Age"), m_Age);
  PlayerUtils::Save(key("PetAttribute.m_IsOnBoat"), int(m_IsOnBoat));
  PlayerUtils::Save(key("PetAttribute.m_EvoLevel"), m_EvoLevel);
}

// ---- What it can do ------------------------------------------------------------------------------
float PetAttribute::GetBuffBonus(int stage) const {
  return m_PetBuff ? m_PetBuff->m_InitBonus + m_PetBuff->m_BonusIncrement * float(stage - 1) : 0;
}
std::string PetAttribute::GetBuffDescription() const { return m_PetBuff ? m_PetBuff->m_Description : std::string(); }
std::shared_ptr<PetSkill> PetAttribute::GetSkill(int index) const {
  if (m_PetSkills.empty()) return nullptr;
  auto& ids = m_Config->GetSkillIds();
  if (index > 0 && index < int(ids.size()))
    for (auto& skill : m_PetSkills)
      if (skill->m_Id == ids[size_t(index)]) return skill;
  return m_PetSkills[0];
}
float PetAttribute::GetSkillCD(int level, int index) const {
  auto skill = GetSkill(index);
  auto row = GetPetLevel(level == -1 ? Level() : level);
  return skill ? skill->m_InitCD - (row ? row->cdBuff : 0) : 0;
}

// ---- Levels and stages ---------------------------------------------------------------------------
int PetAttribute::Level() const { return m_Config ? PetManager::GetPetItem(*this)->Level() : 0; }
void PetAttribute::SetLevel(int level) { ItemManager::instance->UpgradeItemTo(m_Config->m_PetId, level); }
int PetAttribute::UpgradeCount() const { return m_Config ? PlayerUtils::GetInt(key("UIPetUpgradeCount"), 0) : 0; }
void PetAttribute::SetUpgradeCount(int steps) const { PlayerUtils::Save(key("UIPetUpgradeCount"), steps); }

void PetAttribute::LoadLevelIds() const { levelIds = ConfigAnalyse::ChangeStringToIntList(m_Config->levelIds); }
std::shared_ptr<PetLevel> PetAttribute::GetPetLevel(int level) const {
  if (levelIds.empty()) LoadLevelIds();
  auto pets = PetManager::SharedPetManager();
  return pets && level >= 1 && level <= int(levelIds.size()) ? pets->GetPetLevls(levelIds[size_t(level) - 1]) : nullptr;
}
int PetAttribute::GetMaxLevel() const {
  if (levelIds.empty()) LoadLevelIds();
  return int(levelIds.size());
}
int PetAttribute::GetMaxEvoLevel() const { return m_Config->m_MaxEvoLevel(); }
int PetAttribute::GetEvoTargetLevel(int stage) const {
  return PetConfig::NumberIn(m_Config->m_EvolutionByLevel, stage - 1);
}

// ---- Prices --------------------------------------------------------------------------------------
int PetAttribute::GetEvoPriceId() const {
  return PetConfig::NumberIn(m_Config->m_StrEvolutionLevelPrice, m_EvoLevel - 1);
}
int PetAttribute::GetOneKeyEvoPrice() const {
  return PetConfig::NumberIn(m_Config->m_StrEvolutionPrice, m_EvoLevel - 1);
}
std::shared_ptr<Item> PetAttribute::GetPetUpgradeItem() const {
  auto row = GetNowPetLevel();
  return row ? priceOf(row->upgradePriceId) : nullptr;
}
std::shared_ptr<Item> PetAttribute::GetChargeCostItem() const {
  return ItemManager::instance->CloneItem(m_Config->buyFragmentId, m_Config->priceInFragement);
}

// ---- Purchases -----------------------------------------------------------------------------------
// A payment may be answered after an update of the tables has replaced this object by another one.
template <class... A> static auto later(const PetAttribute& pet, void (PetAttribute::*then)(A...)) {
  return [id = pet.m_Config->m_PetId, then](A... answer) {
    auto pets = PetManager::SharedPetManager();
    if (auto present = pets ? pets->GetPetAttribute(id) : nullptr) ((*present).*then)(answer...);
  };
}

void PetAttribute::OnBuyUpgradeCount() {
  auto pets = PetManager::SharedPetManager();
  auto price = GetPetUpgradeItem();
  bool isLast = pets && (pets->IsPetEvolvable(m_Config->m_PetId) || pets->IsPetMaxLevel(m_Config->m_PetId));
  if (!pets || !price || isLast) return;  // no steps lead out of a stage
  if (ownedCount(price->itemId) < price->Count())
    pets->mPetInf->SetShowSpecialUserBuyItem(m_Config->m_PetId, PayReason::Upgrade_Role);
  PayTools::Pay(PayPrice(*price), later(*this, &PetAttribute::AddUpgradeCount));
}
void PetAttribute::AddUpgradeCount() {
  auto row = GetNowPetLevel();
  int need = row ? std::max(row->upgradeCount, 1) : 1, steps = UpgradeCount() + 1;
  bool isNextLevel = steps >= need;
  SetUpgradeCount(isNextLevel ? steps - need : steps);
  if (isNextLevel) SetLevel(Level() + 1);
  changed();
}
void PetAttribute::changed() {
  GameEventDispatcher::dispatcherEvent(nullptr, PetUpgradeChangeEvent(m_Config->m_PetId));
  Save();
}

void PetAttribute::AddEvoLevel(PayPos pos) {
  if (m_EvoLevel >= GetMaxEvoLevel()) return;
  PayTools::UpgradeItem(m_Config->m_PetId, GetEvoPriceId(), Level() + 1, pos,
                        later(*this, &PetAttribute::OnUpgradeResult));
}
void PetAttribute::OneKeyUpgradePet(PayPos pos) {
  if (m_EvoLevel >= GetMaxEvoLevel()) return;
  PayTools::UpgradeMaxLevel(m_Config->m_PetId, GetEvoTargetLevel(m_EvoLevel) + 1, GetOneKeyEvoPrice(), pos,
                            later(*this, &PetAttribute::OneKeyUpgradeResult));
}
void PetAttribute::OnUpgradeResult(bool isPaid) {
  if (!isPaid) return;
  ++m_EvoLevel;
  SetUpgradeCount(0);
  changed();
}

}  // namespace game
