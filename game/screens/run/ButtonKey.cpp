#include "game/screens/run/ButtonKey.h"

#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "game/screens/common/Screens.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"

namespace game {

REGISTER(ButtonKey)

void ButtonKey::onEnable() {
  if (sign) sign->text = std::string(1, char(key));
  setVisible(sign, DataController::IsIPTV);
}

void ButtonKey::onDisable() { setVisible(sign, false); }

bool isRunOnTop() {
  auto& ui = UIManager::instance;
  auto top = ui && !UIManager::dialog ? ui->GetTopVisiblePanel() : nullptr;
  return top && (top == ui->GetPanel(PanelNames::GameRun()) || top == ui->GetPanel(PanelNames::TutorialPanel()));
}
void ButtonKey::onFrame() {
  if (!Input::wasPressed(key) || !isRunOnTop()) return;  // keys only affect the panel on top
  auto button = get<Button>();
  // The key does nothing if the middle of the button is covered by anything other than another button.
  bool isCovered = !button || !cast<Button>(Pointers::findTapTarget(*button).get());
  if (!isCovered) button->confirm();
}

}  // namespace game
