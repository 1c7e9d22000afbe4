// Pet models and wings.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

ENUM(ModelType, UI = 1, GAME)

class PetModelManager final : public Component {
 public:
  COMPONENT(PetModelManager, Component, m_PetGameModels)
  static Ref<PetModelManager> SharedPetModelManager();
  std::vector<Ref<SceneObject>> m_PetGameModels;  // templates by pet index; none: not loaded
  void onCreate() override;
  Ref<SceneObject> GetPetModel(int id, ModelType) const;  // a new one, or none; ids from 31 on are item ids

 private:
  static inline Ref<PetModelManager> shared;
};

class WingsManager final : public Component {
 public:
  COMPONENT(WingsManager, Component, IsGetCurrentWings)
  static inline Ref<WingsManager> instance;
  void onCreate() override;
  bool IsGetCurrentWings() const;  // does the player have those of the current role?
};

// Plays a pet's skill in the showroom; removed from copies made in a run.
class ShowSkillMoveCtr final : public Component {
 public:
  COMPONENT(ShowSkillMoveCtr, Component)
};

}  // namespace game
