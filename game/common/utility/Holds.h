// What is so while anyone wants it. Each holds it in his own name, and who lets go frees only what he held himself. A
// hold ends by itself when its holder dies, is disabled or hidden.
#pragma once
#include "game/common/Common.h"

namespace game {

class Holds {  // of several things: `what` are bits
 public:
  struct Hold {
    Ref<Object> holder;
    unsigned what;
    std::string name;  // for the log, when he has died
  };
  void hold(Ref<Object> holder, unsigned what = 1);  // beside what he holds already
  void release(Ref<Object> holder, unsigned what = ~0u);
  void clear() { holds_.clear(); }
  unsigned held() const;  // by anyone who lives
  std::vector<Hold> takeGone();
  const std::vector<Hold>& all() const { return holds_; }

  static bool isLiving(Ref<Object> holder);
  static std::string nameOf(Ref<Object> holder);
  template <class List> static auto entryOf(List& list, Ref<Object> holder) {
    return std::find_if(list.begin(), list.end(), [&](auto& entry) { return entry.holder == holder; });
  }

 private:
  std::vector<Hold> holds_;
};

class Held {  // a flag: `= true` sets it in nobody's name, until `= false`
 public:
  operator bool() const { return byHand_ || holds_.held(); }
  Held& operator=(bool is) {
    byHand_ = is;
    return *this;
  }
  void hold(Ref<Object> holder) { holds_.hold(holder); }
  void release(Ref<Object> holder) { holds_.release(holder); }

 private:
  Holds holds_;
  bool byHand_ = false;
};

}  // namespace game
