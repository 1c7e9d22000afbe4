/*
 * Prepares the level when its scene is created, and turns the keys 1 to 4 into skills during a
 * run. RunKeys asks isForRun in each frame with a press, then calls the run through KVUIInterface.
 */
#include "game/ui/bridge/RunKeys.h"

#include "engine/input/Input.h"
#include "game/enemies/defence/Defense.h"
#include "game/progression/levels/ModelLevelManager.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/bridge/UIInterface.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"

namespace game {

REGISTER(ChosenLevel)
REGISTER(RunKeys)

void ChosenLevel::onCreate() {
  auto levels = ModelLevelManager::instance();
  if (!levels) return;
  // Only a defenceNumber of 0 lets the scene's own level apply. The number is read again below,
  // after curLevelID may have changed.
  if (!levels->defenceNumber()) levels->curLevelID = level;
  if (auto stages = DefenseLevelConfigManager::Instance()) stages->InitLevelConfig(levels->defenceNumber());
}

// A key is for the panel on top; those of the run cover nothing.
static bool isForRun() {
  auto ui = UIManager::instance;
  auto top = ui ? ui->GetTopShown() : nullptr;
  // Without a UIManager, top is null, so the first test already decides and ui isn't used.
  return !top || top == ui->GetPanel(PanelNames::GameRun()) || top == ui->GetPanel(PanelNames::TutorialPanel());
}

void RunKeys::onFrame() {
  if (!Input::isAnyPressed() || !isForRun() || !KVUIInterface::instance) return;
  UIInterface& run = *KVUIInterface::instance->mInf;
  if (Input::wasPressed(Key::Digit1)) run.UseWeaponSkill();
  if (Input::wasPressed(Key::Digit2)) run.UsePlayerSkill();
  if (Input::wasPressed(Key::Digit3)) run.UsePetSkill(3, 0.5f, 5);
  if (Input::wasPressed(Key::Digit4)) run.UseSuperShield();
}

}  // namespace game
