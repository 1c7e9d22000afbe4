#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// Keeps the player's stamina up to date while this object is active.
class UI_Physical final : public Component {
 public:
  COMPONENT(UI_Physical, Component, button, OnClickBuyPhysicalButton, stopUpdatePhysicalMessage)
  Ref<SceneObject> button;  // the button for buying stamina
  void onEnable() override;
  void OnClickBuyPhysicalButton() {}
  void stopUpdatePhysicalMessage();

 private:
  Routine update();
};

// Receives taps on the buttons for buying coins and diamonds. The taps have no effect, because no screen implements
// these purchases.
class UI_CurrencyPanel final : public Component {
 public:
  COMPONENT(UI_CurrencyPanel, Component, OnClickPurchaseDiamond, OnClickPurchaseCoin, RefreshCurrency)
  void OnClickPurchaseDiamond();
  void OnClickPurchaseCoin();
  void RefreshCurrency() {}
};

}  // namespace game
