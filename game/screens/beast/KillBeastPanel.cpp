/*
 * Runs the beast screen as a cycle whose progress is kept in `KillBeastManager`. `initPage`
 * restores the stored state, and `onFrame` then drives the touches, timers and coin counter. Each
 * `hit` lowers the stored health; the last one starts the death animation, after which the chest
 * moves to the middle, opens and leads to `BeastRewardPanel`. Its callback stores the claim and
 * starts the countdown, and when that ends, `refreshPage` brings the next beast. `chestIsOpening`
 * guards the stretch from the death to the claim, during which the screen can't be closed with
 * `OnClose`.
 */
#include "game/screens/beast/KillBeastPanel.h"

#include "engine/core/Random.h"
#include "engine/input/Input.h"
#include "engine/interface/Control.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/interface/Slider.h"
#include "engine/motion/Tween.h"
#include "engine/picture/Picture.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/text/LanguageManager.h"
#include "game/progression/beast/BeastCoins.h"
#include "game/progression/beast/RotateNumAniV2.h"
#include "game/screens/beast/BeastRewardPanel.h"
#include "game/screens/common/Screens.h"
#include "game/ui/framework/ImageUtil.h"
#include "game/ui/framework/MusicManager.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIExtension.h"
#include "game/ui/framework/images/ToggleSpriteAni.h"
#include "game/ui/framework/motion/SimpleTweenAni.h"

namespace game {

REGISTER(KillBeastPanel)

namespace {

// The music manager receives these as plain numbers, 0 to 2, so changing their order changes the
// sounds.
enum Clip { Button, Hit, Coins };
void playClip(Clip clip) { MusicManager::PlayOneShotUI("Zumbara音效", false, clip); }

constexpr const char *closedChestSprite = "dgs_baoxiang", *openChestSprite = "dgs_baoxiang2";

KillBeastManager& beasts() { return *KillBeastManager::instance; }
bool isAlive() { return beasts().CurBeastHealth() > 0; }
int millisecondsSince(DateTime time) {  // `time` must not be in the future
  auto passed = std::chrono::milliseconds(DateUtil::Now() - time).count();
  // Without this limit, an absence of more than about 24.8 days would overflow the `int`.
  return int(std::min<int64_t>(passed, INT32_MAX));
}
// Coins counted in `coinsInFlight` are left out, so the counter reaches the full total only when
// none are in flight.
int coinsInPurse() { return ItemManager::instance->GetItem(ItemID::Coin)->Count() - ThrowItem::coinsInFlight; }

}  // namespace

// ---- Opening and closing -------------------------------------------------------------------------
void KillBeastPanel::Show(int depth) {
  if (auto screen = showScreen<KillBeastPanel>(PanelNames::KillBeastPanel(), depth)) screen->initPage();
}
void KillBeastPanel::Hide() { hidePanel(PanelNames::KillBeastPanel()); }
void KillBeastPanel::OnClose() {
  if (chestIsOpening) return;
  stopRoutines();
  Hide();
}
void KillBeastPanel::onStart() {
  GameEventDispatcher::addListener(ItemCountChangeEvent::ITEM_COUNT_CHAGE_EVENT_TAG,
                                   {this, &KillBeastPanel::OnItemCountChange});
}

void KillBeastPanel::initPage() {
  // Must be set before `initRefreshTime`, which compares it with the time that has passed.
  CYCLE_TIME = beasts().GetRefreshCycleTime();
  BeastGameObj->setActive(true);
  stayFlag = movingFlag = false;
  // A fade left over from an earlier death would otherwise go on hiding the icon and finally call
  // `OnBeastDisappear`.
  tween::kill(Ref<Object>(BIcon));
  placeChest(false);
  initRefreshTime();
  // Read after `initRefreshTime`, which may just have stored a new time.
  beginTime = beasts().LastRecoverTime();
  tempTextTime = TextChangeTime;
  if (!BeastText.empty()) BeastTextLbl->text = BeastText[0];
  TsCurveTextBoxAtFirst->PlayForward();
  startRoutine(sayRandomTextAfterDelay());
  resetCombo();
  initBeastAttr();
  if (beasts().IsFirstEnterBeastToday()) beasts().SetLastEnterBeastGame(DateUtil::Now());
  // From here on, the player can click a chest that was left unclaimed, or close the screen.
  chestIsOpening = false;
}
// Brings the next beast at once if the wait ended while the screen was closed. With a wait of
// 600,000 ms, this happens when more than ten minutes have passed. A beast whose chest hasn't been
// claimed is kept, however long ago the stored time is.
void KillBeastPanel::initRefreshTime() {
  if (CYCLE_TIME >= millisecondsSince(beasts().LastRecoverTime())) return;
  if (!beasts().HasGotCurReward()) return;
  refreshPage();
  beasts().SetLastRecoverTime(DateUtil::Now());
}

// ---- Showing the beast ---------------------------------------------------------------------------
void KillBeastPanel::initBeastAttr() {
  auto config = beasts().GetBeastConfig();
  // Without a configuration, the screen works with the default values instead of a null pointer.
  beastCfg = config ? *config : KillBeastConfig{};
  InitCoinsNum();
  isAlive() ? showAliveState() : showDeadState();
  // Must follow the line above, because both functions set the value that is read here.
  timeFlag = beasts().StartRefreshTimeCount();
  refreshBeast();
}
void KillBeastPanel::showAliveState() {
  showTextFlag = true;
  TsCurveTextBox->object().setActive(true);
  RightPart->setActive(true);
  ImageUtil::SetSprite(BIcon, beastCfg.BeastIcon);
  BIcon->object().setActive(true);
  // Resets the colour, which `showNextBeast` sets to black and the death animation makes
  // transparent.
  BIcon->colour = {};
  BeastName->text = beastCfg.BeastName;
  // There are badges for these three grades only; for any other value the badge is hidden.
  bool isGraded = beastCfg.BeastQuality == "B" || beastCfg.BeastQuality == "A" || beastCfg.BeastQuality == "S";
  BeastQuality->object().setActive(isGraded);
  if (isGraded) ImageUtil::SetSprite(BeastQuality, "jl_" + beastCfg.BeastQuality);
  RedBtnAni->setEnabled(true);
  for (auto& other : {QuestionLab, TopText, MidText, HammerAttack, HammerEffectObj}) other->setActive(false);
  HammerIdle->setActive(true);
  isHammerAttack = clickDisable = false;
  beasts().SetStartRefreshTimeCount(false);
  TpCurveBeastIcon->setEnabled(true);
  TpCurveBeastIcon->PlayForward();
}
void KillBeastPanel::showDeadState() {
  showTextFlag = false;
  TsCurveTextBox->object().setActive(false);
  TpCurveBeastIcon->StopAni();
  clickDisable = true;
  HammerIdle->setActive(false);
  HammerAttack->setActive(false);
  bool isRewardClaimed = beasts().HasGotCurReward();
  // The countdown runs only once the rewards are claimed. Until then, the chest waits in the
  // middle to be clicked.
  beasts().SetStartRefreshTimeCount(isRewardClaimed);
  MidText->setActive(isRewardClaimed);
  QuestionLab->setActive(isRewardClaimed);
  BIcon->object().setActive(isRewardClaimed);
  isRewardClaimed ? showNextBeast() : placeChest(true);
}
void KillBeastPanel::showNextBeast() {  // shows the next beast as a black silhouette
  auto next = beasts().GetNextBeastConfig();
  if (next) ImageUtil::SetSprite(BIcon, next->BeastIcon);
  BIcon->object().setActive(next);
  BIcon->colour = Colour::black;
}
void KillBeastPanel::refreshBeast() {
  int health = beasts().CurBeastHealth();
  HealthLabel->text = std::to_string(health) + "/" + std::to_string(beastCfg.BeastHealth);
  // A health of 3 out of 12 fills a quarter of the slider. The lower limit of 1 prevents a
  // division by zero when the configuration is empty.
  HealthSlider->value = float(health) / float(std::max(beastCfg.BeastHealth, 1));
  if (health > 0) return;
  RightPart->setActive(false);
  RedBtnAni->setEnabled(false);
  TopText->setActive(!beasts().HasGotCurReward());
}
void KillBeastPanel::refreshPage() {
  beasts().SetCurBeastIndex(beasts().CurBeastIndex() + 1);
  beasts().SetHasGotCurReward(false);
  auto next = beasts().GetBeastConfig();
  // The health must be stored before `initBeastAttr` runs, because that chooses between the living
  // and the dead state by it.
  beasts().SetCurBeastHealth(next ? next->BeastHealth : 0);
  resetCombo();
  initBeastAttr();
}

void KillBeastPanel::onFrame() {
  // The timer stands still while `showTextFlag` is false, because the subtraction is then skipped.
  if (showTextFlag && (tempTextTime -= Time::delta) <= 0) showBeastText();
  if (timeFlag) countDown();
  processTouch();
  updateCombo();
  updateHammer();
  rollCoinCounter();
  if (isTest && Input::wasPointerPressed()) hit();
}

// ---- Hits ----------------------------------------------------------------------------------------
void KillBeastPanel::processTouch() {
  if (!isOnTop(*this)) return void(movingFlag = false);  // any touch is meant for another screen
  if (Input::touchCount() == 0) return;
  auto& touch = Input::touches()[0];
  // A touch has to begin on the beast, and not during the short pause after a hit. The hit itself
  // comes when the finger is lifted, even if it has moved off the beast by then.
  if (touch.phase == TouchPhase::Began && !movingFlag && !stayFlag) movingFlag = isOnBeast(touch.position);
  if (touch.phase != TouchPhase::Ended || !movingFlag) return;
  movingFlag = false;
  hit();
}
bool KillBeastPanel::isOnBeast(Vec2 pixel) const {
  if (!beasts().BeastTutorialEnd()) return false;
  Vec2 screen = Picture::size();
  // Converts pixels to units from the centre, with y pointing up. On a screen of 1080 × 1920
  // pixels, a unit is 1.5 pixels, so the pixel (540, 960) becomes (0, 0) and (990, 960) becomes
  // (300, 0), which is inside the default area.
  float units = 1280 / std::max(screen.y, 1.f), x = (pixel.x - screen.x / 2) * units, y = pixel.y * units - 640;
  return (x >= TouchLeft && x <= TouchRight && y >= TouchBottom && y <= TouchUp) || isTest;
}
void KillBeastPanel::OnRedBtnClick() {
  if (clickDisable) return;
  playClip(Button);
  hit();
  // `shakeBeast` enables the button again after `attackInterval` seconds, unless the beast has
  // died.
  clickDisable = true;
  if (!beasts().BeastTutorialEnd()) beasts().EndBeastTutorial();  // touching the beast now also counts as a hit
}
void KillBeastPanel::hit() {
  if (!isAlive()) return;
  showBeastText();
  // The health is lowered before everything below, which relies on `isAlive` to tell the last hit
  // from the others.
  beasts().SetCurBeastHealth(beasts().CurBeastHealth() - 1);
  playClip(Hit);
  startRoutine(shakeBeast());
  refreshBeast();
  if (isAlive()) {
    throwCoins();
    // The hurt icon stays until `updateCombo` ends the combo.
    ImageUtil::SetSprite(BIcon, beastCfg.BeastHurtIcon);
    swingHammer();
  } else {
    for (auto& hammer : {HammerIdle, HammerAttack, HammerEffectObj}) hammer->setActive(false);
    showBeastDie();
  }
  extendCombo();
}
Routine KillBeastPanel::shakeBeast() {
  stayFlag = true;
  shake(ShakePos, ShakeTime);
  co_await seconds(double(attackInterval));
  stayFlag = false;
  clickDisable = !isAlive();
}
void KillBeastPanel::shake(Vec3 strength, float time) {
  if (shaking) shaking->complete();  // moves the beast back to its normal position
  shaking = tween::shake(BeastGameObj, time, strength);
}
void KillBeastPanel::throwCoins() {
  for (int i = 0; i < 2; ++i)
    UI_TransformExtension::AddChild(BeastRewardsContainer, BeastRewardItemPrefab)->get<BeastDropItem>()->Show();
}

// ---- The hammer ----------------------------------------------------------------------------------
void KillBeastPanel::swingHammer() {
  HammerIdle->setActive(false);
  HammerAttack->setActive(true);
  if (auto swing = HammerAttack->get<SimpleTweenAni>()) swing->PlayForward();
  isHammerAttack = true;
  // Each hit restarts this time, so during quick hits the hammer isn't raised until 0.4 seconds
  // after the last one, by default.
  tempHammerTime = HammerBackTime;
}
void KillBeastPanel::updateHammer() {
  if (!isHammerAttack || (tempHammerTime -= Time::delta) > 0) return;
  isHammerAttack = false;
  // After the last hit, `hit` has already hidden the hammer, and it must not reappear.
  if (!isAlive()) return;
  HammerAttack->setActive(false);
  HammerEffectObj->setActive(false);
  HammerIdle->setActive(true);
}
void KillBeastPanel::onHammerRotateEnd() {
  // Switching the effect off first makes the next line a real change even if it is still active
  // from the previous swing.
  HammerEffectObj->setActive(false);
  HammerEffectObj->setActive(isAlive());
}

// ---- What the beast says -------------------------------------------------------------------------
void KillBeastPanel::showBeastText() {
  TsCurveTextBox->PlayForward();
  // A hit also comes through here, so its text stays for the full time before the next one.
  tempTextTime = TextChangeTime;
  sayRandomText();
}
void KillBeastPanel::sayRandomText() {
  if (!BeastText.empty()) BeastTextLbl->text = BeastText[size_t(Random::range(0, int(BeastText.size())))];
}
Routine KillBeastPanel::sayRandomTextAfterDelay() {
  co_await seconds(double(WordChangeTime));
  sayRandomText();
}

// ---- Hits in a row -------------------------------------------------------------------------------
void KillBeastPanel::resetCombo() {
  comboCount = 0;
  isComboing = false;
  tempComboTime = ComboTime;
  for (auto& tip : {ComboTips, GreatTips, PerfectTips, Star_Bomb}) tip->setActive(false);
}
void KillBeastPanel::extendCombo() {
  isComboing = true;
  tempComboTime = ComboTime;
  // The number shown is one less than the number of hits: the first hit shows nothing and the
  // second one shows 1.
  int shown = comboCount++;
  if (shown < 1) return;
  ComboTips->setActive(true);
  ComboCountLab->text = std::to_string(shown);
  ComboTipsTsCurve->PlayForward();
  if (shown % 10) return;
  // The 11th hit shows 10 and brings up `GreatTips`; the 31st shows 30 and brings up
  // `PerfectTips`.
  auto& tip = shown % 30 ? GreatTips : PerfectTips;
  tip->setActive(true);
  if (auto tween = tip->get<SimpleTweenAni>()) tween->PlayForward();
}
void KillBeastPanel::updateCombo() {
  if (!isComboing || (tempComboTime -= Time::delta) > 0) return;
  isComboing = false;
  comboCount = 0;
  ComboTips->setActive(false);
  // Once the beast is dead, the icon may be fading or already show the next beast, so it is left
  // alone.
  if (isAlive()) ImageUtil::SetSprite(BIcon, beastCfg.BeastIcon);
}
void KillBeastPanel::OnTipsAniEnd() {
  // An earlier routine that is still waiting would hide the new praise too soon.
  stopRoutine("hideGreatTips");
  startRoutine(hideGreatTips());
}
Routine KillBeastPanel::hideGreatTips() {
  Star_Bomb->setActive(true);
  co_await seconds(double(GreatTipsShowTime));
  for (auto& tip : {GreatTips, PerfectTips, Star_Bomb}) tip->setActive(false);
}

// ---- The beast's death and its chest -------------------------------------------------------------
void KillBeastPanel::showBeastDie() {
  showTextFlag = false;
  TsCurveTextBox->object().setActive(false);
  TpCurveBeastIcon->StopAni();
  TpCurveBeastIcon->setEnabled(false);
  shake(BeastDiePos, BeastDieTime);
  // The delay lets the blinking finish first: by default 0.2 × 3 × 2 = 1.2 seconds, followed by a
  // fade of 2 seconds.
  tween::colour(BIcon, &Image::colour, {1, 1, 1, 0}, BeastDieTime)
      ->setDelay(BlinkInterval * float(BlinkCount) * 2)
      ->onEnd(whileAlive(this, &KillBeastPanel::OnBeastDisappear));
  startRoutine(blink());
  chestIsOpening = true;
}
Routine KillBeastPanel::blink() {
  for (int i = 1; i <= BlinkCount; ++i) {
    // The delay in `showBeastDie` is worked out from `BlinkInterval` alone, so a different last
    // interval moves the end of the blinking relative to the fade.
    double interval = double(i == BlinkCount ? lastBinkInterval : BlinkInterval);
    co_await seconds(interval);
    BeastGameObj->setActive(false);
    co_await seconds(interval);
    BeastGameObj->setActive(true);
  }
}
void KillBeastPanel::OnClickChest() {
  if (chestIsOpening || isAlive() || beasts().HasGotCurReward()) return;
  // Must be set before the call below, which does nothing while the flag is false.
  chestIsOpening = true;
  chestMoveToCenter();
}
void KillBeastPanel::OnBeastDisappear() {
  refreshBeast();
  TpCurveBeastIcon->StopAni();
  // These tweens bring the chest to the middle and make it grow. It is opened by
  // `chestMoveToCenter`.
  for (auto& tween : ChestObj->object().getAll<SimpleTweenAni>()) tween->PlayForward();
}
void KillBeastPanel::chestMoveToCenter() {
  if (chestIsOpening) startRoutine(openChest());
}
Routine KillBeastPanel::openChest() {
  ImageUtil::SetSprite(ChestObj, openChestSprite);
  ChestEffect->setActive(true);
  co_await seconds(1);
  OnChestOpen();
}
void KillBeastPanel::OnChestOpen() {
  TopText->setActive(false);
  BeastRewardPanel::Show(beastCfg.GetBeastRewards(), true, LanguageManager::GetString("击杀奖励"),
                         LanguageManager::GetString("领取"), BeastRewardItemBg::预设, ChestOpenCallback, 300);
}
// Called when the player has claimed the rewards, even if this screen has been closed by then.
void KillBeastPanel::ChestOpenCallback(bool) {
  auto& game = beasts();
  game.SetHasGotCurReward(true);
  game.SetLastRecoverTime(DateUtil::Now());
  // Advanced before `startCountdown` asks for the length of the new wait.
  game.SetCycleTimeIndex(game.CycleTimeIndex() + 1);
  game.SetStartRefreshTimeCount(true);
  if (instance) instance->startCountdown();
}
void KillBeastPanel::placeChest(bool inTheMiddle) {
  ChestEffect->setActive(inTheMiddle);
  ImageUtil::SetSprite(ChestObj, closedChestSprite);
  // The chest accepts clicks only while it lies in the middle.
  if (auto control = ChestObj->object().get<Control>()) control->setEnabled(inTheMiddle);
  auto ways = ChestObj->object().getAll<SimpleTweenAni>();
  if (ways.size() < 2) return;
  // Uses the end or start values of the tweens, so the chest appears where the animation would
  // have left it or where it would begin.
  Vec3 place = inTheMiddle ? ways[0]->to : ways[0]->from;
  ChestObj->setPosition({place.x, place.y});
  ChestObj->object().setLocalScale(inTheMiddle ? ways[1]->to : ways[1]->from);
}

// ---- The wait for the next beast -----------------------------------------------------------------
void KillBeastPanel::startCountdown() {
  showNextBeast();
  QuestionLab->setActive(true);
  MidText->setActive(true);
  // The reward panel has already granted its items, so the counter jumps to the new total,
  // including any coins among them.
  InitCoinsNum();
  CYCLE_TIME = beasts().GetRefreshCycleTime();
  beginTime = DateUtil::Now();
  timeFlag = true;
  chestIsOpening = false;
  placeChest(false);
}
void KillBeastPanel::countDown() {
  if (beginTime > DateUtil::Now()) beginTime = beasts().LastRecoverTime();  // the device's clock has been set back
  remainTime = CYCLE_TIME - millisecondsSince(beginTime);
  if (remainTime <= 0) {
    beasts().SetLastRecoverTime(beginTime = DateUtil::Now());
    // If the new beast is alive, this also clears `timeFlag` through `initBeastAttr`, which ends
    // the countdown.
    refreshPage();
  }
  char text[32];
  // The remaining time can be below zero in the last frame. As an example of the format, 3,725,000
  // ms gives 3725 seconds, shown as 01:02:05.
  int left = std::max(remainTime / 1000, 0);
  std::snprintf(text, sizeof text, "%02d:%02d:%02d", left / 3600, left / 60 % 60, left % 60);
  MidTimeLab->text = text;
}
// With a wait of 600 seconds, the start is moved to 598 seconds ago, which leaves two. The stored
// time isn't changed.
void KillBeastPanel::ChangeRereshTime() { beginTime = DateUtil::Now() + std::chrono::seconds(2 - CYCLE_TIME / 1000); }

// ---- Coins ---------------------------------------------------------------------------------------
static int digitAt(int coins, size_t place) {
  constexpr int most = 999'999;
  // Larger amounts are shown as 999,999. For 45,678 coins, place 0 gives 8 and place 2 gives 6.
  coins = std::min(coins, most);
  for (; place; --place) coins /= 10;
  return coins % 10;
}
void KillBeastPanel::InitCoinsNum() {
  // Equal values leave no gap, so `rollCoinCounter` has nothing to do until more coins arrive.
  lastCoinNum = curCoinNum = coinsInPurse();
  for (size_t i = 0; i < RotateAnis.size(); ++i) {
    RotateAnis[i]->curNum = digitAt(lastCoinNum, i);
    RotateAnis[i]->MoveToNum(RotateAnis[i]->curNum);
  }
}
void KillBeastPanel::rollCoinCounter() {
  int gap = curCoinNum - lastCoinNum;
  if (gap <= 0) return;
  playClip(Coins);
  // Catches up in steps, one for each frame: a gap of 50 shrinks by 39 to 11, then by 9 to 2, and
  // then to 0. A total that has fallen isn't rolled back.
  lastCoinNum += std::min(gap, gap <= 20 ? 9 : 39);
  for (size_t i = 0; i < RotateAnis.size(); ++i) RotateAnis[i]->targetNum = digitAt(lastCoinNum, i);
}
void KillBeastPanel::OnItemCountChange(Ref<Object>, const GameEvent& event) {
  // The cast relies on `onStart` registering this method for item count events only.
  bool isCoinChange = static_cast<const ItemCountChangeEvent&>(event).itemId == ItemID::Coin;
  if (isCoinChange && !beasts().HasGotCurReward()) curCoinNum = coinsInPurse();
}
void KillBeastPanel::ShowCoinNumTips(int num, Vec3 fromPos) {
  // The target also depends on `coinsInFlight`, so it is worked out again here and not just when
  // the item count changes.
  if (!beasts().HasGotCurReward()) curCoinNum = coinsInPurse();
  // Tips are reused once they are available again; a new one is made only when all are busy.
  auto free = std::ranges::find_if(coinTipsLit, [](auto& tip) { return tip->Available; });
  if (free == coinTipsLit.end()) {
    auto made = UI_TransformExtension::AddChild(CoinTipsContainer, BeastCoinPrefab)->get<BeastCoinTips>();
    free = coinTipsLit.insert(coinTipsLit.end(), made);
  }
  (*free)->FromPos = fromPos;
  (*free)->Show(num);
}

}  // namespace game
