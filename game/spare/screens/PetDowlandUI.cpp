#include "game/spare/screens/PetDowlandUI.h"

#include "engine/motion/ClipPlayer.h"
#include "game/progression/pets/PetModelManager.h"
#include "game/screens/common/Screens.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIExtension.h"

namespace game {

REGISTER(PetDowlandUI)
REGISTER(PetWavePosition)

void PetDowlandUI::Show() {
  if (auto screen = showScreen<PetDowlandUI>(PanelNames::PetDowlandPanel(), 0)) screen->createPetModel();
}
void PetDowlandUI::createPetModel() {
  UI_TransformExtension::DeleteAllChild(petPos);
  auto& models = *PetModelManager::SharedPetModelManager();
  auto figure = models.getPetTavin(models.curLoadId);
  if (!figure) return;
  UI_TransformExtension::SetParentAndInit(figure, petPos);
  constexpr int swayingPet = 33;  // the only pet that plays the idle animation "daiji2"
  if (auto clips = figure->get<ClipPlayer>()) clips->play(models.curLoadId == swayingPet ? "daiji2" : "daiji");
}
void PetWavePosition::onFrame() {
  time_ += Time::realDelta;
  float height = timeScale != 0 ? std::sin(time_ / timeScale) * positionScale : 0;
  object().setLocalPosition({0, height, 0});
}

}  // namespace game
