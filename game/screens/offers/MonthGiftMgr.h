// The carriers' subscriptions: what they bring, and how the game offers them. Whether there is one, whether it was bought
// and what it costs is the payment layer's (MonthGiftManager).
#pragma once
#include <optional>

#include "game/common/gamedata/GameEvent.h"
#include "game/screens/common/Screens.h"
#include "game/screens/offers/GiftManager.h"

namespace game {

struct MonthGiftCallbackParam;
struct PayPrice;

struct MonthGiftDescribe {  // how a carrier's is presented
  RECORD(MonthGiftDescribe, m_MonthGiftInfoButton, m_MonthGiftPrice, m_MonthGiftName)
  std::string m_MonthGiftInfoButton, m_MonthGiftPrice, m_MonthGiftName;
  std::string in(std::string text) const;  // with its name for "{0}" and its price for "{1}"
};

class MonthGiftMgr final : public Component {
 public:
  COMPONENT(MonthGiftMgr, Component, m_CMDesc, m_CUDesc, IsNeedShowMonthGiftUI, IsShowMonthGiftBtn, OnClickInfoButton)
  static inline Ref<MonthGiftMgr> instance;
  MonthGiftDescribe m_CMDesc, m_CUDesc;  // China Mobile's and China Unicom's
  std::optional<GiftAttr> m_MonthGift;   // that of the player's carrier
  void onCreate() override;
  void Initialize();

  static PayPrice price();                         // that of its charge, a month
  MonthGiftDescribe cur_GiftDesc() const;          // empty texts for other carriers
  ItemList goods(bool isFirstBuy) const;           // what comes at once, or each day
  std::string tell(std::string text) const;        // with its price for "{1}" and those for "{2}" and "{3}"
  bool IsNeedShowMonthGiftUI(int chargeId) const;  // would a subscription be offered in place of that charge?
  bool IsShowMonthGiftBtn() const;
  void OnClickInfoButton();  // tells what it is

 private:
  void onTables(Ref<Object>, const GameEvent&);
  void reward(bool isSuccess, bool isBought) const;
  void GetReward(bool isFirstBuy) const;
  void offer(const MonthGiftCallbackParam&) const;
};

}  // namespace game
