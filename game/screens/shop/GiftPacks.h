// The packs that a player opens in the menu. Whoever shows one may be told whether it was bought.
//
//   jueselibao::Show(depthAbove(500), [](bool isBought) { … });
#pragma once
#include "game/screens/shop/GiftPack.h"

namespace game {

class SimpleThrowItem;

class jueselibao final : public MonthGiftPackPanel {  // all heroes
 public:
  COMPONENT(jueselibao, MonthGiftPackPanel)
  static inline Ref<jueselibao> instance;
  jueselibao();
  void onCreate() override { instance = this; }
  static void Show(int depth, CallBack_Void_B onBought = nullptr);
  static void Hide() { hideScreen(instance, true); }
};

class chongwulibao final : public MonthGiftPackPanel {  // all pets
 public:
  COMPONENT(chongwulibao, MonthGiftPackPanel)
  static inline Ref<chongwulibao> instance;
  chongwulibao();
  void onCreate() override { instance = this; }
  static void Show(int depth, CallBack_Void_B onResult = nullptr);  // told of failures, too
  static void Hide() { hideScreen(instance, true); }
  void BuyResult(bool isBought) override;
};

class wuqilibao final : public GiftPackPanel {  // all weapons; no screen opens it
 public:
  COMPONENT(wuqilibao, GiftPackPanel, MoveAnis)
  static inline Ref<wuqilibao> instance;
  std::vector<Ref<SimpleThrowItem>> MoveAnis;
  wuqilibao();
  void onCreate() override { instance = this; }
  static void Show(int depth);
  static void Hide() { hideScreen(instance, true); }
  void initPage() override;
  void OnClose() override;
};

class LittleGiftPanel final : public GiftPackPanel {  // for newcomers, once
 public:
  COMPONENT(LittleGiftPanel, GiftPackPanel)
  static inline Ref<LittleGiftPanel> instance;
  LittleGiftPanel();
  void onCreate() override { instance = this; }
  static void Show(int depth, CallBack_Void_B onBought = nullptr);
  static void Hide() { hideScreen(instance, true); }
};

class SuperPrivilegeGift final : public GiftPackPanel {  // coins for next to nothing, once
 public:
  COMPONENT(SuperPrivilegeGift, GiftPackPanel)
  static inline Ref<SuperPrivilegeGift> instance;
  SuperPrivilegeGift();
  void onCreate() override { instance = this; }
  static void Show(int depth, CallBack_Void_B onResult = nullptr);  // told of failures, too
  static void Hide() { hideScreen(instance, true); }
  void BuyResult(bool isBought) override;
};

class FreeDiamondGiftPanel final : public IptvPanel {  // diamonds for a film
 public:
  COMPONENT(FreeDiamondGiftPanel, IptvPanel, OnClose)
  static inline Ref<FreeDiamondGiftPanel> instance;
  void onCreate() override { instance = this; }
  static void Show(int depth);
  static void Hide() { hideScreen(instance, true); }
  void OnClose() { Hide(); }
};

class WeaponGiftPanel final : public Component {  // all weapons; shown by its name
 public:
  COMPONENT(WeaponGiftPanel, Component, priceItem, btnText, isClick, OnBuyClick, InitClick, OnClose)
  Ref<PriceItem> priceItem;
  Ref<Label> btnText;
  bool isClick = false;  // pressed just now
  void onEnable() override;
  void OnBuyClick();
  void InitClick() { isClick = false; }
  void OnClose();
};

}  // namespace game
