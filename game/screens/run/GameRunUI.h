// What is seen and pressed over a run: hearts, counters, the level's goal, skills, the boss's bar, the aim. The run reaches
// it through KVUIInterface, by events and by messages; it acts on the run through `KVUIInterface::mInf`.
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

  static void Show();  // with the run's start
  void InitPage();     // once its opening is over
  void onCreate() override;
  void onEnable() override;
  void onFrame() override;
  void onDestroy() override;
  void onProgramPause(bool) override;  // the run stands while somebody phones him, also in slow motion

  // ---- Hearts and counters ----
  Ref<Image> roleAvatarImage;
  std::vector<Ref<Image>> RoleHp;
  int hpScale = 3;  // health points a heart
  Ref<Label> KillNum, CoinNum;
  int roleId = 100, weaponId = 850;
  int curHealth = 100;  // hearts at first, then what the run has told; 0: dead
  void Flush();         // a hero as new: at the start, and revived
  void OnPlayerHurt(int health);
  void fillHearts();
  void ShowCollectCoinAni();

  // ---- Kills in a row ----
  Ref<SceneObject> comboObject, comboPos;  // the second one pulses
  Ref<SpriteLabel> comboSpriteLabel;
  float comboWaitTime = 2, comboScale = 2, comboChangeTime = 0.2f;
  int comboCount = 0;

  // ---- The pause, and the 3-2-1 after it ----
  Ref<SceneObject> TimeCountObj, TextGo;
  Ref<SpriteLabel> TimeCountNum;
  int beginCount = 0;
  void OnPause();
  void OnClose();
  void ShowPauseTimeCount();
  void ShowPauseCountAni();  // the next step

  // ---- The doors of its opening ----
  Ref<SceneObject> DoorObj;
  std::vector<Ref<SimpleTweenAni>> DoorAnis;
  void HideDoor();

  // ---- The level's goal: told in the middle, then counted beside a bar with stars ----
  Ref<SceneObject> TaskTarget, CenterPart, TargetProgress;
  Ref<Image> TargetIcon, TargetProgressIcon;
  Ref<SimpleTweenAni> RightTween, LeftTween, DownTween, UpTween, CenterTween, CenterBgTween, TargetIconTween;
  Ref<Label> TaskDescription, collectionCoinNumOrKillNum;
  float targetShowTime = 1.5f, targetProgressWaitTimeShow = 2;
  Ref<Slider> TargetProgressSlider;
  float SliderSpeed = 1, targetSliderValue = 0;
  std::vector<Ref<Image>> stars;
  int currentKillOrCoinNum = 0;
  int nowStar = 0;  // so many are lit
  static constexpr const char* liangStar = "gkxq_xin";
  void showLevelTargetAni();
  void PlayTargetAnim2();  // folds it away
  void PauseTargetAnim();  // while a screen covers the run
  void PlayTargetAgain();
  void ResetTargetAnim();
  static float ShareOfGoal(int counted, const std::vector<int>& starConditions, int starsLit);  // of the bar
  static std::string DescribeGoal(const ModelLevelGameMessage&);

  // ---- Skills ----
  Ref<SceneObject> PetSkillBtn, WeaponSkillBtn, DeviceSkillBtn, CallRobotBtn;
  Ref<SceneObject> CallArmorBtn;  // there while it can be called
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
  int GetRandomSkill() const;  // one that can be used: 0 mech, 1 pet, 2 device, 3 weapon; -1: none
  void UseRoleSkill();

  // ---- His shots, while the weapon offers a choice ----
  Ref<SceneObject> ShootTypes;  // their buttons
  void ChangeShoot1() { changeShot(0); }
  void ChangeShoot2() { changeShot(1); }
  void ChangeShoot3() { changeShot(2); }

  // ---- A pet is offered while none runs along ----
  Ref<SceneObject> PushPetObj, PushPetPos;
  float pushShowTime = 10, pushHideTime = 8;
  int pushPetId = 31;
  Ref<PetAnimsCtrl> petAniCtr;  // the offered one's
  void ShowPetUI();
  void togglePushAni(bool showPet, bool useAni);

  // ---- Double damage for a film, in levels that are shot through ----
  Ref<SceneObject> objDoubleShootGift;
  bool FirstCurlevel = true;  // not taken yet
  void OnClickDoubleShootGift();
  void StartShootDoubleDamage();

  // ---- Screens opened over the run come back here ----
  void closeBuyUI();
  void closeCallPetUI();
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

  // ---- The aim, and what monsters say ----
  Ref<SceneObject> cross, monsterWorldPrefab;
  bool Is_ShootLevel = false;  // he aims: a remote's arrows don't steer
  void SetCrossShow(bool isShow);
  void SetCroseePosition(Vec2 pixel, bool load, bool flash);
  void ShowMonsterWorld(Vec3 worldPosition, const std::string& content, float destroyTime, Vec3 scale, int talkType);

  // ---- Helpers to be called ----
  std::vector<int> callIdArry{101, 102, 103};
  void CallAssitLeft();
  void CallAassitMiddle() {}
  void CallAssitRight() {}
  void OnBuyLeftCallResult(bool result) { callBought(result, 0); }
  void OnBuyMiddleCallResult(bool result) { callBought(result, 1); }
  void OnBuyRightCallResult(bool result) { callBought(result, 2); }
  int GetGuidAssitId(int id) const { return callIdArry[id == 2 ? 2 : 1]; }
  void AdjustCallArry();  // three others than those who are there already

  // ---- A remote steers the hero ----
  bool OnPressedUp() override { return steer(0); }
  bool OnPressedDown() override { return steer(1); }
  bool OnPressedLeft() override { return steer(2); }
  bool OnPressedRight() override { return steer(3); }
  bool OnPressedConfirm() override;

  // ---- Called where nothing belongs ----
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
  void OnBuyRoleSkillResult(bool result);

 private:
  void pause(bool (KVUIInterface::*stop)(Ref<Component> screen));
  bool steer(int swipe);
  void callBought(bool result, int place);
  void changeShot(int type);
  void showShots();
  void onCoins(Ref<Object>, const GameEvent&);
  void onKill(Ref<Object>, const GameEvent&);
  void showKills();
  void pulseCombo();

  void initGoal();
  void ShowTargetProgress();
  bool hasBar() const;
  void countTowardsGoal(int counted);
  void FoldSides();
  void FoldEdges();

  bool isReady(const Ref<SkillCdItem>&) const;
  void openToBuy(int itemId, void (*show)(int, OpenUIFrom, int, CallBack_Void));
  void startWeaponDial();
  void startDeviceDial();
  void setCovered(bool isCovered);  // by a screen with a stage of its own
  void onOwnedChange(int itemId) override;
  void showRobotButton();
  void refreshPetButton();
  void onPetPickedUp(Ref<Object>, const GameEvent&);
  void offerPet();
  void endOffer();
  void showPet();
  void greetPet();
  void hidePet();
  void offerDoubleDamage();
  void onDamageFilm(bool wasSeen);
  void openPause();

  void moveBossBar();
  void HideBossWarning();

  std::shared_ptr<ModelLevelGameMessage> message;  // the level's goal; none without a level
  Ref<ActivityManager> race_;                      // if this run is one: its score is counted
  Ref<SceneObject> mainContent;                    // all but the doors
  Ref<SceneObject> CameraBoxObj;
  Ref<SimpleTweenAni> timeCountAni, pushAni;
  int heartsShown_ = 0;
  int shotShown_ = -1;  // as chosen
  double comboStartTime = 0;
  std::string darkStar_;
  std::vector<Ref<BossHurtTipsEls>> HurtTips_speed, HurtTips_ball;
};

}  // namespace game
