#include "game/common/utility/Holds.h"

#include <algorithm>

namespace game {

bool Holds::isActive(Ref<Object> holder) {
  if (auto component = as<Component>(holder)) return component->isLive();
  if (auto object = as<SceneObject>(holder)) return object->isActive();
  return bool(holder);
}
std::string Holds::nameOf(Ref<Object> holder) {
  auto component = as<Component>(holder);
  auto object = component ? Ref<SceneObject>(&component->object()) : as<SceneObject>(holder);
  std::string name = object ? object->path() : "";
  if (component) name += ":" + std::string(component->classType()->name);
  return name;
}

void Holds::hold(Ref<Object> holder, unsigned what) {
  if (!holder) return;
  auto entry = findEntry(holds_, holder);
  if (entry == holds_.end()) entry = holds_.insert(entry, {holder, 0, nameOf(holder)});
  entry->what |= what;
}
void Holds::release(Ref<Object> holder, unsigned what) {
  auto entry = findEntry(holds_, holder);
  if (!holder || entry == holds_.end()) return;
  entry->what &= ~what;
  if (!entry->what) holds_.erase(entry);
}

unsigned Holds::held() const {
  unsigned all = 0;
  for (auto& hold : holds_)
    if (isActive(hold.holder)) all |= hold.what;
  return all;
}
std::vector<Holds::Hold> Holds::removeInactive() {
  std::vector<Hold> gone;
  std::erase_if(holds_, [&](Hold& hold) {
    if (isActive(hold.holder)) return false;
    gone.push_back(hold);
    return true;
  });
  return gone;
}

}  // namespace game
