#pragma once
#include <string>

#include "engine/core/Names.h"
#include "engine/core/Type.h"

namespace game {

// An item that the player can own. It contains a row of the "items" table, how many of the item the player has, and its
// level.
class Item {
 public:
  REFLECTED(Item)
  template <class D> static void reflect(D&& d);
  static constexpr const char *KEY_COUNT = "itemNum", *KEY_LEVEL = "itemLevel";
  int itemId = 0;
  std::string name = "物品名称", spriteName = "xr_zuanshi";
  int price = 0;
  std::string description = "描述信息", commond = "custom function", tag;
  int quality = 0;
  int secretCount = 0;  // items that are saved, but not yet included in `Count` (see ItemManager::addSecretly)

  Item() = default;
  explicit Item(int itemId) : itemId(itemId) {}
  virtual ~Item() = default;
  virtual void Init();     // loads the count and level from the settings
  virtual void InitOld();  // like `Init`, for settings whose keys aren't scrambled; not used by the game
  void Save();

  int Count() const;   // logs an error and returns 0 if the item isn't in the table
  void SetCount(int);  // call `Save` afterwards to store the new count or level
  int Level() const;   // for a mech, returns the evolution stage
  void SetLevel(int);

 private:
  std::string CountStr, LevelStr;  // scrambled
};

}  // namespace game
