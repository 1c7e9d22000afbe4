// The interface shown during a run: hearts, counters, the level's goal, skills, the boss's health bar and the
// crosshair.
//
// The run updates the interface through KVUIInterface, events and messages. The interface controls the run through
// `KVUIInterface::mInf`.
#pragma once
#include "game/common/gamedata/GameEvent.h"
#include "game/ui/framework/IptvPanel.h"

namespace engine {
class Image;
class Label;
class Slider;
class SpriteLabel;
}  // namespace engine

namespace game {

class ActivityManager;
class BossHurtTipsEls;
class KVUIInterface;
class PetAnimsCtrl;
class SimpleTweenAni;
class SkillCdItem;
enum class BossType : int;
enum class OpenUIFrom : int;
struct BossHurtInfo;
struct ModelLevelGameMessage;

class GameRunUI final : public IptvPanel {
 public:
  COMPONENT(GameRunUI, IptvPanel, callIdArry, roleAvatarImage, RoleHp, hpScale, KillNum, CoinNum, comboObject,
            comboSpriteLabel, comboPos, comboWaitTime, comboScale, comboChangeTime, comboCount, TimeCountObj,
            TimeCountNum, TextGo, beginCount, roleId, curHealth, weaponId, DoorObj, DoorAnis, TaskTarget, CenterPart,
            TargetIcon, RightTween, LeftTween, DownTween, UpTween, CenterTween, CenterBgTween, TargetIconTween,
            TaskDescription, targetShowTime, TargetProgressSlider, SliderSpeed, targetSliderValue, TargetProgress,
            TargetProgressIcon, targetProgressWaitTimeShow, stars, currentKillOrCoinNum, nowStar,
            collectionCoinNumOrKillNum, Is_ShootLevel, cross, BossHealthObj, BossHealthIcon, BossHealthLbl,
            BossHealthSlider, bossHealthPercent, HurtTipsContainer, HurtTipsPrefab_speed, HurtTipsPrefab_ball,
            PetSkillBtn, WeaponSkillBtn, DeviceSkillBtn, CallRobotBtn, CallArmorBtn, CallArmorIcon, CallArmor,
            PetSkillIcon, WeaponSkillIcon, DeviceSkillIcon, PetSCItem, WeaponSCItem, DeviceSCItem, CallRobotSCItem,
            PushPetObj, PushPetPos, pushShowTime, pushHideTime, pushPetId, BossWarningObj, WarningTime, ShootTypes,
            objDoubleShootGift, FirstCurlevel, monsterWorldPrefab, InitPage, Flush, OnPlayerHurt, ShowCollectCoinAni,
            showLevelTargetAni, ShowTargetProgress, PlayTargetAnim2, FoldSides, FoldEdges, PauseTargetAnim,
            PlayTargetAgain, ResetTargetAnim, ShowPauseTimeCount, ShowPauseCountAni, OnPause, OnClose, HideDoor,
            CallAssitLeft, CallAassitMiddle, CallAssitRight, AdjustCallArry, UsePetSkill, UseWeaponSkill,
            UseDeviceSkill, UseCallRobotSkill, ShowPetUI, GetRandomSkill, UseRoleSkill, InitSkillCd, ChangeShoot1,
            ChangeShoot2, ChangeShoot3, OnClickDoubleShootGift, togglePushAni, showPet, greetPet, hidePet,
            HideBossWarning)
  static inline Ref<GameRunUI> instance;

  static void Show();  // called when the run starts; shows a pair of closed doors, which then open
  void InitPage();     // shows the widgets; called 4 seconds after `Show`, or earlier if the run is paused
  void onCreate() override;
  void onEnable() override;
  void onFrame() override;
  void onDestroy() override;
  void onProgramPause(bool) override;  // pauses the run, for example during a phone call

  // ---- Hearts and counters ----
  Ref<Image> roleAvatarImage;
  std::vector<Ref<Image>> RoleHp;
  int hpScale = 3;  // health points per heart
  Ref<Label> KillNum, CoinNum;
  int roleId = 100, weaponId = 850;
  int curHealth = 100;  // in hearts after `fillHearts`, in health points after `OnPlayerHurt`; 0 if the hero is dead
  void Flush();         // resets the display at the start of a run and after a revival
  void OnPlayerHurt(int health);
  void fillHearts();
  void ShowCollectCoinAni();

  // ---- Kills in a row ----
  Ref<SceneObject> comboObject;
  Ref<SceneObject> comboPos;  // pulses after each kill
  Ref<SpriteLabel> comboSpriteLabel;
  float comboWaitTime = 2, comboScale = 2, comboChangeTime = 0.2f;
  int comboCount = 0;

  // ---- Pausing, and the countdown before the run continues ----
  Ref<SceneObject> TimeCountObj, TextGo;
  Ref<SpriteLabel> TimeCountNum;
  int beginCount = 0;
  void OnPause();
  void OnClose();
  void ShowPauseTimeCount();
  void ShowPauseCountAni();  // each call shows the next step of the countdown; the last one resumes the run

  // ---- The pair of doors that opens when the run starts ----
  Ref<SceneObject> DoorObj;
  std::vector<Ref<SimpleTweenAni>> DoorAnis;
  void HideDoor();

  // ---- The level's goal: announced in the middle and, in some levels, then shown as a progress bar ----
  Ref<SceneObject> TaskTarget, CenterPart, TargetProgress;
  Ref<Image> TargetIcon, TargetProgressIcon;
  Ref<SimpleTweenAni> RightTween, LeftTween, DownTween, UpTween, CenterTween, CenterBgTween, TargetIconTween;
  Ref<Label> TaskDescription, collectionCoinNumOrKillNum;
  float targetShowTime = 1.5f, targetProgressWaitTimeShow = 2;
  Ref<Slider> TargetProgressSlider;
  float SliderSpeed = 1, targetSliderValue = 0;
  std::vector<Ref<Image>> stars;
  int currentKillOrCoinNum = 0;
  int nowStar = 0;  // number of stars that are lit
  static constexpr const char* liangStar = "gkxq_xin";
  void showLevelTargetAni();
  void PlayTargetAnim2();  // hides the announcement of the goal after `targetShowTime` seconds
  void PauseTargetAnim();  // pauses the announcement while another screen covers the run
  void PlayTargetAgain();  // resumes or ends the announcement when the screen that covered the run has been closed
  void ResetTargetAnim();
  // Returns the fraction of the progress bar that is filled. Each star is worth a third of the bar.
  static float goalProgress(int counted, const std::vector<int>& starConditions, int starsLit);

  // ---- Skills ----
  Ref<SceneObject> PetSkillBtn, WeaponSkillBtn, DeviceSkillBtn, CallRobotBtn;
  Ref<SceneObject> CallArmorBtn;  // shown while the armour can be summoned
  Ref<Image> CallArmorIcon;
  Ref<Image> PetSkillIcon, WeaponSkillIcon, DeviceSkillIcon;
  Ref<SkillCdItem> PetSCItem, WeaponSCItem, DeviceSCItem, CallRobotSCItem;
  void refreshSkillBtns();
  void InitSkillCd();
  void ResetSkillCD() { InitSkillCd(); }
  void InitPropManager();
  void UsePetSkill();
  void UseWeaponSkill();
  void UseDeviceSkill();
  void UseCallRobotSkill();
  void CallArmor();
  bool IsCanCallRobot() const;
  bool IsCanUsePetSkill() const;
  bool IsCanUseDeviceSkill() const;
  bool IsCanUseWeaponSkill() const;
  // Returns a random skill that can be used now: 0 mech, 1 pet, 2 gadget, 3 weapon. Returns -1 if there is none.
  int GetRandomSkill() const;
  void UseRoleSkill();

  // ---- The shot type, in levels where the player can choose it ----
  Ref<SceneObject> ShootTypes;  // contains a button for each type
  void ChangeShoot1() { selectShotType(0); }
  void ChangeShoot2() { selectShotType(1); }
  void ChangeShoot3() { selectShotType(2); }

  // ---- The offer of a pet to players who run without one ----
  Ref<SceneObject> PushPetObj, PushPetPos;
  float pushShowTime = 10, pushHideTime = 8;  // how long the offer is shown, then hidden, in seconds
  int pushPetId = 31;
  Ref<PetAnimsCtrl> petAniCtr;  // animates the offered pet
  void ShowPetUI();
  void togglePushAni(bool showPet, bool useAni);

  // ---- Double damage for watching an advert, offered in shooting mode ----
  Ref<SceneObject> objDoubleShootGift;
  bool FirstCurlevel = true;  // false once the player has got double damage
  void OnClickDoubleShootGift();
  void StartShootDoubleDamage();

  // ---- Called when a screen that was opened over the run is closed ----
  void closeBuyUI();
  void closeCallPetUI() { closeBuyUI(); }
  void buyRobotResult(bool result);

  // ---- Bosses ----
  Ref<SceneObject> BossHealthObj, BossWarningObj, HurtTipsContainer, HurtTipsPrefab_speed, HurtTipsPrefab_ball;
  Ref<Image> BossHealthIcon;
  Ref<Label> BossHealthLbl;
  Ref<Slider> BossHealthSlider;
  float bossHealthPercent = 0, WarningTime = 2;
  void UpdateBossHealth(float curHealth, float maxHealth, BossType);
  void HideBossHealth();
  void ShowBossWarningAni();
  void ShowBossHurtInfo(const BossHurtInfo&);

  // ---- The crosshair, and the speech bubbles of monsters ----
  Ref<SceneObject> cross, monsterWorldPrefab;
  bool Is_ShootLevel = false;  // true while the crosshair is shown; a TV remote's arrow keys then don't steer the hero
  void SetCrossShow(bool isShow);
  void SetCroseePosition(Vec2 pixel, bool load, bool flash);
  void ShowMonsterWorld(Vec3 worldPosition, const std::string& content, float destroyTime, Vec3 scale, int talkType);

  // ---- Helpers that the player could call; not used by the game ----
  std::vector<int> callIdArry{101, 102, 103};
  void CallAssitLeft();
  void CallAassitMiddle() {}
  void CallAssitRight() {}
  void OnBuyLeftCallResult(bool result) { onHelperPurchase(result, 0); }
  void OnBuyMiddleCallResult(bool result) { onHelperPurchase(result, 1); }
  void OnBuyRightCallResult(bool result) { onHelperPurchase(result, 2); }
  int GetGuidAssitId(int id) const { return callIdArry[id == 2 ? 2 : 1]; }
  void AdjustCallArry();  // replaces characters in `callIdArry` who are already in the run; not used by the game

  // ---- Keys of a TV remote ----
  bool OnPressedUp() override { return steer(0); }
  bool OnPressedDown() override { return steer(1); }
  bool OnPressedLeft() override { return steer(2); }
  bool OnPressedRight() override { return steer(3); }
  bool OnPressedConfirm() override;

  // ---- Most of these do nothing, because the interface has nothing to show for them ----
  void OnSpecialMonsterKill(Vec3 /*worldPos*/) {}
  void RefreshCurrency() {}
  void HideDesText() {}
  void ChangeHpMode() {}
  void RefreshCallIcon() {}
  void ShowDriverButton() {}
  void ShowPanelSkill() {}
  void ShowRolePanelSkill() {}
  void ShowTuRoleSkill() {}
  void CallGuidAssit() {}
  void UpdateCross(bool /*load*/, bool /*flash*/) {}
  void ShowRoleSkill() {}
  void OnBuyRoleSkillResult(bool result);  // ignores `result` and resumes the run

 private:
  void pause(bool (KVUIInterface::*stop)(Ref<Component> screen));
  bool steer(int swipe);
  void onHelperPurchase(bool result, int place);
  void selectShotType(int type);
  void updateShotButtons();
  void onCoinCollected(Ref<Object>, const GameEvent&);
  void onKill(Ref<Object>, const GameEvent&);
  void showKillCount();
  void pulseCombo();

  void initGoal();
  void ShowTargetProgress();
  bool hasProgressBar() const;
  void updateGoalProgress(int counted);
  void FoldSides();
  void FoldEdges();

  bool isReady(const Ref<SkillCdItem>&) const;
  void openPurchaseScreen(int itemId, void (*show)(int, OpenUIFrom, int, CallBack_Void));
  void startWeaponCooldown();
  void startDeviceCooldown();
  void setCovered(bool isCovered);  // hides the run while another screen shows its own 3D scene
  void onInventoryChange(int itemId) override;
  void updateMechButton();
  void refreshPetButton();
  void onPetPickedUp(Ref<Object>, const GameEvent&);
  void offerPet();
  void endPetOffer();
  void showPet();
  void greetPet();
  void hidePet();
  void offerDoubleDamage();
  void onDoubleDamageAdvert(bool wasSeen);
  void openPauseScreen();

  void animateBossBar();
  void HideBossWarning();

  std::shared_ptr<ModelLevelGameMessage> message;  // contains the goal of the level or race; null if the run is neither
  Ref<ActivityManager> race_;                      // set only in races, where the progress bar shows the score
  Ref<SceneObject> mainContent;                    // everything on this screen except `DoorObj`
  Ref<SceneObject> CameraBoxObj;
  Ref<SimpleTweenAni> timeCountAni, pushAni;
  int heartsShown_ = 0;
  int shownShotType_ = -1;              // the shot type that is marked as selected; -1 if there is no choice
  bool isDoubleDamageOffered_ = false;  // whether double damage is offered; the button is only shown in shooting mode
  double comboStartTime = 0;
  std::string darkStarSprite_;
  std::vector<Ref<BossHurtTipsEls>> HurtTips_speed, HurtTips_ball;
};

}  // namespace game
