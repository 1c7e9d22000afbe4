#pragma once
#include "game/screens/gear/GearScreen.h"

namespace game {

// What has five levels: each is one payment, or all are together.
class RaiseScreen : public GearScreen {
 public:
  COMPONENT(RaiseScreen, GearScreen, buyInfo, upgradeInfo, upPart, topPart, (curValue, "needed"), (nextValue, "needed"),
            (topValue, "needed"), (upgradeBtn, "needed"), (upgradePrice, "needed"), (oneKeyPrice, "needed"), OnBuyClick,
            OnUpgradeClick, OnBottonBtnClick, OneKeyMax)
  static constexpr int maxLevel = 5;
  Ref<SceneObject> buyInfo, upgradeInfo;
  Ref<SceneObject> upPart, topPart;  // of the latter
  Ref<Label> curValue, nextValue, topValue;
  Ref<Button> upgradeBtn;
  Ref<PriceItem> upgradePrice, oneKeyPrice;

  void OnBuyClick();
  void OnUpgradeClick();
  void OnBottonBtnClick();  // buys it, or all levels
  void OneKeyMax();

 protected:
  struct Terms {  // of the thing that is shown
    int itemId = 0;
    PayPos pos{};
    std::string name;  // for the logs
    int buyPrice = 0, levelPrice = 0, oneKeyPrice = 0;
    std::string now, next, best;  // what its level brings
  };
  virtual Terms terms() const = 0;
  virtual const char* tag() const = 0;  // of items of its kind
  virtual void RefreshPage() = 0;
  virtual void celebrate() = 0;                                                    // a level was reached
  virtual void log(const char* /*button*/, const std::string& /*detail*/ = "") {}  // a press
  void OnItemCountChange(int itemId) override;
  void OnItemUpgrade(int itemId) override;
  void showTerms();
};

}  // namespace game
