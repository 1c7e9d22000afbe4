#pragma once
#include "game/screens/gear/GearScreen.h"

namespace game {

class EquipAttribute;
class Hearts;
class StarFlight;

// Sells, upgrades and evolves the heroes' weapons. The screen has a second view for imbuing weapons, which increases
// their damage.
class DemoWeaponUI final : public GearScreen {
 public:
  ENUM_INSIDE(attrType, buy, upgrade, imbue, skill)  // groups of controls that slide in and out
  COMPONENT(DemoWeaponUI, GearScreen, weaponId, roleId, isStarAni, isShowImbueInfo, (skillIcon, "needed"),
            (skillName, "needed"), buyAni, skillAni, upgradeAnis, imbueAnis, modelUp, modelImbue,
            (curQuality, "needed"), (nextQuality, "needed"), imbueQualities, topAttr, topImbueAttr, topIcon, evolveHint,
            (upgradeBtns, "needed"), (upgradeHearts, "needed"), upgradeInfo, evolveInfo, topInfo, (curCD, "needed"),
            (nextCD, "needed"), (topCD, "needed"), upgradeBtn, (upgradePrice, "needed"), evolveBtn,
            (evolvePrice, "needed"), (oneKeyEvoBtn, "needed"), (oneKeyEvoPrice, "needed"), (imbueHearts, "needed"),
            imbueUpInfo, imbueTopInfo, openImbueBtn, (curDamage, "needed"), (nextDamage, "needed"),
            (topDamage, "needed"), (imbueBtn, "needed"), (imbuePrice, "needed"), (oneKeyImbueBtn, "needed"),
            (oneKeyImbuePrice, "needed"), (upgradeFlight, "needed"), (imbueFlight, "needed"), startBtn, OnBuyClick,
            OnUpgradeClick, OnEvoEquip, OneKeyUpgrade, OnOpenImbueUI, OnImbueClick, OneKeyImbue, OnClickSkill,
            StartGame, OnRole, OnEquipClick, ShowPropGifPanel, ShowRoleGiftPanel, ShowArmorGiftPanel, OnBack,
            OnStarMoveEnd, showRaised, (Show, overload<void(int, OpenUIFrom, int)>))
  static inline Ref<DemoWeaponUI> instance;
  // Shows a weapon's page, or the pack with all the weapons if `weaponId` is just outside the range of weapon IDs. If
  // the screen was opened from a run, `callback` is called when it closes.
  static void Show(int weaponId, OpenUIFrom from, int depth, CallBack_Void callback);
  static void Show(int weaponId, OpenUIFrom from, int depth) { Show(weaponId, from, depth, {}); }
  static void HidePanel();
  void onCreate() override;

  int weaponId = 850;
  int roleId = 100;  // the hero for whom `StartGame` was called last

  // ---- Buttons. `pos` identifies the button in the logs ----
  void OnBuyClick();
  void OnUpgradeClick();
  void OnEvoEquip();
  void OneKeyUpgrade(std::string pos);
  void OnOpenImbueUI();
  void OnImbueClick();
  void OneKeyImbue(std::string pos);
  void OnClickSkill();
  void StartGame();
  void OnClose() override;
  void OnRole();
  void OnEquipClick();
  void ShowPropGifPanel();
  void ShowRoleGiftPanel();
  void ShowArmorGiftPanel();
  void OnBack() {}
  void OnStarMoveEnd();

  // ---- Parts of the screen ----
  Ref<Image> skillIcon;
  Ref<Label> skillName;
  Ref<SimpleTweenAni> buyAni, skillAni;
  Ref<SceneObject> startBtn;  // hidden if the screen was opened from a run
  std::vector<Ref<SimpleTweenAni>> upgradeAnis, imbueAnis;
  Ref<SceneObject> modelUp, modelImbue;  // show the weapon before and after its next evolution or imbuing
  Ref<Image> curQuality, nextQuality;
  std::vector<Ref<Image>> imbueQualities;
  Ref<SceneObject> topAttr, topImbueAttr;  // shown once, when the highest level or imbuing level is reached
  Ref<SceneObject> topIcon;                // shown at the last evolution stage
  Ref<SceneObject> evolveHint;             // shown at earlier evolution stages
  Ref<Hearts> upgradeHearts, imbueHearts;
  Ref<SceneObject> upgradeInfo, evolveInfo, topInfo, imbueUpInfo, imbueTopInfo;
  Ref<Label> curCD, nextCD, topCD, curDamage, nextDamage, topDamage;
  Ref<Box> upgradeBtns;  // contains `upgradeBtn` and `evolveBtn`
  Ref<Button> upgradeBtn, evolveBtn, oneKeyEvoBtn, openImbueBtn, imbueBtn, oneKeyImbueBtn;
  Ref<PriceItem> upgradePrice, evolvePrice, oneKeyEvoPrice, imbuePrice, oneKeyImbuePrice;
  Ref<StarFlight> upgradeFlight, imbueFlight;

 private:
  Pages pages() const override;
  int page() const override { return weaponId; }
  void showPage(int weapon) override;
  void OnItemCountChange(int itemId) override;
  void OnItemUpgrade(int itemId) override;
  void showRaised();
  Gift gift() const override;
  int storeDepth() const override { return priorityAbove(500); }

  std::shared_ptr<EquipAttribute> equipAttr() const;  // null while the pack with all the weapons is shown
  int unlockPriceId() const;                          // price ID of the weapon
  void initPage();
  void RefreshPage();
  void RefreshWeaponInfo();
  void RefreshCommonPart();
  void updateBuyButton();
  void showUpgrade();
  void showImbue();
  void RefreshModel();
  void showOnStage();
  void changeLayout();
  static void UnlockArmorResult(bool isUnlocked);
  void moveAttrPart(attrType, bool isShow, bool useAni);
  void closeImbueView();
  void playStarFlight(const Ref<StarFlight>&, int level);
  void stopStars();
  void OnEquipUpCountChange(Ref<Object>, const GameEvent&);
  void OnEquipImbueUp(Ref<Object>, const GameEvent&);

  int preWeaonId = 0;      // the weapon whose models are shown
  bool isStarAni = false;  // true while a star is flying; the weapon can't be upgraded until it lands
  bool isShowImbueInfo = false;
  bool isOneKeyImbue = false;  // set when the player buys all imbuing levels at once, to skip the star animation
  // Set when the weapon's highest level or imbuing level is reached, so that `topAttr` or `topImbueAttr` is shown once.
  bool isFirstUpToMax = false, isFirstImbueMax = false;
};

}  // namespace game
