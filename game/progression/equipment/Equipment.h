// Functions shared by heroes, pets and all kinds of equipment.
#pragma once
#include <algorithm>
#include <memory>

#include "game/common/Common.h"

namespace game {

class Item;

// Returns the value for `level`, where 1 is the first level. Levels below 1 get the first value, and levels that are
// too high get the last one.
template <class T> T atLevel(const std::vector<T>& values, int level) {
  return values.empty() ? T() : values[size_t(std::clamp(level, 1, int(values.size())) - 1)];
}
// Like `atLevel`, but returns 0 if the list has no entry for the level.
inline int atLevelOrZero(const std::vector<int>& list, int level) {
  return level >= 1 && level <= int(list.size()) ? list[size_t(level) - 1] : 0;
}
// Returns the row whose field `key` has this value, or null. A caller can keep the row: it stays valid even if an
// updated table replaces it.
template <class Row>
std::shared_ptr<Row> findRow(const std::vector<std::shared_ptr<Row>>& rows, std::type_identity_t<int Row::*> key,
                             int value) {
  auto found = std::ranges::find_if(rows, [&](auto& row) { return (*row).*key == value; });
  return found == rows.end() ? nullptr : *found;
}

int ownedCount(int itemId);  // 0 if there is no inventory
int ownedLevel(int itemId);  // 1 if there is no inventory
inline bool hasItem(int itemId) { return ownedCount(itemId) > 0; }

struct ItemRange {  // items with consecutive IDs, such as all weapons
  int first, count;
  // These functions check which items in the range the player owns.
  bool ownsAll() const;
  bool ownsAny() const;
  std::vector<int> missing() const;
};

// Returns the message shown after an upgrade step has been bought. It says that `steps` of the `wanted` steps to the
// next level are complete or, if `steps` is 0, that the item has reached `level`.
std::string upgradeStepMessage(int itemId, int level, int steps, int wanted);

// Converts a price such as "2_100" (item ID and count) to an item. Returns null if the string is empty.
std::shared_ptr<Item> parsePrice(const std::string& text);

// Makes `model` a child of `parent`, with no offset, no rotation and a scale of 1.
void attachModel(const Ref<SceneObject>& parent, const Ref<SceneObject>& model);
// Creates a model from a template. Returns null if the template doesn't exist. `parent` may be null.
Ref<SceneObject> spawnModel(const std::string& path, const Ref<SceneObject>& parent);

}  // namespace game
