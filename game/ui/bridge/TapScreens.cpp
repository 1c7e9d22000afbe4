/*
 * Leads from one scene to the next and steers a run by keys. NextScene and RunKeys both ask
 * isPressedFor whether a press is meant for them, which depends on the panel on top. ChosenLevel
 * stores its level in ModelLevelManager when it is created.
 */
#include "game/ui/bridge/TapScreens.h"

#include "engine/data/Templates.h"
#include "engine/input/Input.h"
#include "game/progression/levels/ModelLevelManager.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/bridge/UIInterface.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"

namespace game {

REGISTER(NextScene)
REGISTER(ChosenLevel)
REGISTER(RunKeys)

// A key or tap is for the panel on top; those of the run cover nothing.
static bool isPressedFor(const SceneObject& o) {
  if (!Input::isAnyPressed()) return false;
  auto ui = UIManager::instance;
  auto top = ui ? ui->GetTopShown() : nullptr;
  // An object inside the top panel gets the press; one that another panel covers doesn't, unless
  // that is a panel of the run.
  return !top || o.isChildOf(*top) || top == ui->GetPanel(PanelNames::GameRun()) ||
         top == ui->GetPanel(PanelNames::TutorialPanel());
}

void NextScene::onFrame() {
  // Without waitsForTap, the change of scene starts in the first frame.
  if (waitsForTap && !isPressedFor(object())) return;
  object().setActive(false);  // a panel outlives the scene, and is shown again
  if (auto ui = UIManager::instance) {
    if (ui->GetPanel(PanelNames::GameRun())) ui->HidePanel(PanelNames::GameRun(), true);
    // Opened before the load begins; an empty name means that no loading panel is shown.
    if (!loadingPanel.empty()) ui->ShowPanel(PanelNames::edition(loadingPanel));
  }
  Scenes::load(scene);
}

void ChosenLevel::onCreate() {
  // Replaces a level that was chosen earlier.
  if (auto levels = ModelLevelManager::instance()) levels->curLevelID = level;
}

void RunKeys::onFrame() {
  if (!isPressedFor(object()) || !KVUIInterface::instance) return;
  UIInterface& run = *KVUIInterface::instance->mInf;
  // The keys are tested separately, so two pressed in the same frame both take effect.
  if (Input::wasPressed(Key::Digit1)) run.UseWeaponSkill();
  if (Input::wasPressed(Key::Digit2)) run.UsePlayerSkill();
  if (Input::wasPressed(Key::Digit3)) run.UsePetSkill(3, 0.5f, 5);
  if (Input::wasPressed(Key::Digit4)) run.UseSuperShield();
}

}  // namespace game
