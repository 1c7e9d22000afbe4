#include "game/common/gamedata/GameEventDispatcher.h"

namespace game {

std::map<std::string, std::vector<OnGameEvent>, std::less<>> GameEventDispatcher::events;
std::vector<GameEventDispatcher::Removal> GameEventDispatcher::cacheRemove;
bool GameEventDispatcher::isDispatching = false;
int GameEventDispatcher::depth = 0;
bool GameEventDispatcher::hasDestroyedListeners = false;

// Exists for the duration of a dispatch. The destructor also cleans up if a listener throws an exception.
struct GameEventDispatcher::Dispatch {
  Dispatch() { ++depth, isDispatching = true; }
  ~Dispatch() {
    applyRemovals();
    isDispatching = false;
    // Only the outermost dispatch removes the listeners of destroyed components, because the nested ones run while it
    // iterates over a list.
    if (--depth == 0 && hasDestroyedListeners) removeDestroyed();
  }
};

void GameEventDispatcher::addListener(std::string_view tag, const OnGameEvent& listener) {
  auto found = events.find(tag);
  if (found == events.end()) found = events.emplace(tag, std::vector<OnGameEvent>()).first;
  auto& list = found->second;
  if (std::find(list.begin(), list.end(), listener) == list.end()) list.push_back(listener);
}

void GameEventDispatcher::removeListener(std::string_view tag, const OnGameEvent& listener) {
  if (isDispatching)
    cacheRemove.push_back({std::string(tag), listener});
  else
    removeNow(tag, listener);
}
void GameEventDispatcher::removeNow(std::string_view tag, const OnGameEvent& listener) {
  auto found = events.find(tag);
  if (found != events.end()) std::erase(found->second, listener);
}
void GameEventDispatcher::applyRemovals() {
  for (auto& r : cacheRemove) removeNow(r.tag, r.listener);
  cacheRemove.clear();
}
void GameEventDispatcher::removeDestroyed() {
  for (auto& [tag, list] : events) std::erase_if(list, [](auto& l) { return l.isDestroyed(); });
  hasDestroyedListeners = false;
}

void GameEventDispatcher::dispatcherEvent(Ref<Object> sender, const GameEvent& event) {
  Dispatch running;
  auto found = events.find(event._TAG);
  if (found == events.end()) return;
  auto& list = found->second;
  size_t count = list.size();  // listeners that are added during the dispatch aren't called
  for (size_t i = 0; i < count && i < list.size(); ++i) {
    OnGameEvent listener = list[i];  // a copy, because the listener may add others and the list may be reallocated
    if (listener.isDestroyed())
      hasDestroyedListeners = true;
    else
      listener(sender, event);
  }
}

}  // namespace game
