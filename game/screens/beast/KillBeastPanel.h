// A beast loses coins with every hit and leaves a chest when it falls; then the next one has to be waited for. Which beast
// it is, its health and its chest are KillBeastManager's, so that all goes on where it was left.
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
  void OnClose();  // not before a fallen beast's chest is claimed

  // ---- Hits: by the red button, or a touch of the beast once the button has been used ----
  bool isTest = true;  // every press hits, wherever it is
  float attackInterval = 0.1f;
  float TouchLeft = -325, TouchRight = 325, TouchUp = 360, TouchBottom = -280;  // from the middle; 1280 are the height
  void OnRedBtnClick();

  // ---- The beast ----
  Ref<SceneObject> BeastGameObj, RightPart;  // the second one: what belongs to a living one
  Ref<Image> BIcon, BeastQuality;
  Ref<Label> BeastName, HealthLabel;
  Ref<Slider> HealthSlider;
  Ref<SimpleTweenAni> TpCurveBeastIcon;
  Ref<ToggleSpriteAni> RedBtnAni;
  Vec3 ShakePos{0, 0.04f, 0}, BeastDiePos{0.02f, 0, 0};  // how far it shakes when it is hit, and when it falls
  float ShakeTime = 0.5f, BeastDieTime = 2;
  int BlinkCount = 3;
  float BlinkInterval = 0.2f, lastBinkInterval = 0.2f;

  // ---- What it says ----
  std::vector<std::string> BeastText;  // the first one when the screen opens
  float TextChangeTime = 3, WordChangeTime = 0.2f;
  Ref<SimpleTweenAni> TsCurveTextBox, TsCurveTextBoxAtFirst;
  Ref<Label> BeastTextLbl;

  // ---- Its chest ----
  Ref<Image> ChestObj;  // its first tween brings it to the middle, its second one lets it grow
  Ref<SceneObject> ChestEffect, TopText;
  bool chestIsOpening = false;  // from the last hit until it is claimed
  void OnClickChest();          // that of a beast whose fall was not seen to its end
  void chestMoveToCenter();
  static void ChestOpenCallback(bool isConfirmed);

  // ---- The wait for the next one ----
  Ref<SceneObject> QuestionLab, MidText;
  Ref<Label> MidTimeLab;
  int remainTime = 0;       // milliseconds
  void ChangeRereshTime();  // to try it out: two seconds are left

  // ---- Hits in a row ----
  float ComboTime = 3, GreatTipsShowTime = 0.5f;
  Ref<SceneObject> ComboTips, GreatTips, PerfectTips, Star_Bomb;
  Ref<SimpleTweenAni> ComboTipsTsCurve;
  Ref<Label> ComboCountLab;
  int comboCount = 0;
  void OnTipsAniEnd();

  // ---- The hammer ----
  float HammerBackTime = 0.4f;
  Ref<SceneObject> HammerIdle, HammerAttack, HammerEffectObj;
  void onHammerRotateEnd();

  // ---- Coins ----
  std::vector<Ref<RotateNumAniV2>> RotateAnis;  // the counter, ones first
  int lastCoinNum = 0, curCoinNum = 0;          // shown, and owned
  Ref<SceneObject> CoinTipsContainer, BeastCoinPrefab, BeastRewardsContainer, BeastRewardItemPrefab;
  void ShowCoinNumTips(int num, Vec3 fromPos);

 private:
  void initPage();
  void initRefreshTime();
  void initBeastAttr();
  void showAlive();
  void showDead();
  void showNextBeast();
  void startWait();
  void refreshBeast();
  void refreshPage();

  void readTouch();
  bool isOnBeast(Vec2 pixel) const;
  void hit();
  Routine shakeBeast();
  void shake(Vec3 strength, float seconds);
  void throwCoins();
  void swingHammer();
  void runHammer();

  void showBeastText();
  void sayRandomText();
  Routine sayAfterOpening();

  void resetCombo();
  void addCombo();
  void runCombo();
  Routine hideGreatTips();

  void showBeastDie();
  Routine blink();
  void OnBeastDisappear();
  Routine openChest();
  void OnChestOpen();
  void putChest(bool inTheMiddle);

  void countDown();
  void InitCoinsNum();
  void rollCoins();
  void OnItemCountChange(Ref<Object>, const GameEvent&);

  KillBeastConfig beastCfg;  // a copy: an updated table replaces the rows
  int CYCLE_TIME = 0;        // milliseconds
  DateTime beginTime;
  bool timeFlag = false, showTextFlag = false, isComboing = false, isHammerAttack = false;
  float tempTextTime = 0, tempComboTime = 0, tempHammerTime = 0;
  bool clickDisable = false;  // the red button is refused
  bool stayFlag = false;      // it was hit just now
  bool movingFlag = false;    // a finger is down on it
  Ref<Tweening> shaking;
  std::vector<Ref<BeastCoinTips>> coinTipsLit;
};

}  // namespace game
