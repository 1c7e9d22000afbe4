// The event bus. `dispatcherEvent` immediately calls all listeners that are registered for the event's tag, in the
// order in which they were added.
//
//   GameEventDispatcher::addListener(G_HealthEvent::Tag, {this, &HealthBar::OnHealth});
//   void HealthBar::OnHealth(Ref<Object> sender, const GameEvent& event) { ... }
//
// A listener consists of an object and a member function. To remove it, pass the same two again. If a listener is
// removed while an event is being dispatched, it may still be called for that event. A listener that removes itself and
// dispatches another event can cause the next listener to be skipped.
#pragma once
#include <array>
#include <map>

#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"

namespace game {

class OnGameEvent {
 public:
  // If `receiver` isn't a component, it must never be destroyed.
  template <class R, class T>
    requires std::derived_from<R, T>
  OnGameEvent(R* receiver, void (T::*operation)(Ref<Object>, const GameEvent&)) {
    if constexpr (std::derived_from<R, Object>)
      component_ = refTo(receiver), isReceiverComponent_ = true;
    else
      service_ = receiver;
    storeHandler(operation);
    call_ = [](const OnGameEvent& l, Ref<Object> sender, const GameEvent& event) {
      auto operation = l.loadHandler<void (T::*)(Ref<Object>, const GameEvent&)>();
      (l.receiver<R>()->*operation)(sender, event);
    };
  }
  OnGameEvent(void (*operation)(Ref<Object>, const GameEvent&)) {
    storeHandler(operation);
    call_ = [](const OnGameEvent& l, Ref<Object> sender, const GameEvent& event) {
      l.loadHandler<void (*)(Ref<Object>, const GameEvent&)>()(sender, event);
    };
  }
  // Whether the component of this listener has been destroyed.
  bool isDestroyed() const { return isReceiverComponent_ && !objectOf(component_); }
  void operator()(Ref<Object> sender, const GameEvent& event) const { call_(*this, sender, event); }
  friend bool operator==(const OnGameEvent& a, const OnGameEvent& b) {
    return a.component_.index == b.component_.index && a.component_.life == b.component_.life &&
           a.service_ == b.service_ && a.handler_ == b.handler_ && a.call_ == b.call_;
  }

 private:
  template <class R> R* receiver() const {
    if constexpr (std::derived_from<R, Object>)
      return static_cast<R*>(objectOf(component_));
    else
      return static_cast<R*>(service_);
  }
  // Member function pointers are stored as bytes so that they can be compared even if they belong to different classes.
  template <class F> void storeHandler(F operation) {
    static_assert(sizeof operation <= sizeof handler_);
    std::memcpy(&handler_, &operation, sizeof operation);
  }
  template <class F> F loadHandler() const {
    F operation;
    std::memcpy(&operation, &handler_, sizeof operation);
    return operation;
  }

  RefBase component_;
  bool isReceiverComponent_ = false;
  void* service_ = nullptr;
  std::array<uintptr_t, 2> handler_{};
  void (*call_)(const OnGameEvent&, Ref<Object>, const GameEvent&);
};

class GameEventDispatcher {
 public:
  // Does nothing if the listener has already been added.
  static void addListener(std::string_view tag, const OnGameEvent& listener);
  static void removeListener(std::string_view tag, const OnGameEvent& listener);
  static void dispatcherEvent(Ref<Object> sender, const GameEvent& event);

 private:
  struct Dispatch;
  struct Removal {
    std::string tag;
    OnGameEvent listener;
  };
  static void removeNow(std::string_view tag, const OnGameEvent& listener);
  static void applyRemovals();
  static void removeDestroyed();
  static std::map<std::string, std::vector<OnGameEvent>, std::less<>> events;
  static std::vector<Removal> cacheRemove;
  static bool isDispatching;          // also becomes false at the end of a nested dispatch
  static int depth;                   // number of dispatches in progress, including the outermost one
  static bool hasDestroyedListeners;  // whether a dispatch has found listeners of destroyed components
};

}  // namespace game
