#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Label;
class ScrollView;
struct Pointer;
}  // namespace engine

namespace game {

// An entry of the store: so much of a currency, a pack paid by its tag, or a prop.
class StoreItem final : public Component {
 public:
  COMPONENT(StoreItem, Component, priceText, contentTex, ItemId, buyCount, Is_Gift, m_GiftTag, m_GiftID,
            m_isSpecialGift, m_GiftReward, scrollRect, OnClick, OnGiftClick, OnPropClick, OnRoleGift, OnPetGift,
            OnFirstGift)
  static constexpr int Heroes = 1017, SuperPrivilege = 1021, Suit = 1050, Pets = 1503;
  Ref<Label> priceText, contentTex;
  int ItemId = 0, buyCount = 0;  // sold, or given with a pack that has no list
  bool Is_Gift = false;
  std::string m_GiftTag = "superPrivilegeGift";
  int m_GiftID = SuperPrivilege;
  bool m_isSpecialGift = false;  // its name stays
  std::string m_GiftReward;      // "104_1,31_1"
  Ref<ScrollView> scrollRect;
  void onEnable() override;

  void Init();        // its texts: the price is that of the record by which it is sold
  bool checkOffer();  // hides a pack that is sold out or not for this player: then false

  void OnClick();      // buys it
  void OnGiftClick();  // tells what a pack holds
  void OnPropClick();
  void OnRoleGift();
  void OnPetGift();
  void OnFirstGift() {}

  // ---- Drags are the store's ----
  void OnBeginDrag(const Pointer&);
  void OnDrag(const Pointer&);
  void OnEndDrag(const Pointer&);

 private:
  void showPrice();
  void buyGift();
  void buyCurrency();
};

}  // namespace game
