// Parts of the beast minigame: the coins that fly out of a beast when the player hits it, and the rewards in its chest.
#pragma once
#include "engine/core/Names.h"
#include "game/ui/framework/motion/SimpleThrowItem.h"

namespace engine {
class Image;
class Label;
class Tweening;
}  // namespace engine

namespace game {

class Item;
class SimpleTweenAni;

// A coin that flies out of the beast and lands on the ground. After a while, or when the player touches it, the coin
// flies to the coin counter. Its value is added to the inventory as soon as it is thrown.
class ThrowItem final : public SimpleThrowItem {
 public:
  COMPONENT(ThrowItem, SimpleThrowItem, FromPosL, FromPosR, TargetPos, CoinNums, TrCurve, coinParticle, OnClickItem)
  ThrowItem() { IsAuto = false; }
  Vec3 FromPosL, FromPosR;      // start positions of coins thrown to the left and to the right
  Vec3 TargetPos;               // position of the coin counter
  std::vector<int> CoinNums;    // possible values of the coin; one is chosen at random
  Ref<SimpleTweenAni> TrCurve;  // played while the coin flies to the counter
  Ref<SceneObject> coinParticle;

  void ResetAni(bool toLeft, CallBack_Void callback);  // `callback` is called when the coin has arrived or is disabled
  void OnClickItem() { endStay(); }
  void onBounceAniEnd() override;
  void onDisable() override;
  static inline int coinsInFlight = 0;  // total value of the coins not yet shown on the coin counter

 private:
  int land();
  void notifyEnd();
  CallBack_Void aniEndCallback;
  int value_ = 0;
};

// Makes a coin fly out of the beast, randomly to the left or right. The object destroys itself when the coin has
// reached the counter.
class BeastDropItem final : public Component {
 public:
  COMPONENT(BeastDropItem, Component, (rewardIcon, "needed"), (throwItem, "needed"), Show)
  Ref<Image> rewardIcon;
  Ref<ThrowItem> throwItem;
  void Show();
};

// Shows the value of a coin, such as "+5". The text fades in as it rises, stays for a moment, and fades out. The
// object can be reused.
class BeastCoinTips final : public Component {
 public:
  COMPONENT(BeastCoinTips, Component, (NumLabel, "needed"), FromPos, movePos, StayTime, Available, moveTime, Show)
  Ref<Label> NumLabel;
  Vec3 FromPos;           // where the text starts
  Vec3 movePos;           // how far the text rises as it fades in, and again as it fades out
  float StayTime = 0;     // how long the text is fully visible, in seconds
  bool Available = true;  // true if the object can be reused
  float moveTime = 0.5f;  // duration of each fade in seconds
  void Show(int num);

 private:
  Ref<Tweening> move(float alpha, Vec3 place, float delay);
};

ENUM(BeastRewardItemBg, 绿色 = 1, 蓝色, 紫色, 金色, 预设)

class BeastRewardItem final : public Component {  // shows one of the rewards in the chest
 public:
  COMPONENT(BeastRewardItem, Component, (RewardIcon, "needed"), (RewardCount, "needed"))
  Ref<Image> RewardIcon;
  Ref<Label> RewardCount;
  void Show(const Item&);
  void Show(const Item& item, BeastRewardItemBg) { Show(item); }
};

}  // namespace game
