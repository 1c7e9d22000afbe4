// What flies out of a beast and its chest.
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

// A coin: it counts at once; when it has lain, or is touched, it flies to the purse.
class ThrowItem final : public SimpleThrowItem {
 public:
  COMPONENT(ThrowItem, SimpleThrowItem, FromPosL, FromPosR, TargetPos, CoinNums, TrCurve, coinParticle, OnClickItem)
  ThrowItem() { IsAuto = false; }
  Vec3 FromPosL, FromPosR;      // for a throw to that side
  Vec3 TargetPos;               // the purse
  std::vector<int> CoinNums;    // it is worth one of these
  Ref<SimpleTweenAni> TrCurve;  // plays while it flies there
  Ref<SceneObject> coinParticle;

  void ResetAni(bool toLeft, CallBack_Void callback);  // told when it has arrived
  void OnClickItem() { endStay(); }
  void onBounceAniEnd() override;
  void onDisable() override;
  static inline int inFlight = 0;  // what the purse doesn't show yet, of all coins

 private:
  int land();
  void tellEnd();
  CallBack_Void aniEndCallback;
  int worth_ = 0;
};

class BeastDropItem final : public Component {  // throws its coin to either side, and is gone with it
 public:
  COMPONENT(BeastDropItem, Component, (rewardIcon, "needed"), (throwItem, "needed"), Show)
  Ref<Image> rewardIcon;
  Ref<ThrowItem> throwItem;
  void Show();
};

class BeastCoinTips final : public Component {  // "+5": rises, stays for a moment and fades; to be used again
 public:
  COMPONENT(BeastCoinTips, Component, (NumLabel, "needed"), FromPos, movePos, StayTime, Available, moveTime, Show)
  Ref<Label> NumLabel;
  Vec3 FromPos, movePos;  // where it begins, and how far it rises, twice
  float StayTime = 0;
  bool Available = true;
  float moveTime = 0.5f;
  void Show(int num);

 private:
  Ref<Tweening> move(float alpha, Vec3 place, float delay);
};

ENUM(BeastRewardItemBg, 绿色 = 1, 蓝色, 紫色, 金色, 预设)

class BeastRewardItem final : public Component {  // a thing from the chest
 public:
  COMPONENT(BeastRewardItem, Component, (RewardIcon, "needed"), (RewardCount, "needed"))
  Ref<Image> RewardIcon;
  Ref<Label> RewardCount;
  void Show(const Item&);
  void Show(const Item& item, BeastRewardItemBg) { Show(item); }
};

}  // namespace game
