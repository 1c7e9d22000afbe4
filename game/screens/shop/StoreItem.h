#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Label;
class ScrollView;
struct Pointer;
}  // namespace engine

namespace game {

// An entry in the store. It sells coins, diamonds, a gift pack or props that are used up in runs.
class StoreItem final : public Component {
 public:
  COMPONENT(StoreItem, Component, priceText, contentTex, ItemId, buyCount, Is_Gift, m_GiftTag, m_GiftID,
            m_isSpecialGift, m_GiftReward, scrollRect, OnClick, OnGiftClick, OnPropClick, OnRoleGift, OnPetGift,
            OnFirstGift)
  static constexpr int Heroes = 1017, SuperPrivilege = 1021, Suit = 1050, Pets = 1503;
  Ref<Label> priceText, contentTex;
  // The item that is sold and its amount, which is always 4 for props. If the entry sells a gift pack and
  // `m_GiftReward` is empty, these are the pack's goods.
  int ItemId = 0, buyCount = 0;
  bool Is_Gift = false;  // true if `OnClick` sells a gift pack
  std::string m_GiftTag = "superPrivilegeGift";
  int m_GiftID = SuperPrivilege;
  bool m_isSpecialGift = false;  // if true, `Init` updates only the price
  std::string m_GiftReward;      // a gift pack's goods as item IDs and counts: "104_1,31_1"
  Ref<ScrollView> scrollRect;
  void onEnable() override;
  void onContentCheck() override;

  void Init();  // updates the name and the price
  // Hides the entry and returns false if it sells `Suit` or `SuperPrivilege` and the player already has this pack or
  // can't buy it. Returns true for all other entries.
  bool showIfAvailable();

  void OnClick();      // buys the item or gift pack
  void OnGiftClick();  // shows what a gift pack contains
  void OnPropClick();  // buys four units of a prop
  void OnRoleGift();   // opens the screen that sells the hero pack
  void OnPetGift();    // opens the screen that sells the pet pack
  void OnFirstGift() {}

  // ---- Dragging, which scrolls the store ----
  void OnBeginDrag(const Pointer&);
  void OnDrag(const Pointer&);
  void OnEndDrag(const Pointer&);

 private:
  void showPrice();
  void buyGift();
  void buyCurrency();
};

}  // namespace game
