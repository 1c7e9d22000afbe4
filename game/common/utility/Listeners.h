// Those who want to hear of something, in the order in which they came. They may come and go while it is told.
//
//   Listeners<void(int)> onCount;
//   int id = onCount.subscribe([](int n) { … });     // holding objects by Ref
//   onCount.tell(3);
#pragma once
#include <functional>
#include <list>

namespace game {

template <class Call> class Listeners;

template <class Result, class... A> class Listeners<Result(A...)> {
 public:
  using Call = std::function<Result(A...)>;
  int subscribe(Call call) {  // gives the id for `unsubscribe`
    all_.push_back({++last_, std::move(call)});
    return last_;
  }
  void unsubscribe(int id) {
    for (auto& one : all_)
      if (one.id == id) one.id = gone;
    sweep();
  }
  explicit operator bool() const {
    for (auto& one : all_)
      if (one.id != gone) return true;
    return false;
  }
  Result tell(A... event) {  // gives the last one's answer
    Telling now{*this};
    auto count = all_.size();  // who comes meanwhile isn't told
    auto one = all_.begin();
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
  static constexpr int gone = 0;
  struct One {
    int id;
    Call call;
  };
  struct Telling {
    Listeners& all;
    explicit Telling(Listeners& l) : all(l) { ++all.telling_; }
    ~Telling() {
      --all.telling_;
      all.sweep();
    }
  };
  void sweep() {
    if (!telling_) all_.remove_if([](auto& one) { return one.id == gone; });
  }
  std::list<One> all_;
  int last_ = 0, telling_ = 0;
};

}  // namespace game
