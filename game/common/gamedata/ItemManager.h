// The inventory: what there is to own, and how much of it the player has. Every change is saved at once and
// told on the event bus.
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

  ItemPtr GetItem(int id) const;  // never none: an unknown id gives an item outside the catalogue
  ItemPtr GetItem(ItemID id) const { return GetItem(int(id)); }
  const std::vector<ItemPtr>& getItems() const { return items_; }           // in the table's order
  const std::vector<ItemPtr>* getItemsByTag(const std::string& tag) const;  // null if there are none

  void AddItem(int id, int num) { DealAddItem(id, num, true); }  // a negative number takes away
  void AddItem(ItemID id, int num) { AddItem(int(id), num); }
  bool UseItem(int id, int num);  // false, and nothing happens, if there are fewer
  bool UseItem(ItemID id, int num) { return UseItem(int(id), num); }
  bool UseItemWithoutLog(int id, int num);
  bool UseItemWithoutLog(ItemID id, int num) { return UseItemWithoutLog(int(id), num); }
  bool UseItems(const std::vector<ItemPtr>& items);  // their counts are the amounts; all of them or nothing
  void DealAddItem(int id, int num, bool sendLog);
  void UpgradeItem(int id, int levels);  // not above its highest one
  void UpgradeItem(ItemID id, int levels) { UpgradeItem(int(id), levels); }
  void UpgradeItemTo(int id, int levelTo);
  void UpgradeItemTo(ItemID id, int levelTo) { UpgradeItemTo(int(id), levelTo); }

  // Heroes, companions and what they wear have one, and nobody needs two of them. 0: all else.
  static int HighestLevel(const Item& item) { return highestLevel ? highestLevel(item) : 0; }
  static inline int (*highestLevel)(const Item&) = nullptr;  // known to the game's progress

  // Things that an updated table left out, as nobody owned them.
  static inline std::unordered_map<int, std::string> tableLacking;

  // For lists of rewards and the like: never saved.
  ItemPtr CloneItem(int id, int level, int count) const;
  ItemPtr CloneItem(int id, int count) const { return CloneItem(id, 0, count); }
  ItemPtr CloneItem(ItemID id, int level, int count) const { return CloneItem(int(id), level, count); }
  ItemPtr CloneItem(ItemID id, int count) const { return CloneItem(int(id), 0, count); }

  std::string GetItemDataString() const;  // "id_count_level," for all that is owned
  bool IsFristLoadItemConfig() const;
  void AddItemConfigLoadTimes();

 private:
  void loadCatalogue();
  ItemPtr find(int id) const;
  std::vector<ItemPtr> items_;
  std::unordered_map<int, ItemPtr> ItemDic;
  std::unordered_map<std::string, std::vector<ItemPtr>> itemsByTag;
  ItemCountChangeEvent mItemCountChangeEvent{ItemID::None, -1, false};
  ItemUpgradeEvent mItemUpgradeEvent{ItemID::None};
};

}  // namespace game
