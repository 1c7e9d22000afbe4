#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class PetManager;
class PetAttribute;

// Shows a pet at its current evolution stage. Its model contains an object for each stage, and only one is visible.
class PetModelCtrl final : public Component {
 public:
  COMPONENT(PetModelCtrl, Component, petID, LevelModels, isShowNext, curScale, destScale, growTime, update, AutoFit,
            (UpdatePetModel, overload<void()>), ShowNextModel, UpdateToLevel)
  static constexpr int MaxPetLevel = 5;
  void onFrame() override;
  void AutoFit();  // call this after attaching a new model
  void UpdatePetModel() { UpdatePetModel(true); }
  void UpdatePetModel(bool isInstant);
  void ShowNextModel();  // shows the pet as it will look after its next evolution
  void UpdatePetModelNext(bool isInstant);
  void UpdateToLevel(int level, bool isInstant);

  int petID = 0;
  Ref<PetManager> petManager;
  std::shared_ptr<PetAttribute> petAttr;
  std::vector<Ref<SceneObject>> LevelModels;
  bool isShowNext = false;
  // These fields have no visible effect.
  float curScale = 0, destScale = 0, growTime = 0.5f;
  bool update = false;

 private:
  bool refresh();
  void show(int stage);
  void growTo(float scale, bool isInstant);
};

}  // namespace game
