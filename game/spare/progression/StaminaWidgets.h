#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// Updates the player's stamina while the component is enabled.
class UI_Physical final : public Component {
 public:
  COMPONENT(UI_Physical, Component, button, OnClickBuyPhysicalButton, stopUpdatePhysicalMessage)
  Ref<SceneObject> button;  // buys stamina; hidden if the player's stamina is unlimited
  void onEnable() override;
  void OnClickBuyPhysicalButton() {}
  void stopUpdatePhysicalMessage();

 private:
  Routine update();
};

// Shows coins and diamonds, with buttons to buy more.
class UI_CurrencyPanel final : public Component {
 public:
  COMPONENT(UI_CurrencyPanel, Component, OnClickPurchaseDiamond, OnClickPurchaseCoin, RefreshCurrency)
  void OnClickPurchaseDiamond();
  void OnClickPurchaseCoin();
  void RefreshCurrency() {}
};

}  // namespace game
