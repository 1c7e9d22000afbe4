// A list of callbacks, which are called in the order they were added. A callback may add and remove others while it is
// running.
//
//   Listeners<void(int)> onCount;
//   int id = onCount.subscribe([](int n) { … });  // capture objects by Ref, because they may be destroyed
//   onCount.notify(3);
//   onCount.unsubscribe(id);
#pragma once
#include <functional>
#include <list>

namespace game {

template <class Call> class Listeners;

template <class Result, class... A> class Listeners<Result(A...)> {
 public:
  using Call = std::function<Result(A...)>;
  int subscribe(Call call) {  // returns an ID for `unsubscribe`
    entries_.push_back({++last_, std::move(call)});
    return last_;
  }
  void unsubscribe(int id) {
    for (auto& one : entries_)
      if (one.id == id) one.id = gone;
    sweep();
  }
  explicit operator bool() const {
    for (auto& one : entries_)
      if (one.id != gone) return true;
    return false;
  }
  Result notify(A... event) {  // calls all callbacks and returns the last one's result
    CallGuard now{*this};
    auto count = entries_.size();  // callbacks that are added during the loop aren't called
    auto one = entries_.begin();
    if constexpr (std::is_void_v<Result>) {
      for (; count; --count, ++one)
        if (one->id != gone) one->call(event...);
    } else {
      Result last{};
      for (; count; --count, ++one)
        if (one->id != gone) last = one->call(event...);
      return last;
    }
  }

 private:
  static constexpr int gone = 0;  // ID of a callback that has been removed but may still be in the list
  struct Entry {
    int id;
    Call call;
  };
  struct CallGuard {
    Listeners& all;
    explicit CallGuard(Listeners& l) : all(l) { ++all.activeCalls_; }
    ~CallGuard() {
      --all.activeCalls_;
      all.sweep();
    }
  };
  void sweep() {
    if (!activeCalls_) entries_.remove_if([](auto& one) { return one.id == gone; });
  }
  std::list<Entry> entries_;
  int last_ = 0;         // ID of the last callback that was added
  int activeCalls_ = 0;  // number of calls to `notify` in progress
};

}  // namespace game
