#pragma once
#include "game/screens/gear/GearScreen.h"

namespace game {

class EquipAttribute;
class Hearts;
class StarFlight;

// A hero's weapon: to buy, to raise star by star, to evolve; and in a view of its own, to imbue.
class DemoWeaponUI final : public GearScreen {
 public:
  ENUM_INSIDE(attrType, buy, upgrade, imbue, skill)  // parts that come and go
  COMPONENT(DemoWeaponUI, GearScreen, weaponId, roleId, isStarAni, isShowImbueInfo, (skillIcon, "needed"),
            (skillName, "needed"), buyAni, skillAni, upgradeAnis, imbueAnis, modelUp, modelImbue,
            (curQuality, "needed"), (nextQuality, "needed"), imbueQualities, topAttr, topImbueAttr, topIcon, evolveHint,
            (upgradeBtns, "needed"), (upgradeHearts, "needed"), upgradeInfo, evolveInfo, topInfo, (curCD, "needed"),
            (nextCD, "needed"), (topCD, "needed"), upgradeBtn, (upgradePrice, "needed"), evolveBtn,
            (evolvePrice, "needed"), (oneKeyEvoBtn, "needed"), (oneKeyEvoPrice, "needed"), (imbueHearts, "needed"),
            imbueUpInfo, imbueTopInfo, openImbueBtn, (curDamage, "needed"), (nextDamage, "needed"),
            (topDamage, "needed"), (imbueBtn, "needed"), (imbuePrice, "needed"), (oneKeyImbueBtn, "needed"),
            (oneKeyImbuePrice, "needed"), (upgradeFlight, "needed"), (imbueFlight, "needed"), OnBuyClick,
            OnUpgradeClick, OnEvoEquip, OneKeyUpgrade, OnOpenImbueUI, OnImbueClick, OneKeyImbue, OnClickSkill,
            StartGame, OnRole, OnEquipClick, ShowPropGifPanel, ShowRoleGiftPanel, ShowArmorGiftPanel, OnBack,
            OnStarMoveEnd, showRaised, (Show, overload<void(int, OpenUIFrom, int)>))
  static inline Ref<DemoWeaponUI> instance;
  // One beside the first or last weapon's shows their gift. The callback is that of a run, told when it closes.
  static void Show(int weaponId, OpenUIFrom from, int depth, CallBack_Void callback);
  static void Show(int weaponId, OpenUIFrom from, int depth) { Show(weaponId, from, depth, {}); }
  static void HidePanel();
  void onCreate() override;

  int weaponId = 850;
  int roleId = 100;  // who starts the game

  // ---- Pressed. `pos` tells the logs which of the buttons it was ----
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

  // ---- Its parts ----
  Ref<Image> skillIcon;
  Ref<Label> skillName;
  Ref<SimpleTweenAni> buyAni, skillAni;
  std::vector<Ref<SimpleTweenAni>> upgradeAnis, imbueAnis;
  Ref<SceneObject> modelUp, modelImbue;  // looks, now and then
  Ref<Image> curQuality, nextQuality;
  std::vector<Ref<Image>> imbueQualities;
  Ref<SceneObject> topAttr, topImbueAttr;  // shown once, when the last level was reached
  Ref<SceneObject> topIcon, evolveHint;    // at the last stage, and before it
  Ref<Hearts> upgradeHearts, imbueHearts;
  Ref<SceneObject> upgradeInfo, evolveInfo, topInfo, imbueUpInfo, imbueTopInfo;
  Ref<Label> curCD, nextCD, topCD, curDamage, nextDamage, topDamage;
  Ref<Box> upgradeBtns;  // the next two
  Ref<Button> upgradeBtn, evolveBtn, oneKeyEvoBtn, openImbueBtn, imbueBtn, oneKeyImbueBtn;
  Ref<PriceItem> upgradePrice, evolvePrice, oneKeyEvoPrice, imbuePrice, oneKeyImbuePrice;
  Ref<StarFlight> upgradeFlight, imbueFlight;

 private:
  Pages pages() const override;
  int page() const override { return weaponId; }
  void turnTo(int weapon) override;
  void OnItemCountChange(int itemId) override;
  void OnItemUpgrade(int itemId) override;
  void showRaised();
  Gift gift() const override;
  int storeDepth() const override { return depthAbove(500); }

  void initPage();
  void RefreshPage();
  void RefreshWeaponInfo();
  void RefreshCommonPart();
  void showBuy();
  void showUpgrade();
  void showImbue();
  void RefreshModel();
  void lookAtWeapon();
  void changeLayout();
  static void UnlockArmorResult(bool isUnlocked);
  void moveAttrPart(attrType, bool isShow, bool useAni);
  void leaveImbue();
  void fly(const Ref<StarFlight>&, int level);
  void stopStars();
  void OnEquipUpCountChange(Ref<Object>, const GameEvent&);
  void OnEquipImbueUp(Ref<Object>, const GameEvent&);

  std::shared_ptr<EquipAttribute> equipAttr;
  int preWeaonId = 0;      // whose models stand there
  bool isStarAni = false;  // until it has arrived, nothing more can be raised
  bool isShowImbueInfo = false;
  bool isOneKeyImbue = false;  // no star flies for it
  bool isFirstUpToMax = false, isFirstImbueMax = false;
};

}  // namespace game
