// The inventory. It stores how many of each item the player has, and the item's level. Changes are saved automatically
// and published as ItemCountChangeEvent or ItemUpgradeEvent.
#pragma once
#include <unordered_map>

#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"
#include "game/common/gamedata/Item.h"

namespace game {

class ItemManager final : public Component {
 public:
  COMPONENT(ItemManager, Component, (GetItem, overload<ItemPtr(int) const>), getItems,
            (AddItem, overload<void(int, int)>), (UseItem, overload<bool(int, int)>),
            (UpgradeItem, overload<void(int, int)>), (UpgradeItemTo, overload<void(int, int)>), GetItemDataString)
  using ItemPtr = std::shared_ptr<Item>;
  static Ref<ItemManager> instance;
  void onCreate() override;

  ItemPtr GetItem(int id) const;  // never null; for an unknown ID, returns a new item that isn't in the inventory
  ItemPtr GetItem(ItemID id) const { return GetItem(int(id)); }
  const std::vector<ItemPtr>& getItems() const { return items_; }           // in the order of the "items" table
  const std::vector<ItemPtr>* getItemsByTag(const std::string& tag) const;  // null if there are none

  void AddItem(int id, int num) { DealAddItem(id, num, true); }  // a negative number removes items
  void AddItem(ItemID id, int num) { AddItem(int(id), num); }
  bool UseItem(int id, int num);  // removes items; returns false if the player has fewer than `num`
  bool UseItem(ItemID id, int num) { return UseItem(int(id), num); }
  bool UseItemWithoutLog(int id, int num);  // like `UseItem`, but not reported to the statistics server
  bool UseItemWithoutLog(ItemID id, int num) { return UseItemWithoutLog(int(id), num); }
  // Removes the given number of each item. If the player has too few of any item, removes nothing and returns false.
  bool UseItems(const std::vector<ItemPtr>& items);
  void DealAddItem(int id, int num, bool sendLog);
  // Adds items that the player doesn't know about yet, such as the prize of a wheel that is still turning. They are
  // saved at once, but until `revealItems` is called, the rest of the game behaves as if the player didn't have them.
  void addSecretly(int id, int num);
  void addSecretly(ItemID id, int num) { addSecretly(int(id), num); }
  void revealItems();
  void UpgradeItem(int id, int levels);  // adds `levels` to the level, up to the highest level
  void UpgradeItem(ItemID id, int levels) { UpgradeItem(int(id), levels); }
  void UpgradeItemTo(int id, int levelTo);
  void UpgradeItemTo(ItemID id, int levelTo) { UpgradeItemTo(int(id), levelTo); }

  // Returns the highest level of an item, or 0 if it has no levels. Items with levels, such as heroes, pets and
  // weapons, can be bought only once.
  static int HighestLevel(const Item& item) { return highestLevel ? highestLevel(item) : 0; }
  static inline int (*highestLevel)(const Item&) = nullptr;  // set by HighestLevels.cpp

  // IDs of items that are missing from an updated table, with the table's name. When the player gets one of them, the
  // table is reloaded, which adds the missing row (see addMissingRows).
  static inline std::unordered_map<int, std::string> missingItemTables;

  // Returns a copy with its own count and level, for example to show a reward. Copies aren't part of the inventory.
  ItemPtr CloneItem(int id, int level, int count) const;
  ItemPtr CloneItem(int id, int count) const { return CloneItem(id, 0, count); }
  ItemPtr CloneItem(ItemID id, int level, int count) const { return CloneItem(int(id), level, count); }
  ItemPtr CloneItem(ItemID id, int count) const { return CloneItem(int(id), 0, count); }

  std::string GetItemDataString() const;  // returns "ID_count_level," for each item that the player owns
  bool IsFristLoadItemConfig() const;
  void AddItemConfigLoadTimes();

 private:
  void loadItems();
  ItemPtr find(int id) const;
  std::vector<ItemPtr> items_;
  std::unordered_map<int, ItemPtr> ItemDic;
  std::unordered_map<std::string, std::vector<ItemPtr>> itemsByTag;
  ItemCountChangeEvent mItemCountChangeEvent{ItemID::None, -1, false};
  ItemUpgradeEvent mItemUpgradeEvent{ItemID::None};
};

}  // namespace game
