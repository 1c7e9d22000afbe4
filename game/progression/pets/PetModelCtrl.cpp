#include "game/progression/pets/PetModelCtrl.h"

#include "game/progression/pets/PetManager.h"

namespace game {

REGISTER(PetModelCtrl)

void PetModelCtrl::AutoFit() {
  if (LevelModels.empty()) LevelModels.resize(MaxPetLevel);
  auto model = object().child(0);
  for (size_t i = 0; i < LevelModels.size(); ++i)
    LevelModels[i] = model ? model->find("pet/level" + std::to_string(i + 1)) : nullptr;
  UpdatePetModel(true);
}
bool PetModelCtrl::refresh() {
  petManager = PetManager::SharedPetManager();
  petAttr = petManager ? petManager->GetPetAttribute(petID) : nullptr;
  return petAttr != nullptr;
}
void PetModelCtrl::show(int stage) {
  for (size_t i = 0; i < LevelModels.size(); ++i)
    if (LevelModels[i]) LevelModels[i]->setActive(int(i) + 1 == stage);
}

void PetModelCtrl::UpdatePetModel(bool isInstant) {
  if (!refresh()) return;
  show(petAttr->m_EvoLevel);
  growTo(1 - 0.15f * float(4 - petAttr->m_EvoLevel), isInstant);
}
void PetModelCtrl::ShowNextModel() {
  isShowNext = true;
  UpdatePetModelNext(true);
}
void PetModelCtrl::UpdatePetModelNext(bool isInstant) {
  if (!refresh()) return;
  show(petAttr->m_EvoLevel + 1);
  growTo(1 - 0.15f * float(2 - petAttr->m_EvoLevel), isInstant);
}
void PetModelCtrl::UpdateToLevel(int level, bool isInstant) {
  show(level);
  growTo(1 - 0.15f * float(4 - level), isInstant);
}

void PetModelCtrl::growTo(float scale, bool isInstant) {
  (isInstant ? curScale : destScale) = scale;
  update = !isInstant;
}
void PetModelCtrl::onFrame() {
  if (!update || curScale == destScale) return;
  curScale = std::min(curScale + growTime * Time::delta, destScale);
  object().setLocalScale({1, 1, 1});
}

}  // namespace game
