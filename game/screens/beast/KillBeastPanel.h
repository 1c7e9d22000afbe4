// A minigame in which the player hits a beast. Each hit makes it drop some coins. The last hit makes it drop a
// chest with rewards instead, and the player then has to wait for the next beast. `KillBeastManager` stores the
// progress, so that the player can continue where they left off.
#pragma once
#include "game/common/gamedata/GameEvent.h"
#include "game/common/utility/DateUtil.h"
#include "game/progression/beast/KillBeastManager.h"
#include "game/ui/framework/IptvPanel.h"

namespace engine {
class Image;
class Label;
class Slider;
class Tweening;
}  // namespace engine

namespace game {

class BeastCoinTips;
class RotateNumAniV2;
class SimpleTweenAni;
class ToggleSpriteAni;

class KillBeastPanel final : public IptvPanel {
 public:
  COMPONENT(KillBeastPanel, IptvPanel, isTest, attackInterval, TouchLeft, TouchRight, TouchUp, TouchBottom,
            TextChangeTime, WordChangeTime, ShakePos, ShakeTime, BeastDiePos, BeastDieTime, BlinkCount, BlinkInterval,
            lastBinkInterval, ComboTime, HammerBackTime, GreatTipsShowTime, BeastText, (BeastGameObj, "needed"),
            (BIcon, "needed"), (BeastName, "needed"), (BeastQuality, "needed"), (HealthSlider, "needed"),
            (HealthLabel, "needed"), (TsCurveTextBox, "needed"), (TsCurveTextBoxAtFirst, "needed"),
            (BeastTextLbl, "needed"), (TpCurveBeastIcon, "needed"), (QuestionLab, "needed"), (TopText, "needed"),
            (MidText, "needed"), (MidTimeLab, "needed"), (ChestObj, "needed"), (ChestEffect, "needed"),
            (RightPart, "needed"), (RedBtnAni, "needed"), (ComboTips, "needed"), (ComboTipsTsCurve, "needed"),
            (ComboCountLab, "needed"), (GreatTips, "needed"), (PerfectTips, "needed"), (Star_Bomb, "needed"),
            RotateAnis, (HammerIdle, "needed"), (HammerAttack, "needed"), (HammerEffectObj, "needed"),
            (CoinTipsContainer, "needed"), (BeastCoinPrefab, "needed"), (BeastRewardsContainer, "needed"),
            (BeastRewardItemPrefab, "needed"), comboCount, chestIsOpening, remainTime, curCoinNum, lastCoinNum, Show,
            OnClose, OnRedBtnClick, OnClickChest, chestMoveToCenter, OnTipsAniEnd, onHammerRotateEnd, ChangeRereshTime)
  static inline Ref<KillBeastPanel> instance;
  static void Show(int depth);
  static void Hide();
  void onCreate() override { instance = this; }
  void onStart() override;
  void onFrame() override;
  void OnClose();  // does nothing while `chestIsOpening` is true

  // ---- Hits: the player presses the red button. After the first press, touching the beast also works ----
  bool isTest = true;           // if true, a press anywhere on the screen counts as a hit
  float attackInterval = 0.1f;  // seconds until the player can hit the beast again
  // Where a touch hits the beast, in units from the centre of the screen. The screen is 1280 units high.
  float TouchLeft = -325, TouchRight = 325, TouchUp = 360, TouchBottom = -280;
  void OnRedBtnClick();

  // ---- The beast ----
  Ref<SceneObject> BeastGameObj;
  Ref<SceneObject> RightPart;  // visible only while the beast is alive
  Ref<Image> BIcon, BeastQuality;
  Ref<Label> BeastName, HealthLabel;
  Ref<Slider> HealthSlider;
  Ref<SimpleTweenAni> TpCurveBeastIcon;
  Ref<ToggleSpriteAni> RedBtnAni;
  Vec3 ShakePos{0, 0.04f, 0};                // how far the beast shakes when it is hit
  Vec3 BeastDiePos{0.02f, 0, 0};             // how far the beast shakes when it dies
  float ShakeTime = 0.5f, BeastDieTime = 2;  // how long the beast shakes in each case, in seconds
  int BlinkCount = 3;
  float BlinkInterval = 0.2f, lastBinkInterval = 0.2f;

  // ---- What the beast says ----
  std::vector<std::string> BeastText;  // the first text is shown when the screen opens, followed by random ones
  float TextChangeTime = 3;            // seconds between texts
  float WordChangeTime = 0.2f;         // seconds until the first text is replaced
  Ref<SimpleTweenAni> TsCurveTextBox, TsCurveTextBoxAtFirst;
  Ref<Label> BeastTextLbl;

  // ---- The beast's chest ----
  Ref<Image> ChestObj;  // has two tweens: the first one moves the chest to the middle, the second one makes it grow
  Ref<SceneObject> ChestEffect, TopText;
  // Set when the beast dies or `OnClickChest` opens its chest, and cleared when the player has claimed the rewards.
  bool chestIsOpening = false;
  // Opens the chest. This is needed only if the player left the game before claiming the rewards.
  void OnClickChest();
  void chestMoveToCenter();  // called when the chest has moved to the middle of the screen; opens it
  static void ChestOpenCallback(bool isConfirmed);

  // ---- The wait for the next beast ----
  Ref<SceneObject> QuestionLab, MidText;
  Ref<Label> MidTimeLab;
  int remainTime = 0;       // in milliseconds
  void ChangeRereshTime();  // for testing: reduces the remaining time to two seconds

  // ---- Combos: several hits in quick succession ----
  float ComboTime = 3;             // the combo ends after this many seconds without another hit
  float GreatTipsShowTime = 0.5f;  // praise is shown every ten hits, and hidden this many seconds after its animation
  Ref<SceneObject> ComboTips, GreatTips, PerfectTips, Star_Bomb;
  Ref<SimpleTweenAni> ComboTipsTsCurve;
  Ref<Label> ComboCountLab;
  int comboCount = 0;
  void OnTipsAniEnd();

  // ---- The hammer ----
  float HammerBackTime = 0.4f;  // seconds from a hit until the hammer is raised again
  Ref<SceneObject> HammerIdle, HammerAttack, HammerEffectObj;
  void onHammerRotateEnd();

  // ---- Coins ----
  std::vector<Ref<RotateNumAniV2>> RotateAnis;  // digits of the coin counter, least significant first
  int lastCoinNum = 0;                          // number of coins that the counter shows
  int curCoinNum = 0;                           // number of coins that the counter is rolling towards
  Ref<SceneObject> CoinTipsContainer, BeastCoinPrefab, BeastRewardsContainer, BeastRewardItemPrefab;
  void ShowCoinNumTips(int num, Vec3 fromPos);

 private:
  void initPage();
  void initRefreshTime();
  void initBeastAttr();
  void showAliveState();
  void showDeadState();
  void showNextBeast();
  void startCountdown();
  void refreshBeast();
  void refreshPage();

  void processTouch();
  bool isOnBeast(Vec2 pixel) const;
  void hit();
  Routine shakeBeast();
  void shake(Vec3 strength, float seconds);
  void throwCoins();
  void swingHammer();
  void updateHammer();

  void showBeastText();
  void sayRandomText();
  Routine sayRandomTextAfterDelay();

  void resetCombo();
  void extendCombo();
  void updateCombo();
  Routine hideGreatTips();

  void showBeastDie();
  Routine blink();
  void OnBeastDisappear();
  Routine openChest();
  void OnChestOpen();
  void placeChest(bool inTheMiddle);

  void countDown();
  void InitCoinsNum();
  void rollCoinCounter();
  void OnItemCountChange(Ref<Object>, const GameEvent&);

  KillBeastConfig beastCfg;  // a copy, because the original is replaced when the table is updated
  int CYCLE_TIME = 0;        // length of the wait for the next beast in milliseconds
  DateTime beginTime;        // when the wait for the next beast began
  bool timeFlag = false;     // true while the player waits for the next beast
  bool showTextFlag = false, isComboing = false, isHammerAttack = false;
  float tempTextTime = 0, tempComboTime = 0, tempHammerTime = 0;
  bool clickDisable = false;  // true while the red button is disabled
  bool stayFlag = false;      // true for `attackInterval` seconds after a hit, while touches are ignored
  bool movingFlag = false;    // true while a finger touches the beast
  Ref<Tweening> shaking;
  std::vector<Ref<BeastCoinTips>> coinTipsLit;
};

}  // namespace game
