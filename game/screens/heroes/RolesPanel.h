// The screen where the player chooses, buys and upgrades a hero, who stands on the showroom's stage. From here, the
// player continues to UIFightValuePanel and the level map, or opens the shop and the screens for the hero's equipment.
//
//   RolesPanel::Show(GameDataManager::getCurrentRoleId(), true);
#pragma once
#include "game/screens/common/BrowseScreen.h"
#include "game/screens/common/Screens.h"

namespace game {

class Hearts;
class PriceItem;
class UIAnimatorControl;

class RolesPanel final : public BrowseScreen {
 public:
  COMPONENT(RolesPanel, BrowseScreen, Show, roleId, isShowUpgrade, stopUpgrade, IsInUpgradeIdle, tempPlayTime,
            roleAnimCtl, isInfoComeOut, iconIds, tIndex, PetIconTime, startGameDely, BtnsAppearDelay, NameLbl, DesLbl,
            RoleQualityIcon, Lifes, Hurts, CurHp, CurDamage, NextHp, NextDamage, NormalPart, MaxLevelPart, BuyBtn,
            BuyPrice, textBuyBtn, UpBtn, UpBtnLbl, UpPrice, OneKeyUpPrice, NormalBtns, MidBtns, UpObj, BottBtns,
            RolesInfo, CenterPart, BottomPart, RolesGift, UpgradeEffect, DeviceImg, WeaponImg, PetImg, RolesGiftIcon,
            lightRoleGiftBtn, dailyFreeAwardBtn, getFreeDiamondBtn, vipBtn, getfuliBtn, lotteryBtn, objCUPayMonthlyBtn,
            objCMPayMonthlyBtn, ADSChanelTxt, ShowMidBtnDelay, showMidButtons, allowUpgrade, PlayUpBtnAni,
            ChangePetIcon, OnBuyRole, OnUpgrade, OnMaxUpgrade, StartGame, StartGameDely, OnWeapon, OnPet, OnDevice,
            OnWing, LookArmor, OpenStore, ShowVip, OnClickLotteryBtn, OnClickLightVRN, ShowPropGifPanel,
            ShowArmorGiftPanel, ShowRoleGiftPanel, OpenRoleGift, OnClickCUPayMonthlyBtn, OnClickCMPayMonthlyBtn,
            OnClickPlayDailyVideoBtn, OnclickAndroidFreeDiamond, OnEquipClick, OnClickIOSBigDiamond, OnClose)
  static inline Ref<RolesPanel> instance;
  static inline bool isShowRoleGift = false;   // whether a hero can still be unlocked by watching video adverts
  static void Show(int roleId, bool showAni);  // `showAni` is ignored
  void onCreate() override;
  void onEnable() override;
  void onFrame() override;

  // ---- Called by other screens ----
  void ShowMidBtnDelay();  // hides `MidBtns` for `BtnsAppearDelay` seconds
  // Shows or hides the button that opens LightVRNPanel. Call it when the player gets a hero.
  void CheckIsShowRoleGift();
  static std::string GetStringParamNet(const std::string& key, const std::string& defaultVal);
  static int GetIntParamNet(const std::string& key, int deaultVal);

  // ---- The hero who is shown ----
  int roleId = 100;
  void OnNextClick() override { browse(true); }
  void OnPreClick() override { browse(false); }

  // ---- Buying and upgrading. The first press on "upgrade" shows what the upgrade changes; the second buys it ----
  bool isShowUpgrade = false;
  bool stopUpgrade = false;  // true while the first hero appears; prevents buying and upgrading
  void OnBuyRole();
  void OnUpgrade();
  void OnMaxUpgrade();

  // ---- Starting a level ----
  float startGameDely = 0.5f;
  void StartGame();
  void StartGameDely() { callLater("StartGame", startGameDely); }

  // ---- Other screens ----
  void OnWeapon();
  void OnPet();
  void OnDevice();
  void OnWing();
  void LookArmor();
  void OpenStore();
  void ShowVip();
  void OnClickLotteryBtn();
  void OnClickLightVRN();
  void ShowPropGifPanel();
  void ShowArmorGiftPanel();
  void ShowRoleGiftPanel();
  void OpenRoleGift();
  void OnClickCUPayMonthlyBtn();
  void OnClickCMPayMonthlyBtn();
  void OnClose();

  // ---- Other buttons ----
  void OnClickPlayDailyVideoBtn();
  void OnclickAndroidFreeDiamond();
  void OnEquipClick();
  void OnClickIOSBigDiamond();
  void PlayUpBtnAni();
  void LeftAni(bool /*isAni*/) {}
  void ShowPanelEffect() {}
  void OnMaskAniEnd() {}

  // ---- The hero's selection animation, which is repeated ----
  Ref<UIAnimatorControl> roleAnimCtl;  // controls the hero's model in the showroom; null if there is none
  float tempPlayTime = 0;              // seconds until the animation is repeated
  bool IsInUpgradeIdle = false;        // set by an upgrade; prevents repeats until a hero enters the showroom

  // ---- The pet button shows the chosen pet or, if there is none, one pet after another ----
  std::vector<int> iconIds{5, 3, 6, 1, 2, 4};
  int tIndex = 0;
  float PetIconTime = 3;  // how long each pet is shown, in seconds
  void ChangePetIcon();

  // ---- Parts of the screen ----
  Ref<Label> NameLbl, DesLbl;
  Ref<Image> RoleQualityIcon;
  Ref<Hearts> Lifes, Hurts, CurHp, CurDamage, NextHp, NextDamage;
  Ref<SceneObject> NormalPart;    // shown if the player owns the hero and can upgrade him
  Ref<SceneObject> MaxLevelPart;  // shown at the highest level
  Ref<SceneObject> BuyBtn, UpBtn;
  Ref<PriceItem> BuyPrice, UpPrice, OneKeyUpPrice;
  Ref<Label> textBuyBtn, UpBtnLbl;
  Ref<SceneObject> NormalBtns, MidBtns, UpObj, BottBtns, RolesInfo, CenterPart, BottomPart, RolesGift;
  Ref<SceneObject> UpgradeEffect;
  Ref<Image> DeviceImg, WeaponImg, PetImg, RolesGiftIcon;
  Ref<SceneObject> lightRoleGiftBtn, dailyFreeAwardBtn, getFreeDiamondBtn, vipBtn, getfuliBtn, lotteryBtn,
      objCUPayMonthlyBtn, objCMPayMonthlyBtn, ADSChanelTxt;
  float BtnsAppearDelay = 0;
  bool isInfoComeOut = false;  // whether the details of an upgrade are shown

 private:
  Pages pages() const override;
  int page() const override { return roleId; }
  void showPage(int role) override;
  void OnItemCountChange(int itemId) override;
  void OnItemUpgrade(int itemId) override;
  void onRoleOnStage(Ref<Object>, const GameEvent&);
  void PlayBottBtnInitAni(Ref<Object>, const GameEvent&);

  // ---- The page ----
  void initPage(int role);
  void browse(bool isNext);
  void showModel();
  void RefreshPage();
  void showPrices();
  void showLevel();
  void ShowUpgradeInfo();
  void ShowRoleInfo();
  void hideUpgradeInfo();
  void showMidButtons() { setVisible(MidBtns, true); }
  void allowUpgrade() { stopUpgrade = false; }
  void showPetIcon();
  Routine cyclePetIcons();
  void replaySelectionAnimation();
  Routine restartParticles(Ref<UIAnimatorControl> role, bool isWeapons);

  // ---- Offers and other screens ----
  void showOffers();
  void CheckIsShowDailyAward();
  void RefreshGiftBtn();
  // Closes this screen so that the caller can open another one. While a hero is entering the showroom, returns false
  // without closing the screen.
  bool leave(const char* button);
  static void continueWithHero(int role);
  static void UnlockRoleResult(int role, bool isBought);
  static void showRandomOwnedHero();
};

}  // namespace game
