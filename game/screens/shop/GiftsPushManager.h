// Opens gift packs automatically when the player enters certain screens, called pages. The server's parameter
// "ShowGiftsbox" lists the packs, for example "1_2_99_1,5_7_29_2". The four numbers of an entry are:
// - the pack (`PushGiftType`)
// - the page on which it is opened
// - the chance that it is opened, as a percentage minus 1 (0 means 1%, 99 means always)
// - how many times it may be opened before the game is restarted
//
// If the player already has everything in a pack, another pack is opened instead if possible.
//
// Each page must call `onPageShown` when it is shown:
//
//   GiftsPushManager::onPageShown(2);  // the hero screen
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

  // ---- Pages: 2 is the hero screen, 7 the level map, 62 the main menu ----
  static void onPageShown(int pageId) {  // call this when the page is shown
    if (instance) instance->CheckIsShowGift(pageId);
  }
  void CheckIsShowGift(int pageId);
  void ShowGift(PushGiftType);

  bool CheckGiftIsBuy(PushGiftType) const;             // true if the player already has the goods or can't buy the pack
  PushGiftType GetRandomPushGift(PushGiftType) const;  // returns another pack to open instead, or `None`
  static bool giftIsbuyed(PushGiftType);               // true if MissionOrderLogic has marked the pack as bought
  static void SetGiftBuyed(PushGiftType);

  bool Is_Test = false;  // if true, `m_test` replaces the server's parameter
  std::string m_test, m_ServerString;
  std::vector<PushGiftType> m_ShowGiftList;
  // How many times each pack or its replacement has been opened on each page. The keys consist of the pack's name and
  // the page ID, such as "RoleGift_2".
  std::map<std::string, int> m_ShowGiftTimes;
  int m_PageId = -1;
  std::vector<int> m_GiftsPool{1, 3, 4, 5};     // packs that can be used as replacements
  std::vector<PushGiftType> m_CanBuyGiftsPool;  // packs in `m_GiftsPool` that could be bought when the game started

 private:
  struct Entry {
    PushGiftType type;
    int chance;        // chance that the pack is opened, as a percentage minus 1
    int maxShowCount;  // the pack is opened at most this many times
  };
  std::vector<Entry> entriesForPage(int pageId) const;  // returns an empty list if it finds an invalid entry
  // Randomly decides whether to open the entry's pack. Returns false if neither this pack nor a replacement can be
  // sold.
  bool choose(const Entry&);
  Routine showGifts();
};

class GetFuLiBtn final : public Component {
 public:
  COMPONENT(GetFuLiBtn, Component, OnClickToGetFuLi)
  void OnClickToGetFuLi() {}
};

}  // namespace game
