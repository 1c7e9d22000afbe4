#pragma once
#include <string>

#include "engine/core/Names.h"
#include "engine/core/Type.h"

namespace game {

// A thing the player can own: a record of the table "items", with the count and level that the player has of it.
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

  Item() = default;
  explicit Item(int itemId) : itemId(itemId) {}
  virtual ~Item() = default;
  virtual void Init();     // count and level from the stored settings
  virtual void InitOld();  // the same from unscrambled keys
  void Save();

  int Count() const;   // 0, and a line in the log, for an item outside the catalogue
  void SetCount(int);  // in memory only, as SetLevel: then Save
  int Level() const;
  void SetLevel(int);

 private:
  std::string CountStr, LevelStr;  // scrambled
};

}  // namespace game
