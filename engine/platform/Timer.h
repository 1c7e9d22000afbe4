// One-shot timers that fire on a thread of their own, by the machine's clock. What they call has to be short and
// safe there: handing work over to the main thread is the caller's part.
#pragma once
#include <atomic>
#include <functional>
#include <memory>

namespace engine {

class Timer {
 public:
  static std::shared_ptr<Timer> after(double seconds, std::function<void()>);  // also fires if nobody keeps it
  void stop() { isStopped_ = true; }                                           // without effect once it has fired
  bool isOver() const { return isStopped_; }                                   // fired or stopped

 private:
  friend class TimerThread;
  std::function<void()> call_;
  std::atomic<bool> isStopped_ = false;
};

}  // namespace engine
