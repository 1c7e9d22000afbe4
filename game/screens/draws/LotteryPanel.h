// Exploring: a short trip brings one thing, a long one ten.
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

class LotteryResultPanel final : public IptvPanel {  // what it has brought; the next trip can be bought here
 public:
  COMPONENT(LotteryResultPanel, IptvPanel, lotteryType, (rewardContainer, "needed"), normalPrice, superPrice, danPos,
            tenPos, (lotteryItemPrefab, "needed"), aniDuration, rewardYDis, rewardXDis, oneLineCount, isAni, from,
            GetTargetPos, OnNormal, OnSuper, OnClose)
  static inline Ref<LotteryResultPanel> instance;
  LotteryType lotteryType = LotteryType::单抽;
  Ref<SceneObject> rewardContainer, lotteryItemPrefab;
  Vec3 danPos{0, -300, 0}, tenPos{-200, -200, 0};  // of the first thing
  float aniDuration = 0.2f;                        // for each
  float rewardYDis = 100, rewardXDis = 100;
  int oneLineCount = 5;  // 0: all in one row
  bool isAni = false;    // ten are coming: it can't be left
  OpenEggFrom from = OpenEggFrom::NONE;
  void onCreate() override { instance = this; }
  void onStart() override;

  // Draws, adds what came to what the player has, and shows it as soon as no run goes on.
  static void Show(LotteryType, OpenEggFrom, const OpenEggParam&);
  Vec3 GetTargetPos(int index) const;  // from the first one's place
  Ref<PriceItem> normalPrice, superPrice;
  void OnNormal();
  void OnSuper();
  void OnClose();

 private:
  static void present(LotteryType, OpenEggFrom, const ItemList& rewards);
  Routine ShowRewardList(ItemList rewards);
  void setBusy(bool);
  void showReward(const Item&, Vec3 place);
  void buyNext(LotteryType);
};

class OpenEggInfImpl final : public OpenEggInf {  // what the draws may ask of the screens
 public:
  static void PlayOneShot();
  static void PlaySuper();
  static Ref<SceneObject> GetShowModel(OpenEggFrom, int itemId, Ref<SceneObject> container);  // none for other sources
  static void ShowShop();
};

}  // namespace game
