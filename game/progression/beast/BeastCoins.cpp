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
  land();
  aniEndCallback = std::move(callback);
  worth_ = CoinNums.empty() ? 0 : CoinNums[size_t(Random::range(0, int(CoinNums.size())))];
  inFlight += worth_;
  if (ItemManager::instance) ItemManager::instance->AddItem(ItemID::Coin, worth_);
  if (TrCurve) TrCurve->setEnabled(false);
  if (coinParticle) coinParticle->setActive(false);
  FromPos = toLeft ? FromPosL : FromPosR;
  SimpleThrowItem::ResetAni(toLeft);
}
int ThrowItem::land() {
  inFlight -= worth_;
  return std::exchange(worth_, 0);
}
void ThrowItem::tellEnd() {
  if (auto tell = std::exchange(aniEndCallback, nullptr)) tell();
}
void ThrowItem::onDisable() {
  SimpleThrowItem::onDisable();
  land();
  tellEnd();
}
void ThrowItem::onBounceAniEnd() {
  Vec3 place = object().localPosition();
  int worth = land();
  constexpr float rightmost = 300;  // the tip has to fit on the screen
  if (KillBeastManager::instance)
    KillBeastManager::instance->ShowCoinNumTips(worth, {std::min(place.x, rightmost), place.y, place.z});
  tween::localPosition(&object(), TargetPos, 0.5f)->onEnd(whileAlive(this, &ThrowItem::tellEnd));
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

// ---- What it was worth ---------------------------------------------------------------------------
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
Ref<Tweening> BeastCoinTips::move(float alpha, Vec3 place, float delay) {
  tween::number(Ref<Box>(NumLabel), &Box::renderAlpha, alpha, moveTime)->setDelay(delay);
  return tween::localPosition(&object(), place, moveTime)->setDelay(delay);
}

// ---- A thing from the chest ----------------------------------------------------------------------
void BeastRewardItem::Show(const Item& item) {
  ImageUtil::SetSprite(RewardIcon, item.spriteName);
  UI_ImageExtension::SetSizeByScale(RewardIcon, 90);
  RewardCount->text = "×" + std::to_string(item.Count());
}

}  // namespace game
