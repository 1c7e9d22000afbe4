// What weapons, armour, devices and wings have in common.
#pragma once
#include <algorithm>
#include <memory>

#include "game/common/Common.h"

namespace game {

class Item;

// Of a list by level, from 1: below that the first entry, beyond the end the last one.
template <class T> T atLevel(const std::vector<T>& values, int level) {
  return values.empty() ? T() : values[size_t(std::clamp(level, 1, int(values.size())) - 1)];
}
inline int entryOf(const std::vector<int>& list, int level) {  // 0 outside of it
  return level >= 1 && level <= int(list.size()) ? list[size_t(level) - 1] : 0;
}
// Rows are shared: who shows one keeps it while an updated table replaces them.
template <class Row>
std::shared_ptr<Row> rowOf(const std::vector<std::shared_ptr<Row>>& rows, std::type_identity_t<int Row::*> key,
                           int value) {
  auto found = std::ranges::find_if(rows, [&](auto& row) { return (*row).*key == value; });
  return found == rows.end() ? nullptr : *found;
}

int ownedCount(int itemId);  // 0 without an inventory
int ownedLevel(int itemId);  // 1 without one
inline bool hasItem(int itemId) { return ownedCount(itemId) > 0; }

struct ItemRange {  // things of one kind: their items follow each other
  int first, count;
  bool hasAll() const;  // no count is 0
  bool hasAny() const;
  std::vector<int> missing() const;
};

// What a paid step has brought: a level, once there were enough of them.
std::string newsOfStep(int itemId, int level, int steps, int wanted);

// The first thing of a price such as "2_100", with its count; none if the text is empty.
std::shared_ptr<Item> priceOf(const std::string& text);

void putInto(const Ref<SceneObject>& parent, const Ref<SceneObject>& model);  // at its middle, as large as it is
// A new one; none if there is no such template. The parent may be none.
Ref<SceneObject> newModel(const std::string& path, const Ref<SceneObject>& parent);

}  // namespace game
