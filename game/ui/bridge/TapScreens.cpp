#include "game/ui/bridge/TapScreens.h"

#include "engine/data/Templates.h"
#include "engine/input/Input.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/bridge/UIInterface.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"

namespace game {

REGISTER(NextScene)
REGISTER(TapToRevive)
REGISTER(RunKeys)

void NextScene::onFrame() {
  if (waitsForTap && !Input::isAnyPressed()) return;
  object().setActive(false);  // a panel outlives the scene, and is shown again
  if (auto ui = UIManager::instance) {
    if (ui->GetPanel(PanelNames::GameRun())) ui->HidePanel(PanelNames::GameRun());
    if (!loadingPanel.empty()) ui->ShowPanel(PanelNames::edition(loadingPanel));
  }
  Scenes::load(scene);
}

void TapToRevive::onFrame() {
  if (!Input::isAnyPressed() || !KVUIInterface::instance) return;
  object().setActive(false);
  KVUIInterface::instance->mInf->Resurrection();
}

void RunKeys::onFrame() {
  if (!KVUIInterface::instance) return;
  UIInterface& run = *KVUIInterface::instance->mInf;
  if (Input::wasPressed(Key::Escape) && !run.PauseGame()) run.ResumeGame();
  if (Input::wasPressed(Key::Digit1)) run.UseWeaponSkill();
  if (Input::wasPressed(Key::Digit2)) run.UsePlayerSkill();
  if (Input::wasPressed(Key::Digit3)) run.UsePetSkill(3, 0.5f, 5);
  if (Input::wasPressed(Key::Digit4)) run.UseSuperShield();
}

}  // namespace game
