// Opens gift packs by themselves when the player comes to a screen. The server says which, in "ShowGiftsbox":
// "1_2_100_1,5_7_30_2" offers the heroes' pack on page 2 always, but once, and the pets' on page 7 twice, each time with a
// chance of 30%. A pack that has nothing left to give makes room for another one.
//
//   void RolesPanel::onEnable() { … GiftsPushManager::visit(2); }
#pragma once
#include <map>

#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

ENUM(PushGiftType, None, RoleGift, NewbieGift, ExclusiveGift, RobotGift, PetGift, 超惠礼包, 联通包月礼包,
     FreeDiamondGift = 51)

class GiftsPushManager final : public Component {
 public:
  COMPONENT(GiftsPushManager, Component, Is_Test, m_test, m_ServerString, m_ShowGiftList, m_PageId, m_GiftsPool,
            m_CanBuyGiftsPool, InitGiftsPool, CheckIsShowGift, CheckGiftIsBuy, GetRandomPushGift, ShowGift, giftIsbuyed,
            SetGiftBuyed, showGifts)
  static inline Ref<GiftsPushManager> instance;
  void onCreate() override { instance = this; }
  void InitGiftsPool();

  // ---- Pages: 62 the main menu, 2 the heroes, 7 the map of levels ----
  static void visit(int pageId) {  // a screen is shown
    if (instance) instance->CheckIsShowGift(pageId);
  }
  void CheckIsShowGift(int pageId);
  void ShowGift(PushGiftType);

  bool CheckGiftIsBuy(PushGiftType) const;             // has it nothing to give, or not to this player?
  PushGiftType GetRandomPushGift(PushGiftType) const;  // another one in its place
  static bool giftIsbuyed(PushGiftType);               // by an order that was made good
  static void SetGiftBuyed(PushGiftType);

  bool Is_Test = false;  // `m_test` in place of what the server says
  std::string m_test, m_ServerString;
  std::vector<PushGiftType> m_ShowGiftList;
  std::map<std::string, int> m_ShowGiftTimes;  // "RoleGift_2": how often that was opened
  int m_PageId = -1;
  std::vector<int> m_GiftsPool{1, 3, 4, 5};     // what may take another one's place
  std::vector<PushGiftType> m_CanBuyGiftsPool;  // of these, what the player lacked at the start

 private:
  struct Entry {
    PushGiftType type;
    int chance, most;
  };
  std::vector<Entry> entriesOf(int pageId) const;  // none if anything can't be read
  bool choose(const Entry&);                       // false: it has nothing to give, and neither has any other
  Routine showGifts();
};

class GetFuLiBtn final : public Component {
 public:
  COMPONENT(GetFuLiBtn, Component, OnClickToGetFuLi)
  void OnClickToGetFuLi() {}
};

}  // namespace game
