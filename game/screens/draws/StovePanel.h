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

class StovePanel final : public IptvPanel {  // four components make an egg, and the egg a prize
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
  void OnClose();   // to the map
  void StepBack();  // from what he has won first

  // ---- What the player has ----
  std::vector<Ref<ElectricCountItem>> electrics;
  Ref<ElectricCountItem> chipCountItem;
  Ref<Label> chipCount, diamondCount;
  void RefreshPage();
  void ShowStorePanel();
  void ShowStoreUI();
  void ShowElectricBuyPanel();
  void AddAllElectric();  // to try it

  // ---- The egg ----
  bool isMakeEle = false;
  std::vector<Ref<ElectricAniItem>> rewardsAni;  // what may be in it
  void OnGetRewardClick();

  // ---- What was in it ----
  Ref<SceneObject> rewardPanel, closeRewardBtn;
  Ref<Image> rewardIcon;
  Ref<Label> countLabel, tipLabel, rewardInformatinLabel;
  void HideRewardPanel();
  void ShowCloseRewardBtn() { closeRewardBtn->setActive(true); }
  void HideInfoObj() {}

  // ---- Luck: up to four chips, used up by each egg ----
  Ref<Label> luckNumText, luckChipText;
  Ref<Slider> luckSlider;
  void AddLuckNum();
  void RefreshLuckNumSlider();

  // ---- Lines: something that an egg may hold, and what this player has won ----
  Ref<SceneObject> customRewardInfoPos, myRewardInfoPos, rewardInfoPrefab;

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
  void onOwnedChange(int) override { RefreshPage(); }
  bool hasTriedLine = false;  // in this second
};

class ElectricBuyUI final : public IptvPanel {  // sells chips
 public:
  COMPONENT(ElectricBuyUI, IptvPanel, (desLabel, "needed"), (buyNormal, "needed"), (buySuper, "needed"),
            OnBuyNormalClick, OnBuySuperClick, OnClose, GoToLvelModel)
  static inline Ref<ElectricBuyUI> instance;
  Ref<Label> desLabel;
  Ref<PriceItem> buyNormal, buySuper;  // on the buttons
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
  void onOwnedChange(int) override { RefreshDesLabel(); }
};

}  // namespace game
