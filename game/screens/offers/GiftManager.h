// What gifts hold that come from a table: the carriers' subscriptions.
#pragma once
#include <map>
#include <memory>

#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class Item;

struct GiftAttr {  // a row of the table "GiftConfig"
  RECORD(GiftAttr, itemID, unlockPayID, packageTag, isGiftItemOnce, GiftContent, GiftFirstBuy, isBuyOnce)
  int itemID = 0;       // the item that stands for it
  int unlockPayID = 0;  // its price
  std::string packageTag;
  int isGiftItemOnce = 0;
  std::string GiftContent, GiftFirstBuy;  // each day, and at once: "1_10,2_300"
  int isBuyOnce = 0;

  void init();
  std::vector<std::string> m_GiftContents;  // each day's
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
  const GiftAttr* GetGiftAttrBuyItemID(int itemId) const;  // none, and a line in the log, if there is no such gift
  static void CreateGiftXml();                             // for authors: writes a table of one sample

  std::map<int, GiftAttr> m_DicGiftAttr;  // by item

 private:
  void OnLoadConfig(const std::string& name);
};

}  // namespace game
