// The screens of the gift packs that are sold in the menu. Most of them accept a callback that is called when the pack
// has been bought:
//
//   jueselibao::Show(priorityAbove(500), [](bool isBought) { … });
#pragma once
#include "game/screens/shop/GiftPack.h"

namespace game {

class SimpleThrowItem;

class jueselibao final : public MonthGiftPackPanel {  // sells all heroes
 public:
  COMPONENT(jueselibao, MonthGiftPackPanel)
  static inline Ref<jueselibao> instance;
  jueselibao();
  void onCreate() override { instance = this; }
  static void Show(int depth, CallBack_Void_B onBought = nullptr);
  static void Hide() { hideScreen(instance, true); }
};

class chongwulibao final : public MonthGiftPackPanel {  // sells all pets
 public:
  COMPONENT(chongwulibao, MonthGiftPackPanel)
  static inline Ref<chongwulibao> instance;
  chongwulibao();
  void onCreate() override { instance = this; }
  static void Show(int depth, CallBack_Void_B onResult = nullptr);  // `onResult` is also called if a purchase fails
  static void Hide() { hideScreen(instance, true); }
  void BuyResult(bool isBought) override;
};

class wuqilibao final : public GiftPackPanel {  // sells all weapons; opened only by the server (ServerPages.h)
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

class LittleGiftPanel final : public GiftPackPanel {  // sells a pack for new players, which can be bought only once
 public:
  COMPONENT(LittleGiftPanel, GiftPackPanel)
  static inline Ref<LittleGiftPanel> instance;
  LittleGiftPanel();
  void onCreate() override { instance = this; }
  static void Show(int depth, CallBack_Void_B onBought = nullptr);
  static void Hide() { hideScreen(instance, true); }
};

class SuperPrivilegeGift final : public GiftPackPanel {  // sells coins at a very low price, but only once
 public:
  COMPONENT(SuperPrivilegeGift, GiftPackPanel)
  static inline Ref<SuperPrivilegeGift> instance;
  SuperPrivilegeGift();
  void onCreate() override { instance = this; }
  static void Show(int depth, CallBack_Void_B onResult = nullptr);  // `onResult` is also called if a purchase fails
  static void Hide() { hideScreen(instance, true); }
  void BuyResult(bool isBought) override;
};

class FreeDiamondGiftPanel final : public IptvPanel {  // gives diamonds for watching a video advert
 public:
  COMPONENT(FreeDiamondGiftPanel, IptvPanel, OnClose)
  static inline Ref<FreeDiamondGiftPanel> instance;
  void onCreate() override { instance = this; }
  static void Show(int depth);
  static void Hide() { hideScreen(instance, true); }
  void OnClose() { Hide(); }
};

class WeaponGiftPanel final : public Component {  // sells all weapons; opened by the server or other screens
 public:
  COMPONENT(WeaponGiftPanel, Component, priceItem, btnText, isClick, OnBuyClick, InitClick, OnClose)
  Ref<PriceItem> priceItem;
  Ref<Label> btnText;
  bool isClick = false;  // true for 0.2 seconds after a click, during which further clicks are ignored
  void onEnable() override;
  void OnBuyClick();
  void InitClick() { isClick = false; }
  void OnClose();
};

}  // namespace game
