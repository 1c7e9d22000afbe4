// What the lucky draws bring. The screens pay for them, add what came, and show it.
#pragma once
#include <map>

#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class Item;

ENUM(OpenEggFrom, NONE, 装备, 炮台, 宠物)
ENUM(LotteryType, 单抽, 十连抽)
ENUM(OpenEggReason, NONE, 解锁物品, 升级物品)

struct OpenEggItem {  // a row of the table "openEggCfg"
  RECORD(OpenEggItem, id, itemId, type, content)
  int id = 0;
  int itemId = 0;               // 0: the single draw; others name a sequence of packs
  int type = 0;                 // an OpenEggFrom
  std::string content = "1_1";  // item, count, and in a single draw its chance in 100: "2_800_30,20_2_10"

  std::vector<std::shared_ptr<Item>> items;  // read from it; their level is the chance
  void Parse();
};

struct OpenEggPriceCfg {  // a row of the table "openEggPriceCfg"
  RECORD(OpenEggPriceCfg, type, priceInNormal, priceInSuper)
  int type = 0;
  std::string priceInNormal = "1_20", priceInSuper = "1_160";  // item and count

  std::shared_ptr<Item> superPrice, normalPrice;  // read from them; item -1 is money
  void Parse();
};

struct OpenEggParam {  // what a screen asks for
  OpenEggParam(int itemId, int fragmentId, int fragmentNums, bool isOnlyOnce, OpenEggReason reason)
      : itemId(itemId), fragmentId(fragmentId), fragmentNums(fragmentNums), reason(reason), isOnlyOnce(isOnlyOnce) {}
  int itemId, fragmentId, fragmentNums;
  OpenEggReason reason;
  bool isOnlyOnce;
  CallBack_I_Void canContinue;
  CallBack_Void_B OnResult;
};

class OpenEggInf {  // the screens'; the draws ask nothing of it
 public:
  virtual ~OpenEggInf() = default;
};

class OpenEggManager {
 public:
  RECORD(OpenEggManager, LoadConfig, GetOpenEggItem, GetSingleItem, GetCursor)
  static OpenEggManager& Instance();
  void Initialize(std::shared_ptr<OpenEggInf>);
  void LoadConfig();
  void OnCfgUpdate(const std::string& table);

  // The next pack of a sequence, which begins anew after its last one. None if there is no such sequence.
  std::shared_ptr<OpenEggItem> GetOpenEggItem(OpenEggFrom, int itemId);
  int GetCursor(OpenEggFrom, int itemId) const;  // which one that will be
  void AddCursor(OpenEggFrom, int itemId);
  std::shared_ptr<Item> GetSingleItem(OpenEggFrom) const;  // by chance; none if there is nothing to draw

  static constexpr const char *contents = "openEggCfg", *prices = "openEggPriceCfg";
  static void CreateDefaultCfg();

 private:
  using Rows = std::vector<std::shared_ptr<OpenEggItem>>;
  const Rows& rows(OpenEggFrom, int itemId) const;
  std::map<int, std::map<int, Rows>> items;  // by source and item
  std::map<int, OpenEggPriceCfg> priceMap;   // by type
  std::shared_ptr<OpenEggInf> mInf;
};

}  // namespace game
