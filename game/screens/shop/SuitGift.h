// Sells a set that consists of a hero, a pet, a weapon and a gadget. The set can depend on the current hero, but at
// present, it is the same for all heroes.
#pragma once
#include "engine/core/Names.h"
#include "game/screens/common/Screens.h"
#include "game/ui/framework/IptvPanel.h"

namespace game {

class PriceItem;

struct SuitGiftsInfo {
  RECORD(SuitGiftsInfo, roleId, priceId, models, giftsIds)
  int roleId = 0, priceId = 0;
  std::vector<Ref<SceneObject>> models;  // shown if this set is offered
  std::string giftsIds;                  // goods as item IDs and counts: "104_1,31_1"
  ItemList GetGifts() const;
};

class zhuanshulibao final : public IptvPanel {
 public:
  COMPONENT(zhuanshulibao, IptvPanel, GiftsInfos, GiftPrice, xuanwoEffect, curRoleId, initPage, OnBuy, OnClose)
  static inline Ref<zhuanshulibao> instance;
  std::vector<SuitGiftsInfo> GiftsInfos;
  Ref<PriceItem> GiftPrice;
  Ref<SceneObject> xuanwoEffect;
  int curRoleId = 0;
  void onCreate() override { instance = this; }
  static void Show(int depth);  // closes immediately if the player already has the whole set
  static void Hide() { hideScreen(instance, true); }
  void initPage();
  void OnBuy();
  void buyResult(bool isBought);
  void OnClose() { Hide(); }

 private:
  const SuitGiftsInfo* curInfo = nullptr;
  ItemList gifts;
};

}  // namespace game
