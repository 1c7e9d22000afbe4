// Reads the XML tables of heroes and store items.
#pragma once
#include <memory>

#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class Item;

struct StoreItemModel {
  RECORD(StoreItemModel, (ID, "attribute", "name=id"), (bigIconName, "attribute", "name=bigspriteName"),
         (smallIconName, "attribute", "name=smallspriteName"), (price, "attribute"), (title, "attribute"),
         (description, "attribute"), (buttonIconName, "attribute", "name=buttonspriteName"))
  int ID = 0;
  std::string bigIconName, smallIconName, price, title, description, buttonIconName;
};

// An offer to exchange `exchangeNum` fragments for an item.
struct ExchangeModel {
  std::shared_ptr<Item> exchangeItem, debrisItem;
  int exchangeNum = 0;
  bool isExchangeAgain = false;
};

class ParserUtil {
 public:
  struct RoleModel {
    RECORD(RoleModel, (ID, "attribute", "name=id"), (name, "attribute"), (price, "attribute"), (skill, "attribute"),
           (description, "attribute"), (attr1, "attribute"), (attr2, "attribute"), (attr3, "attribute"),
           (attr4, "attribute"), (attr5, "attribute"))
    int ID = 0;
    std::string name, price, skill, description, attr1, attr2, attr3, attr4, attr5;
  };
  // These return the rows in table order. If the table is missing or invalid, they log an error and return an empty
  // list.
  static std::vector<RoleModel> parserRoles();
  static std::vector<StoreItemModel> parserStoreItems();
};

}  // namespace game
