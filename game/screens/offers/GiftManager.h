// Loads the table "GiftConfig", which lists the goods in the monthly gifts. A monthly gift is a subscription with the
// player's mobile carrier (see MonthGiftMgr.h).
#pragma once
#include <map>
#include <memory>

#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class Item;

struct GiftAttr {  // a row of the table "GiftConfig"
  RECORD(GiftAttr, itemID, unlockPayID, packageTag, isGiftItemOnce, GiftContent, GiftFirstBuy, isBuyOnce)
  int itemID = 0;       // item that represents the gift
  int unlockPayID = 0;  // price ID; not used by the game
  std::string packageTag;
  int isGiftItemOnce = 0;
  std::string GiftContent;   // goods for each day, as item IDs and counts: "1_10,2_300"
  std::string GiftFirstBuy;  // goods granted immediately on purchase, in the same format
  int isBuyOnce = 0;

  void init();
  std::vector<std::string> m_GiftContents;  // `GiftContent`, split at the commas; not used by the game
  std::shared_ptr<Item> Iitem() const;
  bool isGet() const;
};

class GiftManager final : public Component {
 public:
  COMPONENT(GiftManager, Component)
  static constexpr const char* table = "GiftConfig";
  static inline Ref<GiftManager> instance;
  void onCreate() override { instance = this; }
  void Initialize() { LoadConfig(); }
  void LoadConfig();
  const GiftAttr* GetGiftAttrBuyItemID(int itemId) const;  // logs an error and returns null if there is no such gift
  static void CreateGiftXml();                             // writes a sample table

  std::map<int, GiftAttr> m_DicGiftAttr;  // by item ID

 private:
  void OnLoadConfig(const std::string& name);
};

}  // namespace game
