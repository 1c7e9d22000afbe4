// What the player has made of a pet.
#pragma once
#include "game/progression/pets/PetRecords.h"

namespace game {

class PetAttribute final : public Growth {
 public:
  RECORD_OF(PetAttribute, Growth, m_Config, m_PetBuff, m_PetSkills, m_Exp, m_Age, m_IsOnBoat, GetSkillCD,
            GetPetUpgradeItem, OneKeyUpgradePet)
  PetAttribute() = default;
  explicit PetAttribute(std::shared_ptr<PetConfig>);  // with what is stored
  void Save() const;

  // ---- What it can do ----
  float GetBuffBonus(int stage) const;  // what it adds to a run, as a share; 0 without a buff
  std::string GetBuffDescription() const;
  std::shared_ptr<PetSkill> GetSkill(int index) const;  // 0: its own, which is used in a run
  float GetSkillCD(int level, int index) const;         // seconds; level -1: the present one
  enum Passive { Buff = 1, PropTime, Recovery };        // its skills beside its own: shares, and seconds
  float GetPassive(int index) const;                    // what its level makes of one; 0 if it has none

  std::shared_ptr<PetLevel> GetPetLevel(int level) const;  // none outside of 1 to the last one
  std::shared_ptr<PetLevel> GetNowPetLevel() const { return GetPetLevel(Level()); }
  std::shared_ptr<PetLevel> GetNextPetLevel() const { return GetPetLevel(Level() + 1); }

  std::shared_ptr<Item> GetPetUpgradeItem() const { return stepPrice(); }
  std::shared_ptr<Item> GetChargeCostItem() const;  // the fragments that buy the pet
  void OneKeyUpgradePet(PayPos pos) { buyStage(pos); }

  std::shared_ptr<PetConfig> m_Config;
  std::shared_ptr<PetBuff> m_PetBuff;
  Rows<PetSkill> m_PetSkills;  // in the order of their table
  int m_Exp = 0;
  int m_Age = 0;  // 0: still in its egg
  bool m_IsOnBoat = false;

 private:
  std::string key(const char* what) const;
  int itemId() const override { return m_Config->m_PetId; }
  const char* stepsKey() const override { return "UIPetUpgradeCount"; }
  const GrowthStages& stages() const override { return m_Config->stages; }
  std::shared_ptr<GrowthLevel> rowOfLevel(int level) const override { return GetPetLevel(level); }
  std::shared_ptr<Growth> present() const override;
  void nameForSpecialUsers() const override;
  void changed() override;
};

}  // namespace game
