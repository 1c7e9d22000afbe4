// Flags that several objects can request independently, for example to pause the game. A flag is set as long as at
// least one object holds it. Releasing a flag only ends the object's own request.
//
// A request doesn't count while the object that made it is disabled or hidden, or after that object has been destroyed.
#pragma once
#include "game/common/Common.h"

namespace game {

// Up to 32 flags. Each flag is one bit of the parameter `what`.
class Holds {
 public:
  struct Hold {
    Ref<Object> holder;
    unsigned what;
    std::string name;  // path of the holder, for log messages after it has been destroyed
  };
  void hold(Ref<Object> holder, unsigned what = 1);  // if the object already holds flags, `what` is added to them
  void release(Ref<Object> holder, unsigned what = ~0u);
  void clear() { holds_.clear(); }
  unsigned held() const;               // all flags that are set
  std::vector<Hold> removeInactive();  // removes and returns requests whose holder is destroyed, disabled or hidden
  const std::vector<Hold>& all() const { return holds_; }

  static bool isActive(Ref<Object> holder);  // false if the holder has been destroyed, disabled or hidden
  static std::string nameOf(Ref<Object> holder);
  template <class List> static auto findEntry(List& list, Ref<Object> holder) {
    return std::find_if(list.begin(), list.end(), [&](auto& entry) { return entry.holder == holder; });
  }

 private:
  std::vector<Hold> holds_;
};

// A single flag that objects can hold. It can also be set by assigning true. Assigning false undoes only that, not the
// objects' requests.
class Held {
 public:
  operator bool() const { return isSetDirectly_ || holds_.held(); }
  Held& operator=(bool is) {
    isSetDirectly_ = is;
    return *this;
  }
  void hold(Ref<Object> holder) { holds_.hold(holder); }
  void release(Ref<Object> holder) { holds_.release(holder); }

 private:
  Holds holds_;
  bool isSetDirectly_ = false;  // the value that was set with `=`
};

}  // namespace game
