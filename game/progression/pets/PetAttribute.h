// The player's progress with a pet.
#pragma once
#include "game/progression/pets/PetRecords.h"

namespace game {

class PetAttribute final : public Growth {
 public:
  RECORD_OF(PetAttribute, Growth, m_Config, m_PetBuff, m_PetSkills, m_Exp, m_Age, m_IsOnBoat, GetSkillCD,
            GetPetUpgradeItem, OneKeyUpgradePet)
  PetAttribute() = default;
  explicit PetAttribute(std::shared_ptr<PetConfig>);  // loads the stored progress
  void Save() const;

  // ---- Skills and buff ----
  float GetBuffBonus(int stage) const;  // bonus in a run: 0.1 means 10%; 0 if the pet has no buff
  std::string GetBuffDescription() const;
  // Returns one of the pet's skills. Index 0 is its active skill, which is also returned if the pet has no skill with
  // the given index.
  std::shared_ptr<PetSkill> GetSkill(int index) const;
  float GetSkillCD(int level, int index) const;   // cooldown in seconds; pass -1 for the current level
  enum Passive { Buff = 1, PropTime, Recovery };  // indices of the passive skills
  // Returns the effect of a passive skill at the current level, or 0 if the pet doesn't have it. The effect is a
  // fraction, except for `Recovery`, where it is a number of seconds.
  float GetPassive(int index) const;

  std::shared_ptr<PetLevel> GetPetLevel(int level) const;  // null if there is no such level
  std::shared_ptr<PetLevel> GetNowPetLevel() const { return GetPetLevel(Level()); }
  std::shared_ptr<PetLevel> GetNextPetLevel() const { return GetPetLevel(Level() + 1); }

  std::shared_ptr<Item> GetPetUpgradeItem() const { return stepPrice(); }
  std::shared_ptr<Item> GetChargeCostItem() const;  // the fragments that the pet costs
  void OneKeyUpgradePet(PayPos pos) { buyRestOfStage(pos); }

  std::shared_ptr<PetConfig> m_Config;
  std::shared_ptr<PetBuff> m_PetBuff;
  Rows<PetSkill> m_PetSkills;  // in table order; the active skill comes first
  int m_Exp = 0;
  int m_Age = 0;  // 0 until the pet has hatched
  bool m_IsOnBoat = false;

 private:
  std::string key(const char* what) const;
  int itemId() const override { return m_Config->m_PetId; }
  const char* stepsKey() const override { return "UIPetUpgradeCount"; }
  const GrowthStages& stages() const override { return m_Config->stages; }
  std::shared_ptr<GrowthLevel> rowForLevel(int level) const override { return GetPetLevel(level); }
  std::shared_ptr<Growth> current() const override;
  void showInCurrencyDialog() const override;
  void saveAndNotify() override;
};

}  // namespace game
