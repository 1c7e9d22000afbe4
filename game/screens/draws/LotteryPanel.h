// Sells lucky draws, which the game presents as expeditions. A normal expedition brings back one reward, and a
// mysterious one brings back ten. `OpenEggManager` draws the rewards.
#pragma once
#include "game/progression/rewards/OpenEggManager.h"
#include "game/screens/common/Screens.h"
#include "game/ui/framework/IptvPanel.h"

namespace game {

class PriceItem;

class LotteryPanel final : public IptvPanel {
 public:
  COMPONENT(LotteryPanel, IptvPanel, normalPrice, superPrice, OnNormalLottery, OnSuperLottery, OnClose)
  Ref<PriceItem> normalPrice, superPrice;
  void onStart() override;
  void OnNormalLottery();
  void OnSuperLottery();
  void OnClose();
};

class LotteryResultPanel final : public IptvPanel {  // shows the rewards and sells the next draw
 public:
  COMPONENT(LotteryResultPanel, IptvPanel, lotteryType, (rewardContainer, "needed"), normalPrice, superPrice, danPos,
            tenPos, (lotteryItemPrefab, "needed"), aniDuration, rewardYDis, rewardXDis, oneLineCount, isAni, from,
            GetTargetPos, OnNormal, OnSuper, OnClose)
  static inline Ref<LotteryResultPanel> instance;
  LotteryType lotteryType = LotteryType::单抽;
  Ref<SceneObject> rewardContainer, lotteryItemPrefab;
  Vec3 danPos{0, -300, 0};                   // position of a single draw's reward
  Vec3 tenPos{-200, -200, 0};                // position of the first of ten rewards
  float aniDuration = 0.2f;                  // duration of each reward's animation, in seconds
  float rewardYDis = 100, rewardXDis = 100;  // distances between the rewards
  int oneLineCount = 5;                      // number of rewards in a row; 0 puts all of them in one row
  bool isAni = false;                        // true while ten rewards are appearing; prevents closing the screen
  OpenEggFrom from = OpenEggFrom::NONE;
  void onCreate() override { instance = this; }
  void onStart() override;

  // Draws the rewards, adds them to the inventory and shows them. During a run, the rewards aren't shown until the run
  // is paused or over.
  static void Show(LotteryType, OpenEggFrom, const OpenEggParam&);
  Vec3 GetTargetPos(int index) const;  // position relative to the first reward
  Ref<PriceItem> normalPrice, superPrice;
  void OnNormal();
  void OnSuper();
  void OnClose();

 private:
  static void present(LotteryType, OpenEggFrom, const ItemList& rewards);
  Routine ShowRewardList(ItemList rewards);
  void setBusy(bool);
  void showReward(const Item&, Vec3 place);
  void buyAnotherDraw(LotteryType);
};

class OpenEggInfImpl final : public OpenEggInf {  // passed to `OpenEggManager`, which never calls these functions
 public:
  static void PlayOneShot();
  static void PlaySuper();
  // Creates a weapon (装备) or armour (炮台) model. Returns null for other `OpenEggFrom` values.
  static Ref<SceneObject> GetShowModel(OpenEggFrom, int itemId, Ref<SceneObject> container);
  static void ShowShop();
};

}  // namespace game
