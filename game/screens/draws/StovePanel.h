// On this screen, the player combines four components into an egg, which contains a random prize. Chips can replace
// missing components. `ElectricManager` chooses the prizes.
#pragma once
#include "game/ui/framework/IptvPanel.h"

namespace engine {
class Image;
class Label;
class Slider;
}  // namespace engine

namespace game {

class ElectricAniItem;
class ElectricCountItem;
class Item;
class PriceItem;

class StovePanel final : public IptvPanel {
 public:
  COMPONENT(StovePanel, IptvPanel, electrics, chipCountItem, (chipCount, "needed"), (diamondCount, "needed"),
            rewardsAni, (rewardPanel, "needed"), (rewardIcon, "needed"), (countLabel, "needed"), closeRewardBtn,
            tipLabel, rewardInformatinLabel, (luckNumText, "needed"), (luckChipText, "needed"), (luckSlider, "needed"),
            (customRewardInfoPos, "needed"), (myRewardInfoPos, "needed"), (rewardInfoPrefab, "needed"), showIcom,
            showIconName, showIconIndex, isMakeEle, Show, OnGetRewardClick, HideRewardPanel, ShowCloseRewardBtn,
            HideInfoObj, AddLuckNum, OnClose, StepBack, ShowStorePanel, ShowStoreUI, ShowElectricBuyPanel, ShowIconAni,
            AddAllElectric)
  static void Show();
  void onEnable() override;
  void onFrame() override;
  void OnClose();   // returns to the level map
  void StepBack();  // called when the back key is pressed; hides the prize or, if none is shown, closes the screen

  // ---- What the player has ----
  std::vector<Ref<ElectricCountItem>> electrics;
  Ref<ElectricCountItem> chipCountItem;
  Ref<Label> chipCount, diamondCount;
  void RefreshPage();
  void ShowStorePanel();
  void ShowStoreUI();
  void ShowElectricBuyPanel();
  void AddAllElectric();  // for testing: adds one of each component for an egg, and a chip

  // ---- The egg ----
  bool isMakeEle = false;                        // true while the components fly into the egg
  std::vector<Ref<ElectricAniItem>> rewardsAni;  // examples of prizes, which fly out of the egg
  void OnGetRewardClick();

  // ---- The prize ----
  Ref<SceneObject> rewardPanel, closeRewardBtn;
  Ref<Image> rewardIcon;
  Ref<Label> countLabel, tipLabel, rewardInformatinLabel;
  void HideRewardPanel();
  void ShowCloseRewardBtn() { closeRewardBtn->setActive(true); }
  void HideInfoObj() {}

  // ---- Luck: the player can spend up to four chips on it. It doesn't affect the prize. The next egg resets it. ----
  Ref<Label> luckNumText, luckChipText;
  Ref<Slider> luckSlider;
  void AddLuckNum();
  void RefreshLuckNumSlider();

  // ---- Lines of text ----
  Ref<SceneObject> customRewardInfoPos;  // parent of a line that names a possible prize
  Ref<SceneObject> myRewardInfoPos;      // parent of the lines that name the prizes won since the screen was opened
  Ref<SceneObject> rewardInfoPrefab;     // template of a line

  Ref<Image> showIcom;
  std::vector<std::string> showIconName;
  int showIconIndex = 0;
  void ShowIconAni();

 private:
  void GetRewardAfterAni();
  void ShowRewardAni(const Item&);
  void AddCustomInfo();
  void addLine(Ref<SceneObject> list, const std::string& text, int itemId);
  void clearLines();
  void onInventoryChange(int) override { RefreshPage(); }
  bool wasLineDue = false;  // limits `onFrame` to one new line of text every ten seconds
};

class ElectricBuyUI final : public IptvPanel {  // sells chips
 public:
  COMPONENT(ElectricBuyUI, IptvPanel, (desLabel, "needed"), (buyNormal, "needed"), (buySuper, "needed"),
            OnBuyNormalClick, OnBuySuperClick, OnClose, GoToLvelModel)
  static inline Ref<ElectricBuyUI> instance;
  Ref<Label> desLabel;
  Ref<PriceItem> buyNormal, buySuper;  // prices on the buttons
  void onCreate() override { instance = this; }
  void onEnable() override;
  void RefreshDesLabel();
  void RefreshPage() {}
  void RefreshLackItemSprite() {}
  void OnBuyNormalClick();
  void OnBuySuperClick();
  void OnClose();
  void GoToLvelModel() { OnClose(); }

 private:
  void onInventoryChange(int) override { RefreshDesLabel(); }
};

}  // namespace game
