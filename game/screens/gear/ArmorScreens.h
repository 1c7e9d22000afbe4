// The screens for the heroes' armour (mechs). On these screens, the player upgrades the armour, previews its evolution,
// summons it during a run, and buys the pack with all the armour. In many identifiers, the armour is called a weapon.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"
#include "game/ui/framework/InventoryView.h"

namespace engine {
class Animator;
class Button;
class Image;
class Label;
}  // namespace engine

namespace game {

class PriceItem;
class SliderAniItem;

class ArmorUpgradePanel final : public Component {  // upgrades and evolves a hero's armour
 public:
  COMPONENT(ArmorUpgradePanel, Component, armorId, (armorPos, "needed"), (damageText, "needed"),
            (nextDamageText, "needed"), (critText, "needed"), (nextCritText, "needed"), (upgradeCountText, "needed"),
            (damageSlider, "needed"), (critSlider, "needed"), (upgradeSlider, "needed"), (skillImage, "needed"),
            (skillName, "needed"), (skillDes, "needed"), (upgradeBtn, "needed"), (upgradePrice, "needed"),
            (oneKeyBtn, "needed"), (oneKeyPrice, "needed"), topObj, upgradeObj, normalUpgradeObj, evoUpgradeObj,
            BuyUpgradeCount, OnKeyEvoWeapon, BuyEvoLevel, ShowPreview, ShowStoreUI, OnClose, Show)
  static inline Ref<ArmorUpgradePanel> instance;
  static void Show(int armorId);
  void onCreate() override;

  int armorId = 1100;
  Ref<SceneObject> armorPos;
  Ref<Label> damageText, nextDamageText, critText, nextCritText, upgradeCountText;
  Ref<SliderAniItem> damageSlider, critSlider, upgradeSlider;
  Ref<Image> skillImage;
  Ref<Label> skillName, skillDes;
  Ref<Button> upgradeBtn, oneKeyBtn;
  Ref<PriceItem> upgradePrice, oneKeyPrice;
  Ref<SceneObject> topObj, upgradeObj, normalUpgradeObj, evoUpgradeObj;

  void BuyUpgradeCount();
  void OnKeyEvoWeapon();
  void BuyEvoLevel();
  void ShowPreview();
  void ShowStoreUI();
  void OnClose();

 private:
  void RefreshPage(bool isFirst);
  void RefreshAttr(bool isFirst);
  void CreateArmor();
  void OnItemUpgrade(Ref<Object>, const GameEvent&);
  void OnItemCountChange(Ref<Object>, const GameEvent&);
  void OnEquipmentUpgrade(Ref<Object>, const GameEvent&);
};

class ArmorInfoPanel final : public InventoryView {  // shows the armour before and after its next evolution
 public:
  COMPONENT(ArmorInfoPanel, InventoryView, armorId, (priceItem, "needed"), oneKeyBtn, (leftPos, "needed"),
            (rightPos, "needed"), (middlePos, "needed"), changeParts, middlePart, viewPrefab, OneKeyUpgrade, OnClose,
            Show)
  static inline Ref<ArmorInfoPanel> instance;
  static void Show(int armorId);
  void onCreate() override { instance = this; }
  void onDisable() override;

  int armorId = 0;
  Ref<PriceItem> priceItem;
  Ref<SceneObject> oneKeyBtn, leftPos, rightPos, middlePos;
  std::vector<Ref<SceneObject>> changeParts;  // shown if there is another evolution stage to compare with
  Ref<SceneObject> middlePart;                // shown instead at the last evolution stage
  Ref<SceneObject> viewPrefab;                // template of the stage where mechs fire their weapons; may be null

  void OneKeyUpgrade();
  void OnClose();

 private:
  void RefeshPage();
  void onInventoryChange(int itemId) override;
  Ref<SceneObject> previewObject;
};

class CallArmorPanel final : public Component {  // pauses the run and offers to summon the armour
 public:
  COMPONENT(CallArmorPanel, Component, armorId, canBuy, (animator, "needed"), (priceItem, "needed"), callObj, buyObj,
            guideObj, (armorIcon, "needed"), (armorPos, "needed"), (armorName, "needed"), CallArmor, OnBuyArmor,
            OnClose, OnEventOver, Show)
  static inline Ref<CallArmorPanel> instance;
  static void Show(bool canBuy);
  // Offers to summon the armour if the player owns it or can try it for free. Otherwise, offers it for sale.
  static void showForCurrentArmour();
  void onCreate() override { instance = this; }

  int armorId = 1100;
  bool canBuy = false;
  Ref<Animator> animator;
  Ref<PriceItem> priceItem;
  Ref<SceneObject> callObj, buyObj, guideObj;
  Ref<Image> armorIcon;
  Ref<SceneObject> armorPos;
  Ref<Label> armorName;

  void CallArmor();
  void OnBuyArmor();
  void OnClose();
  void OnEventOver();  // called at the end of the closing animation

 private:
  void RefreshPage();
  void leave();
  bool isLeaving = false;
};

class ArmorGiftPanel final : public Component {  // sells the pack with all the armour
 public:
  COMPONENT(ArmorGiftPanel, Component, (priceItem, "needed"), (buyBtn, "needed"), OnBuyClick, OnClose)
  static inline Ref<ArmorGiftPanel> instance;
  void onCreate() override { instance = this; }
  void onEnable() override;

  Ref<PriceItem> priceItem;
  Ref<Button> buyBtn;
  void OnBuyClick();
  void OnClose();
};

}  // namespace game
