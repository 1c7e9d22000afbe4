/*
 * Answers ownership questions about single items and ranges of items, and provides small helpers
 * for upgrade messages, prices and models. The ownership checks all rest on `ownedCount`, which
 * reads the inventory afresh on each call, so no result is cached here.
 */
#include "game/progression/equipment/Equipment.h"

#include "engine/data/Templates.h"
#include "game/common/config/ConfigAnalyse.h"
#include "game/common/gamedata/ItemManager.h"

namespace game {

int ownedCount(int itemId) { return ItemManager::instance ? ItemManager::instance->GetItem(itemId)->Count() : 0; }
int ownedLevel(int itemId) { return ItemManager::instance ? ItemManager::instance->GetItem(itemId)->Level() : 1; }

bool ItemRange::ownsAll() const {
  // An empty range counts as fully owned, while `ownsAny` returns false for it.
  for (int id = first; id < first + count; ++id)
    if (ownedCount(id) == 0) return false;
  return true;
}
bool ItemRange::ownsAny() const { return int(missing().size()) < count; }
std::vector<int> ItemRange::missing() const {
  std::vector<int> ids;
  for (int id = first; id < first + count; ++id)
    if (!hasItem(id)) ids.push_back(id);
  return ids;
}

std::string upgradeStepMessage(int itemId, int level, int steps, int wanted) {
  std::string name = ItemManager::instance->GetItem(itemId)->name;
  // Gaining a level normally sets the step count back to 0, so 0 is reported as a new level. Two
  // of three steps appear as "2/3".
  if (steps == 0) return name + "升到" + std::to_string(level) + "级";
  return name + "升级进度 " + std::to_string(steps) + "/" + std::to_string(wanted);
}

std::shared_ptr<Item> parsePrice(const std::string& text) {
  auto items = ConfigAnalyse::ChangeStringToItems(text);
  // Only the first item counts, even if the text lists several.
  return items.empty() ? nullptr : items.front();
}

void attachModel(const Ref<SceneObject>& parent, const Ref<SceneObject>& model) {
  model->setParent(parent, false);
  model->setLocalPosition({});
  model->setLocalRotation({});
  model->setLocalScale(Vec3::one);
}
Ref<SceneObject> spawnModel(const std::string& path, const Ref<SceneObject>& parent) {
  // The template is checked first, so a missing model gives null and `attachModel` is never called
  // with it.
  auto model = hasTemplate(path) ? spawn(path) : nullptr;
  if (model && parent) attachModel(parent, model);
  return model;
}

}  // namespace game
