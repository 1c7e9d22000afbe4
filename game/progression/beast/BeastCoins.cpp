/*
 * Throws coins out of a beast, shows what they are worth and fills in the rewards of its chest. A
 * coin's value goes into the inventory at the throw, but also counts in coinsInFlight until the
 * coin lands or is disabled. After landing, the value is shown through KillBeastManager and the
 * coin flies to the counter. Its callback then runs, which for a BeastDropItem destroys the
 * object.
 */
#include "game/progression/beast/BeastCoins.h"

#include "engine/core/Random.h"
#include "engine/interface/Label.h"
#include "engine/motion/Tween.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/progression/beast/KillBeastManager.h"
#include "game/ui/framework/ImageUtil.h"
#include "game/ui/framework/UIExtension.h"
#include "game/ui/framework/motion/SimpleTweenAni.h"

namespace game {

REGISTER(ThrowItem)
REGISTER(BeastDropItem)
REGISTER(BeastCoinTips)
REGISTER(BeastRewardItem)

// ---- A coin --------------------------------------------------------------------------------------
void ThrowItem::ResetAni(bool toLeft, CallBack_Void callback) {
  // Settles an earlier throw before value_ is overwritten; otherwise that value would stay in
  // coinsInFlight for good.
  land();
  aniEndCallback = std::move(callback);
  value_ = CoinNums.empty() ? 0 : CoinNums[size_t(Random::range(0, int(CoinNums.size())))];
  coinsInFlight += value_;
  if (ItemManager::instance) ItemManager::instance->AddItem(ItemID::Coin, value_);
  if (TrCurve) TrCurve->setEnabled(false);
  if (coinParticle) coinParticle->setActive(false);
  FromPos = toLeft ? FromPosL : FromPosR;
  SimpleThrowItem::ResetAni(toLeft);
}
// Clears value_ as it returns it, so each throw is subtracted once: a coin worth 5 gives 5 on
// landing and 0 when onDisable calls this again.
int ThrowItem::land() {
  coinsInFlight -= value_;
  return std::exchange(value_, 0);
}
void ThrowItem::notifyEnd() {
  // The callback is taken out before it is called. If it destroys the object and onDisable leads
  // back here, it doesn't run twice.
  if (auto callback = std::exchange(aniEndCallback, nullptr)) callback();
}
void ThrowItem::onDisable() {
  SimpleThrowItem::onDisable();
  land();
  notifyEnd();
}
void ThrowItem::onBounceAniEnd() {
  Vec3 place = object().localPosition();
  int value = land();
  constexpr float maxX = 300;  // keeps the text on the screen
  if (KillBeastManager::instance)
    KillBeastManager::instance->ShowCoinNumTips(value, {std::min(place.x, maxX), place.y, place.z});
  tween::localPosition(&object(), TargetPos, 0.5f)->onEnd(whileAlive(this, &ThrowItem::notifyEnd));
  if (TrCurve) {
    TrCurve->setEnabled(true);
    TrCurve->PlayForward();
  }
  if (coinParticle) coinParticle->setActive(true);
}
void BeastDropItem::Show() {
  bool toLeft = Random::range(0, 100) < 50;
  throwItem->ResetAni(toLeft, [self = Ref<SceneObject>(&object())] { destroy(self); });
}

// ---- The value of a coin -------------------------------------------------------------------------
void BeastCoinTips::Show(int num) {
  Available = false;
  NumLabel->text = "+" + std::to_string(num);
  NumLabel->renderAlpha = 0;
  tween::kill(&object());
  object().setLocalPosition(FromPos);
  move(1, FromPos + movePos, 0)->onEnd(whileAlive(this, [this] {
    move(0, FromPos + movePos * 2, StayTime)->onEnd(whileAlive(this, [this] { Available = true; }));
  }));
}
// Both tweens share one delay and duration, so the end of the returned position tween also marks
// the end of the fade.
Ref<Tweening> BeastCoinTips::move(float alpha, Vec3 place, float delay) {
  tween::number(Ref<Box>(NumLabel), &Box::renderAlpha, alpha, moveTime)->setDelay(delay);
  return tween::localPosition(&object(), place, moveTime)->setDelay(delay);
}

// ---- A reward from the chest ---------------------------------------------------------------------
void BeastRewardItem::Show(const Item& item) {
  ImageUtil::SetSprite(RewardIcon, item.spriteName);
  UI_ImageExtension::SetSizeByScale(RewardIcon, 90);
  RewardCount->text = "×" + std::to_string(item.Count());
}

}  // namespace game
