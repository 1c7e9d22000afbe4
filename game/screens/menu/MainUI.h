// The main menu: the ways into a run, to gifts and services, and the settings.
//
// Most buttons wait until the player has agreed to the terms.
#pragma once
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

  // ---- Into a run, by the heroes ----
  void StartGame();
  void StartWidthModel();  // with a hero by luck, once the player has agreed

  // ---- Gifts ----
  void ShowQirPanel();
  void ShowDailyRewardPanel();  // if one can be taken today
  void OnVIP();
  void ShowVip();
  void OnClickNewbieGift();
  void CheckNewbieBtn();  // it can be bought once

  // ---- Services ----
  void OnClickLoginBtn() { Login(); }
  void Login();
  void CheckLoginBtn();  // a channel's login, until it has succeeded
  void OnMessageClick();
  void GetNewActivity();
  void ShowActivity();
  void OpenQBActivity();
  void OnMoreGameButtonClick();
  static Routine openServersPage();  // once menu and packet are there
  void Check();                      // opens the page that the server names first

  // ---- Settings ----
  void OnSetupButtonClick();
  void OnSoundButtonClick();
  void OnHelpButtonClick();
  void OnAboutButtonClick();
  void ShowInputCode();
  void OpenKefu();
  void ShowKefu();
  void OnClose();   // leaves the game
  void StepBack();  // the settings first
  void GainFocus() { seenSince_ = Time::realNow; }

  // ---- Terms ----
  void OnToggleClick(bool hasAgreed);
  void OnlickUserPrivacy();
  void OnclickUserServer();

  // ---- What the player owns ----
  void ShowArmordUI();
  void ShowWeaponUI();
  void ShowRoleUpgradeUI();

  void OpenDoor();
  void HideDoor();
  void OnclickTestBtn();  // gives things, for trying out: no button of a player's may call it

  // ---- Its parts ----
  Ref<SceneObject> moreGameBtn, setupPanel, DoorObj, recoveryBtn, inputCodeBtn, objActivityBtn, objCloseBtn,
      objNewbieGiftBtn, objQihooLoginBtn, objAnZhiLoginBtn;
  Ref<Image> musicSprite;
  std::vector<Ref<SimpleTweenAni>> DoorAnis;
  Ref<Toggle> _toggle;
  Ref<SceneObject> Tip, arrowTip;  // say that the player has to agree first, and where
  float TipShowTime = 3;           // that is left
  bool isShowTip = false;
  float WaitForDailyReward = 0.7f;  // seconds before each thing that a VIP gets

 private:
  bool mayGoOn();  // else it tells to agree first
  void ShowTip();
  void greet();
  void showServices();
  void leaveForRun();
  void showSoundIcon();
  void takeVipReward();
  Routine tellVipReward();
  std::vector<std::shared_ptr<Item>> DailyRewards;
  double seenSince_ = 0;
};

}  // namespace game
