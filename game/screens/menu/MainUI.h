// The main menu, from which the player starts a run and opens gifts, services and settings.
//
// Many buttons only show a tip until the player has agreed to the terms.
#pragma once
#include "engine/input/Input.h"
#include "game/ui/framework/IptvPanel.h"

namespace engine {
class Image;
class Toggle;
}  // namespace engine

namespace game {

class Item;
class SimpleTweenAni;

class MainUI final : public IptvPanel {
 public:
  COMPONENT(MainUI, IptvPanel, moreGameBtn, setupPanel, musicSprite, DoorObj, DoorAnis, recoveryBtn, inputCodeBtn,
            objActivityBtn, objCloseBtn, _toggle, Tip, arrowTip, objNewbieGiftBtn, objQihooLoginBtn, objAnZhiLoginBtn,
            TipShowTime, isShowTip, WaitForDailyReward, StartGame, StartWidthModel, ShowQirPanel, ShowDailyRewardPanel,
            OnVIP, ShowVip, OnClickNewbieGift, OnClickLoginBtn, Login, OnMessageClick, GetNewActivity, ShowActivity,
            OpenQBActivity, OnSetupButtonClick, OnSoundButtonClick, OnHelpButtonClick, OnAboutButtonClick,
            ShowInputCode, OpenKefu, ShowKefu, OnMoreGameButtonClick, OnlickUserPrivacy, OnclickUserServer,
            ShowArmordUI, ShowWeaponUI, ShowRoleUpgradeUI, OnClose, StepBack, GainFocus, OnclickTestBtn, OpenDoor,
            HideDoor, Check, CheckLoginBtn, CheckNewbieBtn, OnToggleClick, greet)
  static inline Ref<MainUI> instance;
  void onCreate() override;
  void onEnable() override;
  void onStart() override;
  void onFrame() override;
  void onDisable() override;

  // ---- Starting a run. The hero screen opens first ----
  void StartGame();
  void StartWidthModel();  // opens the hero screen with the current or a random hero

  // ---- Gifts ----
  void ShowQirPanel();
  void ShowDailyRewardPanel();  // opens the daily gifts if there may be one to claim; not used by the game
  void OnVIP();
  void ShowVip();
  void OnClickNewbieGift();
  void CheckNewbieBtn();  // shows the button for the newcomers' gift until it has been bought; never on iOS

  // ---- Services ----
  void OnClickLoginBtn() { Login(); }
  void Login();
  void CheckLoginBtn();  // shows the app store's login button, if it has one, until the player has logged in
  void OnMessageClick();
  void GetNewActivity();
  void ShowActivity();
  void OpenQBActivity();
  void OnMoreGameButtonClick();
  // Waits until the menu is in front and the server has said which pages to open, then calls `Check`.
  static Routine openServerPage();
  void Check();  // opens the first page that the server asked for; ignores VIP pages

  // ---- Settings ----
  void OnSetupButtonClick();
  void OnSoundButtonClick();
  void OnHelpButtonClick();
  void OnAboutButtonClick();
  void ShowInputCode();
  void OpenKefu();
  void ShowKefu();
  void OnClose();   // quits the game
  void StepBack();  // closes the settings or, if they aren't open, quits the game
  void GainFocus() { focusedSince_ = Input::now(); }

  // ---- Terms ----
  void OnToggleClick(bool hasAgreed);
  void OnlickUserPrivacy();
  void OnclickUserServer();

  // ---- What the player owns ----
  void ShowArmordUI();
  void ShowWeaponUI();
  void ShowRoleUpgradeUI();

  // ---- A pair of doors in front of the menu, not used by the game ----
  void OpenDoor();  // shows the closed doors and opens them
  void HideDoor();  // called when the doors are open
  // ---- Testing ----
  void OnclickTestBtn();  // grants items for testing; must not be connected to a button that players can see

  // ---- Widgets ----
  Ref<SceneObject> moreGameBtn, setupPanel, DoorObj, recoveryBtn, inputCodeBtn, objActivityBtn, objCloseBtn,
      objNewbieGiftBtn, objQihooLoginBtn, objAnZhiLoginBtn;
  Ref<Image> musicSprite;
  std::vector<Ref<SimpleTweenAni>> DoorAnis;
  Ref<Toggle> _toggle;
  Ref<SceneObject> Tip, arrowTip;  // ask the player to agree to the terms; the arrow points to the checkbox
  float TipShowTime = 3;           // seconds until `Tip` disappears
  bool isShowTip = false;
  float WaitForDailyReward = 0.7f;  // seconds before each item of a VIP's daily reward is announced

 private:
  void onInventoryChange(int) override { CheckNewbieBtn(); }
  bool checkAgreement();  // returns whether the player has agreed to the terms; if not, shows a tip
  void ShowTip();
  void greet();
  void updateServiceButtons();
  void leaveMenu();
  void updateSoundIcon();
  void claimVipReward();
  Routine announceVipReward();
  std::vector<std::shared_ptr<Item>> DailyRewards;
  double focusedSince_ = 0;
};

}  // namespace game
