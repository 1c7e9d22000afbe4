#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class UI_Physical final : public Component {  // keeps the stamina growing while it is shown
 public:
  COMPONENT(UI_Physical, Component, button, OnClickBuyPhysicalButton, stopUpdatePhysicalMessage)
  Ref<SceneObject> button;  // buys more; hidden once it never ends
  void onEnable() override;
  void OnClickBuyPhysicalButton() {}
  void stopUpdatePhysicalMessage();

 private:
  Routine update();
};

class UI_CurrencyPanel final : public Component {  // coins and diamonds, with buttons that buy more
 public:
  COMPONENT(UI_CurrencyPanel, Component, OnClickPurchaseDiamond, OnClickPurchaseCoin, RefreshCurrency)
  void OnClickPurchaseDiamond();
  void OnClickPurchaseCoin();
  void RefreshCurrency() {}
};

}  // namespace game
