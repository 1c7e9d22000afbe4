// The event bus: whoever publishes an event calls every listener registered under its tag, at once and in the
// order of registration.
//
//   GameEventDispatcher::addListener(G_HealthEvent::Tag, {this, &HealthBar::OnHealth});
//   void HealthBar::OnHealth(Ref<Object> sender, const GameEvent& event) { ... }
//
// A listener is its receiver and operation: remove it with an equal pair. Removals asked for during a
// dispatch come into effect at its end.
#pragma once
#include <array>
#include <map>

#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"

namespace game {

class OnGameEvent {
 public:
  // A component, or a service that lives as long as the program.
  template <class R, class T>
  requires std::derived_from<R, T> OnGameEvent(R* receiver, void (T::*operation)(Ref<Object>, const GameEvent&)) {
    if constexpr (std::derived_from<R, Object>)
      component_ = refTo(receiver), isComponent_ = true;
    else
      service_ = receiver;
    keep(operation);
    call_ = [](const OnGameEvent& l, Ref<Object> sender, const GameEvent& event) {
      auto operation = l.kept<void (T::*)(Ref<Object>, const GameEvent&)>();
      (l.receiver<R>()->*operation)(sender, event);
    };
  }
  OnGameEvent(void (*operation)(Ref<Object>, const GameEvent&)) {
    keep(operation);
    call_ = [](const OnGameEvent& l, Ref<Object> sender, const GameEvent& event) {
      l.kept<void (*)(Ref<Object>, const GameEvent&)>()(sender, event);
    };
  }
  bool isDead() const { return isComponent_ && !objectOf(component_); }  // its component was destroyed
  void operator()(Ref<Object> sender, const GameEvent& event) const { call_(*this, sender, event); }
  friend bool operator==(const OnGameEvent& a, const OnGameEvent& b) {
    return a.component_.index == b.component_.index && a.component_.life == b.component_.life &&
           a.service_ == b.service_ && a.operation_ == b.operation_ && a.call_ == b.call_;
  }

 private:
  template <class R> R* receiver() const {
    if constexpr (std::derived_from<R, Object>)
      return static_cast<R*>(objectOf(component_));
    else
      return static_cast<R*>(service_);
  }
  // Operations are kept as bytes: those of different classes have different types, and have to be compared.
  template <class F> void keep(F operation) {
    static_assert(sizeof operation <= sizeof operation_);
    std::memcpy(&operation_, &operation, sizeof operation);
  }
  template <class F> F kept() const {
    F operation;
    std::memcpy(&operation, &operation_, sizeof operation);
    return operation;
  }

  RefBase component_;
  bool isComponent_ = false;
  void* service_ = nullptr;
  std::array<uintptr_t, 2> operation_{};
  void (*call_)(const OnGameEvent&, Ref<Object>, const GameEvent&);
};

class GameEventDispatcher {
 public:
  // An equal listener is there once, however often it is added.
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
  static void dropDead();
  static std::map<std::string, std::vector<OnGameEvent>, std::less<>> events;
  static std::vector<Removal> cacheRemove;
  static bool isDispatching;  // one flag: the end of a nested dispatch clears it
  static int depth;           // of nested dispatches
  static bool hasDead;        // listeners to drop once none runs
};

}  // namespace game
