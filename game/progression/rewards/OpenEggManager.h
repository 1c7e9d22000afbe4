// Chooses the items that the player gets in lucky draws. The screens take the payment, grant the items and show them.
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
  int itemId = 0;  // 0 for single draws, 1 for draws of ten items
  int type = 0;    // an OpenEggFrom
  // Item IDs, counts and chances in percent: "2_800_30,20_2_10". The chances matter only for single draws.
  std::string content = "1_1";

  std::vector<std::shared_ptr<Item>> items;  // parsed from `content`; each item's level field holds its chance
  void Parse();
};

struct OpenEggPriceCfg {  // a row of the table "openEggPriceCfg", which the game doesn't use
  RECORD(OpenEggPriceCfg, type, priceInNormal, priceInSuper)
  int type = 0;
  std::string priceInNormal = "1_20", priceInSuper = "1_160";  // item IDs and counts

  std::shared_ptr<Item> superPrice, normalPrice;  // parsed from the strings above; item ID -1 means real money
  void Parse();
};

struct OpenEggParam {  // the parameters of a draw; only `itemId` is used
  OpenEggParam(int itemId, int fragmentId, int fragmentNums, bool isOnlyOnce, OpenEggReason reason)
      : itemId(itemId), fragmentId(fragmentId), fragmentNums(fragmentNums), reason(reason), isOnlyOnce(isOnlyOnce) {}
  int itemId, fragmentId, fragmentNums;
  OpenEggReason reason;
  bool isOnlyOnce;
  CallBack_I_Void canContinue;
  CallBack_Void_B OnResult;
};

// Base class of the object that the screens pass to `OpenEggManager::Initialize`. It has no functions, because
// OpenEggManager only stores the object.
class OpenEggInf {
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

  // Returns the items for the next draw of ten. The table's rows with this `itemId` are used in turn. Returns null if
  // there are none.
  std::shared_ptr<OpenEggItem> GetOpenEggItem(OpenEggFrom, int itemId);
  int GetCursor(OpenEggFrom, int itemId) const;  // index of the row that `GetOpenEggItem` returns next
  void AddCursor(OpenEggFrom, int itemId);
  std::shared_ptr<Item> GetSingleItem(OpenEggFrom) const;  // returns a random item, or null if there are none

  static constexpr const char *contents = "openEggCfg", *prices = "openEggPriceCfg";
  static void CreateDefaultCfg();  // developer tool: writes sample tables

 private:
  using Rows = std::vector<std::shared_ptr<OpenEggItem>>;
  const Rows& rows(OpenEggFrom, int itemId) const;
  std::map<int, std::map<int, Rows>> items;  // indexed by OpenEggFrom and `itemId`
  std::map<int, OpenEggPriceCfg> priceMap;   // indexed by `type`
  std::shared_ptr<OpenEggInf> mInf;
};

}  // namespace game
