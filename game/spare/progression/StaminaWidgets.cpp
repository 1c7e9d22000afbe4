/*
 * Polls the stamina five times a second until it becomes permanent, and forwards taps on the
 * purchase buttons to the level interface.
 */
#include "game/spare/progression/StaminaWidgets.h"

#include "game/progression/levels/ModelLevelInterface.h"
#include "game/progression/levels/ModelLevelManager.h"

namespace game {

REGISTER(UI_Physical)
REGISTER(UI_CurrencyPanel)

void UI_Physical::onEnable() { startRoutine(update()); }
Routine UI_Physical::update() {
  auto levels = ModelLevelManager::instance();
  while (levels && !levels->isPermanent()) {
    levels->getPhysicalNumber();
    co_await seconds(0.2f);
  }
  // Permanent stamina leaves nothing to buy. Without a level manager, the button stays as it is.
  if (levels && button) button->setActive(false);
}
void UI_Physical::stopUpdatePhysicalMessage() {
  if (button) button->setActive(false);
  // Ends the polling until `onEnable` starts it again.
  stopRoutines();
}

void UI_CurrencyPanel::OnClickPurchaseDiamond() { ModelLevelUIController::ModelLevelImpl->PurchaseDiamond(); }
void UI_CurrencyPanel::OnClickPurchaseCoin() { ModelLevelUIController::ModelLevelImpl->PurchaseCoin(); }

}  // namespace game
