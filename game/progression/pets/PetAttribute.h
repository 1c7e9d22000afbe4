// What the player has made of a pet. Its levels form stages: within one he buys steps, at its last level an evolution,
// or all of the stage at once.
#pragma once
#include "game/progression/pets/PetRecords.h"

namespace game {

class Item;
enum class PayPos : int;

class PetAttribute {
 public:
  REFLECTED(PetAttribute)
  template <class D> static void reflect(D&& d);
  PetAttribute() = default;
  explicit PetAttribute(std::shared_ptr<PetConfig>);  // with what is stored
  void Save() const;

  // ---- What it can do ----
  float GetBuffBonus(int stage) const;  // what it adds to a run, as a share; 0 without a buff
  std::string GetBuffDescription() const;
  std::shared_ptr<PetSkill> GetSkill(int index) const;  // 0: its own, which is used in a run
  float GetSkillCD(int level, int index) const;         // seconds; level -1: the present one

  // ---- Levels and stages, from 1 ----
  int Level() const;
  void SetLevel(int);
  int UpgradeCount() const;  // steps bought at this level
  void SetUpgradeCount(int) const;
  std::shared_ptr<PetLevel> GetPetLevel(int level) const;  // none outside of 1 to the last one
  std::shared_ptr<PetLevel> GetNowPetLevel() const { return GetPetLevel(Level()); }
  std::shared_ptr<PetLevel> GetNextPetLevel() const { return GetPetLevel(Level() + 1); }
  int GetMaxLevel() const;
  int GetMaxEvoLevel() const;
  int GetEvoTargetLevel(int stage) const;  // its last level; 0 for the last stage, which ends with the levels

  // ---- Prices; ids are those of PayConfig, 0 at the last stage ----
  int GetEvoPriceId() const;
  int GetOneKeyEvoPrice() const;
  std::shared_ptr<Item> GetPetUpgradeItem() const;  // of a step: an item and its count; none at a level without any
  std::shared_ptr<Item> GetChargeCostItem() const;  // the fragments that buy the pet

  // ---- Purchases: nothing changes unless they are paid. Each tells by PetUpgradeChangeEvent ----
  void OnBuyUpgradeCount();  // a step, not over the end of a stage
  void AddUpgradeCount();    // one was paid
  void AddEvoLevel(PayPos);
  void OneKeyUpgradePet(PayPos);
  void OnUpgradeResult(bool isPaid);
  void OneKeyUpgradeResult(bool isPaid) { OnUpgradeResult(isPaid); }

  std::shared_ptr<PetConfig> m_Config;
  std::shared_ptr<PetBuff> m_PetBuff;
  Rows<PetSkill> m_PetSkills;  // in the order of their table
  int m_EvoLevel = 1;          // its stage
  int m_Exp = 0;
  int m_Age = 0;  // 0: still in its egg
  bool m_IsOnBoat = false;

 private:
  std::string key(const char* what) const;
  void LoadLevelIds() const;
  void changed();
  mutable std::vector<int> levelIds;
};

}  // namespace game
