// The heroes: one on the showroom's stage, to buy, to raise, and to start with. What he has, and what the shop offers,
// opens from here.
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
  static inline bool isShowRoleGift = false;  // is there a hero that films would light up?
  static void Show(int roleId, bool showAni);
  void onCreate() override;
  void onEnable() override;
  void onFrame() override;

  // ---- For others ----
  void ShowMidBtnDelay();      // the middle buttons come back after a moment
  void CheckIsShowRoleGift();  // a hero was got
  static std::string GetStringParamNet(const std::string& key, const std::string& defaultVal);
  static int GetIntParamNet(const std::string& key, int deaultVal);

  // ---- Who is shown ----
  int roleId = 100;
  void OnNextClick() override { browse(true); }
  void OnPreClick() override { browse(false); }

  // ---- Bought and raised. The first press on an owned hero brings out what a level changes, the next one pays it ----
  bool isShowUpgrade = false;
  bool stopUpgrade = false;  // nothing is bought by the press that opened the page
  void OnBuyRole();
  void OnUpgrade();
  void OnMaxUpgrade();

  // ---- On to a level ----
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

  // ---- Small ones ----
  void OnClickPlayDailyVideoBtn();
  void OnclickAndroidFreeDiamond();
  void OnEquipClick();
  void OnClickIOSBigDiamond();
  void PlayUpBtnAni();
  void LeftAni(bool /*isAni*/) {}
  void ShowPanelEffect() {}
  void OnMaskAniEnd() {}

  // ---- He shows himself again and again ----
  Ref<UIAnimatorControl> roleAnimCtl;  // of the model on the stage
  float tempPlayTime = 0;              // seconds until the next time
  bool IsInUpgradeIdle = false;        // not after an upgrade, until another one comes in

  // ---- Without a pet, its button shows one after another ----
  std::vector<int> iconIds{5, 3, 6, 1, 2, 4};
  int tIndex = 0;
  float PetIconTime = 3;
  void ChangePetIcon();

  // ---- Its parts ----
  Ref<Label> NameLbl, DesLbl;
  Ref<Image> RoleQualityIcon;
  Ref<Hearts> Lifes, Hurts, CurHp, CurDamage, NextHp, NextDamage;
  Ref<SceneObject> NormalPart, MaxLevelPart;  // below the highest level, and there
  Ref<SceneObject> BuyBtn, UpBtn;
  Ref<PriceItem> BuyPrice, UpPrice, OneKeyUpPrice;
  Ref<Label> textBuyBtn, UpBtnLbl;
  Ref<SceneObject> NormalBtns, MidBtns, UpObj, BottBtns, RolesInfo, CenterPart, BottomPart, RolesGift;
  Ref<SceneObject> UpgradeEffect;
  Ref<Image> DeviceImg, WeaponImg, PetImg, RolesGiftIcon;
  Ref<SceneObject> lightRoleGiftBtn, dailyFreeAwardBtn, getFreeDiamondBtn, vipBtn, getfuliBtn, lotteryBtn,
      objCUPayMonthlyBtn, objCMPayMonthlyBtn, ADSChanelTxt;
  float BtnsAppearDelay = 0;
  bool isInfoComeOut = false;  // the detail of an upgrade

 private:
  Pages pages() const override;
  int page() const override { return roleId; }
  void turnTo(int role) override;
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
  void putAwayDetail();
  void showMidButtons() { setShown(MidBtns, true); }
  void allowUpgrade() { stopUpgrade = false; }
  void showPetIcon();
  Routine cyclePetIcons();
  void replaySelect();
  Routine restartParticles(Ref<UIAnimatorControl> role, bool isWeapons);

  // ---- Around it ----
  void showOffers();
  void CheckIsShowDailyAward();
  void RefreshGiftBtn();
  bool leave(const char* button);  // for a screen that comes back; false: a model comes in
  static void startWith(int role);
  static void UnlockRoleResult(int role, bool isBought);
  static void showAnyOwned();
};

}  // namespace game
