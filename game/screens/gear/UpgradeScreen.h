#pragma once
#include "game/screens/gear/GearScreen.h"

namespace game {

// Base class for screens that sell items with five levels. The player can buy one level at a time or all remaining
// levels at once.
class UpgradeScreen : public GearScreen {
 public:
  COMPONENT(UpgradeScreen, GearScreen, buyInfo, upgradeInfo, upPart, topPart, (curValue, "needed"),
            (nextValue, "needed"), (topValue, "needed"), (upgradeBtn, "needed"), (upgradePrice, "needed"),
            (oneKeyPrice, "needed"), OnBuyClick, OnUpgradeClick, OnBottonBtnClick, OneKeyMax)
  static constexpr int maxLevel = 5;
  Ref<SceneObject> buyInfo;      // shown until the item is owned
  Ref<SceneObject> upgradeInfo;  // shown once the item is owned; contains `upPart` and `topPart`
  Ref<SceneObject> upPart;       // shown until the highest level is reached
  Ref<SceneObject> topPart;      // shown at the highest level
  Ref<Label> curValue, nextValue, topValue;
  Ref<Button> upgradeBtn;
  Ref<PriceItem> upgradePrice, oneKeyPrice;

  void OnBuyClick();
  void OnUpgradeClick();
  void OnBottonBtnClick();  // buys the item or, if it is owned, all remaining levels
  void OneKeyMax();

 protected:
  struct Offer {  // prices and values of the item that is shown
    int itemId = 0;
    PayPos pos{};
    std::string name;                                   // for the logs
    int buyPrice = 0, levelPrice = 0, oneKeyPrice = 0;  // price IDs
    std::string now, next, best;                        // cooldown or similar at the current, next and highest level
  };
  virtual Offer currentOffer() const = 0;
  virtual const char* tag() const = 0;  // tag of the items that this screen sells
  virtual void RefreshPage() = 0;
  virtual void playUpgradeEffect() = 0;
  // Logs that a button was pressed. Does nothing by default.
  virtual void log(const char* /*button*/, const std::string& /*detail*/ = "") {}
  void OnItemCountChange(int itemId) override;
  void OnItemUpgrade(int itemId) override;
  void showCurrentOffer();
};

}  // namespace game
