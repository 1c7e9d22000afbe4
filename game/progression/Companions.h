// Pets and their models.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

ENUM(ModelType, UI = 1, GAME)

struct PetBuff {  // what a pet on board adds to a run
  RECORD(PetBuff, m_Id, m_InitBonus, m_BonusIncrement)
  int m_Id = 0;
  float m_InitBonus = 0, m_BonusIncrement = 0;  // shares, at the first stage and for each further one
};

struct PetAttribute {  // what the player has made of a pet
  RECORD(PetAttribute, m_EvoLevel, m_PetBuff)
  int m_EvoLevel = 1;  // of its evolution
  PetBuff m_PetBuff;
  float GetBuffBonus(int stage) const { return m_PetBuff.m_InitBonus + m_PetBuff.m_BonusIncrement * float(stage - 1); }
};

class PetManager final : public Component {
 public:
  COMPONENT(PetManager, Component, m_PetAttributes, m_OnBoatPetId)
  static Ref<PetManager> SharedPetManager() { return shared; }
  std::vector<PetAttribute> m_PetAttributes;  // by pet index
  int m_OnBoatPetId = -1;                     // none
  void onCreate() override { shared = this; }
  const PetAttribute* GetPetAttribute(int id) const;  // null if there is none; ids from 31 on are item ids

 private:
  static inline Ref<PetManager> shared;
};

class PetModelManager final : public Component {
 public:
  COMPONENT(PetModelManager, Component)
  static Ref<PetModelManager> SharedPetModelManager();
  void onCreate() override;
  // A new one, or none: its holder for the menu or the run, with the pet's model below it. Ids from 31 on are item ids.
  Ref<SceneObject> GetPetModel(int id, ModelType) const;

 private:
  static inline Ref<PetModelManager> shared;
};

// Plays a pet's skill in the showroom; removed from copies made in a run.
class ShowSkillMoveCtr final : public Component {
 public:
  COMPONENT(ShowSkillMoveCtr, Component)
};

}  // namespace game
