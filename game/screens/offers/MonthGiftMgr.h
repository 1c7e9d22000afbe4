// The monthly gift is a subscription with the player's mobile carrier, which gives the player some goods every day.
// This class grants the goods and offers the gift to the player. `MonthGiftManager`, a part of the payment service,
// keeps track of whether there is a gift and whether the player has it.
#pragma once
#include <optional>

#include "game/common/gamedata/GameEvent.h"
#include "game/screens/common/Screens.h"
#include "game/screens/offers/GiftManager.h"

namespace game {

struct MonthGiftCallbackParam;
struct PayPrice;

struct MonthGiftDescribe {  // text that describes a carrier's monthly gift
  RECORD(MonthGiftDescribe, m_MonthGiftInfoButton, m_MonthGiftPrice, m_MonthGiftName)
  std::string m_MonthGiftInfoButton, m_MonthGiftPrice, m_MonthGiftName;
  // Replaces "{0}" in the text with the gift's name and "{1}" with its price.
  std::string fillIn(std::string text) const;
};

class MonthGiftMgr final : public Component {
 public:
  COMPONENT(MonthGiftMgr, Component, m_CMDesc, m_CUDesc, IsNeedShowMonthGiftUI, IsShowMonthGiftBtn, OnClickInfoButton)
  static inline Ref<MonthGiftMgr> instance;
  MonthGiftDescribe m_CMDesc, m_CUDesc;  // for China Mobile and China Unicom
  std::optional<GiftAttr> m_MonthGift;   // the gift of the player's carrier, if it has one
  void onCreate() override;
  void Initialize();

  static PayPrice price();  // price per month
  // Returns the texts for the player's carrier. They are all empty if the carrier has no monthly gift.
  MonthGiftDescribe cur_GiftDesc() const;
  // Returns the goods that the player gets immediately after buying the gift or, if `isFirstBuy` is false, the daily
  // goods.
  ItemList goods(bool isFirstBuy) const;
  // Like `MonthGiftDescribe::fillIn`, but also replaces "{2}" with the goods that the player gets immediately and "{3}"
  // with the daily goods.
  std::string fillIn(std::string text) const;
  // Returns true if a player who wants to buy the product with this charge ID is offered the monthly gift instead.
  bool IsNeedShowMonthGiftUI(int chargeId) const;
  bool IsShowMonthGiftBtn() const;
  void OnClickInfoButton();  // opens a screen that explains the monthly gift

 private:
  void onTablesChanged(Ref<Object>, const GameEvent&);
  void reward(bool isSuccess, bool isBought) const;
  void GetReward(bool isFirstBuy) const;
  void offer(const MonthGiftCallbackParam&) const;
};

}  // namespace game
